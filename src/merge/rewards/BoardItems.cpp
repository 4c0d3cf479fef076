// What the player can own of the board: things that wait for their place on it, and what is collected there.

#include "core/items/ItemCatalogue.h"
#include "core/localization/Loca.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "merge/objects/MergeLineTemplate.h"
#include "merge/rewards/GridObjectReward.h"

namespace game {
namespace {

bool IsReward(const std::string& identifier) { return identifier.starts_with(GridObjectReward::Prefix); }

std::string TemplateOf(const std::string& reward) { return reward.substr(GridObjectReward::Prefix.size()); }

/// The thing itself, or the first of the line that is collected into the item.
Shared<const MergeObjectTemplate> ThingOf(const std::string& identifier) {
    if (IsReward(identifier)) return App::Content().TryGet<MergeObjectTemplate>(TemplateOf(identifier));
    auto line = App::Content().TryGet<MergeLineTemplate>(identifier);
    if (!line || line->Objects.empty() || !line->Objects[0]->Collectable()) return nullptr;
    return line->Objects[0];
}

std::optional<Sprite> Icon(const std::string& identifier) {
    auto thing = ThingOf(identifier);
    return thing ? std::optional(thing->Sprite) : std::nullopt;
}

std::string Name(const std::string& identifier) {
    return Loca::Get(LocaTable::MergeObjectNames, ThingOf(identifier)->Identifier());
}

Shared<InventoryItemStackable> NewStack(const std::string& identifier) {
    if (!IsReward(identifier)) return nullptr;  // what is collected has no class of its own
    return MakeShared<GridObjectReward>(TemplateOf(identifier));
}

REGISTER_ITEMS({&Icon, &Name, &NewStack});

}  // namespace
}  // namespace game
