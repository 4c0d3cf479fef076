#include "merge/rewards/RewardEntry.h"

#include "core/items/InventoryService.h"
#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/base/Log.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/rewards/GridObjectReward.h"

namespace game {

REGISTER(RewardEntry);

void RewardEntry::Created() { _infoButton->OnClicked.Add(this, &RewardEntry::ShowInfo); }

void RewardEntry::Setup(const ItemId& itemIdentifier, std::int32_t amount, const Sprite& icon) {
    _imageIcon->SetSprite(icon);
    _textAmount->SetText("x" + Loca::Number(amount));

    auto* held = GetService<InventoryService>().InventoryItemsStackable().Find(itemIdentifier);
    auto reward = held ? held->As<GridObjectReward>() : nullptr;
    _infoButton->SetActive(reward != nullptr);
    if (reward) _mergeObjectTemplateId = reward->MergeObjectTemplateId;
}

/// Will open the popup that shows the object's whole line, as soon as there is one.
void RewardEntry::ShowInfo() {
    Log::Info("[RewardEntry] Nothing tells about ", _mergeObjectTemplateId, " yet");
}

}  // namespace game
