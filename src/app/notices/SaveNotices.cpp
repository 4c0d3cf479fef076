#include "app/notices/SaveNotices.h"

#include "core/localization/Loca.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/popups/PopupStandard.h"

namespace game {

REGISTER(SaveNotices);

void SaveNotices::AllRegistered() {
    GetService<SaveService>().OnCannotSave.Add(this, [this] {
        GetService<PopupGate>().Open({this, &SaveNotices::Tell});
    });
}

void SaveNotices::Tell() {
    GetService<PopupService>().OpenPopup<PopupStandard>(
        OkMessage(Loca::Get(LocaTable::Popup, "title_cannot_save"),
                  Loca::Get(LocaTable::Popup, "desc_cannot_save")),
        PopupLayer::Notice);
}

}  // namespace game
