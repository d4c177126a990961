/*
 * Plays one account from its first day to the top of the tree, with the app killed at a different
 * point on each of five days. Each day is a process of its own, while the server in the parent
 * lives on and remembers all requests. At the end the ledger made of those requests is held
 * against the account on the phone and on the server, so that anything lost or granted twice
 * through a kill shows up.
 */
#include <gtest/gtest.h>

#include "tests/climb/climber.h"
#include "tests/climb/ledger.h"
#include "tests/server/client.h"

namespace Tovani::test {
namespace {

void climbUntil(int day, Death death) {
    {
        Climber climber(day, death);
        climber.climb();
        climber.mine();
        // The parent can't see this process's memory, so the final account goes to it through a
        // file.
        std::ofstream(Phone::folder() / "account.json") << engine::toTree(*BaseUser::User()).toText();
    }
    // exit doesn't destroy local objects; the block above ends the climber first.
    std::exit(0);
}

TEST(Climb, ANewPlayerPassesEveryFruitAndKeepsAllThatWasGranted) {
    for (const Game::GameSpec& game : Game::catalogue())
        if (!engine::scenes::find(game.dappid)) GTEST_SKIP() << "the build has only some of the games";
    // In this style each death test starts the program anew and runs the test again up to that
    // point.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const Phone phone;
    if (phone.server) phone.server->clock().stop();

    int day = 0;
    // The fruits must rise from day to day: a day goes on where the last one stopped, so a death
    // at a fruit already passed wouldn't happen, and the check for the signal would fail.
    for (Death death : {Death{Death::inMidRun, 1},
                        {Death::resultUnheard, 20},
                        {Death::fruitUnheard, 40},
                        {Death::transferUnheard, 60},
                        {Death::onTheTree, 80}}) {
        ASSERT_EXIT(climbUntil(day, death), testing::KilledBySignal(SIGKILL), "") << "on day " << day;
        ++day;
    }
    ASSERT_EXIT(climbUntil(day, {}), testing::ExitedWithCode(0), "");

    const Ledger ledger(phone.server->requests().since(0)["entries"].items());
    std::vector<std::string> inOrder;
    for (const Game::GameSpec& game : Game::farmOrder()) inOrder.push_back(server::lowerCase(game.dappid));
    EXPECT_EQ(ledger.fruits, inOrder);
    EXPECT_EQ(ledger.gloves, 0);
    EXPECT_EQ(ledger.refusals, std::vector<std::string>());

    std::ifstream file(Phone::folder() / "account.json");
    const engine::Json onPhone = engine::Json::parse(std::string(std::istreambuf_iterator(file), {})).value();
    const engine::Json onServer = server::test::send(phone.server->port(), "POST", "/control/account", "{}").json();
    // Without balances the loop below would compare nothing and pass.
    ASSERT_FALSE(ledger.balances.empty());
    for (const auto& [name, granted] : ledger.balances) {
        std::cout << "granted: " << granted.toText() << ' ' << name << '\n';
        EXPECT_EQ(onPhone[name].toDecimal().toFixed(4), granted.toFixed(4)) << name << " on the phone";
        EXPECT_EQ(onServer[name].toDecimal().toFixed(4), granted.toFixed(4)) << name << " on the server";
    }
}

}  // namespace
}  // namespace Tovani::test
