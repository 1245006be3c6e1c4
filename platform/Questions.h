// What the program asks its user: message boxes and the common dialogs. The windows answer with real ones, a test with
// a script, and nothing else of the program knows which.
#pragma once

#include <string>

#include "platform/FontSettings.h"

namespace questions {

enum class Buttons { Ok, OkCancel, YesNo, YesNoCancel };
enum class Icon { None, Information, Warning, Error };
enum class Answer { Ok, Yes, No, Cancel };

struct Box {
    std::string text;  // lines are split by CR, LF or CR LF
    std::string title;
    Buttons buttons = Buttons::Ok;
    Icon icon = Icon::None;
    bool noIsDefault = false;  // what Enter answers
};

// The file dialog keeps its values between uses. Cancel leaves fileName and fileTitle as they were.
struct FileDialog {
    std::string title;
    std::string filter;  // "text|patterns|text|patterns", patterns parted by ";"
    int filterIndex = 1;
    std::string folder;
    std::string defaultExtension;
    std::string fileName;   // the full program path
    std::string fileTitle;  // the name alone
};

class Asker {
  public:
    virtual ~Asker() = default;
    // Closing a box counts as Cancel, in a box without Cancel as No.
    virtual Answer ask(const Box& box) = 0;
    // The picked file, "" after Cancel. Saving asks before it names an existing file.
    virtual std::string openFile(FileDialog& dialog) = 0;
    virtual std::string saveFile(FileDialog& dialog) = 0;
    // The picked folder without a closing backslash (but for a root), "" after Cancel.
    virtual std::string pickFolder(const std::string& title, const std::string& start) = 0;
    // False after Cancel, and the font is as it was.
    virtual bool pickFont(const std::string& title, FontSettings& font) = 0;
};

// Whoever answers from now on; the former one comes back as the result. Until one is set, boxes go to the standard
// error stream and every answer is Cancel.
Asker* answeredBy(Asker* asker);
Asker& asker();

Answer ask(const Box& box);
// The plain box: a text, a title, an OK button.
void tell(const std::string& text, const std::string& title = "");
bool confirm(const std::string& text, const std::string& title);
// The same before work is thrown away: a hasty Enter means No.
bool confirmLoss(const std::string& text, const std::string& title);

}  // namespace questions
