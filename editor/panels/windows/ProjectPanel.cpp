#include "editor/panels/windows/ProjectPanel.h"

#include "common/Captions.h"
#include "common/DescriptionFiles.h"
#include "common/windows/FontChoice.h"
#include "designs/CourseSettings.h"
#include "editor/course/windows/SettingsCommands.h"
#include "editor/panels/windows/fields/LinkLabel.h"
#include "editor/panels/windows/fields/Tabs.h"
#include "media/windows/MediaControls.h"
#include "platform/Text.h"
#include "publish/course/CourseOptions.h"

namespace {

constexpr int kLeastCharacters = 16;

// Shows what is chosen, before the button that changes it. A long text does not widen the panel.
template <class Label>
Label& chosen(PanelFrame& frame, const char* caption, Label* label) {
    label->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Preferred);
    label->setMinimumWidth(kLeastCharacters * label->fontMetrics().averageCharWidth());
    frame.add(caption, label);
    frame.beside();
    return *label;
}

const char* glossaryCaption(int kind) {
    if (kind == Glossary::External) return "External file selected";
    return kind == Glossary::Own ? "User defined Glossary" : "No Glossary defined";
}

}  // namespace

ProjectPanel::ProjectPanel(ProjectView& view) : Panel(view) {
    onRootOnly(frame("Author's Name")).text("", header()[&ProjectHeader::stAuthor]);
    addFrontPage();
    addFontAndDesign();
    addGlossaryAndHelp();
}

int ProjectPanel::menuStyle() const {
    const int stored = open().project.recProject.iMenuStyle;
    return !isRoot() ? 0 : stored == LIST_MENU || stored == FLASH_MENU ? stored : INTERACTIVE_MENU;
}

PanelFrame& ProjectPanel::onRootOnly(PanelFrame& frame) {
    frame.showWhile(frame, [this] { return isRoot(); });
    return frame;
}

QPushButton& ProjectPanel::command(PanelFrame& frame, std::string_view caption, void (*run)(ProjectView&)) {
    return frame.button(caption, "cmdHelp_Click", [this, run] { run(view()); });
}

void ProjectPanel::addFrontPage() {
    PanelFrame& front = frame([this] { return isRoot() ? "Front Page Details" : "Section Details"; });
    addMenuStyles(front);
    front.showWhile(front.text("Title", header()[&ProjectHeader::stFrontTitle]), [this] { return isRoot(); });
    front.richText([this] { return isRoot() ? "Front Page Description" : "Section Description"; },
                   Field<std::string>([this] {
                       return isRoot() ? &header().find()->stFrontDescription : &entry().find()->Description;
                   }));
    front.showWhile(front.text("Front Page Instruction", header()[&ProjectHeader::stFrontInstruction]),
                    [this] { return menuStyle() == LIST_MENU; });
    addLogo(front);
    addMenuPackage(front);
}

void ProjectPanel::addMenuStyles(PanelFrame& front) {
    auto* const TS4 = new FrameTabs(front);
    for (const char* style : {"Interactive Menu", "Traditional Menu", "Flash Menu"}) TS4->add(style);
    TS4->setExpanding(false);
    atRefresh([=, this] {
        TS4->setVisible(isRoot());
        if (isRoot()) TS4->select(menuStyle());
    });
    on(TS4, &ui::TabStrip::changed, "TS4_Click",
       [=, this] { choose(header()[&ProjectHeader::iMenuStyle], number::toInteger(TS4->selected())); });
}

void ProjectPanel::addLogo(PanelFrame& front) {
    auto* const lblLogo = new LinkLabel;
    front.add("", lblLogo);
    front.showWhile(*lblLogo, [this] { return menuStyle() == INTERACTIVE_MENU || menuStyle() == LIST_MENU; });
    atRefresh([=, this] {
        const std::string file = text::trim(open().project.recProject.Logo.stFile);
        lblLogo->setCaption(file.empty() ? "<No Logo>" : "Logo File: " + file);
    });
    on(lblLogo, &LinkLabel::clicked, "lblLogo_Click", [this] { Logo_Select(view()); });
}

void ProjectPanel::addMenuPackage(PanelFrame& front) {
    ui::Label& name = chosen(front, "", new ui::Label);
    QPushButton& change = command(front, "Change Menu", SelectFlashMenu);
    for (QWidget* part : std::initializer_list<QWidget*>{&name, &change}) {
        front.showWhile(*part, [this] { return menuStyle() == FLASH_MENU; });
    }
    atRefresh([&name, this] {
        const std::string file = open().ProjectFolder.Images + "menu\\menu.ini";
        name.setCaption(modVorl::EscapeAmpersands(modVorl::ReadIni("main", "Title", "<Not Found>", file)));
    });
}

void ProjectPanel::addFontAndDesign() {
    PanelFrame& fontFrame = onRootOnly(frame("Project Font"));
    ui::Label& font = chosen(fontFrame, "", new ui::Label);
    const QPushButton& fonts =
        fontFrame.button("Fonts", "cmdHelp_Click", [&font, this] { selectCourseFont(view(), font); });
    font.setMaximumHeight(2 * fonts.sizeHint().height());  // whatever its size

    PanelFrame& output = onRootOnly(frameBeside("Output Details"));
    ui::Label& design = chosen(output, "", new ui::Label);
    design.setWordWrap(true);
    command(output, "Design", DoDesignsUpdate);
    atRefresh([&font, &design, this] {
        modSetup::gShowFont(open().project.recProject.CourseFont, font);
        modSetup::gShowDesignDesc(design, open().ProjectFolder.ImagesSystem);
    });
}

void ProjectPanel::addGlossaryAndHelp() {
    PanelFrame& words = onRootOnly(frame("Project Glossary/Help File"));
    ui::Label& glossary = chosen(words, "", new ui::Label);
    command(words, "Glossary", DoGlossaryUpdate);
    FileLabel& help = chosen(words, "", new FileLabel("No Help File Selected"));
    command(words, "Help File", selectHelpFile);
    command(words.beside(), "Reset", resetHelpFile);
    words.check("Show the Print button in the project", header()[&ProjectHeader::bShowPrint]);
    atRefresh([&glossary, &help, this] {
        glossary.setCaption(glossaryCaption(open().project.recProject.iGlossaryKind));
        help.showName(open().project.recProject.stHelpFile);
    });
}
