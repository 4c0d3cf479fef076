#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "ui/adverts/IAdNetwork.h"

namespace game {

class StandInAdvert;

/// Takes the place of a network where none delivers adverts, as on the desktop: it needs a moment to load,
/// has always something, and shows a card.
class StandInAdNetwork : public Component, public virtual IAdNetwork {
 public:
    void Load(const std::string& placement, const std::string&) override {
        StartRoutine(LoadSlowly(placement));
    }
    void Show(const std::string& placement) override;

 protected:
    /// The card has gone.
    virtual void Ended(const std::string& placement, bool watched);

 private:
    Routine LoadSlowly(std::string placement);

    Template<StandInAdvert> _advert;
    float _loadSeconds = 1.5;
    BOOST_DESCRIBE_CLASS(StandInAdNetwork, (Component), (), (), (_advert, _loadSeconds))
};

}  // namespace game
