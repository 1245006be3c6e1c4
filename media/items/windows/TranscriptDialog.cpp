#include "media/items/windows/TranscriptDialog.h"

#include <QMimeData>
#include <QTabWidget>

#include "document/pages/SubtitleLines.h"
#include "media/items/Subtitles.h"
#include "media/items/windows/RichField.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Text.h"
#include "platform/ui/TextBox.h"
#include "platform/ui/WritingDialog.h"

namespace {

// What is pasted loses its typographic characters.
class SubtitleBox : public ui::TextArea {
    void insertFromMimeData(const QMimeData* source) override {
        QMimeData plain;
        plain.setText(ui::toQt(modVersion6::gASCII_ExtendClean(ui::fromQt(ui::admitted(source->text(), this)))));
        TextArea::insertFromMimeData(&plain);
    }
};

class cvDlgTranscript : public ui::WritingDialog {
  public:
    cvDlgTranscript(const JUKEBOXItemRecord& item, std::string_view caption, const MediaPlace& place)
        : WritingDialog("cvDlgTranscript", caption), Transcript(item.stTranscript, place) {
        auto* const tab_subtran = new QTabWidget;
        column->addWidget(tab_subtran);
        tab_subtran->addTab(captionsPage(), "Captions");
        auto* const page = new QWidget;
        (new QVBoxLayout(page))->addWidget(&Transcript);
        Transcript.box().setAccessibleName("Transcript");
        tab_subtran->addTab(page, "Transcript");
        addButtons();

        EnableOK(false);
        on(&txtSubs, &ui::TextArea::changed, "txtSubs_Change", [this] { EnableOK(true); });
        on(&Transcript, &fernBox::change, "Transcript_Change", [this] { EnableOK(true); });
        on(ui::events(&txtSubs), &ui::WidgetEvents::gotFocus, "txtSubs_GotFocus", [this] { txtSubs.selectAll(); });
        txtSubs.setText(modVersion6::gASCII_ExtendClean(item.stSubtitles));
        subtitlesAsLoaded_ = txtSubs.text();
        transcriptAsLoaded_ = Transcript.stored();
    }

    void load_out(JUKEBOXItemRecord& item) const {
        item.stSubtitles = modVersion6::gASCII_ExtendClean(txtSubs.text());
        item.stTranscript = Transcript.stored();
    }

  private:
    QWidget* captionsPage() {
        auto* const page = new QWidget;
        auto* const inside = new QVBoxLayout(page);
        auto* const lblsubinstr =
            new ui::Label("Enter each subtitle on a separate line with a time code at the start of the line");
        lblsubinstr->setField(&txtSubs);
        txtSubs.setLineWrapMode(QPlainTextEdit::NoWrap);
        txtSubs.setPlaceholderText("[ hh:mm:ss.uuu ] Subtitle Text");
        inside->addWidget(lblsubinstr);
        inside->addWidget(&txtSubs);
        auto* const row = new QHBoxLayout;
        inside->addLayout(row);
        row->addWidget(button("Validate", "cmd_sub_Click", [this] {
            if (!areRight(true, "Warning")) return;
            questions::ask({"The captions have validated successfully.", "Success", questions::Buttons::Ok,
                            questions::Icon::Information});
        }));
        row->addWidget(button("Paste", "cmd_sub_Click", [this] {
            txtSubs.selectAll();
            txtSubs.paste();
        }));
        row->addStretch();
        return page;
    }

    // Tells the user when they are not.
    bool areRight(bool required, const std::string& title) {
        const std::string reason = modTranscript::validate_subtitles(txtSubs.text(), required);
        if (reason.empty()) return true;
        questions::ask({"The captions entered are not in the correct format.\r\n\r\nReason:\r\n" + reason +
                            "\r\n\r\nA valid subtitle is the format \"[ hh:mm:ss.uuu ] Subtitle Text\"",
                        title, questions::Buttons::Ok, questions::Icon::Warning});
        return false;
    }

    bool hasChanges() const override {
        return txtSubs.text() != subtitlesAsLoaded_ || Transcript.stored() != transcriptAsLoaded_;
    }
    bool SaveDetails() override { return areRight(false, ""); }

    SubtitleBox txtSubs;
    RichField Transcript;
    std::string subtitlesAsLoaded_, transcriptAsLoaded_;
};

}  // namespace

bool editTranscript(JUKEBOXItemRecord& item, std::string_view caption, const MediaPlace& place) {
    cvDlgTranscript form(item, caption, place);
    if (!modVorl::DisplayModal(form)) return false;
    form.load_out(item);
    return true;
}
