#include "designs/windows/ColoursDialog.h"

#include <QTabWidget>

#include "catalogue/ButtonTextRows.h"
#include "catalogue/PageTemplates.h"
#include "common/Captions.h"
#include "common/Reporter.h"
#include "designs/windows/ColourChoice.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"
#include "platform/ui/TextBox.h"
#include "platform/ui/WritingDialog.h"

namespace {

struct ColourRow {
    const char* caption;
    const char* sample;
    double size;  // against that of the dialog's text
};
constexpr ColourRow kColours[] = {{"Project Title", "The title of the course", 1.8},
                                  {"Page Titles", "The title of a page", 1.4},
                                  {"Body Text", "The text of a page, where it has no colour of its own", 1.1},
                                  {"Footer Text", "Page 2 of 7", 1}};
constexpr Long kWhite = 0xFFFFFF;

class cvProjectColours : public ui::WritingDialog {
  public:
    cvProjectColours(const ColoursAndTexts& passed, bool pub_bGlobal)
        : WritingDialog("cvProjectColours", "Advanced Project Configuration"), edited(passed), passed_(passed) {
        auto* const tabs = new QTabWidget;
        tabs->addTab(coloursTab(), "Colours");
        tabs->addTab(textsTab(true), "Button Texts");
        tabs->addTab(textsTab(false), "Page Descriptions");
        if (pub_bGlobal) column->addWidget(new ui::Label("New projects start with these colours and texts."));
        column->addWidget(tabs, 1);
        addButtons();
    }

    // Wide enough for most texts, where the screen is.
    QSize sizeHint() const override {
        return WritingDialog::sizeHint().expandedTo({140 * fontMetrics().averageCharWidth(), 0});
    }

    ColoursAndTexts edited;

  private:
    QWidget* coloursTab();
    QWidget* textsTab(bool ofButtons);
    void showChange() { EnableOK(edited.texts != passed_.texts || edited.colours != passed_.colours); }

    const ColoursAndTexts passed_;
};

QWidget* cvProjectColours::coloursTab() {
    auto* const tab = new QWidget;
    auto* const rows = new QFormLayout(tab);
    rows->setRowWrapPolicy(QFormLayout::WrapAllRows);
    for (std::size_t i = 0; i < edited.colours.size(); ++i) {
        auto* const sample = new ui::Label(kColours[i].sample);
        QFont letters = font();
        letters.setPointSizeF(letters.pointSizeF() * kColours[i].size);
        sample->setFont(letters);
        sample->setFrameShape(QFrame::StyledPanel);
        sample->setMargin(fontMetrics().height());
        ui::setBackColour(sample, kWhite);
        auto* const swatch = new QFrame;
        swatch->setFrameShape(QFrame::Box);
        swatch->setFixedWidth(3 * fontMetrics().height());
        const auto show = [=, this] {
            ui::setTextColour(sample, edited.colours[i]);
            ui::setBackColour(swatch, edited.colours[i]);
            showChange();
        };
        QPushButton* const change = button("Change...", "Command_Click", [=, this] {
            if (modColour::DoTheColours(edited.colours[i])) show();
        });
        change->setAccessibleName(QString("Change the colour: ") + kColours[i].caption);
        QWidget& field = ui::fieldWithButtons(*sample, {change});
        static_cast<QBoxLayout*>(field.layout())->insertWidget(0, swatch);
        ui::addRow(*rows, kColours[i].caption, field);
        show();
    }
    return tab;
}

QWidget* cvProjectColours::textsTab(bool ofButtons) {
    auto* const tab = new QWidget;
    auto* const rows = new QFormLayout(tab);
    rows->setVerticalSpacing(3);
    rows->addRow(new ui::Label(ofButtons
                                   ? "What a button shows under the pointer, and what a screen reader says for it."
                                   : "What a screen reader says about a page of each template."));
    for (int field = 0; field < BUTTON_TEXT_COUNT; ++field) {
        const ButtonTextRow& row = kButtonTextRows[field];
        if ((row.buttonCode != 0) != ofButtons) continue;
        auto* const box = new ui::TextBox;
        box->setText(edited.texts[field]);
        const std::string caption(ofButtons ? row.button : templateOf(row.templateCode)->stCaption);
        ui::addRow(*rows, modVorl::EscapeAmpersands(caption), *box);
        on(box, &ui::TextBox::changed, "Text1_Change", [=, this] {
            edited.texts[field] = box->text();
            showChange();
        });
    }
    return tab;
}

}  // namespace

bool modAccessFiles::gDoProjectColours(ColoursAndTexts& edited, bool global) {
    return reported("modAccessFiles", "gDoProjectColours", false, [&] {
        cvProjectColours form(edited, global);
        if (!modVorl::DisplayModal(form)) return false;
        edited = form.edited;
        return true;
    });
}
