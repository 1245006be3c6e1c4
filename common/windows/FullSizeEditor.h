// The dialog that edits one rich text in a large box with a toolbar.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/ui/WritingDialog.h"
#include "richtext/FernBox.h"

class cvRTF_FullSize : public ui::WritingDialog {
  public:
    // With the project's folder of included files, where "Follow Link" looks for them.
    explicit cvRTF_FullSize(const std::string& includedFiles);

    bool pub_bMissingWords = false;  // offers the button "Missing Word"
    bool pub_bSmall = false;         // opens low, whatever height is remembered
    fernBox fernRTF_Full;

    // Shows a copy of the text; after OK the box holds the result. Remembers the size that the user leaves.
    bool edit(const std::string& richText, int caret = 0);
    // The same for the text of a small box, which gets the result as an edit that can be undone, and the caret.
    bool edit(fernBox& small);
    // The full paths of the files that were linked as included ones, in the order of linking.
    const std::vector<std::string>& getLLinks() const { return arrLLinks; }

  private:
    void onLoad() override;

    QPushButton* missingWord_;
    std::vector<std::string> arrLLinks;
};

// `open` runs at a double click on the small box, at F2 in it, and from its menu.
void offerFullSize(fernBox& small, const char* form, const std::function<void()>& open);

// Edits the text of a small box, and brings the files that were linked meanwhile into the folder `includedFiles`.
using Include = void (*)(const std::string& fullPath, const std::string& folder);
void editInFullSize(fernBox& small, const std::string& includedFiles, bool missingWords, Include include);

// Puts the marks of a missing word around the selection; those within it go. Part of a missing word is marked already.
void doMissingWords(fernBox& box);

namespace modPage_new {

// Edits the text of a dialog's box in full size. `includedFiles` is the project's folder for the files linked there.
void gDoRTF_EditDisplay(fernBox& box, const std::string& includedFiles);

}  // namespace modPage_new
