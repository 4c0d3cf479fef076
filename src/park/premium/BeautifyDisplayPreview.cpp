#include "park/premium/BeautifyDisplayPreview.h"

#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "park/objects/BeautifyObject.h"
#include "park/premium/BeautifyObjectPreviewData.h"
#include "park/service/BeautifyService.h"

namespace game {

REGISTER(BeautifyDisplayPreview);

void BeautifyDisplayPreview::Created() { _button->OnClicked.Add(this, &BeautifyDisplayPreview::Press); }

void BeautifyDisplayPreview::Refresh() {
    _icon->SetSprite(
        Data().BeautifyObject->BeautifyObjectData()->BeautifyObjectPreviewData->PreviewDisplayIcon);
}

void BeautifyDisplayPreview::Press() {
    if (Data().BeautifyObject) GetService<BeautifyService>().OnBeautifyPreview.Raise(*Data().BeautifyObject);
}

}  // namespace game
