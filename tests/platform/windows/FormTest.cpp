#include "platform/ui/Form.h"

#include <gtest/gtest.h>

#include <QCheckBox>
#include <QMdiArea>
#include <QMdiSubWindow>
#include <QTest>
#include <QTimer>
#include <array>
#include <functional>

#include "platform/Errors.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/LongWork.h"
#include "tests/support/InDialog.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

const char* nameOf(ui::Cause cause) {
    static const char* names[] = {"box", "code", "frame", "system"};
    return names[static_cast<int>(cause)];
}

// Writes down what happens to it.
template <class Window>
class Told : public Window, public ui::Form {
  public:
    Told() : Form(this, "frmTold") {}

    std::string log;
    bool refuses = false;
    std::function<void()> atLoad = [] {};

  protected:
    void onLoad() override {
        log += "load ";
        atLoad();
    }
    void onActivate(bool first) override { log += first ? "first " : "again "; }
    bool mayClose(ui::Cause cause) override {
        log += std::string("close:") + nameOf(cause) + " ";
        return !refuses;
    }
    void onUnload() override { log += "unload "; }
};

class Asking : public ui::Dialog {
  public:
    Asking() : Dialog("dlgAsking", "Asking") {}
    std::string member, shown;
    bool refusesOnce = false;

  protected:
    void onLoad() override { shown = "filled with " + member; }
    bool mayClose(ui::Cause) override { return !std::exchange(refusesOnce, false); }
};

class Higher : public ui::ChoiceDialog {
  public:
    Higher() : ChoiceDialog("dlgHigher", "Higher") {
        for (QCheckBox& box : boxes) {
            box.setText("Choice");
            column->addWidget(&box);
        }
        addButtons();
    }
    QPushButton& ok() { return OKButton(); }
    std::array<QCheckBox, 60> boxes;
};

// Runs when the dialog is on the screen.
void whenShown(const std::function<void()>& action) {
    QTimer::singleShot(0, qApp, action);
}

}  // namespace

TEST(Form, LivesInSeparateSteps) {
    Told<QWidget> form;
    form.show();
    EXPECT_EQ(form.log, "") << "not loaded yet";
    form.hide();
    EXPECT_TRUE(form.load());
    EXPECT_TRUE(form.load());
    form.show();
    form.activateWindow();
    QTest::qWait(1);
    QWidget other;
    other.show();
    other.activateWindow();
    QTest::qWait(1);
    form.activateWindow();
    QTest::qWait(1);
    EXPECT_EQ(std::exchange(form.log, {}), "load first again ");
    form.hide();
    EXPECT_TRUE(form.isLoaded());
    EXPECT_TRUE(form.unload());
    EXPECT_EQ(form.log, "close:code unload ");
}

TEST(Form, KnowsWhyItIsToCloseAndMayRefuse) {
    const struct {
        const char* cause;
        std::function<void(Told<QWidget>&)> close;
    } cases[] = {
        {"close:box ", [](auto& form) { form.close(); }},
        {"close:code ", [](auto& form) { EXPECT_EQ(form.unload(), !form.refuses); }},
        {"close:frame ", [](auto& form) { EXPECT_EQ(form.unload(ui::Cause::Frame), !form.refuses); }},
        {"close:system ", [](auto& form) { EXPECT_EQ(form.unload(ui::Cause::System), !form.refuses); }},
    };
    for (const auto& row : cases) {
        Told<QWidget> form;
        form.load();
        form.show();
        form.log.clear();
        form.refuses = true;
        row.close(form);
        EXPECT_EQ(std::exchange(form.log, {}), row.cause);
        EXPECT_TRUE(form.isVisible() && form.isLoaded());
        form.refuses = false;
        row.close(form);
        EXPECT_EQ(form.log, std::string(row.cause) + "unload ");
        EXPECT_FALSE(form.isVisible() || form.isLoaded());
    }
}

TEST(Form, ClosesWithoutAFurtherQuestionOnceItHasAgreed) {
    Told<QWidget> form;
    form.load();
    form.show();
    EXPECT_TRUE(form.agreesToClose(ui::Cause::Frame));
    EXPECT_TRUE(form.isVisible() && form.isLoaded());
    form.refuses = true;
    form.closeNow();
    EXPECT_FALSE(form.isVisible() || form.isLoaded());
    EXPECT_TRUE(form.log.ends_with("close:frame unload ")) << form.log;
}

TEST(Form, MayUnloadItselfWhileLoading) {
    Told<QWidget> form;
    form.atLoad = [&] { form.unload(); };
    EXPECT_FALSE(form.load());
    EXPECT_EQ(form.log, "load close:code unload ");
}

TEST(Form, AnErrorInAnyStepIsReported) {
    ScriptedQuestions user;
    user.expect("Form: frmTold\rRoutine: Load\rError 6");
    Told<QWidget> form;
    form.atLoad = [] { throw RuntimeError(errors::kOverflow); };
    EXPECT_TRUE(form.load());
}

TEST(Form, AsAProjectWindowIsActivatedAndClosedByItsFrame) {
    QMdiArea frame;
    auto* first = new Told<QWidget>;
    auto* second = new Told<QWidget>;
    for (auto* form : {first, second}) {
        form->load();
        frame.addSubWindow(form)->setAttribute(Qt::WA_DeleteOnClose);
        form->show();
    }
    frame.show();
    frame.activateWindow();
    QTest::qWait(1);
    for (auto* form : {first, second}) form->log.clear();

    frame.setActiveSubWindow(frame.subWindowList()[0]);
    QTest::qWait(1);
    EXPECT_EQ(second->log, "");
    EXPECT_NE(first->log, "");
    first->log.clear();
    first->refuses = true;
    frame.subWindowList()[0]->close();
    EXPECT_EQ(std::exchange(first->log, {}), "close:box ");
    EXPECT_TRUE(first->isVisible());
    first->refuses = false;
    EXPECT_TRUE(first->unload(ui::Cause::Frame));
    EXPECT_EQ(first->log, "close:frame unload ");
    QTest::qWait(1);
    EXPECT_EQ(frame.subWindowList().size(), 1);
}

TEST(DisplayModal, OnlyTheTagOkCounts) {
    Asking form;  // lives on between its showings
    form.member = "members";
    const struct {
        const char* ending;
        std::function<void()> end;
        bool confirmed;
    } cases[] = {
        {"OK", [&] { form.finish("OK"); }, true},
        {"close box", [&] { form.close(); }, false},
        {"Cancel", [&] { form.finish("CANCEL"); }, false},
        {"lower case", [&] { form.finish("ok"); }, false},
        {"Escape", [&] { QTest::keyClick(&form, Qt::Key_Escape); }, false},
        {"hidden without a tag", [&] { form.hide(); }, false},
    };
    for (const auto& row : cases) {
        whenShown(row.end);
        EXPECT_EQ(modVorl::DisplayModal(form), row.confirmed) << row.ending;
        EXPECT_EQ(form.shown, "filled with members") << "readable after the showing";
    }
}

TEST(DisplayModal, StandsInTheMiddleAndStaysWhileTheFormRefuses) {
    Asking form;
    form.refusesOnce = true;
    bool stayed = false;
    whenShown([&] {
        EXPECT_NEAR(form.frameGeometry().center().x(), form.screen()->availableGeometry().center().x(), 2);
        form.close();
        stayed = form.isVisible();
        form.close();
    });
    EXPECT_FALSE(modVorl::DisplayModal(form));
    EXPECT_TRUE(stayed);
}

TEST(DisplayModal, WhatIsHigherThanTheScreenScrollsAboveOK) {
    Higher form;
    form.boxes[1].setFocus();
    inDialog([&](QWidget&) {
        const auto isInSight = [](const QWidget& control) { return control.visibleRegion() == control.rect(); };
        EXPECT_TRUE(form.screen()->availableGeometry().contains(form.frameGeometry()));
        EXPECT_EQ(form.focusWidget(), &form.boxes[1]);
        for (std::size_t box = 2; box < form.boxes.size(); ++box) {
            QTest::keyClick(form.focusWidget(), Qt::Key_Tab);
            EXPECT_TRUE(form.boxes[box].hasFocus() && isInSight(form.boxes[box])) << box;
        }
        EXPECT_FALSE(isInSight(form.boxes[0]));
        EXPECT_TRUE(isInSight(form.ok()));
        form.boxes[0].setFocus();
        EXPECT_TRUE(isInSight(form.boxes[0]));
        form.ok().click();
    });
    EXPECT_TRUE(modVorl::DisplayModal(form));
}

// Else some window managers give the keyboard to no window when the second dialog closes.
TEST(DisplayModal, ADialogBelongsToTheWindowAlsoWhenAnotherHasJustClosed) {
    QWidget window;
    window.show();
    window.activateWindow();
    {
        QDialog former(&window);
        former.show();
        former.activateWindow();
        QTest::qWait(1);
        former.hide();
    }
    ASSERT_EQ(QApplication::activeWindow(), nullptr) << "the window is not active again yet";
    EXPECT_EQ(Asking().parentWidget(), &window);
}
