/*
 * Builds a small asset folder for a made-up game and checks that its files hide shared ones of the
 * same name while that game is chosen. The shared values are read before useAssetsOf is called, to
 * be compared during and after.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/assets.h"
#include "engine/draw/painter.h"
#include "engine/sound/sound.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

/// A game whose own assets have the names of shared ones.
struct OwnAssets : testing::Test {
    // The process number keeps test runs at the same time out of each other's folders.
    const std::string code = "test" + std::to_string(getpid());
    const fs::path own = assetFolder() / "games" / code;

    OwnAssets() {
        fs::create_directories(own / "text/art");
        fs::create_directories(own / "sounds");
        std::ofstream(own / "text/art/Chest.txt") << "ours";
        // Coin is given the sound of tap, so their equal lengths prove which file was read.
        fs::copy_file(assetFolder() / "sounds/tap.flac", own / "sounds/coin.flac");
        fs::create_symlink(assetFolder() / "pictures.pack", own / "pictures.pack");
    }
    // Removes the link to the shared pictures but not the pack it points to.
    ~OwnAssets() override { fs::remove_all(own); }
};

TEST_F(OwnAssets, ComeBeforeTheSharedOnlyWhileTheirGameRuns) {
    SoundPlayer player;
    const double sharedCoin = player.length("coin");
    const Picture sharedFox("fox");

    useAssetsOf(code);
    // The file is named Chest, so this also shows that case doesn't matter.
    EXPECT_EQ(readTextAsset("art/chest"), "ours");
    EXPECT_EQ(countTextAssets("art"), 1);
    // The game has no such text of its own, so the shared one is found.
    EXPECT_TRUE(readTextAsset("icons"));
    EXPECT_NE(Picture("fox").id, sharedFox.id);
    EXPECT_NE(player.length("coin"), sharedCoin);
    EXPECT_EQ(player.length("coin"), player.length("tap"));
    player.play("coin", {.variant = 3});
    EXPECT_EQ(player.lastPlayed().back().name, "coin") << "the shared sound's steps are not this one's";

    useAssetsOf("");
    EXPECT_NE(readTextAsset("art/chest"), "ours");
    EXPECT_EQ(Picture("fox").id, sharedFox.id);
    EXPECT_EQ(player.length("coin"), sharedCoin);
}

}  // namespace
}  // namespace engine
