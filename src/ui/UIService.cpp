#include "ui/UIService.h"

#include "animals/CustomizationService.h"
#include "app/hud/TopHUD.h"
#include "app/screens/TransitionHUD.h"
#include "core/GameManager.h"
#include "core/services/ServiceCore.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/ui/Group.h"
#include "merge/hud/MergeGridHUD.h"
#include "park/BeautifyObject.h"
#include "park/BeautifyService.h"
#include "park/hud/BeautifyHUD.h"
#include "quests/TutorialService.h"
#include "story/CutsceneService.h"
#include "story/StoryService.h"
#include "ui/popup/PopupService.h"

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
    _waitsForPopups = false;
    for (auto& [name, canvas] : _canvasEntries) {
        if (name == CanvasName::Main) continue;
        bool isException = Contains(exceptions, name);
        bool shown = others != isException;
        // On a locked screen only a popup can say why, whatever goes on behind it.
        if (_transitionHUD->IsLocked()) shown = name == CanvasName::Popup;
        canvas->SetAlpha(shown ? 1 : 0);
        canvas->SetInteractable(shown);
        canvas->SetBlocksPointer(shown);
    }
}

void UIService::AllRegistered() {
    ServiceCore::Instance->OnAllInitialized.Add(this, &UIService::AllInitialized);
}

void UIService::AllInitialized() {
    auto& cutscenes = GetService<CutsceneService>();
    cutscenes.OnCutsceneStarted.Add(this, [this] { HideAll(); });
    cutscenes.OnCutsceneEnded.Add(this, &UIService::CutsceneEnded);
    auto& stories = GetService<StoryService>();
    stories.OnStoryTriggered.Add(this, &UIService::StoryTriggered);
    stories.OnStorySeen.Add(this, &UIService::StorySeen);
    GetService<PopupService>().OnPopupClosed.Add(this, &UIService::PopupClosed);
    auto& park = GetService<BeautifyService>();
    park.OnBeautifyPreviewStarted.Add(this, [this] { HideAll({CanvasName::Popup}); });
    park.OnBeautifyPreviewEnded.Add(this, [this] { ShowAll(); });
    park.OnBeautifyingStarted.Add(this, &UIService::BeautifyStarted);
    park.OnBeautifyingEnded.Add(this, &UIService::BeautifyEnded);
}

bool UIService::IsSceneShown() const {
    return GetService<CutsceneService>().CutscenePlaying() || GetService<StoryService>().StoryActive() ||
           GetService<BeautifyService>().Beautifying();
}

bool UIService::IsScreenTaken() const {
    return IsSceneShown() || TutorialService::TutorialCurrentlyActive() ||
           GetService<CustomizationService>().IsCustomizationActive();
}

void UIService::GiveScreenBack() {
    if (!IsSceneShown()) ShowAll();
}

void UIService::CutsceneEnded() {
    if (!IsScreenTaken()) ShowAllAfterPopups();
}

void UIService::StoryTriggered() {
    HideAll({CanvasName::Popup});
    GameManager::Instance->StartBlur();
}

void UIService::StorySeen() {
    GameManager::Instance->EndBlur();
    if (!IsScreenTaken()) ShowAll();
}

void UIService::BeautifyStarted(const BeautifyObject& object) {
    if (object.HasCosts()) HideAll();
}

void UIService::BeautifyEnded(const BeautifyObject& object) {
    if (GetService<StoryService>().StoryActive()) return HideAll({CanvasName::Popup});
    if (GetService<CutsceneService>().CutscenePlaying()) return;
    if (GetService<CustomizationService>().IsCustomizationActive()) return;
    if (!object.OffersSkins()) ShowAllAfterPopups();  // the choice of one needs the screen, too
}

void UIService::ShowAllAfterPopups() {
    bool wait = GetService<PopupService>().IsAnyPopupOpen();
    wait ? HideAll({CanvasName::Popup}) : ShowAll();
    _waitsForPopups = wait;
}

void UIService::PopupClosed() {
    if (_waitsForPopups) ShowAllAfterPopups();
}

std::vector<CanvasName> UIService::Named(bool shown) const {
    std::vector<CanvasName> names;
    for (auto& [name, canvas] : _canvasEntries) {
        if (name != CanvasName::Main && canvas->Interactable() == shown) names.push_back(name);
    }
    return names;
}

}  // namespace game
