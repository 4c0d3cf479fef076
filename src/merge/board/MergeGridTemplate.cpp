#include "merge/board/MergeGridTemplate.h"

#include <cstdlib>
#include <iterator>
#include <sstream>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "merge/objects/MergeLines.h"

namespace game {

REGISTER(MergeGridTemplate);

namespace {

std::vector<std::string> Words(const std::string& row) {
    std::istringstream text(row);
    return {std::istream_iterator<std::string>(text), {}};
}

MergeGridTemplateCellData ReadCell(const std::string& word, Vector2Int position) {
    MergeGridTemplateCellData cell{.CellPosition = position, .IsBlocked = word == "*"};
    if (word == "." || cell.IsBlocked) return cell;
    if (word[0] == '#') cell.CellState = MergeObjectState::Static;
    if (word[0] == '$') cell.CellState = MergeObjectState::PayBlocked;
    if (word[0] == '!') cell.CellState = MergeObjectState::SpecialPayBlocked;
    std::istringstream parts(word.substr(cell.CellState == MergeObjectState::Free ? 0 : 1));
    std::string kind, adverts, counter;
    std::getline(std::getline(std::getline(parts, kind, ':'), adverts, ':'), counter);
    cell.CellObject = App::Content().Get<MergeObjectTemplate>(kind);
    if (cell.CellState == MergeObjectState::PayBlocked) {
        if (counter.empty()) counter = std::to_string(position.x) + "_" + std::to_string(position.y);
        cell.AddWatchRewardItemName = "adverts_" + counter;
        cell.AddsToWatch = adverts.empty() ? (cell.CellObject->Level + 1) / 2 : std::atoi(adverts.c_str());
    }
    if (!adverts.empty() && cell.AddsToWatch < 1)
        throw std::runtime_error("\"" + word + "\" needs a \"$\", and 1 advert at least");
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
    for (auto& row : Rows)
        if (Words(row).size() != std::size_t(GridWidth()))
            throw std::runtime_error("its rows have different numbers of cells");
    const MergeLines lines(App::Content().All<MergeLineTemplate>());
    for (auto& cell : DefaultConfiguration())
        if (cell.CellState == MergeObjectState::Static && lines.IsHighestLevel(*cell.CellObject))
            throw std::runtime_error("\"#" + cell.CellObject->Identifier() +
                                     "\" would be stuck for ever: it merges with nothing");
}

}  // namespace game
