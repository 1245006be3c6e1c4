#include "editor/windows/Panel.h"

#include <gtest/gtest.h>

#include "tests/document/SmallCourse.h"

namespace {

class TextPanel : public Panel {
  public:
    using Panel::Panel;
    void edit() { markChanged(); }
    bool fails = false;

  private:
    void loadPage() override {
        edit();  // as a control does whose value is set
        if (fails) throw RuntimeError(errors::kOutsideList);
    }
};

}  // namespace

TEST(Panel, OnlyWhatTheUserEditsIsAChange) {
    OpenProject open;
    open.project = smallCourse("S1 P1");
    TextPanel panel(open);
    panel.display();
    panel.fails = true;
    EXPECT_THROW(panel.display(), RuntimeError);
    EXPECT_FALSE(open.project.bProjectChanged);
    panel.edit();
    EXPECT_TRUE(open.project.bProjectChanged);
}
