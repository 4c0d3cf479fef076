#pragma once

#include <utility>

#include "ui/popup/BasePopup.h"

namespace game {

/// For popups that need no more than this.
struct BasePopupData {
    PopupType Type = PopupType::Default;
};

/// The base of popups, with what each is opened with: a plain record, in which a member `Type` may say that
/// the popup waits for others to close.
///
///     struct GiftPopupData {
///         std::string From;
///     };
///     class PopupGift : public Popup<GiftPopupData> {
///         void Fill() override {
///             _text->SetText(Data().From);
///             _takeButton->OnClicked.Add(this, &PopupGift::Take);
///         }
///         ...
///         BOOST_DESCRIBE_CLASS(PopupGift, (BasePopup), (), (), (_text, _takeButton))
///     };
///     GetService<PopupService>().OpenPopup<PopupGift>({.From = "Momo"});
///
/// Its prefab has the class's name, lies in a file with the label "popups", and builds on one of the frames
/// in content/ui/popups.json:
///
///     "PopupGift": { "prefab": "MessagePopup", "PopupGift": {}, "children": [
///         { "name": "content", "children": [{ "name": "takeButton", "prefab": "GreenButton" }] }
///     ] }
///
/// The base opens, closes and takes touches; `Manner()` says in what a popup differs from others.
///
/// Many need no class. `OpenPopup<PopupStandard>(OkMessage(title, text))` is a message, `PopupEventReward`
/// shows what the player has received, and a prefab with a `BasePopup` only shows itself. What opens by
/// itself takes a `Turn`, or is a `PopupTrigger`. `./play Popups`, `Rewards` and `Tabs` show
/// all this.
template <class T = BasePopupData>
class Popup : public BasePopup {
 public:
    using DataType = T;

    const T& Data() const { return _data; }
    /// Before it opens.
    void SetData(T data) { _data = std::move(data); }

    PopupType Type() const override {
        if constexpr (requires { _data.Type; }) return _data.Type;
        return PopupType::Default;
    }

 private:
    BOOST_DESCRIBE_CLASS(Popup, (BasePopup), (), (), ())

    T _data;
};

}  // namespace game
