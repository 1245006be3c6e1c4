// Asks how a project is to be published, and publishes it.
#pragma once

#include <QGroupBox>
#include <QPushButton>
#include <QStackedWidget>

#include "document/Project.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"
#include "platform/ui/TextBox.h"
#include "publish/Builder.h"

// Its tag reads "OK" once a build has begun, however that ended. It closes by itself only after a success.
class cvPublish : public ui::Dialog {
  public:
    // The project is a copy for the build. Of the order's settings, the dialog offers title, LMS and "powered by".
    cvPublish(Project& project, BuildOrder order);

    // As typed, also after Cancel.
    std::string manifestTitle() const { return single_.title.text(); }
    // Those of the last publish; before one, those that were offered.
    const PublishSettings& settings() const { return order_.settings; }

    // The options that are shown. Nothing asks for those of an accessible package: a single SCO's, without scoring.
    enum ViewCode { kCatalogueView, kHtmlView, kMultiScoView, kSingleScoView, kAccessibleScoView };
    void DoScormDisplay(ViewCode view);

  private:
    // What both kinds of SCORM package ask.
    struct ScoOptions {
        ui::TextBox title;
        ui::CheckBox showErrors{"Display LMS Error Messages (Recommended)"};
        ui::CheckBox bookmarkPages{"Bookmark pages within each section"};  // nothing shows it
        ui::OptionGroup exitButton, sectionAccess, lms;
        QGroupBox* frame = nullptr;
        QPushButton* scoring = nullptr;  // only for a project with a quiz
    };

    QWidget* publishTypes();
    QWidget* scoOptions(ScoOptions& options, bool multi);
    QWidget* htmlOptions();
    QLayout* buttons();
    void onLoad() override;

    PublishSettings chosen() const;
    void SaveDetails();

    Project& project_;
    BuildOrder order_;
    QWidget Picture1;  // everything that rests while a publish runs
    QStackedWidget Frame1;
    ui::OptionGroup Option5;
    ScoOptions single_, multi_;
    ui::OptionGroup htmlAccess_;
    ui::CheckBox Check1{"Powered by Corvane"};
    QPushButton* ok_ = nullptr;
};
