#include "core/save/SaveRecords.h"

#include <boost/json.hpp>

#include "engine/base/Log.h"
#include "engine/describe/Json.h"

namespace game {

namespace json = boost::json;

SaveRecords::SaveRecords() : _records(std::make_unique<json::object>()) {}
SaveRecords::SaveRecords(SaveRecords&&) noexcept = default;
SaveRecords& SaveRecords::operator=(SaveRecords&&) noexcept = default;
SaveRecords::~SaveRecords() = default;

SaveRecords SaveRecords::FromText(std::string_view text) {
    json::value parsed = ParseJson(text);
    if (!parsed.is_object()) throw JsonError("it is no object of records");
    SaveRecords records;
    *records._records = std::move(parsed.get_object());
    return records;
}

std::string SaveRecords::ToText() const { return json::serialize(*_records); }

bool SaveRecords::Has(std::string_view key) const { return _records->contains(key); }

void SaveRecords::Read(std::string_view key, const TypeTable& type, void* record) const {
    const json::value* found = _records->if_contains(key);
    if (!found) throw std::out_of_range("There is no saved record " + std::string(key));
    for (auto& problem : ReadValue(*found, type, record, WrittenBy::ThisGame)) {
        Log::Warning("[SaveService] ", key, ": ", problem);
        _allFitted = false;
    }
}

void SaveRecords::Write(std::string_view key, const TypeTable& type, const void* record) {
    (*_records)[key] = WriteValue(type, record);
}

}  // namespace game
