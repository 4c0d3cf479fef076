#include "engine/app/Notifications.h"

#include <fcntl.h>
#include <SDL_image.h>
#include <sys/wait.h>
#include <unistd.h>

#include <boost/algorithm/string/replace.hpp>

#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/base/Log.h"
#include "engine/paint/Atlas.h"

namespace engine {
namespace {

using Command = std::vector<std::string>;

/// Runs one of the desktop's own tools, which gets texts as arguments; no shell reads them. Where it is
/// missing, nothing happens. Between the two forks the first child ends, so that the game need not wait for
/// the tool. What that prints goes to the end of a file.
void Run(Command command, const std::filesystem::path& output = "/dev/null") {
    std::vector<char*> arguments;
    for (auto& argument : command) arguments.push_back(argument.data());
    arguments.push_back(nullptr);
    pid_t child = ::fork();
    if (child == 0) {
        if (::fork() == 0) {
            ::dup2(::open("/dev/null", O_WRONLY), STDERR_FILENO);  // complaints help no player
            ::dup2(::open(output.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600), STDOUT_FILENO);
            ::execvp(arguments[0], arguments.data());
        }
        ::_exit(0);
    }
    if (child > 0) ::waitpid(child, nullptr, 0);
}

/// Where the desktop finds the icons, also once the game has ended.
std::filesystem::path IconFolder() { return App::Settings().PersistentFolder / "notices"; }

/// By which systemd knows the notices of this game; test scenes have another folder.
std::string UnitName(const std::string& which) {
    return App::Settings().PersistentFolder.filename().string() + "-notice-" + which;
}

/// Has the desktop's number of each notice that it has shown since the player left. It goes when they log
/// out, after which the desktop counts anew.
std::filesystem::path ShownFile() {
    const char* session = std::getenv("XDG_RUNTIME_DIR");
    return (session ? session : App::Settings().PersistentFolder) / UnitName("shown");
}

std::string FileOf(const Sprite& icon) {
    if (!icon) return "";
    const auto file = IconFolder() / (icon->Name + ".png");
    std::error_code ignored;  // without its icon a notice still says what it says
    if (exists(file, ignored)) return file;
    std::filesystem::create_directories(file.parent_path(), ignored);
    Atlas::Level picture = App::Atlas().Unpack(*icon.Get(), 1);
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(
        picture.Pixels.data(), picture.Width, picture.Height, 32, picture.Width * 4, SDL_PIXELFORMAT_RGBA32);
    if (surface) IMG_SavePNG(surface, file.c_str());
    SDL_FreeSurface(surface);
    return file;
}

Command ShowOnDesktop(const Notification& notification) {
    return {"notify-send",
            "--print-id",
            "--app-name",
            App::Settings().Title,
            "--icon",
            FileOf(notification.SmallIcon),
            "--hint",
            "string:image-path:" + FileOf(notification.LargeIcon),
            "--",
            notification.Title,
            notification.Text};
}

void Show(const Notification& notification) {
    Log::Info("[Notifications] ", notification.Title, " ", notification.Text);
    if (App::Settings().Window) Run(ShowOnDesktop(notification), ShownFile());
}

void TakeOffDesktop() {
    std::istringstream shown(ReadFile(ShownFile()).value_or(""));
    for (std::uint32_t number; shown >> number;) {
        Run({"busctl", "--user", "call", "org.freedesktop.Notifications", "/org/freedesktop/Notifications",
             "org.freedesktop.Notifications", "CloseNotification", "u", std::to_string(number)});
    }
    std::error_code ignored;
    remove(ShownFile(), ignored);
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

void Notifications::CancelAll() {
    _scheduled.clear();
    if (App::Settings().Window) TakeOffDesktop();
}

void Notifications::EveryFrame(DateTime utcNow) {
    std::erase_if(_scheduled, [&](auto& notification) {
        if (notification.TriggerTime > utcNow) return false;
        Show(notification);
        return true;
    });
}

void Notifications::LeaveToSystem(DateTime utcNow) {
    EveryFrame(utcNow);  // a timer for what is over would never go off
    for (auto& notification : _scheduled) {
        Command command{"systemd-run",
                        "--user",
                        "--collect",
                        "--unit=" + UnitName(std::to_string(notification.Identifier)),
                        "--on-calendar=@" + std::to_string(notification.TriggerTime.UnixSeconds()),
                        "--property=StandardOutput=append:" + ShownFile().string(),
                        "--setenv=LC_ALL=C.UTF-8"};
        // systemd would take what follows a single "$" for a variable.
        for (auto& argument : ShowOnDesktop(notification))
            command.push_back(boost::replace_all_copy(argument, "$", "$$"));
        Run(command);
    }
}

void Notifications::TakeFromSystem() {
    Run({"systemctl", "--user", "stop", UnitName("*.timer")});
    TakeOffDesktop();
    std::error_code ignored;  // old icons only take room
    remove_all(IconFolder(), ignored);
}

}  // namespace engine
