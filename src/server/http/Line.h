#pragma once

#include <string>

namespace server {

/// A line to a client that stays open.
class Line {
 public:
    virtual ~Line() = default;
    /// Texts go out in their order. Those for a closed line are lost.
    virtual void Send(std::string text) = 0;
    /// Ends it without a word.
    virtual void Cut() = 0;
};

}  // namespace server
