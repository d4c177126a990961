/*
 * Plays whole scenes with taps and drags and then checks the record, the store and the board. Each
 * test first sets up progress through SetInfo or the user's record, or opens the board directly.
 * Solutions and lessons give the moves, so the drags follow the level that is loaded.
 */
#include "tests/games/play_test.h"
#include "games/brain/ub/progress.h"
#include "games/brain/ub/yard.h"

namespace Tovani::Game::Brain::UB {

using UbPlay = Tovani::test::PlayTest;

TEST_F(UbPlay, EightyStarsOpenTheSecondWorldWhichHasBestsOfItsOwn) {
    for (int level = 1; level <= 26; ++level) LevelController::SetInfo(1, level, 4, 3);
    LevelController::SetInfo(1, 1, 4, 1'000'000'000);  // a spoilt value is three stars too
    // 26 levels with three stars make 78, and this one makes 79, one short of the second world.
    LevelController::SetInfo(1, 27, 4, 1);
    open("DuzadazAzeHome");
    ASSERT_TRUE(player.tap("Advanced"));
    player.wait(0.3);
    EXPECT_EQ(scene(), "DuzadazAzeHome");

    // A better result on the same level replaces its one star with two, which makes exactly 80.
    LevelController::SetInfo(1, 27, 4, 2);
    open("DuzadazAzeHome");
    ASSERT_TRUE(player.tap("Advanced"));
    ASSERT_TRUE(player.tap("1"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("0/10"); }));
    const Yard& yard = the<Yard>();
    const engine::Json level = LoadLevelJson(2, 1);
    // Each solution move is the bar's lower left cell at that moment and the cells to slide, so
    // the bar has to be looked up afresh every time.
    for (const engine::Json& move : level["solution"].items()) {
        const Index cell{move[0].toInt(), move[1].toInt()};
        const Bar bar = *std::ranges::find(yard.region().listBars(), cell, &Bar::pos);
        draw(yard.object(), {yard.centreOf(cell), yard.centreOf(cell + bar.axis(move[2].toInt()))});
    }
    ASSERT_TRUE(player.tap("下一关"));
    EXPECT_EQ(sent("DuzadazAzeGameOver")["body"]["best_advanced_level"].toInt(), 1);
    EXPECT_EQ(LevelController::GetBestMove(2, 1, 0), 10);
    EXPECT_EQ(LevelController::GetBestMove(1, 1, 0), 4);
    EXPECT_EQ(LevelController::GetCurrentLevel(2), 2);
}

TEST_F(UbPlay, ANewPhoneGoesOnWhereTheRecordEnds) {
    open("DuzadazAzeHome");
    // Restored levels count three stars each, so 64 of them give 192, well over the 80 that the
    // second world costs.
    user().set("best_beginner_level", 64);
    user().set("best_advanced_level", 3);
    user().set("current_world", 2);
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.5);
    EXPECT_EQ(user().number("current_world"), 2);
    EXPECT_EQ(user().level, 4);
}

TEST_F(UbPlay, APauseInMidDragPutsTheCrateBack) {
    open("DuzadazAzeMain");
    player.frame();
    const Yard& yard = the<Yard>();
    const look::Gesture move = yard.lesson();
    ASSERT_EQ(move.places.size(), 2u);
    // The finger stays down after the last place, so the drag is still open when the pause comes.
    for (engine::Vec2 place : move.places) player.touch(player.at(yard, place)), player.frame();
    player.key("escape");
    player.frame();
    // The release comes only after the pause and must not turn the interrupted drag into a move.
    player.lift();
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.5);
    EXPECT_EQ(yard.region().moveCount(), 0);
    draw(yard.object(), move.places);
    EXPECT_EQ(yard.region().moveCount(), 1);
    ASSERT_TRUE(player.tap("撤销"));
    EXPECT_EQ(yard.region().moveCount(), 0);
}

}  // namespace Tovani::Game::Brain::UB
