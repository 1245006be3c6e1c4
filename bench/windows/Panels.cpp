// The panels in a course of 5,000 pages, until the screen is drawn: selecting a page of the fullest templates, with
// usual texts and with the longest ones that a project file holds, and typing into the middle of such a text.
#include <QKeyEvent>

#include "bench/windows/InProgram.h"
#include "richtext/FernBox.h"
#include "tests/support/MadeProject.h"

namespace {

constexpr int kUsual = 500, kLongest = FieldWriter::kLongestText - 200;

// Paragraphs of three lines, with a bold word in each.
std::string richTextOf(std::size_t length) {
    RichText text;
    const richtext::Paragraph paragraph{
        {{u"Most accidents at work can be prevented when everybody knows the way to the "},
         {u"emergency exit", {.bold = true}},
         {u", keeps it free, and reports at once whatever looks unsafe to them."}}};
    text.paragraphs.clear();
    do text.paragraphs.push_back(paragraph);
    while (text.toRtf().size() + 200 < length);
    return text.toRtf();
}

int lastPageOf(const Project& project, int code) {
    int entry = project.arrPageIndex.upperBound();
    while (project.arrPageIndex[entry].TemplateType != code) --entry;
    return entry;
}

void select(cvMain& window, int entry) {
    emit window.findChild<CourseTree*>()->nodeClick(entry + 1);
    ui::letEventsRun();
}

std::vector<fernBox*> shownBoxes(cvMain& window) {
    std::vector<fernBox*> boxes;
    std::ranges::copy_if(window.findChildren<fernBox*>(), std::back_inserter(boxes), &QWidget::isVisible);
    return boxes;
}

// Every rich text of the page, on every tab.
int showFilled(cvMain& window, int code, int length) {
    const int entry = lastPageOf(window.open().project, code);
    select(window, entry);
    const std::string text = richTextOf(length);
    const auto fill = [&] { std::ranges::for_each(shownBoxes(window), [&](fernBox* box) { box->setTextRTF(text); }); };
    fill();
    for (ui::TabStrip* tabs : window.findChild<EditingArea*>()->findChildren<ui::TabStrip*>()) {
        for (int tab = tabs->count(); tab >= 1 && tabs->isVisible(); --tab) tabs->select(tab), fill();
    }
    return entry;
}

// With the making of the panel.
void selectFirstTime(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        cvMain& window = openWindow();
        state.ResumeTiming();
        select(window, lastPageOf(window.open().project, DRAGDROP));
        state.PauseTiming();
        closeWindow(window);
        state.ResumeTiming();
    }
}

void selectPage(benchmark::State& state) {
    cvMain& window = openWindow();
    const int entry = showFilled(window, state.range(0), state.range(1));
    const auto& index = window.open().project.arrPageIndex;
    const auto empty = std::ranges::find(index, state.range(0), &PageEntry::TemplateType) - index.begin();
    for (auto _ : state) {
        state.PauseTiming();
        select(window, empty);  // the panel's boxes have to get their scroll bars again
        select(window, 1);
        state.ResumeTiming();
        select(window, entry);
    }
    closeWindow(window);
}

void typeKey(benchmark::State& state) {
    cvMain& window = openWindow();
    showFilled(window, state.range(0), kLongest);
    fernBox& box = *shownBoxes(window).back();
    box.setSelStart(box.Text().size() / 2);
    bool typed = false;
    for (auto _ : state) {
        typed = !typed;
        QKeyEvent key(QEvent::KeyPress, typed ? Qt::Key_A : Qt::Key_Backspace, Qt::NoModifier, typed ? "a" : "");
        QCoreApplication::sendEvent(&box.box(), &key);
        ui::letEventsRun();
    }
    closeWindow(window);
}

BENCHMARK(selectFirstTime)->Unit(benchmark::kMillisecond)->Iterations(5);
BENCHMARK(selectPage)
    ->ArgNames({"template", "length"})
    ->ArgsProduct({{MCQ, TEXT, CLICKGRAPH, DRAGDROP, FLASH_TEXT, FILLGAP}, {kUsual, kLongest}})
    ->Unit(benchmark::kMillisecond);
BENCHMARK(typeKey)->ArgName("template")->Arg(MCQ)->Arg(DRAGDROP)->Arg(FLASH_TEXT)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int argc, char** argv) {
    runBenchmarks(argc, argv, madeProject(1, Version::d6, {.pages = 5000}));
}
