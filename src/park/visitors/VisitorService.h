#pragma once

#include <string>
#include <vector>

#include "core/items/CountedItem.h"
#include "core/services/InitializableService.h"
#include "engine/paint/Picture.h"
#include "engine/scene/Template.h"
#include "park/data/BiomeType.h"
#include "park/visitors/VisitorCrowd.h"

namespace game {

/// The people who walk through the park. It opens to them as soon as `unlockStatisticName` has been counted,
/// or from the start without one, and from then on anew each day (UTC), which "OpenTarrowin" counts.
///
/// While it is open, visitors come in waves until as many are there as the park's level allows. Each of them
/// pays for a ticket: at the booth where there is one, else as they come. They stay until the day is over.
/// Watering plants and cleaning up brings the next wave sooner.
///
/// On a journey only their number is remembered; when the game ends, also what they carry. They are made
/// again in the next place.
class VisitorService : public InitializableService {
 public:
    InitializePriority Priority() const override { return InitializePriority::PostInit; }

    Signal<> OnTarrowinOpened;
    Signal<std::int32_t /*coins*/> OnTicketBuy;
    /// There is one more of them, or they are gone.
    Signal<> OnVisitor;

    /// The park has opened to visitors at least once.
    bool FirstOpened() const { return _save.FirstOpened; }
    /// It has opened today.
    bool IsOpen() const;

    const std::vector<Ref<Visitor>>& Visitors() const { return _crowd.Visitors(); }
    std::int32_t GetVisitor() const { return static_cast<std::int32_t>(Visitors().size()); }
    std::int32_t GetVisitorTotalMaximum() const;
    std::string AmountText() const;  // "12/40"
    DateTime NextInterval() const { return _save.NextInterval; }
    std::int32_t SpawnInterval() const { return _spawnInterval; }
    std::int32_t SpawnAmount() const { return _spawnAmount; }
    std::int32_t LastSpawned() const { return _save.LastSpawned; }
    std::int32_t LastPaid() const { return _save.LastPaid; }

    /// Somebody pays for their ticket.
    void BuyTicket(Visitor& visitor);
    /// It opens by itself; this has a wave of visitors come at once. Not before it has opened for the first
    /// time.
    void OpenTarrowin();

    void AllRegistered() override;
    void EveryFrame() override;

    static constexpr std::string_view Needed[] = {"spawnAmount", "spawnInterval", "allowedBiomesForSpawn",
                                                  "visitorPrefabs", "visitorTicket"};

 private:
    void BeforeSave();
    void EnterPlace();
    void LeavePlace();
    void ComeBack();

    void CheckFirstOpened();
    void TarrowinClose();
    void StartWave();
    Routine Wave();
    void SpawnVisitor();
    void LetIn(Visitor& visitor);
    void WateringOrGarbage(Vector3 position);

    std::string _unlockStatisticName;
    std::int32_t _spawnAmount = 3, _spawnInterval = 8;  // visitors, minutes
    std::int32_t _wateringGarbageDecrease = 1;          // minutes
    Sprite _wateringGarbageIcon;
    std::vector<BiomeType> _allowedBiomesForSpawn;
    BeautifyItem _visitorTicket;
    Ref<SceneObject> _visitorParent;
    std::vector<Template<Visitor>> _visitorPrefabs;  // each visitor is made like one of them
    VisitorServiceSaveData _save;                    // scenes may say that it has opened
    BOOST_DESCRIBE_CLASS(VisitorService, (InitializableService), (), (),
                         (_unlockStatisticName, _spawnAmount, _spawnInterval, _wateringGarbageDecrease,
                          _wateringGarbageIcon, _allowedBiomesForSpawn, _visitorTicket, _visitorParent,
                          _visitorPrefabs, _save))

    VisitorCrowd _crowd;
    std::vector<VisitorSaveData> _pending;  // what those carried who were there before the game started
};

}  // namespace game
