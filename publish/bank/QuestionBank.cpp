#include "publish/bank/QuestionBank.h"

namespace modAssessment {
namespace {

bool countsAsEmpty(const Options& options) {
    return options.empty() || (options.count() == 1 && options[1].Text.empty());
}

template <class List>
List ownedBy(List list, int owner) {
    for (auto& entry : list) {
        if (entry.Owner == 0 && owner >= 0) entry.Owner = owner;
    }
    return list;
}

}  // namespace

std::string gAssessment_DisplayType(int type) {
    static const Records<const char*> kTypes = {"Multiple Choice", "Select from List", "True or False", "Missing Word"};
    return kTypes.has(type) ? kTypes[type] : "<Not Known>";
}

void gReAssign_Assessments(Bank& to, const Bank& from) {
    gReAssign_AssessmentsQ(to.garrAssessQuestions, from.garrAssessQuestions);
    gReAssign_AssessmentsA1(to.garrAssessOptions, from.garrAssessOptions, kKeepOwners);
    gReAssign_AssessmentsA2(to.garrAssessWords, from.garrAssessWords, kKeepOwners);
}

void gReAssign_AssessmentsQ(Questions& to, const Questions& from) {
    to = from;
}

void gReAssign_AssessmentsA1(Options& to, const Options& from, int owner) {
    to = countsAsEmpty(from) ? Options() : ownedBy(from, owner);
}

void gReAssign_AssessmentsA2(Words& to, const Words& from, int owner) {
    to = ownedBy(from, owner);
}

bool gCompare_Assessments(const Bank& a, const Bank& b) {
    return gCompare_AssessmentsQ(a.garrAssessQuestions, b.garrAssessQuestions) ||
           gCompare_AssessmentsA1(a.garrAssessOptions, b.garrAssessOptions) ||
           gCompare_AssessmentsA2(a.garrAssessWords, b.garrAssessWords);
}

bool gCompare_AssessmentsQ(const Questions& a, const Questions& b) {
    return a != b;
}

bool gCompare_AssessmentsA1(const Options& a, const Options& b) {
    return countsAsEmpty(a) ? b.count() > 1 : a != b;
}

bool gCompare_AssessmentsA2(const Words& a, const Words& b) {
    return a != b;
}

}  // namespace modAssessment
