/*
 * Passes each line to one sink shared by the whole program, or to stderr while none is set.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <exception>
#include <utility>

namespace engine {
namespace {

Log::Sink& CurrentSink() {
    // Made at the first call, so logging works even while other static objects are being
    // constructed.
    static Log::Sink sink;
    return sink;
}

}  // namespace

Log::Sink Log::SetSink(Sink sink) { return std::exchange(CurrentSink(), std::move(sink)); }

void Log::Write(Level level, std::string_view text) {
    if (CurrentSink()) return CurrentSink()(level, text);
    const char* mark = level == Level::Error ? "error: " : level == Level::Warning ? "warning: " : "";
    std::fprintf(stderr, "%s%.*s\n", mark, static_cast<int>(text.size()), text.data());
}

std::string Shortened(std::string_view text) {
    constexpr std::size_t Longest = 300;
    if (text.size() <= Longest) return std::string(text);
    return std::string(text.substr(0, Longest)) + "... (" + std::to_string(text.size()) + " characters)";
}

void LogCurrentException(std::string_view where) {
    try {
        // Rethrows the exception being handled to learn its type. This needs a catch block around
        // the call: with no exception under way, it ends the program.
        throw;
    } catch (const std::exception& e) {
        Log::Error("[", where, "] ", e.what());
    } catch (...) {
        Log::Error("[", where, "] an exception that says nothing of itself");
    }
}

}  // namespace engine
