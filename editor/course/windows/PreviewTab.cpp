#include "editor/course/windows/PreviewTab.h"

#include <QApplication>
#include <QMdiArea>
#include <QMdiSubWindow>
#include <QVBoxLayout>

#include "editor/course/Building.h"
#include "editor/course/windows/PreviewCommand.h"
#include "editor/project/WindowSlots.h"
#include "platform/ui/Events.h"
#include "platform/ui/LongWork.h"
#include "publish/building/copies/WebCopies.h"

PreviewTab::PreviewTab(ProjectView& view) : view_(view) {
    converting_.setInterval(std::chrono::milliseconds(40));
    ui::on(&converting_, &QTimer::timeout, this, "cvMain", "Convert", [this] { convertOn(); });
}

bool PreviewTab::build() {
    if (!WB1) {
        WB1 = makePreviewBrowser(*this);
        if (!WB1) return false;
        auto* const all = new QVBoxLayout(this);
        all->setContentsMargins({});
        all->addWidget(WB1);
        setFocusProxy(WB1);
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
    converting_.start();
    const std::string page = previewPageOf(open.project, open.selected);
    if (!page.empty() && files::exists(open.WorkFolder.Root + page)) {
        WB1->Navigate("index.htm", "movePage('" + page + "')");
        return WB1->setNotice(told_.emplace(noticeNow()));
    }
    clear();
    WB1->setNotice(page.empty() ? "Select a page in the course tree to preview it." : "This page has no preview.");
}

void PreviewTab::clear() {
    told_.reset();
    if (WB1) WB1->clear();
}

// A page is loaded again only for a copy of its own: the designer may be watching another.
void PreviewTab::convertOn() {
    const OpenProject& open = view_.open();
    WebCopies* const copies = open.webCopies.get();
    const bool showsPage = told_.has_value();
    // A publish or a full preview sees to its copies itself, and what its Halt has ended stays so.
    if (!copies || modForms::IsWindowBusy(open.slot)) {
        if (!copies || !showsPage) converting_.stop();
        return;
    }
    copies->advance({}, open.selected);
    if (showsPage && copies->hasNewsFor(open.selected)) {
        if (!wouldDisturb() && !build()) clear();
        return;
    }
    if (showsPage && told_ != noticeNow()) WB1->setNotice(told_.emplace(noticeNow()));
    if (!copies->isAwaiting()) converting_.stop();
}

// The panel of a build takes the keyboard, and would bring its window to the front.
bool PreviewTab::wouldDisturb() const {
    const auto* const own = qobject_cast<QMdiSubWindow*>(view_.widget().parentWidget());
    const bool isBehind = own && own != own->mdiArea()->currentSubWindow();
    return isBehind || ui::LongWork::holds(this) || QApplication::activeModalWidget() ||
           QApplication::activePopupWidget();
}

std::string PreviewTab::noticeNow() const {
    const OpenProject& open = view_.open();
    const std::string doing = open.webCopies ? open.webCopies->doing(open.selected) : "";
    return doing.empty() || notice_.empty() ? doing + notice_ : doing + "\n" + notice_;
}
