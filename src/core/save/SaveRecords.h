#pragma once

#include <boost/describe/members.hpp>
#include <boost/json/fwd.hpp>
#include <memory>
#include <string>
#include <string_view>

#include "core/Engine.h"
#include "engine/base/Map.h"
#include "engine/describe/TypeTable.h"

namespace game {

/// What a save can hold under a key. A list, a text or a number is to be the member of a record.
template <class T>
constexpr bool IsSaveRecord = boost::describe::has_describe_members<T>::value;
template <class Key, class Value>
constexpr bool IsSaveRecord<Map<Key, Value>> = true;

/// A whole save: records as JSON, by key, in the order in which they first came. Records that nobody rewrites
/// keep their text. Files that read or write one include "engine/describe/Register.h" for its type.
class SaveRecords {
 public:
    SaveRecords();
    SaveRecords(SaveRecords&&) noexcept;
    SaveRecords& operator=(SaveRecords&&) noexcept;
    ~SaveRecords();

    /// Throws when the text is no JSON object of records.
    static SaveRecords FromText(std::string_view text);
    std::string ToText() const;

    bool Has(std::string_view key) const;
    /// False once something of a record did not fit its type: the next save will lack it.
    bool AllFitted() const { return _allFitted; }
    /// A fresh copy of the record, which must be there. What does not fit the type is logged and left out.
    template <class T>
    T Get(std::string_view key) const {
        T record{};
        Read(key, TableOf<T>(), &record);
        return record;
    }
    template <class T>
    void Set(std::string_view key, const T& record) {
        static_assert(IsSaveRecord<T>, "Only described records and maps can be saved");
        Write(key, TableOf<T>(), &record);
    }

 private:
    void Read(std::string_view key, const TypeTable& type, void* record) const;
    void Write(std::string_view key, const TypeTable& type, const void* record);

    std::unique_ptr<boost::json::object> _records;
    mutable bool _allFitted = true;
};

}  // namespace game
