#include "runner/run/TrackSectionData.h"

#include <stdexcept>

#include "engine/describe/Register.h"
#include "runner/run/TrackSection.h"

namespace game {

REGISTER(TrackSectionData);

void TrackSectionData::CheckContent() const {
    if (Rows.empty()) throw std::runtime_error("a section needs rows");
    for (auto& row : Rows) {
        if (row.size() != Cells + 2 && !(row.size() == Cells + 3 && row.back() == '*'))
            throw std::runtime_error("the row \"" + row +
                                     "\" needs 7 letters, and may have a star after them");
    }
}

}  // namespace game
