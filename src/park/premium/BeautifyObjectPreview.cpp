#include "park/premium/BeautifyObjectPreview.h"

#include "engine/describe/Register.h"
#include "engine/motion/Timeline.h"
#include "engine/scene/Instantiate.h"
#include "park/objects/BeautifyObject.h"
#include "park/objects/BeautifyObjectVisual.h"

namespace game {

REGISTER(BeautifyObjectPreview);

void BeautifyObjectPreview::ShowPreview() {
    if (_running) return;
    ShowAsleep(false);
    _running = Instantiate(_show, Object());
    _running->Bind("model", *_model);
    _running->Play();
}

void BeautifyObjectPreview::ResetPreview() {
    if (!_running) return;
    std::exchange(_running, nullptr)->Object().Destroy();
    ShowAsleep(true);
}

void BeautifyObjectPreview::ShowAsleep(bool isAsleep) const {
    _model->SetActive(!isAsleep);
    Object().GetInParents<BeautifyObject>()->BeautifyObjectVisuals().front()->ShowLook(isAsleep);
}

}  // namespace game
