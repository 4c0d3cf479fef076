#pragma once

#include "events/looks/EventSkinTemplate.h"

namespace game {

/// What the player has of a season. It is counted, so it stays, whatever becomes of the run in which it was
/// bought, and a season that comes again goes on from there. The landmarks read it to put their looks on.
class SeasonProgress {
 public:
    explicit SeasonProgress(const Shared<const EventSkinTemplate>& season) : _season(season) {}

    bool IsBought(const SkinElementTemplate& element) const;
    void SetBought(const SkinElementTemplate& element);
    bool HasAll() const;
    /// The last landmark has dressed up, too.
    bool IsFinished() const;
    void Finish();

    /// A landmark that has dressed up without the player seeing it; or none.
    Shared<const BeautifyObjectData> NextToUnveil() const;
    /// After all others the last landmark dresses up.
    void SetUnveiled(const BeautifyObjectData& landmark);

 private:
    bool IsUnveiled(const BeautifyObjectData& landmark) const;

    Shared<const EventSkinTemplate> _season;
};

}  // namespace game
