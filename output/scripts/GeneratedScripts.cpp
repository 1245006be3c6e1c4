#include "output/scripts/GeneratedScripts.h"

#include "catalogue/CourseScripts.h"
#include "document/Project.h"
#include "output/scripts/ScriptTexts.h"
#include "platform/Text.h"

namespace modJS {
namespace {

std::string scriptText(int number, const std::string& folder, const ProjectHeader& header) {
    switch (number) {
        case DRAGANDDROPCOLUMNS_JS:
            return jsPopulate_draganddropcolumns(folder);
        case DRAGANDDROPORDER_JS:
            return jsPopulate_draganddroporder(folder);
        case OPENINPUT_JS:
            return jsPopulate_openinput(header.stCookieExtra);
        case OPENINPUTFEEDBACK_JS:
            return jsPopulate_openInputFeedback(header.stCookieExtra);
        case VIDEO_JS:
            return jsPopulate_video();
        default:
            return {};
    }
}

}  // namespace

std::string scriptHead(std::string_view version, std::string_view details, std::string_view changes) {
    const std::string frame = std::string(71, '/') + "\n";
    const std::string head =
        "// Corvane Ltd\n//\n// Project Name : Brisa Version @version@\n//\n// File Description: \n//      \n"
        "// Details: @details@\n//\n// Created by: Corvane Ltd\n// Date:   09 January 2008 \n";
    return frame +
           text::replaceAll(text::replaceAll(head, "@version@", version), "@details@", details).append(changes) + frame;
}

Lines jsPopulate_CreateFile(int number, const std::string& folder, const ProjectHeader& header) {
    Lines lines;
    lines.addText(scriptText(number, folder, header));
    return lines;
}

}  // namespace modJS
