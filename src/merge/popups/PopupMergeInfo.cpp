#include "merge/popups/PopupMergeInfo.h"

#include <algorithm>

#include "core/localization/Loca.h"
#include "core/services/GetService.h"
#include "engine/describe/Register.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/Text.h"
#include "merge/board/MergeGridService.h"
#include "merge/board/SpawnChoice.h"
#include "merge/popups/MergeInfoSection.h"
#include "merge/popups/MergeObjectPreviewViewModel.h"

namespace game {

REGISTER(PopupMergeInfo);

namespace {

using Things = std::vector<ObjectSpawnProbability>;

Things SourcesOf(const MergeObjectTemplate& kind) {
    Things sources;
    for (auto& source : GetService<MergeGridService>().Lines().GetSourcesToObject(kind.Type))
        sources.push_back({source});
    return sources;
}

/// What the next level gives and this one does not, each once.
Things NewInNextLevel(const Shared<const MergeObjectTemplate>& kind) {
    auto next = GetService<MergeGridService>().Lines().GetNextLevelMergeObjectTemplate(*kind);
    Things added;
    auto better = next.As<const SourceMergeObjectTemplate>();
    if (!better) return added;
    auto source = kind.As<const SourceMergeObjectTemplate>();
    Things given = source ? source->ObjectSpawnProbabilities : Things();
    for (auto& choice : better->ObjectSpawnProbabilities) {
        auto isIt = [&](auto& other) { return other.MergeObject == choice.MergeObject; };
        if (std::any_of(given.begin(), given.end(), isIt)) continue;
        given.push_back(choice);
        added.push_back({choice.MergeObject});
    }
    return added;
}

/// One that ends says how much there is in it.
std::string WordsFor(const SourceMergeObjectTemplate& source) {
    if (source.SpawnObjectCycles == -1) return Loca::Get(LocaTable::Popup, "mergeinfo_produce");
    return Loca::Filled(Loca::Get(LocaTable::Popup, "mergeinfo_produce_cycles"), "%%AMOUNT%%",
                        Loca::Number(source.SpawnObjectCycles * source.SpawnObjectCapacity));
}

}  // namespace

void PopupMergeInfo::Fill() {
    auto& board = GetService<MergeGridService>();
    auto& chosen = Data().MergeObjectToOpen;
    board.SetSeen(*chosen);
    for (auto& kind : board.Lines().Find(chosen->Type)->Objects) {
        auto& tile = Instantiate(_mergeObjectPrefab, *_containerMergeObjects);
        tile.Setup({kind});
        tile.OnSelect.Add(this, &PopupMergeInfo::Show);
        _mergeObjects.push_back(tile);
    }
    Show(chosen);
}

void PopupMergeInfo::Show(const Shared<const MergeObjectTemplate>& kind) {
    for (auto& tile : _mergeObjects) tile->ShowSelected(*kind);
    _headerText->SetText(Loca::Get(LocaTable::MergeObjectNames, kind->Identifier()));
    _descriptionText->SetText("~ " + Loca::Get(LocaTable::MergeGrid, "level") + Loca::Number(kind->Level) +
                              " ~");

    if (auto source = kind.As<const SourceMergeObjectTemplate>()) {
        _produces->Show(WordsFor(*source), ChancesOf(*source));
    } else {
        _produces->Show(Loca::Get(LocaTable::Popup, "merge_info_popup_produced_by"), SourcesOf(*kind));
    }
    _nextLevelProduces->Show(Loca::Get(LocaTable::Popup, "merge_info_popup_produces_next_level"),
                             NewInNextLevel(kind));
}

}  // namespace game
