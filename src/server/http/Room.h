#pragma once

#include <sys/resource.h>

#include <algorithm>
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
    /// Has the system allow the program as many files as it may have, which can still be few.
    Room() {
        rlimit files{};
        ::getrlimit(RLIMIT_NOFILE, &files);
        files.rlim_cur = files.rlim_max;
        ::setrlimit(RLIMIT_NOFILE, &files);
        _mostLines = std::clamp<std::size_t>(files.rlim_cur, 600, 20'000) - MostCallers - 100;
    }

    /// Each takes one of those files.
    void Enter(const std::shared_ptr<Caller>& caller) { Add(caller, _callers, MostCallers); }
    /// False when there is only room left for those who ask and go.
    bool HasRoomForLine(const std::shared_ptr<Caller>& line) {
        std::erase_if(_lines, [](auto& known) { return known.expired(); });
        if (_lines.size() >= _mostLines) return false;
        _lines.push_back(line);
        return true;
    }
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

    static constexpr std::size_t MostCallers = 400;
    Callers _callers, _longAnswers, _lines;
    std::size_t _mostLines;
};

}  // namespace server
