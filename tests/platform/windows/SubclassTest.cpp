#include "platform/ui/Subclass.h"

#include <gtest/gtest.h>

#include <QLineEdit>
#include <QTest>

namespace {

struct Watcher : ISubclass {
    std::string calls;
    bool handles = false;

    void Proc(bool bBefore, bool& bHandled, QWidget& window, QEvent&) override {
        calls += (bBefore ? "before:" : "after:") + static_cast<QLineEdit&>(window).text().toStdString() + " ";
        bHandled = handles;
    }
};

}  // namespace

TEST(Subclass, TheOwnerSeesChosenEventsBeforeAndAfterTheWindow) {
    QLineEdit box;
    Watcher owner;
    cSubclass watch;
    watch.AddMsg(QEvent::KeyPress, cSubclass::BeforeAndAfter);
    ASSERT_TRUE(watch.Subclass(&box, &owner));
    EXPECT_FALSE(watch.Subclass(&box, &owner));
    QTest::keyClick(&box, 'a');
    EXPECT_EQ(owner.calls, "before: after:a ");

    owner.handles = true;
    QTest::keyClick(&box, 'b');
    EXPECT_EQ(owner.calls, "before: after:a before:a ");
    EXPECT_EQ(box.text(), "a");

    owner.calls.clear();
    watch.DelMsg(QEvent::KeyPress, cSubclass::Before);
    QTest::keyClick(&box, 'c');
    EXPECT_EQ(owner.calls, "after:ac ");

    EXPECT_TRUE(watch.UnSubclass());
    QTest::keyClick(&box, 'd');
    EXPECT_EQ(owner.calls, "after:ac ");
    EXPECT_EQ(box.text(), "acd");
    EXPECT_FALSE(watch.UnSubclass());
}
