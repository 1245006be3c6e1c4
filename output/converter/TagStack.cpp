#include "output/converter/TagStack.h"

#include <algorithm>

namespace {

using Tags = std::vector<TagStack::Tag>;

auto find(const Tags& tags, std::string_view close) {
    return std::ranges::find(tags, close, &TagStack::Tag::close);
}

}  // namespace

void TagStack::start(const Tag& tag) {
    if (const auto old = find(wanted_, tag.close); old != wanted_.end()) {
        wanted_[old - wanted_.begin()] = tag;
    } else {
        wanted_.insert(std::ranges::upper_bound(wanted_, tag.level, {}, &Tag::level), tag);
    }
}

void TagStack::end(std::string_view close) {
    if (const auto tag = find(wanted_, close); tag != wanted_.end()) wanted_.erase(tag);
}

void TagStack::endCharacterTags() {
    wanted_.erase(std::ranges::lower_bound(wanted_, Level::Character, {}, &Tag::level), wanted_.end());
}

bool TagStack::has(std::string_view close) const {
    return find(wanted_, close) != wanted_.end();
}

bool TagStack::isWritten(std::string_view close) const {
    const auto tag = find(wanted_, close);
    return tag != wanted_.end() && std::ranges::find(written_, *tag) != written_.end();
}

void TagStack::close(std::string& html) {
    const auto stays = std::ranges::mismatch(written_, wanted_).in1;
    for (auto tag = written_.end(); tag != stays;) html += (--tag)->close;
    written_.erase(stays, written_.end());
}

void TagStack::open(std::string& html) {
    for (auto tag = wanted_.begin() + written_.size(); tag != wanted_.end(); ++tag) {
        html += tag->open;
        written_.push_back(*tag);
    }
}

void TagStack::closeAll(std::string& html) {
    wanted_.clear();
    close(html);
}
