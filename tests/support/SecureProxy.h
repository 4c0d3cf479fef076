#pragma once

#include <atomic>
#include <filesystem>
#include <string>
#include <thread>
#include <vector>

struct ssl_ctx_st;

/// Stands before the game server as in the world outside: clients speak to it encrypted, at the same address
/// whatever server is behind it. Its certificate is for "localhost", and for no other name.
class SecureProxy {
 public:
    /// The address of the server behind it, "http://127.0.0.1:4711".
    explicit SecureProxy(const std::string& server);
    ~SecureProxy();
    void Forward(const std::string& server);

    std::string Uri(const std::string& host = "localhost") const {
        return "https://" + host + ":" + std::to_string(_port);
    }

    /// While it exists, whoever starts to speak encrypted trusts this proxy, and nobody else.
    class Trust {
     public:
        explicit Trust(const SecureProxy& proxy);
        ~Trust();
        Trust(const Trust&) = delete;
    };

 private:
    void MakeCertificate();
    void Accept();
    void Serve(int client);

    std::filesystem::path _folder;
    ssl_ctx_st* _context;
    int _listener, _port = 0;
    std::atomic<int> _serverPort = 0;
    std::vector<std::thread> _talks;
    std::thread _accepting;
};
