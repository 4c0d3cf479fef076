#include "merge/hud/MergeGridInfoWidget.h"

#include <utility>

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "merge/hud/AdvertButton.h"
#include "merge/hud/OfferButton.h"
#include "merge/popups/PopupMergeInfo.h"
#include "merge/view/GridObjectViewModel.h"
#include "ui/input/InputService.h"
#include "ui/popup/PopupService.h"

namespace game {

REGISTER(MergeGridInfoWidget);

void MergeGridInfoWidget::Created() {
    auto& input = GetService<InputService>();
    input.OnSelectionChanged.Add(this, &MergeGridInfoWidget::FollowSelection);
    input.OnDragEnd.Add(this, [this] {
        if (std::exchange(_isCarried, false)) Refresh();
    });
    _buttonInfo->OnClicked.Add(this, &MergeGridInfoWidget::OpenInfo);
    _videoButton->OnAdvertChanged.Add(this, &MergeGridInfoWidget::Refresh);
    _specialVideoButton->OnAdvertChanged.Add(this, &MergeGridInfoWidget::Refresh);
    FollowSelection();
}

void MergeGridInfoWidget::FollowSelection() {
    auto* view = dynamic_cast<GridObjectViewModel*>(GetService<InputService>().Selected());
    _thing = view ? view->GridObject().As<BaseMergeObject>() : nullptr;
    _isCarried = !_thing && GetService<InputService>().Dragging();
    _following = MakeShared<Owner>();
    auto refresh = [this] { Refresh(); };
    if (_thing) _thing->OnGridObjectUpdated.Add(_following.Get(), refresh);
    if (auto source = _thing.As<SourceMergeObject>()) {
        source->OnSpawnCooldownUpdated.Add(_following.Get(), refresh);
        source->OnOpenCooldownUpdated.Add(_following.Get(), refresh);
    }
    Refresh();
}

void MergeGridInfoWidget::Refresh() {
    BarContent content = _thing ? BarContentFor(_thing) : BarContent{};
    for (auto& button : {_videoButton, _specialVideoButton}) {
        if (!button->IsWatching()) continue;
        // One advert at a time: who reports that it was watched does not say which.
        content.Video = content.SpecialVideo = {};
        // Its reward may come seconds after it. Until then nobody pays for that, or gives the thing away.
        if (button->IsFor(_thing)) content = {.Text = content.Text};
    }
    _baseInfoObject->SetActive(!_thing && !_isCarried);
    _objectInfoObject->SetActive(bool(_thing));
    if (_thing) Describe(*_thing);
    _objectInfoText->SetMarkup(content.Text);
    _buttonPrice->Show(content.Price);
    _buttonSell->Show(content.Sell);
    _buttonDelete->Show(content.Delete);
    _buttonText->Show(content.Act);
    _popBubbleButton->Show(content.Pop);
    _videoButton->Show(content.Video);
    _specialVideoButton->Show(content.SpecialVideo);
}

void MergeGridInfoWidget::Describe(const BaseMergeObject& thing) {
    std::string title = Loca::Get(LocaTable::MergeGrid, "infobar_title");
    title = Loca::Filled(title, "%name%", Loca::Get(LocaTable::MergeObjectNames, thing.TemplateId));
    title = Loca::Filled(title, "%level%", Loca::Number(thing.Template->Level));
    _objectInfoHeaderText->SetMarkup(title);
    _picture->SetSprite(thing.Template->Sprite);
    const bool isTrapped = thing.State == MergeObjectState::BubbleTrapped;
    _picture->Object().SetLocalScale(isTrapped ? 0.74f : 1);
    _bubble->SetActive(isTrapped);
    _web->SetActive(IsStuck(thing.State));
    _lock->SetActive(thing.State < MergeObjectState::Free);
    _buttonInfo->SetActive(thing.State != MergeObjectState::Static);
}

void MergeGridInfoWidget::OpenInfo() {
    if (_thing) GetService<PopupService>().OpenPopup<PopupMergeInfo>({.MergeObjectToOpen = _thing->Template});
}

}  // namespace game
