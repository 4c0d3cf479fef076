#pragma once

#include <string>
#include <vector>

#include "engine/ui/Button.h"

namespace engine {

class OptionList;
class Text;

/// A button that shows one of several texts, and lets the player choose another from a list. The list lies
/// over all else on the button's canvas, whatever the button stands in.
class DropDown : public Button {
 public:
    /// The player has chosen another option, by its place from 0.
    Signal<int> OnChosen;

    /// The first one is chosen then.
    void SetOptions(std::vector<std::string> options);
    int Chosen() const { return _chosen; }
    /// Tells nobody.
    void SetChosen(int option);

    void Created() override;
    void Deactivated() override;

 private:
    void Open();
    void Close();
    void Choose(int option);

    Ref<Text> _chosenText;
    Ref<OptionList> _list;  // copied to open it
    std::vector<std::string> _options;
    BOOST_DESCRIBE_CLASS(DropDown, (Button), (), (), (_chosenText, _list, _options))

    int _chosen = 0;
    Ref<OptionList> _openList;
};

}  // namespace engine
