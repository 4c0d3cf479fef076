#pragma once

#include <cstddef>
#include <deque>
#include <memory>

namespace server {

/// Somebody who has connected.
class Caller {
 public:
    virtual ~Caller() = default;
    /// Room is needed for others, and this one keeps the server waiting.
    virtual void CloseIfIdle() = 0;
};

/// Keeps those who connect and then do nothing from taking what all others need. Owned by the HTTP server.
class Room {
 public:
    /// Each takes one of the files that the system allows the program, which are few.
    void Enter(const std::shared_ptr<Caller>& caller) { Add(caller, _callers, 400); }
    /// A long answer lies in memory until the caller has taken it: 100 MB at most.
    void AnswerAtLength(const std::shared_ptr<Caller>& caller) { Add(caller, _longAnswers, 25); }

 private:
    using Callers = std::deque<std::weak_ptr<Caller>>;  // the oldest first

    static void Add(const std::shared_ptr<Caller>& caller, Callers& callers, std::size_t most) {
        std::erase_if(callers, [](auto& known) { return known.expired(); });
        callers.push_back(caller);
        if (callers.size() <= most) return;
        if (auto oldest = callers.front().lock()) oldest->CloseIfIdle();
        callers.pop_front();
    }

    Callers _callers, _longAnswers;
};

}  // namespace server
