#include "media/sound/windows/PageSound.h"

#include "common/Namesakes.h"
#include "common/Paths.h"
#include "common/Reporter.h"
#include "media/sound/windows/SoundPlayer.h"
#include "media/windows/MediaControls.h"
#include "platform/Text.h"
#include "platform/files/Files.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/DialogFoot.h"

namespace {

class cvAudioSelect : public ui::ChoiceDialog {
  public:
    cvAudioSelect(const std::string& audio, const MediaPlace& place)
        : ChoiceDialog("cvAudioSelect", "Attach a Sound File to this Page"),
          pub_stAudio(text::trim(audio)),
          pub_stSoundPath(place.lastFolder),
          place_(place) {
        QBoxLayout* const inside = frame(*column, "Audio Commentary File for this Page", QBoxLayout::TopToBottom);
        inside->addWidget(&lblDesc);
        lblDesc.setMinimumWidth(lblDesc.minimumWidth() * 3 / 2);  // else the window is too narrow for its title
        auto* const row = new QHBoxLayout;
        inside->addLayout(row);
        row->addWidget(listen_ = button("Listen", "DoSoundListen", [this] { DoSoundListen(); }));
        row->addWidget(button("Browse", "DoSoundSelect", [this] { DoSoundSelect(); }));
        row->addWidget(reset_ = button("Reset", "Command2_Click", [this] { take("", ""); }));
        row->addStretch();
        addButtons();
        ui::addStatusBar(*column);
        EnableOK(false);
        DoAudioDisplay();
    }

    std::string pub_stAudio;
    std::string pub_stSoundPath;
    std::string browsed;  // the path of a file that was chosen here; it is not in the project yet

  private:
    void DoAudioDisplay() {
        lblDesc.showName(pub_stAudio);
        for (QPushButton* needsSound : {listen_, reset_}) needsSound->setEnabled(!pub_stAudio.empty());
    }
    void DoSoundSelect() {
        questions::FileDialog CD{.title = "Please select Audio...",
                                 .filter = "Audio Files (*.wav;*.mp3)|*.WAV;*.wav;*.MP3;*.mp3",
                                 .folder = pub_stSoundPath};
        if (questions::asker().openFile(CD).empty() || isRefused(CD.fileName, kPodcastFilter)) return;
        pub_stSoundPath = modMain::GetFolderOfPath(CD.fileName);
        take(CD.fileTitle, CD.fileName);
    }
    void take(const std::string& name, const std::string& path) {
        pub_stAudio = text::trim(name);
        browsed = path;
        DoAudioDisplay();
        EnableOK(true);
    }
    void DoSoundListen() { playAudioFile(browsed.empty() ? place_.pathOf(pub_stAudio) : browsed); }

    const MediaPlace& place_;
    FileLabel lblDesc{"<No Sound File Attached to this Page>"};
    QPushButton* listen_;
    QPushButton* reset_;
};

}  // namespace

bool doAudioEdit_Change(std::string& fileName, const MediaPlace& place) {
    return reported("cvMain", "doAudioEdit_Change", false, [&] {
        cvAudioSelect form(fileName, place);
        if (!modVorl::DisplayModal(form)) return false;
        std::string name = form.pub_stAudio;
        // The same name is no change, unless the project has lost that file and gets it back now, or no course can hold
        // it.
        if (name == text::trim(fileName) &&
            (name.empty() || (files::exists(place.pathOf(name)) && files::fitsACourse(name)))) {
            tellWhenAnother(form.browsed, place.pathOf(name));  // what the user listened to may be a new recording
            return false;
        }
        if (!form.browsed.empty()) {
            name = bringIntoProject(form.browsed, place.project, place.working);
            if (name.empty()) return false;
        }
        fileName = name;
        place.lastFolder = form.pub_stSoundPath;
        return true;
    });
}
