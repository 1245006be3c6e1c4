// Starts the tests that drive real controls; they run offscreen unless a platform is named.
#include <gtest/gtest.h>

#include <QAccessible>

#include "common/Reporter.h"
#include "editor/project/Converting.h"
#include "platform/ui/Application.h"
#include "platform/ui/Events.h"
#include "platform/ui/Form.h"
#include "tests/support/ScriptedQuestions.h"

namespace {

// Fails the test that opens a dialog with a control for which a screen reader has no name.
class NamesInDialogs : public QObject {
    bool eventFilter(QObject* shown, QEvent* event) override {
        auto* const form = event->type() == QEvent::Show ? dynamic_cast<ui::Dialog*>(shown) : nullptr;
        if (!form) return false;
        for (QWidget* each : form->findChildren<QWidget*>()) {
            const bool takesTab = each->focusPolicy() & Qt::TabFocus && !each->focusProxy();
            const bool isWebPage = each->inherits("QQuickWidget");  // which speaks for itself
            if (!takesTab || isWebPage || each->window() != form) continue;
            const QString name = QAccessible::queryAccessibleInterface(each)->text(QAccessible::Name);
            EXPECT_FALSE(name.isEmpty()) << each->metaObject()->className() << " in " << form->name();
        }
        return false;
    }
};

}  // namespace

int main(int argc, char** argv) {
    if (!qEnvironmentVariableIsSet("QT_QPA_PLATFORM")) qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");  // tests may run as root
    webConverter.reset();                         // a test of web copies brings its own
    testing::InitGoogleTest(&argc, argv);
    ui::Application application(argc, argv);
    ui::reportErrorsWith(modVorl::ReportCurrent);
    const ScriptedQuestions nobody;  // a box or report that a test does not expect fails it
    NamesInDialogs names;
    application.installEventFilter(&names);
    return RUN_ALL_TESTS();
}
