#include "shop/offers/OfferDuration.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/base/Clock.h"

namespace game {

using Type = OfferDurationType;

DateTime OfferDuration::GetNextEndTime() const {
    const DateTime now = App::Clock().UtcNow();
    if (OfferDurationType == Type::Duration) return now + TimeSpan::FromHours(DurationInHours);
    if (IsEndless()) return DateTime(std::numeric_limits<std::int64_t>::max());
    auto window = std::ranges::find_if(OfferCalendarEntries, [&](const OfferCalendarEntry& entry) {
        return entry.EventStartDate < now && now < entry.EventEndDate;
    });
    return window == OfferCalendarEntries.end() ? DateTime() : window->EventEndDate;
}

bool OfferDuration::IsActive(DateTime end) const { return IsEndless() || end > App::Clock().UtcNow(); }

bool OfferDuration::CanBeginAfter(DateTime end) const {
    if (IsEndless()) return false;  // it goes on until it is sold out
    if (OfferDurationType == Type::Duration)
        return end + TimeSpan::FromHours(CooldownInHours) <= App::Clock().UtcNow();
    const DateTime next = GetNextEndTime();
    return next > DateTime() && next != end;  // each window once
}

DateTime OfferDuration::Limited(DateTime end) const {
    return OfferDurationType == Type::Duration ? std::min(end, GetNextEndTime()) : end;
}

void OfferDuration::CheckContent() const {
    if ((OfferDurationType == Type::Duration) != (DurationInHours > 0))
        throw std::runtime_error("\"Duration\" needs \"DurationInHours\", and nothing else has them");
    if (OfferDurationType != Type::Duration && CooldownInHours > 0)
        throw std::runtime_error("only a \"Duration\" begins again after \"CooldownInHours\"");
    if ((OfferDurationType == Type::Calendar) == OfferCalendarEntries.empty())
        throw std::runtime_error("\"Calendar\" needs \"OfferCalendarEntries\", and nothing else has them");
    for (auto& entry : OfferCalendarEntries) {
        if (entry.EventStartDate >= entry.EventEndDate)
            throw std::runtime_error("a window ends before it begins");
    }
}

}  // namespace game
