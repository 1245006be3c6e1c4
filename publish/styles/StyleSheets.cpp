// The sheets that follow the project: its font, its colours and the sizes of its design.
#include "publish/styles/StyleSheets.h"

#include <algorithm>
#include <array>
#include <map>

#include "catalogue/Colours.h"
#include "document/Project.h"
#include "platform/Text.h"

using modColour::gConvertColourSpecVB_HTML;

namespace {

// For a double-quoted string of a style sheet.
std::string fontName(const FontSettings& font) {
    std::string name = text::trim(font.stName);
    std::erase_if(name, [](unsigned char c) { return c < ' '; });
    return text::replaceAll(text::replaceAll(name, "\\", "\\\\"), "\"", "\\\"");
}

// What a learner who lacks the font gets in its place.
std::string_view familyOf(const FontSettings& font) {
    constexpr std::array kWithSerifs{"Times", "Georgia", "Cambria", "Garamond", "Palatino", " Serif"};
    const auto names = [&](std::string_view word) {
        return text::findIgnoringCase(font.stName, word) != std::string_view::npos;
    };
    return !names("Sans") && std::ranges::any_of(kWithSerifs, names) ? "serif" : "sans-serif";
}

bool isLight(Long colour) {
    const int red = colour & 0xFF, green = colour >> 8 & 0xFF, blue = colour >> 16 & 0xFF;
    return red * 299 + green * 587 + blue * 114 > 128'000;
}

// Light texts lie on a dark page. A medium grey is found on white too, but then below a dark title.
bool isDarkPage(const ProjectHeader& header) {
    const Long text = header.lngColour3;
    const int brightestPart = std::max({text & 0xFF, text >> 8 & 0xFF, text >> 16 & 0xFF});
    return isLight(text) && (brightestPart > 170 || isLight(header.lngColour2));
}

// Links, pages of other sites, which bring their dark letters along but perhaps no ground, and paper, which is white.
constexpr std::string_view kOnDarkPages = R"(html{ --link:#9ECBFF;}
.pageDivWrapper a:visited:not(#EMBED a),
.pageDivWrapper a:visited span:not(:where(#EMBED a:not(.textContent a)) span){ color:var(--link, #800080) !important;}
.pageDivWrapper iframe{ background:#FFF;}
@media print{ .pageDivWrapper *{ color:#000 !important;}}
)";

Lines gHTML_STANDARD_COLOURS_CSS(const ProjectHeader& header, Records<ColourClass> colours) {
    const std::string body = gConvertColourSpecVB_HTML(header.lngColour3);
    colours.append({gConvertColourSpecVB_HTML(header.lngColour4), "stdfooter"});
    colours.append({gConvertColourSpecVB_HTML(header.lngColour2), "titleWrapper h2"});
    colours.append({gConvertColourSpecVB_HTML(header.lngColour1), "titleWrapper h1"});
    Lines lines;
    lines.add(
        ".css_bold{font-weight:bold;} .css_underline{text-decoration:underline;} .css_italic{font-style:italic;} ");
    // What is no rich text, such as an answer or an entry of the menu, has the colour of the body text too.
    lines.add("body{ color:", body, ";}");
    for (const ColourClass& colour : colours) {
        lines.add(".", colour.ClassName, "{ color:", colour.Colour, ";}");
        // Rich text of the usual colour follows its box, which may be a light one on a dark page.
        if (colour.Colour == body) lines.last() += " ." + colour.ClassName + "{ color:inherit;}";
    }
    // The colours of an embedded button are its own.
    constexpr std::string_view kSpan = " span:not(:where(#EMBED a:not(.textContent a)) span)";
    lines.add("a:link", kSpan, " {color: #0000FF !important;} a:visited", kSpan,
              " {color: #800080 !important;} a:active", kSpan, " {color: #FF0000 !important;}");
    if (isDarkPage(header)) lines.addText(kOnDarkPages);
    return lines;
}

constexpr std::string_view kExtra = R"(            /**
             *  Content Div
             */
            .ovContentWrapper
            {
                background-image: url('images/system/@repeat@');
            }
            .ovBannerHeader {
                background-image: url('images/system/@top@');
                height:@topHeight@px;
            }
            #stdfooter{
                height:@bottomHeight@px;
            }
)";

Lines extraSheet(const BackgroundFiles& backgrounds, const BannerHeights& heights) {
    return filledLines(kExtra, {{"repeat", backgrounds.stRepeatFile},
                                {"top", backgrounds.stTopFile},
                                {"topHeight", heights.iTopHeight},
                                {"bottomHeight", heights.iBottomHeight}});
}

constexpr std::string_view kSizes = R"(body {
    font-family:"@font@", Aerial, @family@;
    font-size:@size@pt;
}
 .stdfooterpage {
    color:@footer@
}
#table1 td{
    font-size:@size@pt;
}
.pageWrapper{
    width:@wrapper@px;
}
.max_width_content{
    width:@content@px;
}
.half_width{
    width:@half@px;
}
.pageDivWrapper{
    width:auto;margin:0 15px;margin-top:10px;
}
.previewDivWrapper{
    height: 1024px;
    margin-left: 20px;
    padding-left: 15px;
    padding-right: 15px;
    width: @wrapper@px;
}
.previewDivIframe{
    width: @frame@px;
}
)";

Lines gHTML_SIZES_CSS(const ProjectHeader& header, const PageSizes& sizes) {
    return filledLines(kSizes, {{"font", fontName(header.CourseFont)},
                                {"family", familyOf(header.CourseFont)},
                                {"size", header.CourseFont.iSize},
                                {"footer", gConvertColourSpecVB_HTML(header.lngColour4)},
                                {"wrapper", sizes.iWrapperWidth},
                                {"content", sizes.iContentWidth},
                                {"half", sizes.iHalfWidth},
                                {"frame", sizes.iFrameWidth}});
}

constexpr std::string_view kModuleFont = R"(    font-family: "@font@" , @family@; 
    font-size: @size@pt; 
    color: @colour@ ; 
    font-weight: @weight@;
)";

constexpr std::string_view kModule = R"(

    
        
    
a {}
a:link          {color:#0000FF; text-decoration:underline;}
a:visited       {color:#0000FF; text-decoration:underline;}
a:hover         {color:#FF3300; text-decoration:underline;}
a:active        {color:#0000FF; text-decoration:underline;}

body 
{ 
    
    background-color: transparent;
@font@
}
        
td
{
@font@
}

                        
.logo
{
    position:absolute; 
    left:570px; 
    top:0px; 
    z-index:-1;
}
        
.mainTitle 
{
    font-size: 140%;
        
    color: @title@ ;
    font-weight: bold;
    position: absolute;
    left:10px; 
    top:3px; 
    width:456px; 
    height:32px;
    z-index: 1;
}
    
.pageTitle 
{ 
    font-size: 120%; 
    
    color: @pageTitle@ ;
    font-weight: bold;
    position: absolute;
    left:10px; 
    top:50px; 
    width:456px; 
    height:32px;
    z-index: 1;
}
        
.mainText
{
@font@
}
        
.instructionText
{
@font@
}
        
.feedback
{
@font@
}
        
img.navButton
{
    width: 74px;
    height: 27px;
    border: 2px solid #FFFFFF;
}

img.userImage
{
    border: none ;
}
#prevChooser{
    color: #00008B;
    background-color: #F5F5DC;
    width:250px;
    text-align:center;
}
)";

}  // namespace

std::vector<StyleSheet> modAccessFiles::gHTML_STYLE_FILES(const ProjectHeader& header,
                                                          const BackgroundFiles& backgrounds,
                                                          const BannerHeights& heights,
                                                          const Records<ColourClass>& colours) {
    std::vector<StyleSheet> sheets;
    for (const ColourScheme& scheme : kColourSchemes) sheets.push_back({scheme.file, gHTML_GENERIC_CSS(scheme)});
    sheets.push_back({"structure.css", gHTML_STRUCTURE_CSS()});
    sheets.push_back({"standard.css", gHTML_STANDARD_CSS(backgrounds)});
    sheets.push_back({"standard-colours.css", gHTML_STANDARD_COLOURS_CSS(header, colours)});
    sheets.push_back({"extra.css", extraSheet(backgrounds, heights)});
    sheets.push_back({"sizes.css", gHTML_SIZES_CSS(header, pageSizes(backgrounds))});
    return sheets;
}

Lines modAccessFiles::sizesOfSharpPictures(const std::string& folder) {
    std::map<std::string, ImageDetails> pictures;  // by name; each header is read once
    for (const files::Entry& file : files::list(folder)) {
        if (pictureKindNamed(file.name)) pictures[file.name] = buttonDetails(folder, file.name);
    }
    std::map<int, std::vector<std::string>> selectors;  // by width
    Lines lines;
    for (const auto& [name, picture] : pictures) {
        // A designer may have replaced a button, but not the picture that takes its place under the pointer.
        const auto rollover = pictures.find(text::replaceAll(name, ".", "_rollover."));
        if (!picture.IsDouble && (rollover == pictures.end() || !rollover->second.IsDouble)) continue;
        const int width = picture.Width / (picture.IsDouble ? 2 : 1);
        selectors[width].push_back("[src$=\"system/" + name + "\"]");
        // The menu paints this one on the ground of its entries.
        if (name.starts_with("nextp.")) lines.add("html{--arrow:", width, "px}");
    }
    for (const auto& [width, names] : selectors) lines.add(text::join(names, ","), "{width:", width, "px}");
    return lines;
}

Lines modPage::gWriteHTML_PAGE_MODULE(const ProjectHeader& header) {
    Lines font;
    font.fill(kModuleFont, {{"font", fontName(header.CourseFont)},
                            {"family", familyOf(header.CourseFont)},
                            {"size", header.CourseFont.iSize},
                            {"colour", gConvertColourSpecVB_HTML(header.lngColour3)},
                            {"weight", header.CourseFont.bBold != kFalse ? "bold" : "normal"}});
    return filledLines(kModule, {{"font", font},
                                 {"title", gConvertColourSpecVB_HTML(header.lngColour1)},
                                 {"pageTitle", gConvertColourSpecVB_HTML(header.lngColour2)}});
}
