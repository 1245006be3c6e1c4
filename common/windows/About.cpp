#include "common/windows/About.h"

#include <QIcon>
#include <QMouseEvent>
#include <QPushButton>
#include <QVBoxLayout>
#include <algorithm>
#include <array>

#include "common/ProgramSettings.h"
#include "common/Reporter.h"
#include "common/SystemServices.h"
#include "platform/Machine.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"

namespace {

// In the resolution of the screen.
QPixmap sharp(const char* name, QSize size) {
    return QIcon(QString(":/pictures/%1.png").arg(name)).pixmap(size, qApp->devicePixelRatio());
}

ui::Label* notice(std::string_view caption, double points, bool bold = false) {
    auto* label = new ui::Label(caption);
    QFont font = label->font();
    font.setPointSizeF(points);
    font.setBold(bold);
    label->setFont(font);
    label->setAlignment(Qt::AlignRight);
    label->setWordWrap(true);
    return label;
}

std::string copyright() {
    return "Copyright \xA9 2025-" + std::to_string(machine::now().tm_year + 1900) + " Corvane";
}

// A panel that wanders over its owner and tells in turn who made the program.
class Credits : public QLabel {
  public:
    explicit Credits(QWidget* owner) : QLabel(owner) {
        setPixmap(sharp("credits", {128, 161}));
        setFixedSize(128, 161);
        auto* column = new QVBoxLayout(this);
        column->setContentsMargins(8, 40, 8, 8);
        column->addWidget(notice("Development Team", 8.25, true));
        for (ui::Label*& line : lines_) column->addWidget(line = notice("", 8.25));
        for (auto* label : findChildren<ui::Label*>()) label->setAlignment(Qt::AlignCenter);
        ui::on(&timer_, &ui::Timer::timeout, this, "cvSplash", "Timer1_Timer", [this] { showNext(); });
        hide();
    }

    void toggle(bool on) {
        first_ = 0;
        for (ui::Label* line : lines_) line->setCaption("");
        timer_.setEnabled(on);
        setVisible(on);
    }

  private:
    static constexpr std::array<const char*, 5> kRoles = {"Course design", "Programming", "Graphics", "Testing",
                                                          "Documentation"};

    void showNext() {
        const QSize room = parentWidget()->size() - size();
        move(std::clamp(x() + step(), 0, room.width()), std::clamp(y() + step(), 0, room.height()));
        lines_[0]->setCaption(kRoles[first_]);
        first_ = (first_ + 1) % kRoles.size();
        lines_[1]->setCaption(kRoles[first_]);
    }
    // In pixels: back, forth or not at all.
    static int step() { return static_cast<int>(number::rounded(2 * machine::random() + 1) - 2) * 3; }

    std::array<ui::Label*, 2> lines_{};
    ui::Timer timer_{800, this};
    std::size_t first_ = 0;
};

// The logo's corner lets the credits out; a click anywhere else puts them away.
void hideCreditsIn(QWidget& form, QWidget* panel, const QWidget* logo) {
    auto* credits = new Credits(panel);
    for (QWidget* widget : form.findChildren<QWidget*>()) {
        if (qobject_cast<QPushButton*>(widget)) continue;
        ui::on(ui::events(widget), &ui::WidgetEvents::mouseUp, credits, "cvSplash", "ToggleCredits",
               [credits, isLogo = widget == logo](QMouseEvent* event) {
                   credits->toggle(isLogo && QRect(0, 0, 7, 7).contains(event->position().toPoint()));
               });
    }
}

}  // namespace

cvSplash::cvSplash(Mode mode) : Dialog("cvSplash", "About " + program().gstAppTitle + "...") {
    auto* panel = new QFrame;
    ui::setBackColour(panel, 0xFFFFFF);
    ui::setTextColour(panel, 0);
    auto* around = new QVBoxLayout(this);
    around->addWidget(panel);
    around->setSizeConstraint(QLayout::SetFixedSize);

    auto* logo = new QLabel;
    logo->setObjectName("logo");
    logo->setPixmap(sharp("logo", {248, 88}));
    const std::string system = modMenus::GetWindowsVersion();
    auto* line = new QFrame;
    line->setFrameStyle(QFrame::HLine | QFrame::Plain);

    panel->setFixedWidth(5775 / ui::kTwipsPerPixel);
    auto* column = new QVBoxLayout(panel);
    column->addWidget(logo, 0, Qt::AlignHCenter);
    column->addWidget(notice(system.empty() ? "Windows 9x/XP" : system, 15.75));
    column->addWidget(notice("Version 6" + program().gstVersionMinor + program().gstVersionBuild, 12, true));
    column->addWidget(notice(copyright(), 8.25));
    column->addWidget(line);
    column->addWidget(notice("This program may not be copied or passed on without the consent of its maker.", 8.25));
    if (mode == Mode::Splash) {
        setWindowFlags(Qt::SplashScreen);
        return;
    }
    auto* ok = new QPushButton("OK");
    on(ok, &QPushButton::clicked, "Command1_Click", [this] { hide(); });
    column->addWidget(ok, 0, Qt::AlignRight);
    hideCreditsIn(*this, panel, logo);
}

void modForms::Show_About() {
    reported("modForms", "Show_About", [] {
        cvSplash form(cvSplash::Mode::About);
        modVorl::DisplayModal(form);
    });
}
