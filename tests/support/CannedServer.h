#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>
#include <string>
#include <string_view>
#include <thread>

/// Answers one request with the given bytes, whatever it asks, and hangs up.
class CannedServer {
 public:
    explicit CannedServer(std::string answer) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        auto* place = reinterpret_cast<sockaddr*>(&address);
        if (bind(_listener, place, size) || listen(_listener, 1) || getsockname(_listener, place, &size))
            throw std::runtime_error("No port is free");
        Uri = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        _thread = std::thread([this, answer = std::move(answer)] { Serve(answer); });
    }
    ~CannedServer() {
        shutdown(_listener, SHUT_RDWR);
        _thread.join();
        close(_listener);
    }

    std::string Uri;
    std::string Asked;  // complete when the answer has arrived

 private:
    void Serve(std::string_view answer) {
        int client = accept(_listener, nullptr, nullptr);
        char letters[4096];
        while (!Asked.ends_with("\r\n\r\n") && !Asked.ends_with("<end>")) {
            ssize_t count = read(client, letters, sizeof letters);
            if (count <= 0) break;
            Asked.append(letters, count);
        }
        while (!answer.empty()) {
            ssize_t count = send(client, answer.data(), answer.size(), MSG_NOSIGNAL);
            if (count <= 0) break;
            answer.remove_prefix(count);
        }
        if (client >= 0) close(client);
    }

    int _listener = socket(AF_INET, SOCK_STREAM, 0);
    std::thread _thread;
};
