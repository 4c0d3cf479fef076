#pragma once

#include <vector>

#include "core/items/Price.h"
#include "core/process/Process.h"
#include "core/services/Service.h"
#include "merge/objects/BaseMergeObject.h"

namespace game {

/// Things in bubbles. They are lost a minute after they have come, unless the player keeps them for diamonds
/// or an advert. Whoever lays one on the board as `BubbleTrapped` needs no more than that.
class Bubbles : public Service {
 public:
    /// What it costs to keep the thing.
    static Price BurstBubblePrice(const MergeObjectTemplate& kind);

    /// Sets the thing free, for diamonds or for nothing. False when it is in no bubble any more, or the
    /// player can't pay, who is led to the shop then. The bubble waits until they are back.
    bool BurstBubbleObject(Shared<BaseMergeObject> object, bool pay);
    /// The bubble is over, and the thing with it.
    void DisposeBubble(Shared<BaseMergeObject> object);

    /// `MergeGridService` calls it when a thing in a bubble comes onto the board.
    void BeginLife(const Shared<BaseMergeObject>& object);
    /// Its minute stands still, as while an advert runs for it, or goes on.
    void PauseLife(const BaseMergeObject& object, bool paused);

 private:
    struct Bubble {
        Shared<BaseMergeObject> Object;
        Shared<Process> Life;
        TimeSpan Left;  // when it was paused
    };

    Routine AwaitDiamonds(Shared<BaseMergeObject> object);

    BOOST_DESCRIBE_CLASS(Bubbles, (Service), (), (), ())

    std::vector<Bubble> _bubbles;
};

}  // namespace game
