#include "publish/package/Manifest.h"

#include <algorithm>
#include <optional>

#include "output/Escapes.h"
#include "platform/Text.h"
#include "publish/checks/Gate.h"

namespace modManifest {
namespace {

constexpr int kLongestTitle = 200;  // that the schema admits

constexpr char kHead[] = R"(<?xml version="1.0"?>
<manifest identifier="Powered_by_Corvane" version="1.2"
 xmlns="http://www.imsproject.org/xsd/imscp_rootv1p1p2"
 xmlns:adlcp="http://www.adlnet.org/xsd/adlcp_rootv1p2"
 xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance"
 xsi:schemaLocation="http://www.imsproject.org/xsd/imscp_rootv1p1p2
 imscp_rootv1p1p2.xsd
 http://www.imsglobal.org/xsd/imsmd_rootv1p2p1 imsmd_rootv1p2p1.xsd
 http://www.adlnet.org/xsd/adlcp_rootv1p2 adlcp_rootv1p2.xsd">
  <metadata>
    <schema>ADL SCORM</schema>
    <schemaversion>1.2</schemaversion>
  </metadata>
  <organizations default="One">
    <organization identifier="One">)";

struct ManifestSection {
    std::string Title;
    std::optional<int> MasteryScore;
};

// In whole per cent, as courses send the score (inPerCent in runtime/lms/scores.js).
std::optional<int> masteryScore(const ScoringSettings& scoring) {
    if (scoring.PassMark <= 0 || scoring.StatusMode != PASSED_OR_FAILED) return {};
    const int right = scoring.PassMark - 1, all = std::max(scoring.QuestionCount, 1);
    return std::max((200 * right + all) / (2 * all), std::min(right, 1));
}

Records<ManifestSection> scosOf(const Project& project, const BuildOrder& order) {
    if (order.settings.PublishType == PUBLISH_SINGLE_SCO) {
        const Records<ScoringSettings>& scoring = order.garrScoringSingle;
        return {{order.settings.ManifestTitle, scoring.empty() ? std::nullopt : masteryScore(scoring[1])}};
    }
    Records<ManifestSection> scos;
    for (const ExamSection& section : sectionsOf(project)) scos.append({section.Title});
    for (const ScoringSettings& scoring : order.garrScoringMulti) {
        if (scos.has(scoring.Section)) scos[scoring.Section].MasteryScore = masteryScore(scoring);
    }
    return scos;
}

std::string mfPopulate_imsmanifest_title(const std::string& title) {
    const std::string words = text::replaceAll(text::trim(title), " & ", " and ");
    return "<title>" + escapes::xml(words.substr(0, kLongestTitle)) + "</title>";
}

void addItem(Lines& lines, int number, const ManifestSection& sco) {
    lines.add("        <item identifier=\"item", number, "\" identifierref=\"SCO", number, "\" isvisible=\"true\">");
    lines.add("           ", mfPopulate_imsmanifest_title(sco.Title));
    if (sco.MasteryScore) lines.add("           <adlcp:masteryscore>", *sco.MasteryScore, "</adlcp:masteryscore>");
    lines.add("        </item>");
}

void addResource(Lines& lines, int number, const PublishSettings& settings) {
    const bool single = settings.PublishType == PUBLISH_SINGLE_SCO;
    const std::string folder = Lines::line("sections/section_", number, "/");
    const bool hasBase = !single && settings.LMSOutput != STANDARD_LMS;
    const std::string file = single ? "index.htm" : Lines::line(hasBase ? "" : folder, "sco_", number, ".htm");
    lines.add("    <resource identifier=\"SCO", number, "\" type=\"webcontent\" ");
    // The Oracle LMS does not look at xml:base, nor does many a standard one.
    lines.add("      adlcp:scormtype=\"sco\" href=\"", isWrapped(settings) ? folder : "", file, "\"",
              hasBase ? "  xml:base=\"" + folder + "\"" : "", ">");
    lines.add("      <file href=\"", file, "\"/>");
    lines.add("    </resource>");
}

}  // namespace

Lines mfPopulate_imsmanifest(const Project& project, const BuildOrder& order) {
    const Records<ManifestSection> scos = scosOf(project, order);
    const std::string title = mfPopulate_imsmanifest_title(order.settings.ManifestTitle);
    Lines lines;
    lines.addText(kHead);
    lines.add("    ", title);
    if (isWrapped(order.settings)) {
        lines.add("      <item identifier=\"item0\">");
        lines.add("      ", title);
    }
    for (int number = 1; number <= scos.upperBound(); ++number) addItem(lines, number, scos[number]);
    if (isWrapped(order.settings)) lines.add("      </item>");
    lines.addText("    </organization>\n  </organizations>\n  <resources>");
    for (int number = 1; number <= scos.upperBound(); ++number) addResource(lines, number, order.settings);
    lines.addText("  </resources>\n</manifest>");
    return lines;
}

}  // namespace modManifest
