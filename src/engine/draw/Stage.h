#pragma once

#include <optional>
#include <vector>

#include "engine/base/Rect.h"
#include "engine/draw/Composition.h"
#include "engine/draw/Drawing.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera;
class Canvas;
class World;

/// Puts the picture of a frame together: what each camera sees of the world, and the canvases over it. It is
/// drawn only when it looks different from the last one. Owned by the application; who wants a picture of
/// what one camera sees makes another, for a painter of its own.
class Stage {
 public:
    Stage(World& world, Painter& painter, Fonts& fonts, const Color& ground = Color::Black())
        : _world(world), _painter(painter), _fonts(fonts), _ground(ground) {}

    /// The camera that shows the canvases, or none.
    Camera* InterfaceCamera() const;
    /// The camera through which the object is seen, the uppermost of several, or none.
    Camera* CameraOf(const SceneObject& object) const;
    /// Where the object's middle shows on the screen; nothing when no camera sees it.
    std::optional<Vector2> PlaceOnScreen(const SceneObject& object) const;

    /// What fills the window beside the screen; see `Surround`.
    void SetSurround(const Sprite& picture) { _surround = picture; }

    // Cameras and canvases say themselves when they begin and cease to take part.
    void Add(Camera& camera) { _cameras.push_back(&camera); }
    void Add(Canvas& canvas) { _activeCanvases.push_back(&canvas); }
    void Remove(Camera& camera) { std::erase(_cameras, &camera); }
    void Remove(Canvas& canvas) { std::erase(_activeCanvases, &canvas); }
    std::span<Canvas* const> Canvases() const { return _activeCanvases; }

    /// Lets the canvases follow the interface camera.
    void PlaceCanvases();

    void Draw();
    /// Draws unless the display shows the same picture already, and says whether it did: a game at rest shall
    /// not warm the player's hand.
    bool DrawChanges();
    /// The display has lost the picture, as when another window lay over it.
    void DrawAnyway() { _lost = true; }
    /// What the screen shows now gives way softly to what comes, such as another place. Fading a group of
    /// pictures that cover each other would let them shine through each other instead.
    void Melt(double seconds);
    /// What lies behind a popup is taken once, when it opens: for who takes that away meanwhile.
    void BlurAnew() { _blurTaken = false; }
    /// What the last picture was made of, in the order of drawing.
    std::span<const Quad> Quads() const { return _shown.Quads(); }
    std::span<const QuadCorners> Corners() const { return _shown.Corners(); }

 private:
    struct Layer {  // the quads of one thing, or of a whole canvas
        int Subject, Camera;
        bool IsBeforeHill;
        int Order;
        float Distance;
        std::size_t First, Count;
    };
    struct Waiting {  // a canvas that is drawn on its own
        const SceneObject* Object;
        const Canvas* Canvas;
        Drawing::State State;
    };

    bool HasChanged() const;
    bool Sharpen();
    bool Compose();
    void FollowBlur();
    bool LooksDifferent() const;
    void Show();
    void Paint();
    void Paint(std::span<const Quad> quads);
    void PaintMelting();
    void PaintSurround();
    void Collect();
    void CollectCamera(const Camera& camera);
    void Walk(const SceneObject& object, Drawing& drawing, const Camera& camera, const Canvas* within);
    void DrawCanvas(const Waiting& canvas, Drawing& drawing, const Camera& camera);
    void AddLayer(const Camera& camera, int order, Vector3 place, std::size_t first);

    World& _world;
    Painter& _painter;
    Fonts& _fonts;
    Color _ground;  // where nothing is drawn

    std::vector<Camera*> _cameras;
    std::vector<Canvas*> _activeCanvases;
    std::vector<Quad> _collected;
    std::vector<Rect> _clips;
    std::vector<QuadCorners> _corners;
    Composition _shown, _before;
    std::vector<Layer> _layers;
    std::vector<Waiting> _canvases;
    std::uint64_t _changes = 0;
    Vector2 _size;
    Sprite _surround;
    int _letters = 0;    // the painter's version of them
    int _still = 0;      // frames without a new picture
    bool _lost = false;  // the display shows nothing of it any more

    Drawing::Blur _blur, _blurBefore;
    double _meltEnd = 0, _meltSeconds = 0;
    bool _melts = false;
    bool _blurTaken = false;  // once, when the blur begins: what lies behind it may stand still
    bool _blurGoes = false;
};

}  // namespace engine
