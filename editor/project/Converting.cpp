#include "editor/project/Converting.h"

#include "common/SessionFolders.h"

std::unique_ptr<WebCopies> newWebCopies() {
    if (!webConverter) return nullptr;
    std::vector stores{converter::CopyStore::ofUser()};
    // No working folder has a blank in its name.
    if (!gstSessionTemp.empty()) stores.emplace_back(gstSessionTemp + "\\web copies");
    return std::make_unique<WebCopies>(*webConverter, std::move(stores));
}
