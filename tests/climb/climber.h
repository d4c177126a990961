/*
 * Plays the app by touch for one day, as a child process that may be killed on the way. Steps run
 * through the finger, which drives the frames; each frame and each logged answer is a chance to
 * die at the chosen moment. The game being climbed and whether it is in play are shared by these
 * hooks, so they have to be set before the steps that rely on them. On the tree each round goes
 * the same way: pick a fruit, play it, return, then empty its wallet.
 */
#pragma once
#include <sys/prctl.h>

#include <csignal>

#include "app/play/display.h"
#include "app/play/game_player.h"
#include "app/play/playthrough.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "platform/account/base_user.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/reward/reward_box.h"
#include "tests/play/phone.h"

namespace Tovani::test {

/// Where a run of the app is killed.
struct Death {
    enum When {
        never,
        inMidRun,
        resultUnheard,    ///< the server has accepted a result, and the app doesn't know
        fruitUnheard,     ///< the same with the opening of the next fruit
        transferUnheard,  ///< and with what is taken out of the wallet
        onTheTree,
    } when = never;
    // Place of the game in the farm's order, counted from 1, at which the death is due.
    int fruit = 0;
};

/// One day of the climb: from the start of the app up the tree, by touch, until the app is killed or the top is
/// reached.
class Climber : PhoneOwner {
public:
    Climber(int day, Death death) : death(death) {
        // If the test itself dies, the kernel kills this process too, so no climber is left
        // running.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        engine::setLogHook([this](engine::LogLevel level, std::string_view line) { hear(level, line); });
        engine::dice().seed(1);
        app::LocalAccount::setClocks(engine::DateTime::parse("2027-01-11T09:00")->addDays(day));
        // Has to be in place before the first watched steps, which need frames to get on.
        finger.runFrame = [this] { runFrame(); };
        // The account is made on day 0 only; on later days the app must greet the player it
        // already knows.
        watched([&] { day == 0 ? signUp() : see("果园新人"); });
    }
    ~Climber() {
        // The stage goes while the log hook still works; the hook holds this object and must not
        // outlive it.
        engine::stage().clear();
        engine::setLogHook({});
    }

    void climb() {
        watched([&] { goToTheTree(); });
        // The last day may have ended with winnings in a wallet.
        if (const int passed = FarmTreeUser::CurrentPlace(); passed > 0) emptyWallet(fruit(passed));
        // The place comes from the account, so after a kill the climb goes on with the first fruit
        // not yet passed.
        for (int order = FarmTreeUser::CurrentPlace() + 1; order <= std::ssize(Game::farmOrder()); ++order) {
            const Game::GameSpec& game = fruit(order);
            climbing = &game;
            app::LocalAccount::setClocks(engine::DateTime::now());
            watched([&] { pick(game); });
            play(game);
            watched([&] { leaveForTheTree(); });
            // The wallet is still full here. A kill leaves the winnings in it, and the next day's
            // climb begins by emptying it.
            dieIf(Death::onTheTree);
            emptyWallet(game);
        }
    }

    void mine() {
        const Game::GameSpec& game = *Game::findByDappid("miner");
        climbing = &game;
        watched([&] { tap("首页"), tap("地图"), tap("挖矿"), arriveIn(game); });
        play(game);
        watched([&] { takeWinnings(), goToTheTree(); });
    }

private:
    const Death death;
    app::Display display{108, 192};
    app::LocalAccount account{Phone::serverAddress(), Phone::folder() / "requests.jsonl"};
    const Game::GameSpec* climbing = nullptr;
    bool playing = false;
    int framesInPlay = 0;

    // Orders count from 1 and the list from 0: order 1 is the first entry.
    static const Game::GameSpec& fruit(int order) { return Game::farmOrder()[static_cast<size_t>(order - 1)]; }
    static bool isIn(std::string_view scene) { return engine::scenes::current().name == scene; }

    void dieIf(Death::When now) const {
        // SIGKILL can't be caught, so nothing is saved or tidied up, as when a phone kills an app.
        // Until a game has been chosen nothing happens, which spares the wallet emptied at the
        // start of a day.
        if (death.when == now && climbing && climbing->farm.order == death.fruit) raise(SIGKILL);
    }

    // An answer is logged before the app takes it in.
    void hear(engine::LogLevel level, std::string_view line) const {
        if (level != engine::LogLevel::Info) std::cerr << line << '\n';
        const auto answers = [line](std::string_view path) {
            return line.starts_with(engine::concat(path, ": status"));
        };
        // Results and new fruits count only during play, whereas a transfer happens after it, when
        // the wallet is emptied.
        if (playing && answers(climbing->gameOverPath())) dieIf(Death::resultUnheard);
        if (playing && answers(Constant::FarmTree.path)) dieIf(Death::fruitUnheard);
        if (answers(Constant::Water.path) || answers(Constant::WaterLimitless.path)) dieIf(Death::transferUnheard);
    }

    void runFrame() {
        engine::stage().runFrame();
        if (!playing) return;
        if (engine::scenes::current().game != climbing->dappid)
            throw std::runtime_error("the player has left the game");
        // Only frames in play are counted, and the test for exactly 120 lets the rest happen once
        // a game: the picture is drawn for every game, the death comes only where it is due.
        if (!app::inPlay() || ++framesInPlay != 120) return;
        display.show();
        dieIf(Death::inMidRun);
    }

    void judge(const app::Verdict& verdict) { check(verdict.good, verdict.line); }
    void watched(const std::function<void()>& steps) {
        // The steps return nothing but the watch wants a text, so an empty one is added.
        judge(app::Watch(finger).over([&] { return steps(), std::string(); }));
    }

    void signUp() {
        for (auto text : {"下一页", "下一页", "进入果园", "农场", "注册新账号"}) tap(text), finger.wait(0.5);
        registers();
        see("播种");
    }

    void pressBackUntil(const std::function<bool()>& there, std::string_view what) {
        // Looks before each press, so nothing is pressed if the place is already reached. After
        // eight presses in vain the check fails.
        for (int presses = 0; !finger.waitFor(there, 1); ++presses) {
            check(presses < 8, what);
            if (finger.sees("暂停")) tap("离开");
            else finger.key("escape");
        }
    }

    void goToTheTree() {
        pressBackUntil([] { return isIn("Shop") || isIn("Farm") || isIn("MainHome"); }, "the way out of the game");
        // The checks build on each other: from the main home the way leads to the shop, and from
        // there to the farm.
        if (isIn("MainHome")) tap("首页"), finger.wait(0.5);
        if (isIn("Shop")) tap("农场");
        see("播种");
        finger.wait(0.5);
        tap("果树");
        see("我的果树");
        finger.wait(1.5);
        takeChest();
    }

    void leaveForTheTree() {
        finger.wait(1);
        // The shortcut isn't offered every time; without it the long way leads to the same tree.
        if (!finger.sees("去果树")) return goToTheTree();
        tap("去果树");
        see("我的果树");
        finger.wait(1.5);
        takeChest();
    }

    /// Who has left a result before its chest opened, or was killed there, finds it on the tree.
    void takeChest() {
        if (Game::GameoverRewardController::isInFront()) see("收下"), finger.wait(0.5), tap("收下"), finger.wait(0.5);
    }

    void arriveIn(const Game::GameSpec& game) {
        check(finger.waitFor([&] { return engine::scenes::current().game == game.dappid; }), game.title);
    }
    void pick(const Game::GameSpec& game) { tap(game.title), arriveIn(game); }

    void play(const Game::GameSpec& game) {
        engine::dice().seed(1);  // so that a change to one game deals no other's cards anew
        // Set only around the playthrough: outside it the scenes may change freely, while during
        // it runFrame throws when the game is left.
        playing = true, framesInPlay = 0;
        const app::Verdict verdict = app::playThrough(finger, account, game);
        playing = false;
        judge(verdict);
        std::cout << game.farm.order << ". " << verdict.line << std::endl;
    }

    void emptyWallet(const Game::GameSpec& game) {
        // The wallet is reached from inside the game, so the game is entered once more.
        watched([&] { pick(game), takeWinnings(), goToTheTree(); });
    }

    void takeWinnings() {
        finger.wait(1);
        pressBackUntil([this] { return finger.sees("钱包"); }, "the wallet");
        tap("钱包");
        see("提取");
        finger.wait(0.5);
        // All places are gathered before the first tap, because tapping runs frames and may change
        // the texts being walked through.
        std::vector<engine::Vec2> buttons;
        for (const engine::VisibleText& text : engine::visibleTexts())
            if (text.text == "提取") buttons.push_back(finger.at(*text.object, text.object->rect().centre()));
        for (engine::Vec2 button : buttons) finger.tapAt(button), finger.wait(0.5);
        tap("关闭");
    }
};

}  // namespace Tovani::test
