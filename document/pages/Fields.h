// Reads and writes the fields of a project file. A record names its fields once, in a function fields(file, record)
// that serves both directions: reading fills the record, writing gets it as const.
#pragma once

#include <concepts>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

#include "platform/LargeText.h"
#include "platform/Numbers.h"
#include "platform/Records.h"

// The steps of the file format, oldest first, named by the tag in a file's header. A new field needs a new one, which
// ProjectFile.cpp then writes: the files of all others lack the field.
enum class Version { v5, x5, z5, a5, b5, c5, d5, e5, a6, c6, d6 };
inline constexpr Version kNewerThanAll{1000};

// The file cannot be read to its end.
class DamagedFile : public std::runtime_error {
  public:
    DamagedFile() : DamagedFile("Errors encountered trying to load this file.") {}

  protected:
    using std::runtime_error::runtime_error;
};

// A text that the format has no room for. `pageIndex` is the page it stands on, -1 for a text of the project itself.
class TextTooLong : public std::runtime_error {
  public:
    TextTooLong(std::string_view text, int pageIndex)
        : std::runtime_error("A text is too long for the project file"), text_(text), pageIndex_(pageIndex) {}
    const std::string& text() const { return text_; }
    int pageIndex() const { return pageIndex_; }

  private:
    std::string text_;
    int pageIndex_;
};

// A record that is being read, or the same record as const while it is written.
template <class T, class Record>
concept RecordOf = std::same_as<std::remove_const_t<T>, Record>;

// What all that go through the fields of a record share: the version of the file, and the fields that older files lack.
// For those `lacks` gets the value that reading such a file gives them. Without a file, every field is there.
template <class Self>
class VersionedFields {
  public:
    void setVersion(Version version) { version_ = version; }
    bool since(Version version) const { return version_ >= version; }

    // Fields that are 0 and empty in older files.
    template <class Value, class... More>
    void since(Version version, Value& value, More&... more) {
        sinceOr(version, value, std::remove_const_t<Value>());
        if constexpr (sizeof...(more) > 0) since(version, more...);
    }
    // A field with another value there, or with what a function computes.
    template <class Value, class Default>
    void sinceOr(Version version, Value& value, Default&& otherwise) {
        using Stored = std::remove_const_t<Value>;
        Self& self = static_cast<Self&>(*this);
        if (since(version)) {
            self(value);
        } else if constexpr (std::is_invocable_v<Default>) {
            self.lacks(value, static_cast<Stored>(otherwise()));
        } else {
            self.lacks(value, static_cast<Stored>(otherwise));
        }
    }

  private:
    Version version_ = kNewerThanAll;
};

class FieldReader : public VersionedFields<FieldReader> {
  public:
    static constexpr bool kReading = true;
    explicit FieldReader(std::string_view bytes) : bytes_(bytes) {}

    // One field after the other, each in the form of its type.
    template <class... Values>
    void operator()(Values&... values) {
        (read(values), ...);
    }
    template <class Value>
    void lacks(Value& value, const Value& otherwise) {
        value = otherwise;
    }
    // A number that stands in the file but in no record, such as a count.
    Integer number(int /*written*/) {
        Integer value = 0;
        read(value);
        return value;
    }
    // A count, then the records; false when there are none.
    template <class T, class PageOf>
    bool list(Records<T>& records, PageOf&&) {
        this->records(records, number(0));
        return !records.empty();
    }
    // As many records as the file has told before.
    template <class T, int First>
    void records(Records<T, First>& records, int count) {
        // Every record has at least one field: a count beyond the bytes left is damage, not a reason to ask for memory.
        if (count < 0 || count * sizeof(Integer) > bytes_.size() - position_) throw DamagedFile();
        records.clear();
        for (int i = 0; i < count; ++i) {
            T record{};
            fields(*this, record);
            records.append(std::move(record));
        }
    }

  private:
    std::string_view take(std::size_t length) {
        if (length > bytes_.size() - position_) throw DamagedFile();
        position_ += length;
        return bytes_.substr(position_ - length, length);
    }
    void read(Integer& value);
    void read(Long& value);
    void read(double& value);
    void read(std::string& value);

    std::string_view bytes_;
    std::size_t position_ = 0;
};

class FieldWriter : public VersionedFields<FieldWriter> {
  public:
    static constexpr bool kReading = false;
    static constexpr int kLongestText = 32767;

    // Measuring first saves a large project from being copied while its file grows.
    enum class Pass { Measure, Write };
    explicit FieldWriter(Pass pass = Pass::Write, std::size_t size = 0) : pass_(pass) { reserveLarge(bytes_, size); }

    template <class... Values>
    void operator()(const Values&... values) {
        (write(values), ...);
    }
    template <class Value>
    void lacks(const Value& value, const Value& readBack) {
        leftOut_ = leftOut_ || !reads(value, readBack);
    }
    Integer number(int written) {
        const Integer value = ::number::toInteger(written);
        write(value);
        return value;
    }
    // `pageOf` tells the page of a record, for the message when one of its texts is too long.
    template <class T, class PageOf>
    bool list(const Records<T>& records, PageOf&& pageOf) {
        number(records.count());
        for (const T& record : records) {
            onPage(pageOf(record));
            fields(*this, record);
        }
        onPage(-1);
        return !records.empty();
    }
    template <class T, int First>
    void records(const Records<T, First>& records, int /*count*/) {
        for (const T& record : records) fields(*this, record);
    }
    // The page that the next texts stand on; -1 for the project itself.
    void onPage(int pageIndex) { pageIndex_ = pageIndex; }

    std::string bytes() && { return std::move(bytes_); }
    std::size_t size() const { return size_; }
    // Whether a value had no room in this version, and will be another one when the file is read.
    bool leftOut() const { return leftOut_; }

  private:
    template <class Value>
    static bool reads(const Value& value, const Value& readBack) {
        return value == readBack;
    }
    static bool reads(const std::string& value, const std::string& readBack);

    void write(Integer value);
    void write(Long value);
    void write(double value);
    void write(const std::string& value);
    void write(const char*) = delete;
    template <class Unsigned>
    void addNumber(Unsigned value);
    void add(std::string_view bytes);

    Pass pass_;
    std::string bytes_;
    std::size_t size_ = 0;
    int pageIndex_ = -1;
    bool leftOut_ = false;
};
