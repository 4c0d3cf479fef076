#include "runner/popups/PopupAlpacaRunAlbumItems.h"

#include "core/items/Icons.h"
#include "core/localization/Loca.h"
#include "engine/describe/Register.h"
#include "engine/motion/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runner/event/EventAlpacaRun.h"

namespace game {

REGISTER(PopupAlpacaRunAlbumItems);

namespace {

/// "Park, Savannah and Halloween", on a line of its own.
std::string GenerateItemDescription(const CollectibleItem& item) {
    std::vector<std::string> names;
    for (auto track : item.Tracks) names.push_back(GetName(track));
    if (names.empty()) names.push_back(Loca::Get(LocaTable::AlpacaRun, "track_Everything"));
    for (auto occasion : item.Events) names.push_back(GetName(occasion));
    std::string text = Loca::Get(LocaTable::AlpacaRun, "item_desc_start") + "\n" + names.front();
    for (std::size_t i = 1; i < names.size(); ++i) {
        const bool isLast = i + 1 == names.size();
        text += Loca::Get(LocaTable::AlpacaRun, isLast ? "item_desc_connect" : "item_desc_comma") + names[i];
    }
    return text;
}

}  // namespace

void PopupAlpacaRunAlbumItems::Fill() {
    _event = TheRace();
    _selectedIndex = Data().SelectedItemIndex;
    const std::size_t count = Data().Items.size();
    _buttonNext->OnClicked.Add(this, [this] { Turn(1); });
    _buttonPrevious->OnClicked.Add(this, [this, count] { Turn(count - 1); });
    _buttonNext->SetActive(count > 1);
    _buttonPrevious->SetActive(count > 1);
    _buttonInfo->OnClicked.Add(this, &PopupAlpacaRunAlbumItems::Flip);
    _rewardButton->OnClicked.Add(this, &PopupAlpacaRunAlbumItems::ClaimItemReward);
    _contentDescription->SetActive(false);
    ShowItem();
}

void PopupAlpacaRunAlbumItems::Turn(std::size_t by) {
    _selectedIndex = (_selectedIndex + by) % Data().Items.size();
    ShowItem();
    PopupAnimation().Play("AlbumItems_Turn");
}

void PopupAlpacaRunAlbumItems::Flip() {
    const bool showsBack = _contentOverview->Active();
    _contentOverview->SetActive(!showsBack);
    _contentDescription->SetActive(showsBack);
}

void PopupAlpacaRunAlbumItems::ShowItem() {
    const CollectibleItem& item = Item();
    _itemName->SetText(item.GetItemName());
    _itemImage->SetSprite(item.ItemImage);
    _itemRarityIcon->SetSprite(GetIcon(item.Rarity));
    _descriptionText->SetText(item.GetDescription());
    _itemDescription->SetText(GenerateItemDescription(item));
    _minDistance->SetText(Loca::Metres(item.MinDistance));
    _upgradeCurrency->SetText(Loca::Number(item.GetUpgradeCurrency()));
    _score->SetText(Loca::Number(item.GetScore()));
    _rewardIcon->SetSprite(Icons::GetSpriteForItem(item.Reward));
    _rewardAmount->SetText(Loca::Number(item.Reward.ItemAmount));
    _rewardButton->SetActive(!_event->IsItemRewardClaimed(item));
}

void PopupAlpacaRunAlbumItems::ClaimItemReward() {
    _event->TryClaimItemReward(Item());
    _rewardButton->SetActive(false);
}

}  // namespace game
