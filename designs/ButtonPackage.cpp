#include "designs/ButtonPackage.h"

#include <algorithm>

#include "catalogue/DesignFiles.h"
#include "common/FileServices.h"
#include "common/FileWarnings.h"

namespace {

// Calls `visit` with each file name of a design, and whether a package may lack it.
template <class Visit>
void forEachButton(Visit visit) {
    for (const DesignFileEntry& entry : garrDesignFiles) {
        visit(std::string(entry.stFile), entry.bOptional);
        if (entry.bRollover) visit(modThemes::gThemes_Designs_Check_Rollover(entry), entry.bOptional);
    }
}

}  // namespace

std::vector<std::string> buttonFilesIn(const std::string& package) {
    std::vector<std::string> names = {"buttons.ini"};
    forEachButton([&](const std::string& name, bool) { names.push_back(name); });
    std::erase_if(names, [&](const std::string& name) { return !files::exists(files::joined(package, name)); });
    return names;
}

namespace modVersion6 {

Lacks gSwapButtons_Check(const std::string& package) {
    Lacks lacks = Lacks::Nothing;
    forEachButton([&](const std::string& name, bool optional) {
        if (!files::exists(files::joined(package, name))) {
            lacks = std::max(lacks, optional ? Lacks::Optional : Lacks::Required);
        }
    });
    return lacks;
}

bool gSwapButtons(const std::string& target, const std::string& package) {
    FileWarnings together;
    const std::vector<std::string> names = buttonFilesIn(package);
    return std::all_of(names.begin(), names.end(), [&](const std::string& name) {
        return modMain::CopyFileShell(files::joined(package, name), files::joined(target, name), true);
    });
}

}  // namespace modVersion6
