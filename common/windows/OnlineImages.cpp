#include "common/windows/OnlineImages.h"

#include <QDesktopServices>
#include <QUrl>

#include "common/Reporter.h"
#include "platform/Text.h"
#include "platform/files/Settings.h"
#include "platform/ui/Text.h"

void modImageManip::gImageManip_GetResources() {
    reported("modImageManip", "gImageManip_GetResources", [] {
        const std::string address = text::trim(settings::read("Setup", "ImageLibrary"));
        if (address.empty()) return modVorl::ShowWarning("No address is set for the online image library.");
        const QUrl page(ui::toQt(address));
        const bool isWebPage = page.scheme() == "http" || page.scheme() == "https";
        if (!isWebPage || !QDesktopServices::openUrl(page)) modVorl::ShowWarning("Could not open " + address);
    });
}
