// A list of links with their places, for code that works on the links of a text. Nothing in the program uses it.
#pragma once

#include <string>
#include <vector>

#include "platform/Numbers.h"

struct dataLink {
    Integer Location = 0;
    std::string caption;
    std::string URL;
    bool operator==(const dataLink&) const = default;
};

class DataLinks {
  public:
    void initialize();
    // Leaves out a link without a caption or target, or with a place below 1.
    void addLink(Integer pos, const std::string& caption, const std::string& link);
    // The links in turn, an empty one at the end.
    dataLink popLink() { return hasMore() ? links_[next_++] : dataLink(); }
    bool hasMore() const { return next_ < links_.size(); }

    Integer getCount() const { return static_cast<Integer>(links_.size()); }
    // By their numbers from 0; nothing beyond the last one.
    std::string getURL(Integer t) const { return at(t).URL; }
    Integer getPosition(Integer t) const { return at(t).Location; }
    std::string getCaption(Integer t) const { return at(t).caption; }

  private:
    dataLink at(Integer t) const;

    std::vector<dataLink> links_;
    std::size_t next_ = 0;
};
