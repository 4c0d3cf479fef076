#include "merge/board/MergeGridTemplate.h"

#include <iterator>
#include <sstream>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"

namespace game {

REGISTER(MergeGridTemplate);

namespace {

std::vector<std::string> Words(const std::string& row) {
    std::istringstream text(row);
    return {std::istream_iterator<std::string>(text), {}};
}

MergeGridTemplateCellData ReadCell(std::string word, Vector2Int position) {
    MergeGridTemplateCellData cell{.CellPosition = position};
    if (word == ".") return cell;
    if (word[0] == '#') cell.CellState = MergeObjectState::Static;
    if (word[0] == '$') cell.CellState = MergeObjectState::PayBlocked;
    if (cell.CellState != MergeObjectState::Free) word.erase(0, 1);
    cell.CellObject = App::Content().Get<MergeObjectTemplate>(word);
    if (cell.CellState == MergeObjectState::PayBlocked) {
        cell.AddWatchRewardItemName =
            "adverts_" + std::to_string(position.x) + "_" + std::to_string(position.y);
        cell.AddsToWatch = (cell.CellObject->Level + 1) / 2;
    }
    return cell;
}

}  // namespace

std::int32_t MergeGridTemplate::GridWidth() const {
    return Rows.empty() ? 0 : static_cast<std::int32_t>(Words(Rows[0]).size());
}

std::vector<MergeGridTemplateCellData> MergeGridTemplate::DefaultConfiguration() const {
    std::vector<MergeGridTemplateCellData> cells;
    for (int y = 1; auto& row : Rows) {
        for (int x = 1; auto& word : Words(row)) {
            if (word != "-") cells.push_back(ReadCell(word, {x, y}));
            ++x;
        }
        ++y;
    }
    return cells;
}

void MergeGridTemplate::CheckContent() const {
    if (Rows.empty()) throw std::runtime_error("has no Rows");
    for (auto& row : Rows)
        if (Words(row).size() != std::size_t(GridWidth()))
            throw std::runtime_error("its rows have different numbers of cells");
    DefaultConfiguration();
}

}  // namespace game
