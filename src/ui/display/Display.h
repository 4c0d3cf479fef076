#pragma once

#include <utility>

#include "ui/display/BaseDisplay.h"

namespace game {

/// For displays that need to know no more than what they follow.
struct NoDisplayData {};

/// The base of displays, with what each of them shows: a plain record.
///
///     struct GarbageDisplayData {
///         Ref<GarbageObject> Garbage;
///     };
///     class GarbageDisplay : public Display<GarbageDisplayData> {
///         void Refresh() override { _icon->SetSprite(Data().Garbage->Icon()); }
///         ...
///         BOOST_DESCRIBE_CLASS(GarbageDisplay, (BaseDisplay), (), (), (_icon))
///     };
///
/// Its prefab has the label "displays", and says in which input mode it is seen:
///
///     "GarbageDisplay": { "prefab": "Marker", "GarbageDisplay": { "inputMode": "Beautify" } }
///
/// `GetService<DisplayService>().InitDisplay` opens it. `./play Markers` shows some.
template <class T = NoDisplayData>
class Display : public BaseDisplay {
 public:
    using DataType = T;

    const T& Data() const { return _data; }
    void UpdateData(T data) {
        _data = std::move(data);
        Refresh();
    }

 private:
    BOOST_DESCRIBE_CLASS(Display, (BaseDisplay), (), (), ())

    T _data;
};

}  // namespace game
