// Finds the typed HTML tags that would act on the page around their text, for want of a partner.
#pragma once

#include <string>
#include <vector>

struct TypedTag {
    std::size_t place;
    std::string name;  // in lower case
    bool ends;
};

// Their places, in ascending order.
std::vector<std::size_t> loneTags(const std::vector<TypedTag>& tags);
