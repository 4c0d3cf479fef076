#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Map.h"
#include "engine/routine/Routine.h"

namespace engine {

class WebLine;
struct WebLoop;

/// How an exchange with a web server ended.
enum class WebRequestResult : std::int32_t {
    InProgress = 0,
    Success = 1,              // an answer with a status below 400
    ConnectionError = 2,      // no answer: no network, an unknown name, a refusal, or too late
    ProtocolError = 3,        // an answer with a status of 400 or more
    DataProcessingError = 4,  // an answer that broke off or cannot be read
};

/// What to ask a web server.
struct WebRequest {
    std::string Verb = "GET";
    std::string Uri;  // https://host:port/path
    Map<std::string, std::string> Headers;
    std::string Body;
    int TimeOut = 30;  // seconds for all of it, from the name's look-up to the last byte; 0 waits for ever
};

/// The headers of an answer. Their names may have come in any letter case.
struct WebHeaders : Map<std::string, std::string> {
    const std::string* Find(std::string_view name) const;
};

/// What it answered.
struct WebAnswer {
    WebRequestResult Result = WebRequestResult::InProgress;
    std::int64_t Status = 0;  // 0 when no answer came
    WebHeaders Headers;
    std::string Body;
    std::string Error;  // for the log; empty after a success
};

/// A request under way. A routine waits for it with `co_await`; dropping the last reference breaks it off.
class WebExchange : public Operation {
 public:
    virtual const WebAnswer& Answer() const = 0;
};

/// Talks to web servers, beside the frames and without threads. Owned by the application, which lets it go on
/// once a frame. Encrypted connections open only to servers that can prove their names.
class Web {
 public:
    Web();
    ~Web();

    /// Never throws for what the request says: an impossible address ends as a connection error.
    Shared<WebExchange> Send(WebRequest request);
    /// ws://host:port/path, or wss://. Throws as little.
    Shared<WebLine> OpenLine(const std::string& uri);
    /// Somebody waits for the end of a request, or for a line to open.
    bool Busy() const;

    /// Takes what has arrived. With a time, in seconds, it waits that long for the next of these.
    void EveryFrame(double longestWait = 0);

 private:
    std::unique_ptr<WebLoop> _loop;
};

/// Whether nobody else can read what is sent to that address: it is encrypted, or does not leave this
/// machine.
bool KeepsSecrets(std::string_view uri);

}  // namespace engine
