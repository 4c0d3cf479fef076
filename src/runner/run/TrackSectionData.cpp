#include "runner/run/TrackSectionData.h"

#include <algorithm>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/describe/Register.h"
#include "runner/run/RunTheme.h"
#include "runner/run/TrackSection.h"

namespace game {

REGISTER(TrackSectionData);

void TrackSectionData::CheckContent() const {
    const auto landscapes = App::Content().All<RunTheme>();
    for (auto& row : Rows) {
        if (row.size() != Cells + 2 && !(row.size() == Cells + 3 && row.back() == '*'))
            throw std::runtime_error("the row \"" + row +
                                     "\" needs 7 letters, and may have a star after them");
        for (char letter : row.substr(0, Cells + 2)) {
            auto knows = [&](auto& landscape) { return landscape->Letters.Contains(std::string(1, letter)); };
            if (letter != '.' && std::ranges::none_of(landscapes, knows))
                throw std::runtime_error("no landscape knows the \"" + std::string(1, letter) +
                                         "\" of the row \"" + row + "\"");
        }
    }
}

}  // namespace game
