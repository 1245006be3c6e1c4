// The spell check without its windows, with the machine's real dictionary.
#include <gmock/gmock.h>

#include "editor/words/spelling/CourseCheck.h"
#include "tests/editor/words/spelling/WithoutDictionary.h"
#include "tests/support/ClosedPath.h"
#include "tests/support/RichTexts.h"
#include "tests/support/SampleCourse.h"
#include "tests/support/ScriptedQuestions.h"
#include "tests/support/TemporaryPlaces.h"

using richtext::link;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Spelling : public InPlaces {
  protected:
    static std::vector<std::string> found(const RichText& text) {
        Proofreader restarted;
        EXPECT_TRUE(restarted.open());
        std::vector<std::string> words;
        for (const spelling::Word& word : restarted.misspelt(text)) {
            EXPECT_EQ(text.text().substr(word.start, word.text.size()), word.text);
            words.push_back(text::fromUtf16(word.text));
        }
        return words;
    }
    static std::vector<std::string> found(std::u16string_view text) { return found(RichText::fromText(text)); }

    void walk(const AskAboutText& ask, Progress&& progress = {}) {
        checkCourse(project, kSpellWalk, reader, progress, ask);
    }
    void writeUserWords(std::string_view content) {
        std::filesystem::create_directories(places.machine("home/.config"));
        files::write(spelling::userWordsFile(), content).orThrow();
    }

    const SampleCourse sample{" teh"};
    Project project = sample.project;
    Proofreader reader;
    ScriptedQuestions user;
};

CheckedText correctToThe(TextCheck& check, int) {
    while (!check.atEnd()) check.change(u"the");
    return {.store = true};
}

}  // namespace

TEST_F(Spelling, PassesRightWordsAndWhatIsNoLanguage) {
    for (const std::u16string_view text : {u"colour",
                                           u"organise",
                                           u"don’t",
                                           u"learners'",
                                           u"'quoted'",
                                           u"café",
                                           u"e.g.,",
                                           u"etc.",
                                           u"first-aid",
                                           u"'Wi-Fi'",
                                           u"avant\u2011garde",
                                           u"21st",
                                           u"H2O",
                                           u"__knees__",
                                           u"www.exmple.com",
                                           u"(plan.pdf)",
                                           u"MY-PLANN.PDF",
                                           u"<br>",
                                           u"http://",
                                           u"jo@exmple.org",
                                           u"S:\\shrd\\plns",
                                           u"<a href=\"x\" trget=y>here</a>",
                                           u"a&nbsp;cat&#xA0;",
                                           u"Ελλάδα 5 µm",
                                           u"cafe\u0301",
                                           u"",
                                           u"<",
                                           u"&"}) {
        EXPECT_THAT(found(text), IsEmpty()) << text::fromUtf16(text);
    }
}

TEST_F(Spelling, FindsWrongWords) {
    const std::pair<std::u16string_view, const char*> cases[] = {
        {u"color", "color"},     {u"RECIEVE", "RECIEVE"},     {u"well-knwon", "knwon"},
        {u"__kneez__", "kneez"}, {u"We recieve.", "recieve"}, {u"We recieve.Then", "recieve"},
        {u"<b>teh</b>", "teh"},  {u"1 < teh > 0", "teh"},     {u"one\r\nR&teh two", "teh"},
        {u"so...teh", "teh"},    {u"dosn't", "dosn't"}};
    for (const auto& [text, word] : cases) EXPECT_THAT(found(text), ElementsAre(word));
    EXPECT_EQ(reader.suggestions(u"recieve").at(0), u"receive");
}

TEST_F(Spelling, ChecksCaptionsButNoTargetAndNoWordThatLeavesItsLink) {
    RichText text;
    text.paragraphs = {{{link(u"teh plann", u"plann wrng"),
                         {u" re"},
                         link(u"cieve", u"a"),
                         {u" "},
                         link(u"learn", u"b"),
                         {u"ers co"},
                         {u"lor", {.bold = true}}}}};
    EXPECT_THAT(found(text), ElementsAre("teh", "plann", "color"));

    TextCheck check(text.toRtf(), TextKind::Rich, reader);
    for (const auto* word : {u"", u"plan", u"colour"}) check.change(word);
    EXPECT_EQ(richtext::shown(RichText::fromRtf(check.text().stored())),
              "< plan|plann wrng> re<cieve|a> <learn|b>ers colour");
}

TEST_F(Spelling, DecisionsForAllHoldInLaterTexts) {
    TextCheck first("teh zzq qqz teh zzq qqz", TextKind::Plain, reader);
    first.changeAll(u"the");
    first.ignoreAll();
    first.ignore();
    EXPECT_EQ(first.word(), u"qqz");
    first.change(u"");
    EXPECT_EQ(first.text().stored(), "the zzq qqz the zzq ");

    const TextCheck later("Zzq teh", TextKind::Plain, reader);
    EXPECT_TRUE(later.atEnd());
    EXPECT_EQ(later.text().stored(), "Zzq the");
    EXPECT_THAT(found(u"zzq"), ElementsAre("zzq"));

    TextCheck whole(asRichText("qqz"), TextKind::Rich, reader);
    whole.change(u"");
    EXPECT_EQ(whole.text().stored(), "");
}

TEST_F(Spelling, APlainTextGetsNoWordThatItCannotHold) {
    TextCheck rich(asRichText("Poznam"), TextKind::Rich, reader);
    ASSERT_THAT(rich.suggestions(), testing::Contains(u"Poznań"));
    rich.changeAll(u"Poznań");
    EXPECT_EQ(RichText::fromRtf(rich.text().stored()).text(), u"Poznań");

    const TextCheck plain("Poznam", TextKind::Plain, reader);
    ASSERT_FALSE(plain.atEnd());
    EXPECT_THAT(plain.suggestions(), testing::Not(testing::Contains(u"Poznań")));
}

TEST_F(Spelling, AddedWordsPassAfterARestart) {
    ASSERT_TRUE(reader.open());
    EXPECT_FALSE(files::exists(spelling::userWordsFile()));
    reader.add(u"zzqé");
    EXPECT_EQ(files::read("C:\\.config\\userdic.tlx"), "zzq\xC3\xA9\n");
    EXPECT_THAT(found(u"zzqé Zzqé ZZQÉ"), IsEmpty());

    writeUserWords("\xEF\xBB\xBFqqz\r\nZzq's");  // by hand, meanwhile
    reader.add(u"qzq");
    EXPECT_THAT(found(u"qqz Zzq’s qzq zzq's"), ElementsAre("zzq's"));
}

TEST_F(Spelling, UserWordsThatCannotBeReadOrWrittenGiveOneWarning) {
    const std::tuple<const char*, mode_t, const char*> cases[] = {
        {"home/.config/userdic.tlx", 0200, "could not be read"}, {"home/.config", 0500, "could not be saved"}};
    for (const auto& [path, mode, warning] : cases) {
        writeUserWords("mine\n");
        {
            const ClosedPath closed(places.machine(path), mode);
            user.expect(warning);
            Proofreader hindered;
            ASSERT_TRUE(hindered.open());
            TextCheck check("zzq qqz zzq", TextKind::Plain, hindered);
            check.add();
            check.add();
            EXPECT_TRUE(check.atEnd());
        }
        EXPECT_EQ(files::read(spelling::userWordsFile()), "mine\n");
    }
}

TEST_F(Spelling, AMissingDictionaryIsNamed) {
    const WithoutDictionary none;
    user.expect("hunspell-en-gb");
    EXPECT_FALSE(reader.open());
}

TEST_F(Spelling, TheSampleCourseHasNothingToAsk) {
    project = SampleCourse().project;
    walk([](TextCheck& check, int) {
        ADD_FAILURE() << text::fromUtf16(check.word());
        return CheckedText();
    });
    EXPECT_TRUE(project == SampleCourse().project);
}

TEST_F(Spelling, ChangeAllCorrectsTheRestOfTheCourseUnasked) {
    int asked = 0;
    walk([&](TextCheck& check, int) {
        ++asked;
        check.changeAll(u"the");
        return CheckedText{.store = true};
    });
    EXPECT_EQ(asked, 1);
    Project stepwise = std::exchange(project, sample.project);
    reader.standingChanges.clear();
    walk(correctToThe);
    EXPECT_TRUE(project == stepwise);
}

TEST_F(Spelling, HaltingOrAnErrorKeepsTheCorrections) {
    struct Halting : Progress {
        void step() override { halted = true; }
        bool stopped() const override { return halted; }
        bool halted = false;
    };
    struct Failing : Progress {
        void step() override { throw RuntimeError(errors::kOutOfMemory); }
    };
    walk(correctToThe, Halting());
    const Project halted = std::exchange(project, sample.project);
    EXPECT_EQ(halted.arrPageIndex[0].Title, "Safe at Work the");
    EXPECT_EQ(halted.arrPageIndex[1], sample.project.arrPageIndex[1]);

    user.expect("SpellCheckProject");
    walk(correctToThe, Failing());
    EXPECT_TRUE(project == halted);
}

TEST_F(Spelling, LeavesATextThatWouldOutgrowTheFile) {
    const std::string full = std::string(FieldWriter::kLongestText - 4, ' ') + "teh.";
    project.recProject.stFrontTitle = full;
    user.expect("The front page");
    walk([](TextCheck& check, int) {
        check.changeAll(u"then");
        return CheckedText{.store = true};
    });
    EXPECT_EQ(project.recProject.stFrontTitle, full);
    EXPECT_EQ(project.arrPageIndex[1].Title, "Unit 1: Basics then");
}

TEST_F(Spelling, TheCaptionTellsWhereTheTextStands) {
    EXPECT_EQ(spellCaption(project, 0), "Spell Checker (Project Title)");
    EXPECT_EQ(spellCaption(project, 1), "Spell Checker");
    EXPECT_EQ(spellCaption(project, sample.entryOf(YOUTUBE)), "Spell Checker (Section 2 Page 3)");
}
