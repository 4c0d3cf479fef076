#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "merge/objects/MergeLineTemplate.h"
#include "merge/objects/SourceMergeObjectTemplate.h"

namespace game {

/// All lines of things that merge, and what follows what. Read from the content once, by `MergeGridService`.
class MergeLines {
 public:
    MergeLines() = default;
    explicit MergeLines(std::vector<Shared<const MergeLineTemplate>> lines);

    const std::vector<Shared<const MergeLineTemplate>>& All() const { return _lines; }
    /// The sources of all lines.
    const std::vector<Shared<const SourceMergeObjectTemplate>>& Sources() const { return _sources; }
    /// Those that give such things, and stay for ever.
    std::vector<Shared<const SourceMergeObjectTemplate>> GetSourcesToObject(ItemType type) const;
    /// None when there is no line of that type.
    const MergeLineTemplate* Find(ItemType type) const;
    /// The kind of that identifier, or none.
    Shared<const MergeObjectTemplate> GetMergeObjectTemplate(const std::string& identifier) const;
    /// What two of the kind merge into, or none where the line ends or the kind is not `Mergeable`.
    Shared<const MergeObjectTemplate> GetNextLevelMergeObjectTemplate(const MergeObjectTemplate& kind) const;
    bool IsHighestLevel(const MergeObjectTemplate& kind) const {
        return !GetNextLevelMergeObjectTemplate(kind);
    }
    bool IsCoinQuestItem(ItemType type) const;

 private:
    std::vector<Shared<const MergeLineTemplate>> _lines;
    std::vector<Shared<const SourceMergeObjectTemplate>> _sources;
    std::unordered_map<std::string, Shared<const MergeObjectTemplate>> _kinds;
};

}  // namespace game
