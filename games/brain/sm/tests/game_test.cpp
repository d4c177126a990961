/*
 * Checks the rules alone and then the whole scene. The SmRules tests drive a GameManager by hand
 * with fixed seeds and frames of 1/60 second; the SmPlay tests open the scene and tap, swipe and
 * press keys as a player would, then read the game and the user's record. Both must first get past
 * the three seconds of the fly-in, as nothing moves before.
 */
#include "games/brain/sm/ui_manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Brain::SM {
namespace {

// Only the first frame can take the step, so its events are kept. The other twelve let the glide
// end: each covers a fifth of what is left, so 0.8^13 or about 0.05 of a cell remains, and a frame
// at rest has cleared keyDown. Without them the next swipe would be dropped.
GameManager::Events walk(GameManager& game, Index direction) {
    game.input.gestureSwipe = direction;
    GameManager::Events all = game.advance(1 / 60.0f);
    for (int frame = 0; frame < 12; ++frame) all.won |= game.advance(1 / 60.0f).won;
    return all;
}

TEST(SmRules, EveryMazeIsATreeThatIsWonWithTheLastMove) {
    engine::Random random(1);
    // Takes each level up to 40, then every 27th: 67, 94 and so on to 256.
    for (int level = 1; level <= 256; level += level < 40 ? 1 : 27) {
        GameManager game(level, random);
        const LevelGen& maze = game.levelGenerator;
        int cells = 0, joints = 0, inFrame = 0;
        for (Index cell : maze.map.cells())
            if (maze.isOpen(cell)) {
                ++cells;
                // Looking only up and right counts each pair of neighbours once. A connected maze
                // with one joint fewer than cells has no loop.
                joints += maze.isOpen(cell + up) + maze.isOpen(cell + right);
                inFrame += cell.x == 0 || cell.x == 9 || cell.y == 0 || cell.y == maze.height - 1;
            }
        EXPECT_EQ(joints, cells - 1);
        EXPECT_EQ(inFrame, 1);
        EXPECT_EQ(maze.goal().y, 7 + 2 * level);
        // Branches must end below the goal's row; the goal itself reports its own row, hence the
        // one more.
        for (Index cell : maze.route) EXPECT_LT(maze.highestDeadEnd(cell), maze.goal().y + (cell == maze.goal()));
        game.advance(3);
        for (Index cell : maze.route) {
            ASSERT_EQ(walk(game, cell - game.player.pos).won, cell == maze.goal());
            ASSERT_FALSE(game.hasStrayed());
        }
        EXPECT_EQ(game.movesRemaining, 0);
    }
}

TEST(SmRules, WallsAndPressesInMidStepAreFreeButOneMoveTooManyLoses) {
    engine::Random random(2);
    GameManager game(1, random);
    const int budget = game.movesRemaining;
    const Index on = game.levelGenerator.route[0] - LevelGen::start, back = Index{} - on;
    game.advance(3);
    EXPECT_TRUE(walk(game, down).refused);
    game.input.gestureSwipe = on;
    // After this single frame the figure is still gliding, so the swipe back that follows must be
    // used up without costing a move.
    game.advance(1 / 60.0f);
    walk(game, back);
    EXPECT_EQ(game.movesRemaining, budget - 1);
    EXPECT_FALSE(game.hasStrayed());
    // Steps to and fro between the start and the first cell waste the budget without ever reaching
    // the goal.
    for (int move = 2; move <= budget + 1; ++move) {
        EXPECT_EQ(walk(game, move % 2 ? on : back).lost, move > budget);
        EXPECT_TRUE(game.hasStrayed());
    }
    EXPECT_EQ(game.movesRemaining, -1);
}

TEST(SmRules, TapSectorsBeginAtTheirLowerAngle) {
    const std::pair<float, Index> cases[]{{59, right}, {60, up}, {120, left}, {-120, down}, {-60, right}};
    for (auto [angle, direction] : cases) EXPECT_EQ(PlayerMove::directionOfTap(angle), direction) << angle;
}

using SmPlay = Tovani::test::PlayTest;

TEST_F(SmPlay, ItemsCostOnlyWhenTheyActAndThePausePanelTakesNoStep) {
    open(MAIN);
    player.wait(0.5);
    const GameManager& game = the<UIManager>().game();
    const engine::Vec2 eye{248, 1780}, bomb{832, 1780};
    // The first round falls into the fly-in and must cost nothing. In the second the first tap of
    // each pair acts and costs one; the other finds the overview already on, or no wall left to
    // open.
    for (int round = 0; round < 2; ++round) {
        for (auto item : {eye, eye, bomb, bomb}) player.tapAt(item);
        EXPECT_EQ(user().number("hint"), 3 - round);
        EXPECT_EQ(user().number("bombs"), 3 - round);
        player.wait(3);
    }
    EXPECT_FALSE(game.levelGenerator.isOpen(LevelGen::start + down));
    const int moves = game.movesRemaining;
    player.key("escape");
    player.wait(0.5);
    player.swipe(engine::Direction::Up);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.5);
    EXPECT_EQ(game.movesRemaining, moves);
}

TEST_F(SmPlay, TheArrowsStopAtWallsAndALostLevelLeavesTheRecordAlone) {
    open(MAIN);
    player.wait(0.5);
    const GameManager& game = the<UIManager>().game();
    const auto press = [&](Index way) {
        player.tapAt({540 + 132.0f * way.x, way == up ? 1684.0f : 1816});
        player.wait(0.2);
    };
    const int budget = game.movesRemaining;
    const Index on = game.levelGenerator.route[0] - LevelGen::start;
    // Pressed during the fly-in, so it must not cost a move.
    press(on);
    player.wait(3);
    press(down);
    EXPECT_EQ(game.movesRemaining, budget);
    for (int move = 0; move <= budget; ++move) press(move % 2 ? Index{} - on : on);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("Game Over!"); }));
    EXPECT_EQ(user().play, 0);
}

TEST_F(SmPlay, ReplayingAPassedLevelDoesNotPassTheNext) {
    open(MAIN);
    for (int run = 0; run < 2; ++run) {
        player.wait(4);
        const GameManager& game = the<UIManager>().game();
        for (Index cell : game.levelGenerator.route) {
            const Index step = cell - game.player.pos;
            // Taps 0.9 of a cell away from the figure, on the side of the next step.
            player.tapAt(player.inWorld(game.player.position + placeOf(step) * 0.9f));
            player.wait(0.3);
        }
        ASSERT_TRUE(player.tap("重玩"));
    }
    // Both runs are counted as plays, yet the record stays at the level that was really passed.
    EXPECT_EQ(user().best_level, 1);
    EXPECT_EQ(user().play, 2);
}

}  // namespace
}  // namespace Tovani::Game::Brain::SM
