#include "editor/project/WindowSlots.h"

#include <gtest/gtest.h>

#include <memory>

#include "editor/project/OpenProject.h"

TEST(WindowSlots, AFreedSlotIsTakenAgain) {
    auto first = std::make_unique<OpenProject>();
    const OpenProject second;
    EXPECT_EQ(second.slot, first->slot + 1);
    const int freed = first->slot;
    first.reset();
    EXPECT_TRUE(modForms::AnyWindowOpen());
    const OpenProject third;
    EXPECT_EQ(third.slot, freed);
    EXPECT_EQ(openProjects(),
              (std::vector<OpenProject*>{const_cast<OpenProject*>(&third), const_cast<OpenProject*>(&second)}));
}

TEST(WindowSlots, AreBusyWhileOpeningAndDuringWork) {
    OpenProject project;
    project.pub_stFile = "Safety";
    const std::vector<std::string> busy{"Safety"};
    EXPECT_EQ(modForms::ActiveChildren(), busy);
    modForms::SetWindowState(WindowState::Idle, project.slot);
    EXPECT_TRUE(modForms::ActiveChildren().empty());
    {
        const BusyWindow saving(project.slot);
        const BusyWindow within(project.slot);
        EXPECT_EQ(modForms::ActiveChildren(), busy);
    }
    EXPECT_FALSE(modForms::IsWindowBusy(project.slot));
}
