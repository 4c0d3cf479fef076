#pragma once

#include "engine/input/Pointer.h"
#include "engine/scene/World.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextField.h"
#include "support/StartedGame.h"
#include "ui/effects/SimpleTextEffect.h"

/// Writes a name over the one that is there.
inline void Write(Game& game, std::string_view name) {
    auto& field = game.Get<engine::TextField>("userNameInputField");
    game.Tap("userNameInputField");
    for (std::size_t i = field.Value().size(); i > 0; --i)
        engine::App::Pointer().Strike(engine::Pointer::Key::Backspace);
    game.Frames();
    game.Type(name);
}
inline void WriteName(Game& game, std::string_view name) {
    Write(game, name);
    engine::App::Pointer().Strike(engine::Pointer::Key::Enter);
    game.Frames();
}

/// What floats over the popup, and then is gone.
inline std::string Said(Game& game) {
    game.Until([&] { return game.TryFind("SimpleTextEffect") != nullptr; }, 1);
    auto effects = engine::App::World().Root().AllInChildren<game::SimpleTextEffect>();
    EXPECT_LE(effects.size(), 1u) << "it is said once";
    if (effects.empty()) return "";
    std::string text = game.Get<engine::Text>("SimpleTextEffect/text").Content();
    effects[0]->End();
    game.Frames(2);
    return text;
}
