/*
 * Converts between ticks and calendar dates, and between moments and their text. The calendar work
 * is left to std::chrono, by way of seconds since 1970. Parsing eats the text from the front: a
 * helper takes off what it has read and leaves the view as it was when it fails, so the next step
 * goes on from there, and text left at the end means malformed input.
 */
#include "engine/base/DateTime.h"

#include <chrono>
#include <cstdio>

namespace engine {
namespace {

using namespace std::chrono;

// Floor rounds down before 1970 too: an hour before it is second -3600, which belongs to 31
// December 1969.
year_month_day CalendarDay(DateTime moment) {
    return year_month_day(floor<days>(sys_seconds(seconds(moment.UnixSeconds()))));
}

/// Reads exactly `digits` digits at the start of the text and takes them off.
std::optional<int> TakeNumber(std::string_view& text, std::size_t digits) {
    if (text.size() < digits) return {};
    int value = 0;
    for (char c : text.substr(0, digits)) {
        if (c < '0' || c > '9') return {};
        value = value * 10 + (c - '0');
    }
    text.remove_prefix(digits);
    return value;
}

bool Take(std::string_view& text, char expected) {
    if (text.empty() || text.front() != expected) return false;
    text.remove_prefix(1);
    return true;
}

/// Takes decimals of a second, as many as there are; those beyond 100 ns are dropped.
std::int64_t TakeFraction(std::string_view& text) {
    // The first decimal is worth 1,000,000 ticks, the next a tenth of that: "25" gives 2,500,000.
    // From the eighth on the unit is 0, so digits are taken but add nothing.
    std::int64_t ticks = 0, unit = TimeSpan::TicksPerSecond / 10;
    while (!text.empty() && text.front() >= '0' && text.front() <= '9') {
        ticks += (text.front() - '0') * unit;
        unit /= 10;
        text.remove_prefix(1);
    }
    return ticks;
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    sys_days date = std::chrono::year(year) / month / day;
    std::int64_t unix =
        date.time_since_epoch().count() * std::int64_t{86400} + hour * 3600 + minute * 60 + second;
    _ticks = FromUnixSeconds(unix)._ticks;
}

int DateTime::Year() const { return static_cast<int>(CalendarDay(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(*this).day())); }

std::string DateTime::ToText() const {
    TimeSpan time = TimeOfDay();
    char text[40];
    int length = std::snprintf(text, sizeof text, "%04d-%02d-%02dT%02d:%02d:%02d", Year(), Month(), Day(),
                               time.Hours(), time.Minutes(), time.Seconds());
    std::string result(text, length);
    // 2,500,000 ticks are written as ".2500000" and cut to ".25". A whole second gets no point at
    // all.
    if (std::int64_t fraction = _ticks % TimeSpan::TicksPerSecond) {
        length = std::snprintf(text, sizeof text, ".%07d", static_cast<int>(fraction));
        result.append(text, length);
        result.erase(result.find_last_not_of('0') + 1);
    }
    return _ticks == 0 ? result : result + "Z";  // "never" lies in no time zone
}

std::optional<DateTime> DateTime::FromText(std::string_view text) {
    auto year = TakeNumber(text, 4);
    if (!year || !Take(text, '-')) return {};
    auto month = TakeNumber(text, 2);
    if (!month || !Take(text, '-')) return {};
    auto day = TakeNumber(text, 2);
    // ok() refuses dates such as 30 February before they reach the constructor, which does not
    // check them. Year 0 is valid to chrono but lies before the first tick.
    if (!day || !(std::chrono::year(*year) / *month / *day).ok() || *year < 1) return {};
    DateTime date(*year, *month, *day);
    if (text.empty()) return date;

    if (!Take(text, 'T') && !Take(text, ' ')) return {};
    auto hour = TakeNumber(text, 2);
    if (!hour || *hour > 23 || !Take(text, ':')) return {};
    auto minute = TakeNumber(text, 2);
    if (!minute || *minute > 59) return {};
    int second = 0;
    std::int64_t fraction = 0;
    if (Take(text, ':')) {
        auto taken = TakeNumber(text, 2);
        if (!taken || *taken > 59) return {};
        second = *taken;
        if (Take(text, '.')) fraction = TakeFraction(text);
    }
    DateTime moment = date + TimeSpan::FromSeconds(*hour * 3600 + *minute * 60 + second) + TimeSpan(fraction);
    if (text.empty() || text == "Z") return moment;

    // What is left must be an offset. It is subtracted in the end: 14:00+02:00 is 12:00 UTC.
    int sign = text.front() == '-' ? -1 : text.front() == '+' ? 1 : 0;
    if (!sign) return {};
    text.remove_prefix(1);
    auto hours = TakeNumber(text, 2);
    if (!hours) return {};
    // The result is ignored because the colon is optional: "+0200" reads like "+02:00".
    Take(text, ':');
    auto minutes = TakeNumber(text, 2);
    if (!minutes || !text.empty()) return {};
    return moment - TimeSpan::FromMinutes(sign * (*hours * 60 + *minutes));
}

}  // namespace engine
