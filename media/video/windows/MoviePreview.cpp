#include "media/video/windows/MoviePreview.h"

#include <algorithm>
#include <cmath>

#include "platform/ui/Events.h"

MoviePreview::MoviePreview(QSize room) {
    setFixedSize(room);
    setAlignment(Qt::AlignCenter);
    setAccessibleName("Video Preview");
    setAutoFillBackground(true);
    QPalette colours;
    colours.setColor(QPalette::Window, Qt::black);
    setPalette(colours);
    sound_.setParent(this);
    tick_.setTimerType(Qt::PreciseTimer);
    ui::on(&tick_, &ui::Timer::timeout, this, "MoviePreview", "Tick", [this] { advance(); });
    // The player needs a moment to start, and then catches up with the picture.
    ui::on(&sound_, &ui::Player::stateChanged, this, "MoviePreview", "Sound", [this](ui::Player::State state) {
        if (state == ui::Player::State::Playing && clock_.isValid()) syncSound();
    });
}

void MoviePreview::open(const Movie& movie) {
    pause();
    sound_.stop();
    endFrames();
    clear();
    movie_ = movie;
    current_ = 0;
    if (movie_.frames() == 0) return;
    const QSize own(movie_.picture().width, movie_.picture().height);
    frameSize_ = own.scaled(size() * devicePixelRatioF(), Qt::KeepAspectRatio).expandedTo({1, 1});
    startFrames();
}

void MoviePreview::play() {
    // While the last frame stands, the movie still counts as playing for a moment.
    const bool isAtEnd = current_ == movie_.frames() - 1;
    if (movie_.frames() == 0 || (isPlaying_ && !isAtEnd)) return;
    if (!frames_ || isAtEnd) goTo(0);
    isPlaying_ = true;
    tick_.start();
}

void MoviePreview::pause() {
    isPlaying_ = false;
    stopClock();
}

void MoviePreview::stop() {
    pause();
    sound_.stop();
    goTo(0);
}

// A slider that is dragged asks faster than frames come; the last of its wishes follows the one under way.
void MoviePreview::goTo(int frame) {
    if (movie_.frames() == 0) return;
    current_ = std::clamp(frame, 0, movie_.frames() - 1);
    stopClock();
    if (!awaitsFirst_) startFrames();
}

void MoviePreview::startFrames() {
    endFrames();
    frames_.emplace(movie_, current_, PictureSize{frameSize_.width(), frameSize_.height()});
    if (frames_->lacksProgram()) {
        endFrames();
        emit foundNoConverter();
        return;
    }
    awaitsFirst_ = true;
    arrival_.emplace(frames_->descriptor(), QSocketNotifier::Read);
    ui::on(&*arrival_, &QSocketNotifier::activated, this, "MoviePreview", "Arrival",
           [this] { arrival_->setEnabled(!frames_->isReady() && !frames_->hasEnded()); });
    tick_.start();
}

void MoviePreview::endFrames() {
    arrival_.reset();
    frames_.reset();
    awaitsFirst_ = false;
}

void MoviePreview::advance() {
    if (awaitsFirst_) {
        if (!frames_->isReady() && !frames_->hasEnded()) return;
        const bool isWanted = frames_->nextNumber() == current_;
        if (frames_->isReady()) showFrame(frames_->take());
        if (!isWanted) return startFrames();
        awaitsFirst_ = false;
    }
    if (!frames_ || frames_->hasEnded()) {
        endFrames();
        pause();
    }
    if (!isPlaying_) return tick_.stop();
    if (!clock_.isValid()) startClock();

    // Frames that come late are passed over, a few at a time, so that the movie keeps its speed.
    constexpr int kMostAtOnce = 16;
    std::string due;
    for (int taken = 0; taken < kMostAtOnce && movie_.secondsTo(frames_->nextNumber()) <= secondsPlayed(); ++taken) {
        if (!frames_->isReady()) break;
        current_ = frames_->nextNumber();
        due = frames_->take();
    }
    if (!due.empty()) showFrame(due);
    arrival_->setEnabled(true);
}

void MoviePreview::showFrame(const std::string& pixels) {
    const QImage frame(reinterpret_cast<const uchar*>(pixels.data()), frameSize_.width(), frameSize_.height(),
                       3 * frameSize_.width(), QImage::Format_RGB888);
    QPixmap picture = QPixmap::fromImage(frame.convertToFormat(QImage::Format_RGB32));
    picture.setDevicePixelRatio(devicePixelRatioF());
    setPixmap(picture);
}

void MoviePreview::startClock() {
    clock_.start();
    clockStart_ = current_;
    if (!movie_.facts.sound) return;
    sound_.play(movie_.path);
    syncSound();
}

void MoviePreview::stopClock() {
    clock_.invalidate();
    sound_.pause();
}

double MoviePreview::secondsPlayed() const {
    return movie_.secondsTo(clockStart_) + clock_.elapsed() / 1000.0;
}

void MoviePreview::syncSound() {
    sound_.goTo(std::llround(1000 * (movie_.picture().start - movie_.facts.start + secondsPlayed())));
}
