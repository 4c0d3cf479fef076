#pragma once

#include "engine/app/App.h"
#include "engine/draw/Stage.h"
#include "support/Game.h"

/// How many frames of the next seconds bring a new picture: few, where nobody touches anything.
inline int PicturesIn(Game& game, double seconds) {
    int pictures = 0;
    for (int i = 0; i < seconds * 60; ++i) {
        game.Frames();
        pictures += engine::App::Stage().DrawChanges();
    }
    return pictures;
}
