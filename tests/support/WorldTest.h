#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/App.h"
#include "engine/content/Content.h"
#include "engine/paint/Painter.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/World.h"
#include "support/Folders.h"

/// An application with an empty world, in a window that is wider than the screen: 120 pixels stay free on
/// either side. Things are made from what an author would write.
struct WorldTest : testing::Test {
    std::filesystem::path Folder = FreshFolder();
    engine::App Application{{.DataFolder = BuildFolder() / "data",
                             .PersistentFolder = Folder,
                             .Window = false,
                             .Sound = false,
                             .PictureSize = {600, 780}}};
    std::vector<std::unique_ptr<engine::Content>> Written;

    ~WorldTest() override { std::filesystem::remove_all(Folder); }

    engine::Content& Write(const std::string& node) {
        std::ofstream(Folder / "made.json")
            << R"({ "type": "Prefab", "assets": { "Made": )" << node << " } }";
        return *Written.emplace_back(std::make_unique<engine::Content>(Folder));
    }
    engine::SceneObject& Make(const std::string& node) {
        engine::Content& content = Write(node);
        EXPECT_EQ(content.CheckAll(), engine::Problems());
        return engine::Instantiate(content.GetPrefab("Made"), engine::App::World().Root());
    }
    template <class T>
    T& MakeA(const std::string& node) {
        return Make(node).Need<T>();
    }
    void Frame(float seconds = 0.1f) { Application.Frame(seconds, engine::DateTime(2026, 1, 1)); }
    std::string Pixel(int x, int y) { return DescribedColor(engine::App::Painter().PixelAt(x, y)); }
    static std::string DescribedColor(const engine::Color& color) {
        char text[16];
        std::snprintf(text, sizeof text, "%02X%02X%02X", int(color.r * 255 + 0.5f), int(color.g * 255 + 0.5f),
                      int(color.b * 255 + 0.5f));
        return text;
    }
};

inline void ExpectNear(engine::Vector3 a, engine::Vector3 b, const char* what) {
    EXPECT_LT((a - b).Length(), 1e-3f) << what << ": " << a.x << ", " << a.y << ", " << a.z;
}
