/*
 * Plays the app as a newcomer would, from the first start to the second fruit, in two processes
 * that share one phone folder and one local server. The test makes the Phone, which starts the
 * server and leaves the folder and address in the environment. Each EXPECT_EXIT then runs one
 * evening or morning in a child, where a Player starts the engine on those settings. The first
 * child must come first and is killed, so the second finds just what had been stored by then.
 */
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <iostream>

#include "app/play/virtual_player.h"
#include "engine/engine.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/record/game_record.h"
#include "server/local_server.h"

namespace Tovani::test {

/// A phone with the app, as one process finds it after another: by its folder, with the server's address beside it.
class Phone {
public:
    Phone() {
        // The child of a threadsafe death test runs the test body again from its beginning, this
        // constructor included. The variable it inherits tells it to use the parent's server and
        // folder; its own server stays null, so its destructor leaves both alone.
        if (std::getenv(folderName)) return;  // a run of the app
        folder = (std::filesystem::temp_directory_path() / "road-XXXXXX").string();
        if (!mkdtemp(folder.data())) throw std::runtime_error("no temporary folder");
        server = std::make_unique<server::LocalServer>(server::Options{.state = folder, .strict = true});
        setenv(folderName, folder.c_str(), 1);
        setenv("ORCHARD_SERVER", server->address().c_str(), 1);
    }
    ~Phone() {
        if (!server) return;
        unsetenv(folderName);
        unsetenv("ORCHARD_SERVER");
        // The server keeps its state in this folder, so it ends before the folder is removed.
        server.reset();
        std::filesystem::remove_all(folder);
    }
    // Works in both processes, as the child inherits the variable, but only while a Phone exists:
    // before and after that getenv returns null.
    static std::filesystem::path settings() { return std::filesystem::path(std::getenv(folderName)) / "settings.db"; }

private:
    static constexpr const char* folderName = "ROAD_FOLDER";
    std::string folder;
    std::unique_ptr<server::LocalServer> server;
};

/// Somebody who plays by what is to be read on the screen. The process ends where the road does.
class Player {
public:
    Player() { engine::scenes::load("Start"); }
    void tap(const char* text) { check(finger.tap(text), text); }
    void see(const char* text) {
        check(finger.waitFor([&] { return finger.sees(text); }), text);
    }
    void type(const char* field, const char* text) {
        tap(field);
        engine::Input::type(text);
        finger.frame();
    }
    // _exit ends the child at once with code 1, which is neither the kill nor the code 0 that the
    // two EXPECT_EXITs accept. What was on the screen goes to stderr first.
    void check(bool holds, const char* what) {
        if (holds) return;
        std::cerr << "The road ends before \"" << what << "\". To be seen is:\n" << finger.texts();
        _exit(1);
    }

    void registers() {
        type("手机号码", "13800138000");
        tap("获取验证码");
        type("验证码", "246810");
        type("昵称", "果园新人");
        type("设置密码", "secret1");
        tap("注册");
    }
    /// Any moves will do until the result is there: the next fruit may take more than one run.
    void playsUntil(const char* text) {
        constexpr engine::Vec2 ways[] = {{-300, 0}, {0, 300}, {300, 0}, {0, -300}};
        for (int move = 0; !finger.sees(text); ++move) {
            check(move < 6000, text);
            if (finger.sees("再来一次")) {
                // The wanted text may come up after the button for another run, so it is looked
                // for once more before a new run is begun.
                finger.wait(1);
                if (!finger.sees(text)) tap("再来一次");
            }
            // Starts in six columns and twelve rows in turn: move 7 goes from (390, 690) by
            // ways[3]. After 72 moves the pattern repeats.
            const engine::Vec2 from{290 + static_cast<float>(move % 6) * 100,
                                    600 + static_cast<float>(move / 6 % 12) * 90};
            finger.drag({from, from + ways[move % 4]}, 0.05);
            finger.wait(0.15);
        }
    }
    void goesToTheTree() {
        finger.key("escape");
        tap("主页");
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

    // Being a member with an initializer, the engine starts before the finger is made and before
    // the constructor's body loads a scene.
    const bool installed = (engine::startEngine({.settings = Phone::settings()}), true);
    app::VirtualPlayer finger;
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

    player.tap(player.currentGame().title.data());
    // Any number of decrees and start buttons may come, in any order. The loop ends when neither
    // has shown up within a wait of 4; the pause after a tap gives the tapped one time to go.
    while (player.finger.waitFor([&] { return player.finger.sees("接旨") || player.finger.sees("开始"); }, 4)) {
        player.tap(player.finger.sees("接旨") ? "接旨" : "开始");
        player.finger.wait(0.5);
    }
    player.playsUntil("成熟了");
    player.tap("去果树");
    player.seesTheNextFruit();
    // No destructor and no exit handler runs after SIGKILL, so progress that was still waiting to
    // be written would be lost to the next morning.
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
    // Returning from the statement would count as a failure to exit, so success has to be told by
    // code 0.
    _exit(0);
}

TEST(Road, LeadsFromTheInstallationToTheNextFruitAndGoesOnAfterAKill) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const Phone phone;
    EXPECT_EXIT(firstEvening(), testing::KilledBySignal(SIGKILL), "");
    EXPECT_EXIT(nextMorning(), testing::ExitedWithCode(0), "");
}

}  // namespace Tovani::test
