#include "trials/ItemPoster.h"

#include "core/localization/StringTable.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/objects/MergeLineTemplate.h"

namespace game {

REGISTER(ItemPoster);

void ItemPoster::Created() {
    auto names = App::Content().Get<StringTable>("MergeObjectNames");
    for (auto& line : App::Content().All<MergeLineTemplate>()) {
        SceneObject& row = Instantiate(_line, Object());
        row.Find("label")->Need<Text>().SetText(NameOf(line->Type));
        for (auto& object : line->Objects) {
            SceneObject& item = Instantiate(_item, *row.Find("items"));
            item.Find("picture")->Need<Image>().SetSprite(object->Sprite);
            item.Find("label")->Need<Text>().SetText(names->Texts.At(object->Identifier()));
        }
    }
}

}  // namespace game
