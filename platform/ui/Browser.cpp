#include "platform/ui/Browser.h"

#include "platform/ui/LoadedLibrary.h"

ui::Browser* ui::Browser::make(const std::string& placeholder, QWidget* parent) {
    return loaded<decltype(makeBrowser)>("browser", "makeBrowser")(placeholder, parent);
}
