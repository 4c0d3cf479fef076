#pragma once

#include <string>

namespace server {

/// A request as it came over the wire.
struct HttpRequest {
    std::string Verb;           // "GET"
    std::string Target;         // "/identity-1/search?query=zoe&page=2"
    std::string Authorization;  // that header, or nothing
    std::string Body;
};

/// What the client gets. It reads JSON only from an answer of exactly the type "application/json".
struct Answer {
    int Status = 200;
    std::string Body;
    std::string ContentType = "text/plain";
};

}  // namespace server
