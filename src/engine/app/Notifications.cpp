#include "engine/app/Notifications.h"

#include <sys/wait.h>
#include <unistd.h>

#include "engine/app/App.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

/// The desktop's own tool gets the texts as arguments; no shell reads them. Where it is missing, nothing
/// happens. Between the two forks the first child ends, so that the game need not wait for the tool.
void ShowOnDesktop(const Notification& notification) {
    const char* arguments[] = {"notify-send",
                               "--app-name",
                               App::Settings().Title.c_str(),
                               "--",
                               notification.Title.c_str(),
                               notification.Text.c_str(),
                               nullptr};
    pid_t child = ::fork();
    if (child == 0) {
        if (::fork() == 0) ::execvp(arguments[0], const_cast<char**>(arguments));
        ::_exit(0);
    }
    if (child > 0) ::waitpid(child, nullptr, 0);
}

void Show(const Notification& notification) {
    Log::Info("[Notifications] ", notification.Title, " ", notification.Text);
    if (App::Settings().Window) ShowOnDesktop(notification);
}

}  // namespace

std::int32_t Notifications::Schedule(Notification notification) {
    notification.Identifier = ++_lastIdentifier;
    _scheduled.push_back(std::move(notification));
    return _lastIdentifier;
}

void Notifications::Cancel(std::int32_t identifier) {
    std::erase_if(_scheduled, [&](auto& notification) { return notification.Identifier == identifier; });
}

void Notifications::EveryFrame(DateTime utcNow) {
    std::erase_if(_scheduled, [&](auto& notification) {
        if (notification.TriggerTime > utcNow) return false;
        Show(notification);
        return true;
    });
}

}  // namespace engine
