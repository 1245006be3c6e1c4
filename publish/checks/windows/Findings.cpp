#include "publish/checks/windows/Findings.h"

#include "platform/ui/Colours.h"
#include "platform/ui/Controls.h"
#include "platform/ui/TextBox.h"

namespace {

constexpr int kLines = 5;

void addFindings(QVBoxLayout& column, const std::string& heading, const std::string& lines, const char* otherwise,
                 Ink ink) {
    auto* box = new ui::TextArea;
    box->setReadOnly(true);
    box->setText(lines.empty() ? otherwise : lines.substr(0, lines.rfind("\r\n")));
    box->setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Ignored);
    box->setMinimumHeight(kLines * box->fontMetrics().lineSpacing());
    writeBold(*box, ink);
    auto* label = new ui::Label(heading);
    label->setField(box);
    column.addWidget(label);
    column.addWidget(box, 1);
}

}  // namespace

Long colourOf(Ink ink) {
    if (ink == Ink::Plain) return ui::kText;
    if (ui::isDarkDesktop()) return ink == Ink::Red ? 0x8A8AFF : ink == Ink::Green ? 0x80D880 : 0xFFB88A;
    return ink == Ink::Red ? 0x0000C8 : ink == Ink::Green ? 0x007000 : 0xC80000;
}

void writeBold(QWidget& widget, Ink ink) {
    QFont font = widget.font();
    font.setBold(true);
    widget.setFont(font);
    QPalette colours = widget.palette();
    for (const QPalette::ColorRole role : {QPalette::WindowText, QPalette::Text}) {
        colours.setColor(QPalette::Active, role, ui::colour(colourOf(ink)));
        colours.setColor(QPalette::Inactive, role, ui::colour(colourOf(ink)));
    }
    widget.setPalette(colours);
}

void addQuizSummary(QVBoxLayout& column, const QuizTexts& texts) {
    addFindings(column, "Summary Diagnostics", texts.summary, "<No Assessment in this Project>", Ink::Plain);
}

void addQuizIssues(QVBoxLayout& column, const QuizTexts& texts, const std::string& package) {
    addFindings(column, "Issues you MUST consider for a " + package + " Publish", texts.serious, "<No Issues>",
                Ink::Red);
    addFindings(column, "Other Issues to Consider", texts.other, "<No Issues>", Ink::Blue);
}
