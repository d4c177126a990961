/*
 * Checks the rules without a screen, first on small made-up rows, then on the levels of all packs.
 * Time passes only through `advance`, so the tests decide exactly whether a turn is still running.
 * The random order of hints is shared through `chance`, and the expectations don't depend on it.
 */
#include <gtest/gtest.h>

#include "games/brain/ls/generator/arrangements.h"
#include "games/brain/ls/progress.h"
#include "games/brain/ls/rules.h"

namespace Tovani::Game::Brain::LS {

namespace {

engine::Random chance;

LoopGameplayControl rowOf(std::vector<RudirBlockDataModule> goals) {
    return {{0, goals, static_cast<int>(goals.size()), 1}, chance};
}

}  // namespace

TEST(LsRules, TheWinIsJudgedByAnglesWhenATurnEnds) {
    // The goal is 90 and the start 0, so 3 presses stand at 270: right for a straight block, wrong
    // for an end. 5 presses come round to 90 again.
    const struct {
        LoopBlockType type;
        int presses;
        bool won;
    } cases[] = {{Point_1, 1, true},        {Point_1, 3, false},       {Point_2_Dir_2, 3, true},
                 {Point_2_Dir_2, 2, false}, {Point_2_Dir_4, 3, false}, {Point_2_Dir_4, 5, true},
                 {Point_3, 3, false},       {Point_4, 2, true}};
    for (auto [type, presses, won] : cases) {
        // The empty second cell stands at 180 instead of 0 and must not hold up the win.
        auto game = rowOf({{type, 90, 0}, {Noone, 0, 180}});
        for (int i = 0; i < presses; ++i) {
            EXPECT_TRUE(game.press({0, 0}));
            // Shorter than a turn, so the next press comes in the middle of one and starts the
            // time afresh. After the last press 0.15 and 0.06 together exceed 0.2.
            game.advance(0.15f);
        }
        game.advance(0.06f);
        EXPECT_EQ(game.gameState == GameState::WIN, won) << type << " " << presses;
    }
}

TEST(LsRules, HintsShowThreeThenNineNeverTheLastAndStopATurn) {
    auto game = rowOf(std::vector<RudirBlockDataModule>(12, {Point_1, 180, 0}));
    for (Index cell : game.listBlocks.cells()) game.press(cell);
    // The hints reach 3, 9 and 11 of the 12 blocks, which adds 3, 6 and 2.
    for (std::size_t more : {3, 6, 2}) {
        ASSERT_TRUE(game.hasHintLeft());
        const auto added = game.Hint();
        EXPECT_EQ(added.size(), more);
        // Three of these steps make 0.15 seconds, so the turns begun above would still show if a
        // hint didn't stop them.
        game.advance(0.05f);
        for (Index cell : added) {
            EXPECT_FALSE(game.press(cell));
            EXPECT_EQ(game.listBlocks[cell].shownAngle(), 180);
        }
    }
    EXPECT_FALSE(game.hasHintLeft());
    EXPECT_EQ(game.gameState, GameState::PLAYING);
}

TEST(LsRules, BrokenLevelsAreRefused) {
    // Empty text, a list instead of an object, one goal for two cells, and an angle that isn't a
    // quarter turn.
    for (const char* text : {"", "[]", R"({"goals":[{}],"w":2,"h":1})", R"({"goals":[{"direction":45}],"w":1,"h":1})"})
        EXPECT_FALSE(RudirDataModule::read(text)) << text;
}

TEST(LsLevels, AllDifferCloseInOneWayOnlyAndGrowHarder) {
    // Four ends in a square pair up either in rows or in columns, hence 2.
    EXPECT_EQ(Arrangements({0, std::vector<RudirBlockDataModule>(4, {Point_1}), 2, 2}).closed, 2);
    std::set<std::string> known;
    int effortBefore = 0;
    for (Name pack : packNames) {
        int effort[2] = {};
        for (int number = 1; number <= levelsOfAPack; ++number) {
            LoopGameplayControl game(LoadLevel(pack, number).value(), chance);
            EXPECT_TRUE(known.insert(keyOf(game.currentLevelData)).second);
            const Arrangements all(game.currentLevelData);
            EXPECT_EQ(all.closed, 1);
            // The comparison serves as the index: levels 1 to 20 add to the first half, 21 to 40
            // to the second.
            effort[number > 20] += all.tries;
            std::size_t blocks = 0;
            for (Index cell : game.listBlocks.cells()) {
                for (int i = 0; i < 3 && !game.isRight(cell); ++i) game.press(cell), game.advance(0.2f);
                blocks += game.listBlocks[cell].type != Noone;
            }
            EXPECT_EQ(game.gameState, GameState::WIN) << pack << number;
            // The solved picture must leave no open end, so all its blocks count as closed.
            EXPECT_EQ(game.closedBlocks().size(), blocks);
        }
        EXPECT_GT(effort[1], effort[0]) << pack;
        EXPECT_GT(effort[0] + effort[1], effortBefore) << pack;
        effortBefore = effort[0] + effort[1];
    }
}

}  // namespace Tovani::Game::Brain::LS
