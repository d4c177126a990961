/*
 * Checks the rules on a bare Meadow and the shop through a played game. The rule tests draw with
 * stroke, set the ball by hand and let frames pass; the shop test taps skins and reads the
 * settings back.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/boring/cme/game_controller.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::CME {

using namespace engine;

class CmeRules : public testing::Test {
protected:
    Random chance;
    Meadow meadow{chance, Rect::centred({}, {meadowWidth, 10})};

    // Equal points make a tap, since the distance between them is 0.
    void stroke(Vec2 from, Vec2 to) {
        meadow.press(from);
        meadow.hold(to);
        meadow.release();
    }
};

TEST_F(CmeRules, TwoTapsMakeALineAndATouchInTheHedgeBlocksNothing) {
    stroke({1, -3.6f}, {1, -3.6f});
    // The press at -4.5 is below the limit of -5 + 1.33 = -3.67, so the whole stroke is ignored
    // and the dot at -3.6 still waits.
    stroke({1, -4.5f}, {2, 0});
    EXPECT_FALSE(meadow.currentLine);
    // The second tap closes the line from the first dot, which is why EdgeL is still at -3.6.
    stroke({1, 2}, {1, 2});
    ASSERT_TRUE(meadow.currentLine);
    EXPECT_EQ(meadow.currentLine->EdgeL, Vec2(1, -3.6f));
    stroke({1, -3.7f}, {1, -3.7f});
    stroke({2, 1}, {2, 2});
    EXPECT_EQ(meadow.currentLine->EdgeL, Vec2(2, 1));
    stroke({-1, 0}, {1, 0});
    EXPECT_FALSE(meadow.currentLine) << "a line across the ball is discarded";
}

TEST_F(CmeRules, ABounceScoresOnceAndAddsSpeedOnlyBelowTheLimit) {
    for (auto [before, after] : {std::pair{3.0f, 3.22f}, {7.5f, 7.5f}}) {
        // The ball goes back to the middle for each round, while the score runs on to 2.
        meadow.player = {{}, {before, 0}};
        stroke({1, -1}, {1, 1});
        advanceFrames(meadow, 20);
        EXPECT_NEAR(meadow.player.velocity.x, -after, 1e-4);
    }
    EXPECT_EQ(meadow.score, 2);
}

TEST_F(CmeRules, TheFifthPointBringsAnObstacleAndTheTenthRenewsItAndPays) {
    // A ball at rest neither bounces nor escapes, so the points come from the loop alone and the
    // obstacle's distance can be measured from the middle.
    meadow.player.velocity = {};
    for (int point = 1; point <= 10; ++point) {
        meadow.AddPoint();
        ASSERT_EQ(meadow.obstacle.has_value(), point >= 5);
    }
    // The one event is the coin of the tenth point; the fifth queues nothing.
    EXPECT_EQ(meadow.takeEvents().size(), 1u);
    // The fade takes two seconds: 118 frames stop just short of its end, and four more pass it.
    advanceFrames(meadow, 118);
    EXPECT_TRUE(meadow.obstacle->fadingOut);
    advanceFrames(meadow, 4);
    EXPECT_FALSE(meadow.obstacle->fadingOut);
    EXPECT_GT(meadow.obstacle->at.length(), 2);
}

using CmePlay = test::PlayTest;

TEST_F(CmePlay, ASkinAndItsPriceAreStoredTogether) {
    open("ZevedIzMain");
    player.wait(1);
    user().set("money", 2);
    ASSERT_TRUE(player.tap("商店"));
    // The lamb costs exactly the 2 in the purse, so the calf at 4 must stay unbought.
    for (const char* skin : {"小羊", "小羊", "小牛"}) ASSERT_TRUE(player.tap(skin));
    EXPECT_NE(settings().getText("ZevedIzUser").find("\"money\":0"), std::string::npos);
    for (const char* key : {"ItemBoughtPiglet0", "ItemBoughtLamb1", "ItemSelectedLamb1"})
        EXPECT_EQ(settings().getInt(key), 1);
    for (const char* key : {"ItemSelectedPiglet0", "ItemBoughtCalf2"}) EXPECT_EQ(settings().getInt(key), 0);
}

}  // namespace Tovani::Game::Boring::CME
