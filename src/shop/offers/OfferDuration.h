#pragma once

#include <boost/describe.hpp>
#include <vector>

#include "core/Engine.h"
#include "engine/base/DateTime.h"

namespace game {

enum class OfferDurationType : std::int32_t {
    Endless = 0,
    Duration = 1,  // so many hours from its beginning
    Calendar = 2,  // in certain weeks, for all players at the same time
};
BOOST_DESCRIBE_ENUM(OfferDurationType, Endless, Duration, Calendar)

/// A window in which a `Calendar` offer runs.
struct OfferCalendarEntry {
    DateTime EventStartDate, EventEndDate;
    BOOST_DESCRIBE_CLASS(OfferCalendarEntry, (), (EventStartDate, EventEndDate), (), ())
};

/// When an offer runs, and for how long.
struct OfferDuration {
    game::OfferDurationType OfferDurationType = game::OfferDurationType::Endless;
    std::int32_t DurationInHours = 0, CooldownInHours = 0;  // the pause before it begins again
    std::vector<OfferCalendarEntry> OfferCalendarEntries;
    BOOST_DESCRIBE_CLASS(OfferDuration, (),
                         (OfferDurationType, DurationInHours, CooldownInHours, OfferCalendarEntries), (), ())

    bool IsEndless() const { return OfferDurationType == game::OfferDurationType::Endless; }
    /// When one that begins now ends; the zero date when it can't begin now.
    DateTime GetNextEndTime() const;
    /// One that ends then is still running.
    bool IsActive(DateTime end) const;
    /// One whose latest run ended then may begin again.
    bool CanBeginAfter(DateTime end) const;
    /// Who has put the clock back since that end was set waits for it no longer than a whole run takes.
    DateTime Limited(DateTime end) const;

    void CheckContent() const;
};

}  // namespace game
