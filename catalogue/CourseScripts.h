// The script files of a course that the program knows by number, counted from 1. There are more: pages name most of
// theirs themselves, and each published.txt of runtime/ lists what ships.
#pragma once

#include <array>
#include <string_view>

enum CourseScript {
    CLICKABLEGRAPHIC_JS = 1,
    COOKIE_JS,
    DRAGANDDROPCOLUMNS_JS,
    DRAGANDDROPORDER_JS,
    HOTTEXT_JS,
    SCORM_JS,
    MULTIPLECHOICE_JS,
    OPENINPUT_JS,
    OPENINPUTFEEDBACK_JS,
    SELECTFROMLIST_JS,
    FLASH_JS,
    VIDEO_JS,
    GLOSSARY_JS,
    QUIZ_JS,
    STYLESWITCHER_JS,
    MENU_JS,
    SLIDERMAN_JS
};

inline constexpr std::array<std::string_view, 18> garrScriptTable{"",
                                                                  "cv_clickablegraphic.js",
                                                                  "cv_cookie.js",
                                                                  "cv_draganddropcolumns.js",
                                                                  "cv_draganddroporder.js",
                                                                  "cv_hottext.js",
                                                                  "cv_scorm.js",
                                                                  "cv_multiplechoicewithfeedback.js",
                                                                  "cv_openinput.js",
                                                                  "cv_openinputfeedback.js",
                                                                  "cv_selectfromlistwithfeedback.js",
                                                                  "cv_flash.js",
                                                                  "cv_video.js",
                                                                  "cv_glossary.js",
                                                                  "cv_quiz.js",
                                                                  "cv_styleswitcher.js",
                                                                  "cv_menu.js",
                                                                  "cv_sliderman.js"};
