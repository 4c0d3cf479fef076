#include "merge/objects/MergeLines.h"

#include <algorithm>

namespace game {

MergeLines::MergeLines(std::vector<Shared<const MergeLineTemplate>> lines) : _lines(std::move(lines)) {
    for (auto& line : _lines) {
        for (auto& kind : line->Objects) {
            _kinds.emplace(kind->Identifier(), kind);
            if (auto source = kind.As<const SourceMergeObjectTemplate>()) _sources.push_back(source);
        }
    }
}

std::vector<Shared<const SourceMergeObjectTemplate>> MergeLines::GetSourcesToObject(ItemType type) const {
    auto sources = _sources;
    std::erase_if(sources,
                  [&](auto& source) { return !source->Gives(type) || source->SpawnObjectCycles != -1; });
    return sources;
}

const MergeLineTemplate* MergeLines::Find(ItemType type) const {
    auto line = std::find_if(_lines.begin(), _lines.end(), [&](auto& known) { return known->Type == type; });
    return line == _lines.end() ? nullptr : line->Get();
}

Shared<const MergeObjectTemplate> MergeLines::GetMergeObjectTemplate(const std::string& identifier) const {
    auto kind = _kinds.find(identifier);
    return kind == _kinds.end() ? nullptr : kind->second;
}

Shared<const MergeObjectTemplate> MergeLines::GetNextLevelMergeObjectTemplate(
    const MergeObjectTemplate& kind) const {
    const MergeLineTemplate* line = kind.Mergeable ? Find(kind.Type) : nullptr;
    if (!line) return nullptr;
    for (auto& next : line->Objects) {
        if (next->Level == kind.Level + 1) return next;
    }
    return nullptr;
}

bool MergeLines::IsCoinQuestItem(ItemType type) const {
    const MergeLineTemplate* line = Find(type);
    return line && line->IsCoinQuestMergeLine;
}

}  // namespace game
