#pragma once

#include <cstdint>
#include <map>
#include <tuple>
#include <unordered_map>
#include <vector>

#include "engine/paint/Atlas.h"
#include "engine/paint/Painter.h"
#include "engine/paint/Raster.h"
#include "engine/paint/Resample.h"

namespace engine {

/// Pictures as drawing in software needs them: at the sizes that they have on screen, where it is a plain
/// copy. One that grows, shrinks or turns would need a new copy in each frame, and is drawn as on a graphics
/// card, from the next of its half-size levels. Beyond a budget of memory those unused for longest go first.
class ScaledPictures {
 public:
    struct Version {
        PixelImage Pixels;  // none where the whole of it has one colour, or as long as it has no copy
        Argb Color = 0;
        bool HasOneColor = false, IsOpaque = false;
        std::uint32_t LastFrame = 0, Frames = 0;  // that have asked for it, one after another
    };

    explicit ScaledPictures(const Atlas& atlas) : _atlas(atlas), _changes(atlas.Pictures().size()) {}

    /// The quad's picture, flipped and greyed as the quad says, in this size. Valid until the end of the
    /// frame. Looks first at the version found here in the last frame, because most frames repeat it.
    const Version& Find(const Quad& quad, int width, int height);
    /// The same, to be stretched or turned.
    PixelPart Level(const Quad& quad);
    void EndFrame();
    /// Whether something in the last frame will have its own copy soon, if it stays as large as it is.
    bool IsRough() const { return _isRough; }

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
    struct LevelPixels {
        PixelImage Pixels;  // with a clear rim
        std::uint32_t LastFrame = 0;
    };

    struct Change {  // to a new size
        std::uint32_t Frame = 0;
        bool IsOneOfMany = false;  // the picture grows or shrinks
    };

    bool IsChanging(const Picture& picture);
    PixelArea AreaOf(const Key& key) const;
    void FindColor(const Key& key, Version& version);
    void Make(const Key& key, Version& version);
    const PixelImage& LevelOf(const Picture& picture, int level, bool grey);
    PixelImage MakeLevel(const Picture& picture, int level, bool grey);
    void Remove(Versions::iterator version);
    void KeepBudget();

    const Atlas& _atlas;
    Versions _versions;
    std::vector<Versions::value_type*> _lastFound;  // by the order in which a frame asks
    std::size_t _asked = 0;
    std::vector<Key> _new;  // first asked for in this frame or the last one
    std::size_t _newBefore = 0;
    std::size_t _bytes = 0;
    std::vector<Change> _changes;  // the last one of each picture
    std::map<std::tuple<const Picture*, int, bool>, LevelPixels> _levels;
    int _made = 0;  // pixels, in this frame
    bool _isRough = false, _willBeRough = false;
    std::uint32_t _frame = 100;  // what has never been lies long ago
};

}  // namespace engine
