/*
 * Plays the farm's fruits against the test server: Challenge launches a game, UnlockUpdate reports
 * its score, and the tree kept in FarmTreeUser is then read for what opened. Every test starts
 * from a tree that the fixture has registered, and lets answers() run before it reads a result. A
 * launch has to come before a score, or the score opens nothing.
 */
#include "platform/catalogue/catalogue.h"
#include "platform/farm/tree_controller.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "tests/account/app_test.h"

namespace Tovani::test {

class FarmTreeTest : public AppTest {
protected:
    FarmTreeTest() {
        FarmTreeUser::Register([](const FarmTreeUser* tree) { EXPECT_TRUE(tree); });
        answers();
    }
    // The dappid is static and outlives the fixture, so one left here would be met by the next
    // test.
    ~FarmTreeTest() override { TreeController::CurrentDappid.clear(); }

    struct Result {
        int answers = 0;
        // Stays empty when the callback is handed no tree, which tells a score that did not count
        // from an unlock that succeeded with 0.
        std::optional<int> error;
    };
    Result unlock(std::string_view dappid, int score) {
        Result result;
        FarmTreeUser::UnlockUpdate(dappid, score, [&](const FarmTreeUser* tree) {
            result.answers++;
            if (tree) result.error = tree->error;
        });
        answers();
        // One report calls back exactly once, whether it was accepted, ignored or failed.
        EXPECT_EQ(result.answers, 1);
        return result;
    }
    static const Game::GameSpec& current() {
        return Game::farmOrder()[static_cast<std::size_t>(FarmTreeUser::CurrentPlace())];
    }
    void launchCurrent() { FarmTreeUser::Challenge(current()); }
};

TEST_F(FarmTreeTest, TheCurrentGameOpensTheNextFruitByItsTarget) {
    const auto& first = current();
    EXPECT_FALSE(unlock(first.dappid, first.farm.target).error) << "the tree was never shown";
    launchCurrent();
    EXPECT_FALSE(unlock(first.dappid, first.farm.target - 1).error);
    EXPECT_TRUE(FarmTreeUser::GetFruitData(first.dappid)->locked);

    EXPECT_EQ(unlock(first.dappid, first.farm.target).error, 0);
    // Orders count from 1: opening the fruit of order 1 moves the index to 2.
    EXPECT_EQ(FarmTreeUser::Data()->index, first.farm.order + 1);
    EXPECT_FALSE(FarmTreeUser::GetFruitData(first.dappid)->locked);
    EXPECT_EQ(FarmTreeUser::GetFruitData(first.dappid)->best, first.farm.target);

    launchCurrent();
    // The later launch replaces the one just made, so even a full score for the second game is
    // ignored.
    FarmTreeUser::Challenge(first);
    const auto& second = current();
    EXPECT_FALSE(unlock(second.dappid, second.farm.target).error) << "launched an earlier fruit";
}

TEST_F(FarmTreeTest, AFailedUnlockLeavesTheTreeAsItWas) {
    const auto& game = current();
    for (const char* kind : {"error", "status", "garbage", "empty"}) {
        launchCurrent();
        fault(kind);
        // An empty error also differs from 0, so a callback without a tree passes here as well as
        // one with an error code.
        EXPECT_NE(unlock(game.dappid, game.farm.target).error, 0) << kind;
        EXPECT_EQ(FarmTreeUser::Data()->lists.size(), Game::farmOrder().size()) << kind;
        EXPECT_TRUE(FarmTreeUser::GetFruitData(game.dappid)->locked) << kind;
    }
    // Nothing is launched again here: the last round's launch still counts after its failure.
    EXPECT_EQ(unlock(game.dappid, game.farm.target).error, 0) << "and can be tried again";
}

TEST_F(FarmTreeTest, TheWaterOfAFruitThatIsToldOfLaterShowsAtOnce) {
    const auto& game = current();
    const engine::Decimal before = BaseUser::GetWater();
    launchCurrent();
    fault("lost");
    EXPECT_NE(unlock(game.dappid, game.farm.target).error, 0);
    // The unlock looked failed to the player, yet its 20 water must arrive without a second
    // UnlockUpdate.
    FarmTreeUser::TellUnheard();
    answers();
    EXPECT_EQ(BaseUser::GetWater(), before + 20);
}

TEST_F(FarmTreeTest, AGameLaunchedWhileTheTreeIsOnItsWayCountsForIt) {
    const auto& game = current();
    FarmTreeUser::Register([](const FarmTreeUser*) {});
    launchCurrent();
    answers();
    EXPECT_EQ(unlock(game.dappid, game.farm.target).error, 0);

    AccountOwned::forgetAll();  // and for a player who has none yet
    // As orders count from 1, an order used as an index gives the game after it: order 1 picks the
    // second.
    const auto& next = Game::farmOrder()[static_cast<std::size_t>(game.farm.order)];
    FarmTreeUser::Challenge(next);
    FarmTreeUser::Register([](const FarmTreeUser*) {});
    answers();
    EXPECT_EQ(unlock(next.dappid, next.farm.target).error, 0);
}

TEST_F(FarmTreeTest, SomeTargetsAreTheSameForEverybody) {
    EXPECT_EQ(FarmTreeUser::GetFruitUser("Usurper")->target, 1);
    EXPECT_EQ(FarmTreeUser::GetFruitUser("DuvorOdova")->target, 12);
    EXPECT_FALSE(FarmTreeUser::GetFruitUser("nobody's game"));
    // A negative target is an upper limit with its sign turned: -45 is passed by 45 or less, so 46
    // fails.
    const FarmTreeFruit lowerIsBetter{.target = -45};
    EXPECT_TRUE(lowerIsBetter.isPassedBy(45));
    EXPECT_FALSE(lowerIsBetter.isPassedBy(46));
}

}  // namespace Tovani::test
