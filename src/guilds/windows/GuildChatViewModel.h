#pragma once

#include <map>
#include <vector>

#include "core/Engine.h"
#include "engine/base/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace engine {
class Button;
class ScrollView;
class Text;
class TextField;
class Toggle;
}  // namespace engine

namespace game {

class GuildChatDateViewModel;
class GuildChatMessageViewModel;
class GuildHistoryEntryViewModel;

/// The chat of a guild: what its people wrote and a part of its history, by time, and a header for each day.
/// It opens at its newest line and follows new ones from there; who reads further up isn't moved. Lines that
/// are there stay when others come, so a new one costs little in a long chat. While nobody sees it, it does
/// nothing.
class GuildChatViewModel : public Component {
 public:
    void Created() override;
    void Activated() override;

 private:
    template <class Change>
    void KeepPlace(const Change& change);
    void RefreshChatMessages();
    void RefreshHistory();
    void RefreshSorting();
    std::map<DateTime, SceneObject*> LinesByTime();
    void RefreshVisibility();
    void ShowScrollButton();
    void ScrollToBottom();

    void ShowInput();
    void OnClickSendMessage();
    void ShowDraft();
    void TakeBack();

    Ref<Toggle> _pinFilterToggle, _systemFilterToggle;
    Template<GuildChatDateViewModel> _chatDateVMPrefab;
    Template<GuildChatMessageViewModel> _ownGuildChatMessageVMPrefab, _otherGuildChatMessageVMPrefab;
    Template<GuildHistoryEntryViewModel> _guildHistoryEntryVMPrefab;
    Ref<SceneObject> _container, _emptyNotice;
    Ref<ScrollView> _chatScrollRect;
    Ref<Button> _scrollToBottomButton, _sendMessageButton;
    Ref<TextField> _inputMessage;
    Ref<Text> _characterCountText;
    BOOST_DESCRIBE_CLASS(GuildChatViewModel, (Component), (), (),
                         (_pinFilterToggle, _systemFilterToggle, _chatDateVMPrefab,
                          _ownGuildChatMessageVMPrefab, _otherGuildChatMessageVMPrefab,
                          _guildHistoryEntryVMPrefab, _container, _emptyNotice, _chatScrollRect,
                          _scrollToBottomButton, _sendMessageButton, _inputMessage, _characterCountText))

    std::vector<Ref<GuildChatMessageViewModel>> _messageViewModels;
    std::vector<Ref<GuildHistoryEntryViewModel>> _historyEntryViewModels;
    std::vector<Ref<GuildChatDateViewModel>> _chatDateViewModels;
};

}  // namespace game
