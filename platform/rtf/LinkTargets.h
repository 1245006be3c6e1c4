// What the target of a link means to a browser.
#pragma once

#include <string>
#include <string_view>

namespace richtext {

// Whether a link of another program's text can be one of ours: not a script, nor a place in that text's own document.
bool isUsableTarget(std::u16string_view target);
// Such a target with the "http://" that "www.example.com" lacks: without it, a course would look for a file.
std::u16string wholeAddress(std::u16string target);

// An included file is linked by its bare name; all other targets are paths and addresses.
bool isIncludedFile(std::string_view target);
// A drive or network path.
bool isFilePath(std::string_view target);
// Whether a drive or network path leads to something on this machine. Any other is one of the learners' machines, also
// on a drive that we have too.
bool isHere(const std::string& path);
// The name of an included file as a program path holds it; "" for any other target.
std::string includedFile(std::u16string_view target);

// The "file:" address of a program path, or of a path that only other machines have: "S:\plan.pdf",
// "\\server\plan.pdf".
std::string fileUrl(std::string_view path);
// The same for a path of other machines whatever its drive, also one that is a drive of ours.
std::string foreignFileUrl(std::string_view path);

}  // namespace richtext
