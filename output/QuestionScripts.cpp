#include "output/QuestionScripts.h"

#include "platform/Text.h"

void modPage_QUIZRESULTS::gWriteHTML_WriteOutQuizText(Lines& lines, const NavButtonFlags& flags, int question) {
    lines.add("var bHide_Menu = false;");
    lines.add("var bHide_Back = ", flags.bHideBack ? "true;" : "false;");
    lines.add("var bHide_Forward = ", flags.bHideForward ? "true;" : "false;");
    lines.add("iPage=", question, ";");
}

namespace modPage_new {

void gWriteHTML_WriteOutQuizText(Lines& lines, const NavButtonFlags& flags, int question) {
    const auto written = [](bool flag) { return flag ? "true," : "false,"; };
    lines.add("var bHide_Menu=", written(flags.bHideMenu), "bHide_Back=", written(flags.bHideBack),
              "bHide_Forward=", written(flags.bHideForward), "iPage=", question, ";");
}

std::string new_encode_answer(std::string_view answer) {
    if (text::isBlank(answer)) return {};
    std::vector<std::string> codes;
    for (const unsigned char character : answer) codes.push_back(std::to_string(character));
    return text::join(codes, " ");
}

}  // namespace modPage_new
