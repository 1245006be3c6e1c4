#include "publish/checks/Accessibility.h"

#include "platform/Text.h"
#include "platform/rtf/RichText.h"

namespace modDiagnostics {
namespace {

constexpr std::size_t kShortestText = 15;

void check(AccessIssueList& issues, int page, const PageImage& image) {
    const bool listed = !issues.empty() && issues.back().iPageIndex == page;
    if (!listed && !image.stFile.empty() && text::isBlank(image.stAlt)) issues.push_back({page, MISSING_IMAGE_TEXT});
}

void check(AccessIssueList& issues, int page, const std::string& media) {
    if (!media.empty()) issues.push_back({page, MEDIA_WITHOUT_TEXT});
}

// A page's accessible text stands in for all that it shows, so pictures and media count only where it has none.
template <class Record, class... Fields>
void checkPages(AccessIssueList& issues, const Records<Record>& pages, Fields... shown) {
    for (const Record& page : pages) {
        if (page.stAltContent.empty()) {
            (check(issues, page.iPageIndex, page.*shown), ...);
        } else if (RichText::fromRtf(page.stAltContent).visibleText().size() < kShortestText) {
            issues.push_back({page.iPageIndex, SHORT_ACCESSIBLE_TEXT});
        }
    }
}

}  // namespace

AccessIssueList gCheckAccessibility(const Project& project) {
    AccessIssueList issues;
    checkPages(issues, project.arrMCQ, &MCQRecord::Image);
    checkPages(issues, project.arrINTRO);
    checkPages(issues, project.arrOPEN_IN);
    checkPages(issues, project.arrTEXT);
    checkPages(issues, project.arrTEXTGRAPH, &TEXTGRAPHRecord::recImage);
    checkPages(issues, project.arrHOTTEXT);
    checkPages(issues, project.arrCLICKGRAPH, &CLICKGRAPHRecord::recImage);
    checkPages(issues, project.arrSELECTLIST, &SELECTLISTRecord::Image);
    checkPages(issues, project.arrDRAGDROP);
    checkPages(issues, project.arrMOVIE, &MOVIERecord::stVideoFile);
    checkPages(issues, project.arrSINGLECOL);
    checkPages(issues, project.arrFLASH, &FLASHRecord::stFlashFile);
    checkPages(issues, project.arrOPENFEED);
    checkPages(issues, project.arrFLASH_TEXT, &FLASH_TEXTRecord::stFlashFile);
    checkPages(issues, project.arrYOUTUBE, &YOUTUBERecord::stEmbedCode);
    checkPages(issues, project.arrQUIZRESULTS, &QUIZRESULTSRecord::recImageFull, &QUIZRESULTSRecord::recImagePartial,
               &QUIZRESULTSRecord::recImageZero);
    return issues;
}

}  // namespace modDiagnostics
