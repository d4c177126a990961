/*
 * Leads a run from its start to the result. Swipes go to the player's controller, the drive and
 * the world move on, and what happened comes back as events that are answered with sounds, sparks,
 * gold and messages. A player's first run begins with two lessons, and the drive starts only after
 * them. The camera follows in lateUpdate, once the cars have their places for the frame.
 */
#include "games/racing/zedezadureve/game_manager.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/racing/zedezadureve/characters.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/end_game.h"
#include "platform/kit/shared_switches.h"
#include "platform/kit/start_prompt.h"
#include "platform/kit/wardrobe/over_play.h"
#include "platform/kit/wardrobe/worn_friend.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::ZedezaDureve {

using namespace engine;

void GameManager::awake() {
    Time::step = 1.0f / 60;
    object().add<SharedSwitches>(shell, SharedSwitches::Keys{.muteKey = "SoundPreference", .soundOn = true});
    first = object().add<FirstTouch>(shell);
    cars.ReplacePlayerMesh(characters(shell.spec).worn());
    shell.sky().child("Skyline").add<look::Drawing>([this](Painter& p, Rect) {
        const View view = camera.mainCam.view();
        // The painting shifts by four units for each unit that the camera moves sideways.
        drawSkyline(p, world.horizon(view, camera.defaultFOV), 4 * view.pose.origin.x);
    });
    shell.over().add<look::Drawing>([this](Painter& p, Rect) { drawSpeed(p); });
    if (debugMode())
        purse = shell.over().child("CoinManager").at(0, 560).add<CoinManager>("", look::body(look::noteSize, white));
    addStartPrompt(shell, "左右滑动换车道", [this] {
        // The prompt asks for its gesture again and again; an empty one means that this lesson is
        // not on.
        return tutorial == Tutorial::leftRight ? look::Gesture::drag({{0, -540}, {280, -540}, {-280, -540}}, 0.5f)
                                               : look::Gesture{};
    });
    addStartPrompt(shell, "向上滑动加速", [this] {
        return tutorial == Tutorial::swipeUp ? look::Gesture::swipe({260, -540}, {260, -140}) : look::Gesture{};
    });
}

void GameManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    showCar();
}

void GameManager::showCar() { showWorn(shell, characters(shell.spec)); }

void GameManager::startRun() {
    began.mark();
    // Despite its name, firstTime is 0 until the lessons have begun and 1 from then on. The
    // exchange clears isRestart as it reads it, so a replay counts for one start only.
    if (shell.user().number("firstTime") != 0) return drive.StartGame(std::exchange(isRestart, false));
    shell.user().set("firstTime", 1);
    // Saved at once, so that leaving in the middle of a lesson does not bring the lessons back.
    shell.save();
    tutorial = Tutorial::leftRight;
    taught.mark();
}

void GameManager::onRunLeft(Leaving why) {
    isRestart = why == Leaving::forReplay;
    shell.save();  // its gold
}

std::vector<look::Panel::Choice> GameManager::ways() {
    // While driving, the only choice is to end the run. Before the start it is the garage, and
    // during the lessons or after the end there is none.
    if (drive.state == GameState::Playing) return {endGameWay(shell, [this] { EndGame(); })};
    if (began.marked()) return {};
    const auto open = [this] {
        openWardrobeRow(shell, characters(shell.spec),
                        {.mesh = showroomCar,
                         .onWorn = [this](int car) { cars.ReplacePlayerMesh(car), showCar(); },
                         .title = "车库",
                         .circle = true});
    };
    return {{"ui/car", "车库", open}};
}

look::Readings GameManager::readings() const { return {.counters = {{"coin", shell.user()["gold_coins"].toDouble()}}}; }

void GameManager::readSwipe(int finger) {
    std::optional<Vec2>& down = mouseDownPosition[size_t(finger)];
    // A press on a control leaves no starting point, so its release cannot steer the car.
    if (Input::pressed(finger))
        down = Input::overControl(finger) ? std::nullopt : std::optional(Input::position(finger));
    PlayerController::Swiped swiped;
    if (Input::released(finger) && down) {
        // The starting point is taken out as it is read, so a press yields one swipe at most.
        // Dividing by the screen makes the swipe a share of its size: 270 across a width of 1080
        // is 0.25.
        const Vec2 way = Input::position(finger) - *std::exchange(down, {}), screen = stage().screen();
        swiped = drive.player.swipe({way.x / screen.x, way.y / screen.y});
    }
    if (swiped.side) sounds().play("swerve");
    if (swiped.boost) sounds().play("boost");
    if (tutorial != Tutorial::none) teach(swiped);
}

// Each lesson waits for its swipe, but not for ever once a finger is there.
void GameManager::teach(PlayerController::Swiped swiped) {
    // Restarts the clock while the first touch is awaited, so the five seconds below run only from
    // then on.
    if (first->awaited()) taught.mark();
    const bool steers = tutorial == Tutorial::leftRight;
    // A swipe of the wrong kind does not end the lesson; the right one or five seconds do.
    if (!(steers ? swiped.side != 0 : swiped.boost) && taught.since() < 5) return;
    taught.mark();
    tutorial = steers ? Tutorial::swipeUp : Tutorial::none;
    // The second lesson is over, so the drive itself can begin.
    if (!steers) drive.StartGame(false);
}

void GameManager::update() {
    // While time stands still, swipes under way are forgotten; otherwise a finger lifted later
    // would steer with an old starting point.
    if (Time::delta <= 0) return mouseDownPosition.fill({});
    // Playing is asked again before each finger, as handling one may change it.
    for (int finger = 0; finger < Input::maxFingers && shell.playing(); ++finger) readSwipe(finger);
    // After the end the drive takes over the place of the car in the picture. This has to come
    // before advance, which works from the player's position.
    if (drive.state == GameState::GameOver) drive.player.position = {cars.playerPlace().x, cars.playerPlace().z};
    const auto events = drive.advance(Time::delta);
    world.advance(Time::delta);
    if (shell.playing()) shell.user().score = drive.score;
    // The number changes four times a second at most, to stay readable. The top speed is taken
    // from the same rounded values, so the result names a speed that the dial has shown.
    if (drive.state == GameState::Playing && speedRead.since() >= 0.25f) {
        speedRead.mark();
        shownSpeed = int(std::lround(drive.player.currentSpeed));
        maxSpeed = std::max(maxSpeed, shownSpeed);
    }
    show(events, cars.follow());
}

void GameManager::show(const Drive::Events& events, Cars::Noticed noticed) {
    const Vec3 seen = world.at(cars.playerPlace() + Vec3{0, 1.5f, 0}).origin;
    if (events.gold) {
        shell.user().add("gold_coins", events.gold);
        if (purse) purse->AddCoins(events.gold);
        // Uses the count before this gold is added: 0 plays variant 1, 4 plays variant 5, and 5
        // starts again at 1.
        sounds().play("coin", {.variant = 1 + gold % 5});
        gold += events.gold;
        shell.bursts().spark(shell.seenAt(seen).xy(), 140);
        cars.GoUp();
    }
    if (noticed.passed) sounds().play(noticed.between ? "rattle" : "whoosh", {.volume = noticed.between ? 1 : 0.5f});
    if (noticed.between) shell.shout(seen + Vec3{0, -6.5f, 0}, "好险！");
    if (noticed.pileUp) sounds().play("thud", {.volume = 0.6f});
    // From here on everything belongs to a hit; gold and near misses are dealt with by now.
    if (!events.struck) return;
    cars.crash(*events.struck, events.died);
    camera.Shake();
    sounds().play(events.died ? "crash" : "hit");
    shell.bursts().spark(shell.seenAt(seen).xy(), 190);
    if (events.died) GameOver(events.struck->isReverseCar ? "撞上迎面的车了" : "撞到别的车了");
    else shell.shout(seen + Vec3{0, -6.5f, 0}, "擦到了！");
}

void GameManager::EndGame() {
    // No crash has ended the drive here, so its state is set by hand; this also stops the dial
    // from being drawn.
    drive.state = GameState::GameOver;
    GameOver("停车休息啦", 0.4f);
}

void GameManager::GameOver(std::string reason, std::optional<float> delay) {
    sounds().stopMusic(0.2f);
    shell.endRun({.reason = std::move(reason),
                  .facts = {{"coin", "金币", concat("+", gold)}, {"high-voltage", "最高速度", concat(maxSpeed)}},
                  .replay = [this] { isRestart = true, shell.replay(); },
                  .delay = delay});
}

void GameManager::lateUpdate() { camera.follow(cars.playerPlace(), drive, Time::delta); }

void GameManager::drawMeshes(Renderer& renderer) {
    if (!shell.canvas().activeSelf()) return;  // the garage covers it
    world.begin(renderer, camera.mainCam.view());
    city.draw(drive.road);
    cars.draw();
    world.end();
}

// The dial, and the streaks of a burst of speed.
void GameManager::drawSpeed(Painter& p) {
    if (drive.state != GameState::Playing) return;
    const Vec2 screen = stage().screen(), dial{screen.x / 2 - 148, -screen.y / 2 + stage().bottomInset + 156};
    const bool fast = drive.player.particle;
    for (int i = 0; fast && i < 14; ++i) {
        // Runs from 0 to 1 once in every 24 units driven, with an offset for each streak. At 0 a
        // streak is 80 long and invisible; by 1 it has moved outwards and grown to 260.
        const float out = look::wrapped(look::scatter(i, 1, 1) + drive.player.position.y / 24, 1);
        const Vec2 way = Vec2{1, 0}.rotated(look::scatter(i, 360)) * Vec2{1, 1.5f}, from{0, 260};
        p.line(from + way * (300 + 500 * out), from + way * (380 + 680 * out), 4 + 7 * out, white.alpha(0.7f * out));
    }
    p.circle(dial, 100, look::paper);
    p.arc(dial, 80, 14, -30, 210, look::sand);
    // Fills back from 210 degrees: speed 50 covers 90 to 210, and 100 or more the whole arc down
    // to -30.
    p.arc(dial, 80, 14, 210 - 240 * clamp01(drive.player.currentSpeed / 100), 210,
          fast ? look::berry : shell.palette.pop);
    p.text(concat(shownSpeed), dial + Vec2{0, 6}, look::round(64));
    p.text("速度", dial - Vec2{0, 58}, look::round(36, look::ink2));
}

}  // namespace Tovani::Game::ZedezaDureve
