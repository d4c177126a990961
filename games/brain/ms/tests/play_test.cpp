/*
 * Plays level 2 through the map scene, from the swipe to the win and the replay, and checks what
 * is reported and stored.
 */
#include "tests/games/play_test.h"
#include "games/brain/ms/ui_manager.h"

namespace Tovani::Game::test {

using MsPlay = Tovani::test::PlayTest;

TEST_F(MsPlay, ALevelOfTheMapIsPlayedReportedAndReplayed) {
    engine::settings().setInt("LevelUnlock", 3);
    engine::settings().setInt("ZadezuVoruvozi_Star_2", 3);
    open("ZadezuVoruvoziMap");
    ASSERT_TRUE(player.tap("逐关浏览"));
    player.swipe(engine::Direction::Up);
    player.wait(1);
    ASSERT_TRUE(player.tap("玩这关"));
    player.wait(0.5);
    const auto& play = the<Brain::MS::UIManager>();
    const auto shot = play.game->map.solution;
    player.tapAt(player.at(play, shot.startTouch * play.unit));
    draw(play.object(), {shot.startTouch * play.unit, shot.endTouch * play.unit});
    // The tap spends the first shot, so the drawn one is the second and starsFor(2) gives 2, while
    // the stored 3 has to survive.
    ASSERT_TRUE(player.waitFor([&] { return player.sees("LEVEL:2"); }, 8));
    EXPECT_EQ(sent("ZadezuVoruvoziGameOver")["body"]["current_level"].toInt(), 2);
    EXPECT_EQ(user().number("star"), 2);
    EXPECT_EQ(engine::settings().getInt("ZadezuVoruvozi_Star_2"), 3);
    ASSERT_TRUE(player.tap("重玩"));
    player.wait(0.5);
    // onResult() had moved the user's level on to 3.
    EXPECT_EQ(user().level, 2);
}

}  // namespace Tovani::Game::test
