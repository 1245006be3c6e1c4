#include "richtext/FernBox.h"

#include <QMouseEvent>
#include <QScopedValueRollback>
#include <QVBoxLayout>
#include <algorithm>
#include <cmath>

#include "platform/ui/Colours.h"
#include "platform/ui/Events.h"
#include "platform/ui/Form.h"
#include "platform/ui/Text.h"

namespace {

constexpr Long kViewerColour = 0xF3F9CC;
constexpr Long kEditorColour = 0xFFFFFF;
constexpr int kNotGiven = -3;

}  // namespace

void BoxFont::set(const QString& name, double points) {
    name_ = name;
    size_ = points;
    QFont font(name);
    font.setPointSizeF(std::round(2 * points) / 2);  // as the text keeps it
    rtf->setStandardFont(font);
}

fernBox::fernBox(QWidget* parent) : QFrame(parent), rtf(new TextView), font_(rtf) {
    auto* inside = new QVBoxLayout(this);
    inside->setContentsMargins(0, 0, 0, 0);
    inside->setSpacing(0);
    inside->addWidget(rtf, 1);
    setFocusProxy(rtf);
    master_ = richtext::read(*rtf->document()).toRtf();

    ui::on(rtf, &TextView::edited, this, "fernBox", "Change event", [this] { textEdited(); });
    ui::on(rtf, &TextView::selected, this, "fernBox", "Selection Change", [this] {
        selectedByHost_.reset();
        emit SelChange();
    });
    rtf->setContextMenuPolicy(Qt::CustomContextMenu);
    ui::on(rtf, &QWidget::customContextMenuRequested, this, "fernBox", "Menu",
           [this](QPoint place) { showMenu(place); });
    connectMouse();
}

void fernBox::connectMouse() {
    const auto passOn = [this](void (ui::WidgetEvents::*from)(QMouseEvent*),
                               void (fernBox::*to)(int, int, double, double)) {
        ui::on(ui::events(rtf), from, this, "fernBox", "Mouse", [this, to](QMouseEvent* event) {
            const Qt::KeyboardModifiers keys = event->modifiers();
            const int shift = keys.testFlag(Qt::ShiftModifier) | keys.testFlag(Qt::ControlModifier) << 1 |
                              keys.testFlag(Qt::AltModifier) << 2;
            const int buttons = event->type() == QEvent::MouseMove ? int(event->buttons()) : int(event->button());
            const QPointF place = event->position() * ui::kTwipsPerPixel;
            emit(this->*to)(buttons, shift, place.x(), place.y());
        });
    };
    passOn(&ui::WidgetEvents::mouseDown, &fernBox::MouseDown);
    passOn(&ui::WidgetEvents::mouseMove, &fernBox::MouseMove);
    passOn(&ui::WidgetEvents::mouseUp, &fernBox::MouseUp);
    connect(ui::events(rtf), &ui::WidgetEvents::click, this, &fernBox::Click);
    // After the double click has selected its word: the host may show a dialog and set another text.
    connect(ui::events(rtf), &ui::WidgetEvents::doubleClick, this, &fernBox::DblClick, Qt::QueuedConnection);
}

void fernBox::showEvent(QShowEvent* event) {
    if (!std::exchange(shownOnce_, true)) ChangeView(kEditView);
    QFrame::showEvent(event);
}

void fernBox::resizeEvent(QResizeEvent* event) {
    QFrame::resizeEvent(event);
    emit Resize();
}

// --- The text ------------------------------------------------------------------------------------------------------

void fernBox::textEdited() {
    std::string now = richtext::read(*rtf->document()).toRtf();
    if (now == master_) return;
    master_ = std::move(now);
    emit change();
    emit propertyChanged("TextRTF");
}

void fernBox::load(const RichText& text) {
    rtf->load(text);
    master_ = richtext::read(*rtf->document()).toRtf();
    emit change();
}

void fernBox::setTextRTF(const std::string& text) {
    load(richtext::fromRtf(text, *rtf->document()));
}

void fernBox::setText(const QString& text) {
    load(fromHost(text, richtext::formatOf({}, *rtf->document()), *rtf->document()));
}

void fernBox::setSelRTF(const std::string& text) {
    rtf->insert(richtext::fromRtf(text, *rtf->document()));
}

HostText fernBox::hostText() const {
    return HostText(*rtf->document(), view_ == kEditView ? LinksAs::Labels : LinksAs::Targets);
}

fernBox::Range fernBox::selected() const {
    if (selectedByHost_) return *selectedByHost_;
    const HostText text = hostText();
    const int start = text.toText(rtf->textCursor().selectionStart());
    return {start, text.toText(rtf->textCursor().selectionEnd()) - start};
}

void fernBox::select(Range range) {
    const HostText text = hostText();
    range.start = std::clamp(range.start, 0, text.length());
    range.length = std::clamp(range.length, 0, text.length() - range.start);
    rtf->select(text.toDocument(range.start), text.toDocument(range.start + range.length));
    selectedByHost_ = range;
}

void fernBox::setSelText(const QString& text) {
    const Range range = selected();
    QTextCursor cursor = rtf->textCursor();
    if (const auto place = hostText().inLink(range.start, range.length)) {
        const richtext::Piece link = *rtf->linkAround(place->link);
        if (place->isTarget) {
            rtf->changeTarget(link, link.target().replace(place->offset, range.length, text));
            select({range.start + static_cast<int>(text.size()), 0});
        } else {
            cursor.insertText(QString(text).replace("\r\n", " "), link.format);
            rtf->setTextCursor(cursor);
        }
        return;
    }
    const int start = cursor.selectionStart();
    cursor.setPosition(cursor.hasSelection() ? start + 1 : start);  // behind the first character
    const QTextCharFormat format = cursor.position() > start ? cursor.charFormat() : rtf->currentCharFormat();
    rtf->insert(fromHost(text, richtext::formatOf(richtext::unlinked(format), *rtf->document()), *rtf->document()));
}

int fernBox::find(const QString& text, int start, int end, int options) {
    const int position = hostText().find(text, start, end, options == kNotGiven ? 0 : options);
    if (position >= 0) select({position, static_cast<int>(text.size())});
    return position;
}

// --- Formatting ----------------------------------------------------------------------------------------------------

std::optional<Long> fernBox::SelColor() const {
    const std::optional<int> colour = rtf->common(&richtext::Format::colour);
    return colour == richtext::kAutomatic ? 0 : colour;
}

std::optional<double> fernBox::SelFontSize() const {
    const std::optional<int> size = rtf->common(&richtext::Format::size);
    return size ? std::optional(*size / 2.0) : std::nullopt;
}

std::optional<QString> fernBox::SelFontName() const {
    const std::optional<std::string> font = rtf->common(&richtext::Format::font);
    return font ? std::optional(ui::toQt(*font)) : std::nullopt;
}

void fernBox::setSelBold(bool bold) {
    if (view_ == kEditView) rtf->setBold(bold);
}

void fernBox::setSelItalic(bool italic) {
    if (view_ == kEditView) rtf->setItalic(italic);
}

void fernBox::setSelUnderline(bool underline) {
    if (view_ == kEditView) rtf->setUnderline(underline);
}

void fernBox::setSelBullet(bool bullet) {
    if (view_ == kEditView) rtf->setBullets(bullet);
}

void fernBox::setSelColor(Long colour) {
    if (view_ == kEditView) rtf->setColour(colour);
}

// --- Views ---------------------------------------------------------------------------------------------------------

void fernBox::setEditor(bool editor) {
    editor_ = editor;
    if (editor && !ssViews) addEditorParts();
    for (QWidget* part : std::initializer_list<QWidget*>{ssViews, frmToolbox, surface_}) {
        if (part) part->setVisible(editor);
    }
    setFrameShape(editor ? QFrame::StyledPanel : QFrame::NoFrame);
    ChangeView(kEditView);
}

void fernBox::addEditorParts() {
    ssViews = new ui::TabStrip;
    for (const char* tab : {"Edit", "Links", "Preview"}) ssViews->add(tab);
    frmToolbox = new Toolbar(rtf);
    auto* inside = static_cast<QVBoxLayout*>(layout());
    inside->insertWidget(0, ssViews);
    inside->insertWidget(1, frmToolbox);
    surface_ = new QWidget;
    surface_->setFixedHeight(2);
    inside->insertWidget(2, surface_);
    // The text comes last, so that Tab leaves the box from there.
    QWidget* before = ssViews;
    setTabOrder(rtf, ssViews);
    for (QWidget* button : frmToolbox->buttons()) setTabOrder(std::exchange(before, button), button);
    setTabOrder(before, rtf);
    ui::on(ssViews, &ui::TabStrip::changed, this, "fernBox", "ChangeView", [this] {
        for (const View view : {kPreview, kEditView, kLinksView}) {
            if (kViews[view].tab == ssViews->selected()) ChangeView(view);
        }
    });
    ui::on(frmToolbox, &Toolbar::linkWanted, this, "fernBox", "Link", [this] {
        const std::optional<richtext::Piece> link = rtf->linkAtCaret();
        link ? editLink(*link) : insertLink();
    });
}

void fernBox::switchView(int view) {
    const bool isKnown = view == kPreview || view == kEditView || view == kLinksView;
    if (editor_ && isKnown && view != view_) ChangeView(static_cast<View>(view));
}

void fernBox::ChangeView(View view) {
    if (changingView_) return;  // by its own tab
    const QScopedValueRollback started(changingView_, true);
    const ViewLook& look = kViews[view];
    view_ = view;
    selectedByHost_.reset();
    richtext::endUndoStep(*rtf->document());
    rtf->showLabels(view == kEditView);
    ui::setBackColour(rtf->viewport(), editor_ ? kEditorColour : kViewerColour);
    setLocked(locked_);
    if (!editor_) return;
    ssViews->select(look.tab);
    frmToolbox->showView(view);
    ui::setBackColour(surface_, look.colour);
}

void fernBox::setLocked(bool locked) {
    locked_ = locked;
    const bool isEditable = view_ == kEditView && !locked;
    rtf->setTextInteractionFlags(isEditable ? Qt::TextEditorInteraction
                                            : Qt::TextSelectableByMouse | Qt::TextSelectableByKeyboard);
}

void fernBox::setMod(bool modified) {
    modified_ = modified;
    rtf->leaveLinksUnguarded(modified);
}
