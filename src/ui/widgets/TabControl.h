#pragma once

#include <vector>

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

class TabButton;
class TabPage;

/// Shows one page at a time, and a tab for each. The first of the prefab's "tabs" belongs to the first of its
/// "pages", and so on; what is known only in the game is made below the same two objects, and added.
class TabControl : public Component {
 public:
    /// Shows that page, or the last one when there are fewer.
    void SetActiveTab(std::int32_t index);
    void AddTabs(const std::vector<Ref<TabButton>>& buttons, const std::vector<Ref<TabPage>>& pages);
    /// Destroys all tabs and pages. The next ones open where the player was.
    void ResetTabs();

    void Started() override;

 private:
    struct Tab {
        Ref<TabButton> Button;
        Ref<TabPage> Page;
        bool WasShown = false;
    };

    Tab& Active();
    void Hide(Tab tab);
    void Show(Tab& shown);

    Ref<SceneObject> _tabs, _pages;
    BOOST_DESCRIBE_CLASS(TabControl, (Component), (), (), (_tabs, _pages))

    std::vector<Tab> _pairs;
    std::size_t _indexActive = 0;  // beyond the last pair once there are fewer than before
};

}  // namespace game
