// What a designer may do to the sample course: update its questions, embed other sites, add sounds.
#pragma once

#include <array>
#include <map>

#include "document/PageIndex.h"
#include "document/PageLists.h"
#include "document/Structure.h"
#include "document/pages/PageItems.h"
#include "platform/files/Files.h"
#include "tests/support/SampleCourse.h"

// The tests play the other site, under "/elsewhere/".
inline constexpr std::array kEmbedCodes{R"(<iframe title="Notice" src="/elsewhere/notice.htm"></iframe>)",
                                        R"(<script src="/elsewhere/player.js"></script>)",
                                        R"(<script>window.onload = function () {};</script>)",
                                        R"(<link rel="stylesheet" href="/elsewhere/form.css"><form></form>)"};

// Only so many questions of the quiz, from its start, count to the score.
inline void shortenQuiz(Project& project, int count) {
    for (Integer* const counts : {&project.arrMCQ[1].bCountsToScore, &project.arrSELECTLIST[1].bCountsToScore,
                                  &project.arrDRAGDROP[1].bCountsToScore, &project.arrSINGLECOL[1].bCountsToScore,
                                  &project.arrFILLGAP[1].bCountsToScore}) {
        *counts = flag(count-- > 0);
    }
}

// Scored questions take the places of so many pages of the first section, from its start.
inline void askEarlier(Project& project, int count) {
    constexpr int kFirstPage = 2;
    for (int entry = kFirstPage; entry < kFirstPage + count; ++entry) {
        project.arrPageIndex[entry].TemplateType = MCQ;
        const int owner = project.arrMCQ.append(MCQRecord(project.arrMCQ[1]));
        project.arrMCQ[owner].iPageIndex = number::toInteger(entry);
        project.arrMCQ[owner].bCountsToScore = kTrue;
        for (const MCQItemRecord& answer : items::of(project.arrMCQItems, 1)) {
            items::insert(project.arrMCQItems, answer, owner, items::orderOf(answer));
        }
    }
}

// What may happen to a course that learners have begun: to the first question of the quiz, or to the quiz itself.
inline const std::map<std::string, void (*)(SampleCourse&)> kUpdates{
    {"reworded",
     [](SampleCourse& sample) { sample.project.arrMCQ[1].stText = asRichText("What do you do at first?"); }},
    {"corrected",
     [](SampleCourse& sample) {
         auto& answers = sample.project.arrMCQItems;
         std::swap(answers[1].bCorrect, answers[3].bCorrect);
     }},
    {"replaced",
     [](SampleCourse& sample) {
         sample.project.arrMCQ[1].stText = asRichText("Where is the first aid box?");
         for (MCQItemRecord& answer : sample.project.arrMCQItems) answer.stText = "Behind door " + answer.stText;
     }},
    {"added",
     [](SampleCourse& sample) {
         copyEntry(sample.project, sample.entryOf(MCQ), "");
         const int added = pasteClipboard(sample.project, sample.entryOf(MCQ), Place::Before).selected;
         sample.project.arrPageIndex[added].Title = "Before you start";
         sample.project.arrMCQ[findInMain(sample.project, added)].stText = asRichText("Are you awake?");
     }},
    {"deleted", [](SampleCourse& sample) { deleteEntry(sample.project, sample.entryOf(MCQ)); }},
    {"moved",
     [](SampleCourse& sample) {
         copyEntry(sample.project, sample.entryOf(MCQ), "");
         deleteEntry(sample.project, sample.entryOf(MCQ));
         pasteClipboard(sample.project, sample.entryOf(FILLGAP), Place::After);
     }},
    {"sectionMoved", [](SampleCourse& sample) {
         const int section = sample.entryOf(MCQ) - 1;
         copyEntry(sample.project, section, "");
         deleteEntry(sample.project, section);
         pasteClipboard(sample.project, 1, Place::Before);
     }}};

// Each page gets a file of its own, "<its title> <signs that an address must escape>.mp3".
inline void giveEveryPageASound(Project& project, const ProjectFolders& folders) {
    const auto give = [&](std::string& sound, int entry) {
        sound = project.arrPageIndex[entry].Title + " caf\xE9 it's Q&A #1 100%.mp3";
        files::copyFile(folders.ImagesUser + "talk.mp3", folders.ImagesUser + sound, files::Existing::Keep).orThrow();
    };
    forEachList(project, [&](auto& records) {
        for (auto& record : records) {
            if constexpr (requires { record.stAudio; }) give(record.stAudio, record.iPageIndex);
        }
    });
    give(project.arrFLASH[1].stText3, project.arrFLASH[1].iPageIndex);
}

// No right answer has a feedback, and no other of the multiple choice.
inline void leaveResponsesBlank(Project& project) {
    for (MCQItemRecord& answer : project.arrMCQItems) answer.stFeedback.clear();
    for (std::string* const feedback :
         {&project.arrSELECTLIST[1].stFeedbackCorrect, &project.arrDRAGDROP[1].stFeedbackCorrect,
          &project.arrSINGLECOL[1].stFeedbackCorrect, &project.arrFILLGAP[1].stFeedbackCorrect}) {
        feedback->clear();
    }
}

// The questions with choices ask for an opinion.
inline void unmarkAnswers(Project& project) {
    for (MCQItemRecord& answer : project.arrMCQItems) answer.bCorrect = kFalse;
    for (SELECTLISTItemRecord& option : project.arrSELECTLISTItems) option.bCorrect = kFalse;
}

// Each question has things that read alike, of which the learner cannot know the designer's order.
inline void askForLookAlikes(Project& project) {
    project.arrMCQItems[1].stText = project.arrMCQItems[3].stText = "Water";
    project.arrSELECTLISTItems[1].stText = project.arrSELECTLISTItems[3].stText = "Water";
    project.arrDRAGDROPItems = {{.iOwner = 1, .iItemNo = 1, .stText = "Water", .iColumn = 2},
                                {.iOwner = 1, .iItemNo = 2, .stText = "Water", .iColumn = 1},
                                {.iOwner = 1, .iItemNo = 3, .iColumn = 2, .Image = {"helmet.png", "Old helmet"}},
                                {.iOwner = 1, .iItemNo = 4, .iColumn = 1, .Image = {"helmet.png", "New helmet"}}};
    project.arrSINGLECOLItems = {{.iOwner = 1, .iOrder = 1, .stText = "Dog", .stTarget = "Mammal"},
                                 {.iOwner = 1, .iOrder = 2, .stText = "Cat", .stTarget = "Mammal"},
                                 {.iOwner = 1, .iOrder = 3, .stText = "Eagle", .stTarget = "Bird"}};
    project.arrFILLGAP[1].stGapText = asRichText("A __hard hat__ on its hook, a __hard\xA0hat__ on your head.");
}
