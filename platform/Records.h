// The list that holds a project's records: positions count from 1 and are checked.
#pragma once

#include <utility>
#include <vector>

#include "platform/Errors.h"

// `First` is the position of the first record: 1 for nearly every list, 0 for the page index.
template <class T, int First = 1>
class Records {
  public:
    using value_type = T;
    Records() = default;
    Records(std::initializer_list<T> records) : records_(records) {}

    // The position of the last record; First - 1 when there is none.
    int upperBound() const { return static_cast<int>(records_.size()) - 1 + First; }
    int count() const { return static_cast<int>(records_.size()); }
    bool empty() const { return records_.empty(); }
    bool has(int position) const { return position >= First && position <= upperBound(); }

    T& operator[](int position) { return records_[checked(position)]; }
    const T& operator[](int position) const { return records_[checked(position)]; }

    // Returns the new record's position.
    int append(T record = {}) {
        records_.push_back(std::move(record));
        return upperBound();
    }
    void insert(int position, T record) {
        if (position != upperBound() + 1) checked(position);
        records_.insert(records_.begin() + (position - First), std::move(record));
    }
    void remove(int position) { records_.erase(records_.begin() + checked(position)); }
    // Removes the records of the positions first to last.
    void remove(int first, int last) {
        if (last < first) return;
        records_.erase(records_.begin() + checked(first), records_.begin() + checked(last) + 1);
    }
    void clear() { records_.clear(); }
    void reserve(int count) { records_.reserve(count); }

    auto begin() { return records_.begin(); }
    auto end() { return records_.end(); }
    auto begin() const { return records_.begin(); }
    auto end() const { return records_.end(); }

    bool operator==(const Records&) const = default;

  private:
    int checked(int position) const {
        if (!has(position)) throw RuntimeError(errors::kOutsideList);
        return position - First;
    }
    std::vector<T> records_;
};
