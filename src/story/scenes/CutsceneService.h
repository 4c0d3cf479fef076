#pragma once

#include <string>
#include <vector>

#include "core/services/PreloadingService.h"
#include "engine/base/Map.h"
#include "story/scenes/CutsceneData.h"
#include "story/scenes/ICutscene.h"
#include "ui/popup/Turn.h"
#include "ui/ScreenClaim.h"

namespace game {

struct CutsceneServiceSaveData {
    std::vector<std::string> QueuedCutscenes;  // the first one may be playing
    std::vector<std::string> PlayedCutscenes;
    BOOST_DESCRIBE_CLASS(CutsceneServiceSaveData, (), (QueuedCutscenes, PlayedCutscenes), (), ())
};

/// Plays the scenes in which the story goes on, one after another and each of them once: when something has
/// been counted, or when somebody asks. One that plays elsewhere takes the player there; one that nobody
/// would see right now, because the player is on the board, begins in the park. Those that come by themselves
/// wait for their turn. One that somebody asks for begins over popups and builds, and waits only for who
/// `HoldsAll`, such as a comic, a dialogue or an animal that is being dressed.
///
/// However a scene ends, the next one has its turn. One that the end of the game cuts off is the first one of
/// the next game, and so is one that can't be played.
class CutsceneService : public PreloadingService {
 public:
    /// The cutscene starts two seconds later. It has the screen already.
    Signal<const CutsceneData&> OnWaitForCutscene;
    Signal<ICutscene&> OnCutsceneStarted;
    /// The interface is still hidden: who opens something right now goes on from the scene.
    Signal<> OnCutsceneEnded;

    /// For one that the player has asked for: as soon as possible. False when they know it, or don't need it
    /// any more.
    bool StartCutscene(const std::string& identifier);
    /// The same for any scene, also for one that was played if it is `Replayable`.
    bool StartCutscene(const Shared<const CutsceneData>& cutscene);
    /// For one that comes by itself.
    bool StartInTurn(const Shared<const CutsceneData>& cutscene);

    /// From the moment it begins, be it with a journey, until it has ended.
    bool CutscenePlaying() const { return static_cast<bool>(_playing); }
    bool IsPlayedAlready(const std::string& identifier) const;
    const Map<std::string, Shared<const CutsceneData>>& Cutscenes() const { return _cutscenes; }

    InitializePriority Priority() const override { return InitializePriority::PostInit; }
    void AllRegistered() override;
    void AllInitialized() override;
    void LateInFrame() override;

 private:
    Routine Load() override;

    void PlayDue();
    void PlayNext();
    bool CanBegin(const std::string& identifier) const;
    bool IsAnyDue() const;
    bool IsNeeded(const CutsceneData& cutscene);
    void Enqueue(const std::string& identifier);

    Routine Play(Shared<const CutsceneData> cutscene);
    Routine Travel(BiomeType place);
    void End(const CutsceneData& cutscene, bool wasPlayed);
    void SetPlayed(const CutsceneData& cutscene);

    std::vector<std::string> _preloadLabels;
    Ref<SceneObject> _cutsceneParent;
    BOOST_DESCRIBE_CLASS(CutsceneService, (PreloadingService), (), (), (_preloadLabels, _cutsceneParent))

    Map<std::string, Shared<const CutsceneData>> _cutscenes;
    CutsceneServiceSaveData _save;
    std::vector<std::string> _asked;   // by the player
    std::vector<std::string> _failed;  // not to be tried again in this game
    Turn _turn;
    Shared<const CutsceneData> _playing;
    Ref<SceneObject> _scene;
    ScreenClaim _screen;
};

}  // namespace game
