#include <gtest/gtest.h>

#include "engine/base/HiddenLetters.h"

namespace {

TEST(NamesTest, HideNoLetters) {
    for (const char* honest :
         {"Zoë", "Zoe\u0308", "Mia 👩‍🌾", "❤️‍🔥", "1️⃣2️⃣",
          "🇯🇵🏴󠁧󠁢󠁳󠁣󠁴󠁿", "👍🏽 ©️", "花　子", "김민준", "کتاب‌ها",
          "محمد", "क्‍षमा", "র‍্যাচেল", "שרה", "'; --%"}) {
        EXPECT_FALSE(engine::HidesLetters(honest)) << honest;
    }
    for (const char* hidden :
         {"Zo\u200Be", "Zo\u00ADe", "Zo\u200De", "Zoe\uFE0F", "\u202EeoZ", "Zoe\u200F", "\u2066Zoe",
          "花\u200D子", "김\uFE0F민준", "دا\u200Cود", "محمد\u200C", "👩\u200D", "❤\uFE0F\uFE0F", "Zoe\u3164",
          "Zoe\u00A0Z", "Zoe\U000E0041", "1\uFE0F"}) {
        EXPECT_TRUE(engine::HidesLetters(hidden)) << hidden;
    }
}

}  // namespace
