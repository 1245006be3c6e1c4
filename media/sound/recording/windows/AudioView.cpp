#include "media/sound/recording/windows/AudioView.h"

#include <optional>

#include "common/Reporter.h"
#include "media/FolderTables.h"
#include "media/sound/recording/Recording.h"
#include "media/sound/recording/RecordingTexts.h"
#include "media/sound/recording/windows/SoundList.h"
#include "media/sound/windows/PlayerControls.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/ui/Browser.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/DialogFoot.h"
#include "platform/ui/TextBox.h"

namespace {

int numberIn(const ui::ComboBox& list) {
    return std::stoi(list.textOf(list.row()));
}

class cvAudioView : public ui::ChoiceDialog {
  public:
    cvAudioView(std::string folder, SoundInput& input)
        : ChoiceDialog("cvAudioView", "Audio View"), pub_stPath(std::move(folder)), recording_(input) {
        auto* const halves = new QHBoxLayout;
        column->addLayout(halves);
        addRecorder(addFiles(*halves, waves_, "WAV Audio Files", "Play WAV File"));
        addFiles(*halves, others_, "Other Audio Files", "Play Audio File");
        column->addWidget(button("Exit", "Command1_Click", [this] { close(); }), 0, Qt::AlignRight);
        ui::addStatusBar(*column);
        on(&progress_, &ui::Timer::timeout, "RecordProgress", [this] {
            recording_.advance();
            if (recording_.isRunning()) recorded_.show(recording_.lngRecordedMs());
        });
        recording_.ended = [this] {
            progress_.setEnabled(false);
            recorded_.show(recording_.lngRecordedMs());
            lblRecInfoState.setCaption("Stopped");
            DistributeArray();
        };
    }

  private:
    struct Files {
        SoundList List1;
        std::optional<PlayerControls> controls;
    };

    QBoxLayout& addFiles(QBoxLayout& halves, Files& files, const char* caption, const char* playCaption) {
        QBoxLayout* const inside = frame(halves, caption, QBoxLayout::TopToBottom);
        inside->addWidget(&files.List1, 1);
        files.controls.emplace(name(), *inside, playCaption, [this, &files] {
            const std::string chosen = files.List1.selectedName();
            return chosen.empty() ? "" : pub_stPath + chosen;
        });
        on(&files.List1, &SoundList::returnPressed, "List1_KeyPress", [&files] { files.controls->play(); });
        return *inside;
    }

    void addRecorder(QBoxLayout& outer) {
        QBoxLayout* const inside = frame(outer, "Record a new WAV File", QBoxLayout::TopToBottom);
        const auto addRow = [inside](std::initializer_list<QWidget*> widgets) {
            auto* const row = new QHBoxLayout;
            inside->addLayout(row);
            for (QWidget* widget : widgets) row->addWidget(widget);
            row->addStretch();
        };
        const auto labelOf = [](QWidget& field, const char* caption) {
            auto* const label = new ui::Label(caption);
            label->setField(&field);
            return label;
        };
        addRow({labelOf(cboRecChannels, "Mono or Stereo"), &cboRecChannels, labelOf(cboRecBits, "Number of Bits"),
                &cboRecBits, labelOf(cboRecFrequency, "Frequency"), &cboRecFrequency});
        addRow({labelOf(txtRecFilename, "Select a filename to save your recording"), &txtRecFilename,
                new ui::Label(".WAV")});
        addRow({new ui::Label("Choose your action for recording"),
                button("Record", "cmdRecRecord_Click", [this] { record(); }),
                button("Pause", "cmdRecPause_Click", [this] { setPaused(true); }),
                button("Stop", "cmdRecStop_Click", [this] { recording_.stop(); })});
        addRow({new ui::Label("Recording informations")});
        addRow({new ui::Label("Recording State"), &lblRecInfoState});
        addRow({new ui::Label("Length in Milliseconds"), &recorded_.milliseconds, new ui::Label("in HMS"),
                &recorded_.clock});
        recorded_.milliseconds.setMinimumWidth(fontMetrics().horizontalAdvance("000000000"));
        txtRecFilename.setText("TestRecord");
    }

    void onLoad() override {
        reported("cvAudioView", "PopulateForm", [this] {
            DistributeArray();
            mDisplayDefaultAudioProperties();
        });
    }

    void onUnload() override {
        for (Files* files : {&waves_, &others_}) files->controls->stop();
        recording_.stop();
    }

    void mDisplayDefaultAudioProperties() {
        const auto fill = [](ui::ComboBox& list, std::initializer_list<const char*> entries, int selected) {
            list.clear();
            for (const char* entry : entries) list.add(entry);
            list.setRow(selected);
        };
        fill(cboRecBits, {"8", "16"}, 1);
        fill(cboRecChannels, {"1", "2"}, 1);
        fill(cboRecFrequency, {"44100", "22050", "11025"}, 0);
    }

    void DistributeArray() {
        reported("cvAudioView", "DistributeArray", [this] {
            std::vector<std::string> waves, others;
            for (const AudioFileEntry& file : modImageManip::gAudioManip_GetFiles(pub_stPath)) {
                (file.bIsWave ? waves : others).push_back(file.stFileName);
            }
            waves_.List1.fill(std::move(waves));
            others_.List1.fill(std::move(others));
        });
    }

    bool enteredCorrectly(std::string& path) const {
        const std::string typed = text::trim(txtRecFilename.text());
        if (typed.empty()) {
            modVorl::ShowWarning("No file name entered.");
            return false;
        }
        path = pub_stPath + typed + ".wav";
        return checkSoundName(pub_stPath, typed + ".wav") &&
               (!files::exists(path) || questions::confirmLoss("File already exists. Do you want to replace this file?",
                                                               "File already exists"));
    }

    void record() {
        if (!recording_.isRunning()) {
            std::string path;
            if (!enteredCorrectly(path)) return;
            const int samplerate = numberIn(cboRecFrequency), channels = numberIn(cboRecChannels);
            recording_.objEncoder.SetFormat(pcmFormat(samplerate, channels, numberIn(cboRecBits)));
            progress_.setEnabled(recording_.start(path, samplerate, channels));
        }
        setPaused(false);
    }

    void setPaused(bool paused) {
        if (!recording_.isRunning()) return;
        recording_.setPaused(paused);
        lblRecInfoState.setCaption(paused ? "Pause" : "Recording");
    }

    std::string pub_stPath;
    Recording recording_;
    Files waves_{SoundList("WAV Audio Files")}, others_{SoundList("Other Audio Files")};
    ui::ComboBox cboRecChannels, cboRecBits, cboRecFrequency;
    ui::TextBox txtRecFilename;
    ui::Label lblRecInfoState{"Stopped"};
    TimeLabels recorded_;
    ui::Timer progress_{25};
};

}  // namespace

void showAudioView(const std::string& folder, SoundInput& input) {
    const ui::SilentBrowsers silence;
    cvAudioView form(folder, input);
    modVorl::DisplayModal(form);
    form.unload();
}
