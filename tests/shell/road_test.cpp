#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <filesystem>
#include <iostream>
#include <sstream>

#include "app/play/virtual_player.h"
#include "engine/engine.h"
#include "engine/input/input.h"
#include "engine/scene/camera.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "games/eliminate/sh/brick.h"
#include "platform/farm/farm_tree_user.h"
#include "platform/gameframework/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/shop/shop_page.h"
#include "server/local_server.h"

namespace Tovani::test {

/// A phone with the app, as one process finds it after another: by its folder, with the server's address beside it.
class Phone {
public:
    Phone() {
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
        server.reset();
        std::filesystem::remove_all(folder);
    }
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
    void see(const char* text) { check(finger.waitFor([&] { return finger.sees(text); }), text); }
    void type(const char* field, const char* text) {
        tap(field);
        engine::Input::type(text);
        finger.frame();
    }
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
    /// Taps a link of the page that is open. The page tells where the link is, as it has no texts of ours.
    void tapLink(const std::string& text) {
        ShopPage* page = nullptr;
        check(finger.waitFor([&] { return (page = engine::stage().find<ShopPage>()) && !page->web().loading() && !page->web().title().empty(); }, 30), "the page");
        std::string place;
        page->web().onAlert = [&](const std::string& told) { place = told; };
        page->web().run("const box = [...document.querySelectorAll('a')].find(a => a.textContent.includes('" + text +
                        "')).getBoundingClientRect(); alert((box.x + box.width / 2) + ' ' + (box.y + box.height / 2))");
        check(finger.waitFor([&] { return !place.empty(); }, 30), text.c_str());
        constexpr float unit = 3;
        std::istringstream numbers(place);
        engine::Vec2 spot;
        numbers >> spot.x >> spot.y;
        finger.tapAt(spot * unit);
    }
    /// Any moves will do: a full tray ends the run.
    void playsMerging() {
        const std::vector<engine::Vec2> ways[] = {{{700, 1200}, {300, 1200}}, {{540, 900}, {540, 1300}}, {{300, 1200}, {700, 1200}}, {{540, 1300}, {540, 900}}};
        for (int move = 0; !finger.sees("再来一次"); ++move) {
            check(move < 2000, "the end of the run");
            finger.drag(ways[move % 4], 0.05);
            finger.wait(0.1);
        }
    }

    /// Takes the tower down from its top, until it has given enough: some runs end early.
    void breaksBricks() {
        using Game::Eliminate::SH::Brick;
        for (int taps = 0; !finger.sees("成熟了"); ++taps) {
            check(taps < 1000, "a good run");
            const auto bricks = engine::stage().all<Brick>();
            const auto highest = std::ranges::max_element(bricks, {}, [](const Brick* brick) { return brick->middle().y; });
            if (finger.sees("再来一次")) finger.tap("再来一次");
            else if (highest != bricks.end()) {
                const engine::Vec2 at = engine::Camera::main()->toScreen((*highest)->middle());
                finger.tapAt({at.x, engine::stage().screen().y - at.y});
            }
            finger.wait(1);
        }
    }
    void goesToTheTree() {
        finger.key("escape");
        tap("主页");
        tap("去果树");
        see("我的果树");
    }
    void seesTheNextFruit() {
        see("我的果树");
        const auto& next = Game::farmOrder()[static_cast<std::size_t>(FarmTreeUser::CurrentPlace())];
        check(next.farm.order > 1, "the fruit after the first one");
        see(next.title.data());
    }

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

    player.tapLink("数字合并经典版");
    player.tap("开始");
    player.playsMerging();
    player.see("克");  // in the chest
    player.goesToTheTree();

    player.tap("六边形方块");
    player.tap("接旨");
    player.tap("开始");
    player.breaksBricks();
    player.goesToTheTree();
    player.seesTheNextFruit();
    kill(getpid(), SIGKILL);
}

void nextMorning() {
    Player player;
    player.see("果园新人");
    player.tap("农场");
    player.seesTheNextFruit();
    const Game::GameSpec& merging = *Game::findByDappid("2048Classic");
    player.check(Game::GameRecord::of(merging).user().number("best_score") >= merging.farm.target, "the first game's best");
    _exit(0);
}

TEST(Road, LeadsFromTheInstallationToTheNextFruitAndGoesOnAfterAKill) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const Phone phone;
    EXPECT_EXIT(firstEvening(), testing::KilledBySignal(SIGKILL), "");
    EXPECT_EXIT(nextMorning(), testing::ExitedWithCode(0), "");
}

}  // namespace Tovani::test
