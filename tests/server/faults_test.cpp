/*
 * Checks that the server can be told to fail, and that it keeps its state over a restart. A fault
 * is ordered through control() for one endpoint and hits the next request there, after which the
 * endpoint works again.
 */
#include "tests/server/client.h"

namespace server::test {

TEST_F(LocalServerTest, FaultsComeOnDemandAndPass) {
    auto ask = [&] { return post("/platform/api/Gems", Json().set("amount", 1).set("data", "out"), {}); };
    auto demand = [&](const char* kind) {
        control("fault", Json().set("kind", kind).set("endpoint", "Gems").set("ms", 50));
    };

    demand("error");
    EXPECT_EQ(accountNow()["error"].toInt(), 0);  // another endpoint
    EXPECT_EQ(ask().json()["error"].toInt(), 1);
    demand("status");
    auto failed = ask();
    EXPECT_EQ(failed.status, 500);
    EXPECT_EQ(failed.body, "{}");
    demand("garbage");
    EXPECT_TRUE(ask().json().isNull());
    demand("empty");
    EXPECT_EQ(ask().body, "");
    demand("silence");
    // The silence is waited out, so the usual 20 seconds shrink to half a second; the value is
    // global and must be put back for later requests.
    const int usual = std::exchange(patienceMs, 500);
    EXPECT_EQ(ask().status, 0);
    patienceMs = usual;
    // None of the five failed trades took a gem; the delayed one below does.
    EXPECT_EQ(accountNow()["gem"].toInt(), 100);
    demand("delay");
    EXPECT_EQ(ask().json()["balance"].toInt(), 99);
    EXPECT_EQ(ask().json()["balance"].toInt(), 98);
}

TEST_F(LocalServerTest, ARestartedServerKnowsEverythingStill) {
    control("account", Json().set("gold", 12.5));
    post("/games/api/Snake", Json().set("dappid", "Snake").set("play", 7).set("best_score", 31), {});
    restart();
    EXPECT_EQ(accountNow()["gold"].text(), "12.5");
    auto record =
        post("/games/api/Snake", Json().set("dappid", "Snake").set("play", 8).set("best_score", 3), {}).json();
    EXPECT_EQ(record["best_score"].toInt(), 31);
}

}  // namespace server::test
