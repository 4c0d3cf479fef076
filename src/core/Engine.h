#pragma once

/// The game speaks the layer's language: inside namespace `game` its names need no `engine::`.
namespace engine {}
namespace game {
using namespace engine;
}
