#pragma once

#include "core/process/ProcessService.h"
#include "core/services/GetService.h"
#include "support/Allocations.h"
#include "support/Game.h"

/// Counts the allocations of most of a second in which no countdown is drawn anew.
inline int AllocationsBetweenTicks(Game& game) {
    bool ticked = false;
    engine::Owner listener;
    game::GetService<game::ProcessService>().OnTick.Add(&listener, [&] { ticked = true; });
    game.Until([&] { return ticked; });
    game.Frames(3);
    Allocations allocations;
    game.Frames(50);
    return allocations.Count();
}
