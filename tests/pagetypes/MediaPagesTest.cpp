// The pages of content and media: their arrangements, sizes, lists and captions.
#include "catalogue/Orientation.h"
#include "pagetypes/MediaLists.h"
#include "tests/pagetypes/WrittenPages.h"

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;

namespace {

const std::string kCatalogueCode =
    R"(<object data='{"width":"480","height":"270.5"}'><param name="kq_title" value=" Lifting " />)"
    R"(<img src="http://www.brisa.example/CVTV/videos/thumbs/7.JPG">)"
    R"(<a href="http://www.brisa.example/CVTV/videos/7.flv?a=1&b=2"></a></object>)";

// The head of a Flash file whose frame is 1000 x 500.
const std::string kWideFlash("FWS\x06\x19\0\0\0\x80\0\x02\x71\0\0\x01\x38\x80\0\x0C\x01\0\x40\0\0\0", 25);

}  // namespace

TEST_F(WrittenPages, TextAndPictureStandInTheOrderOfTheirOrientation) {
    for (int orientation = TEXT_ON_LEFT; orientation <= TEXT_OVERLAY_FULL; ++orientation) {
        project.arrTEXTGRAPH[1].iOrientation = project.arrJUKEBOX[1].iOrientation = number::toInteger(orientation);
        const auto textComesFirst = [&](TemplateCode code, Design design, const char* medium) {
            const std::string page = pageOf(code, design);
            const std::size_t text = page.find(sample.typed[sample.entryOf(code)][0]), other = page.find(medium);
            EXPECT_NE(std::max(text, other), std::string::npos);
            return text < other;
        };
        const bool onTop = orientation == TEXT_ON_TOP;
        EXPECT_EQ(textComesFirst(TEXTGRAPH, Design::Current, "workshop.png"), onTop) << orientation;
        EXPECT_EQ(textComesFirst(JUKEBOX, Design::Current, R"(<div id="flash_content")"), onTop) << orientation;
        EXPECT_EQ(textComesFirst(TEXTGRAPH, Design::Classic, "workshop.png"),
                  orientation != TEXT_ON_RIGHT && orientation != TEXT_ON_BOTTOM);
    }
}

TEST_F(WrittenPages, ATextBesideAPictureOrPlayerIsOnItsOwnSide) {
    for (const auto& [orientation, side, otherSide] :
         {std::tuple{TEXT_ON_LEFT, "left", "right"}, {TEXT_ON_RIGHT, "right", "left"}}) {
        project.arrTEXTGRAPH[1].iOrientation = project.arrJUKEBOX[1].iOrientation = orientation;
        project.arrTEXTGRAPH[1].stText = project.arrJUKEBOX[1].stText = asRichText("Beside");
        for (TextsAround* const texts :
             std::initializer_list<TextsAround*>{&project.arrFLASH_TEXT[1], &project.arrYOUTUBE[1]}) {
            texts->stTextLeft = asRichText(orientation == TEXT_ON_LEFT ? "Beside" : "");
            texts->stTextRight = asRichText(orientation == TEXT_ON_RIGHT ? "Beside" : "");
        }
        for (const TemplateCode code : {TEXTGRAPH, JUKEBOX, FLASH_TEXT, YOUTUBE}) {
            // The class that arranges both parts by the picture's side, the picture's part, and the text's.
            const std::string page = pageOf(code), upToText = page.substr(0, page.find("Beside"));
            EXPECT_THAT(captured(upToText, R"((img_left|img_right|left_part|right_part)\b)"),
                        testing::ElementsAre(Lines::line("img_", otherSide), Lines::line(otherSide, "_part"),
                                             Lines::line(side, "_part")))
                << code;
        }
    }
}

TEST_F(WrittenPages, ALinearTimelineAndAnOrderedOneHaveTheirOwnPlayers) {
    for (const auto& [option, player] : {std::pair{0, "/timeline1.swf"}, {1, "/timeline2.swf"}}) {
        project.arrTIMELINE[1].iOption = number::toInteger(option);
        EXPECT_THAT(pageOf(TIMELINE), HasSubstr(player));
    }
}

TEST_F(WrittenPages, AWideFlashMovieShrinksMoreBesideAText) {
    FLASH_TEXTRecord& record = project.arrFLASH_TEXT[1];
    files::write(source.ImagesUser + record.stFlashFile, kWideFlash).orThrow();
    EXPECT_THAT(pageOf(FLASH_TEXT), HasSubstr(R"("400", "200")"));
    record.stTextLeft = record.stTextRight = asRichText("");
    EXPECT_THAT(pageOf(FLASH_TEXT), HasSubstr(R"("700", "350")"));
}

TEST_F(WrittenPages, AnOlderFlashPageShowsTheTextThatStandsInForItsFilm) {
    project.arrFLASH[1].stAltContent = asRichText("Green shows the way out");
    project.recProject.bAccess = kTrue;
    for (const Design design : {Design::Current, Design::Accessible}) {
        EXPECT_THAT(pageOf(FLASH, design), HasSubstr("Green shows the way out"));
    }
}

TEST_F(WrittenPages, AnAccessiblePageOffersItsSoundOnlyIfTheProjectAllowsSounds) {
    EXPECT_THAT(pageOf(INTRO, Design::Accessible), HasSubstr("talk.mp3"));
    project.recProject.bAudio = kFalse;
    EXPECT_THAT(pageOf(INTRO, Design::Accessible), Not(HasSubstr("talk.mp3")));
}

TEST_F(WrittenPages, AnOverlayHasTheSizeOfItsPictureAndNoTextIsLostWithoutOne) {
    TEXTGRAPHRecord& record = project.arrTEXTGRAPH[1];
    record.iOrientation = TEXT_OVERLAY_RIGHT;
    EXPECT_THAT(pageOf(TEXTGRAPH), AllOf(HasSubstr("width:400px;height:300px;"), Not(HasSubstr("slider")),
                                         HasSubstr("#9ECFED;left:50%;width:50%;height:300px;")));
    record.recImage.stFile = "gone.png";
    EXPECT_THAT(pageOf(TEXTGRAPH),
                AllOf(HasSubstr("Know your way"), Not(HasSubstr(":0px")), Not(HasSubstr("gone.png"))));
    files::write(source.ImagesUser + "cut.png", "").orThrow();
    record.recImage.stFile = "cut.png";
    EXPECT_THAT(pageOf(TEXTGRAPH), AllOf(HasSubstr("Know your way"), Not(HasSubstr(":0px"))));
}

TEST_F(WrittenPages, AFlashMovieKeepsItsSizeUnlessTheDesignerGivesOne) {
    FLASH_TEXTRecord& record = project.arrFLASH_TEXT[1];
    record.bManualSize = kTrue;
    record.iFlashHeight = 90;
    EXPECT_THAT(pageOf(FLASH_TEXT), HasSubstr(R"("320", "240")"));
    record.iFlashWidth = 900;
    EXPECT_THAT(pageOf(FLASH_TEXT), HasSubstr(R"("900", "90")"));
    record.bManualSize = kFalse;
    record.stFlashFile = "gone.swf";
    EXPECT_THAT(pageOf(FLASH_TEXT), HasSubstr(R"("380", "400")"));
}

TEST_F(WrittenPages, AnEmbedCodeWithAnOpenTagStaysOutOfThePage) {
    project.arrYOUTUBE[1].stEmbedCode = "<iframe src=x></iframe";
    EXPECT_THAT(pageOf(YOUTUBE), AllOf(HasSubstr("[Invalid Object Code Entered]"), Not(HasSubstr("iframe"))));
}

TEST_F(WrittenPages, APlaylistHoldsLongTimesAndVideosOfTheCatalogue) {
    project.arrJUKEBOXPictures[2].lngOccursAt = 36075;
    project.arrJUKEBOXItems[2] = {.iOwner = 1, .iOrder = 2, .iMediaType = JUKEBOX_EMBED, .stPath = kCatalogueCode};
    const PageFiles written = filesOf(JUKEBOX);
    ASSERT_EQ(written.lists.size(), 1u);
    EXPECT_THAT(textOf(written.lists[0].lines),
                AllOf(HasSubstr(R"(begin="10:01:15.00">../../images/user/extinguisher.png<)"),
                      HasSubstr(R"(width = "480"  height = "270.5")"), HasSubstr("thumbs/7.JPG<"),
                      HasSubstr("videos/7.flv?a=1&amp;b=2<")));
}

TEST_F(WrittenPages, ItemsOfTheSameNumberKeepTheirOwnPictures) {
    project.arrJUKEBOXItems[2] = {.iOwner = 1, .iOrder = 1, .iMediaType = JUKEBOX_PODCAST, .stPath = "talk.mp3"};
    project.arrJUKEBOXPictures[2].iOwner = 2;
    EXPECT_THAT(captured(textOf(filesOf(JUKEBOX).lists.at(0).lines), R"(begin=.*/(\w+)\.png)"),
                testing::ElementsAre("helmet", "extinguisher"));
}

TEST(Captions, BeginAtTheirTimesAndTakeInLinesWithoutOne) {
    const Lines lines = modPage_JUKEBOX::subs2caption(
        "stray\r\n[ 0:0:5.1 ] One\r\n and [more]\r\n\r\n[ 00:01:09 ] R&D &amp; &nbsp; &#233; &#1; <i>\r\n[ 00:01");
    std::vector<std::string> captions;
    for (const std::string& line : lines) {
        if (line.find("</p>") != std::string::npos) captions.push_back(text::trim(line));
    }
    EXPECT_THAT(
        captions,
        testing::ElementsAre(
            R"(<p style="1" begin="00:00:05.100"> One and [more]</p>)",
            R"(<p style="1" begin="00:01:09.000"> R&amp;D &amp; &amp;nbsp; &#233; &amp;#1; &lt;i&gt; [ 00:01</p>)"));
}

TEST(EmbedCodes, AreReadAsFarAsTheyGo) {
    using namespace modPage_JUKEBOX;
    using modPage_YOUTUBE::gVideo_GetEmbedDetails;
    EXPECT_EQ(gVideo_GetEmbedValue(kCatalogueCode, "kq_title"), "Lifting");
    EXPECT_EQ(gVideo_GetEmbedValue("kq_title/>", "kq_title"), "");
    EXPECT_EQ(gVideo_Clean_CVTV("<p>See " + kCatalogueCode + " more"), kCatalogueCode);
    EXPECT_EQ(gVideo_GetEmbedDetails(R"(<param name="kq_thumb" value="a.png"/> "width":"wide" "height":"9)"),
              (VideoEmbedInfo{.stThumbnailUrl = "a.png"}));
    EXPECT_EQ(gVideo_GetEmbedDetails(R"(<a href="http://cdn.brisa.example/CVTV/videos/1.flv">)").stVideoUrl,
              "http://cdn.brisa.example/CVTV/videos/1.flv");
}
