#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "runner/run/RunConditions.h"
#include "ui/ScreenClaim.h"

namespace engine {
class Button;
class Text;
}  // namespace engine

namespace game {

class AlpacaRunHelper;

/// Starts a run without the event, as the scene says: who runs, how well, with what, through which landscape
/// and from which metre on. When it is over, buttons change all that, and start the next one.
class StartsRun : public Component {
 public:
    void Created() override;
    void Begin() { StartRoutine(BeginAnew()); }
    /// Leads out into the park, without a result.
    void Stop();
    bool HasRun() const { return static_cast<bool>(_run); }
    AlpacaRunHelper& Run() const { return *_run; }

    // What may be changed before a run
    std::string Animal;
    std::int32_t Level = 1;  // of all its abilities,
    AbilityLevels Trained;   // but for these
    std::vector<BoosterItem> Boosters;
    OrNone<Shared<const CollectibleItem>> TrackerItem;
    std::vector<TrackType> Tracks;
    std::vector<EventType> Events;
    std::int32_t FirstMetre = 0;
    std::int32_t Seed = 0;  // brings the same way each time; 0: chance

 private:
    Routine BeginAnew();
    RunConditions Conditions() const;
    void ShowResult();
    void ShowChoices();

    Template<AlpacaRunHelper> _place;
    Ref<SceneObject> _choices;
    Ref<Button> _again, _animal, _level, _track, _occasion, _metre, _boosters;
    Ref<Text> _result;
    BOOST_DESCRIBE_CLASS(StartsRun, (Component),
                         (Animal, Level, Trained, Boosters, TrackerItem, Tracks, Events, FirstMetre, Seed),
                         (),
                         (_place, _choices, _again, _animal, _level, _track, _occasion, _metre, _boosters,
                          _result))

    Ref<AlpacaRunHelper> _run;
    ScreenClaim _screen;
};

}  // namespace game
