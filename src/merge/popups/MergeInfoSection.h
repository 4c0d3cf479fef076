#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "merge/objects/SourceMergeObjectTemplate.h"

namespace engine {
class Text;
}

namespace game {

class MergeObjectPreviewViewModel;

/// A heading and tiles below it that only inform. It is there while it has something to show.
class MergeInfoSection : public Component {
 public:
    void Show(const std::string& heading, const std::vector<ObjectSpawnProbability>& things);

 private:
    Ref<Text> _heading;
    Ref<SceneObject> _tiles;
    Template<MergeObjectPreviewViewModel> _mergeObjectPrefab;
    BOOST_DESCRIBE_CLASS(MergeInfoSection, (Component), (), (), (_heading, _tiles, _mergeObjectPrefab))
};

}  // namespace game
