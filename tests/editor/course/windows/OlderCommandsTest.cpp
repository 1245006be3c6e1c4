// What the project window can do though no menu or button leads there.
#include <QGroupBox>
#include <QScopedValueRollback>

#include "common/ProgramSettings.h"
#include "designs/CourseSettings.h"
#include "editor/course/Building.h"
#include "editor/course/DesignFolders.h"
#include "editor/course/windows/SettingsCommands.h"
#include "publish/package/windows/PublishDialog.h"
#include "richtext/ColourPicker.h"
#include "richtext/FernBox.h"
#include "tests/editor/panels/windows/InPanels.h"

using OlderCommands = InPanels;

TEST_F(OlderCommands, TheOldColoursCommandKeepsNoTexts) {
    const ButtonTexts before = project().recButtonTexts;
    inDialog([](QWidget& form) {
        inDialog([](QWidget& picker) {
            static_cast<colSelect&>(picker).changeCol(0x336699);
            press(picker, "OK");
        });
        press(form, "Change...");
        fieldOf<QLineEdit>(form, "Print").setText("On paper");
        press(form, "OK");
    });
    DoFontColoursOld(*window);
    EXPECT_EQ(project().recProject.lngColour1, 0x336699);
    EXPECT_EQ(project().recButtonTexts, before);
}

TEST_F(OlderCommands, OnlyThePageDescriptionsReturn) {
    ButtonTexts& texts = project().recButtonTexts;
    texts[TEMP_TIMELINE] = texts[ALT_PRINTPAGE] = "Mine";
    DoAccessDescriptions(project());
    EXPECT_EQ(texts[TEMP_TIMELINE], modAccessFiles::builtInText(TEMP_TIMELINE));
    EXPECT_EQ(texts[ALT_PRINTPAGE], "Mine");
}

TEST_F(OlderCommands, TheEditorFontReachesEveryKindOfBox) {
    const QScopedValueRollback font(program().gstEditorFont, std::string("DejaVu Serif"));
    loadFontsTypes(*window);
    EXPECT_EQ(window->findChild<fernBox*>()->Font().Name(), "DejaVu Serif");
    EXPECT_EQ(fieldOf<QLineEdit>(*window, "Author's Name").font().family(), "DejaVu Serif");
}

TEST_F(OlderCommands, TheFilesOfADesignFolderReplaceThoseOfTheProject) {
    OpenProject& open = window->open();
    open.project.recProject.iDesign = 1;
    open.project.recProject.bDesignChanged = true;
    user.expect("update Design Files");
    updateDesignFiles(open);
    EXPECT_TRUE(open.project.recProject.bDesignChanged);

    const QScopedValueRollback installation(program().gstAppPath, std::string("C:\\Old\\"));
    const QScopedValueRollback designs(garrDesignFolders, {{"Plain", "plain"}});
    files::createFolders("C:\\Old\\design\\plain\\").orThrow();
    for (const std::string name : {"exit.png", "Thumbs.db"})
        files::write("C:\\Old\\design\\plain\\" + name, "old").orThrow();
    updateDesignFiles(open);
    for (const std::string& folder : {open.ProjectFolder.ImagesSystem, open.WorkFolder.ImagesSystem}) {
        EXPECT_EQ(files::read(folder + "exit.png"), "old");
        EXPECT_FALSE(files::exists(folder + "Thumbs.db"));
    }
    EXPECT_FALSE(open.project.recProject.bDesignChanged);
}

TEST_F(OlderCommands, AnAccessiblePackageHasTheOptionsOfASingleOneWithoutScoring) {
    cvPublish form(project(), buildOrder(window->open()));
    form.load();
    const QPushButton* const scoring = buttonOf(form, "Single SCO Assessment Scorming");
    const auto* const options = qobject_cast<QGroupBox*>(scoring->parentWidget());
    form.DoScormDisplay(cvPublish::kAccessibleScoView);
    EXPECT_TRUE(options->isVisibleTo(&form) && options->title().contains("Accessible SCO") && scoring->isHidden());
    form.DoScormDisplay(cvPublish::kSingleScoView);
    EXPECT_TRUE(options->title().contains("Single SCO") && scoring->isVisibleTo(&form));
}
