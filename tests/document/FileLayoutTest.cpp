// The form of a project file, field by field. Reader and writer share one list of fields, so reading back what was
// written shows nothing of it.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <bit>
#include <cstdlib>

#include "document/PageTypes.h"
#include "document/ProjectFile.h"
#include "platform/Text.h"

namespace {

constexpr std::pair<std::string_view, Version> kVersions[] = {
    {"v5", Version::v5}, {"x5", Version::x5}, {"z5", Version::z5}, {"a5", Version::a5},
    {"b5", Version::b5}, {"c5", Version::c5}, {"d5", Version::d5}, {"e5", Version::e5},
    {"a6", Version::a6}, {"c6", Version::c6}, {"d6", Version::d6}};

Version version(std::string_view tag) {
    for (const auto& [name, version] : kVersions) {
        if (name == tag) return version;
    }
    throw std::invalid_argument(std::string(tag));
}

std::string number(std::uint64_t value, int bytes) {
    std::string result;
    for (int i = 0; i < bytes; ++i) result += static_cast<char>(value >> 8 * i);
    return result;
}

// The bytes of a layout: its words stand for fields. "12" is an Integer, "L12" a Long, "D1.5" a Double, "-" an empty
// text, any other word a text with "_" for blanks. A field with "@b5" stands only in files from that version on.
std::string bytes(const std::string& layout, Version of) {
    std::string result;
    for (const std::string& field : text::split(layout, " ")) {
        const std::string word = field.substr(0, field.find('@'));
        if (word.size() < field.size() && of < version(field.substr(word.size() + 1))) continue;
        const auto isNumber = [&](std::size_t at) {
            return word.size() > at && word.find_first_not_of("-.0123456789", at) == std::string::npos;
        };
        if (word == "-") {
            result += number(0, 2);
        } else if (isNumber(0)) {
            result += number(std::atoi(word.c_str()), 2);
        } else if (word[0] == 'L' && isNumber(1)) {
            result += number(std::atoi(word.c_str() + 1), 4);
        } else if (word[0] == 'D' && isNumber(1)) {
            result += number(std::bit_cast<std::uint64_t>(std::atof(word.c_str() + 1)), 8);
        } else {
            result += number(word.size(), 2) + text::replaceAll(word, "_", " ");
        }
    }
    return result;
}

template <class Record>
void expectLayout(const Record& record, const std::string& layout) {
    for (const auto& [tag, version] : kVersions) {
        FieldWriter file;
        file.setVersion(version);
        fields(file, record);
        EXPECT_EQ(std::move(file).bytes(), bytes(layout, version))
            << tag << ": " << layout << "\nA new field needs a new Version: the files of all others lack it.";
    }
}

}  // namespace

TEST(FileLayout, QuestionPages) {
    expectLayout(MCQRecord{1, "text", 2, {"file", "alt", 3}, "final", "audio", 4, 5, 6, "content", 7, 8, "notes"},
                 "1 text 2 file alt 3@d6 final audio 4@b5 6@b5 content@c5 7@d5 5@c6 8@d6 notes@d6");
    expectLayout(MCQItemRecord{1, "text", "feedback", 2, 3}, "1 text feedback 2 3");
    expectLayout(
        SELECTLISTRecord{
            1, "text", {"file", "alt", 2}, "right", "wrong1", "wrong", 3, "audio", 4, 5, 6, "content", 7, 8, "notes"},
        "1 text file alt 2@d6 right wrong1 wrong 3 audio 4@b5 6@b5 content@c5 7@d5 5@c6 8@d6 notes@d6");
    expectLayout(SELECTLISTItemRecord{1, 2, "text", 3}, "1 text 3 2");
    expectLayout(SINGLECOLRecord{1, "text", "right", "wrong1", "wrong", 2, "audio", 3, 4, "content", 5, 6, "notes"},
                 "1 text right wrong 2 wrong1 audio 3@b5 content@c5 5@d5 4@c6 6@d6 notes@d6");
    expectLayout(SINGLECOLItemRecord{1, 2, "text", "target", 3}, "1 text target@z5 3 2");
    expectLayout(QUIZRESULTSRecord{1,
                                   2,
                                   3,
                                   {"file1", "alt1", 4},
                                   {"file2", "alt2", 5},
                                   {"file3", "alt3", 6},
                                   "full",
                                   "partial",
                                   "zero",
                                   "audio",
                                   "content",
                                   7,
                                   8,
                                   "notes"},
                 "1 2 3 full partial zero file1 alt1 4@d6 file2 alt2 5@d6 file3 alt3 6@d6 audio content@c5 7@c6 8@d6 "
                 "notes@d6");
    expectLayout(FILLGAPRecord{1, "audio", "content", "gaps", 2, "right", "wrong1", "wrong", "plain", "text", 3, 4, 5,
                               6, "notes"},
                 "1 2 4 3 content audio right wrong wrong1 plain gaps text 5@c6 6@d6 notes@d6");
}

TEST(FileLayout, DragAndDropKeepsItsFirstColumnNamesForOlderVersions) {
    DRAGDROPRecord page{
        1,  "text",  "old1", "old2", "right",   "wrong1", "wrong",
        2,  "audio", 3,      4,      "content", 5,        {{1, "A", 6, 7, 8, 9, "img"}, {2, "B"}, {3, "C"}},
        10, 11,      "notes"};
    const std::string end = " right wrong 2 wrong1 audio 3@b5 content@c5 5@d5 ";
    const std::string last = " 10@a6 4@c6 11@d6 notes@d6";
    const std::string columns =
        "2@a6 6@a6 L7@a6 8@a6 L9@a6 1@a6 A@a6 img@a6 "
        "0@a6 L0@a6 0@a6 L0@a6 2@a6 B@a6 -@a6 0@a6 L0@a6 0@a6 L0@a6 3@a6 C@a6 -@a6";
    const auto written = [&](Version version) {
        FieldWriter file;
        file.setVersion(version);
        fields(file, page);
        return std::move(file).bytes();
    };
    EXPECT_EQ(written(Version::c6), bytes("1 text old1 old2" + end + columns + last, Version::c6));
    EXPECT_EQ(written(Version::d5), bytes("1 text A B" + end + columns + last, Version::d5));
    page.arrColumns.remove(1, 2);
    EXPECT_EQ(written(Version::c6), bytes("1 text A old2" + end + "0@a6" + last, Version::c6));

    expectLayout(DRAGDROPItemRecord{1, 2, "text", 3, {"file", "alt", 4}}, "1 text 3 2 4@a6 file@a6 alt@a6");
}

TEST(FileLayout, ContentPages) {
    expectLayout(INTRORecord{1, "text", "audio", "content", 2, "notes"}, "1 text audio content@c5 2@d6 notes@d6");
    expectLayout(TEXTRecord{1, "left", "right", "audio", "content", 2, "notes"},
                 "1 left right audio content@c5 2@d6 notes@d6");
    expectLayout(TEXTGRAPHRecord{1, 2, 3, {"file", "alt", 4}, "text", "audio", "content", "#FFF", 5, "notes"},
                 "1 2 3 text file alt audio content@c5 #FFF@a6 4@a6 5@d6 notes@d6");
    expectLayout(HOTTEXTRecord{1, "text", "audio", 2, "content", 3, 4, "notes"},
                 "1 text audio 2@b5 content@c5 3@a6 4@d6 notes@d6");
    expectLayout(HOTTEXTItemRecord{1, 2, "title", "text"}, "1 title text 2");
    expectLayout(CLICKGRAPHRecord{1, "text", {"file", "alt", 0}, "audio", 2, "content", 3, 4, "notes"},
                 "1 text file alt audio 2@b5 content@c5 3@a6 4@d6 notes@d6");
    expectLayout(CLICKGRAPHItemRecord{1, 2, "area", "text", "alt"}, "1 area text 2 alt@e5");
    expectLayout(OPEN_INRecord{1, 2, "text", "side", "audio", 3, "content", 4, "notes"},
                 "1 2 text side audio 3@a5 content@c5 4@d6 notes@d6");
    expectLayout(
        OPENFEEDRecord{1, 2, 3, "title1", "title2", 4, 5, 6, 7, "text", "column", "audio", "content", 8, "notes"},
        "1 2 3 title1 title2 text column audio 4@b5 L5@b5 6@b5 L7@b5 content@c5 8@d6 notes@d6");
}

TEST(FileLayout, MediaPages) {
    expectLayout(MOVIERecord{1, "text", "video", "audio", "content", 2, "notes"},
                 "1 text video audio content@c5 2@d6 notes@d6");
    expectLayout(FLASHRecord{1, "text", "flash", "more", "content", 2, "notes"},
                 "1 text flash more content@c5 2@d6 notes@d6");
    expectLayout(FLASH_TEXTRecord{1, "top", "bottom", "left", "right", 2, 3, 4, 5, 6, 7, "flash", "audio", 8, 320, 240,
                                  "content", 9, "notes"},
                 "1 top 2 bottom 3 left 4 right 5 flash 6 7 audio 8@x5 240@x5 320@x5 content@c5 9@d6 notes@d6");
    expectLayout(YOUTUBERecord{1, "top", "bottom", "left", "right", 2, 3, 4, 5, "code", "audio", "content", 6, "notes"},
                 "1 top 2 bottom 3 left 4 right 5 code audio content@c5 6@d6 notes@d6");
    expectLayout(JUKEBOXRecord{1, "text", 2, "audio", "content", 3, "notes"}, "1 2 content audio text 3@d6 notes@d6");
    expectLayout(JUKEBOXItemRecord{1, 2, 3, "path", "transcript", "subtitles", "thumb", "tip", 320, 240},
                 "1 2 3 240 320 path subtitles transcript thumb tip");
    expectLayout(JUKEBOXPictureRecord{1, 2, 70000, "file", "caption"}, "1 L70000 2 caption file");
    expectLayout(TIMELINERecord{1, 2, "text", "audio", "content", 3, "notes"}, "1 2 content audio text 3@d6 notes@d6");
    expectLayout(TIMELINEItemRecord{1, 2, 12.5, "title", "tip", "body", 3, "source", "picture"},
                 "1 D12.5 2 3 source picture body title tip");
}

TEST(FileLayout, HeaderAndIndex) {
    ProjectHeader header{.stAuthor = "author",
                         .CourseFont = {"Arial", 12, 1, 2, 3, 4},
                         .stFrontDescription = "description",
                         .stFrontTitle = "front",
                         .stFrontInstruction = "instruction",
                         .iDesign = 5,
                         .bAudio = 6,
                         .bAccess = 7,
                         .iWindowsFade = 8,
                         .Logo = {"logo", "alt"},
                         .bResizeLogo = 9,
                         .bShowPrint = 10,
                         .iSpare1 = 11,
                         .stHelpFile = "help",
                         .lngColour1 = 12,
                         .lngColour2 = 13,
                         .lngColour3 = 14,
                         .lngColour4 = 15,
                         .stCookieExtra = "cookie",
                         .bIncludeAllFiles = 16,
                         .bIncludeAllImages = 17,
                         .iSpare2 = 18,
                         .bSectionMove = 19,
                         .iBookmarking = 20,
                         .iMenuStyle = 21,
                         .stSpare3 = "spare3",
                         .bButtonRollover = 22,
                         .stManifestTitle = "manifest",
                         .stSpare4 = "spare4",
                         .iSpare5 = 23,
                         .stReviewNotes = "notes"};
    expectLayout(header,
                 "author Arial 1 2 3 4 12 logo alt 9@x5 front instruction@b5 help@b5 11@b5 L12@b5 L13@b5 L14@b5 L15@b5 "
                 "10@b5 cookie@b5 description 5 6 8 7@c5 16@c5 18@d5 17@e5 21@e5 spare3@e5 19@a6 22@a6 manifest@a6 "
                 "spare4@a6 23@a6 20@c6 notes@d6");
    expectLayout(PageEntry{"title", "description", 2, 3, 4, 5}, "title description@e5 2 3 4 5");
}

TEST(FileLayout, BlocksStandInTheirOrderAndTellWhenTheyAreEmpty) {
    std::vector<TemplateCode> codes;
    for (const PageType& type : pageTypes()) codes.push_back(type.code);
    EXPECT_THAT(codes, testing::ElementsAre(MCQ, INTRO, OPEN_IN, OPENFEED, TEXT, TEXTGRAPH, HOTTEXT, CLICKGRAPH,
                                            SELECTLIST, DRAGDROP, MOVIE, SINGLECOL, FLASH, FLASH_TEXT, YOUTUBE,
                                            QUIZRESULTS, JUKEBOX, TIMELINE, FILLGAP))
        << "A new template comes last, here too.";

    Project project;
    project.arrPageIndex.append({.Title = "Safety"});
    project.recProject = {.stFrontInstruction = "", .iDesign = 2, .iGlossaryKind = 1};
    project.arrGlossary.append({"term", "meaning"});
    const std::string letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdef";
    for (int i = 0; i < BUTTON_TEXT_COUNT; ++i) project.recButtonTexts[i] = letters[i];
    // Items without a page stay behind where an empty block ends at once.
    project.arrJUKEBOXItems.append({.iOwner = 1});

    const std::string blocks =
        " 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 1 http:// 1 term meaning 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 ";
    const std::string texts = " A J E F C B D I H G K L M N O P Q R S T U V W X Y Z";
    const std::string footer = " CV_BRISA_v5:_FOOTER";
    EXPECT_EQ(writeProject(project, kFormat52),
              bytes("CV_BRISA_a5:_HEADER - - 0 0 0 0 0 - - -1 - - 2 0 0 0 Safety 0 0 0 0" + blocks + "0" + footer,
                    Version::a5));
    EXPECT_EQ(writeProject(project, kFormat54),
              bytes("CV_BRISA_d5:_HEADER - - 0 0 0 0 0 - - -1 - - - 0 L0 L0 L0 L0 -1 - - 2 0 0 0 0 0 0 Safety 0 0 0 0" +
                        blocks + "54" + texts + footer,
                    Version::d5));
    EXPECT_THAT(writeProject(project, kFormat60),
                testing::EndsWith(bytes(blocks.substr(1) + "60" + texts + " a b c e d f" + footer, Version::c6)));
}
