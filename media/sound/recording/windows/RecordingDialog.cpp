#include "media/sound/recording/windows/RecordingDialog.h"

#include <QGroupBox>

#include "common/FileServices.h"
#include "common/Reporter.h"
#include "media/sound/effects/windows/EffectsDialog.h"
#include "media/sound/meters/Levels.h"
#include "media/sound/meters/windows/Drawing.h"
#include "media/sound/recording/Recording.h"
#include "media/sound/recording/RecordingTexts.h"
#include "media/sound/recording/windows/FormatChooser.h"
#include "media/sound/recording/windows/InputFrame.h"
#include "media/sound/recording/windows/Playback.h"
#include "media/windows/MediaControls.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/media/ServerInput.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/Browser.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/LoadedLibrary.h"

namespace {

constexpr int kFirstSamplerate = 22050;

class cvAudioMKII : public ui::ChoiceDialog {
  public:
    cvAudioMKII(std::string folder, SoundInput& input)
        : ChoiceDialog("cvAudioMKII", "Audio Recording"), pub_stPath(std::move(folder)), recording_(input) {
        auto* const halves = new QHBoxLayout;
        auto* const steps = new QVBoxLayout;
        column->addLayout(halves);
        halves->addWidget(&playback_.List1, 1);
        halves->addLayout(steps, 2);
        steps->addWidget(&playback_.Frame1);
        steps->addWidget(&frmInp);
        addOutput(*steps);
        addEffects(*steps);
        addMeters(*steps);
        steps->addStretch();
        addActions(*steps);
        column->addWidget(&sbar);
        sbar.setSizeGripEnabled(false);
        for (ui::Label* panel : {&filesize_, &length_}) sbar.addWidget(panel, 1);
        on(&tmrVis, &ui::Timer::timeout, "tmrVis_Timer", [this] { tmrVis_Timer(); });
        recording_.ended = [this] {
            showRunning(false);
            playback_.DistributeArray();
        };
    }

  private:
    // --- The controls ----------------------------------------------------------------------------------------------

    void addOutput(QBoxLayout& steps) {
        steps.addWidget(&frmOut);
        auto* const rows = new QFormLayout(&frmOut);
        QPushButton* const cmdBrowse = button("...", "cmdBrowse_Click", [this] { browse(); });
        QWidget& soundName = ui::fieldWithButtons(txtFile, {cmdBrowse});
        soundName.setFocusProxy(&txtFile);
        cmdBrowse->hide();
        ui::addRow(*rows, "i) Sound Name:", soundName);
        rows->addRow(new ui::Label("ii) Select a preferred format (Advanced)"));
        cmdSelFmt = button("Select Format", "cmdSelFmt_Click", [this] { selectFormat(); });
        ui::addRow(*rows, "Format:", ui::fieldWithButtons(txtWAVFmt, {cmdSelFmt}));
        QWidget& rate = ui::fieldWithButtons(cboSamplerate, {&chkStereo});
        rate.setFocusProxy(&cboSamplerate);
        ui::addRow(*rows, "Samplerate:", rate);

        txtFile.setEnabled(false);
        txtWAVFmt.setReadOnly(true);
        txtWAVFmt.setFocusPolicy(Qt::ClickFocus);
        txtWAVFmt.setMinimumWidth(fontMetrics().horizontalAdvance("MPEG Layer-3 - 44.1 kHz 128 kbit/s Stereo    "));
        QPalette face;
        face.setBrush(QPalette::Base, face.window());
        txtWAVFmt.setPalette(face);
        cboSamplerate.setMaxLength(5);
        cboSamplerate.setText(std::to_string(kFirstSamplerate));
        on(&txtFile, &ui::TextBox::changed, "txtFile_Change", [this] { followName(); });
        holdNumber(cboSamplerate);
        on(&chkStereo, &ui::CheckBox::changed, "chkStereo_Click", [this] {
            selectFormat();
            recording_.objDSP.setChannels(channels());
        });
    }

    // No command shows this frame.
    void addEffects(QBoxLayout& steps) {
        QBoxLayout* const row = frame(steps, "Effects/Filters");
        int effect = 1;
        for (const char* caption : {"Echo", "Phase Shift", "Amplifier", "Equalizer"}) {
            auto* const chkFX = new ui::CheckBox(caption);
            row->addWidget(chkFX);
            on(chkFX, &ui::CheckBox::changed, "chkFX_Click",
               [this, effect] { recording_.objDSP.EffectsUsed ^= effect; });
            effect *= 2;
        }
        row->addWidget(button("Settings", "cmdFXOpts_Click", [this] { frmFXOpts::ShowEx(recording_.objDSP, this); }));
        row->parentWidget()->hide();
    }

    void addMeters(QBoxLayout& steps) {
        auto* const rows = new QFormLayout;
        steps.addLayout(rows);
        rows->addRow(new ui::Label("Left Channel:"), &picVUL);
        rows->addRow(new ui::Label("Right Channel:"), &picVUR);
    }

    void addActions(QBoxLayout& steps) {
        auto* const row = new QHBoxLayout;
        steps.addLayout(row);
        cmdDo = button("Record", "cmdDo_Click", [this] { recording_.isRunning() ? recording_.stop() : start(); });
        row->addWidget(cmdDo);
        row->addStretch();
        row->addWidget(button("Exit", "Command1_Click", [this] { close(); }));
        cmdDo->setDefault(true);
    }

    void onLoad() override {
        showFormat();
        followName();
        showProgress();
        frmInp.listDevices();
        recording_.objDSP.setSamplerate(kFirstSamplerate);
        recording_.objDSP.setChannels(channels());
        playback_.DistributeArray();
    }

    void onUnload() override {
        playback_.stop();
        recording_.stop();
    }

    // --- The output ------------------------------------------------------------------------------------------------

    int channels() const { return chkStereo.isChecked() ? 2 : 1; }

    void followName() {
        for (QWidget* needsName : std::initializer_list<QWidget*>{&cboSamplerate, &chkStereo, cmdSelFmt, cmdDo}) {
            needsName->setEnabled(!txtFile.text().empty());
        }
    }

    void browse() {
        const Encoder& encoder = recording_.objEncoder;
        const std::string pattern = "*." + encoder.Extension();
        questions::FileDialog CD{.filter = encoder.Description() + " (" + pattern + ")|" + pattern};
        const std::string path = questions::asker().openFile(CD);
        if (!path.empty()) txtFile.setText(text::endsWithIgnoringCase(path, ".wav") ? path : path + ".wav");
    }

    void selectFormat() {
        const std::optional<int> rate = checkedSamplerate(cboSamplerate.text());
        if (!rate) return;
        static_cast<void>(
            recording_.objEncoder.SelectFormat(*rate, channels(), chooseFormat, "Select WAV output format"));
        showFormat();
    }

    void showFormat() { txtWAVFmt.setText(recording_.objEncoder.format().caption()); }

    // --- Recording -------------------------------------------------------------------------------------------------

    void start() {
        if (!settleFolder()) return;
        if (txtFile.text().empty()) return showRecordingWarning("Output name is missing!");
        // A device that could not be selected counts as none, else another one would be recorded.
        if (recording_.clsRecorder.SelectedDevice() < 0) return showRecordingWarning("No device selected!");
        const std::optional<int> rate = checkedSamplerate(cboSamplerate.text());
        if (!rate || !settleName()) return;
        if (recording_.start(pub_stPath + txtFile.text(), *rate, channels())) showRunning(true);
    }

    bool settleFolder() {
        if (!pub_stPath.empty()) return true;
        const std::string picked = questions::asker().pickFolder("Please Select a Folder", "");
        if (!picked.empty()) pub_stPath = files::joined(picked, "");
        return !picked.empty();
    }

    // Gives the name its extension; false when it is not to be recorded to.
    bool settleName() {
        const std::string extension = recording_.objEncoder.format().extension();
        if (extension.empty()) {
            questions::tell("Sorry this format is not supported at the minute please select again",
                            "Incompatible Format Selection");
            return false;
        }
        const std::string typed = txtFile.text();
        const std::string whole = text::endsWithIgnoringCase(typed, extension) ? typed : typed + extension;
        if (!checkSoundName(pub_stPath, whole)) return false;
        txtFile.setText(whole);
        return !files::exists(pub_stPath + whole) ||
               questions::confirmLoss("This file already exists do you wish to overwrite it?", "File Already Exists");
    }

    void showRunning(bool running) {
        cmdDo->setText(running ? "Stop recording" : "Start recording");
        ui::giveAccessKeys(this);
        if (running) cmdDo->setFocus();
        frmInp.setEnabled(!running);
        frmOut.setEnabled(!running);
        tmrVis.setEnabled(running);
        showProgress();
    }

    void tmrVis_Timer() {
        recording_.advance();
        if (!recording_.isRunning()) return;
        const auto [left, right] = levels_.after(recording_.intCaptured(), chkStereo.isChecked());
        picVUL.setLevel(left);
        picVUR.setLevel(right);
        showProgress();
    }

    void showProgress() {
        const bool running = recording_.isRunning();
        filesize_.setCaption("Filesize: " + (running ? sizeText(recording_.objEncoder.fileSize()) : "0 Bytes"));
        length_.setCaption("Length: " + lengthText(running ? recording_.lngRecordedMs() : 0));
    }

    std::string pub_stPath;
    Recording recording_;
    Levels levels_;
    Playback playback_{name(), pub_stPath};
    InputFrame frmInp{name(), recording_.clsRecorder, [this] { txtFile.setEnabled(true); }};
    QGroupBox frmOut{"Step 2: Output"};
    ui::TextBox txtFile, txtWAVFmt, cboSamplerate;
    ui::CheckBox chkStereo{"stereo"};
    QPushButton* cmdSelFmt;
    QPushButton* cmdDo;
    LevelMeter picVUL, picVUR;
    QStatusBar sbar;
    ui::Label filesize_, length_;
    ui::Timer tmrVis{25};
};

}  // namespace

void modImageManip::gDisplay_AudioView(const std::string& folder, SoundInput& input) {
    reported("modImageManip", "gDisplay_AudioView", [&] {
        const ui::SilentBrowsers silence;
        cvAudioMKII form(folder, input);
        modVorl::DisplayModal(form);
        form.unload();
    });
}

void modImageManip::gaudioManip_View(const std::string& folder) {
    reported("modImageManip", "gaudioManip_View", [&] {
        ServerInput input(ui::besideLibraries("brisa_listener"));
        gDisplay_AudioView(files::joined(folder, ""), input);
    });
}

void modImageManip::gAudioManip_GetPath() {
    reported("modImageManip", "gAudioManip_GetPath", [] {
        const std::string folder = gBrowseForFolder("");
        if (!text::isBlank(folder)) gaudioManip_View(folder);
    });
}
