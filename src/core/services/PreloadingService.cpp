#include "core/services/PreloadingService.h"

#include "engine/base/Numbers.h"

namespace game {

Routine PreloadingService::PreloadPrefabs(std::vector<std::string> labels,
                                          Callback<Template<SceneObject>> loaded) {
    auto lookup = App::Content().Find<SceneObject>(std::move(labels));
    co_await lookup;
    co_await Follow(App::Content().DownloadSize(lookup->Found),
                    App::Content().LoadPrefabs(lookup->Found, std::move(loaded)));
}

Routine PreloadingService::Follow(Shared<Content::Sizing> size, Shared<Content::Loading> loading) {
    co_await size;
    OnDownloadProgressUpdated.Raise(size->Bytes, 0);
    while (!loading->IsDone()) {
        double bytes = static_cast<double>(size->Bytes) * loading->Progress();
        OnDownloadProgressUpdated.Raise(size->Bytes, RoundHalfEven(bytes));
        co_await NextFrame();
    }
    OnDownloadProgressUpdated.Raise(size->Bytes, size->Bytes);
}

}  // namespace game
