#pragma once

#include <sys/types.h>

#include <filesystem>
#include <string>
#include <vector>

/// The real game server, with a database of its own that outlasts `Stop`. Its options are those of the
/// program: `Server server({"--maintenance"});`. It can fail in every way that `build/play/server` lists.
/// `drive` joins the one that TARROWIN_SERVER names.
class Server {
 public:
    /// Two servers may share a file.
    explicit Server(const std::vector<std::string>& options = {}, std::filesystem::path file = {});
    ~Server();
    Server(const Server&) = delete;

    /// Anew, at another address.
    void Start(const std::vector<std::string>& options = {});
    /// Until it goes on, it takes questions and answers none.
    void Pause();
    void GoOn();
    /// Throws when it did not end well, as after a finding of the sanitizers.
    void Stop();

    /// Of the last start; nobody answers there while it is stopped.
    const std::string& Uri() const { return _uri; }
    const std::filesystem::path& File() const { return _file; }

 private:
    std::filesystem::path _file, _ownFolder;
    std::string _uri;
    pid_t _process = 0;
};
