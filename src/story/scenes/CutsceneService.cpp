#include "story/scenes/CutsceneService.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/save/SaveService.h"
#include "core/services/GetService.h"
#include "core/statistics/StatisticService.h"
#include "engine/base/Contains.h"
#include "engine/describe/Register.h"
#include "engine/draw/Stage.h"
#include "engine/scene/Instantiate.h"
#include "park/map/BiomeService.h"
#include "story/scenes/CastService.h"
#include "ui/popup/PopupGate.h"
#include "ui/popup/PopupService.h"
#include "ui/UIService.h"

namespace game {

REGISTER(CutsceneService);

void CutsceneService::AllRegistered() {
    GetService<SaveService>().Keep(this, "CutsceneServiceSaveData", &CutsceneService::_save);
}

Routine CutsceneService::Load() {
    co_await PreloadData<CutsceneData>(_preloadLabels, {this, [this](Shared<const CutsceneData> cutscene) {
                                                            _cutscenes[cutscene->Name()] = cutscene;
                                                        }});
}

void CutsceneService::AllInitialized() {
    _turn = Turn(ByItself::Scene, this, &CutsceneService::IsAnyDue);
    auto& statistics = GetService<StatisticService>();
    for (auto& [identifier, cutscene] : _cutscenes)
        statistics.OnUpdated(cutscene->StatisticName).Add(this, &CutsceneService::PlayDue);
    PlayDue();
}

// Whose turn it is

bool CutsceneService::StartCutscene(const std::string& identifier) {
    auto* cutscene = _cutscenes.Find(identifier);
    return cutscene && !IsPlayedAlready(identifier) && StartCutscene(Shared(*cutscene));
}

bool CutsceneService::StartCutscene(const Shared<const CutsceneData>& cutscene) {
    if (!StartInTurn(cutscene)) return false;
    _asked.push_back(cutscene->Name());
    PlayNext();
    return true;
}

bool CutsceneService::StartInTurn(const Shared<const CutsceneData>& cutscene) {
    if (!IsNeeded(*cutscene)) return false;
    _cutscenes[cutscene->Name()] = cutscene;
    Enqueue(cutscene->Name());
    return true;
}

bool CutsceneService::IsPlayedAlready(const std::string& identifier) const {
    return Contains(_save.PlayedCutscenes, identifier);
}

/// One that nobody needs any more counts as played.
bool CutsceneService::IsNeeded(const CutsceneData& cutscene) {
    if (cutscene.Replayable) return true;
    if (IsPlayedAlready(cutscene.Name())) return false;
    if (!cutscene.StopTriggerConditionFulfilled()) return true;
    SetPlayed(cutscene);
    return false;
}

void CutsceneService::Enqueue(const std::string& identifier) {
    if (!Contains(_save.QueuedCutscenes, identifier)) _save.QueuedCutscenes.push_back(identifier);
}

void CutsceneService::PlayDue() {
    for (auto& [identifier, cutscene] : _cutscenes)
        if (!IsPlayedAlready(identifier) && cutscene->ConditionsFulfilled()) Enqueue(identifier);
    PlayNext();
}

void CutsceneService::LateInFrame() { PlayNext(); }

void CutsceneService::PlayNext() {
    for (auto& identifier : std::vector(_save.QueuedCutscenes)) {
        if (!CanBegin(identifier)) continue;
        auto* found = _cutscenes.Find(identifier);
        const auto cutscene = found ? *found : nullptr;
        if (cutscene && IsNeeded(*cutscene)) {
            _playing = cutscene;  // it stays in the queue until it has ended: no save is without it
            StartRoutine(Play(cutscene));
            return;
        }
        std::erase(_save.QueuedCutscenes, identifier);  // the save may be of a version that had it
    }
}

bool CutsceneService::CanBegin(const std::string& identifier) const {
    if (!TakesPart()) return false;  // the game ends, and closes popups that scenes follow
    return !CutscenePlaying() && !Contains(_failed, identifier) && GetService<PopupGate>().HasSettled() &&
           !GetService<UIService>().Screen().HoldsAll && (Contains(_asked, identifier) || _turn.HasCome());
}

bool CutsceneService::IsAnyDue() const {
    return !std::ranges::all_of(_save.QueuedCutscenes,
                                [this](auto& identifier) { return Contains(_failed, identifier); });
}

// How it plays

Routine CutsceneService::Play(Shared<const CutsceneData> cutscene) {
    bool wasPlayed = false;
    Finally end = [&] { End(*cutscene, wasPlayed); };
    _screen = {this, {.Shows = Canvases{}, .LocksWorld = true, .HoldsPopups = true}};

    auto& biomes = GetService<BiomeService>();
    const bool travels =
        biomes.BiomeData().Contains(cutscene->BiomeType) && biomes.BiomeType() != cutscene->BiomeType;
    if (travels) co_await Travel(cutscene->BiomeType);
    const CutsceneBindings bindings =  // some are only there
        GetService<CastService>().Find(cutscene->CutsceneObjectBindings);
    const bool isInPark = GameManager::Instance->GameState() == GameState::Beautify;
    if (cutscene->WaitBeforePlaying || travels || !isInPark) {
        OnWaitForCutscene.Raise(*cutscene);
        co_await Seconds(2);
    } else {
        App::Stage().Melt(0.3);  // the interface goes
    }
    _scene = Instantiate(cutscene->CameraRigPrefab, *_cutsceneParent);
    _scene->SetName(cutscene->Name());  // by which markers know it
    auto& scene = _scene->Need<ICutscene>();
    OnCutsceneStarted.Raise(scene);
    wasPlayed = co_await scene.StartCutscene(bindings);
}

/// Somebody else may be travelling already, be it to another place.
Routine CutsceneService::Travel(BiomeType place) {
    auto& biomes = GetService<BiomeService>();
    while (biomes.IsLoading() || biomes.BiomeType() != place) {
        biomes.StartBiomeChange(place);
        co_await NextFrame();
    }
    // The loading screen still covers it, or the board would be back for a moment.
    GameManager::Instance->GoTo(GameState::Beautify);
}

void CutsceneService::End(const CutsceneData& cutscene, bool wasPlayed) {
    if (!TakesPart()) return;  // the game ends, and the next one begins with it
    if (_scene) _scene->Destroy();
    if (wasPlayed) {
        SetPlayed(cutscene);
    } else {
        _failed.push_back(cutscene.Name());
    }
    _playing = nullptr;
    std::erase(_asked, cutscene.Name());
    App::Stage().Melt(0.3);
    GetService<PopupService>().TakeOver(std::move(_screen));
    PlayDue();
    OnCutsceneEnded.Raise();
}

void CutsceneService::SetPlayed(const CutsceneData& cutscene) {
    const std::string identifier = cutscene.Name();
    std::erase(_save.QueuedCutscenes, identifier);
    if (IsPlayedAlready(identifier)) return;
    _save.PlayedCutscenes.push_back(identifier);
    GetService<StatisticService>().IncreaseStatistic("Cutscene_" + identifier, 1);
}

}  // namespace game
