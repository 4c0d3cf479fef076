#include "engine/app/Clipboard.h"

#include <SDL_clipboard.h>
#include <SDL_error.h>

#include "engine/app/App.h"
#include "engine/base/Log.h"

namespace engine {

void Clipboard::SetText(const std::string& text) {
    _text = text;
    if (!App::Settings().Window || SDL_SetClipboardText(text.c_str()) == 0) return;
    Log::Warning("[Clipboard] ", SDL_GetError());
}

}  // namespace engine
