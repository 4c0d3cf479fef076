#pragma once

#include <string>
#include <vector>

#include "events/core/Event.h"
#include "events/core/IEventPopups.h"
#include "events/looks/EventSkinTemplate.h"
#include "park/skins/ISkinEvent.h"
#include "quests/coin/QuestRewardEventAdditionalSettings.h"
#include "story/scenes/CutsceneData.h"

namespace game {

struct EventSkinData : BaseEventData {
    std::vector<std::string> UnlockedSkinElements;
    std::string Identifier;  // of the season
    BOOST_DESCRIBE_CLASS(EventSkinData, (BaseEventData), (UnlockedSkinElements, Identifier), (), ())
};

/// The seasons of new looks. While one runs, quests pay something besides their coins, and for that landmarks
/// of the park dress up. Who has dressed them all sees one more change, and then the season is over for them.
///
/// What was bought is a statistic, by which the landmark puts the look on: it stays, whatever becomes of the
/// run, and a season that comes again next year goes on from there.
class EventBaseSkinEvent : public Event<EventSkinData>,
                           public virtual IEventPopups,
                           public virtual ISkinEvent {
 public:
    std::vector<Shared<const EventSkinTemplate>> Seasons;

    /// The season of the run, until its window is closed, too; or the one that could begin now.
    const Shared<const EventSkinTemplate>& CurrentTemplate() const;
    std::int32_t CurrentResourceAmount() const;
    bool AlreadyBought(const SkinElementTemplate& element) const;
    bool Affordable(const SkinElementTemplate& element) const;
    /// How many of those that are left the player could have right now.
    std::int32_t CountPurchasable() const;
    /// How many of the landmarks are dressed, from 0 to 1.
    float GetEventProgress() const;

    /// Takes the price and gives the look. False, and nothing happens, when it can't be bought.
    bool BuySkin(const SkinElementTemplate& element);
    bool Offers(const BeautifyObjectSkinData& skin) const override;

    const IEventAdditionalSettings* EventAdditionalSettings() const override { return &_questReward; }
    bool CanBeOffered() const override;
    Ref<BasePopup> OpenStartPopup() override;
    void OpenEventPopup() override;
    Ref<BasePopup> OpenEndPopup() override;

    void CheckContent() const;
    static constexpr std::string_view Needed[] = {"Seasons"};

 private:
    void EventStarted() override;
    void Listen() override;
    void EventEnded() override;

    const Shared<const EventSkinTemplate>& SeasonAt(DateTime moment) const;
    void Unveil();
    void EndEarly();

    Shared<const CutsceneData> _unveiling;
    BOOST_DESCRIBE_CLASS(EventBaseSkinEvent, (BaseEvent), (Seasons), (), (_unveiling))

    QuestRewardEventAdditionalSettings _questReward;
    Ref<BasePopup> _window;
};

}  // namespace game
