#pragma once

namespace game {

/// The store's own way to let players rate the game without leaving it. Only the store of a phone has one:
/// this one shows nothing, but otherwise does what that does, so the focus goes and comes back.
class ReviewClient {
 public:
    /// Whether the player may be asked now, as 0 or the store's error. If so, there is a ticket for one
    /// review.
    int RequestTicket();
    bool HasTicket() const { return _hasTicket; }
    /// Uses up the ticket; 0 or the store's error.
    int Review();

    int Reviews = 0;  // that players have been led to
    int Status = 0;   // what the store answers; tests let it fail

 private:
    bool _hasTicket = false;
};

}  // namespace game
