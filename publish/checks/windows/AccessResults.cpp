#include "publish/checks/windows/AccessResults.h"

#include <QGridLayout>
#include <QGroupBox>
#include <QPushButton>
#include <algorithm>

#include "output/Lines.h"
#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"
#include "publish/checks/windows/Findings.h"

namespace {

constexpr QSize kSwatch(42, 24);

// By AccessIssueKind.
constexpr const char* kKinds[] = {" page(s) missing alternative text for an image",
                                  " page(s) with very short Accessible text",
                                  " page(s) which contain multimedia without an alternative text"};

struct Choice {
    const char *question, *advice, *button, *tag;
};
constexpr Choice kChoices[] = {
    {"Do you want to ignore these issues and continue to publish?",
     "These issues may mean that an Accessible version of this course may not fully pass your Accessible requirements.",
     "Publish", "YES"},
    {"Do you want to return to the project and address these issues?",
     "This is the recommended choice if you are planning to publish an Accessible version of this course.", "Return",
     "OK"},
    {"Do you want to cancel publishing at this time?", "You can come back and address these issues at a later time.",
     "Cancel", "CANCEL"}};

QGroupBox* counts(const AccessIssueList& issues) {
    auto* frame = new QGroupBox("Identified Potential Accessibility Issues");
    auto* grid = new QGridLayout(frame);
    for (const AccessIssueKind kind : {MISSING_IMAGE_TEXT, SHORT_ACCESSIBLE_TEXT, MEDIA_WITHOUT_TEXT}) {
        const auto count = std::ranges::count(issues, kind, &AccessIssue::kind);
        auto* label = new ui::Label(Lines::line("There are ", count, kKinds[kind]));
        label->setEnabled(count > 0);
        auto* swatch = new QFrame;
        swatch->setFrameShape(QFrame::Box);
        swatch->setFixedSize(kSwatch);
        ui::setBackColour(swatch, garrIssueColours[kind]);
        grid->addWidget(label, kind, 0);
        grid->addWidget(swatch, kind, 1);
    }
    return frame;
}

class cvAccessResults : public ui::Dialog {
  public:
    explicit cvAccessResults(const AccessIssueList& issues)
        : Dialog("cvAccessResults", "Potential Accessibility Issues") {
        auto* column = new QVBoxLayout(this);
        column->addWidget(counts(issues));
        for (const Choice& choice : kChoices) {
            auto* frame = new QGroupBox(choice.question);
            column->addWidget(frame);
            auto* advice = new ui::Label(choice.advice);
            advice->setWordWrap(true);
            ui::setTextColour(advice, colourOf(Ink::Blue));
            auto* button = new QPushButton(choice.button);
            on(button, &QPushButton::clicked, "Command1_Click", [this, &choice] { finish(choice.tag); });
            auto* row = new QHBoxLayout(frame);
            row->addWidget(advice, 1);
            row->addWidget(button);
            if (choice.tag == std::string_view("OK")) button->setFocus();  // the recommended one
        }
    }
};

}  // namespace

AccessChoice showAccessResults(const AccessIssueList& issues) {
    cvAccessResults form(issues);
    if (modVorl::DisplayModal(form)) return AccessChoice::Return;
    return form.tag == "YES" ? AccessChoice::Publish : AccessChoice::Cancel;
}
