#include "tools/statistics/FunnelAssetFileReader.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <boost/algorithm/string/erase.hpp>
#include <charconv>
#include <stdexcept>

#include "engine/base/Log.h"

namespace game {
namespace {

using Fields = std::vector<std::string_view>;

constexpr std::string_view Event = "f_qs_", Counted = "(Unique users";

Fields Split(std::string_view text, std::string_view separator) {
    Fields parts;
    for (;;) {
        const std::size_t end = text.find(separator);
        parts.push_back(text.substr(0, end));
        if (end == text.npos) return parts;
        text.remove_prefix(end + separator.size());
    }
}

/// Some programs begin a text with a mark, and end its lines with two characters.
Fields Lines(std::string_view text, std::string_view separator) {
    constexpr std::string_view Mark = "\xEF\xBB\xBF";
    if (text.starts_with(Mark)) text.remove_prefix(Mark.size());
    Fields lines = Split(text, separator);
    for (std::string_view& line : lines) {
        if (line.ends_with('\r')) line.remove_suffix(1);
    }
    return lines;
}

bool IsStage(std::string_view header) {
    return header.find(Event) != header.npos && header.find(Counted) != header.npos;
}

/// Stages are looked up in small letters.
std::string ColumnOf(std::string_view header) {
    std::string name(header);
    boost::erase_all(name, Event);
    boost::erase_all(name, " (Unique users)");
    return boost::to_lower_copy(name);
}

/// Where the export has its columns. One that is missing lies behind the last, and is empty.
class Columns {
 public:
    explicit Columns(Fields headers) : _headers(std::move(headers)), _values{PlaceOf("Installs")} {
        for (std::size_t i = 0; i < _headers.size(); ++i) {
            if (!IsStage(_headers[i])) continue;
            Log::Info("Adding: ", _headers[i]);
            _values.push_back(i);
        }
    }

    std::vector<std::string> Names() const {
        std::vector<std::string> names{"installs"};
        for (std::size_t i = 1; i < _values.size(); ++i) names.push_back(ColumnOf(_headers[_values[i]]));
        return names;
    }

    FunnelStats::Row Read(const Fields& fields) const {
        FunnelStats::Row row{std::string(FieldAt(fields, _country))};
        for (std::size_t place : _values) row.Users.push_back(NumberAt(fields, place));
        return row;
    }

 private:
    std::size_t PlaceOf(std::string_view header) const {
        return std::ranges::find(_headers, header) - _headers.begin();
    }

    std::string_view FieldAt(const Fields& fields, std::size_t place) const {
        if (place == _headers.size()) return {};
        if (place < fields.size()) return fields[place];
        throw std::runtime_error("it ends before \"" + std::string(_headers[place]) + "\"");
    }

    std::int32_t NumberAt(const Fields& fields, std::size_t place) const {
        if (place == _headers.size()) return 0;
        const std::string_view text = FieldAt(fields, place);
        const char* end = text.data() + text.size();
        std::int32_t number = 0;
        const auto read = std::from_chars(text.data(), end, number);
        if (read.ec == std::errc() && read.ptr == end) return number;
        throw std::runtime_error("\"" + std::string(text) + "\" is no number of \"" +
                                 std::string(_headers[place]) + "\"");
    }

    const Fields _headers;
    const std::size_t _country = PlaceOf("Country");
    std::vector<std::size_t> _values;
};

}  // namespace

FunnelStats FunnelAssetFileReader::LoadAppsflyerData(std::string_view text) const {
    const Fields lines = Lines(text, _lineSeperater);
    const Columns columns(Split(lines.front(), _fieldSeperator));
    FunnelStats stats{columns.Names()};
    for (std::size_t i = 1; i < lines.size(); ++i) {
        if (lines[i].empty()) continue;
        try {
            stats.Rows.push_back(columns.Read(Split(lines[i], _fieldSeperator)));
        } catch (const std::runtime_error& error) {
            Log::Warning("[FunnelAssetFileReader] Line ", i + 1, " is left out: ", error.what());
        }
    }
    return stats;
}

}  // namespace game
