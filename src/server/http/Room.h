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
    /// Whether it only asks and goes, or has yet to tell who it is.
    virtual bool IsStranger() const { return true; }
    /// Room is needed for others.
    virtual void Cut() = 0;
};

/// Keeps those who connect and then do nothing from taking what all others need: each takes one of the files
/// that the system allows the program. Owned by the HTTP server.
class Room {
 public:
    /// Has the system allow as many as it may, and tells how many are left for lines that players have.
    static std::size_t ForLines() {
        rlimit files{};
        ::getrlimit(RLIMIT_NOFILE, &files);
        files.rlim_cur = files.rlim_max;
        ::setrlimit(RLIMIT_NOFILE, &files);
        constexpr std::size_t Others = MostStrangers + 100;
        return std::max<std::size_t>(files.rlim_cur, Others + 100) - Others;
    }

    void Enter(const std::shared_ptr<Caller>& caller) { Add(caller, _strangers, MostStrangers); }
    /// A long answer lies in memory until the caller has taken it: 100 MB at most.
    void AnswerAtLength(const std::shared_ptr<Caller>& caller) { Add(caller, _longAnswers, 25); }

 private:
    using Callers = std::deque<std::weak_ptr<Caller>>;  // the oldest first

    static void Add(const std::shared_ptr<Caller>& caller, Callers& callers, std::size_t most) {
        std::erase_if(callers, [](auto& known) {
            const auto caller = known.lock();
            return !caller || !caller->IsStranger();
        });
        callers.push_back(caller);
        if (callers.size() <= most) return;
        callers.front().lock()->Cut();
        callers.pop_front();
    }

    static constexpr std::size_t MostStrangers = 400;
    Callers _strangers, _longAnswers;
};

}  // namespace server
