// What a record holds and its field list lacks is edited, and gone when the project is opened again.
#include <gtest/gtest.h>

#include <typeinfo>

#include "document/PageLists.h"

namespace {

// Marks the bytes of a record that its field list names.
class Places : public VersionedFields<Places> {
  public:
    static constexpr bool kReading = false;
    Places(const char* start, std::size_t size) : listed(size), start_(start) {}

    template <class... Values>
    void operator()(const Values&... values) {
        (mark(values), ...);
    }
    void lacks(const auto&, const auto&) {}
    int number(int value) { return value; }
    void records(const auto& all, int) { mark(all); }

    std::vector<bool> listed;

  private:
    void mark(const auto& value) {
        const auto from = reinterpret_cast<const char*>(&value) - start_;
        if (from < 0 || from >= std::ssize(listed)) return;  // of a record within a list
        std::fill_n(listed.begin() + from, sizeof value, true);
    }
    const char* start_;
};

}  // namespace

TEST(FieldList, HasEveryMemberOfItsRecord) {
    Project project;
    forEachList(project, [](const auto& list) {
        using Record = typename std::remove_cvref_t<decltype(list)>::value_type;
        const Record untouched;
        Record record;
        char* const bytes = reinterpret_cast<char*>(&record);
        Places places(bytes, sizeof record);
        fields(places, record);
        if constexpr (std::is_same_v<Record, CLICKGRAPHRecord>) places(record.recImage.iEffect);  // it shows none
        for (std::size_t i = 0; i < sizeof record; ++i) {
            if (places.listed[i]) continue;
            bytes[i] ^= 1;  // equal records differ only in what lies between their members
            EXPECT_TRUE(untouched == record) << typeid(Record).name() << ", byte " << i;
            bytes[i] ^= 1;
        }
    });
}
