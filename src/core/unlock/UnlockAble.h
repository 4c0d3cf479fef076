#pragma once

#include <boost/describe/class.hpp>
#include <cstdint>
#include <string>

#include "core/Engine.h"

namespace game {

/// A feature that opens when a statistic reaches an amount. A service derives from it beside its own base and
/// names both in `BOOST_DESCRIBE_CLASS(AnimalService, (InitializableService, UnlockAble), ...)`. A scene says
/// what it takes: `"unlockedBy": "merge", "unlockAmount": 3`. Anything else asks
/// `StatisticService::HasReached`.
class UnlockAble {
 public:
    virtual ~UnlockAble() = default;

    const std::string& UnlockedBy() const { return _unlockedBy; }
    std::int32_t UnlockAmount() const { return _unlockAmount; }
    bool IsUnlocked() const { return _isUnlocked; }
    void SetIsUnlocked(bool isUnlocked) { _isUnlocked = isUnlocked; }

    /// The player has just opened it. Not called for what was open when the game started.
    virtual void Unlock() {}

 private:
    std::string _unlockedBy;
    std::int32_t _unlockAmount = 0;
    bool _isUnlocked = false;

    BOOST_DESCRIBE_CLASS(UnlockAble, (), (), (), (_unlockedBy, _unlockAmount))
};

}  // namespace game
