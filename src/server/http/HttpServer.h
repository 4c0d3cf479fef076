#pragma once

#include <functional>
#include <memory>
#include <string>

#include "server/http/Http.h"

namespace server {

/// Speaks HTTP with the programs of this machine, several at once and without threads, and leaves the answers
/// to one function. What is no HTTP it answers itself. Whoever says nothing has to make room when many others
/// come.
class HttpServer {
 public:
    struct Handler {
        std::function<Answer(const HttpRequest&)> Answer;
        /// Whether the sender may send a lot. Asked before the body is read; others get 401.
        std::function<bool(const HttpRequest& head)> MayBeLong;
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
