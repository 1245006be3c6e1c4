#include "output/TagPartners.h"

#include <algorithm>
#include <map>
#include <string_view>

namespace {

enum class Kind {
    Block,      // ends all that began inside it
    Look,       // may overlap others: <b><i></b></i>
    Code,       // holds no tags
    Single,     // needs no end tag
    Entry,      // needs none inside a block, such as its list
    TablePart,  // needs none, but its table
};

Kind kindOf(const std::string& name) {
    using enum Kind;
    static const std::pair<Kind, std::string_view> kNames[] = {
        {Look, " a b big em font i s small span strike strong sub sup tt u "},
        {Code, " script style textarea "},
        {Single, " area base basefont br col embed hr img input link meta p param source track wbr "},
        {Entry, " dd dt li optgroup option rp rt "},
        {TablePart, " caption colgroup tbody td tfoot th thead tr "},
    };
    for (const auto& [kind, names] : kNames) {
        if (names.find(" " + name + " ") != std::string_view::npos) return kind;
    }
    return Block;
}

// Which tags have a partner. Those inside a script count as having one.
std::vector<bool> paired(const std::vector<TypedTag>& tags, const std::vector<Kind>& kinds) {
    std::map<std::string_view, std::size_t> lastEnd;
    for (std::size_t i = 0; i < tags.size(); ++i) {
        if (tags[i].ends) lastEnd[tags[i].name] = i;
    }
    std::vector<bool> result(tags.size());
    std::map<std::string_view, std::vector<std::size_t>> open;
    std::vector<std::size_t> blocks;  // the open tags but those of looks
    for (std::size_t i = 0; i < tags.size(); ++i) {
        const TypedTag& tag = tags[i];
        std::vector<std::size_t>& starts = open[tag.name];
        if (!tag.ends && kinds[i] == Kind::Code && lastEnd[tag.name] > i) {
            for (; !tags[i].ends || tags[i].name != tag.name; ++i) result[i] = true;
            result[i] = true;
        } else if (!tag.ends) {
            starts.push_back(i);
            if (kinds[i] != Kind::Look) blocks.push_back(i);
        } else if (!starts.empty()) {
            const std::size_t start = starts.back();
            result[start] = result[i] = true;
            if (kinds[i] == Kind::Look) starts.pop_back();
            for (; kinds[i] != Kind::Look && !blocks.empty() && blocks.back() >= start; blocks.pop_back()) {
                open[tags[blocks.back()].name].pop_back();
            }
        }
    }
    return result;
}

}  // namespace

std::vector<std::size_t> loneTags(const std::vector<TypedTag>& tags) {
    std::vector<Kind> kinds;
    for (const TypedTag& tag : tags) kinds.push_back(kindOf(tag.name));
    const std::vector<bool> hasPartner = paired(tags, kinds);
    std::vector<std::size_t> lone;
    int blocks = 0, tables = 0;  // around the tag at hand
    bool inCode = false;
    for (std::size_t i = 0; i < tags.size(); ++i) {
        const TypedTag& tag = tags[i];
        if (hasPartner[i] && kinds[i] == Kind::Code) inCode = !tag.ends;
        if (inCode) continue;
        if (hasPartner[i] && kinds[i] == Kind::Block) blocks += tag.ends ? -1 : 1;
        if (hasPartner[i] && tag.name == "table") tables += tag.ends ? -1 : 1;
        const bool needsNone =
            kinds[i] == Kind::Single || kinds[i] == Kind::TablePart || (kinds[i] == Kind::Entry && blocks > 0);
        const bool isInPlace = kinds[i] != Kind::TablePart || tables > 0;
        if (!isInPlace || !(hasPartner[i] || (needsNone && !tag.ends))) lone.push_back(tag.place);
    }
    return lone;
}
