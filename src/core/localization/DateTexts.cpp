#include "core/localization/DateTexts.h"

#include <algorithm>
#include <ctime>

#include "core/localization/Loca.h"

namespace game {
namespace {

/// One of the words of a text such as "AM, PM".
std::string Word(const std::string& key, std::int64_t index) {
    constexpr std::string_view Between = ", ";
    std::string words = Loca::Get(LocaTable::General, key);
    for (; index > 0 && words.find(Between) != words.npos; --index)
        words.erase(0, words.find(Between) + Between.size());
    return words.substr(0, words.find(Between));
}

std::string Digits(int number, std::size_t atLeast) {
    const std::string digits = std::to_string(number);
    return std::string(atLeast - std::min(atLeast, digits.size()), '0') + digits;
}

/// What a letter of a form stands for that is written so many times; General.json explains them.
std::string Part(char letter, std::size_t times, DateTime time) {
    const int hour = time.TimeOfDay().Hours();
    switch (letter) {
        case 'd':
            if (times > 2) return Word("weekdays", (time - DateTime()).Days() % 7);  // it began with a Monday
            if (times == 1 && time.Day() == 1) return Loca::Get(LocaTable::General, "first_of_month");
            return Digits(time.Day(), times);
        case 'M':
            return times > 2 ? Word("months", time.Month() - 1) : Digits(time.Month(), times);
        case 'y':
            return Digits(time.Year(), times);
        case 'H':
            return Digits(hour, times);
        case 'h':
            return Digits(hour % 12 == 0 ? 12 : hour % 12, times);
        case 'm':
            return Digits(time.TimeOfDay().Minutes(), times);
        case 't':
            return Word("halves_of_day", hour / 12);
        default:
            return std::string(times, letter);
    }
}

std::string Written(DateTime time, const std::string& form) {
    std::string text;
    for (std::size_t at = 0; at < form.size();) {
        if (form[at] == '\'') {
            const std::size_t end = std::min(form.find('\'', at + 1), form.size());
            text += form.substr(at + 1, end - at - 1);
            at = end + 1;
            continue;
        }
        const std::size_t end = std::min(form.find_first_not_of(form[at], at), form.size());
        text += Part(form[at], end - at, time);
        at = end;
    }
    return text;
}

}  // namespace

DateTime OnDeviceClock(DateTime utc) {
    const std::time_t moment = utc.UnixSeconds();
    std::tm local = {};
    tzset();  // the player may travel
    if (!localtime_r(&moment, &local)) return utc;
    return std::max(DateTime(), utc + TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff)));
}

std::string TimeText(DateTime time) { return Written(time, Loca::Get(LocaTable::General, "form_time")); }

std::string DateText(DateTime time) { return Written(time, Loca::Get(LocaTable::General, "form_date")); }

std::string DateAndTimeText(DateTime time) {
    return Written(time, Loca::Get(LocaTable::General, "form_date_and_time"));
}

std::string UnitOfTime(char letter) {
    return Word("units_of_time", static_cast<std::int64_t>(std::string_view("dhms").find(letter)));
}

}  // namespace game
