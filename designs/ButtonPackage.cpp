#include "designs/ButtonPackage.h"

#include "designs/Packages.h"

namespace modVersion6 {

int gSwapButtons_Check(const std::string& package) {
    const MissingFiles missing = missingFiles(PackageKind::Buttons, package);
    return (missing.optional.empty() ? 0 : kOptionalMissing) | (missing.required.empty() ? 0 : kRequiredMissing);
}

std::optional<int> gSwapButtons(const std::string& target, const std::string& package) {
    const int result = (gSwapButtons_Check(target) & kRequiredMissing ? kTargetIncomplete : 0) |
                       (gSwapButtons_Check(package) & kRequiredMissing);
    if (result & kRequiredMissing || swapPackage(PackageKind::Buttons, target, package)) return result;
    return std::nullopt;
}

}  // namespace modVersion6
