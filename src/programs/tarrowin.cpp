// The game in a window. With an argument it opens the scene of that name instead, as `./play NAME` does.

#include <SDL.h>

#include <cstdio>
#include <exception>

#include "engine/app/App.h"
#include "engine/app/Files.h"
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"

int main(int count, char** arguments) {
    using namespace engine;
    try {
        char* program = SDL_GetBasePath();
        AppSettings settings;
        settings.DataFolder = std::filesystem::path(program ? program : ".") / "data";
        settings.PersistentFolder = UserDataFolder("tarrowin");
        SDL_free(program);

        App app(settings);
        std::string scene = count > 1 ? arguments[1] : "Main";
        App::Content().GetScene(scene);  // says at once when there is none
        App::Scenes().Load(scene);
        app.Run();
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
