#include "media/items/windows/EventDialog.h"

#include "media/items/windows/EventSources.h"
#include "media/items/windows/RichField.h"
#include "media/video/windows/VideoDialog.h"
#include "media/windows/MediaControls.h"
#include "platform/Text.h"
#include "platform/ui/WritingDialog.h"

namespace {

constexpr int kLongestTitle = 10, kLongestToolTip = 150, kLongestPosition = 3;
constexpr int kShownCharacters = 60;

class cvDlgEvent : public ui::WritingDialog {
  public:
    cvDlgEvent(const TIMELINEItemRecord& event, std::string_view caption, const MediaPlace& place)
        : WritingDialog("Event Dialog", caption),
          given_(event),
          medium_(event),
          place_(place),
          rtfBody(event.stBody, place) {
        if (medium_.iMediaType == TIMELINE_NONE) medium_.stMediaSource.clear();
        QFormLayout& details = rowsIn("Details");
        ui::addRow(details, "Title (Max 10 Chars)", title_);
        ui::addRow(details, "Tooltip", toolTip_);
        ui::addRow(details, "Body", rtfBody);
        column->setStretch(0, 1);
        toolTip_.setMinimumWidth(kShownCharacters * fontMetrics().averageCharWidth());
        addMedia();
        ui::addRow(rowsIn("Position"), "Enter a value between 0 - 100", position_);
        position_.setMaximumWidth(fontMetrics().horizontalAdvance("000000000"));
        addButtons();

        fillLimited(title_, kLongestTitle, event.stTitle);
        fillLimited(toolTip_, kLongestToolTip, event.stToolTip);
        fillLimited(position_, kLongestPosition, number::toText(event.dblPosition));
        // A kind that has no option stays, with its source, until the user chooses another one.
        if (opt_media.button(event.iMediaType)) opt_media.setValue(event.iMediaType);
        showState();
        holdNumber(position_);
        on(&opt_media, &ui::OptionGroup::changed, "opt_media_Click", [this] { showState(); });
        for (ui::TextBox* box : {&title_, &position_}) {
            on(box, &ui::TextBox::changed, "txt_form_Change", [this] { showState(); });
        }
    }

    TIMELINEItemRecord result() const {
        TIMELINEItemRecord event = medium_;
        if (opt_media.value() == TIMELINE_NONE) {
            event = given_;
            event.iMediaType = TIMELINE_NONE;
            event.stMediaSource.clear();
        }
        event.stTitle = title_.text();
        event.stToolTip = toolTip_.text();
        event.stBody = rtfBody.stored();
        event.dblPosition = number::parse(position_.text()).value();
        return event;
    }

  private:
    QFormLayout& rowsIn(std::string_view caption) {
        auto* const rows = new QFormLayout;
        frame(*column, caption)->addLayout(rows);
        return *rows;
    }

    void addMedia() {
        QBoxLayout* const inside = frame(*column, "Media", QBoxLayout::TopToBottom);
        auto *const options = new QHBoxLayout, *const source = new QHBoxLayout;
        inside->addLayout(options);
        inside->addLayout(source);
        for (const char* kind : {"[ None ]", "Podcast", "Video", "Image"}) options->addWidget(opt_media.add(kind));
        source->addWidget(cmd_source = button("Select Source", "DoFileSelect", [this] { DoFileSelect(); }));
        source->addWidget(&source_, 1);
    }

    bool needsSource() const { return opt_media.value() > TIMELINE_NONE; }

    bool DetailsComplete() const {
        const std::optional<double> percent = number::parse(position_.text());
        return !text::isBlank(title_.text()) && !(needsSource() && text::isBlank(medium_.stMediaSource)) && percent &&
               *percent >= 0 && *percent <= 100;
    }

    bool hasChanges() const override {
        return title_.text() != given_.stTitle || toolTip_.text() != given_.stToolTip ||
               rtfBody.stored() != bodyAsLoaded_;
    }

    std::string sourceText() const {
        if (opt_media.value() == TIMELINE_NONE || text::isBlank(medium_.stMediaSource)) return {};
        const bool isOtherKind = needsSource() && opt_media.value() != medium_.iMediaType;
        return (isOtherKind ? "Until you browse, the event keeps " : "") + medium_.stMediaSource;
    }

    void showState() {
        if (needsSource()) cmd_source->setText("Browse");
        cmd_source->setEnabled(needsSource());
        source_.showName(sourceText());
        EnableOK(DetailsComplete());
    }

    // The event gets another kind only together with a source of that kind.
    void DoFileSelect() {
        const int kind = opt_media.value();
        const bool isNew = kind != medium_.iMediaType;
        const std::string verb = isNew ? "New " : "Edit ";
        std::string source = isNew ? "" : medium_.stMediaSource, picture = isNew ? "" : medium_.stPodcastImage;
        const bool chosen = kind == TIMELINE_PODCAST ? editEventPodcast(source, picture, verb + "Podcast", place_)
                            : kind == TIMELINE_VIDEO ? editVideoSource(source, verb + "Video", place_)
                                                     : editEventImage(source, verb + "Image", place_);
        if (!chosen) return;
        medium_.iMediaType = number::toInteger(kind);
        medium_.stMediaSource = source;
        if (kind == TIMELINE_PODCAST) medium_.stPodcastImage = picture;
        showState();
    }

    const TIMELINEItemRecord given_;
    TIMELINEItemRecord medium_;  // the event with the medium that was chosen last
    const MediaPlace& place_;
    ui::TextBox title_, toolTip_, position_;
    RichField rtfBody;
    const std::string bodyAsLoaded_ = rtfBody.stored();
    ui::OptionGroup opt_media;
    QPushButton* cmd_source;
    FileLabel source_;
};

std::optional<TIMELINEItemRecord> edited(const TIMELINEItemRecord& event, const char* caption,
                                         const MediaPlace& place) {
    cvDlgEvent form(event, caption, place);
    return modVorl::DisplayModal(form) ? std::optional(form.result()) : std::nullopt;
}

}  // namespace

std::optional<TIMELINEItemRecord> newTimelineEvent(const MediaPlace& place) {
    return edited({}, "Add New Event", place);
}

bool editTimelineEvent(TIMELINEItemRecord& event, const MediaPlace& place) {
    const std::optional<TIMELINEItemRecord> result = edited(event, "Edit Event", place);
    if (result) event = *result;
    return result.has_value();
}
