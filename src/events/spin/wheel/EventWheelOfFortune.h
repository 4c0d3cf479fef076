#pragma once

#include <optional>

#include "engine/base/Map.h"
#include "events/spin/EventBaseSpinEvent.h"
#include "events/spin/wheel/WheelOfFortuneTemplate.h"

namespace game {

struct EventDataWheelOfFortune : SpinEventData {
    /// What lies on the wheels, by its place in the template.
    std::vector<std::int32_t> Rewards, PremiumRewards;
    DateTime GeneratedTimeStamp;  // when they were laid
    BOOST_DESCRIBE_CLASS(EventDataWheelOfFortune, (SpinEventData),
                         (Rewards, PremiumRewards, GeneratedTimeStamp), (), ())

    std::vector<std::int32_t>& Wheel(SpinKind kind) {
        return kind == SpinKind::Normal ? Rewards : PremiumRewards;
    }
};

/// A spin of the wheel, which stops on that segment.
struct WheelSpin : Spin {
    std::size_t Segment = 0;
};

/// The wheel of fortune. A part of what its template offers lies on it, and each day something else.
class EventWheelOfFortune : public Event<EventDataWheelOfFortune, EventBaseSpinEvent> {
 public:
    using Rarity = WheelOfFortuneRewardTemplate::Rarity;

    std::int32_t RewardCount = 8;  // segments
    bool GenerateAfterDayChange = true;
    std::int32_t GenerateAfterHours = 0;          // else
    Map<Rarity, std::int32_t> MaxRewardRarities;  // how many of them lie on a wheel at most

    Signal<> OnRewardsGenerated;

    /// Clockwise.
    std::vector<WheelOfFortuneRewardTemplate> Segments(SpinKind kind);
    /// Draws what it brings, and takes its turns. None, and nothing is taken, when there are too few.
    std::optional<WheelSpin> StartSpin(SpinKind kind, std::int32_t bet);
    /// Until the wheel is laid anew.
    TimeSpan ExpireTime() const;

    void CheckContent() const;

 private:
    std::string ShortName() const override { return "wof"; }
    PopupSpinMachine& OpenMachine() override;
    void Listen() override;
    void EventEnded() override;

    const WheelSide& Prizes(SpinKind kind) { return static_cast<const WheelSide&>(Side(kind)); }
    /// Lays the wheels anew when it is time, or when an update has taken away what lay there.
    void RefreshRewards();
    bool RefreshNeeded() const;
    bool IsWhole(SpinKind kind);
    std::vector<std::int32_t> GetRewardsByProbability(const WheelSide& side) const;
    std::int32_t MostOf(Rarity rarity) const;
    void CheckWheel(const WheelSide& side) const;

    BOOST_DESCRIBE_CLASS(EventWheelOfFortune, (EventBaseSpinEvent),
                         (RewardCount, GenerateAfterDayChange, GenerateAfterHours, MaxRewardRarities), (), ())
};

}  // namespace game
