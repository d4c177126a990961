/*
 * Checks the rules on bare boards with known numbers, then plays through the screen: from start
 * panel to report, the limits of swipes and keys, and the developer's revive. The play tests lean
 * on what holds for any random tiles, such as a sum that grows with each move.
 */
#include <gtest/gtest.h>

#include <numeric>

#include "engine/sound/sound.h"
#include "games/eliminate/v2048/field.h"
#include "platform/gameframework/shell.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Eliminate::V2048;

TEST(V2048Rules, LinesSlideAndEachTileMergesOnce) {
    struct Case {
        std::array<int, 4> before;
        MoveDirection direction;
        std::array<int, 4> after;
        int gained;
    };
    // In 2 2 2 0 to the right the pair nearest the wall merges, hence 0 0 2 4. Gains add up: 8 and
    // 16 make 24.
    const Case cases[]{
        {{2, 2, 2, 2}, MoveDirection::Left, {4, 4, 0, 0}, 8},    {{2, 2, 4, 0}, MoveDirection::Left, {4, 4, 0, 0}, 4},
        {{4, 4, 8, 8}, MoveDirection::Right, {0, 0, 8, 16}, 24}, {{2, 0, 0, 2}, MoveDirection::Left, {4, 0, 0, 0}, 4},
        {{2, 2, 2, 0}, MoveDirection::Right, {0, 0, 2, 4}, 4},   {{2, 4, 2, 4}, MoveDirection::Left, {2, 4, 2, 4}, 0},
    };
    for (auto& c : cases) {
        // The same line as a row, and as a column (left is up, right is down).
        GameManager::Cells row{}, column{};
        for (size_t i = 0; i < 4; ++i) row[4 + i] = column[i * 4 + 1] = c.before[i];
        GameManager across(row), down(column);
        EXPECT_EQ(across.move(c.direction).gained, c.gained);
        EXPECT_EQ(down.move(c.direction == MoveDirection::Left ? MoveDirection::Up : MoveDirection::Down).gained,
                  c.gained);
        for (int i = 0; i < 4; ++i) {
            EXPECT_EQ(across[4 + i], c.after[static_cast<size_t>(i)]);
            EXPECT_EQ(down[i * 4 + 1], c.after[static_cast<size_t>(i)]);
        }
    }
}

TEST(V2048Rules, ARunEndsOnlyWhenFullWithoutEqualNeighbours) {
    // 2 and 4 alternate like a chessboard, so the board is full and no neighbours are equal. The
    // last cell then decides: as a 4 it matches both its neighbours.
    GameManager::Cells stuck{2, 4, 2, 4, 4, 2, 4, 2, 2, 4, 2, 4, 4, 2, 4, 2};
    EXPECT_FALSE(GameManager(stuck).canMove());
    stuck[15] = 4;
    EXPECT_TRUE(GameManager(stuck).canMove());
    stuck[15] = 0;
    EXPECT_TRUE(GameManager(stuck).canMove());
    engine::Random random(7);
    GameManager full(stuck);
    // Cell 15 is the only gap, so the seed has no say in the answer.
    EXPECT_EQ(full.generate(random), 15);
    EXPECT_FALSE(full.generate(random));
}

TEST(V2048Rules, ANewcomerIsShownAMoveThatMergesOrAtLeastMoves) {
    GameManager::Cells apart{}, column{};
    // Both tiles are at the right edge and differ, so Up and Right move nothing and must not be
    // the answer.
    apart[3] = 2, apart[7] = 4;
    EXPECT_TRUE(GameManager(apart).move(GameManager(apart).likelyMove()).moveMade());
    column[3] = column[7] = column[11] = 2;
    EXPECT_EQ(GameManager(column).move(GameManager(column).likelyMove()).gained, 4);
}

using V2048PlayTest = Tovani::test::PlayTest;

TEST_F(V2048PlayTest, FromTheStartPanelToTheReportedResultAndHome) {
    openAndStart("2048Home");
    ASSERT_TRUE(player.waitFor([&] { return scene() == "2048Main"; }));
    for (int i = 0; i < 2000 && !player.sees("再来一次"); ++i) {
        engine::Vec2 to = i % 2 ? engine::Vec2{540, 1500} : i % 4 ? engine::Vec2{240, 1200} : engine::Vec2{840, 1200};
        // Right, up and left can all be blocked while down isn't, so each fiftieth drag goes down.
        if (i % 50 == 49) to = {540, 900};
        player.drag({{540, 1200}, to}, 0.05);
    }
    ASSERT_TRUE(player.sees("新纪录"));
    player.wait(1);
    auto report = sent("g2048ClassicGameOver");
    EXPECT_GT(report["body"]["score"].toInt(), 0);
    EXPECT_EQ(report["body"]["best_score"].toInt(), report["body"]["score"].toInt());
    ASSERT_TRUE(player.tap("再来一次"));
    ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
    ASSERT_TRUE(player.key("escape"));
    ASSERT_TRUE(player.tap("离开"));
    EXPECT_TRUE(player.waitFor([&] { return scene() == "2048Home"; }));
}

TEST_F(V2048PlayTest, AShortOrSlowSwipeIsNoneAndOfTwoKeysOneCounts) {
    open("2048Main");
    ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
    // A merge keeps the sum, and each move that changes the board adds a 2 or a 4, so an equal sum
    // means no move.
    const auto sum = [&] {
        const auto numbers = the<Field>().cells().all();
        return std::accumulate(numbers.begin(), numbers.end(), 0);
    };
    const int before = sum();
    for (engine::Vec2 way : {engine::Vec2{1, 0}, {-1, 0}, {0, 1}}) {
        const engine::Vec2 from{540, 450};  // above the tray
        // 48 is short of the 50 needed; the next drag is long enough but takes more than 1.5
        // seconds.
        player.drag({from, from + way * 48}, 0.1);
        player.drag({from, from + way * 200}, 1.6);
    }
    EXPECT_EQ(sum(), before);
    engine::sounds().forgetPlayed();
    player.holdKey("left", 0.1), player.holdKey("up", 0.1);
    player.wait(0.2);
    player.drag({{540, 450}, {600, 450}}, 0.1);
    // move() plays one sound each time, moved or not, so two sounds mean one move for the keys and
    // one for the swipe of 60.
    EXPECT_EQ(engine::sounds().lastPlayed().size(), 2u) << "one for each move";
}

TEST_F(V2048PlayTest, OnlyADeveloperRevivesWhichFreesACellOfEachRow) {
    for (const bool developer : {false, true}) {
        if (developer) setenv("ORCHARD_DEBUG", "1", 1);
        open("2048Main");
        auto& shell = the<Tovani::Game::Shell>();
        ASSERT_TRUE(player.waitFor([&] { return shell.playing(); }));
        shell.user().set("revivePrice", 2);
        // The directions go round as Right, Down, Up, Left. No waiting is needed, as move()
        // finishes earlier slides itself.
        for (int i = 0; shell.playing(); ++i) the<Field>().move(static_cast<MoveDirection>(i * 3 % 4));
        ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
        player.wait(1);
        EXPECT_EQ(player.tap("复活"), developer);
        EXPECT_EQ(shell.playing(), developer);
    }
    unsetenv("ORCHARD_DEBUG");
    // The board was full when the run ended, so the gaps are just the one in each row.
    EXPECT_EQ(std::ranges::count(the<Field>().cells().all(), 0), 4);
}
