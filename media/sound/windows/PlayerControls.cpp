#include "media/sound/windows/PlayerControls.h"

#include <QGridLayout>
#include <QGroupBox>

#include "common/Captions.h"
#include "common/Paths.h"
#include "platform/Questions.h"
#include "platform/files/Files.h"
#include "platform/ui/Events.h"
#include "platform/ui/Text.h"

void TimeLabels::show(long long time) {
    const auto two = [](long long number) { return modVorl::PadString(2, std::to_string(number), "0"); };
    milliseconds.setCaption(std::to_string(time));
    clock.setCaption(two(time / 3600000) + ":" + two(time / 60000 % 60) + ":" + two(time / 1000 % 60) + ":" +
                     two(time / 10 % 100));
}

TellingPlayer::TellingPlayer(const std::string& form) {
    ui::on(this, &Player::failed, this, form, "Notice", [this](const std::string& reason) { tellFailure(reason); });
    ui::on(this, &Player::foundNoDevice, this, form, "Notice",
           [] { questions::tell("This computer has no sound device, so the file cannot be played here."); });
}

void TellingPlayer::open(const std::string& path) {
    if (std::exchange(path_, path) != path && state() != State::Closed) stop();
    files::exists(path) ? play(path) : tellFailure("File not found.");
}

void TellingPlayer::tellFailure(const std::string& reason) const {
    questions::tell("Unable to play " + modMain::GetFileNameOfPath(path_) + "\r\n\r\n" + reason);
}

PlayerControls::PlayerControls(const std::string& form, QBoxLayout& column, std::string_view caption,
                               std::function<std::string()> chosen)
    : player_(form) {
    auto* const frame = new QGroupBox(ui::toQt(caption));
    column.addWidget(frame);
    auto* const row = new QHBoxLayout(frame);
    const auto add = [&](QPushButton& button, const char* handler, auto work) {
        row->addWidget(&button);
        ui::on(&button, &QPushButton::clicked, &player_, form, handler, work);
    };
    add(cmdAudioPlay, "cmdAudioPlay_Click", [this, chosen] {
        if (const std::string path = chosen(); !path.empty()) player_.open(path);
    });
    add(cmdAudioPause, "cmdAudioPause_Click", [this] { player_.pause(); });
    add(cmdAudioStop, "cmdAudioStop_Click", [this] { player_.stop(); });
    row->addStretch();
    addInformation(column);
    followPlayer(form);
}

void PlayerControls::addInformation(QBoxLayout& column) {
    auto* const frame = new QGroupBox("Some Audio informations");
    column.addWidget(frame);
    auto* const grid = new QGridLayout(frame);
    const auto add = [&](int row, int place, const char* caption, ui::Label& value) {
        grid->addWidget(new ui::Label(caption), row, place);
        grid->addWidget(&value, row, place + 1);
        value.setMinimumWidth(value.fontMetrics().horizontalAdvance("No sound device "));
    };
    add(0, 0, "Length in Milliseconds", length_.milliseconds);
    add(0, 2, "in HMS:", length_.clock);
    add(1, 0, "Played in Milliseconds", played_.milliseconds);
    add(1, 2, "in HMS:", played_.clock);
    add(2, 0, "Player state", lblWaveInfoState);
}

void PlayerControls::followPlayer(const std::string& form) {
    using ui::Player;
    const auto on = [&](auto signal, const char* handler, auto work) {
        ui::on(&player_, signal, &player_, form, handler, work);
    };
    on(&Player::lengthKnown, "Length", [this](long long time) { length_.show(time); });
    on(&Player::positionChanged, "Position", [this](long long time) { played_.show(time); });
    on(&Player::stateChanged, "State", [this](Player::State state) {
        constexpr const char* kWords[] = {"Open", "Playing", "Stopped", "Pause", "Close"};
        lblWaveInfoState.setCaption(kWords[static_cast<int>(state)]);
    });
    on(&Player::foundNoDevice, "Notice", [this] {
        lblWaveInfoState.setCaption("No sound device");
        cmdAudioPlay.setEnabled(false);
    });
}
