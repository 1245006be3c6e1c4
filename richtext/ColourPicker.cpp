#include "richtext/ColourPicker.h"

#include <QAbstractButton>
#include <QButtonGroup>
#include <QDialogButtonBox>
#include <QGridLayout>
#include <QGroupBox>
#include <QPainter>
#include <QPushButton>
#include <QStyleOptionFocusRect>
#include <QTabWidget>

#include "platform/Errors.h"
#include "platform/Questions.h"
#include "platform/rtf/RichText.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"

namespace {

constexpr Long rgb(int red, int green, int blue) {
    return red | green << 8 | blue << 16;
}
constexpr Long kInsteadOfLinks = rgb(3, 3, 255);

// The number that a part's text stands for; 0 outside the parts' range.
int ComponentValue(const std::string& text) {
    const double value = number::leading(text);
    return value > -1 && value < 256 ? std::clamp(static_cast<int>(number::rounded(value)), 0, 255) : 0;
}

class Cell : public QAbstractButton {
  public:
    explicit Cell(Long number) : colour_(ui::colour(number)) {
        setCheckable(true);
        setMinimumSize(20, 20);
        setAccessibleName(
            QString("Red %1, green %2, blue %3").arg(colour_.red()).arg(colour_.green()).arg(colour_.blue()));
        setToolTip(accessibleName());
    }

  protected:
    void paintEvent(QPaintEvent*) override {
        QPainter painter(this);
        painter.fillRect(rect(), colour_);
        const bool marked = isChecked() || hasFocus();
        painter.setPen(QPen(palette().color(marked ? QPalette::Highlight : QPalette::Mid), marked ? 3 : 1));
        painter.drawRect(QRectF(rect()).adjusted(.5, .5, -.5, -.5));
    }

  private:
    QColor colour_;
};

}  // namespace

const colSelect::Palette& colSelect::basicColours() {
    static constexpr Palette kColours = {
        rgb(255, 255, 255), rgb(72, 54, 93),    rgb(65, 253, 67),   rgb(240, 159, 226), rgb(214, 177, 46),
        rgb(253, 108, 122), rgb(113, 148, 196), rgb(95, 65, 239),   rgb(180, 180, 180), rgb(95, 121, 121),
        rgb(193, 127, 52),  rgb(56, 250, 186),  rgb(19, 40, 184),   rgb(14, 174, 217),  rgb(101, 15, 213),
        rgb(39, 117, 46),   rgb(100, 100, 100), rgb(59, 163, 68),   rgb(41, 108, 18),   rgb(60, 19, 137),
        rgb(122, 208, 191), rgb(85, 216, 47),   rgb(121, 222, 82),  rgb(189, 24, 102),  rgb(0, 0, 0),
        rgb(201, 108, 20),  rgb(149, 21, 61),   rgb(47, 88, 224),   rgb(180, 210, 23),  rgb(219, 137, 127),
        rgb(202, 213, 161), rgb(35, 190, 103),  rgb(255, 0, 0),     rgb(169, 112, 152), rgb(202, 176, 96),
        rgb(119, 76, 24),   rgb(1, 181, 208),   rgb(131, 194, 181), rgb(59, 58, 128),   rgb(18, 159, 223),
        rgb(0, 255, 0),     rgb(178, 175, 79),  rgb(218, 103, 226), rgb(252, 63, 53),   rgb(191, 204, 214),
        rgb(153, 98, 188),  rgb(188, 4, 2),     rgb(119, 254, 38),  rgb(0, 0, 255),     rgb(108, 13, 13),
        rgb(151, 200, 124), rgb(124, 85, 176),  rgb(153, 227, 38),  rgb(105, 41, 65),   rgb(31, 133, 5),
        rgb(95, 247, 170),  rgb(255, 255, 0),   rgb(150, 209, 124), rgb(152, 96, 98),   rgb(61, 59, 1),
        rgb(36, 73, 91),    rgb(18, 216, 178),  rgb(210, 215, 71),  rgb(107, 215, 125),
    };
    return kColours;
}

colSelect::colSelect(QWidget* owner, std::string name, const Palette& palette)
    : Dialog(std::move(name), "Colour", owner), lblCol(new QFrame) {
    auto* tabs = new QTabWidget;
    tabs->addTab(paletteTab(palette), "Basic");
    tabs->addTab(partsTab(), "Custom");
    static_cast<QFrame*>(lblCol)->setFrameShape(QFrame::StyledPanel);
    lblCol->setMinimumSize(150, 150);
    auto* buttons = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    auto* inside = new QGridLayout(this);
    inside->addWidget(tabs, 0, 0, 2, 1);
    inside->addWidget(new ui::Label("Selected Colour"), 0, 1, Qt::AlignHCenter);
    inside->addWidget(lblCol, 1, 1);
    inside->addWidget(buttons, 2, 0, 1, 2);
    inside->setRowStretch(1, 1);
    on(buttons, &QDialogButtonBox::accepted, "OKButton", [this] { OKButton_Click(selected_); });
    on(buttons, &QDialogButtonBox::rejected, "CancelButton", [this] { CancelButton_Click(); });
    setSample(0);
}

void colSelect::OKButton_Click(Long sample) {
    endCol = sample == richtext::kLinkColour ? kInsteadOfLinks : sample;
    finish("OK");
}

void colSelect::CancelButton_Click() {
    endCol = -1;
    finish("Cancel");
}

bool colSelect::admitsKey(int code) const {
    return code < '.' || (code >= '0' && code <= '9');
}

void colSelect::tellOfNoColour() const {
    questions::tell("An error occurred in the Colour Dialogue\r\n\r\n" + errors::message(errors::kInvalidArgument) +
                    "\r\n" + std::to_string(errors::kInvalidArgument) + "\r\nOccurred in : Convert Long to RGB");
}

QWidget* colSelect::paletteTab(const Palette& palette) {
    auto* tab = new QWidget;
    auto* cells = new QGridLayout(tab);
    cells->setSpacing(4);
    auto* group = new QButtonGroup(tab);
    for (int i = 0; i < kRows * kRows; ++i) {
        auto* cell = new Cell(palette[i]);
        group->addButton(cell);
        cells->addWidget(cell, i % kRows, i / kRows);
        on(cell, &QAbstractButton::clicked, "lblColPick", [this, colour = palette[i]] { changeCol(colour); });
    }
    return tab;
}

QWidget* colSelect::partsTab() {
    constexpr std::array kNames = {"Red", "Green", "Blue"};
    auto* tab = new QWidget;
    auto* inside = new QHBoxLayout(tab);
    for (std::size_t i = 0; i < parts_.size(); ++i) {
        auto* frame = new QGroupBox(kNames[i]);
        Part& part = parts_[i] = {new QSlider(Qt::Vertical), new ui::TextBox};
        part.bar->setRange(0, 255);
        part.bar->setInvertedAppearance(true);  // 0 stands at the top
        part.bar->setAccessibleName(kNames[i]);
        part.box->setAccessibleName(kNames[i]);
        part.box->setAlignment(Qt::AlignHCenter);
        part.box->setFixedWidth(6 * fontMetrics().averageCharWidth());
        auto* inFrame = new QVBoxLayout(frame);
        inFrame->addWidget(part.bar, 1, Qt::AlignHCenter);
        inFrame->addWidget(part.box, 0, Qt::AlignHCenter);
        inside->addWidget(frame);

        on(part.bar, &QSlider::valueChanged, "Scroll Bar", [this, &part](int value) {
            // A box that the user is typing into stays as it is.
            if (number::leading(part.box->text()) != value) part.box->setText(std::to_string(value));
            UpdateSelectedColour();
        });
        on(part.box, &ui::TextBox::changed, "Text Box", [this, &part] { typed(part); });
        on(part.box, &ui::TextBox::keyPress, "Text Box Keypress", [this](int& code) {
            if (!admitsKey(code)) code = 0;
        });
        ui::firstClickSelects(part.box);
    }
    return tab;
}

void colSelect::typed(const Part& part) {
    const double value = number::leading(part.box->text());
    if (value <= -1 || value >= 256) return typedOutsideRange(*part.box);
    part.bar->setValue(ComponentValue(part.box->text()));
}

void colSelect::UpdateSelectedColour() {
    setSample(rgb(ComponentValue(parts_[0].box->text()), ComponentValue(parts_[1].box->text()),
                  ComponentValue(parts_[2].box->text())));
}

void colSelect::setSample(Long colour) {
    selected_ = colour;
    ui::setBackColour(lblCol, colour);
}

void colSelect::changeCol(Long tempCol) {
    const bool isSystemColour = (static_cast<std::uint32_t>(tempCol) >> 24) == 0x80;
    if (!isSystemColour && (tempCol < 0 || tempCol > 0xFFFFFF)) {
        tellOfNoColour();
        tempCol = 0;
    }
    const Long colour = ui::numberOf(ui::colour(tempCol));
    for (std::size_t i = 0; i < parts_.size(); ++i) parts_[i].box->setText(std::to_string(colour >> 8 * i & 0xFF));
    setSample(colour);
}
