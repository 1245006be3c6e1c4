#include "media/sound/windows/SoundPlayer.h"

#include "media/sound/windows/PlayerControls.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/DialogFoot.h"

namespace {

class cvAudioSelect2 : public ui::ChoiceDialog {
  public:
    explicit cvAudioSelect2(const std::string& path)
        : ChoiceDialog("cvAudioSelect2", "Play Audio File"),
          controls_(name(), *column, "Play Audio File", [path] { return path; }) {
        column->addWidget(button("OK", "Command1_Click", [this] { finish(""); }), 0, Qt::AlignRight);
        ui::addStatusBar(*column);
    }

  private:
    PlayerControls controls_;
};

}  // namespace

void playAudioFile(const std::string& path) {
    cvAudioSelect2 form(path);
    modVorl::DisplayModal(form);
}
