/*
 * Runs the scene round a Pool: each update passes the finger to the pool, advances it, then turns
 * the events it reports into sounds, bursts and time marks. Drawing only reads the pool and those
 * marks, so a hit shows as a recoil and a spreading ring for a while after its event is gone.
 * Until the first touch only the racket moves and the pool's clock stands still. The chosen mode
 * lives in the pool and can change only while that is idle.
 */
#include "games/boring/mp/game_manager.h"

#include "engine/sound/sound.h"
#include "games/boring/mp/pool_picture.h"
#include "platform/account/notices.h"
#include "platform/kit/first_touch.h"
#include "platform/kit/painted_world.h"
#include "platform/look/aim_dots.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::MP {

using namespace engine;

namespace {

// Indexed by GameTypes, so the rows must keep the order of that enum.
constexpr struct {
    const char *label, *notice;
} modeTexts[]{
    {"Mode: Normal", "Resizing Disabled"}, {"Mode: Shrink", "Shrink Over Time"}, {"Mode: +/-", "+ Good | - Bad"}};

// Indexed by MoveBall::ColorIndex.
constexpr Color Colors[MoveBall::colorCount]{white, look::lit(look::berry), look::lit(look::leaf), look::sunLight};
constexpr float ColorSpeed = 0.02f;

}  // namespace

void GameManager::awake() {
    Camera& camera = shell.flatWorld(6.9f);
    // The camera is placed before the borders are read from what it sees. Taking rimWidth off each
    // side leaves room for the rim inside the view.
    camera.object().at(0, -1.1f, -10);
    spareBackdrop();
    pool.borders = camera.visible().grown(-rimWidth);
    first = object().add<FirstTouch>(shell);
    // The hand swings along the racket's arc, 50 degrees to either side of straight down, and ends
    // where it began. The points are worked out in the world and then converted to where they are
    // seen.
    addFirstRunHand(shell, shell.over(), [this] {
        std::vector<Vec2> way;
        for (float angle : {0, 25, 50, 25, 0, -25, -50, -25, 0})
            way.push_back(shell.seenAt(SpawnPoint + GetXYDirection(angle, 2)).xy());
        return look::Gesture::drag(way, 0.25f);
    });
}

void GameManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    const look::ButtonLook mode{.text = modeTexts[static_cast<int>(pool.GameType)].label, .icon = "ui/game"};
    modeButton = look::button(panel.space(116), {394, 53}, 788, mode, [this] { Press(); });
}

// Steps through the three modes and wraps round: from PlusMinusBalls, (2 + 1) % 3 gives
// NoResizing. Outside IDLE the press is ignored, so a run keeps the mode it started with.
void GameManager::Press() {
    if (pool.State != GameStates::IDLE) return;
    const int GameTypeInt = (static_cast<int>(pool.GameType) + 1) % 3;
    pool.GameType = static_cast<GameTypes>(GameTypeInt);
    modeButton->look.text = modeTexts[GameTypeInt].label;
    toast(modeTexts[GameTypeInt].notice);
}

// PlayGame comes first because it makes the ball whose colour is read below. A pointer on
// SpawnPoint gives angle 0, so the racket starts at the bottom until a finger moves it.
void GameManager::startRun() {
    pool.PlayGame();
    pointer = SpawnPoint;
    ballColor = Colors[pool.Ball->ColorIndex];
    countdown = 0;
    trail.clear();
    lost.clear();
}

// An app pause keeps the run as it is. Other ways of leaving go to IDLE, which drops the ball and
// the resize balls.
void GameManager::onRunLeft(Leaving why) {
    if (why != Leaving::appPaused) pool.SetState(GameStates::IDLE);
}

void GameManager::countDown() {
    // Rounds up, so age 0 gives 3, age 2.5 gives 1 and from age 3 on it stays 0.
    const int left = std::max(0, static_cast<int>(std::ceil(launchDelay - pool.Ball->age)));
    // Speaks only when the number changes. startRun sets countdown to 0 so that the opening 3
    // counts as a change, and the later change from 1 to 0 plays the launch sound.
    if (left == std::exchange(countdown, left)) return;
    sounds().play(left ? "count" : "whoosh");
    if (left) shell.shout(SpawnPoint + Vec2{0, 1.1f}, std::to_string(left), 132);
}

void GameManager::update() {
    if (Time::delta <= 0) return;
    if (heldOnPlay()) pointer = fingerInWorld();
    // While the first touch is awaited the pool is not advanced, so the ball's age stays 0 and the
    // countdown cannot run out unseen.
    if (first->awaited()) pool.racketController.update(Time::delta, pointer);
    else pool.advance(Time::delta, pointer);
    if (shell.playing()) shell.user().score = pool.score;
    // Checked after advance, which drops the ball when it is lost.
    if (pool.Ball) {
        if (!first->awaited()) countDown();
        trail.follow(shownAt(pool.Ball->at, pool.Ball->velocity));
        ballColor = mix(ballColor, Colors[pool.Ball->ColorIndex], clamp01(Time::now * ColorSpeed));
    }
    for (const Event& event : pool.takeEvents()) show(event);
}

void GameManager::show(const Event& event) {
    switch (event.kind) {
        case Event::lateSave:
            skimmed.mark();
            shell.shout(mix(event.at, SpawnPoint, 0.35f), "好险！", 84);
            [[fallthrough]];
        case Event::hit:
            struck.mark();
            struckAt = event.at;
            shell.bursts().crumbs(event.at, ballColor, 5);
            shell.bursts().spark(event.at);
            // The pool has already raised the score when the event is shown, so the first hit
            // gives variant 0, and the sixth gives 0 again.
            sounds().play("splash", {.variant = (pool.score - 1) % 5});
            break;
        // struck is marked as well, to place the ring and the dizzy face where the ball went out;
        // draw looks at lost to keep the racket still.
        case Event::lost:
            lost.mark();
            struck.mark();
            struckAt = event.at;
            shell.bursts().crumbs(event.at, ballColor);
            Camera::main()->shake(0.06f);
            sounds().play("fail");
            break;
        // The pool reports this one advance after the loss, and only when no life is left.
        case Event::gameOver: shell.endRun({.reason = "撞到池边了", .delay = 0.7f}); break;
        case Event::widened:
        case Event::narrowed:
            shell.bursts().crumbs(event.at, event.kind == Event::widened ? look::leaf : look::berry);
            sounds().play(event.kind == Event::widened ? "collect" : "thud");
            break;
        case Event::appeared:
        case Event::removed: shell.bursts().dust(event.at); break;
    }
}

void GameManager::drawBall(Painter& p, const MoveBall& ball) const {
    // The same shift as the trail uses, so ball and trail stay together between the pool's steps.
    const Vec2 at = shownAt(ball.at, ball.velocity);
    // The dots use the rotation that LaunchBall uses, so they point along the coming flight.
    if (ball.age < launchDelay)
        look::drawAimDots(p, at, at + Vec2{0, 2.4f}.rotated(spawnRotation), {.count = 6, .radius = 0.1f});
    trail.draw(p, 0.75f, ballColor.alpha(0.5f));
    const float flat = 0.2f * struck.recoil(0.3f, 28);
    // A fresh hit makes the ball wider by as much as it gets lower. Age stands at 0 while the
    // first touch is awaited, so 1 is passed instead to show the waiting ball popped up.
    p.push(at, ball.velocity.x * -2 + 4 * look::sway(3),
           Vec2{1 + flat, 1 - flat} * look::popSize(first->awaited() ? 1 : ball.age));
    drawSwimRing(p, shell.palette, ball.radius + 0.15f, ballColor);
    // After a late save the face changes and its sunglasses fly up and tilt, following the hump
    // until it falls to 0.05 again.
    const float jump = skimmed.hump(0.6f);
    p.picture(jump > 0.05f ? "astonished-face" : "smiling-face-with-sunglasses", Vec2{}, ball.radius * 2.25f);
    if (jump > 0.05f) p.picture("sunglasses", Vec2{0, 0.08f + 0.6f * jump}, 0.85f, white, 15 * jump);
    p.pop();
}

void GameManager::draw(Painter& p) {
    drawPool(p, shell.palette, pool.borders);
    // With left at 1 the ring has radius 0.3; as left nears 0 it widens to 1.7 while its line and
    // colour fade.
    if (const float left = struck.left(0.6f); left > 0)
        p.ring(struckAt, 1.7f - 1.4f * left * left, 0.1f * left, white.alpha(0.7f * left));
    // A loss marks struck too, so the knock is forced to 0 there: the racket did not touch that
    // ball.
    drawRacket(p, shell.palette, pool.racketController, lost.marked() ? 0 : struck.left(0.25f));
    for (const ReSizeBall& ball : pool.resizeBalls) drawResizeBall(p, ball, shownAt(ball.at, ball.velocity));
    if (pool.Ball) drawBall(p, *pool.Ball);
    else if (lost.marked()) p.picture("face-with-spiral-eyes", struckAt, 0.9f, white, 12 * look::sway(7));
}

}  // namespace Tovani::Game::Boring::MP
