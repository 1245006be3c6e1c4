// The rows of the pages that a learner reads, explores or types into.
#include <algorithm>

#include "catalogue/Orientation.h"
#include "catalogue/PageStyles.h"
#include "platform/Text.h"
#include "storyboard/Templates.h"

namespace storyboard {
namespace {

void addIndex(Rows& rows, const char* label, int statement) {
    if (statement > 0) rows.plain(label, std::to_string(statement));
}

void addBackground(Rows& rows, const char* label, int background) {
    rows.plain(label, background == 1 ? "Background Shade" : "No Background");
}

}  // namespace

void addFields(Rows& rows, const INTRORecord& page, const Owner&) {
    rows.rich("Page Text", page.stText);
}

void addFields(Rows& rows, const TEXTRecord& page, const Owner&) {
    rows.rich("Left Side Text", page.stText1);
    rows.rich("Right Side Text", page.stText2);
}

void addFields(Rows& rows, const TEXTGRAPHRecord& page, const Owner&) {
    rows.rich("Page Text", page.stText);
    rows.picture("Picture File", page.recImage);
    rows.choice("Text and Graphic Orientation", garrPageOrientations, page.iOrientation);
    if (page.iOrientation < TEXT_OVERLAY_LEFT || page.iOrientation > TEXT_OVERLAY_FULL) return;
    const auto colour = std::ranges::find(garrColours, page.stOverlayColour, &NamedColour::stHtmlColour);
    rows.plain("Overlay Colour", colour == garrColours.end() ? page.stOverlayColour : colour->stName);
}

void addFields(Rows& rows, const HOTTEXTRecord& page, const Owner& owner) {
    rows.rich("Initial Text", page.stText);
    int number = 0;
    for (const HOTTEXTItemRecord& item : owner.items(&Project::arrHOTTEXTItems)) {
        if (text::isBlank(item.stTitle) && isBlankText(item.stText)) continue;
        rows.plain(numbered("Hot Text: ", ++number), item.stTitle);
        rows.rich(numbered("Display Text: ", number), item.stText);
    }
    rows.choice("Display Type", garrHotTextStyles, &DisplayStyle::stName, page.iPageStyle);
}

void addFields(Rows& rows, const CLICKGRAPHRecord& page, const Owner& owner) {
    rows.rich("Initial Text", page.stText);
    rows.picture("Picture File", page.recImage);
    int number = 0;
    for (const CLICKGRAPHItemRecord& spot : owner.items(&Project::arrCLICKGRAPHItems)) {
        if (text::isBlank(spot.stArea) && text::isBlank(spot.stAlt) && isBlankText(spot.stText)) continue;
        rows.plain(numbered("Hot Spot: ", ++number), spot.stArea);
        rows.rich(numbered("Display Text: ", number), spot.stText);
        rows.plain("Text Alternative for Hot Spot", spot.stAlt);
    }
    rows.choice("Display Type", garrClickGraphicStyles, &DisplayStyle::stName, page.iPageStyle);
}

void addFields(Rows& rows, const OPEN_INRecord& page, const Owner&) {
    rows.rich("Top of Page Text", page.stText);
    rows.rich("Left Hand Side of Page Text", page.stSideText);
    addIndex(rows, "Input Index", page.iStatement);
    rows.yesOrNo("Show 'Printable Version' Message", page.bShowPrint);
}

void addFields(Rows& rows, const OPENFEEDRecord& page, const Owner&) {
    rows.rich("Text (Top)", page.stText);
    rows.plain("Header (Left)", page.stTitle1);
    addIndex(rows, "Index (Left)", page.iStatement1);
    rows.rich("Text (Left)", page.stColumnText1);
    addBackground(rows, "Left Hand Panel", page.iBackground1);
    rows.plain("Header (Right)", page.stTitle2);
    addIndex(rows, "Index (Right)", page.iStatement2);
    addBackground(rows, "Right Hand Panel", page.iBackground2);
}

}  // namespace storyboard
