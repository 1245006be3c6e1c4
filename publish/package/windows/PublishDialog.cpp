#include "publish/package/windows/PublishDialog.h"

#include <QDialogButtonBox>
#include <QScopeGuard>
#include <QStyleOptionGroupBox>

#include "common/Reporter.h"
#include "common/windows/ProgressWindow.h"
#include "platform/Text.h"
#include "platform/ui/AccessKeys.h"
#include "platform/ui/Colours.h"
#include "platform/ui/DialogFoot.h"
#include "publish/checks/windows/Diagnostic.h"
#include "publish/checks/windows/Findings.h"
#include "publish/package/Publishing.h"
#include "publish/package/windows/ResultDialog.h"
#include "publish/package/windows/ScoringDialogs.h"

namespace {

// In the order of the options.
constexpr struct {
    const char* caption;
    PublishKind kind;
    Ink ink;
    cvPublish::ViewCode view;
} kTypes[] = {{"Single SCO", PUBLISH_SINGLE_SCO, Ink::Green, cvPublish::kSingleScoView},
              {"Multi SCO", PUBLISH_MULTI_SCO, Ink::Blue, cvPublish::kMultiScoView},
              {"CV Catalogue", PUBLISH_CATALOGUE, Ink::Red, cvPublish::kCatalogueView},
              {"HTML", PUBLISH_HTML, Ink::Plain, cvPublish::kHtmlView}};

constexpr char kSingleScoCaption[] = "SCORM - Single SCO Package Settings";

// The group's value is that of its option, and the first one is on.
struct Option {
    const char* caption;
    int value;
};
using Options = std::vector<Option>;
const Options kSingleExits = {{"Show Exit Button on Main Menu Page", EXIT_ON_MENU},
                              {"Exit button not available in course", NO_EXIT}};
const Options kMultiExits = {{"Only show Exit button on the last page of a section", EXIT_ON_LAST_PAGES},
                             {"Show Exit button on all pages of the course", EXIT_ON_ALL_PAGES},
                             {"Exit button not available on any Page", NO_EXIT}};
const Options kSectionAccess = {
    {"All sections available", SECTIONS_OPEN},
    {"Protect final section until all other sections are completed", LAST_SECTION_PROTECTED},
    {"Ensure each section completed in sequence", SECTIONS_IN_SEQUENCE}};
const Options kLmsOutputs = {{"Corvane Hosting Implementation", HOSTING_LMS},
                             {"Standard LMS - 255 Location recording", STANDARD_LMS},
                             {"ORACLE LMS Output (Non-Standard Format)", ORACLE_LMS}};

// A line parts each group from what stands above it.
void addOptions(QVBoxLayout& column, ui::OptionGroup& group, const Options& options) {
    if (column.count() > 0) {
        auto* line = new QFrame;
        line->setFrameStyle(QFrame::HLine | QFrame::Sunken);
        column.addWidget(line);
    }
    for (const Option& option : options) {
        auto* button = new QRadioButton(option.caption);
        group.addButton(button, option.value);
        column.addWidget(button);
    }
    group.setValue(options.front().value);
}

// Only its title has the colour, which a palette would pass to the fields.
class InkFrame : public QGroupBox {
  public:
    InkFrame(const char* caption, Ink ink) : QGroupBox(caption), ink_(ink) {}

  protected:
    void initStyleOption(QStyleOptionGroupBox* option) const override {
        QGroupBox::initStyleOption(option);
        option->textColor = ui::colour(colourOf(ink_));
    }

  private:
    Ink ink_;
};

}  // namespace

cvPublish::cvPublish(Project& project, BuildOrder order)
    : Dialog("cvPublish", "Publish Criteria"), project_(project), order_(std::move(order)) {
    modPublish::setDefaultScoring(order_, project_);
    auto* whole = new QVBoxLayout(this);
    whole->addWidget(&Picture1);
    ui::addStatusBar(*whole);
    auto* column = new QVBoxLayout(&Picture1);
    column->setContentsMargins({});
    column->addWidget(publishTypes());
    column->addWidget(&Frame1);
    // In the order of the view codes.
    Frame1.addWidget(new QWidget);  // a catalogue has no options
    Frame1.addWidget(htmlOptions());
    Frame1.addWidget(scoOptions(multi_, true));
    Frame1.addWidget(scoOptions(single_, false));
    column->addLayout(buttons());

    on(&Option5, &ui::OptionGroup::changed, "DoScormDisplay", [this] { DoScormDisplay(kTypes[Option5.value()].view); });
    for (const auto& [from, to] : {std::pair(&single_.title, &multi_.title), {&multi_.title, &single_.title}}) {
        on(from, &ui::TextBox::changed, "Text1_Change", [from = from, to = to] {
            if (to->text() != from->text()) to->setText(from->text());
        });
    }
}

void cvPublish::DoScormDisplay(ViewCode view) {
    const bool accessible = view == kAccessibleScoView;
    single_.frame->setTitle(accessible ? "SCORM - Accessible SCO Package Settings" : kSingleScoCaption);
    if (single_.scoring) single_.scoring->setVisible(!accessible);
    Frame1.setCurrentIndex(accessible ? kSingleScoView : view);
    ui::giveAccessKeys(this);
}

QWidget* cvPublish::publishTypes() {
    auto* frame = new QGroupBox("Publish Type");
    auto* row = new QHBoxLayout(frame);
    for (const auto& type : kTypes) {
        QRadioButton* const option = Option5.add(type.caption);
        writeBold(*option, type.ink);
        row->addWidget(option);
    }
    return frame;
}

QWidget* cvPublish::scoOptions(ScoOptions& options, bool multi) {
    options.frame = multi ? new InkFrame("SCORM - Multiple SCO Package Settings", Ink::Blue)
                          : new InkFrame(kSingleScoCaption, Ink::Green);
    auto* column = new QVBoxLayout(options.frame);
    auto* title = new QFormLayout;
    column->addLayout(title);
    ui::addRow(*title, "Manifest Title", options.title);
    column->addWidget(&options.showErrors);
    options.showErrors.setChecked(true);
    addOptions(*column, options.exitButton, multi ? kMultiExits : kSingleExits);
    column->addWidget(&options.bookmarkPages);
    options.bookmarkPages.hide();
    if (!multi) addOptions(*column, options.sectionAccess, kSectionAccess);
    if (!order_.garrScoringMulti.empty()) {
        options.scoring = new QPushButton(multi ? "Multi SCO Assessment Scorming" : "Single SCO Assessment Scorming");
        on(options.scoring, &QPushButton::clicked, "DoQuizSelect",
           [this, multi] { DoQuizSelect(project_, order_, multi, *this); });
        column->addWidget(options.scoring, 0, Qt::AlignLeft);
    }
    addOptions(*column, options.lms, kLmsOutputs);
    column->addStretch();
    return options.frame;
}

QWidget* cvPublish::htmlOptions() {
    auto* frame = new QGroupBox("HTML Output");
    auto* column = new QVBoxLayout(frame);
    addOptions(*column, htmlAccess_, kSectionAccess);
    column->addStretch();
    return frame;
}

QLayout* cvPublish::buttons() {
    auto* diagnostic = new QPushButton("Diagnostic");
    auto* ends = new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel);
    ok_ = ends->button(QDialogButtonBox::Ok);
    on(diagnostic, &QPushButton::clicked, "Command1_Click", [this] { modTools::gDoDiagnostic(project_); });
    on(ends, &QDialogButtonBox::accepted, "SaveDetails", [this] { SaveDetails(); });
    on(ends, &QDialogButtonBox::rejected, "Command1_Click", [this] { finish(tag); });
    auto* row = new QHBoxLayout;
    row->addWidget(diagnostic);
    row->addWidget(&Check1);
    row->addWidget(ends);
    return row;
}

void cvPublish::onLoad() {
    single_.title.setText(settings().ManifestTitle);
    for (ScoOptions* options : {&single_, &multi_}) options->lms.setValue(settings().LMSOutput);
    Check1.setChecked(settings().PoweredBy);
    Option5.setValue(0);
    Option5.checkedButton()->setFocus();
    ok_->setDefault(true);
}

PublishSettings cvPublish::chosen() const {
    const PublishKind kind = kTypes[Option5.value()].kind;
    PublishSettings chosen{.FullCourse = true,
                           .PublishType = kind,
                           .ExitButtonMode = EXIT_ON_MENU,
                           .IsPublish = true,
                           .PoweredBy = Check1.isChecked()};
    if (kind == PUBLISH_HTML) chosen.SectionAccess = static_cast<SectionOrder>(htmlAccess_.value());
    if (kind == PUBLISH_SINGLE_SCO) chosen.SectionAccess = static_cast<SectionOrder>(single_.sectionAccess.value());
    if (kind == PUBLISH_SINGLE_SCO || kind == PUBLISH_MULTI_SCO) {
        const ScoOptions& options = kind == PUBLISH_SINGLE_SCO ? single_ : multi_;
        chosen.ScormVersion = 1;
        chosen.ShowLMSErrors = options.showErrors.isChecked();
        chosen.BookmarkPages = options.bookmarkPages.isChecked();
        chosen.ExitButtonMode = static_cast<ExitButton>(options.exitButton.value());
        chosen.LMSOutput = static_cast<LmsKind>(options.lms.value());
        chosen.ManifestTitle = text::trim(options.title.text());
    }
    return chosen;
}

void cvPublish::SaveDetails() {
    const PublishSettings wanted = chosen();
    if (wanted.ScormVersion != 0 && wanted.ManifestTitle.empty()) {
        modVorl::ShowWarning("A valid Manifest Title must be added.");
        return (wanted.PublishType == PUBLISH_SINGLE_SCO ? single_ : multi_).title.setFocus();
    }
    order_.settings = wanted;
    tag = "OK";
    const PublishResult result = [this] {
        frmProgressBar progress(this, "", 100);
        progress.offerHalt();
        const auto enable = [this](bool idle) {
            for (QWidget* part : {&Picture1, ok_->parentWidget()}) part->setEnabled(idle);
        };
        enable(false);
        const auto idle = qScopeGuard([enable] { enable(true); });
        return modPublish::publishCourse(project_, order_, progress);
    }();
    DisplayComplete(result, *this);
    if (result.written) finish("OK");
}
