#include "common/windows/RememberedSize.h"

#include <algorithm>
#include <limits>

#include "platform/files/Settings.h"
#include "platform/ui/Form.h"

namespace {

QSize sizeFor(const QWidget& form, const RememberedSize& size) {
    return (QSize(size.width, size.height) / ui::kTwipsPerPixel).boundedTo(modVorl::roomFor(form));
}

void store(const std::string& setting, int pixels, Integer& twips) {
    twips = number::toInteger(std::min<int>(pixels * ui::kTwipsPerPixel, std::numeric_limits<Integer>::max()));
    // A size that cannot be stored still holds for this run: nothing to trouble the user with.
    static_cast<void>(settings::write("Setup", setting, std::to_string(twips)));
}

}  // namespace

void RememberedSize::giveTo(QWidget& form) const {
    form.resize(sizeFor(form, *this));
}

void RememberedSize::takeFrom(const QWidget& form) const {
    const QSize given = sizeFor(form, *this);
    if (form.width() != given.width()) store(name + "Width", form.width(), width);
    if (form.height() != given.height()) store(name + "Height", form.height(), height);
}
