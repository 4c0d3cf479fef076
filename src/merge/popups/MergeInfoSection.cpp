#include "merge/popups/MergeInfoSection.h"

#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "merge/popups/MergeObjectPreviewViewModel.h"

namespace game {

REGISTER(MergeInfoSection);

void MergeInfoSection::Show(const std::string& heading, const std::vector<ObjectSpawnProbability>& things) {
    SetActive(!things.empty());
    _heading->SetText(heading);
    while (_tiles->ChildCount() < things.size()) Instantiate(_mergeObjectPrefab, *_tiles);
    for (std::size_t i = 0; i < _tiles->ChildCount(); ++i) {
        SceneObject& tile = _tiles->Child(i);
        tile.SetActive(i < things.size());
        if (tile.Active()) tile.Need<MergeObjectPreviewViewModel>().Setup(things[i]);
    }
}

}  // namespace game
