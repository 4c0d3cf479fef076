#pragma once

#include "core/Engine.h"
#include "engine/scene/Component.h"

namespace engine {
class Area;
class Button;
class ScrollView;
class Text;
}  // namespace engine

namespace game {

class GuildLine;

/// What a guild says of itself, how many people it has, and how many would like to join. Owner and moderators
/// can change it.
class GuildOverviewViewModel : public Component {
 public:
    void Created() override;
    void Activated() override { Refresh(); }

 private:
    void Refresh();
    void FitScene();

    Ref<SceneObject> _imageGuildLoading;
    Ref<ScrollView> _loaded;  // one of the two is seen
    Ref<Area> _scene;         // the guild's pennant in the open
    Ref<SceneObject> _pennant;
    Ref<GuildLine> _guild;
    Ref<Text> _textLanguages, _textMemberCount, _textApplicationCount;
    Ref<Button> _buttonEditGuild;
    Ref<SceneObject> _updateGuildViewModel;
    BOOST_DESCRIBE_CLASS(GuildOverviewViewModel, (Component), (), (),
                         (_imageGuildLoading, _loaded, _scene, _pennant, _guild, _textLanguages,
                          _textMemberCount, _textApplicationCount, _buttonEditGuild, _updateGuildViewModel))
};

}  // namespace game
