#include "publish/checks/windows/Diagnostic.h"

#include <QDialogButtonBox>
#include <QPushButton>
#include <QTabWidget>

#include "common/Reporter.h"
#include "common/windows/TreeImages.h"
#include "platform/ui/Controls.h"
#include "platform/ui/DialogFoot.h"
#include "platform/ui/Form.h"
#include "platform/ui/TextBox.h"
#include "publish/checks/Examination.h"
#include "publish/checks/windows/Findings.h"

namespace {

constexpr QSize kSize(9630 / ui::kTwipsPerPixel, 8400 / ui::kTwipsPerPixel);

constexpr char kAccessibleAdvice[] =
    "In accordance with the AAA Standard (the international standard for Web accessibility) we do not generally "
    "recommend using any of the Quiz Templates - we would suggest using an alternative Text-based Template to impart "
    "the same information.\r\n\r\n"
    "No Assessment functionality is available in the Accessible Publishing.  The Brisa will automatically present a "
    "static AAA compliant version of any Assessment pages but, again, it is recommended that you consider alternative "
    "templates to deliver the information.";

QVBoxLayout& addTab(QTabWidget& tabs, const char* caption) {
    auto* page = new QWidget;
    tabs.addTab(page, caption);
    return *new QVBoxLayout(page);
}

ui::ListView* listOf(const std::vector<std::string>& columns, const std::vector<ExamRow>& rows) {
    auto* list = new ui::ListView(columns);
    list->setAccessibleName(QString::fromStdString(columns.front()));
    list->setImages(treeImages());
    for (const ExamRow& row : rows) {
        const int added = list->add(row.cells, {}, row.icon);
        if (row.red) list->setTextColour(added, colourOf(Ink::Red));
        if (row.bold) list->setBold(added, true);
    }
    return list;
}

void fillSections(QVBoxLayout& column, const Examination& exam) {
    column.addWidget(listOf({"Section", "Pages", "Durations", "Comment"}, exam.sections), 3);
    auto* general = new ui::TextArea;
    general->setReadOnly(true);
    general->setText(exam.general);
    auto* heading = new ui::Label("General Diagnostic");
    heading->setField(general);
    column.addWidget(heading);
    column.addWidget(general, 2);

    auto* figures = new QFormLayout;
    column.addLayout(figures);
    for (const auto& [name, pages] :
         {std::pair("Image Pages", exam.imagePages), {"Multimedia Pages", exam.mediaPages}}) {
        auto* figure = new ui::Label(pages);
        writeBold(*figure, Ink::Plain);
        figures->addRow(new ui::Label(name), figure);
    }
}

void fillTemplates(QVBoxLayout& column, const Examination& exam) {
    column.addWidget(listOf({"Template Group", "Occurences", "Max. Run"}, exam.groups), 1);
    column.addWidget(listOf({"Template", "Occurences", "Max. Run"}, exam.templates), 2);
}

void fillAssessments(QVBoxLayout& column, const Examination& exam) {
    addQuizSummary(column, exam.singleSco);  // both checks give the same one
    auto* packages = new QTabWidget;
    column.addWidget(packages, 3);
    addQuizIssues(addTab(*packages, "Single SCO Publish"), exam.singleSco, "Single SCO");
    addQuizIssues(addTab(*packages, "Multi SCO Publish"), exam.multiSco, "Multi SCO");
    auto* advice = new ui::Label(kAccessibleAdvice);
    advice->setWordWrap(true);
    advice->setAlignment(Qt::AlignTop);
    addTab(*packages, "Accessible Publish").addWidget(advice);
}

class cvProjectExamine : public ui::Dialog {
  public:
    explicit cvProjectExamine(const Examination& exam)
        : Dialog("cvProjectExamine", "Instructional Design Diagnostic: " + exam.title) {
        auto* column = new QVBoxLayout(this);
        auto* tabs = new QTabWidget;
        column->addWidget(tabs);
        fillSections(addTab(*tabs, "Sections"), exam);
        fillTemplates(addTab(*tabs, "Templates"), exam);
        fillAssessments(addTab(*tabs, "Assessments"), exam);
        auto* buttons = new QDialogButtonBox;
        on(buttons->addButton("Exit", QDialogButtonBox::AcceptRole), &QPushButton::clicked, "Command1_Click",
           [this] { finish(""); });
        column->addWidget(buttons);
        addHiddenOK(*column);
        ui::addStatusBar(*column);
    }
    QSize sizeHint() const override { return Dialog::sizeHint().expandedTo(kSize); }

  private:
    // Nothing shows or enables it: a report has nothing to confirm.
    void addHiddenOK(QVBoxLayout& column) {
        auto* const ok = new QPushButton("OK");
        column.addWidget(ok, 0, Qt::AlignRight);
        ok->setAutoDefault(false);
        ok->setEnabled(false);
        ok->hide();
        on(ok, &QPushButton::clicked, "SaveDetails", [this] { finish("OK"); });
    }
};

}  // namespace

void modTools::gDoDiagnostic(const Project& project) {
    reported("modTools", "gDoDiagnostic", [&] {
        cvProjectExamine form(modPublish::DoPublish_Examine(project));
        modVorl::DisplayModal(form);
    });
}
