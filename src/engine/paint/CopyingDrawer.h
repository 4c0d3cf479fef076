#pragma once

#include "engine/paint/QuadDrawer.h"
#include "engine/paint/Raster.h"
#include "engine/paint/ScaledPictures.h"

namespace engine {

/// Draws in software, upon pixels that the painter owns: each picture at rest is kept at its size on screen
/// and copied from there.
class CopyingDrawer : public QuadDrawer {
 public:
    CopyingDrawer(PixelImage& target, const Atlas& atlas) : _target(target), _pictures(atlas) {}

    void Draw(std::span<const Quad> quads, std::span<const Rect> clips,
              std::span<const QuadCorners> corners) override;
    void EndFrame() override { _pictures.EndFrame(); }
    bool IsRough() const override { return _pictures.IsRough(); }

 private:
    void DrawUpright(const Quad& quad);
    void DrawTurned(const Quad& quad);

    PixelImage& _target;
    Raster _raster{_target};
    ScaledPictures _pictures;
};

}  // namespace engine
