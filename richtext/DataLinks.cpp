#include "richtext/DataLinks.h"

#include "platform/Errors.h"

void DataLinks::initialize() {
    links_.clear();
    next_ = 0;
}

void DataLinks::addLink(Integer pos, const std::string& caption, const std::string& link) {
    if (pos >= 1 && !caption.empty() && !link.empty()) links_.push_back({pos, caption, link});
}

dataLink DataLinks::at(Integer t) const {
    if (t < 0) throw RuntimeError(errors::kOutsideList);
    return t < getCount() ? links_[t] : dataLink();
}
