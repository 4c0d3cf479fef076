#pragma once

#include <optional>
#include <string>

#include "engine/routine/Routine.h"

namespace engine {

/// A line to a server that stays open, for whole texts in both directions: a web socket. `Web::OpenLine`
/// makes one, and the `Web` lets it go on. A routine waits with `co_await` until it is open, or will never
/// be. Dropping the last reference closes it; a closed one never opens again.
class WebLine : public Operation {
 public:
    virtual bool IsOpen() const = 0;
    /// Why it is closed, for the log.
    virtual const std::string& Error() const = 0;

    /// Texts go out in their order. What has not when the line closes is lost.
    virtual void Send(std::string text) = 0;
    /// The next text that has arrived, or none. One of more than a megabyte closes the line.
    virtual std::optional<std::string> Receive() = 0;
};

}  // namespace engine
