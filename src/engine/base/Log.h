#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <string_view>

namespace engine {

/// The game's diary, for its developers: what happened, what was odd, what failed. Begin a line with the
/// component's name in brackets: Log::Info("[SaveService] CloudSave preferred"). Never log a secret.
class Log {
 public:
    enum class Level { Info, Warning, Error };
    using Sink = std::function<void(Level, std::string_view)>;

    template <class... Parts>
    static void Info(const Parts&... parts) {
        Write(Level::Info, Joined(parts...));
    }
    template <class... Parts>
    static void Warning(const Parts&... parts) {
        Write(Level::Warning, Joined(parts...));
    }
    template <class... Parts>
    static void Error(const Parts&... parts) {
        Write(Level::Error, Joined(parts...));
    }

    /// Sends every line to the given function instead of the standard error stream, until it is set anew;
    /// returns the one before. Tests listen with it.
    static Sink SetSink(Sink sink);

 private:
    template <class... Parts>
    static std::string Joined(const Parts&... parts) {
        std::ostringstream text;
        (text << ... << parts);
        return text.str();
    }
    static void Write(Level level, std::string_view text);
};

/// A text for a log line: of a long one only the beginning, which would bury the other lines.
std::string Shortened(std::string_view text);

/// Logs the exception being handled; for code that must go on after another's failure.
void LogCurrentException(std::string_view where);

}  // namespace engine
