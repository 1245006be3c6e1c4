// What a key costs in the rich-text control, with the change event and the host's reading of the text in it.
#include <benchmark/benchmark.h>

#include <QApplication>
#include <QKeyEvent>

#include "richtext/FernBox.h"

namespace {

// Paragraphs as designers write them: some bold words, a link in every fifth, some bullets.
std::string courseText(std::size_t bytes, int wordsInParagraph) {
    RichText text;
    text.paragraphs.clear();
    for (std::size_t length = 0; length < bytes; length += 7 * wordsInParagraph) {
        richtext::Paragraph paragraph;
        paragraph.bullet = text.paragraphs.size() % 4 == 0;
        for (int word = 0; word < wordsInParagraph; word += 10) {
            richtext::Format format;
            format.bold = word % 30 == 10;
            std::u16string words;
            for (int i = 0; i < 10; ++i) words += u"course ";
            paragraph.runs.push_back({words, format, {}});
        }
        if (text.paragraphs.size() % 5 == 0) paragraph.runs.push_back(richtext::link(u"report", u"report.pdf"));
        text.paragraphs.push_back(paragraph);
    }
    return text.toRtf();
}

void type(benchmark::State& state) {
    fernBox box;
    box.setEditor(true);
    box.resize(500, 400);
    box.show();
    box.setTextRTF(courseText(state.range(0), static_cast<int>(state.range(1))));
    QTextCursor cursor = box.box().textCursor();
    cursor.setPosition(box.box().document()->characterCount() / 3);
    box.box().setTextCursor(cursor);
    std::string record;
    QObject::connect(&box, &fernBox::change, [&] { record = box.TextRTF(); });
    QKeyEvent key(QEvent::KeyPress, Qt::Key_A, Qt::NoModifier, "a");
    for (auto _ : state) {
        QApplication::sendEvent(&box.box(), &key);
        QApplication::processEvents();
    }
    if (record.find('a') == std::string::npos) state.SkipWithError("the host got no text");
}
BENCHMARK(type)
    ->ArgNames({"bytes", "words"})
    ->Args({32'000, 40})
    ->Args({32'000, 400})
    ->Args({32'000, 2300})
    ->Unit(benchmark::kMillisecond);

}  // namespace

int main(int argc, char** argv) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
