#include "engine/app/Browser.h"

#include <SDL_error.h>
#include <SDL_misc.h>

#include <algorithm>
#include <boost/algorithm/string/predicate.hpp>

#include "engine/app/App.h"
#include "engine/base/Log.h"

namespace engine {

bool OpenInBrowser(const std::string& address) {
    App::StepAside();
    constexpr const char* Allowed[] = {"https://", "http://", "mailto:", "market://"};
    if (std::none_of(std::begin(Allowed), std::end(Allowed),
                     [&](const char* scheme) { return boost::istarts_with(address, scheme); })) {
        Log::Warning("[Browser] This is no address of a web page, a mailbox or the store: ", address);
        return false;
    }
    Log::Info("[Browser] Opens ", address);
    if (!App::Settings().Window) return true;
    // Hands the address to the system's opener as one argument; no shell reads it.
    if (SDL_OpenURL(address.c_str()) == 0) return true;
    Log::Warning("[Browser] ", SDL_GetError());
    return false;
}

}  // namespace engine
