#pragma once

#include <functional>
#include <memory>
#include <string>

#include "server/http/Http.h"
#include "server/http/Line.h"

namespace server {

/// Speaks HTTP with the programs of this machine, several at once and without threads, and leaves the answers
/// to a `Handler`. What is no HTTP it answers itself. When too many come at once, those who came first have
/// to make room, but for players on their lines.
///
/// At "/push" it opens lines, on which both sides may speak at any time. A line stays open as long as the
/// client says the right things, and soon, and answers pings.
class HttpServer {
 public:
    struct Handler {
        std::function<Answer(const HttpRequest&)> Answer;
        /// Whether the sender may send a lot. Asked before the body is read; others get 401.
        std::function<bool(const HttpRequest& head)> MayBeLong;
        /// Takes what a client says on a line; false closes it.
        std::function<bool(const std::shared_ptr<Line>& line, const std::string& text)> Hear;
        /// Cuts each line after that many seconds; 0 cuts none.
        int LineLifetime = 0;
    };

    /// Takes a free port; throws when it gets none.
    explicit HttpServer(Handler handler);
    ~HttpServer();

    std::string Uri() const;
    /// Serves until the system asks the program to end.
    void Run();

 private:
    struct Loop;
    std::unique_ptr<Loop> _loop;
};

}  // namespace server
