// Goes through a record as a file writer does, so that no text is left out.
#pragma once

#include <string>
#include <type_traits>

#include "document/pages/Fields.h"

template <class Take>
class TextWalk {
  public:
    static constexpr bool kReading = false;
    explicit TextWalk(Take& take) : take_(take) {}
    bool since(Version) const { return true; }
    int number(int value) const { return value; }

    template <class... Values>
    void operator()(const Values&... values) {
        (visit(values), ...);
    }
    template <class Value, class... More>
    void since(Version, const Value& value, const More&... more) {
        (*this)(value, more...);
    }
    template <class Value, class Default>
    void sinceOr(Version, const Value& value, Default&&) {
        visit(value);
    }
    template <class List>
    void records(const List& records, int /*count*/) {
        for (const auto& record : records) fields(*this, record);
    }

  private:
    void visit(double) {}
    void visit(std::string_view text) { take_(text); }

    Take& take_;
};

// Hands every text of the record to `take`, in the order of the file.
template <class Record, class Take>
void eachText(const Record& record, Take&& take) {
    TextWalk<std::remove_reference_t<Take>> walk(take);
    fields(walk, record);
}
