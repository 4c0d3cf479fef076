#pragma once

#include <string>
#include <vector>

#include "animals/dressing/DressableAnimal.h"
#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "ui/ScreenClaim.h"

namespace game {

class Customization;

/// What each animal wears, by slot.
using Outfit = Map<CustomizationSlot, std::string>;

struct CustomizationSave {
    Map<std::string, Outfit> ActualCustomizations;  // only what the player has confirmed
    BOOST_DESCRIBE_CLASS(CustomizationSave, (), (ActualCustomizations), (), ())
};

/// Knows what the animals wear, and lets the player dress one: it steps onto a stage far away from the park,
/// the `Customization`, with the `CustomizationPopup` before it. What is tried on there shows on all models
/// of the animal, and is gone again unless the player confirms it.
///
/// From the request on until the animal is on its way back nothing else begins: scenes, dialogues and popups
/// wait.
class CustomizationService : public PreloadingService {
 public:
    /// The customization starts two seconds later. It has the screen already.
    Signal<> OnWaitForCustomization;
    Signal<const std::string& /*animal*/> OnCustomizationChanged;
    /// Another animal is away from the park, or none is any more.
    Signal<> OnAwayChanged;

    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// The player dresses that animal, in a moment. Ignored for one that can't be, and while another is
    /// dressed.
    void StartCustomizationWithObjectIdentifier(const std::string& animal);
    /// From the request on.
    bool CustomizationStarted() const { return static_cast<bool>(_screen); }
    /// It is on the stage, or has left it only just now: there is no other of it in the park.
    bool IsAway(const std::string& animal) const { return animal == _away; }

    /// In the order in which the player sees them.
    const std::vector<Shared<const DressableAnimal>>& Animals() const { return _animals; }
    std::vector<Shared<const CustomizationData>> GetSlotList(const DressableAnimal& animal,
                                                             CustomizationSlot slot) const;
    /// None for an animal that nobody knows.
    Shared<const DressableAnimal> Find(const std::string& animal) const;

    /// What the animal shows there now: what is tried on, or what was confirmed, or the slot's first
    /// accessory.
    Shared<const CustomizationData> GetCurrentCustomization(const DressableAnimal& animal,
                                                            CustomizationSlot slot) const;
    void ShowCustomization(const DressableAnimal& animal, const Shared<const CustomizationData>& accessory);
    /// What it shows now is the animal's from now on.
    void SaveCustomization();
    /// What is tried on and not saved is gone, and nobody is dressed any more.
    void TakeOff();
    /// That one is dressed from now on, on the stage that is its own or that of all.
    void SwitchCustomizationStart(const DressableAnimal& animal);
    Customization& CurrentCustomization() const { return *_stage; }

    void AllRegistered() override;

 private:
    Routine Load() override;
    Routine Customize(Shared<const DressableAnimal> animal);
    void CustomizationFinished();
    Routine ReturnToPark();
    void SetAway(const std::string& animal);

    Template<Customization> _closeUp;
    /// Those of the place where the player is, when the animal has no scene of its own there, or no more.
    std::vector<Shared<const CutsceneData>> _endCutscenes;
    BOOST_DESCRIBE_CLASS(CustomizationService, (PreloadingService), (), (), (_closeUp, _endCutscenes))

    std::vector<Shared<const DressableAnimal>> _animals;
    std::vector<Shared<const CustomizationData>> _accessories;
    CustomizationSave _save;
    ScreenClaim _screen;
    Ref<Customization> _stage;
    Template<Customization> _shownCloseUp;  // of which the stage is made
    std::string _dressed, _away;
    Outfit _triedOn;  // by the one that is dressed
    RoutineHandle _returning;
};

}  // namespace game
