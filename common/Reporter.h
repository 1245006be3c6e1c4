// Errors end here: the edge of a module catches, reports once and returns its failure value.
#pragma once

#include <string>
#include <type_traits>
#include <utility>

namespace modVorl {

// Shows the warning box with the module's or form's name, the routine's, and the error's number and standard text.
void ReportError(const std::string& module, const std::string& routine, int number, const std::string& extra = "");
// The same for the exception that is being handled.
void ReportCurrent(const std::string& module, const std::string& routine);
// A plain warning with an OK button.
void ShowWarning(const std::string& prompt);

}  // namespace modVorl

// Runs a procedure's work; an error in it is reported, and `failure` comes back.
template <class Result, class Work>
Result reported(const char* module, const char* routine, Result failure, Work&& work) {
    try {
        return std::forward<Work>(work)();
    } catch (...) {
        modVorl::ReportCurrent(module, routine);
        return failure;
    }
}

template <class Work>
void reported(const char* module, const char* routine, Work&& work) {
    try {
        std::forward<Work>(work)();
    } catch (...) {
        modVorl::ReportCurrent(module, routine);
    }
}
