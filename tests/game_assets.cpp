// A test that lies in a game's folder finds that game's assets, as the running game does.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/assets/assets.h"

namespace {

struct GameAssets : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo& test) override {
        const auto folder = std::filesystem::path(test.file()).parent_path();
        const auto game = folder.parent_path();
        const bool ofGame = folder.filename() == "tests" && game.parent_path().parent_path().filename() == "games";
        engine::useAssetsOf(ofGame ? game.filename().string() : "");
    }
};

const bool listening = (testing::UnitTest::GetInstance()->listeners().Append(new GameAssets), true);

}  // namespace
