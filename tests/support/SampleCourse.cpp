#include "tests/support/SampleCourse.h"

#include <stdexcept>

#include "catalogue/Colours.h"
#include "document/PageLists.h"
#include "document/pages/PageItems.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/rtf/RichText.h"
#include "tests/support/Sources.h"

namespace {

// Types the course, page after page.
class Designer {
  public:
    Designer(SampleCourse& sample, const std::string& addition)
        : project_(sample.project), typed_(sample.typed), addition_(addition) {}

    void front();
    void readingPages();
    void explorePages();
    void mediaPages();
    void jukebox();
    void timeline();
    void choiceQuestions();
    void sortingQuestions();
    void lastPages();

  private:
    void section(const std::string& title, const std::string& description) {
        project_.arrPageIndex.append({.Title = title + addition_,
                                      .Description = asRichText(description + addition_),
                                      .Kind = SECTION_ENTRY,
                                      .Expanded = kTrue});
    }
    template <TemplateCode code>
    auto& page(const std::string& title) {
        entry_ = project_.arrPageIndex.append({.Title = title + addition_, .Kind = PAGE_ENTRY, .TemplateType = code});
        auto& pages = project_.*PageLists<code>::pages;
        owner_ = pages.append();
        pages[owner_].iPageIndex = number::toInteger(entry_);
        return pages[owner_];
    }
    template <class Item>
    void add(Records<Item>& all, Item item) {
        items::insert(all, item, owner_, items::count(all, owner_) + 1);
    }

    std::string plain(const std::string& text) {
        typed_[entry_].push_back(text);
        return text + addition_;
    }
    std::string rich(const std::string& text) { return asRichText(plain(text)); }
    PageImage picture(const std::string& file, const std::string& alt) { return {file, plain(alt)}; }
    template <class Question>
    void feedback(Question& question, const std::string& right, const std::string& hint, const std::string& wrong) {
        question.stFeedbackCorrect = rich(right);
        question.stFeedbackIncorrect1 = rich(hint);
        question.stFeedbackFinalIncorrect = rich(wrong);
        question.bCountsToScore = kTrue;
    }

    Project& project_;
    std::map<int, std::vector<std::string>>& typed_;
    std::string addition_;
    int entry_ = 0, owner_ = 0;
};

void Designer::front() {
    project_.arrPageIndex.append({.Title = "Safe at Work" + addition_, .Expanded = kTrue});
    for (int i = 0; i < BUTTON_TEXT_COUNT; ++i) {
        project_.recButtonTexts[i] = modAccessFiles::builtInText(static_cast<ButtonText>(i)) + addition_;
    }
    ProjectHeader& header = project_.recProject;
    header.stAuthor = "The safety team";
    header.CourseFont = {.stName = "Arial"};
    header.CourseFont.iSize = 12;
    header.stFrontTitle = "Safe at Work" + addition_;
    header.stFrontDescription =
        asRichText("What everybody in the workshop should know, in twenty minutes." + addition_);
    header.Logo = {"helmet.png", "A helmet" + addition_};
    header.stHelpFile = "help.txt";
    header.stCookieExtra = "260101120000";
    header.bAudio = kTrue;
    header.iMenuStyle = 2;
    header.iGlossaryKind = 2;
    project_.arrGlossary = {{"Assembly point" + addition_, "Where everybody meets after an alarm." + addition_},
                            {"Hazard", "Anything that can cause harm."},
                            {"R&D", "The caf\xE9 next door calls it research."}};
}

void Designer::readingPages() {
    section("Unit 1: Basics", "Why safety matters, and what to look out for.");
    auto& intro = page<INTRO>("Welcome");
    RichText welcome = RichText::fromRtf(rich("Most accidents at work can be prevented. This course shows how."));
    welcome.paragraphs.push_back({{{u"Stop, look, then act. ", {.colour = modColour::rgb(192, 0, 0), .bold = true}},
                                   richtext::link(u"Print the checklist", u"checklist.txt")}});
    intro.stText = welcome.toRtf();
    intro.stAudio = "talk.mp3";

    auto& columns = page<TEXT>("Rights and duties");
    columns.stText1 = rich("Your employer provides a safe place to work, the right equipment and training.");
    columns.stText2 = rich("You take care of yourself and others, and report whatever looks unsafe.");

    auto& graphic = page<TEXTGRAPH>("The workshop");
    graphic.stText = rich("Know your way around before anything happens: the exit, the first-aid kit, the warnings.");
    graphic.recImage = picture("workshop.png", "The workshop with its signs");
    graphic.recImage.iEffect = 5;
    graphic.stOverlayColour = "#9ECFED";

    auto& input = page<OPEN_IN>("Your own workplace");
    input.stText = rich("Think of the place where you work.");
    input.stSideText = rich("Which hazard worries you most?");
    input.iStatement = 1;

    auto& review = page<OPENFEED>("Compare your answer");
    review.stText = rich("Here is what you wrote, beside what most people say.");
    review.stTitle1 = plain("Most people");
    review.stColumnText1 = rich("Slips, trips and heavy loads.");
    review.stTitle2 = plain("You");
    review.iStatement2 = 1;
}

void Designer::explorePages() {
    auto& record = page<HOTTEXT>("Three kinds of hazard");
    record.stText = rich("Choose a hazard to learn more.");
    auto& titles = project_.arrHOTTEXTItems;
    add(titles, {.stTitle = plain("Slips"), .stText = rich("Wipe up spills at once.")});
    add(titles, {});
    add(titles, {.stTitle = plain("Lifting"), .stText = rich("Bend your knees and keep the load close.")});
    add(titles, {.stTitle = plain("Noise"), .stText = rich("Wear ear protection where the sign says so.")});

    auto& graphic = page<CLICKGRAPH>("Find the signs");
    graphic.stText = rich("Click each sign in the picture.");
    graphic.recImage = picture("workshop.png", "Three signs on a wall");
    const auto area = [&](const std::string& shape, const std::string& name, const std::string& text) {
        add(project_.arrCLICKGRAPHItems, {.stArea = shape, .stText = rich(text), .stAlt = plain(name)});
    };
    area("rect:30,45,120,230", "The door", "The emergency exit is never locked or blocked.");
    area("circle:200,100,34", "The cross", "The first-aid kit hangs below this sign.");
    area("poly:320,120,370,210,270,210", "The triangle", "A yellow triangle warns of a danger.");
}

void Designer::mediaPages() {
    section("Unit 2: Watch and listen", "A drill, a talk and some history.");
    auto& movie = page<MOVIE>("A fire drill");
    movie.stText = rich("Watch how calmly the team leaves the building.");
    movie.stVideoFile = "drill.webm";

    auto& flash = page<FLASH_TEXT>("Signs in motion");
    flash.stTextTop = rich("Every sign has a shape and a colour of its own.");
    flash.stTextLeft = rich("Green shows the way to safety.");
    flash.stTextRight = rich("Red marks equipment against fire.");
    flash.stTextBottom = rich("Look for them on your way out today.");
    flash.bTopEmpty = flash.bLeftEmpty = flash.bRightEmpty = flash.bBottomEmpty = kFalse;
    flash.stFlashFile = "signs.swf";

    auto& embedded = page<YOUTUBE>("From the notice board");
    embedded.stTextTop = rich("This notice comes from the company's own site.");
    embedded.stTextRight = rich("It changes every week.");
    embedded.bTopEmpty = embedded.bRightEmpty = kFalse;
    embedded.stEmbedCode =
        R"(<iframe title="Notice" width="340" height="120" srcdoc="212 days without an accident"></iframe>)";

    page<FLASH>("An old animation").stFlashFile = "signs.swf";
}

void Designer::jukebox() {
    auto& record = page<JUKEBOX>("Talks and films");
    record.stText = rich("Listen to the safety officer, then watch the drill again.");
    add(project_.arrJUKEBOXItems, {.iMediaType = JUKEBOX_PODCAST,
                                   .stPath = "talk.mp3",
                                   .stTranscript = rich("Good morning. Today we talk about fire."),
                                   .stToolTip = plain("The safety officer")});
    add(project_.arrJUKEBOXItems, {.stPath = "drill.webm",
                                   .stSubtitles = "[ 00:00:00.000 ] " + plain("The alarm sounds.") +
                                                  "\r\n[ 00:00:02.5 ] " + plain("All walk out."),
                                   .stThumbnail = "workshop.png",
                                   .stToolTip = plain("The drill")});
    project_.arrJUKEBOXPictures = {{1, 1, 0, "helmet.png", "Helmet"}, {1, 2, 2, "extinguisher.png", "Extinguisher"}};
}

void Designer::timeline() {
    auto& record = page<TIMELINE>("Our safety record");
    record.stText = rich("Four steps that made the workshop safer.");
    const auto event = [&](double at, const std::string& year, const std::string& text, TimelineMediaType kind,
                           const std::string& file) {
        add(project_.arrTIMELINEItems, {.dblPosition = at,
                                        .stTitle = plain(year),
                                        .stToolTip = plain("In " + year),
                                        .stBody = rich(text),
                                        .iMediaType = kind,
                                        .stMediaSource = file,
                                        .stPodcastImage = kind == TIMELINE_PODCAST ? "helmet.png" : ""});
    };
    event(0, "1998", "The first rules were written down.", TIMELINE_NONE, "");
    event(32.5, "2006", "Every room got an extinguisher.", TIMELINE_IMAGE, "extinguisher.png");
    event(70, "2015", "A safety officer joined us.", TIMELINE_PODCAST, "talk.mp3");
    event(100, "2024", "Drills take place twice a year.", TIMELINE_VIDEO, "drill.webm");
}

void Designer::choiceQuestions() {
    section("Unit 3: Quiz", "Five questions on what you have learnt.");
    auto& choice = page<MCQ>("Smoke in the store");
    choice.stText = rich("You see smoke coming from the store room. What do you do first?");
    choice.Image = picture("extinguisher.png", "An extinguisher");
    choice.stFinalFeedback = rich("The alarm always comes first.");
    choice.iMaxAttempts = 1;
    choice.bCountsToScore = kTrue;
    auto& answers = project_.arrMCQItems;
    add(answers, {.stText = plain("Open the door and look"), .stFeedback = rich("Fresh air feeds a fire.")});
    add(answers, {});
    add(answers, {.stText = plain("Raise the alarm"), .stFeedback = rich("Right: warn everybody."), .bCorrect = kTrue});
    add(answers, {.stText = plain("Fetch your things"), .stFeedback = rich("Things can be replaced.")});

    auto& list = page<SELECTLIST>("Dressed for the job");
    list.stText = rich("What do you wear in the workshop? Choose all that apply.");
    list.iMaxAttempts = 2;
    feedback(list, "Yes, both protect you.", "Not quite. Think of head and feet.", "A helmet and safety shoes.");
    auto& options = project_.arrSELECTLISTItems;
    add(options, {.stText = plain("A helmet"), .bCorrect = kTrue});
    add(options, {});
    add(options, {.stText = plain("A long scarf")});
    add(options, {.stText = plain("Safety shoes"), .bCorrect = kTrue});
}

void Designer::sortingQuestions() {
    auto& boards = page<DRAGDROP>("Safe or not");
    boards.stText = rich("Drag each habit to its board.");
    boards.stOldColumn1 = boards.arrColumns[0].stName = plain("Safe");
    boards.stOldColumn2 = boards.arrColumns[1].stName = plain("Unsafe");
    boards.iMaxAttempts = 2;
    boards.iPageStyle = 3;
    feedback(boards, "All in the right place.", "Some are misplaced. Try again.", "Compare with the model answer.");
    auto& habits = project_.arrDRAGDROPItems;
    add(habits, {.stText = plain("Running on stairs"), .iColumn = 2});
    add(habits, {});
    add(habits, {.stText = plain("Wearing a helmet"), .iColumn = 1, .Image = picture("helmet.png", "A yellow helmet")});
    add(habits, {.stText = plain("Blocking an exit"), .iColumn = 2});

    auto& order = page<SINGLECOL>("When the alarm sounds");
    order.stText = rich("Put the steps in order.");
    order.iMaxAttempts = 2;
    feedback(order, "That is the order.", "Not yet. What comes first?", "Stop, leave, then report.");
    auto& steps = project_.arrSINGLECOLItems;
    add(steps, {.stText = plain("Stop your machine"), .stTarget = plain("First")});
    add(steps, {});
    add(steps, {.stText = plain("Leave the building"), .stTarget = plain("Then")});
    add(steps, {.stText = plain("Report at the assembly point"), .stTarget = plain("Last")});
}

void Designer::lastPages() {
    auto& gaps = page<FILLGAP>("Lifting a load");
    gaps.stText = rich("Fill in the missing words.");
    gaps.stGapText =
        asRichText("Bend your __knees__, keep your __back__ straight " + plain("and hold the load close."));
    feedback(gaps, "Well lifted.", "Have another go.", "Knees bent, back straight.");

    auto& results = page<QUIZRESULTS>("Your result");
    results.stTextFull = rich("Everything right. Well done!");
    results.stTextPartial = rich("A good start. Look again at what you missed.");
    results.stTextZero = rich("Please work through the course once more.");
    results.recImageFull = picture("helmet.png", "Your helmet");
}

}  // namespace

std::string asRichText(std::string_view text) {
    return RichText::fromText(text::toUtf16(text)).toRtf();
}

SampleCourse::SampleCourse(const std::string& addition) {
    Designer designer(*this, addition);
    designer.front();
    designer.readingPages();
    designer.explorePages();
    designer.mediaPages();
    designer.jukebox();
    designer.timeline();
    designer.choiceQuestions();
    designer.sortingQuestions();
    designer.lastPages();
}

ProjectFolders SampleCourse::makeFolder(const std::string& root) const {
    const ProjectFolders folders = projectFolders(root);
    const std::string installation = files::fromMachine(files::places().installation);
    const std::string media = files::fromMachine(inSources("tests/support/sample"));
    files::createFolders(folders.Publish).orThrow();
    files::copyFolder(files::joined(installation, "system"), folders.ImagesSystem).orThrow();
    files::copyFolder(files::joined(installation, "design6\\aqua"), folders.ImagesSystem).orThrow();
    files::copyFolder(files::joined(installation, "menus\\starter"), folders.Images + "menu").orThrow();
    for (const files::Entry& file : files::list(media)) {
        const std::string& folder = file.name.ends_with(".txt") ? folders.IncludedFiles : folders.ImagesUser;
        files::copyFile(files::joined(media, file.name), folder + file.name, files::Existing::Replace).orThrow();
    }
    return folders;
}

int SampleCourse::entryOf(TemplateCode code) const {
    const auto& index = project.arrPageIndex;
    const auto page = std::ranges::find(index, code, &PageEntry::TemplateType);
    if (page == index.end())
        throw std::out_of_range("SampleCourse.cpp has no page of template " + std::to_string(code));
    return static_cast<int>(page - index.begin());
}
