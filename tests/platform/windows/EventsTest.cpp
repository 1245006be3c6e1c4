#include "platform/ui/Events.h"

#include <gtest/gtest.h>

#include <QLineEdit>
#include <QMouseEvent>
#include <QPushButton>
#include <QTest>
#include <QVBoxLayout>

#include "platform/Errors.h"
#include "platform/ui/Application.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"
#include "platform/ui/Menu.h"
#include "tests/support/ScriptedQuestions.h"

TEST(Events, AnErrorInAHandlerIsReportedAndTheProgramGoesOn) {
    ScriptedQuestions user;
    user.expect("Form: cvMain\rRoutine: Command1_Click\rError 9");
    QPushButton button;
    int later = 0;
    ui::on(&button, &QPushButton::clicked, &button, "cvMain", "Command1_Click",
           [] { throw RuntimeError(errors::kOutsideList); });
    ui::on(&button, &QPushButton::clicked, &button, "cvMain", "Command1_Click", [&](bool) { ++later; });
    button.click();
    EXPECT_EQ(later, 1);
}

namespace {

class Painted : public QWidget, public ui::Form {
  public:
    Painted() : Form(this, "frmPainted") {}

  protected:
    void paintEvent(QPaintEvent*) override { throw RuntimeError(errors::kFileNotFound); }
    void resizeEvent(QResizeEvent*) override { throw RuntimeError(errors::kOverflow); }
};

}  // namespace

TEST(Events, AnErrorInAnEventFunctionIsReportedOnceAndTheProgramGoesOn) {
    ScriptedQuestions user;
    user.expect("Form: frmPainted\rRoutine: Resize\rError 6");
    user.expect("Form: frmPainted\rRoutine: Paint\rError 53");
    Painted form;
    form.show();
    QTest::qWait(10);
    form.update();
    QTest::qWait(10);  // no second report, or the user would never get away from the boxes
}

TEST(Events, AWidgetTellsOfItsOwnMouseOnly) {
    QWidget panel;
    ui::Label link("link", &panel), plain("plain", &panel);
    panel.resize(200, 200);
    link.setGeometry(0, 0, 50, 50);
    plain.setGeometry(100, 0, 50, 50);
    std::string log;
    const auto follow = [&log](QWidget* widget, const std::string& name) {
        ui::WidgetEvents* events = ui::events(widget);
        QObject::connect(events, &ui::WidgetEvents::mouseDown, [&log, name] { log += name + ":down "; });
        QObject::connect(events, &ui::WidgetEvents::mouseUp, [&log, name](QMouseEvent* event) {
            log += name + (event->button() == Qt::RightButton ? ":right " : ":up ");
        });
        QObject::connect(events, &ui::WidgetEvents::click, [&log, name] { log += name + ":click "; });
        QObject::connect(events, &ui::WidgetEvents::doubleClick, [&log, name] { log += name + ":double "; });
        QObject::connect(events, &ui::WidgetEvents::mouseMove, [&log, name] { log += name + ":move "; });
    };
    follow(&panel, "panel");
    follow(&link, "link");
    panel.show();
    QTest::qWait(1);
    QWindow* window = panel.windowHandle();
    const QPoint onLink(10, 10), onPlain(110, 10), onPanel(60, 60);
    const auto taken = [&log] { return std::exchange(log, {}); };

    QTest::mouseClick(window, Qt::LeftButton, {}, onLink);
    EXPECT_EQ(taken(), "link:move link:down link:up link:click ");
    QTest::mouseClick(window, Qt::RightButton, {}, onPanel);
    EXPECT_EQ(taken(), "panel:move panel:down panel:right ");
    QTest::mouseMove(window, onLink + QPoint(1, 1));
    QTest::qWait(1);
    EXPECT_EQ(taken(), "link:move ");
    QTest::mouseMove(window, onPlain);
    QTest::qWait(1);
    EXPECT_EQ(taken(), "") << "a label on the panel is not the panel";
    QTest::mouseDClick(window, Qt::LeftButton, {}, onPanel);
    EXPECT_EQ(taken(), "panel:move panel:down panel:up panel:click panel:double panel:up ");
}

TEST(Events, AMenuDoesNotTakeTheFocusFromAControl) {
    QWidget form;
    auto* rows = new QVBoxLayout(&form);
    auto* first = new QLineEdit;
    auto* second = new QLineEdit;
    rows->addWidget(first);
    rows->addWidget(second);
    int lost = 0;
    QObject::connect(ui::events(first), &ui::WidgetEvents::lostFocus, [&] { ++lost; });
    form.show();
    form.activateWindow();
    first->setFocus();
    ui::Menu menu;
    menu.add("item");
    menu.popup({0, 0});
    QTest::qWait(1);
    menu.close();
    QTest::qWait(1);
    EXPECT_EQ(lost, 0);
    form.activateWindow();
    QTest::qWait(1);
    second->setFocus();
    EXPECT_EQ(lost, 1);
}
