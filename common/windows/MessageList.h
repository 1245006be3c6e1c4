// A list of findings, such as missing files, that the user reads or decides on.
#pragma once

#include <string>
#include <vector>

#include "platform/ui/Controls.h"
#include "platform/ui/Form.h"
#include "platform/ui/TextBox.h"

class cvMessages : public ui::Dialog {
  public:
    // With pub_bButtons, OK confirms and Cancel stands beside it; else OK only closes the dialog.
    cvMessages(std::string_view caption, bool pub_bButtons);

    // Nothing calls it.
    void EnableCancel(bool enabled);

    ui::Label Label1;    // the heading
    ui::TextArea Text1;  // one finding a line
};

namespace modMain {

// Shows the findings; true when the user confirms.
bool checkResources_ShowFailures(const std::vector<std::string>& findings, const std::string& caption,
                                 const std::string& label, bool showButtons);

}  // namespace modMain
