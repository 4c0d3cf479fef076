#pragma once

#include <functional>
#include <memory>

#include "engine/base/Owner.h"
#include "engine/routine/Routine.h"

namespace game {

/// What comes to the player by itself, in the order in which it comes when several things are due.
enum class ByItself {
    Rewards,   // fly to where they belong
    Looks,     // to choose from, of what has been built to its end
    Scene,     // may lead to another place
    Level,     // of the park
    Comic,     // may lead to another place
    Notice,    // of what has been counted, or paid for
    Dialogue,  // about what has been built
    NewLook,   // that something has put on
    ForSale,   // in the park, for the first time
    Rating,
};

/// A place in the line of those who want to show the player something. One after another has its turn, as
/// soon as the player has eyes for it:
///
///     Routine ParkNotices::OfferLevelUp() {
///         const Turn turn(ByItself::Level);
///         co_await turn.Come();
///         GetService<BeautifyService>().OpenLevelUpPopup();
///     }
///
/// It lasts as long as the routine or the member that holds it. `PopupGate` keeps the line: nobody has to
/// know who else is in it. Popups of events come after all these; `PopupGate::Open` is enough for them.
class Turn {
 public:
    Turn() = default;  // wants nothing
    explicit Turn(ByItself what) : Turn(what, [] { return true; }) {}
    /// Lets others go first whenever it is not due: `Turn(ByItself::Dialogue, this, &StoryService::IsDue)`.
    template <class T>
    Turn(ByItself what, const T* owner, bool (T::*isDue)() const)
        : Turn(what, [life = owner->LifeOf(), owner, isDue] { return !life.Over() && (owner->*isDue)(); }) {}

    bool HasCome() const;
    auto Come() const {
        return engine::Until{[this] { return HasCome(); }};
    }

 private:
    friend class PopupGate;
    struct Entry {
        ByItself What;
        std::function<bool()> IsDue;
        bool HasWaited = false;  // for others that are due in the same moment
    };
    Turn(ByItself what, std::function<bool()> isDue);

    std::shared_ptr<Entry> _entry;
};

}  // namespace game
