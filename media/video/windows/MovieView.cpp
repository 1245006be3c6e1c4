#include "media/video/windows/MovieView.h"

#include "common/FileServices.h"
#include "common/Reporter.h"
#include "media/FolderTables.h"
#include "media/video/FlashConversion.h"
#include "media/video/windows/FlashStudio.h"
#include "media/video/windows/MoviePreview.h"
#include "media/windows/MediaControls.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "platform/ui/ChoiceDialog.h"
#include "platform/ui/ItemViews.h"

namespace {

class cvFlashView : public ui::ChoiceDialog {
  public:
    cvFlashView(std::string folder, Records<std::string> movies, const converter::Programs& programs)
        : ChoiceDialog("cvFlashView", "Movie View"),
          pub_stPath(std::move(folder)),
          garrMovieFiles(std::move(movies)),
          movie_{.programs = programs} {
        auto* const halves = new QHBoxLayout;
        column->addLayout(halves);
        List1.setHeaderHidden(true);
        List1.setAccessibleName("Video File List");
        frame(*halves, "Video File List")->addWidget(&List1);
        auto* const right = new QVBoxLayout;
        halves->addLayout(right);
        halves->setStretch(0, 1);
        frame(*right, "Video Preview")->addWidget(&sFlash1);
        QBoxLayout* const properties = frame(*right, "Video Properties", QBoxLayout::TopToBottom);
        for (QLabel* label : std::initializer_list<QLabel*>{&name_, &height_, &width_, &rate_, &frames_}) {
            properties->addWidget(label);
        }
        properties->addWidget(Command2 = button("Convert File to Flash", "DoConvertFile", [this] { DoConvertFile(); }));
        addFoot(*column, SB, button("Exit", "Command1_Click", [this] { finish(""); }));
        Command2->setDefault(true);

        on(&List1, &ui::ListView::rowClick, "DoMoviesClick", [this](int row) { DoMoviesClick(row); });
        on(&counting_, &ui::Timer::timeout, "RepopulateMovies_GetImage", [this] { showWhenCounted(); });
        on(&sFlash1, &MoviePreview::foundNoConverter, "RepopulateMovies_GetImage", [this] { sayNoConverter(); });
    }

  private:
    void onLoad() override {
        for (const std::string& name : garrMovieFiles) List1.add({name});
        List1.select(1);
        DoMoviesClick(1);
    }

    // The count of the movie before ends here.
    void DoMoviesClick(int row) {
        if (!garrMovieFiles.has(row)) return;
        movie_.path = files::joined(pub_stPath, garrMovieFiles[row]);
        movie_.facts = {};
        sFlash1.open(movie_);
        probe_.emplace(movie_.programs, movie_.path, converter::Probe::Frames::Counted);
        counting_.start();
        name_.showName(garrMovieFiles[row]);
        for (ui::Label* label : {&height_, &width_, &rate_, &frames_}) label->setCaption("");
        Command2->setEnabled(false);
        SB.setText("Counting the frames...");
    }

    void showWhenCounted() {
        if (!probe_->advance()) return;
        counting_.stop();
        movie_.facts = probe_->facts();
        probe_.reset();
        const MovieProperties properties(movie_);
        height_.setCaption(properties.height);
        width_.setCaption(properties.width);
        rate_.setCaption(properties.frameRate);
        frames_.setCaption(properties.totalFrames);
        Command2->setEnabled(true);
        SB.setText(movie_.frames() > 0 ? "" : "This file cannot be opened as a video.");
        sFlash1.open(movie_);
        sFlash1.play();
        if (movie_.facts.lacksProgram) sayNoConverter();
    }

    void sayNoConverter() {
        SB.setText("The program ffmpeg is missing.");
        if (std::exchange(saidNoConverter_, true)) return;
        modVorl::ShowWarning(
            "Videos can be neither shown nor converted without the program ffmpeg. Please install it.");
    }

    bool enteredCorrectly() const {
        if (movie_.frames() == 0) {
            warnUnableToConvert();
            return false;
        }
        return movie_.frames() <= kMostFlashFrames ||
               questions::confirm("A Flash video file can only have " + std::to_string(kMostFlashFrames) +
                                      " Frames.\n\nDo you want to continue to edit a section from this video file to "
                                      "convert to Flash?",
                                  "Too Many Frames for Flash");
    }

    void DoConvertFile() {
        if (!enteredCorrectly()) return;
        sFlash1.stop();
        modTools::gDisplay_FlashStudio(pub_stPath, movie_);
    }

    const std::string pub_stPath;
    const Records<std::string> garrMovieFiles;
    Movie movie_;  // the selected one
    std::optional<converter::Probe> probe_;
    ui::Timer counting_{20};
    bool saidNoConverter_ = false;

    ui::ListView List1{{"Video"}};
    MoviePreview sFlash1{{320, 240}};
    FileLabel name_;
    ui::Label height_, width_, rate_, frames_;
    QPushButton* Command2;
    ui::StatusBar SB;
};

}  // namespace

void modImageManip::gMovieManip_View(const std::string& folder, const converter::Programs& programs) {
    reported("modImageManip", "gMovieManip_View", [&] {
        Records<std::string> garrMovieFiles = gMovieManip_GetFiles(folder);
        if (garrMovieFiles.empty()) return modVorl::ShowWarning("No Movie files found in folder.");
        cvFlashView form(folder, std::move(garrMovieFiles), programs);
        modVorl::DisplayModal(form);
    });
}

void modImageManip::gMovieManip_GetPath() {
    reported("modImageManip", "gMovieManip_GetPath", [] {
        if (const std::string folder = gBrowseForFolder(""); !text::isBlank(folder)) gMovieManip_View(folder);
    });
}
