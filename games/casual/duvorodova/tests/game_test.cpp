/*
 * Tests the workshop on two levels. The first group drives a `MainController` directly and
 * rebuilds it from the stored user, so that what it checks has really been saved. The last tests
 * open scenes and tap, drag and press keys as a player does, with the server's answers let in by
 * `answers()`. Both groups share the fixture, which clears the settings and signs in before each
 * test.
 */
#include <gtest/gtest.h>

#include "engine/scene/scenes.h"
#include "games/casual/duvorodova/field.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/reward/earnings.h"
#include "tests/games/play_test.h"
#include "tests/new_phone.h"

namespace Tovani::Game::Casual::DuvorOdova {
namespace {

class DuvorOdovaTest : public test::PlayTest {
protected:
    DuvorOdovaTest() {
        engine::settings().removeAll();
        signIn(account);
    }

    // Stands in for the phone's storage. Controllers built by `restarted` write to it through
    // their `keep` callback, and the next one is built from it.
    GameUser stored{*findByDappid("DuvorOdova")};
    int uploads = 0;

    /// As after the app was killed: from what was stored.
    MainController restarted() {
        return {stored, [this](const Ledger& ledger) { ledger.writeTo(stored); }, [this] { ++uploads; }};
    }
    // Replaces the whole stored board, then starts from it. Each `PlaneObject` here gives a level,
    // whether it flies, and its place.
    MainController with(std::vector<PlaneObject> planes) {
        stored.set("saveObj", SaveObject{planes, {}, {}}.json());
        return restarted();
    }
    // One number for each place, in place order. 0 means that no plane is there, which includes a
    // place with an unopened box.
    static std::vector<int> levels(const MainController& game) {
        std::vector<int> all;
        for (auto& place : game.parkingManager.places) all.push_back(place.plane ? place.plane->level : 0);
        return all;
    }

    const MainController& workshop() { return the<Field>().workshop(); }
    Vec2 spot(int place) { return player.at(the<Field>().airfield(), the<Field>().placeOf(place)); }
    void enter() {
        openAndStart("DuvorOdovaMain");
        ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
        player.wait(0.3);
    }
};

TEST_F(DuvorOdovaTest, PricesRiseAndARefusedPurchaseCostsNothing) {
    auto game = restarted();
    // Four purchases fill the four places and the fifth is refused, so the last event is the
    // refusal.
    for (int i = 0; i < 5; ++i) game.OnBuyClick();
    EXPECT_EQ(game.takeEvents().back().why, "没有足够的停机位！");
    EXPECT_FALSE(game.CheckAndSpawnNewPlane(8, true));
    EXPECT_EQ(game.takeEvents().back().why, "没有足够的 宝石!");
    const auto again = restarted();
    // Each price is a fifth above the one before, without the fraction: 50, 60, 72, 86, and then
    // 103 as the next. The balance shows that neither refusal took anything.
    EXPECT_EQ(again.ledger.GetBalance(coin), 5000 - 50 - 60 - 72 - 86);
    EXPECT_EQ(again.ledger.GetPrice(0), 103);
}

TEST_F(DuvorOdovaTest, AMergeIsWholeAtOnce) {
    // The board holds broken entries on purpose: level 21 is above the top and shares place 3 with
    // another plane, and place 4 is beyond the four places. None of them shows up in the levels
    // below.
    auto game = with({{1, false, 0}, {1, false, 1}, {20, false, 2}, {20, false, 3}, {21, false, 3}, {1, false, 4}});
    // Two planes of level 20 are equal but have no level above them, so they change places instead
    // of merging.
    EXPECT_EQ(game.MoveToPlace(2, 3), MainController::Drop::swapped);
    EXPECT_EQ(game.MoveToPlace(1, 0), MainController::Drop::merged);
    EXPECT_EQ(levels(restarted()), (std::vector{2, 0, 20, 20}));
    EXPECT_EQ(uploads, 3);
    game.OnBuyClick();
    EXPECT_EQ(levels(restarted()), (std::vector{2, 1, 20, 20}));
}

TEST_F(DuvorOdovaTest, ALevelsRewardWaitsThroughARestartAndIsPaidOnce) {
    restarted().UpdateProgress(25);
    auto game = restarted();
    // Of the 25 points 10 go into the first level, which leaves 15 towards the next one at 20.
    EXPECT_EQ(game.ledger.e_point, 15);
    EXPECT_EQ(game.ledger.pass_level_point, 20);
    ASSERT_EQ(game.bonusLevel(), 2);
    game.claimBonus();
    const auto again = restarted();
    EXPECT_FALSE(again.bonusLevel());
    EXPECT_EQ(again.ledger.num_slot, 3);
    // The reward brings a fifth place. In two columns it is alone in the third row and so is
    // centred, at x = 0.
    EXPECT_EQ(again.parkingManager.positionOf(4), Vec2(0, -1.2f));
}

TEST_F(DuvorOdovaTest, TheBoosterDoublesLapsAndTheAirlineTheirPay) {
    // 7 rubies pay for two boosters at 3 each and leave 1, too few for a third. 20 is exactly the
    // price of airline level 2.
    stored.set("ruby", 7), stored.set("speed", 20), stored.set("coin", 0);
    auto game = with({{1, false, 0}});
    EXPECT_FALSE(game.DismantlePlane(0));  // nothing could be earned any more
    EXPECT_TRUE(game.BuyAirline(2) && game.BuySpeedX2() && game.BuySpeedX2());
    EXPECT_FALSE(game.BuyAirline(2) || game.BuySpeedX2());
    // Two purchases add up: 2 * 120 seconds.
    EXPECT_NEAR(game.speedX2Left(), 240, 1);
    game.StartFly(0);
    // 14 seconds at the doubled speed of 8 cover 112 units, which is 4 laps of 28. Each pays 60 *
    // 1.1 = 66.
    for (int i = 0; i < 700; ++i) game.advance(0.02f);
    EXPECT_EQ(game.ledger.GetBalance(coin), 4 * 66);
}

TEST_F(DuvorOdovaTest, TimeAwayIsPaidOnceWheneverTheAppIsKilled) {
    const auto back = [this](double seconds) {
        // `wait` takes hours, hence the division.
        wait(seconds / 3600);
        auto game = restarted();
        game.advance(1);
        return game;
    };
    with({{4, true, 0}});
    back(0).OnBuyClick();
    EXPECT_FALSE(back(59).offlineEarning());
    // 59 + 7141 = 7200 seconds: the time that was too short for an offer still counts, even with a
    // restart and a purchase in between.
    back(7141).advance(30);  // laps are paid behind the offer, which isn't taken
    auto game = back(0);
    // A level 4 plane earns 1272 a second and time away pays 5 percent, so 1272 * 7200 / 20 =
    // 457920. The margin covers the seconds that the test itself advances.
    EXPECT_NEAR(game.offlineEarning().value_or(0), 1272 * 7200 / 20, 40);
    game.settleOfflineEarning(true);
    EXPECT_FALSE(back(0).offlineEarning());
    EXPECT_GT(restarted().ledger.GetBalance(coin), 139000);
}

TEST_F(DuvorOdovaTest, OfThePhonesAndTheServersBoardTheLaterStays) {
    auto game = restarted();
    game.OnBuyClick();
    const GameUser early = stored;
    game.OnBuyClick();
    const GameUser bought = stored;
    game.MoveToPlace(1, 0);
    const GameUser late = stored;
    const auto registered = [this](const GameUser& phone, const GameUser& server) {
        // The server's user becomes the stored one first, then the phone's is merged into it. Both
        // arguments are separate copies, so overwriting `stored` doesn't disturb them.
        Ledger::mergeAnswer(stored = server, server, phone);
        return levels(restarted());
    };
    EXPECT_EQ(registered(bought, early), (std::vector{1, 1, 0, 0}));
    // The later board has fewer planes, since two were merged, and still wins. The next line swaps
    // the sides and expects the same, so neither the number of planes nor the side decides.
    EXPECT_EQ(registered(late, early), (std::vector{2, 0, 0, 0}));
    EXPECT_EQ(registered(early, late), (std::vector{2, 0, 0, 0}));
}

TEST_F(DuvorOdovaTest, AChestOfAnotherGameDoesntStandOverTheStartWhereNoTimePasses) {
    open("DuvorOdovaMain");
    GameRecord& snake = GameRecord::of(*findByDappid("Snake"));
    snake.startRun();
    snake.user().score = 10;
    snake.GameOverUpdate();
    earnings::collect(snake, Chest::opens);
    answers();
    // The tap succeeds only if no chest covers the button. The chest isn't lost: it can be taken
    // in the shop scene below.
    EXPECT_TRUE(player.tap("开始"));
    open("Shop");
    EXPECT_TRUE(player.tap("收下"));
}

TEST_F(DuvorOdovaTest, TheWayToTheTreeSendsTheBoard) {
    enter();
    ASSERT_TRUE(player.tap("50"));
    player.key("escape");
    ASSERT_TRUE(player.tap("果树"));
    player.frame();
    EXPECT_EQ(engine::scenes::current().name, "FarmTree");
    EXPECT_EQ(sent("DuvorOdovaGameOver")["body"]["saveObj"]["listPlanes"].items().size(), 1u);
}

TEST_F(DuvorOdovaTest, TheBoardComesBackFromTheServerOnAnotherPhone) {
    enter();
    for (auto price : {"50", "60", "72"}) ASSERT_TRUE(player.tap(price));
    // Place 0 goes on the runway, which is the one plane expected in the air at the end.
    player.drag({spot(0), player.at(the<Field>().airfield(), runwayAt)});
    player.touch(spot(1));  // paused with a plane in the hand, and a second finger on another
    player.touch(spot(2), 1);
    player.frame();
    player.touch(spot(2));
    player.key("escape");
    player.letGo();
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.3);
    // Merges the plane from place 2 into the one on place 1, which gives the level 2 expected
    // there after the change of phone.
    player.drag({spot(2), spot(1)});
    ASSERT_TRUE(player.tap("太棒了"));
    answers();
    enter();
    EXPECT_FALSE(workshop().guideManager.IsGuideDone());

    engine::stage().clear();
    answers();
    newPhone();
    fault("status", "DuvorOdova");
    enter();
    // The price of 50 shows that the new phone began with a fresh board. The plane bought on it
    // must not replace the server's board.
    ASSERT_TRUE(player.tap("50"));
    answers();
    enter();
    EXPECT_EQ(levels(workshop()), (std::vector{1, 2, 0, 0}));
    EXPECT_EQ(workshop().numRun(), 1);
    // The guide was unfinished on the old phone, and no plane was returned on this one. It counts
    // as done once the board has come from the server.
    EXPECT_TRUE(workshop().guideManager.IsGuideDone());
}

}  // namespace
}  // namespace Tovani::Game::Casual::DuvorOdova
