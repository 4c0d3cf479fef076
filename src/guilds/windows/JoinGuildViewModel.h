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
    void Apply(const Shared<GuildMetadata>& guild, const std::string& text);
    void OnApplyToGuild(bool success, std::int64_t code);

    Ref<TextField> _inputSearch;
    Ref<Button> _searchButton, _deleteSearchButton;
    Ref<PagedList> _suggestions, _searchResults;
    Ref<SceneObject> _noGuilds;
    Template<ApplyToGuildViewModel> _openGuildVMPrefab, _applyToGuildVMPrefab;
    BOOST_DESCRIBE_CLASS(JoinGuildViewModel, (Component), (), (),
                         (_inputSearch, _searchButton, _deleteSearchButton, _suggestions, _searchResults,
                          _noGuilds, _openGuildVMPrefab, _applyToGuildVMPrefab))

    std::string _searched;     // what all pages of the results are for, whatever is in the field by now
    bool _isApplying = false;  // to one guild at a time: answers don't say which they are for
    Ref<ApplyToGuildViewModel> _applicant;  // the row of that guild, while it is seen
};

}  // namespace game
