/*
 * Checks the snake's rules in two layers. The SSRules tests drive BallSnake, BallMovement and
 * Spawner directly with fixed inputs, while the SSPlayTest ones run whole scenes through a
 * simulated player and read the results from the GameController.
 */
#include <gtest/gtest.h>

#include "games/eliminate/snake/game_controller.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Eliminate::SS;
using engine::Vec2;

TEST(SSRules, BallsFollowTheWayOfTheHeadAndTheNextTakesOverBesideIt) {
    BallSnake snake;
    snake.launchSnake({0, 0});
    for (float y = 0; y <= 3; y += 0.1f) snake.updateSnake({0, y});
    for (float x = 0; x <= 1.5f; x += 0.1f) snake.updateSnake({x, 3});
    // Balls trail 0.75 apart along the path: the first is 0.75 behind the head, and the fourth, 3
    // behind, has 1.5 across and 1.5 down to go.
    EXPECT_NEAR(snake.all()[1].x, 0.75f, 0.11f);  // round the corner, not straight across
    EXPECT_NEAR(snake.all()[1].y, 3, 0.11f);
    EXPECT_NEAR(snake.all()[4].x, 0, 0.01f);
    EXPECT_NEAR(snake.all()[4].y, 1.5f, 0.2f);

    snake.launchSnake({0, 0});
    for (float y = 0; y <= 5; y += 0.1f) snake.updateSnake({0, y});
    Vec2 second = snake.all()[1], third = snake.all()[2];
    ASSERT_TRUE(snake.hit({2, 9}));
    EXPECT_EQ(snake.ballCount(), 4);
    EXPECT_NEAR(snake.mainBall().y, second.y, 0.01f);
    EXPECT_NEAR(snake.all()[1].y, third.y, 0.11f);
    // Every hit takes a ball, and false comes back when none is left.
    while (snake.hit({2, 9})) {
    }
    EXPECT_EQ(snake.ballCount(), 0);
    snake.revive();
    // The head returns in the column of the last block hit, 2.1 below its centre.
    EXPECT_EQ(snake.mainBall(), Vec2(2, 9 - 2.1f));
}

TEST(SSRules, TheHeadIsAsFastAsTheFingerUpToItsLimitAndRestsWithIt) {
    BallMovement movement;
    // One movement takes all the steps in turn, so each speed depends on the finger before it.
    // They fit the distance times 50, cut toward zero: 0.11 gives 5 and -0.05 gives -2, while the
    // jump to 3 is held at 15. After a lifted finger, a touch at 5 counts as a new start and gives
    // 0.
    for (auto [finger, speed] : {std::pair{std::optional(0.0f), 0},
                                 {0.11f, 5},
                                 {0.11f, 0},
                                 {3.0f, 15},
                                 {3.0f, 0},
                                 {2.95f, -2},
                                 {std::nullopt, 0},
                                 {5.0f, 0}})
        EXPECT_EQ(movement.steer(finger), speed);
}

TEST(SSRules, LinesComeInTheirPhases) {
    for (uint64_t seed = 1; seed < 40; ++seed) {
        engine::Random random(seed);
        Spawner spawner(random);
        int items = 0;
        for (int line = 0; line < 5; ++line)
            for (auto& s : spawner.nextLine(8)) items += s.kind == SpawnItem::BallItem;
        EXPECT_EQ(items, 3);
        auto barrage = spawner.nextLine(8);
        ASSERT_EQ(barrage.size(), 5u);
        // Half of 8 balls caps every block of the first barrage at 4.
        for (auto& s : barrage) EXPECT_TRUE(s.kind == SpawnItem::Block && s.value >= 1 && s.value <= 4);
        // Three rows of gap and the block line that SecondPhase leaves empty.
        for (int line = 0; line < 4; ++line) EXPECT_TRUE(spawner.nextLine(8).empty());

        // Starts at 1 because that empty block line already counted toward the next barrage.
        for (int line = 0, sinceBarrage = 1; line < 300; ++line) {
            auto made = spawner.nextLine(8);
            std::vector<SpawnItem> blocks;
            for (auto& s : made)
                if (s.kind == SpawnItem::Block) blocks.push_back(s);
            // Five blocks mark a barrage reliably only because 8 balls leave every cap at 1 or
            // more.
            if (blocks.size() == 5) {
                EXPECT_TRUE(std::ranges::any_of(blocks, [](auto& b) { return b.value <= 4; }));  // a way through
                EXPECT_TRUE(sinceBarrage >= 2 && sinceBarrage <= 4);
                sinceBarrage = 0;
            } else if (!blocks.empty()) {
                ++sinceBarrage;
                EXPECT_LE(blocks.size(), 3u);
                // Neighbouring columns are 2 apart, so more than 3 means at least one free column
                // between.
                for (size_t i = 1; i < blocks.size(); ++i) EXPECT_GT(blocks[i].at.x - blocks[i - 1].at.x, 3);
            }
        }
    }
    engine::Random random(1);
    Spawner spawner(random);
    for (int line = 0; line < 5; ++line) spawner.nextLine(1);
    EXPECT_TRUE(spawner.nextLine(1).empty());  // half a ball makes no block
}

using SSPlayTest = Tovani::test::PlayTest;

TEST_F(SSPlayTest, TheHeadFollowsTheFingerAndEveryBallCounts) {
    engine::dice().seed(2);
    openAndStart("SnakeHome");
    ASSERT_TRUE(player.waitFor([&] { return scene() == "SnakeMain"; }));
    player.wait(0.3);
    const auto head = [this] { return the<GameController>().snake().mainBall().x; };
    // 200 pixels to the left move the head by 1.8, and 100 back by 0.9.
    player.drag({{540, 1200}, {340, 1200}}, 0.3);
    EXPECT_NEAR(head(), -1.8, 0.3);
    player.drag({{340, 1200}, {440, 1200}}, 0.2);
    EXPECT_NEAR(head(), -0.9, 0.3);

    // No finger steers from here on, so the run ends by itself.
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }, 60));
    EXPECT_EQ(the<GameController>().snake().ballCount(), 0);
    player.wait(1);
    auto report = sent("SnakeGameOver");
    // The snake starts with five balls, and each one lost has to score.
    EXPECT_GE(report["body"]["score"].toInt(), 5);
    EXPECT_EQ(report["body"]["best_score"].toInt(), report["body"]["score"].toInt());

    // Read before the revival, to show that it costs gems but no points.
    int score = user().score;
    auto gems = Tovani::BaseUser::GetLuckyGems();
    ASSERT_TRUE(player.tap("5  复活 · 剩 3 次"));
    ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
    EXPECT_EQ(the<GameController>().snake().ballCount(), 25);
    EXPECT_EQ(user().score, score);
    EXPECT_EQ(Tovani::BaseUser::GetLuckyGems(), gems - 5);
}

TEST_F(SSPlayTest, TheHeadDoesNotHangUnderABar) {
    open("SnakeMain");
    ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
    player.tapAt(player.middle());
    const Vec2 start = the<GameController>().snake().mainBall();
    // The foot hangs 2 above the head, straight in its way, and the top is at 4. Rising more than
    // 5 proves that the head got past.
    engine::stage().create("Bar").at(start + Vec2{0, 3}).add<Bar>(the<GameController>(), 2.0f);
    player.wait(1.3);
    EXPECT_GT(the<GameController>().snake().mainBall().y, start.y + 5);
}
