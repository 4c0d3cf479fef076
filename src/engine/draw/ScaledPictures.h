#pragma once

#include <SDL.h>

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Pixels.h"

namespace engine {

/// Pictures at the sizes they have on screen, so that drawing them in software is a plain copy. A size that
/// is seen for a single frame, as in a growing picture, is forgotten at once; beyond a budget of memory those
/// unused for longest go first.
class ScaledPictures {
 public:
    struct Version {
        SDL_Texture* Texture = nullptr;  // none where the whole of it has one colour
        Argb Color = 0;
        bool Opaque = false;
        std::uint32_t LastFrame = 0;
        std::size_t Bytes = 0;
    };

    ScaledPictures(SDL_Renderer* renderer, const Atlas& atlas) : _renderer(renderer), _atlas(atlas) {}
    ~ScaledPictures() { Clear(); }

    /// The quad's picture, flipped and greyed as the quad says, in this size. Valid until the end of the
    /// frame. Looks first at the version found here in the last frame, because most frames repeat it.
    const Version& Find(const Quad& quad, int width, int height);
    void EndFrame();
    void Clear();

 private:
    struct Key {
        const Picture* Picture = nullptr;
        Rect Source;
        int Width = 0, Height = 0;
        bool FlipX = false, FlipY = false, Grey = false;
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        std::size_t operator()(const Key& key) const;
    };
    using Versions = std::unordered_map<Key, Version, Hash>;

    Version Make(const Key& key);
    void Remove(Versions::iterator version);
    void KeepBudget();

    SDL_Renderer* _renderer;
    const Atlas& _atlas;
    Versions _versions;
    std::vector<Versions::value_type*> _lastFound;  // by the order in which a frame asks
    std::size_t _asked = 0;
    std::vector<Key> _new;  // made in this frame or the last one
    std::size_t _newBefore = 0;
    std::size_t _bytes = 0;
    std::uint32_t _frame = 1;
};

}  // namespace engine
