#pragma once

#include <vector>

#include "core/services/Service.h"
#include "engine/base/Map.h"
#include "ui/CanvasName.h"

namespace engine {
class Group;
}

namespace game {

/// Owns the canvases of the screen, and clears it for what needs all of it: a large popup calls `HideAll`
/// when it opens and `ShowAll` when it closes. The canvas `Main` always stays as it is.
class UIService : public Service {
 public:
    /// Hides all canvases but the exceptions, which it shows.
    void HideAll(const std::vector<CanvasName>& exceptions = {});
    /// Shows all canvases but the exceptions, which it hides.
    void ShowAll(const std::vector<CanvasName>& exceptions = {});
    std::vector<CanvasName> GetActiveCanvasNames() const { return Named(true); }
    std::vector<CanvasName> GetInactiveCanvasNames() const { return Named(false); }

    const Map<CanvasName, Ref<Group>>& CanvasEntries() const { return _canvasEntries; }

 private:
    void Show(bool others, const std::vector<CanvasName>& exceptions);
    std::vector<CanvasName> Named(bool shown) const;

    Map<CanvasName, Ref<Group>> _canvasEntries;
    BOOST_DESCRIBE_CLASS(UIService, (Service), (), (), (_canvasEntries))
};

}  // namespace game
