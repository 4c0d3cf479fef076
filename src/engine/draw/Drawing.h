#pragma once

#include <array>
#include <cstdint>
#include <limits>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Rect.h"
#include "engine/draw/ScreenFit.h"
#include "engine/paint/Painter.h"
#include "engine/paint/Picture.h"
#include "engine/text/Fonts.h"

namespace engine {

class Camera;
class Canvas;
class SceneObject;

/// What components draw into. Rectangles are in the units of the scene object that draws; the camera, the
/// window's size and the object's place in the world are taken care of here. Drawn things only become quads
/// here; the painter shows them later, and again in each frame in which nothing has changed.
class Drawing {
 public:
    Drawing(const Camera& camera, Painter& painter, Fonts& fonts, std::vector<Quad>& quads,
            std::vector<Rect>& clips, std::vector<QuadCorners>& corners);

    /// How everything is drawn from here on. What an object's components set in `ShapeDrawing` holds for the
    /// object and all below it, and is then undone.
    struct State {
        float Alpha = 1;
        bool Grey = false;
        std::int16_t Clip = -1;
        const Canvas* Within = nullptr;
    };
    State Current;
    /// Set by what draws in the world: later orders lie over earlier ones, equal ones by their distance.
    int Order = 0;

    /// The strongest that has been asked for. Canvases from `SharpFrom` on are left out.
    struct Blur {
        float Weight = 0;
        int SharpFrom = std::numeric_limits<int>::max();

        void Add(const Blur& other);
    };
    Blur Screen;

    struct Look {
        Color Color;
        bool FlipX = false, FlipY = false;
        bool Grey = false;
        Rect Part{0, 0, 1, 1};  // shows this share of the picture, in its place: for bars that fill
        float BorderScale = 1;  // the object's units that a unit of a nine-part picture's border takes
        float Degrees = 0;      // turned about the area's middle, counter-clockwise; not for nine-part ones
    };

    /// Fills the rectangle with the sprite. A nine-part one keeps its corners.
    void Picture(const SceneObject& at, const Rect& area, const Sprite& sprite, const Look& look);
    /// Fills the rectangle with a colour.
    void Box(const SceneObject& at, const Rect& area, const Color& color);
    /// Fills a piece of ground with a colour. It lies between four points of the world, one after another
    /// around it; pieces that share two of them meet without a gap. Small ones follow a bending way. Only
    /// opaque colours are quick to draw in software.
    void Ground(const std::array<Vector3, 4>& points, const Color& color);
    /// The text's box begins at the rectangle's lower left corner.
    void Text(const SceneObject& at, const Rect& area, const TextLayout& text, const TextStyle& style,
              float alpha);
    /// Blurs what lies behind the current canvas, or all of the world.
    void BlurBehind(float weight);
    /// Hides from here on what lies outside the rectangle.
    void ClipTo(const SceneObject& at, const Rect& area);

    /// What can be seen at all. A turned object gets a rectangle around it.
    Rect Seen(const SceneObject& at) const;
    /// How a way through the world looks from here: to the right and up.
    Vector2 OnView(Vector3 way) const;

 private:
    /// From the units of an object to pixels.
    struct Frame {
        Vector2 Origin;
        Vector2 Scale;  // pixels per unit; negative where mirrored
        float Degrees = 0;
        Vector2 At(Vector2 point) const;
    };
    Frame FrameOf(const SceneObject& at) const;
    void OnePart(const Frame& frame, const Rect& area, const engine::Picture& picture, const Look& look);
    void NineParts(const Frame& frame, const Rect& area, const engine::Picture& picture, const Look& look);
    void Part(const Frame& frame, const Rect& area, const engine::Picture& picture, const Rect& source,
              const Look& look);

    const Camera& _camera;
    Painter& _painter;
    Fonts& _fonts;
    std::vector<Quad>& _quads;
    std::vector<Rect>& _clips;
    std::vector<QuadCorners>& _corners;
    std::vector<Vector2> _outline;  // of a piece of ground
    ScreenFit _fit;
    /// Where the painter keeps pictures in their sizes, those that come nearer would need a new one in each
    /// frame. So they grow in small steps there.
    bool _growsInSteps;
};

}  // namespace engine
