#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "server/http/Http.h"

namespace server {

/// Thrown by a handler that does not do what it is asked. The reason is for people who read the answer.
struct Refusal {
    int Status;
    std::string Reason;
};

/// A request as the APIs see it: with its address taken apart and decoded.
struct Request {
    /// Refuses an address that cannot be read.
    explicit Request(const HttpRequest& http);

    /// The value of "?key=value"; empty when there is none.
    std::string Parameter(std::string_view key) const;

    std::string Verb;
    std::string Api;                // "identity", without the version that may follow it
    std::vector<std::string> Path;  // what lies below: {"fetch", "d41d8c"}
    std::vector<std::pair<std::string, std::string>> Parameters;
    std::string Token;  // of "Authorization: Bearer …"
    std::string Body;
};

/// Refuses a text that is no whole number.
int ToNumber(std::string_view text);

}  // namespace server
