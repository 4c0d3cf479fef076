#pragma once

namespace game {

struct BeautifyObjectSkinData;

/// An event whose looks can't be had otherwise. The park's objects put them on as soon as they are the
/// player's; the event shows them that.
class ISkinEvent {
 public:
    virtual ~ISkinEvent() = default;

    /// The player can have it right now.
    virtual bool Offers(const BeautifyObjectSkinData& skin) const = 0;
};

}  // namespace game
