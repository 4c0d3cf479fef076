#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "guilds/GuildRecords.h"

namespace engine {
class Button;
class TextField;
}  // namespace engine

namespace game {

class ApplyToGuildViewModel;
class PagedList;

/// Guilds that a player may join: those that the server suggests, or those that a word was found in. What it
/// suggests stays as long as the window.
class JoinGuildViewModel : public Component {
 public:
    void Created() override;
    void Activated() override;

 private:
    void ResetView();
    void OnClickSearch();
    void Suggested(const Shared<GuildSearchResponse>& page);
    void Found(const Shared<GuildSearchResponse>& page);
    void ShowSuggestions(bool shown);
    void MakeRow(const Shared<GuildMetadata>& guild, SceneObject& list);
    void OnClickApply(ApplyToGuildViewModel& row);
    void Apply(Ref<ApplyToGuildViewModel> row, const Shared<GuildMetadata>& guild, const std::string& text);
    Routine Applying(Ref<ApplyToGuildViewModel> row, Shared<GuildMetadata> guild, std::string text);

    Ref<TextField> _inputSearch;
    Ref<Button> _searchButton, _deleteSearchButton;
    Ref<PagedList> _suggestions, _searchResults;
    Ref<SceneObject> _noGuilds;
    Template<ApplyToGuildViewModel> _openGuildVMPrefab, _applyToGuildVMPrefab;
    BOOST_DESCRIBE_CLASS(JoinGuildViewModel, (Component), (), (),
                         (_inputSearch, _searchButton, _deleteSearchButton, _suggestions, _searchResults,
                          _noGuilds, _openGuildVMPrefab, _applyToGuildVMPrefab))

    std::string _searched;  // what all pages of the results are for, whatever is in the field by now
};

}  // namespace game
