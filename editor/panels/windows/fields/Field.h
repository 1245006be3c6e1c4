// What a control of a panel stands for: a value in the project, and the caption that names it.
#pragma once

#include <concepts>
#include <functional>
#include <string>

// Knows how to find a record, or a field of one, at the moment it is asked: that of the selected page, of the selected
// tab. Finds nothing when there is no such record.
template <class T>
class Field {
  public:
    Field() : find_([] { return nullptr; }) {}
    explicit Field(std::function<T*()> find) : find_(std::move(find)) {}

    T* find() const { return find_(); }
    T value() const {
        const T* const found = find();
        return found ? *found : T();
    }

    // A member of it: page[&MCQRecord::Image][&PageImage::stAlt].
    template <class Member, class Owner>
    Field<Member> operator[](Member Owner::*member) const {
        return Field<Member>([whole = *this, member] {
            T* const found = whole.find();
            return found ? &(found->*member) : nullptr;
        });
    }

  private:
    std::function<T*()> find_;
};

// A text, or a function that gives the one that holds now.
class Caption {
  public:
    Caption(const char* text = "") : Caption(std::string(text)) {}
    Caption(std::string text) : now_([text = std::move(text)] { return text; }) {}
    template <std::invocable Function>
    Caption(Function now) : now_(std::move(now)) {}

    std::string text() const { return now_(); }

  private:
    std::function<std::string()> now_;
};
