#include "designs/Packages.h"

#include "designs/Backgrounds.h"
#include "designs/ButtonPackage.h"
#include "tests/designs/InProjectFolder.h"
#include "tests/support/FullDisk.h"

using Packages = InProjectFolder;
using enum PackageKind;
using questions::Answer;

TEST_F(Packages, ReplaceTheirOwnFilesOnly) {
    ASSERT_TRUE(files::write(system + "Exit.gif", "of an older design"));
    ASSERT_TRUE(files::write(system + "backgroundtop.jpg", "wins over a GIF"));
    ASSERT_TRUE(files::write(system + "mine.png", "the user's"));

    ASSERT_TRUE(swapPackage(Buttons, system, design("pink")));
    EXPECT_TRUE(has("exit_rollover.png", design("pink")));
    EXPECT_TRUE(has("backgroundtop.gif", design("aqua")));
    EXPECT_FALSE(files::exists(system + "exit.gif"));

    ASSERT_TRUE(swapPackage(Backgrounds, system, design("green")));
    EXPECT_TRUE(has("backgroundtop.gif", design("green")));
    EXPECT_FALSE(files::exists(system + "backgroundtop.jpg"));
    EXPECT_EQ(describe(Buttons, system).Title, "Pink");
    EXPECT_EQ(describe(Backgrounds, system).Title, "Green");
    EXPECT_EQ(files::read(system + "mine.png"), "the user's");
    EXPECT_EQ(files::list(images, "*", files::Listed::Everything).size(), 2u) << "no draft stays";
}

TEST_F(Packages, LeaveNothingOfTheFormerDesignWhereTheyLackOptionalFiles) {
    const std::string package = pinkWithout(Buttons, {"backs.png", "radio_n.png", "buttons.ini"});
    ASSERT_TRUE(swapPackage(Buttons, system, package));
    EXPECT_FALSE(files::exists(system + "backs.png"));
    EXPECT_TRUE(has("radio_n.png", program().gstAppPath + "system\\"));
    EXPECT_EQ(describe(Buttons, system).Desc, "Mine");
}

TEST_F(Packages, AreCopiedWholeOrNotAtAll) {
    const std::string large = userPackagesFolder(Menu) + "Large\\";
    ASSERT_TRUE(files::copyFolder(menu, large));
    const std::string buttons = pinkWithout(Buttons, {}), backgrounds = pinkWithout(Backgrounds, {});
    // The disk is full at a file that comes late.
    const std::tuple<PackageKind, std::string, std::string, std::string> swaps[] = {
        {Buttons, system, buttons, "btn_vmya.png"},
        {Backgrounds, system, backgrounds, "backgroundtile.gif"},
        {Menu, menu, large, "z.jpg"}};
    const Content before = contentOf(images);
    for (const auto& [kind, target, package, late] : swaps) {
        ASSERT_TRUE(files::write(package + late, std::string(200'000, 'x')));
        user.expect(late);
        const FullDisk disk(100'000);
        EXPECT_FALSE(swapPackage(kind, target, package));
        EXPECT_TRUE(contentOf(images) == before) << late;
    }
}

TEST_F(Packages, SayWhichFilesAreMissing) {
    const Content before = contentOf(images);
    user.expect("some required images appear to be missing.\r\rexit_rollover.png, next.png");
    EXPECT_FALSE(swapPackage(Buttons, system, pinkWithout(Buttons, {"next.png", "exit_rollover.png", "backs.png"})));
    user.expect("backgroundbottom.jpg or .gif");
    EXPECT_FALSE(swapPackage(Backgrounds, system, pinkWithout(Backgrounds, {"backgroundbottom.gif"})));
    user.expect("menu.js");
    EXPECT_FALSE(swapPackage(Menu, menu, design("pink")));
    EXPECT_TRUE(contentOf(images) == before);
}

TEST_F(Packages, OfButtonsTellWhatTheyAndTheirTargetLack) {
    struct Case {
        std::vector<std::string> lacking;
        bool targetLacks;
        int checked, swapped;
    };
    for (const Case& row : {Case{{}, false, 0, 0},
                            {{"nexts.png"}, false, 1, 0},
                            {{"nexts.png"}, true, 1, 1},
                            {{"home.png"}, false, 2, 2},
                            {{"home.png", "nexts.png"}, true, 3, 3}}) {
        ASSERT_TRUE(files::copyFolder(design("aqua"), system));
        ASSERT_TRUE(!row.targetLacks || files::removeFile(system + "menu.png"));
        const std::string package = pinkWithout(Buttons, row.lacking);
        EXPECT_EQ(modVersion6::gSwapButtons_Check(package), row.checked);
        EXPECT_EQ(modVersion6::gSwapButtons(system, package), row.swapped);
        EXPECT_TRUE(has("exit.png", design(row.swapped < 2 ? "pink" : "aqua")));
    }
}

TEST_F(Packages, AreSavedFromAProjectAndOfferedAfterThoseOfTheProgram) {
    const PackageDetails details{"../Ours: R&D", "For the laboratory", "Ann", "Not for sale"};
    ASSERT_TRUE(savePackage(Buttons, system, details));
    ASSERT_EQ(packagesOf(Buttons).size(), 6u);
    const std::string saved = packagesOf(Buttons).back();
    EXPECT_EQ(saved, "C:\\Courses\\_KQ_Resources\\Buttons\\Ours R&D\\");
    EXPECT_EQ(describe(Buttons, saved), details);
    EXPECT_EQ(modVersion6::gSwapButtons_Check(saved), 0);
    EXPECT_FALSE(files::exists(saved + "backgroundtop.gif"));
    EXPECT_EQ(describe(Buttons, system).Title, "Aqua");

    user.expect("Replace it?", Answer::No).expect("Replace it?", Answer::Yes);
    EXPECT_FALSE(savePackage(Buttons, design("pink"), details));
    EXPECT_TRUE(user.asked().back().noIsDefault);
    EXPECT_TRUE(has("exit.png", saved));
    EXPECT_TRUE(savePackage(Buttons, design("pink"), details));
    EXPECT_FALSE(has("exit.png", saved));
    EXPECT_TRUE(savePackage(Buttons, system, {"Ours R&D"})) << "another title with the same folder name";
    EXPECT_EQ(packagesOf(Buttons).size(), 7u);
}

TEST_F(Packages, ReplaceNoLinkAndNoFolderThatIsNone) {
    const std::string packages = userPackagesFolder(Menu);
    ASSERT_TRUE(files::createFolders(packages + "Notes"));
    ASSERT_TRUE(files::write(packages + "Notes\\notes.txt", "the user's own"));
    ASSERT_TRUE(files::copyFolder(menu, "C:\\Work\\Doors"));
    ASSERT_TRUE(files::write("C:\\Work\\Doors\\drawing.psd", "the user's own"));
    std::filesystem::create_directory_symlink(files::toMachine("C:\\Work\\Doors"),
                                              files::toMachine(packages) + "/Doors");
    const Content notes = contentOf(packages + "Notes"), doors = contentOf("C:\\Work\\Doors");
    const std::string title = describe(Menu, packages + "Doors\\").Title;
    const std::string disk = files::toMachine(packages) + "/Disk that is away";
    std::filesystem::create_directory_symlink("/media/away", disk);
    for (const std::string& taken : {title, std::string("Notes"), std::string("Disk that is away")}) {
        ASSERT_TRUE(savePackage(Menu, menu, {taken}));
    }
    EXPECT_TRUE(std::filesystem::is_symlink(disk));
    EXPECT_TRUE(contentOf(packages + "Notes") == notes);
    EXPECT_TRUE(contentOf("C:\\Work\\Doors") == doors);
    EXPECT_TRUE(files::exists(packages + "Notes_2\\menu.js"));
    user.expect("Replace it?", Answer::Yes);
    EXPECT_TRUE(savePackage(Menu, menu, {"Notes"})) << "the one that was saved";
}

TEST_F(Packages, LeaveTheDrawingsOfThePicturesThatTheyReplace) {
    ASSERT_TRUE(savePackage(Buttons, system, {"Ours"}));
    const std::string drawing = userPackagesFolder(Buttons) + "Ours\\exit.psd";
    ASSERT_TRUE(files::write(drawing, "the user's own"));
    user.expect("Replace it?", Answer::Yes);
    ASSERT_TRUE(savePackage(Buttons, design("pink"), {"Ours"}));
    EXPECT_TRUE(files::exists(drawing));

    const std::string doors = userPackagesFolder(Menu) + "Doors\\";
    ASSERT_TRUE(files::copyFile(system + "exit.png", menu + "pictures\\door.png", files::Existing::Keep));
    ASSERT_TRUE(savePackage(Menu, menu, {"Doors"}));
    ASSERT_TRUE(files::write(doors + "menu.psd", "the user's own"));
    ASSERT_TRUE(files::write(doors + "pictures\\door.psd", "the user's own"));
    ASSERT_TRUE(files::removeFolder(menu + "pictures") && files::removeFile(menu + "menu.css"));
    user.expect("Replace it?", Answer::Yes);
    ASSERT_TRUE(savePackage(Menu, menu, {"Doors"}));
    EXPECT_TRUE(files::exists(doors + "menu.psd") && files::exists(doors + "pictures\\door.psd"));
    EXPECT_FALSE(files::exists(doors + "pictures\\door.png") || files::exists(doors + "menu.css"));
}

TEST_F(Packages, OfMenusAreWholeFolders) {
    ASSERT_TRUE(files::copyFile(system + "exit.png", menu + "pictures\\door.png", files::Existing::Keep));
    ASSERT_TRUE(savePackage(Menu, menu, {"Doors"}));
    ASSERT_TRUE(swapPackage(Menu, menu, packagesOf(Menu).front()));
    EXPECT_FALSE(files::folderExists(menu + "pictures"));
    ASSERT_TRUE(files::removeFolder(menu));
    ASSERT_TRUE(swapPackage(Menu, menu, packagesOf(Menu).back()));
    EXPECT_TRUE(files::exists(menu + "pictures\\door.png"));
}

TEST_F(Packages, OfBackgroundsTakeAPictureByWhatItIs) {
    ASSERT_TRUE(files::copyFile(system + "small_video.jpg", "C:\\banner.gif", files::Existing::Keep));
    ASSERT_TRUE(setBackground(system, "backgroundtop", "C:\\banner.gif"));
    EXPECT_EQ(files::read(system + "backgroundtop.jpg"), files::read("C:\\banner.gif"));
    EXPECT_FALSE(files::exists(system + "backgroundtop.gif"));
    EXPECT_EQ(describe(Backgrounds, system).Title, "Own backgrounds");

    user.expect("JPEG or GIF");
    EXPECT_FALSE(setBackground(system, "backgroundtile", system + "exit.png"));
    EXPECT_TRUE(has("backgroundtile.gif", design("aqua")));
}
