// The game in a window. With an argument it opens the scene of that name instead, as `./play NAME` does.

#include <SDL.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <exception>

#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/app/FolderLock.h"
#include "engine/app/Installation.h"
#include "engine/app/LogFile.h"
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"

namespace {

/// The code of the language that the player's system speaks, such as "de".
std::string SystemLanguage() {
    SDL_Locale* locales = SDL_GetPreferredLocales();  // the first is the best, and the last is empty
    std::string language = locales && locales->language ? locales->language : "en";
    SDL_free(locales);
    return language;
}

/// Whoever clicked an icon reads no terminal.
void Tell(const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, engine::AppSettings().Title.c_str(), text.c_str(),
                             nullptr);
}

}  // namespace

int main(int count, char** arguments) {
    using namespace engine;
    try {
        char* program = SDL_GetBasePath();
        AppSettings settings;
        settings.DataFolder = std::filesystem::path(program ? program : ".") / "data";
        // What is tried out in test scenes is none of the player's business.
        settings.PersistentFolder = UserDataFolder(count > 1 ? "tarrowin-scenes" : "tarrowin");
        settings.Language = SystemLanguage();
        SDL_free(program);
        if (const char* server = std::getenv("TARROWIN_SERVER")) settings.ServerUri = server;

        // One that has just been closed still waits for the server's last answers, unseen.
        FolderLock lock(settings.PersistentFolder, std::chrono::seconds(4));
        if (lock.IsTaken()) {
            const char* text = "Tarrowin is already open.";
            Tell(text);
            throw std::runtime_error(text);
        }
        CheckInstallation(settings.DataFolder);
        LogFile log(settings.PersistentFolder / "log.txt");
        App app(settings);
        // Closing the terminal ends the game as closing the window does: with a save.
        std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
        std::string scene = count > 1 ? arguments[1] : "Main";
        App::Content().GetScene(scene);  // says at once when there is none
        App::Scenes().Load(scene);
        app.Run();
        return 0;
    } catch (const engine::DamagedInstallation& damage) {
        std::fprintf(stderr, "%s\n", damage.what());
        Tell("Some of the game's files are damaged.\nPlease install Tarrowin anew. Your park is safe!");
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
