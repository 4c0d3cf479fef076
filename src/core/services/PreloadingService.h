#pragma once

#include <string>
#include <vector>

#include "core/services/IInitializationProgressService.h"
#include "core/services/InitializableService.h"
#include "engine/app/App.h"
#include "engine/content/Content.h"

namespace game {

/// The base of services that load all content with certain labels while the game starts, and tell the loading
/// screen how far they have come:
///
///     Routine StoryService::Load() {
///         co_await PreloadData<StoryCharacter>(_characterLabels, {this, &StoryService::CharacterLoaded});
///         co_await PreloadPrefabs(_popupLabels, {this, &StoryService::PopupLoaded});
///     }
class PreloadingService : public InitializableService, public virtual IInitializationProgressService {
 protected:
    /// Hands over the assets of type T, one after another.
    template <class T>
    Routine PreloadData(std::vector<std::string> labels, Callback<Shared<const T>> loaded) {
        auto lookup = App::Content().Find<T>(std::move(labels));
        co_await lookup;
        co_await Follow(App::Content().DownloadSize(lookup->Found),
                        App::Content().Load<T>(lookup->Found, std::move(loaded)));
    }
    Routine PreloadPrefabs(std::vector<std::string> labels, Callback<Template<SceneObject>> loaded);

 private:
    /// Reports what is still to be downloaded, and in each frame how much of it has been.
    Routine Follow(Shared<Content::Sizing> size, Shared<Content::Loading> loading);

    BOOST_DESCRIBE_CLASS(PreloadingService, (InitializableService), (), (), ())
};

}  // namespace game
