// The HTML tags around a text: which ones it wants, which ones are written, and the way from the one to the other.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class TagStack {
  public:
    // Tags of an outer level always stand outside those of an inner one.
    enum class Level : char { List, Item, Alignment, Character };

    // The texts are views: whoever starts a tag keeps them alive.
    struct Tag {
        Level level = Level::Character;
        std::string_view open;
        std::string_view close;  // what a tag is known by: there is one at a time
        int number = 0;          // tells two items of a list apart
        bool operator==(const Tag&) const = default;
    };

    // The coming text stands in this tag. It takes the place of one that ends alike, or stands inside all of its level.
    void start(const Tag& tag);
    void end(std::string_view close);
    void endCharacterTags();

    bool has(std::string_view close) const;
    // Whether the tag that `has` finds stands in the page already.
    bool isWritten(std::string_view close) const;

    // Before a text is written: closes what it does not want, then opens what is missing, outermost first.
    bool isUpToDate() const { return wanted_ == written_; }
    void close(std::string& html);
    void open(std::string& html);
    void closeAll(std::string& html);

  private:
    std::vector<Tag> wanted_;  // both outermost first
    std::vector<Tag> written_;
};
