#include "engine/data/settings.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/shell.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::test {

using namespace engine;

class ShellTest : public Tovani::test::PlayTest {
protected:
    void offerChallenge(int pass) {
        ChallengeUser challenge;
        challenge.sence = "2048Home";
        challenge.name = "数字合并经典版";
        challenge.asc = challenge.validity = true;
        challenge.pass = challenge.target = pass;
        challenge.update_time = DateTime::now();
        settings().setText("ChallengeUserUser", toJson(challenge));
    }
};

TEST_F(ShellTest, AChallengeIsOfferedPlayedAndJudgedInItsGame) {
    offerChallenge(30);
    open("2048Main");
    player.wait(0.5);
    EXPECT_FALSE(the<Shell>().playing());
    ASSERT_TRUE(player.tap("开始挑战")) << player.texts();
    ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
    newRequests();

    auto& shell = the<Shell>();
    shell.user().score = 31;
    shell.endRun();
    ASSERT_TRUE(player.waitFor([&] { return player.sees("挑战成功"); })) << player.texts();
    EXPECT_EQ(sent("g2048ClassicGameOver")["body"]["type"].toInt(), 1);
    EXPECT_FALSE(ChallengeUser::Data());
}

TEST_F(ShellTest, TheWalletOpensAlsoWhenTheServerIsSilent) {
    open("2048Home");
    answers();
    fault("empty");
    ASSERT_TRUE(player.tap("钱包")) << player.texts();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("余额：0.00元"); })) << player.texts();
}

}  // namespace Tovani::Game::test
