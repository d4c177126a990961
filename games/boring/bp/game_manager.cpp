/*
 * Runs the breathing bubble game: waves of physical pieces fall towards a bubble, and the player
 * shoves them aside with an umbrella. GameManager advances the clocks, counts a point a second,
 * drops waves and ends the run when a piece's edge enters the bubble. Gravity passes through the
 * settings: startRun resets it, dropWave raises it, and an Obstacle reads it when it starts.
 */
#include "games/boring/bp/game_manager.h"

#include "engine/core/random.h"
#include "engine/data/settings.h"
#include "engine/scene/ease.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/boring/bp/terraces.h"
#include "platform/kit/fingers.h"
#include "platform/kit/geometry.h"
#include "platform/kit/scenery/daylight.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Boring::BP {

using namespace engine;

namespace {

constexpr float firstGravity = 0.1f;
float storedGravity() { return settings().getFloat("gravity", firstGravity); }

}  // namespace

void Obstacle::awake() {
    body = object().add<Body>();
    // The shapes match those measured in distanceTo and drawn by drawPiece, so a visible touch is
    // also a physical one.
    if (piece.kind == Piece::hail) body->circle(piece.size().x / 2).bounce(0.05f);
    else body->box(piece.size());
    body->mass(piece.kind == Piece::twig ? 2 : 1);
}

// Read once here, so pieces already falling keep their gravity when a later wave raises it.
void Obstacle::start() { body->gravity(storedGravity()); }

void Obstacle::update() {
    constexpr float fastest = 14;  // a flick of the finger would send it off unseen
    if (body->velocity().length() > fastest) body->velocity(body->velocity().normalized() * fastest);
    const Vec2 at = object().position().xy();
    // The upper limit must clear the highest starting row: waves start at y = 8 and reach 8 + 3 *
    // 0.635 = 9.9.
    if (std::fabs(at.x) > fieldWidth / 2 + 1 || at.y < -9 || at.y > 14) object().destroy();
}

float Obstacle::distanceTo(Vec2 place) const {
    // Turns the offset into the piece's own frame, where a tilted box can be measured as an
    // upright one. Inside a hailstone the result is negative.
    const Vec2 off = (place - object().position().xy()).rotated(-object().angle());
    if (piece.kind == Piece::hail) return off.length() - piece.size().x / 2;
    return distanceToBox(off, Rect::centred({}, piece.size()));
}

void Obstacle::draw(Painter& p) { drawPiece(p, palette, piece, object().angle()); }

void PlayerMovement::awake() {
    body = object().add<Body>(Body::Kinematic);
    body->circle(protectorRadius).friction(0.1f);
    place();
}

void PlayerMovement::place() {
    // Pointer and object move together; an old pointer would make fixedUpdate drag the umbrella
    // away again.
    pointer = protectorPlace;
    moved = false;
    object().at(pointer);
}

void PlayerMovement::update() {
    if (!shell.playing()) return;
    // With no finger down the pointer keeps its last place, and the umbrella goes on towards it.
    if (const auto finger = firstFinger(heldOnPlay)) {
        pointer = fingerInWorld(*finger);
        moved = true;
        return;
    }
}

// A gap of 1 shrinks to 0.8, then 0.64, so the umbrella starts fast and eases in.
void PlayerMovement::fixedUpdate() { body->stepTo(mix(object().position().xy(), pointer, 0.2f)); }

void PlayerMovement::onContact(const Contact& contact) {
    // Contacts slower than 1 or within 0.05 seconds of the last counted one are ignored, so a
    // piece that merely rests on the umbrella does not build a chain.
    if (struck.since() < 0.05f || contact.velocity.length() < 1) return;
    // Hits less than half a second apart extend the chain. Sparks come at 1, 4, 7 and so on, the
    // shout once at 5.
    chain = struck.since() < 0.5f ? chain + 1 : 1;
    struck.mark();
    sounds().play("shove", {.variant = chain});
    if (chain % 3 == 1) shell.bursts().spark(contact.point, 50);
    if (chain == 5) shell.shout(contact.point, "漂亮！", 84);
}

void PlayerMovement::draw(Painter& p) {
    p.push({}, 0, Vec2{1, 1} * (1 + 0.12f * struck.left(0.18f)));
    drawProtector(p, shell.palette, -70 * object().position().x + 25 * static_cast<float>(Time::sinceSceneLoad));
    p.pop();
}

void GameManager::awake() {
    // PlayerMovement covers a fixed share of the gap per physics step, so this length also sets
    // how fast the umbrella follows.
    Time::step = 1.0f / 60;
    shell.flatWorld(fieldWidth);
    spawn.timer = 4;  // the storm gathers behind the start panel, so the first wave falls with the first run
    stage().create("Terraces").ordered(-90).add<look::Drawing>([this](Painter& p, Rect) {
        p.pushTint(daylight(sheltered / 12));
        drawTerraces(p, shell.palette, thunder.left(0.7f));
        p.popTint();
    });
    // Order 4 lies above pieces (2) and umbrella (3), so what falls from the top passes behind the
    // cloud.
    stage().create("StormFront").ordered(4).add<look::Drawing>([this](Painter& p, Rect) {
        p.pushTint(daylight(sheltered / 12).alpha(0.7f));
        drawStormFront(p, shell.palette, thunder.left(0.7f));
        p.popTint();
    });
    seedling =
        stage().create("Seedling").at(bubblePlace - Vec2{0, 0.88f}).ordered(-1).add<look::Friend>("seedling", 1.6f);
    Object& protector = stage().create("Protector").ordered(3);
    protector.add<look::Trailing>(protectorRadius * 1.5f, white.alpha(0.4f), 0.14f);
    player = protector.add<PlayerMovement>(shell);
    shell.over().child("Start prompt").ordered(9).add<look::Drawing>([this](Painter& p, Rect) {
        if (shell.playing() && !player->moved && shell.user().best_score <= 12) drawInvitation(p);
    });
}

// One shove from over the bubble outwards. While the storm waits for it, umbrella and hailstone show what it does.
void GameManager::drawInvitation(Painter& p) const {
    drawPromptLine(p, "拖动小伞，推开冰雹", stage().screen().y / 2 - stage().bottomInset - 560);
    const auto seen = [this](Vec2 at) { return shell.seenAt(at).xy(); };
    const auto hand = look::Gesture::drag({seen(protectorPlace), seen(shove.places[1])}, shove.seconds);
    const auto age = static_cast<float>(Time::sinceSceneLoad), struck = shove.down(age) - 0.3f;
    if (waits()) {
        // This layer is drawn in screen units, so the piece needs the scale of screen width to
        // field width.
        const float unit = stage().screen().x / fieldWidth;
        // struck is negative before the blow: at -0.3 the stone is at y = 2.6, at 0 it meets the
        // umbrella at (0.8, 0.2), and after 0.25 seconds it has flown to (2.8, 0.95).
        p.push(seen(Vec2{0.8f, 0.2f} + (struck < 0 ? Vec2{0, -8} : Vec2{8, 3}) * struck), 0, {unit, unit});
        drawPiece(p, shell.palette, {}, 0);
        p.pop();
    }
    look::drawGesture(p, hand, age);
}

void GameManager::sweep() {
    for (Obstacle* obstacle : stage().all<Obstacle>()) obstacle->object().destroy();
}

void GameManager::startRun() {
    sweep();
    // The setting outlives a run; without this the next one would begin with the gravity the last
    // had reached.
    settings().setFloat("gravity", firstGravity);
    player->object().setActive(true);
    player->place();
    seedling->cheerUp();
    // draw hides the bubble once its burst is over, so the mark has to go before a new run.
    burst.clear();
    sheltered = 0;
}

void GameManager::dropWave(int wave) {
    for (const Piece& piece : obstacles(wave, bubblePlace.y))
        stage().create("Obstacle").tagged("obstacle").at(piece.at).ordered(2).add<Obstacle>(shell.palette, piece);
    settings().setFloat("gravity", storedGravity() + 0.01f);
    thunder.mark();
    sounds().play("rumble");
}

void GameManager::update() {
    if (!shell.playing()) return;
    // Until the first touch the clocks stand still and the umbrella acts out the shove. The finger
    // sets moved, which ends the wait.
    if (waits()) {
        const float done = clamp01(shove.down(static_cast<float>(Time::sinceSceneLoad)) / shove.seconds);
        player->pointer = mix(protectorPlace, shove.places[1], ease::inOutQuad(done));
        return;
    }
    sheltered += Time::delta;
    const auto due = spawn.advance(Time::delta);
    // The score rises only when a point is due, as the right side is skipped otherwise.
    if (due.point && ++shell.user().score % 10 == 0) {
        seedling->hop();
        shell.bursts().spark(bubblePlace, 150);
        sounds().play("pass");
    }
    if (due.wave) dropWave(dice().range(1, waveCount + 1));
    alarm = 0;
    for (const Obstacle* obstacle : stage().all<Obstacle>()) {
        const float gap = obstacle->distanceTo(bubblePlace) - guardRadius();
        // Returns at once, because OnGameOver sweeps away the pieces this loop is walking through.
        if (gap < 0) return OnGameOver(*obstacle);
        // A gap of 1.5 or more gives no alarm, 0.75 gives 0.5, and touching gives 1; the nearest
        // piece wins.
        alarm = std::max(alarm, 1 - gap / 1.5f);
    }
}

void GameManager::OnGameOver(const Obstacle& hit) {
    // Indexed by Piece::Kind, so the order must stay hail, clod, twig.
    constexpr const char* names[]{"冰雹", "土块", "树枝"};
    const std::string reason = concat(names[hit.piece.kind], "砸破了泡泡");
    shell.bursts().crumbs(hit.object().position().xy(), shell.palette.pop);
    shell.bursts().crumbs(bubblePlace, white, 18);
    // Comes after the last use of hit, which is itself one of the pieces swept away.
    sweep();
    burst.mark();
    player->object().setActive(false);
    seedling->droop();
    Camera::main()->shake(0.07f);
    sounds().play("gameEnd");
    shell.endRun({.reason = reason, .delay = 0.9f});
}

void GameManager::draw(Painter& p) {
    // The bursting bubble swells to twice its radius while it fades, then is no longer drawn.
    const float gone = burst.marked() ? burst.share(0.25f) : 0;
    if (gone == 1) return;
    p.push(bubblePlace);
    p.pushAlpha(1 - gone);
    drawBubble(p, shell.palette, guardRadius() * (1 + gone), alarm);
    p.popAlpha();
    p.pop();
}

}  // namespace Tovani::Game::Boring::BP
