#include "media/video/windows/FlashStudio.h"

#include <QAbstractSpinBox>
#include <QGroupBox>
#include <QLocale>
#include <QSlider>
#include <algorithm>
#include <limits>

#include "common/Reporter.h"
#include "media/video/FlashConversion.h"
#include "media/video/windows/MoviePreview.h"
#include "media/windows/MediaControls.h"
#include "platform/Numbers.h"
#include "platform/Questions.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/Application.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/LongWork.h"
#include "platform/ui/Text.h"

namespace {

// As wide as the movie's shape asks at the preview's height.
QSize previewSize(const Movie& movie) {
    constexpr QSize kRoom(640, 240);
    const QSize own(movie.picture().width, movie.picture().height);
    return {std::max(1, own.scaled(kRoom, Qt::KeepAspectRatio).width()), kRoom.height()};
}

// A box with arrows that count its number up and down. What is typed stays as it is, for the check to judge.
class UpDownBox : public QAbstractSpinBox {
  public:
    UpDownBox() { setLineEdit(&box); }
    void stepBy(int steps) override { box.setText(std::to_string(std::clamp(value() + steps, 0, kMost))); }

    ui::TextBox& box = *new ui::TextBox(this);

  private:
    static constexpr int kMost = std::numeric_limits<Integer>::max();

    int value() const { return static_cast<int>(std::clamp<double>(number::leading(box.text()), 0, kMost)); }
    StepEnabled stepEnabled() const override { return StepUpEnabled | StepDownEnabled; }
};

// The bar counts down the frames that are still to be written.
class ProgressFrame : public QGroupBox, public Progress {
  public:
    ProgressFrame() {
        auto* const row = new QHBoxLayout(this);
        row->addWidget(new ui::Label("Converting Please Wait..."));
        row->addWidget(&PBprog, 1);
        row->addWidget(&cmdProgCancel);
        PBprog.setFormat("%v");
        PBprog.setAccessibleName("Frames left");
        connect(&cmdProgCancel, &QPushButton::clicked, this, [this] { isCancelled = true; });
    }

    void setMaximum(int frames) override {
        PBprog.setMaximum(frames);
        PBprog.setValue(left_ = frames);
    }
    void step() override { --left_; }
    void letEventsRun() override {
        PBprog.setValue(left_);
        ui::letEventsRun();
    }
    bool stopped() const override { return isCancelled; }

    bool isCancelled = false;

  private:
    int left_ = 0;
    ui::ProgressBar PBprog;
    QPushButton cmdProgCancel{"&Cancel"};
};

class cvStudioFlash : public ui::ChoiceDialog {
  public:
    cvStudioFlash(std::string folder, const Movie& movie)
        : ChoiceDialog("cvStudioFlash", "Flash Video Studio"),
          pub_stPathName(std::move(folder)),
          movie_(movie),
          preview_(previewSize(movie)) {
        column->setSizeConstraint(QLayout::SetFixedSize);
        auto* const top = new QHBoxLayout;
        column->addLayout(top);
        addProperties(*frame(*top, "Video Properties", QBoxLayout::TopToBottom));
        addPreview(*frame(*top, "Video Preview", QBoxLayout::TopToBottom));
        top->setStretch(1, 1);
        addOptions(*frame(*column, "Output Options for the destination Flash File", QBoxLayout::TopToBottom));
        column->addWidget(&frmProgress);
        frmProgress.hide();
    }

    std::string pub_stRet;  // the file that was written

  private:
    void addProperties(QBoxLayout& inside) {
        const MovieProperties properties(movie_);
        for (const std::string& line :
             {properties.height, properties.width, properties.frameRate, properties.totalFrames}) {
            inside.addWidget(new ui::Label(line));
        }
        lblCurrentFrame.setMinimumWidth(fontMetrics().horizontalAdvance("Current Frame: 0000000"));
        inside.addWidget(&lblCurrentFrame);
        inside.addStretch();
    }

    void addPreview(QBoxLayout& inside) {
        inside.addWidget(&preview_, 0, Qt::AlignHCenter);
        inside.addWidget(&sldPos);
        sldPos.setAccessibleName("Current Frame");
        auto* const row = new QHBoxLayout;
        inside.addLayout(row);
        row->addStretch();
        row->addWidget(button("Play", "cmdPlay_Click", [this] {
            preview_.play();
            Timer1.start();
        }));
        row->addWidget(button("Pause", "cmdPause_Click", [this] {
            preview_.pause();
            followPreview();
        }));
        row->addWidget(button("Stop", "cmdStop_Click", [this] { stopPreview(); }));
        row->addStretch();
        on(&Timer1, &ui::Timer::timeout, "Timer1_Timer", [this] { followPreview(); });
        on(&sldPos, &QSlider::valueChanged, "sldPos_Click", [this](int frame) {
            preview_.goTo(frame);
            showCurrentFrame();
        });
    }

    void addOptions(QBoxLayout& inside) {
        auto* const sides = new QHBoxLayout;
        inside.addLayout(sides);
        const auto addSide = [&](std::initializer_list<std::pair<const char*, QWidget*>> fields) {
            auto* const rows = new QFormLayout;
            sides->addLayout(rows, 1);
            for (const auto& [caption, field] : fields) ui::addRow(*rows, caption, *field);
        };
        addSide({{"Frame Rate:", &cboFrameRate}, {"Start Frame:", &txtFrom}, {"End Frame:", &txtTo}});
        sides->addSpacing(fontMetrics().height());
        addSide({{"Error Retry:", &txtErrorRetry}, {"Height:", &txtHeight}, {"Width:", &txtWidth}});
        for (ui::TextBox* box : {&txtFrom, &txtTo, &txtErrorRetry.box, &txtHeight.box, &txtWidth.box}) {
            holdNumber(*box);
        }
        for (UpDownBox* box : {&txtHeight, &txtWidth}) box->setEnabled(false);  // the output keeps the video's size

        auto* const foot = new QHBoxLayout;
        inside.addLayout(foot);
        const std::string most = ui::fromQt(QLocale::system().toString(kMostFlashFrames).simplified());
        foot->addWidget(new ui::Label("* Max number of frames swf can  handle is " + most), 1);
        QPushButton* const convert = button("Convert", "DoVideoConvert", [this] { DoVideoConvert(); });
        for (QPushButton* cmdSave : {convert, button("Exit", "cmdSave_Click", [this] { finish(""); })}) {
            ui::setHint(cmdSave, "Save as swf");
            foot->addWidget(cmdSave);
        }
        convert->setDefault(true);
    }

    void onLoad() override {
        for (const char* rate : {"10", "15", "20", "25", "30"}) cboFrameRate.add(rate);
        cboFrameRate.setRow(3);
        txtFrom.setText("0");
        txtErrorRetry.box.setText("2");
        LoadVideo();
    }

    void LoadVideo() {
        preview_.open(movie_);
        sldPos.setRange(0, movie_.frames());
        sldPos.setPageStep(std::max(1, movie_.frames() / 20));
        showCurrentFrame();
        txtHeight.box.setText(std::to_string(movie_.picture().height));
        txtWidth.box.setText(std::to_string(movie_.picture().width));
        txtTo.setText(std::to_string(movie_.frames()));
    }

    void stopPreview() {
        preview_.stop();
        followPreview();
    }

    void followPreview() {
        Timer1.setEnabled(preview_.isPlaying());
        if (sldPos.isSliderDown()) return;
        const QSignalBlocker notTheUser(sldPos);
        sldPos.setValue(preview_.currentFrame());
        showCurrentFrame();
    }

    void showCurrentFrame() { lblCurrentFrame.setCaption("Current Frame: " + std::to_string(sldPos.value())); }

    std::optional<FlashConvertSettings> enteredCorrectly() {
        const auto checked = checkFlashEntries({cboFrameRate.textOf(cboFrameRate.row()), txtFrom.text(), txtTo.text(),
                                                txtErrorRetry.box.text(), txtHeight.box.text(), txtWidth.box.text()},
                                               movie_);
        const auto* const refused = std::get_if<RefusedEntry>(&checked);
        if (!refused) return std::get<FlashConvertSettings>(checked);
        modVorl::ShowWarning(refused->warning);
        QWidget* const fields[] = {&cboFrameRate, &txtFrom, &txtTo, &txtErrorRetry, &txtHeight, &txtWidth};
        fields[static_cast<int>(refused->field)]->setFocus();
        return {};
    }

    void DoVideoConvert() {
        const std::optional<FlashConvertSettings> settings = enteredCorrectly();
        if (settings && ConvertToFlash(*settings)) finish("OK");
    }

    bool ConvertToFlash(const FlashConvertSettings& settings) {
        questions::FileDialog dlgSave{.title = "Save Flash File..",
                                      .filter = "Flash 5 File|*.swf",
                                      .folder = pub_stPathName,
                                      .defaultExtension = ".swf"};
        const std::string target = questions::asker().saveFile(dlgSave);
        if (target.empty()) return false;
        stopPreview();
        const ShowProgress shown(*this);
        const ui::LongWork work(&frmProgress);
        if (!convertToFlash(movie_, settings, target, frmProgress)) return false;
        pub_stRet = target;
        return true;
    }

    void onCloseDuringWork() override { frmProgress.isCancelled = true; }

    // While it lives, the progress frame stands in the window and the other frames are grey.
    class ShowProgress {
      public:
        explicit ShowProgress(cvStudioFlash& studio) : studio_(studio), focus_(studio.focusWidget()) { show(true); }
        ~ShowProgress() {
            show(false);
            if (focus_) focus_->setFocus();
        }
        ShowProgress(const ShowProgress&) = delete;

      private:
        void show(bool visible) {
            for (QGroupBox* box : studio_.findChildren<QGroupBox*>()) {
                if (box != &studio_.frmProgress) box->setEnabled(!visible);
            }
            studio_.frmProgress.isCancelled = false;
            studio_.frmProgress.setVisible(visible);
            ui::giveAccessKeys(&studio_);
        }

        cvStudioFlash& studio_;
        QWidget* focus_;
    };

    const std::string pub_stPathName;
    const Movie movie_;

    MoviePreview preview_;
    QSlider sldPos{Qt::Horizontal};
    ui::Label lblCurrentFrame;
    ui::Timer Timer1{200};
    ui::ComboBox cboFrameRate;
    ui::TextBox txtFrom, txtTo;
    UpDownBox txtErrorRetry, txtHeight, txtWidth;
    ProgressFrame frmProgress;
};

}  // namespace

void modTools::gDisplay_FlashStudio(const std::string& folder, const Movie& movie) {
    reported("modTools", "gDisplay_FlashStudio", [&] {
        cvStudioFlash form(folder, movie);
        if (!modVorl::DisplayModal(form)) return;
        questions::tell(files::shown(form.pub_stRet) + "\n\nFlash file created successfully.", "Success");
    });
}
