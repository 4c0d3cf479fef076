#include "engine/app/LogFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>
#include <ctime>
#include <utility>

namespace engine {
namespace {

/// With the time, because the file holds more than one game.
void Print(Log::Level level, std::string_view text) {
    char time[32];
    const std::time_t now = std::time(nullptr);
    std::strftime(time, sizeof(time), "%F %T", std::localtime(&now));
    constexpr const char* Marks[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s %s%.*s\n", time, Marks[static_cast<int>(level)], static_cast<int>(text.size()),
                 text.data());
}

}  // namespace

LogFile::LogFile(std::filesystem::path file)
    : _file(std::move(file)), _terminal(::fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0)) {
    Open();
    _before = Log::SetSink([this](Log::Level level, std::string_view text) {
        std::error_code error;  // a file that somebody has removed counts as full
        if (std::filesystem::file_size(_file, error) > Full) {
            std::filesystem::rename(_file, _file.string() + ".old", error);
            Open();
        }
        Print(level, text);
    });
}

LogFile::~LogFile() {
    Log::SetSink(_before);
    ::dup2(_terminal, STDERR_FILENO);
    ::close(_terminal);
}

/// Where it can't be written, the terminal goes on to show everything.
void LogFile::Open() const {
    int file = ::open(_file.c_str(), O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0600);
    if (file < 0) return;
    ::dup2(file, STDERR_FILENO);
    ::close(file);
}

}  // namespace engine
