// Replace All and the spell check, by the number of pages. A page has 200 words, of which 15 are hits.
#include <benchmark/benchmark.h>

#include <random>

#include "editor/words/find/Replacing.h"
#include "editor/words/spelling/CourseCheck.h"
#include "platform/Questions.h"
#include "platform/Text.h"

namespace {

constexpr int kWords = 200, kHits = 15, kWordsInParagraph = 40;

// Some thousand right words, as a course has them: what the dictionary knows of made ones.
const std::vector<std::u16string>& vocabulary() {
    static const std::vector<std::u16string> kKnown = [] {
        std::vector<std::u16string> words;
        spelling::Dictionary dictionary;
        const auto letters = [](const char* all) { return text::split(all, " "); };
        for (const std::string& start : letters("b bl br c ch cl cr d dr f fl g gr h l m p pl r s sh sp st t tr w"))
            for (const std::string& vowel : letters("a e i o u ea oo ai"))
                for (const std::string& end : letters("b ck d g l ll m mp n nd nt p r sh st t"))
                    for (const std::string& suffix : letters(" s ed ing er ers")) {
                        const std::string word = start + vowel + end + suffix;
                        if (dictionary.knows(word)) words.push_back(text::toUtf16(word));
                    }
        return words;
    }();
    return kKnown;
}

Project courseOf(int pages) {
    std::mt19937 dice(1);
    Project project;
    project.arrPageIndex.append({.Title = "Course"});
    for (int page = 0; page < pages; ++page) {
        if (page % 20 == 0) project.arrPageIndex.append({.Title = "Section", .Kind = SECTION_ENTRY});
        std::u16string words;
        for (int word = 1; word <= kWords; ++word) {
            words += word % (kWords / kHits) == 0 ? u"helmet" : vocabulary()[dice() % vocabulary().size()];
            words += word % kWordsInParagraph == 0 ? u".\n" : u" ";
        }
        RichText text = RichText::fromText(words);
        text.paragraphs.back().runs = {{u"See ", {.bold = true}}, richtext::link(u"the plan", u"helmet.pdf")};
        const int entry = project.arrPageIndex.append({.Title = "Page", .Kind = PAGE_ENTRY, .TemplateType = INTRO});
        project.arrINTRO.append({.iPageIndex = number::toInteger(entry), .stText = text.toRtf()});
    }
    return project;
}

struct Agreeing : questions::Asker {
    questions::Answer ask(const questions::Box& box) override {
        question = box.text;
        return questions::Answer::Yes;
    }
    std::string openFile(questions::FileDialog&) override { return {}; }
    std::string saveFile(questions::FileDialog&) override { return {}; }
    std::string pickFolder(const std::string&, const std::string&) override { return {}; }
    bool pickFont(const std::string&, FontSettings&) override { return false; }
    std::string question;
};

// With the copy that the dialog works on.
void replaceAll(benchmark::State& state) {
    const Project course = courseOf(static_cast<int>(state.range(0)));
    Agreeing user;
    questions::Asker* const former = questions::answeredBy(&user);
    for (auto _ : state) {
        Project copy = course;
        if (!EnteredCorrectly_SearchForText(copy, {u"helmet", u"hard hat"}))
            state.SkipWithError("nothing was replaced");
    }
    questions::answeredBy(former);
    state.SetLabel(user.question);
}

// With loading the dictionary.
void checkSpelling(benchmark::State& state) {
    Project course = courseOf(static_cast<int>(state.range(0)));
    Progress silent;
    for (auto _ : state) {
        spelling::Dictionary dictionary;
        Proofreader reader(dictionary);
        checkCourse(course, kSpellWalk, reader, silent, [&](TextCheck&, int) {
            state.SkipWithError("a word was found");
            return CheckedText{.goOn = false};
        });
    }
    state.SetLabel(std::to_string(vocabulary().size()) + " different words");
}

}  // namespace

BENCHMARK(replaceAll)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond);
BENCHMARK(checkSpelling)->Arg(1000)->Arg(5000)->Unit(benchmark::kMillisecond);
BENCHMARK_MAIN();
