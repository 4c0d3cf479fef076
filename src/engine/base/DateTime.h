#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A length of time, counted in steps of 100 ns. Days() to Seconds() are its parts (1 day 5 hours has
/// Hours() 5) and bear its sign; the Total… functions give all of it in one unit.
class TimeSpan {
 public:
    static constexpr std::int64_t TicksPerSecond = 10'000'000;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(std::int64_t ticks) : _ticks(ticks) {}
    static constexpr TimeSpan FromSeconds(double seconds) {
        return TimeSpan(static_cast<std::int64_t>(seconds * TicksPerSecond));
    }
    static constexpr TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static constexpr TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static constexpr TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    constexpr std::int64_t Ticks() const { return _ticks; }
    constexpr int Days() const { return static_cast<int>(_ticks / TicksPerSecond / 86400); }
    constexpr int Hours() const { return static_cast<int>(_ticks / TicksPerSecond / 3600 % 24); }
    constexpr int Minutes() const { return static_cast<int>(_ticks / TicksPerSecond / 60 % 60); }
    constexpr int Seconds() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }
    constexpr double TotalSeconds() const { return static_cast<double>(_ticks) / TicksPerSecond; }
    constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
    constexpr double TotalHours() const { return TotalSeconds() / 3600; }

    constexpr TimeSpan operator+(TimeSpan o) const { return TimeSpan(_ticks + o._ticks); }
    constexpr TimeSpan operator-(TimeSpan o) const { return TimeSpan(_ticks - o._ticks); }
    constexpr TimeSpan operator-() const { return TimeSpan(-_ticks); }
    constexpr auto operator<=>(const TimeSpan&) const = default;

 private:
    std::int64_t _ticks = 0;
};

/// A moment in UTC, counted in steps of 100 ns from the start of the year 1, which is also its default and
/// stands for "never". Stored as "2026-12-22T19:48:00Z", with up to seven decimals of the second; "never" has
/// no Z.
class DateTime {
 public:
    constexpr DateTime() = default;
    constexpr explicit DateTime(std::int64_t ticks) : _ticks(ticks) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
    static constexpr DateTime FromUnixSeconds(std::int64_t seconds) {
        return DateTime((seconds + SecondsBeforeUnix) * TimeSpan::TicksPerSecond);
    }

    constexpr std::int64_t Ticks() const { return _ticks; }
    constexpr std::int64_t UnixSeconds() const {
        return _ticks / TimeSpan::TicksPerSecond - SecondsBeforeUnix;
    }
    int Year() const;
    int Month() const;
    int Day() const;
    /// The start of this day.
    constexpr DateTime Date() const { return DateTime(_ticks - _ticks % TicksPerDay); }
    constexpr TimeSpan TimeOfDay() const { return TimeSpan(_ticks % TicksPerDay); }

    constexpr DateTime operator+(TimeSpan span) const { return DateTime(_ticks + span.Ticks()); }
    constexpr DateTime operator-(TimeSpan span) const { return DateTime(_ticks - span.Ticks()); }
    constexpr TimeSpan operator-(DateTime o) const { return TimeSpan(_ticks - o._ticks); }
    constexpr auto operator<=>(const DateTime&) const = default;

    std::string ToText() const;
    /// Also reads an offset such as "+02:00" and a date alone; empty for anything else.
    static std::optional<DateTime> FromText(std::string_view text);

 private:
    static constexpr std::int64_t TicksPerDay = TimeSpan::TicksPerSecond * 86400;
    static constexpr std::int64_t SecondsBeforeUnix = 62'135'596'800;

    std::int64_t _ticks = 0;
};

}  // namespace engine
