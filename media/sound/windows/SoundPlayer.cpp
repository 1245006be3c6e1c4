#include "media/sound/windows/SoundPlayer.h"

#include <QGridLayout>

#include "common/Captions.h"
#include "common/Paths.h"
#include "platform/Questions.h"
#include "platform/files/Files.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Player.h"

namespace {

// A time in milliseconds, and as hours, minutes, seconds and hundredths.
struct TimeLabels {
    ui::Label milliseconds{"0"};
    ui::Label clock{"00:00:00:00"};

    void show(long long time) {
        const auto two = [](long long number) { return modVorl::PadString(2, std::to_string(number), "0"); };
        milliseconds.setCaption(std::to_string(time));
        clock.setCaption(two(time / 3600000) + ":" + two(time / 60000 % 60) + ":" + two(time / 1000 % 60) + ":" +
                         two(time / 10 % 100));
    }
};

class cvAudioSelect2 : public ui::ChoiceDialog {
  public:
    explicit cvAudioSelect2(std::string path)
        : ChoiceDialog("cvAudioSelect2", "Play Audio File"), path_(std::move(path)) {
        QBoxLayout* const inside = frame(*column, "Play Audio File", QBoxLayout::TopToBottom);
        auto* const row = new QHBoxLayout;
        inside->addLayout(row);
        row->addWidget(cmdAudioPlay = button("Play", "cmdAudioPlay_Click", [this] { play(); }));
        row->addWidget(button("Pause", "cmdAudioPause_Click", [this] { player_.pause(); }));
        row->addWidget(button("Stop", "cmdAudioStop_Click", [this] { player_.stop(); }));
        row->addStretch();
        addInformation(*frame(*column, "Some Audio informations"));
        column->addWidget(button("OK", "Command1_Click", [this] { finish(""); }), 0, Qt::AlignRight);
        followPlayer();
    }

  private:
    void addInformation(QBoxLayout& inside) {
        auto* const grid = new QGridLayout;
        inside.addLayout(grid);
        const auto add = [&](int row, int place, const char* caption, ui::Label& value) {
            auto* const label = new ui::Label(caption);
            grid->addWidget(label, row, place);
            grid->addWidget(&value, row, place + 1);
            value.setMinimumWidth(fontMetrics().horizontalAdvance("No sound device "));
        };
        add(0, 0, "Length in Milliseconds", length_.milliseconds);
        add(0, 2, "in HMS:", length_.clock);
        add(1, 0, "Played in Milliseconds", played_.milliseconds);
        add(1, 2, "in HMS:", played_.clock);
        add(2, 0, "Player state", lblWaveInfoState);
    }

    void followPlayer() {
        using ui::Player;
        on(&player_, &Player::lengthKnown, "Length", [this](long long time) { length_.show(time); });
        on(&player_, &Player::positionChanged, "Position", [this](long long time) { played_.show(time); });
        on(&player_, &Player::stateChanged, "State", [this](Player::State state) {
            constexpr const char* kWords[] = {"Open", "Playing", "Stopped", "Pause", "Close"};
            lblWaveInfoState.setCaption(kWords[static_cast<int>(state)]);
        });
        on(&player_, &Player::failed, "Notice", [this](const std::string& reason) { failed(reason); });
        on(&player_, &Player::foundNoDevice, "Notice", [this] {
            lblWaveInfoState.setCaption("No sound device");
            cmdAudioPlay->setEnabled(false);
            questions::tell("This computer has no sound device, so the file cannot be played here.");
        });
    }

    void play() { files::exists(path_) ? player_.play(path_) : failed("File not found."); }
    void failed(const std::string& reason) {
        questions::tell("Unable to play " + modMain::GetFileNameOfPath(path_) + "\r\n\r\n" + reason);
    }

    std::string path_;
    QPushButton* cmdAudioPlay;
    TimeLabels length_, played_;
    ui::Label lblWaveInfoState{"Stopped"};
    ui::Player player_;
};

}  // namespace

void playAudioFile(const std::string& path) {
    cvAudioSelect2 form(path);
    modVorl::DisplayModal(form);
}
