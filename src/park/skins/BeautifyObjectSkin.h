#pragma once

#include <optional>
#include <vector>

#include "core/Engine.h"
#include "engine/base/Signal.h"
#include "engine/scene/Component.h"
#include "park/data/BeautifyObjectSaveData.h"

namespace game {

/// The looks of a park object, beside its `BeautifyObject`. They are there once all of its stages are built:
/// then it shows the one that the player has chosen, or tries on right now, in place of its last picture.
/// Which ones the player owns stands in the object's record.
class BeautifyObjectSkin : public Component {
 public:
    /// Another one is seen, chosen or owned.
    Signal<> OnSkinChanged;

    /// The object's record has been read.
    void Setup(Shared<BeautifyObjectSaveData> record);

    const std::vector<BeautifyObjectSkinData>& Skins() const;
    bool IsAvailable() const;
    bool IsUnlocked(std::int32_t skin) const;
    /// The player may know of it. An event's look is there while the event has it, and for ever for who got
    /// it then.
    bool IsListed(std::int32_t skin) const;
    /// There is another one than that in which it was built.
    bool HasChoice() const;
    /// The one that is seen, which may only be tried on.
    std::int32_t ActualSkin() const { return _preview.value_or(SelectedSkin()); }
    /// What the camera looks at to show that one.
    Vector3 CameraTarget() const;

    /// Puts on one that the player owns, for good; another one is only tried on, until `ResetSkin`.
    void ChangeSkin(std::int32_t skin);
    void ResetSkin();
    /// The player pays for it, and it is put on. False, and nothing happens, when they own it already or
    /// lack something.
    bool UnlockSkin(std::int32_t skin);
    /// One will come by itself, and be put on, and none has yet. Those of events don't count, which may be
    /// months away.
    bool WaitsForSkin() const;

    /// As seen on the screen, in cells. All looks are about as large.
    Vector2 Size() const { return _size; }

    static constexpr std::string_view Needed[] = {"models"};

 private:
    std::int32_t SelectedSkin() const;
    void Own(std::int32_t skin);
    /// False when there is no new one.
    bool UnlockCounted();
    void Show();
    Routine ShowOff(std::int32_t skin);
    Routine Perform(std::int32_t skin);
    Routine PlayShow(std::int32_t skin);
    Routine Leap(std::int32_t skin);

    std::vector<Ref<SceneObject>> _models;  // in the order of the looks
    Ref<SceneObject> _looks;                // what is touched, with all models but the first
    // What stands around it, unless the look has an `around` of its own.
    std::vector<Ref<SceneObject>> _usualThings;
    Vector2 _size;
    BOOST_DESCRIBE_CLASS(BeautifyObjectSkin, (Component), (), (), (_models, _looks, _usualThings, _size))

    Shared<BeautifyObjectSaveData> _record;
    std::optional<std::int32_t> _preview;
    std::int32_t _shown = 0;
};

}  // namespace game
