#include "ui/UIService.h"

#include <algorithm>

#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "merge/hud/MergeGridHUD.h"
#include "park/hud/BeautifyHUD.h"
#include "ui/hud/TopHUD.h"
#include "ui/screens/TransitionHUD.h"

namespace game {

REGISTER(UIService);

void UIService::ShowHUDs(GameState state) {
    _topHUD->SetActive(state != GameState::AlpacaRun);
    _mergeGridHUD->SetActive(state == GameState::MergeGrid);
    _beautifyHUD->SetActive(state == GameState::Beautify);
}

void UIService::HideAll(const std::vector<CanvasName>& exceptions) { Show(false, exceptions); }
void UIService::ShowAll(const std::vector<CanvasName>& exceptions) { Show(true, exceptions); }

void UIService::Show(bool others, const std::vector<CanvasName>& exceptions) {
    for (auto& [name, canvas] : _canvasEntries) {
        if (name == CanvasName::Main) continue;
        bool isException = std::find(exceptions.begin(), exceptions.end(), name) != exceptions.end();
        bool shown = others != isException;
        canvas->SetAlpha(shown ? 1 : 0);
        canvas->SetInteractable(shown);
        canvas->SetBlocksPointer(shown);
    }
}

std::vector<CanvasName> UIService::Named(bool shown) const {
    std::vector<CanvasName> names;
    for (auto& [name, canvas] : _canvasEntries) {
        if (name != CanvasName::Main && canvas->Interactable() == shown) names.push_back(name);
    }
    return names;
}

}  // namespace game
