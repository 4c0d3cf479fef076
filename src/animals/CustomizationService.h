#pragma once

#include "core/services/InitializableService.h"

namespace game {

/// Dresses the animals up.
class CustomizationService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::Init; }

    /// The customization starts two seconds later.
    Signal<> OnWaitForCustomization;

    bool IsCustomizationActive() const { return _isCustomizationActive; }
    void SetIsCustomizationActive(bool is) { _isCustomizationActive = is; }

 private:
    BOOST_DESCRIBE_CLASS(CustomizationService, (InitializableService), (), (), ())

    bool _isCustomizationActive = false;
};

}  // namespace game
