/*
 * Takes a player from the first start to the second fruit and then on through a killed app and a
 * new phone. Each stage is a function that runs in a process of its own as a death test, so
 * nothing in memory reaches the next one. What a stage finds must have been stored in the phone's
 * folder or on the server. The stages therefore depend on their order, and each has to end its
 * process in the way that the test at the bottom expects.
 */
#include <gtest/gtest.h>

#include <csignal>

#include "app/play/playthrough.h"
#include "engine/core/random.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/record/game_record.h"
#include "tests/play/phone.h"

namespace Tovani::test {

class Player : public PhoneOwner {
public:
    /// Any moves will do until the result is there.
    void playsUntil(const char* text) {
        constexpr engine::Vec2 ways[] = {{-300, 0}, {0, 300}, {300, 0}, {0, -300}};
        // The drags start from a grid of 6 columns and 12 rows and turn through four directions.
        // Move 7, for example, starts at 390, 690 and goes the fourth way. The bound of 6000 ends
        // a game that never finishes.
        for (int move = 0; !finger.sees(text); ++move) {
            check(move < 6000, text);
            const engine::Vec2 from{290 + static_cast<float>(move % 6) * 100,
                                    600 + static_cast<float>(move / 6 % 12) * 90};
            finger.drag({from, from + ways[move % 4]}, 0.05);
            finger.wait(0.15);
        }
    }
    void goesToTheTree() {
        finger.key("escape");
        tap("海边");
        tap("去果树");
        see("我的果树");
    }
    static const Game::GameSpec& currentGame() {
        return Game::farmOrder()[static_cast<std::size_t>(FarmTreeUser::CurrentPlace())];
    }
    void seesTheNextFruit() {
        see("我的果树");
        check(FarmTreeUser::Data()->index > 1, "the fruit after the first one");
        see(currentGame().title.data());
    }
};

void firstEvening() {
    Player player;
    player.tap("下一页");
    player.tap("下一页");
    player.tap("进入果园");
    player.see("今日好物");
    player.tap("游戏");
    player.tap("注册新账号");
    player.registers();

    player.tap("数字合并经典版");  // in the page
    player.tap("开始");
    player.playsUntil("再来一次");
    player.see("克");  // in the chest
    player.goesToTheTree();

    // A fixed seed keeps the game that follows the same from run to run.
    engine::dice().seed(1);
    player.tap(player.currentGame().title.data());
    // The number of screens before the game isn't assumed: whichever of the two buttons shows is
    // tapped, until neither has come for 4 seconds.
    while (player.finger.waitFor([&] { return player.finger.sees("接旨") || player.finger.sees("开始"); }, 4)) {
        player.tap(player.finger.sees("接旨") ? "接旨" : "开始");
        player.finger.wait(0.5);
    }
    app::LocalAccount account(Phone::serverAddress(), Phone::folder() / "requests.jsonl");
    const app::Verdict verdict = app::playThrough(player.finger, account, player.currentGame());
    player.check(verdict.good, verdict.line);
    player.see("解锁了");
    player.tap("去果树");
    player.seesTheNextFruit();
    // SIGKILL lets no destructor or exit handler run, so the next stage sees only what was saved
    // while playing.
    kill(getpid(), SIGKILL);
}

void nextMorning() {
    Player player;
    player.see("果园新人");
    player.tap("农场");
    player.see("播种");
    player.finger.wait(0.5);
    player.tap("果树");
    player.seesTheNextFruit();
    const Game::GameSpec& merging = *Game::findByDappid("2048Classic");
    player.check(Game::GameRecord::of(merging).user().number("best_score") > 0, "the first game's best");
    // Leaves without destructors and with the code that the test expects. A plain return would
    // fail the death test.
    _exit(0);
}

void onAnotherPhone() {
    // Without these files the phone knows nothing of the player. The second fruit's game can then
    // come only from the account, after signing in with number and password.
    for (const char* own : {"settings.db", "settings.db.second"}) std::filesystem::remove(Phone::folder() / own);
    Player player;
    player.tap("跳过");
    player.tap("开始玩");
    player.type("手机号码", "13800138000");
    player.type("密码", "secret1");
    player.tap("登录");
    const auto isInOwnGame = [] { return engine::scenes::current().game == Game::farmOrder()[1].dappid; };
    player.check(player.finger.waitFor(isInOwnGame), "the second fruit's game");
    _exit(0);
}

TEST(Road, LeadsFromTheInstallationToTheNextFruitAndGoesOnAfterAKillAndOnAnotherPhone) {
    if (!engine::scenes::find(Game::farmOrder()[0].dappid)) GTEST_SKIP() << "the build lacks the first fruit's game";
    // In this style the child starts the program afresh up to the death test, instead of going on
    // from a fork of a process that may have threads.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const Phone phone;
    EXPECT_EXIT(firstEvening(), testing::KilledBySignal(SIGKILL), "");
    EXPECT_EXIT(nextMorning(), testing::ExitedWithCode(0), "");
    EXPECT_EXIT(onAnotherPhone(), testing::ExitedWithCode(0), "");
}

}  // namespace Tovani::test
