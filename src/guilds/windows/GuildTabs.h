#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace game {

/// The tabs of a guild window, and the view behind each. The window decides which is seen when:
///
///     _tabs->OnTapped.Add(this, &PopupGuild::UpdateTabs);
class GuildTabs : public Component {
 public:
    /// A tab, counted from 0.
    Signal<std::int32_t> OnTapped;

    /// Shows the view of that tab, and none for any other number.
    void Show(std::int32_t tab);

    void Created() override;

 private:
    Ref<SceneObject> _tabs, _views;
    BOOST_DESCRIBE_CLASS(GuildTabs, (Component), (), (), (_tabs, _views))
};

}  // namespace game
