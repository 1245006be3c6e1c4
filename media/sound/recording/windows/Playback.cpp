#include "media/sound/recording/windows/Playback.h"

#include <climits>

#include "common/Reporter.h"
#include "media/FolderTables.h"
#include "platform/ui/Events.h"

namespace {

using State = ui::Player::State;

int onSlider(long long time) {
    return static_cast<int>(std::clamp<long long>(time, 0, INT_MAX));
}

}  // namespace

template <class Sender, class Signal, class Work>
void Playback::on(Sender* sender, Signal signal, const char* handler, Work work) {
    ui::on(sender, signal, &MMC, form_, handler, std::move(work));
}

Playback::Playback(std::string form, const std::string& folder) : form_(std::move(form)), folder_(folder), MMC(form_) {
    auto* const rows = new QVBoxLayout(&Frame1);
    auto* const buttons = new QHBoxLayout;
    rows->addLayout(buttons);
    addButtons(*buttons);
    buttons->addStretch();
    buttons->addWidget(&lblTime);
    rows->addWidget(&sldPos);
    sldPos.setAccessibleName("Position");
    sldPos.setMaximum(10);
    on(&List1, &QListWidget::currentRowChanged, "List1_Click", [this] { showState(); });
    on(&List1, &SoundList::returnPressed, "List1_KeyPress", [this] { playSelected(); });
    followSlider();
    followPlayer();
    showState();
}

void Playback::DistributeArray() {
    reported("cvAudioMKII", "DistributeArray", [this] {
        std::vector<std::string> names;
        if (!folder_.empty()) {
            for (const AudioFileEntry& file : modImageManip::gAudioManip_GetFiles(folder_)) {
                names.push_back(file.stFileName);
            }
        }
        List1.fill(std::move(names));
    });
}

void Playback::addButtons(QBoxLayout& row) {
    for (QPushButton* button : {&cmdPlay, &cmdPause, &cmdStop}) row.addWidget(button);
    on(&cmdPlay, &QPushButton::clicked, "cmdMedia_Click",
       [this] { MMC.state() == State::Paused ? MMC.play(opened_) : playSelected(); });
    on(&cmdPause, &QPushButton::clicked, "cmdMedia_Click", [this] { MMC.pause(); });
    on(&cmdStop, &QPushButton::clicked, "cmdMedia_Click", [this] {
        MMC.stop();
        lblTime.setCaption("0ms");
    });
}

void Playback::playSelected() {
    if (List1.selectedName().empty()) return;
    opened_ = folder_ + List1.selectedName();
    MMC.open(opened_);
}

void Playback::followSlider() {
    sldPos.setTracking(false);
    on(&sldPos, &QSlider::valueChanged, "sldPos_Change",
       [this](int value) { lblTime.setCaption(std::to_string(value) + " ms"); });
    on(&sldPos, &QSlider::sliderMoved, "sldPos_Scroll", [this] { lblTime.setCaption(std::to_string(position_)); });
    // Every move but a drag: a key, the wheel, a click beside the handle, and the release after a drag.
    on(&sldPos, &QSlider::actionTriggered, "sldPos_MouseUp", [this] {
        if (!sldPos.isSliderDown()) playFromSlider();
    });
    on(&sldPos, &QSlider::sliderReleased, "sldPos_MouseUp", [this] {
        if (sldPos.sliderPosition() == sldPos.value()) playFromSlider();
    });
}

void Playback::followPlayer() {
    on(&MMC, &ui::Player::lengthKnown, "Length", [this](long long length) {
        sldPos.setMaximum(onSlider(length));
        sldPos.setSingleStep(std::max(sldPos.maximum() / 50, 1));
        sldPos.setPageStep(std::max(sldPos.maximum() / 10, 1));
    });
    on(&MMC, &ui::Player::positionChanged, "Position", [this](long long time) { position_ = onSlider(time); });
    on(&MMC, &ui::Player::stateChanged, "State",
       [this](State state) { state == State::Stopped ? MMC.stop() : showState(); });
    on(&tmrPlay, &ui::Timer::timeout, "tmrPlay_Timer", [this] {
        if (!sldPos.isSliderDown()) sldPos.setValue(position_);
    });
}

void Playback::showState() {
    const bool isPaused = MMC.state() == State::Paused;
    const bool isPlaying = MMC.state() == State::Open || MMC.state() == State::Playing;
    QWidget* const focused = Frame1.window()->focusWidget();
    cmdPlay.setEnabled(isPaused || (!isPlaying && !List1.selectedName().empty()));
    cmdPause.setEnabled(isPlaying);
    cmdStop.setEnabled(isPlaying || isPaused);
    sldPos.setEnabled(isPlaying || isPaused);
    tmrPlay.setEnabled(isPlaying);
    // The keyboard stays with the playback.
    if (Frame1.isAncestorOf(focused) && !focused->isEnabled()) (isPlaying ? cmdPause : cmdPlay).setFocus();
    if (!isPlaying && !isPaused) sldPos.setValue(position_ = 0);
}

void Playback::playFromSlider() {
    position_ = sldPos.sliderPosition();
    MMC.goTo(position_);
    if (MMC.state() == State::Paused) MMC.play(opened_);
}
