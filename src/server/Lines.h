#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/describe/Json.h"
#include "server/http/Line.h"

namespace server {

/// The open lines to players' games. A player has as many as games that run, up to ten: then the oldest makes
/// room. A phone that changes networks leaves lines behind on which nobody is any more.
class Lines {
 public:
    /// Once there are so many, each player has one before others have several.
    explicit Lines(std::size_t most) : _most(most) {}

    /// The line has shown a token of the player. False when there is no room for it.
    bool Add(std::int32_t player, const std::shared_ptr<Line>& line);

    /// Sends a packet to a player, on all of their lines. It goes out once the request that sends it stands,
    /// and is lost for players who are away. Each kind of packet has a number that the game knows.
    template <class Packet>
    void Send(std::int32_t player, int kind, const Packet& packet) {
        _waiting.emplace_back(player, std::to_string(kind) + "-~#" + engine::ToJson(packet));
    }
    /// Sends what came on the line of one player to all others; false when nobody knows whose line it is.
    bool PassOn(const std::shared_ptr<Line>& line, const std::string& text);

    /// Called at the end of each request: the first one when it has succeeded.
    void Deliver();
    void Forget() { _waiting.clear(); }

 private:
    std::int32_t PlayerWithMost() const;
    void CutOldest(std::int32_t player);

    std::size_t _most;
    std::multimap<std::int32_t, std::weak_ptr<Line>> _lines;
    std::vector<std::pair<std::int32_t, std::string>> _waiting;  // packets, with whom they are for
};

}  // namespace server
