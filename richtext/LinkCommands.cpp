// The commands that make, change and follow links, and the menus of the text.
#include <QRegularExpression>

#include "platform/files/Files.h"
#include "platform/ui/Menu.h"
#include "platform/ui/Text.h"
#include "richtext/FernBox.h"
#include "richtext/LinkDialog.h"
#include "richtext/Links.h"

using richtext::Piece;

namespace {

constexpr const char* kMailTo = "mailto:";

// The location that was entered, as links hold it.
QString targetOf(const dlgLinks& dialog) {
    const bool lacksScheme = dialog.pub_iRad == Declares::kEmail && !dialog.pub_stLoc.contains(kMailTo);
    return lacksScheme ? kMailTo + dialog.pub_stLoc : dialog.pub_stLoc;
}

}  // namespace

bool fernBox::InsertHyperlink(const QString& URL, QString caption) {
    static const QRegularExpression kLineEnds("\\r\\n|[\\r\\n\\x{2028}\\x{2029}]");
    if (caption.isEmpty()) caption = selectedCaption();
    caption.replace(kLineEnds, " ");
    if (caption.isEmpty()) return false;
    richtext::Format format = richtext::formatOf(rtf->currentCharFormat(), *rtf->document());
    format.bold = format.italic = false;
    const richtext::Run link = richtext::link(caption.toStdU16String(), URL.toStdU16String(), format);
    rtf->insert(RichText{{richtext::Paragraph{{link}}}});
    return true;
}

// What of the selection is to be seen.
QString fernBox::selectedCaption() const {
    return rtf->textCursor().selectedText().remove(QChar::ObjectReplacementCharacter);
}

void fernBox::takeLink(const dlgLinks& dialog, LinkEvent raised) {
    if (!InsertHyperlink(targetOf(dialog), dialog.pub_stCap)) return;
    if (dialog.pub_iRad == Declares::kIncludedFile) chosenFiles_[dialog.pub_stLoc] = dialog.pub_stRLoc;
    emit(this->*raised)(dialog.pub_iRad, ui::fromQt(dialog.pub_stRLoc));
}

void fernBox::insertLink() {
    dlgLinks dialog(this);
    dialog.pub_stCap = selectedCaption();
    if (!modVorl::DisplayModal(dialog) || dialog.pub_stLoc.isEmpty()) return;
    takeLink(dialog, &fernBox::LinkAdded);
}

void fernBox::insertLinkSilent(int LinkType, const QString& caption, const QString& link) {
    if (link.isEmpty()) return;
    InsertHyperlink(link, caption);
    emit LinkAdded(LinkType, ui::fromQt(link));
}

void fernBox::editLink(const Piece& link) {
    dlgLinks dialog(this);
    dialog.pub_iRad = Declares::kindOf(link.target());
    dialog.pub_stLoc = dialog.pub_iRad == Declares::kEmail ? link.target().remove(kMailTo) : link.target();
    dialog.pub_stCap = link.text;
    if (!modVorl::DisplayModal(dialog) || dialog.pub_stLoc.isEmpty()) return;
    rtf->select(link.position, link.end());
    takeLink(dialog, &fernBox::LinkEdited);
}

void fernBox::removeLink(const Piece& link) {
    rtf->unlink(link);
    rtf->select(link.position, link.position + static_cast<int>(link.text.size()));
}

void fernBox::followLink(const Piece& link) const {
    const QString target = link.target();
    const auto chosen = chosenFiles_.find(target);
    const bool isOutside =
        chosen != chosenFiles_.end() && !files::exists(files::inside(includedFolder_, ui::fromQt(target)));
    Declares::followLink(isOutside ? chosen->second : target, includedFolder_);
}

void fernBox::showMenu(QPoint place) {
    const QPoint onScreen = rtf->viewport()->mapToGlobal(place);
    const QTextCursor there = rtf->cursorForPosition(place);
    const QTextCursor selected = rtf->textCursor();
    if (there.position() < selected.selectionStart() || there.position() > selected.selectionEnd()) {
        rtf->setTextCursor(there);
    }
    const std::optional<Piece> link = rtf->linkAtCaret();
    ui::Menu menu;
    const auto add = [&](const char* caption, bool isOffered, auto command) {
        QAction* item = menu.add(caption);
        item->setEnabled(isOffered);
        ui::on(item, &QAction::triggered, this, "fernBox", caption, command);
    };
    if (view_ == kEditView || !link) {
        const bool isEditable = !rtf->isReadOnly();
        add("Insert Link", view_ == kLinksView, [this] { insertLink(); });
        menu.add("-");
        add("Cut", isEditable, [this] {
            rtf->leaveMarks(false);
            rtf->edit([this] { rtf->cut(); });
        });
        add("Copy", true, [this] { rtf->copy(); });
        add("Paste", isEditable, [this] { rtf->paste(); });
        menu.add("-");
        add("Select All", true, [this] { rtf->selectAll(); });
    } else {
        rtf->select(link->position, link->end());
        add("Edit Link", view_ == kLinksView, [&] { editLink(*link); });
        add("Remove Link", view_ == kLinksView, [&] { removeLink(*link); });
        menu.add("-");
        add("Follow Link", true, [&] { followLink(*link); });
    }
    if (!actions().empty()) menu.add("-");
    menu.addActions(actions());  // the host's
    menu.exec(onScreen);
}
