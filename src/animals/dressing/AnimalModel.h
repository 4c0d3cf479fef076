#pragma once

#include "animals/dressing/CustomizationData.h"
#include "engine/base/Map.h"
#include "engine/base/Rect.h"
#include "engine/base/Shared.h"
#include "engine/draw/WorldVisual.h"

namespace game {

/// An animal that can be seen from all around, though there is only one picture of it: from its left side. It
/// gets narrower as it turns, and looks the other way once it has turned past the viewer, which it does with
/// a small hop. What it wears goes round with it: a bag on the near side is soon on the far one, where it
/// peeps out over the back.
///
/// The object stands at its feet. Where something above it mirrors it, as for those who walk through the
/// park, it has turned half round.
class AnimalModel : public WorldVisual {
 public:
    /// Where it wears something, from its feet to the right and up, in heights of its picture.
    struct WearingPlace {
        Vector2 At;
        float Head = 0.3f;  // how large a head is there, likewise
        BOOST_DESCRIBE_CLASS(WearingPlace, (), (At, Head), (), ())
    };

    const engine::Sprite& Sprite() const { return _sprite; }
    /// How far above the lower edge of its picture it stands, in heights of that.
    float Feet() const { return _feet.y; }

    /// Degrees; 0 looks to the left. More of them turn its near side to the right.
    float Heading() const { return _heading; }
    void SetHeading(float degrees);

    bool Has(CustomizationSlot slot) const { return _places.Contains(slot); }
    const Map<CustomizationSlot, WearingPlace>& Places() const { return _places; }
    /// In place of what it wears there. Something new falls into its place, if somebody may be looking.
    void PutOn(const Shared<const CustomizationData>& accessory);
    const Map<CustomizationSlot, Shared<const CustomizationData>>& Worn() const { return _worn; }

    /// A picture of which it consists, in its object's units.
    struct Part {
        engine::Sprite Sprite;
        Rect Area;
        bool FlipX = false;
        float Degrees = 0;
        bool operator==(const Part&) const = default;
    };
    /// All of them, from the farthest to the nearest.
    std::vector<Part> Parts() const;

    void Created() override;
    void EveryFrame() override;
    void Draw(Drawing& drawing) const override;

 private:
    struct Pose;
    Pose PoseNow() const;
    Part PartOf(const Pose& pose, CustomizationSlot slot, const CustomizationData& worn) const;

    engine::Sprite _sprite;
    Vector2 _feet{0.5f, 0.06f};  // where on the picture they are
    Map<CustomizationSlot, WearingPlace> _places;
    float _heading = 0;
    Map<CustomizationSlot, Shared<const CustomizationData>> _worn;
    BOOST_DESCRIBE_CLASS(AnimalModel, (WorldVisual), (), (), (_sprite, _feet, _places, _heading, _worn))

    float _side = 1;  // 1 while it looks to the left, -1 to the right, and between while it changes over
    bool _looksRight = false;
    Map<CustomizationSlot, float> _falling;  // for how long what is new there has fallen
};

}  // namespace game
