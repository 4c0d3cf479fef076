#include "core/util/TarrowinTimerFormatHelper.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>

#include "core/localization/DateTexts.h"
#include "engine/app/App.h"
#include "engine/base/Clock.h"

namespace game {
namespace {

struct Part {
    int Value;
    char Letter, Capital;

    std::string Text() const { return std::to_string(Value) + UnitOfTime(Letter); }
    bool IsIn(std::string_view format) const {
        return format.find(Letter) != format.npos || format.find(Capital) != format.npos;
    }
};

std::array<Part, 4> PartsOf(TimeSpan time) {
    return {{{time.Days(), 'd', 'D'},
             {time.Hours(), 'h', 'H'},
             {time.Minutes(), 'm', 'M'},
             {time.Seconds(), 's', 'S'}}};
}

}  // namespace

std::string ConvertTimeToXHighestExisting(TimeSpan time, int x) {
    std::string text;
    for (const Part& part : PartsOf(time)) {
        if (x == 0 || part.Value <= 0) continue;
        text += part.Text();
        --x;
    }
    return text;
}

std::string CountdownTo(DateTime end, int maximumParts) {
    const double seconds = std::ceil((end - App::Clock().UtcNow()).TotalSeconds());
    return ConvertTimeToXHighestExisting(TimeSpan::FromSeconds(std::max(seconds, 1.0)), maximumParts);
}

std::string ConvertTimeToStandardFormat(TimeSpan time, std::string_view format) {
    std::string text;
    for (const Part& part : PartsOf(time)) {
        if (part.IsIn(format)) text += part.Text();
    }
    return text;
}

std::string ConvertTimeToZerolessFormat(TimeSpan time, std::string_view format) {
    std::string text;
    for (const Part& part : PartsOf(time)) {
        if (part.Value != 0 && part.IsIn(format)) text += part.Text();
    }
    return text;
}

std::string ConvertTimeToMinutesAndSeconds(TimeSpan time) {
    const int seconds = std::max(0, static_cast<int>(std::ceil(time.TotalSeconds())));
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d", seconds / 60, seconds % 60);
    return text;
}

}  // namespace game
