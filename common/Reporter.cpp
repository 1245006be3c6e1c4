#include "common/Reporter.h"

#include <new>

#include "common/FileWarnings.h"
#include "platform/Errors.h"
#include "platform/Questions.h"
#include "platform/Text.h"

namespace modVorl {

void ReportError(const std::string& module, const std::string& routine, int number, const std::string& extra) {
    std::string report = "Form: " + module + "\rRoutine: " + routine + "\rError " + std::to_string(number);
    if (number >= 4000) {
        report += "\rdbError " + errors::message(number);
    } else {
        report += ": " + errors::message(number);
        if (!text::isBlank(extra)) report += "\rAlso: " + extra;
    }
    FileWarnings::tell(report);
}

void ReportCurrent(const std::string& module, const std::string& routine) {
    try {
        throw;
    } catch (const RuntimeError& error) {
        // A text of its own says more than the number's standard text, so it is shown too.
        const bool ownText = error.what() != errors::message(error.number());
        ReportError(module, routine, error.number(), ownText ? error.what() : "");
    } catch (const std::bad_alloc&) {
        ReportError(module, routine, errors::kOutOfMemory);
    } catch (const std::exception& error) {
        ReportError(module, routine, errors::kOwnText, error.what());
    } catch (...) {
        ReportError(module, routine, errors::kOwnText);
    }
}

void ShowWarning(const std::string& prompt) {
    questions::tell(prompt, "Warning");
}

}  // namespace modVorl
