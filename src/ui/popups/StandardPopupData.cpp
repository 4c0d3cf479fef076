#include "ui/popups/StandardPopupData.h"

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "ui/popup/PopupService.h"

namespace game {

StandardPopupData OkMessage(std::string title, std::string text, Sprite picture) {
    return {.TextTitle = std::move(title),
            .TextDescription = std::move(text),
            .TextButton = Loca::Get(LocaTable::Popup, "btn_ok"),
            .AdditionalImageSprite = std::move(picture),
            .OnButtonClicked = {&GetService<PopupService>(), ClosePopup}};
}

}  // namespace game
