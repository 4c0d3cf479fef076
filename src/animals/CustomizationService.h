#pragma once

#include "core/services/InitializableService.h"
#include "ui/ScreenClaim.h"

namespace game {

/// Dresses the animals up.
class CustomizationService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// The customization starts two seconds later. It has the screen already.
    Signal<> OnWaitForCustomization;

    /// The player dresses that animal, in a while.
    void StartCustomizationWithObjectIdentifier(const std::string& identifier);

    bool IsCustomizationActive() const { return bool(_screen); }
    void SetIsCustomizationActive(bool is);

 private:
    BOOST_DESCRIBE_CLASS(CustomizationService, (InitializableService), (), (), ())

    ScreenClaim _screen;
};

}  // namespace game
