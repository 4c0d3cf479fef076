#pragma once

#include <functional>
#include <vector>

#include "support/Game.h"

/// A game in a process of its own, since a process can run only one at a time: for tests in which a player
/// has several devices. It does what the test asks while the others stand still, and answers with a number.
class DistantGame {
 public:
    using Step = std::function<int(Game&)>;

    /// No other game may run in the test's own process. It plays offline unless it gets a server.
    explicit DistantGame(std::vector<Step> steps, std::string serverUri = "");
    ~DistantGame();
    DistantGame(const DistantGame&) = delete;

    /// Throws when the step did.
    int Do(int step);

 private:
    int _line = 0;
    pid_t _process = 0;
};
