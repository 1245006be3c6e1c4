#include "publish/bank/BankEdits.h"

#include <algorithm>

#include "common/FileServices.h"
#include "common/Reporter.h"
#include "platform/Questions.h"
#include "platform/Text.h"
#include "publish/package/Publishing.h"

namespace modAssessment {
namespace {

constexpr int kEnoughQuestions = 5;

template <class List>
List entriesOf(const List& all, int owner) {
    List own;
    for (const auto& entry : all) {
        if (entry.Owner == owner) own.append(entry);
    }
    return own;
}

template <class List>
List withOthers(List own, const List& all, int owner) {
    for (const auto& entry : all) {
        if (entry.Owner != owner) own.append(entry);
    }
    return own;
}

template <class List>
List withoutQuestion(const List& all, int number) {
    List rest = withOthers({}, all, number);
    for (auto& entry : rest) {
        if (entry.Owner > number) --entry.Owner;
    }
    return rest;
}

bool confirmFew(int count) {
    return questions::confirm(std::to_string(count) +
                                  " is a very small number of questions for an assessment.\n\n"
                                  "Are you sure you want to Export?",
                              "Confirm Selection");
}

// False after a failure, which is told. Without a publish folder there is nothing to make.
bool DoTheExport_GetDestDetails(const std::string& publishFolder) {
    if (publishFolder.empty()) return true;
    const std::string folder = files::joined(publishFolder, modPublish::todaysFolder());
    return modSetup::FolderExists(folder) || modSetup::CreateFolder(folder, "Could not create folder at");
}

}  // namespace

Draft draftOf(const Bank& bank, int number) {
    return {number, bank.garrAssessQuestions[number], entriesOf(bank.garrAssessOptions, number),
            entriesOf(bank.garrAssessWords, number)};
}

int putQuestion(Bank& bank, Draft draft) {
    const int number = draft.number == 0 ? bank.garrAssessQuestions.append() : draft.number;
    draft.question.Text = text::trim(draft.question.Text);
    bank.garrAssessQuestions[number] = draft.question;
    gReAssign_AssessmentsA1(bank.garrAssessOptions,
                            withOthers(draft.garrAssessEditOptions, bank.garrAssessOptions, number), number);
    gReAssign_AssessmentsA2(bank.garrAssessWords, withOthers(draft.garrAssessEditWords, bank.garrAssessWords, number),
                            number);
    return number;
}

void DoTheRemove(Bank& bank, int number) {
    Bank rest{bank.garrAssessQuestions, withoutQuestion(bank.garrAssessOptions, number),
              withoutQuestion(bank.garrAssessWords, number)};
    rest.garrAssessQuestions.remove(number);
    gReAssign_Assessments(bank, rest);
}

void insertOption(Options& options, int place, int owner) {
    if (options.count() < kMostOptions) options.insert(place, {.Owner = owner});
}

void removeOption(Options& options, int place) {
    options.count() == 1 ? options[place].Text.clear() : options.remove(place);
}

int liveQuestions(const Bank& bank) {
    const Questions& all = bank.garrAssessQuestions;
    return static_cast<int>(std::count_if(all.begin(), all.end(), [](const auto& question) { return question.Live; }));
}

void DoExport(const Bank& bank, const std::string& publishFolder) {
    if (bank.garrAssessQuestions.empty()) return modVorl::ShowWarning("Nothing available.");
    const int count = liveQuestions(bank);
    if (count == 0) return modVorl::ShowWarning("Nothing selected.");
    if (count < kEnoughQuestions && !confirmFew(count)) return;
    if (DoTheExport_GetDestDetails(publishFolder)) questions::tell(files::shown(publishFolder), "EXPORT");
}

}  // namespace modAssessment
