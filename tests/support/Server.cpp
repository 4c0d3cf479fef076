#include "support/Server.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <stdexcept>

#include "support/Folders.h"

namespace {

/// Starts a program whose standard output goes into the pipe.
pid_t Spawn(std::vector<std::string> command, int output) {
    std::vector<char*> arguments;
    for (std::string& word : command) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, output, STDOUT_FILENO);
    pid_t process = 0;
    int error = posix_spawn(&process, arguments[0], &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (error) throw std::runtime_error(command[0] + " cannot be started");
    return process;
}

std::string ReadLine(int handle) {
    std::string line;
    for (char letter; read(handle, &letter, 1) == 1 && letter != '\n';) line += letter;
    return line;
}

}  // namespace

Server::Server(const std::vector<std::string>& options, std::filesystem::path file) : _file(std::move(file)) {
    if (_file.empty()) {
        _ownFolder = FreshFolder();
        _file = _ownFolder / "server.sqlite";
    }
    Start(options);
}

Server::~Server() {
    Stop();  // a server that did not end well ends the tests too, which no one overlooks
    if (!_ownFolder.empty()) std::filesystem::remove_all(_ownFolder);
}

void Server::Start(const std::vector<std::string>& options) {
    Stop();
    // Games that are tested play minutes in a second, and how many depends on the machine.
    std::vector<std::string> command{
        BuildFolder() / "server", _file,    "--prices", BuildFolder() / "made" / "prices.json",
        "--most-changes",         "1000000"};
    command.insert(command.end(), options.begin(), options.end());
    int pipe[2];
    if (pipe2(pipe, O_CLOEXEC) != 0) throw std::runtime_error("There is no pipe to the server");
    _process = Spawn(command, pipe[1]);
    close(pipe[1]);
    _uri = ReadLine(pipe[0]);
    close(pipe[0]);
    if (_uri.empty()) throw std::runtime_error("The game server did not start");
}

void Server::Pause() { kill(_process, SIGSTOP); }
void Server::GoOn() { kill(_process, SIGCONT); }

void Server::Stop() {
    if (!_process) return;
    kill(_process, SIGTERM);
    int status = 0;
    waitpid(std::exchange(_process, 0), &status, 0);
    if (status != 0) throw std::runtime_error("The game server did not end well");
}
