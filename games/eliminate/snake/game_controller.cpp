/*
 * Runs the climb of a snake of balls through blocks, bars and beans. A physics body tagged "Ball"
 * stands for the head: fixedUpdate drives it, contacts report back through hit, give and slipOff,
 * and lateUpdate lays the other balls and the camera after it. grow adds lines above the picture
 * and recycle removes what has sunk below it. The head's body is gone between the end of a run and
 * a revival, so the steps that use it check for it first.
 */
#include "games/eliminate/snake/game_controller.h"

#include "engine/core/time.h"
#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "engine/physics/contact.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/revive.h"

namespace Tovani::Game::Eliminate::SS {

using namespace engine;

namespace {

constexpr float visibleWidth = 10.8f, degreesDown = 16, eyeDistance = 40;
constexpr float ballRadius = 0.4f, sideLimit = 5;
constexpr const char* reviveKey = "revive";

}  // namespace

// --- what grows on the trellis ---

void Block::awake() {
    object().add<Collider3D>().box({1.92f, 1.92f, 2}).friction(0);
    pot = object().child("Pot").at(0, 0, 0.4f).add<Pot>(value);  // behind the head that pushes against it
}

void Block::onContact(const Contact3D& contact) {
    // Counts only contacts within 45 degrees of straight up, so brushing a block's side costs
    // nothing.
    bool fromBelow = contact.normal.y > 0 && std::fabs(contact.normal.x) < contact.normal.y;
    // play.hit refuses while the snake still reels, and then the block keeps its value too.
    if (fromBelow && contact.other.is("Ball") && play.hit(object().position())) hit();
}

void Block::kill() {
    play.shatter(object().position(), BlockColorManager::GetBlockColor(1));
    object().destroy();
}

void Block::hit() {
    // The last point destroys the block, so the pot isn't touched after that.
    if (--value <= 0) return kill();
    pot->value = value;
    pot->object().punch(-0.1f, 0.12f);
    // Six a second: side by side and in two rows they stay apart.
    popNumber(object().position() + Vec3{value % 2 ? 0.5f : -0.5f, value / 2 % 2 ? 0.9f : 1.6f, 0}, "-1",
              play.shell.palette, 64);
}

void BallItem::awake() {
    object().add<Collider3D>().sphere(0.5f).trigger();
    object().child("Bean").add<Bean>(value, dice().range(0, Bean::sprites), play.shell.palette);
}

void BallItem::onTrigger(Object& other) {
    if (!other.is("Ball")) return;
    play.give(value, object().position());
    object().destroy();
}

void Bar::awake() { object().with<Stick>(height).add<Collider3D>().box({Spawner::barWidth, height, 2}).friction(0); }

void Bar::onContact(const Contact3D& contact) {
    // Only the bar's end pushes the head aside; along its sides the head slides without friction.
    if (contact.normal.y > 0.5f && contact.other.is("Ball")) play.slipOff(object().position().x);
}

// --- the climb ---

GameController::GameController() : camera(shell.deepWorld({}, degreesDown)) {
    shell.hud().misty = true;
    camera.perspective = false;
    camera.light = {0.5f, 0.75f, -0.6f};
    trellis = stage().create("Trellis").add<Trellis>(shell.palette);
    caterpillar = stage().create("Caterpillar").add<Caterpillar>(balls, shell.palette);
    addFirstRunHand(shell, shell.over(), look::Gesture::drag({{-240, -680}, {240, -680}}));
    first = shell.over().add<FirstTouch>(shell);
}

void GameController::startRun() {
    onLoadGame();
    settings().setInt(reviveKey, 0);
    cameraFollow = {};
    // The camera starts at height 0 and aims its offset above the head, so a head at minus that
    // offset leaves the spring at rest.
    balls.launchSnake({0, -CameraFollowController::offset});
    setMainBall();
}

void GameController::onLoadGame() {
    // The things of a run are children of the garden, so destroying it clears them at once; the
    // list and the spawner start afresh with it.
    if (garden) garden->destroy();
    garden = stage().create("Garden");
    spawned.clear();
    spawner.emplace(dice());
}

void GameController::setMainBall() {
    if (mainBall) mainBall->object().destroy();
    mainBall = stage().create("Head").at(balls.mainBall()).tagged("Ball").add<Body3D>();
    // Without gravity, drag, turning or depth the body moves just as its velocity says, within the
    // plane.
    mainBall->gravity(0).drag(0).freeze(Body3D::Z | Body3D::Turn).sphere(ballRadius).friction(0);
}

look::Panel::Choice GameController::onRevive() {
    const Gems trade(std::string(shell.spec.dappid), 5, GemExchangeType::revive);
    const auto goOn = [this] {
        settings().add(reviveKey, 1);
        // The balls must be back before setMainBall, which reads the first of them.
        balls.revive();
        setMainBall();
    };
    return reviveButton(shell, {.trade = trade, .used = settings().getInt(reviveKey), .revived = goOn});
}

void GameController::slipOff(float bar) {
    // Pushes away from the bar's middle: with a bar at 1 and the head at 0.8, slip becomes -5.
    if (mainBall) slip = std::copysign(BallMovement::VerticalSpeed, mainBall->object().position().x - bar);
}

void GameController::fixedUpdate() {
    // update adds frame time and this takes off each physics step, so sinceStep holds the time
    // since the last step. It stands before the early return, or the count would grow while the
    // game waits.
    sinceStep -= Time::step;
    if (!mainBall || first->awaited()) return;
    hits.step(Time::step);
    std::optional<float> finger;
    if (heldOnPlay()) finger = camera.toWorld(Input::position()).x;
    // steer is also called without a finger, to forget the old place, so a new touch doesn't make
    // the head jump. A slip lasts one step and yields to the finger.
    const float steered = movementController.steer(finger), slipped = std::exchange(slip, 0.0f);
    mainBall->velocity({steered != 0 ? steered : slipped, BallMovement::VerticalSpeed, 0});
    cameraFollow.follow(mainBall->object().position().y, Time::step);
    recycle();
}

void GameController::recycle() {
    for (Spawned& item : spawned)
        if (item.thing && item.top < cameraFollow.height + Spawner::windowBottomOffset) item.thing->destroy();
    // Also drops the entries of things that were destroyed in play, such as eaten beans.
    std::erase_if(spawned, [](const Spawned& item) { return !item.thing; });
}

void GameController::update() {
    sinceStep += Time::delta;
    // There is no spawner until the first run has started.
    if (spawner) grow();
}

// The camera's height is where the head would stand in the middle of the picture.
void GameController::lateUpdate() {
    camera.fitWidth(visibleWidth);
    // Physics moves in fixed steps, so the height is carried on by its velocity to this frame;
    // 0.01 seconds after a step at speed 5 that adds 0.05.
    float seen = cameraFollow.height + cameraFollow.currentVelocity() * sinceStep;
    // Steps back from the point to be seen along the tilted view, which keeps that point in the
    // middle of the picture.
    camera.object().setPosition(Vec3{0, seen, 0} - camera.object().rotation() * Vec3{0, 0, eyeDistance});
    trellis->object().at(0, seen);
    if (!mainBall) return;
    Vec3 place = mainBall->object().position();
    // Set right before the snake is laid, so its path doesn't record a place beyond the limit.
    if (std::fabs(place.x) > sideLimit) mainBall->object().at(place.x = std::copysign(sideLimit, place.x), place.y);
    balls.updateSnake((place + mainBall->velocity() * sinceStep).xy());
}

void GameController::grow() {
    // A tall picture may reach above the fixed offset; the larger of the two keeps new lines out
    // of sight as they appear.
    float top = cameraFollow.height + std::max(Spawner::windowTopOffset, camera.halfHeight * 1.05f + 0.6f);
    while (Spawner::beginLineBottom + spawner->bottom() <= top)
        for (const SpawnItem& s : spawner->nextLine(balls.ballCount())) {
            Object& thing = garden->child().at(s.at.x, s.at.y + Spawner::beginLineBottom);
            spawned.push_back({thing, s.top() + Spawner::beginLineBottom});
            if (s.kind == SpawnItem::Block) thing.add<Block>(*this, s.value);
            if (s.kind == SpawnItem::BallItem) thing.add<BallItem>(*this, s.value);
            if (s.kind == SpawnItem::Bar) thing.add<Bar>(*this, s.height);
        }
}

// --- gains and losses ---

bool GameController::hit(Vec3 block) {
    if (!mainBall || !hits.canHit()) return false;
    hits.hit();
    addScore(1);
    Vec3 at = mainBall->object().position();
    // Hits less than 0.4 seconds apart build a streak, which picks the variant of the sound.
    streak = lastHit.since() < 0.4f ? streak + 1 : 1;
    lastHit.mark();
    sounds().play("pot", {.variant = streak});
    shell.bursts().crumbs(shell.seenAt(at + Vec3{0, 0.4f, 0}).xy(), shell.palette.main, 4);
    // The balls were last laid at a predicted place, so they are brought to the body's real one
    // before the front ball is taken.
    balls.updateSnake(at.xy());
    if (balls.hit(block.xy())) mainBall->object().setPosition(balls.mainBall());
    else gameOver();
    // True even when that was the last ball, so the block still loses its point.
    return true;
}

void GameController::gameOver() {
    shell.bursts().crumbs(shell.seenAt(mainBall->object().position()).xy(), shell.palette.main, 14);
    camera.shake(0.15f);
    sounds().play("fail");
    // Destroyed only after its place was read for the crumbs. Without it fixedUpdate steers
    // nothing and hit refuses.
    mainBall->object().destroy();
    shell.endRun({.reason = "花盆太硬，豆子用完了", .buttons = {onRevive()}, .delay = 0.6f});
}

void GameController::shatter(Vec3 block, Color color) {
    sounds().play("break");
    // Bursts are drawn over the picture, so the place in the world is first turned into the place
    // where it is seen.
    Vec2 at = shell.seenAt(block).xy();
    shell.bursts().crumbs(at, color, 14);
    shell.bursts().spark(at, 110);
    camera.shake(0.08f, 0.2f);
    caterpillar->grin = 1;
}

void GameController::give(int beans, Vec3 from) {
    balls.createBalls(beans);
    // The number of beans picks the variant of the sound.
    sounds().play("collect", {.variant = beans});
    popNumber(from + Vec3{-0.6f, 0.2f, 0}, std::to_string(beans), shell.palette, 84);
    shell.bursts().spark(shell.seenAt(from).xy(), 130);
    caterpillar->grin = 1;
}

}  // namespace Tovani::Game::Eliminate::SS
