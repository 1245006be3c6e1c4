#include "editor/course/windows/PreviewTab.h"

#include <QVBoxLayout>

#include "editor/course/Building.h"
#include "editor/course/windows/PreviewCommand.h"

bool PreviewTab::build() {
    if (!WB1) {
        WB1 = makePreviewBrowser(*this);
        if (!WB1) return false;
        auto* const all = new QVBoxLayout(this);
        all->setContentsMargins({});
        all->addWidget(WB1);
    }
    const std::optional<std::string> notice = buildForPreview(view_, buildEditorPreview);
    if (!notice) return false;
    notice_ = *notice;
    WB1->setLeastPageWidth(fullPageWidth(view_.open()));
    WB1->serve(view_.open().WorkFolder.Root);
    navigatePage();
    return true;
}

void PreviewTab::navigatePage() {
    const OpenProject& open = view_.open();
    const std::string page = previewPageOf(open.project, open.selected);
    if (!page.empty() && files::exists(open.WorkFolder.Root + page)) {
        WB1->Navigate("index.htm", "movePage('" + page + "')");
        return WB1->setNotice(notice_);
    }
    WB1->clear();
    WB1->setNotice(page.empty() ? "Select a page in the course tree to preview it." : "This page has no preview.");
}

void PreviewTab::clear() {
    if (WB1) WB1->clear();
}
