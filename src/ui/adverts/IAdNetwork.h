#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/base/Signal.h"

namespace game {

/// A network that delivers adverts: videos that players choose to watch for a reward. It sits on the object
/// of `AdMediationAdMob`, which alone talks to it. Each video is loaded before it can be shown, and shown
/// once. The notices come in any order and as late as the network likes, also inside the calls.
class IAdNetwork {
 public:
    virtual ~IAdNetwork() = default;

    /// `unit` is what the network itself calls it; empty where authors have named none.
    virtual void Load(const std::string& placement, const std::string& unit) = 0;
    virtual void Show(const std::string& placement) = 0;

    Signal<const std::string& /*placement*/> OnLoaded;
    Signal<const std::string& /*placement*/, const std::string& /*message*/> OnLoadFailed;
    Signal<const std::string& /*placement*/, const std::string& /*message*/> OnShowFailed;
    Signal<const std::string& /*placement*/> OnClosed;
    /// The player has watched one. Raised once for each, often only after it has closed.
    Signal<const std::string& /*placement*/> OnRewarded;
};

}  // namespace game
