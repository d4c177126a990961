/*
 * Runs small shared helpers one at a time on a bare stage, among them shaking, toasts, ropes,
 * tiles, cameras, waits, stored numbers and dialogs. Where time matters, a test moves it with
 * steps or sets the clock, and then reads positions, texts or settings. Counts of steps stand for
 * seconds: the help text's 4 seconds end between steps 190 and 210, at about 50 steps a second.
 * The settings and the clock outlive a test, so the fixture resets them.
 */
#include "engine/data/date_time.h"
#include "engine/data/settings.h"
#include "engine/data/wall_clock.h"
#include "engine/physics/body.h"
#include "engine/scene/camera.h"
#include "engine/ui/canvas.h"
#include "platform/front/toast.h"
#include "platform/kit/action_time.h"
#include "platform/kit/alerts.h"
#include "platform/kit/coin_store.h"
#include "platform/kit/dialogs.h"
#include "platform/kit/followers.h"
#include "platform/kit/grappling.h"
#include "platform/kit/help_once.h"
#include "platform/kit/movers.h"
#include "platform/kit/number_text.h"
#include "platform/kit/settings_fetch.h"
#include "platform/kit/shake_manager.h"
#include "platform/look/motion.h"
#include "platform/look/tile.h"
#include "platform/look/trail.h"
#include "tests/engine/physics_fixture.h"

namespace Tovani::Game::small_pieces {

using namespace engine;

class Kit : public PhysicsTest {
protected:
    Kit() { settings().removeAll(); }
    // One test sets the clock by hand; without this the next ones would go on from that time.
    ~Kit() override { wallClock().followSystem(); }
};

TEST_F(Kit, WhatTremblesComesToRestWhereItStood) {
    Object& grid = stage().create("Grid").at(3, 1);
    Object& block = grid.child().at(2, 2);
    ShakeManager& shaker = ShakeManager::Instance();
    shaker.update();
    shaker.hold(block);
    for (float x : {5.0f, 5.02f, 5.0f, 4.98f, 5.0f, 5.02f}) {
        shaker.update();
        EXPECT_NEAR(block.worldPosition().x, x, 1e-4);
    }
    // Let go while it is 0.02 off, the block must return to exactly its own place in the grid, (2,
    // 2), which is (5, 3) in the world.
    shaker.release(block, grid);
    EXPECT_EQ(block.position(), (Vec3{2, 2, 0}));
}

TEST_F(Kit, ToastsComeOneAfterTheOtherAndStaleOnesNever) {
    auto& toasts = Canvas::onto().add<Toast>();
    toasts.patience = 2;
    for (const char* message : {"一", "二", "三"}) toasts.ShowMessage(message, 1);
    std::string seen;
    for (int i = 0; i < 60; ++i) {
        steps(5);
        // A toast stays for several looks, so its text is added only when it differs from the last
        // one seen.
        if (auto shown = stage().find<Show>(); shown && !seen.ends_with(shown->shownText())) seen += shown->shownText();
    }
    EXPECT_EQ(seen, "一二");
}

TEST_F(Kit, AWordThatPopsUpTakesThePlaceOfThoseThatItWouldCover) {
    Object& play = stage().create("Play");
    const look::Palette& colours = look::palette(Palette::lemon);
    const auto shout = [&](Vec3 at, const char* text) {
        look::shoutOut(play, at, text, colours);
        steps(1);
        std::string seen;
        for (Object* word : play.children()) seen += word->find<Label>()->text + " ";
        return seen;
    };
    shout({0, 0, 0}, "+1024");
    EXPECT_EQ(shout({150, 0, 0}, "+512"), "+512 ");
    EXPECT_EQ(shout({0, 300, 0}, "好险"), "+512 好险 ");
    // Two bare numbers 600 apart do not touch, yet the later one removes the earlier; +512 with
    // its sign stays.
    shout({-400, 0, 0}, "12");
    EXPECT_EQ(shout({-400, 600, 0}, "13"), "+512 好险 13 ") << "a count is only true once";
}

TEST_F(Kit, ARopeDrawsItsBodyToWhatItHitsAndAMissKeepsTheLastHold) {
    // The box is 2 high around y = 10, so its underside, where the rope takes hold, is at y = 9.
    stage().create("Roof").at(0, 10).add<Collider>().box({40, 2});
    Object& spider = stage().create("Spider");
    spider.add<Body>().circle(0.8f);  // the shot begins inside it
    auto& rope = spider.add<Grappling>(Vec2{0, 3});
    rope.joint().spring(1, 1);
    steps(1);
    EXPECT_FALSE(rope.holding());

    rope.grapplingOn({4, 4.75f});
    EXPECT_LT(distance(rope.target, {8, 9}), 0.1f);
    steps(150);
    EXPECT_LT(distance(spider.position().xy(), rope.target), 2);
    rope.grapplingOff();
    steps(50);
    EXPECT_LT(spider.position().y, 5);
    // Nothing lies below, so this shot misses and the rope pulls towards the earlier hold again.
    rope.grapplingOn({8, -100});
    steps(150);
    EXPECT_LT(distance(spider.position().xy(), {8, 9}), 2);
}

TEST_F(Kit, TilesRoundFreeCornersAndHolesFillEnclosedOnes) {
    const struct {
        const char* cells;  // three rows from the top
        std::array<float, 4> corners;
    } cases[]{{"#.#.#.#.#", {1, 1, 1, 1}},
              {".#..#....", {0, 0, 1, 1}},
              {"#########", {0, 0, 0, 0}},
              {".##..#...", {0, 1, 0, 0}},
              {".#...#...", {0, 0, 0, 0}}};
    for (auto& test : cases) {
        // The asked cell is index 4, and the one up and to the left is 4 - 1 - 3 = 0. A filled
        // cell rounds a corner when both sides next to it are free. An empty one fills a corner
        // only if both sides and the diagonal are filled, which the last two cases tell apart.
        const auto c = look::TileManager([&](int x, int y) { return test.cells[4 + x - 3 * y] == '#'; }).corners;
        EXPECT_EQ((std::array{c.topLeft, c.topRight, c.bottomRight, c.bottomLeft}), test.corners) << test.cells;
    }
}

TEST_F(Kit, ATrailReachesBackItsSecondsAndOutlastsAPause) {
    Object& ball = stage().create();
    auto& trail = ball.add<look::Trailing>(1, white, 0.5f).trail;
    moveOnPath(ball, {{0, 0}, {100, 0}}, 10);
    steps(100);
    Time::scale = 0;
    steps(100);
    // 100 units in 10 seconds are 10 a second, and half a second of that is 5; the steps at scale
    // 0 must not shorten it.
    EXPECT_NEAR(trail.at(0).x - trail.at(1).x, 5, 0.01);
}

TEST_F(Kit, AFollowingCameraShowsNothingBeyondItsLimits) {
    Object &hero = stage().create().at(2995, -5), &eye = stage().create();
    auto& camera = eye.add<Camera>();
    camera.fitWidth(20);
    auto& follow = eye.add<FollowTarget2D>(hero);
    // Centred on the hero, a view 20 wide would reach from 2985 to 3005, so the camera has to stop
    // 5 short.
    follow.least = {0, 0}, follow.most.x = 3000;
    steps(2);
    EXPECT_NEAR(camera.visible().right(), 3000, 0.01);
    EXPECT_NEAR(camera.visible().y, 0, 0.01);
}

TEST_F(Kit, LookAtTurnsTheZAxisToItsTarget) {
    Object &target = stage().create().at(3, 4, -12), &eye = stage().create().with<LookAt>(target);
    steps(2);
    // The target is 13 away, as 9 + 16 + 144 = 169, so 13 lengths of the unit axis reach it.
    EXPECT_LT(distance(eye.world().z * 13, target.position()), 0.01f);
}

TEST_F(Kit, AnActionWaitsItsWholePeriod) {
    const DateTime begin(2026, 5, 1, 8, 0, 0, DateTime::Zone::Utc);
    wallClock().set(begin);
    const ActionTime gift{"gift"};
    EXPECT_TRUE(gift.isAvailable(60));
    EXPECT_FALSE(gift.isAvailable(60, false));
    wallClock().set(begin.addSeconds(59.5));
    // Asking too early must not start the wait anew, or the gift would still be refused at 60
    // seconds.
    EXPECT_FALSE(gift.isAvailable(60));
    EXPECT_EQ(clockText(std::ceil(60 - gift.delta()), ClockForm::hours), "00:00:01");
    wallClock().set(begin.addSeconds(60));
    EXPECT_TRUE(gift.isAvailable(60));
}

TEST_F(Kit, StoredNumbersBeginAtTheirDefaultsAndDoublesAreExact) {
    CurrencyController{{"coins", 10}}.creditBalance(5);
    EXPECT_EQ(CSettingsStore::getInt("coins"), 15);
    CSettingsStore::set("share", 0.1);
    EXPECT_EQ(settings().getText("share"), "0.1");
    EXPECT_EQ(CSettingsStore::get("share", 0.0), 0.1);
    EXPECT_EQ(trimNumberText(999) + trimNumberText(1260) + trimNumberText(3e9), "9991.3K3.0B");
}

TEST_F(Kit, AnOutsideHostWritesOnlyItsOwnKeys) {
    SettingsFetch::take(R"({"ba": "one", "ia": 2, "IsNewUser": "0"})");
    EXPECT_EQ(settings().getText("ba"), "one");
    EXPECT_FALSE(settings().has("ia") || settings().has("IsNewUser"));
}

TEST_F(Kit, AStackedDialogComesBackWhenTheOneAboveHasGone) {
    auto& dialogs = Canvas::onto().add<DialogController>(look::palette(Palette::blueberry));
    Ref<look::Panel> pause;
    int closed = 0;
    dialogs.onDialogsClosed = [&] { ++closed; };
    dialogs.showDialog([&](look::Panel& p) { pause = p.title("暂停"); });
    // The builder must not even be called while another dialog shows.
    dialogs.showDialog([](look::Panel&) { FAIL(); }, DialogShow::dontShowIfOthersShowing);
    dialogs.showOkDialog("商店", "", {}, DialogShow::stack);
    steps(20);
    EXPECT_FALSE(pause->object().active());
    stage().pressBack();
    steps(20);
    EXPECT_TRUE(pause->object().active());
    // Going back to the covered dialog is not the end: onDialogsClosed comes once, when no dialog
    // is left.
    EXPECT_EQ(closed, 0);
    stage().pressBack();
    steps(20);
    EXPECT_FALSE(pause || dialogs.isDialogShowing());
    EXPECT_EQ(closed, 1);
}

TEST_F(Kit, TheHelpTextShowsOnceForFourSeconds) {
    Object& canvas = Canvas::onto();
    showHelpTextOnce(canvas, {}, "你好");
    steps(190);
    EXPECT_TRUE(canvas.find("HelpText"));
    steps(20);
    showHelpTextOnce(canvas, {}, "你好");
    EXPECT_FALSE(canvas.find("HelpText"));
}

}  // namespace Tovani::Game::small_pieces
