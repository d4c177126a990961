/*
 * Runs a round from the first touch to the crash. In awake the track is laid, then the crossings,
 * then the bike, as each needs the one before. While a round is played, update reads the fingers
 * and pedals, extends track and crossings ahead of the bike, and keeps the score. Crashes arrive
 * from the physics through the bike's callback and end the run. The crossing found by ahead is
 * shared by the lesson, the cheering and the warning sign.
 */
#include "games/racing/mb/game_manager.h"

#include "engine/device/stays_lit.h"
#include "engine/input/input.h"
#include "engine/physics/contact.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/kit/fingers.h"
#include "platform/kit/followers.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/swing/swing_scene.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::MB {

using namespace engine;

void GameManager::awake() {
    // The motor gains speed by a fixed amount in each physics step, so another step length would
    // change how the bike pulls away.
    Time::step = 1.0f / 60;
    cam = shell.flatWorld(viewWidth);
    object().add<StaysLit>();
    spareBackdrop();
    track.generate(dice());
    layTrack(0);
    // The box is 3 wide and centred at −7.5, so its right face stands at −6, where drawWayside
    // paints the stones.
    stage().create("Cliff").add<Collider>().box({3, 200}, {Hills::cliff - 1.5f, 0}).friction(0);
    stage().create("Hills").ordered(-50).add<look::Drawing>([this](Painter& p, Rect) { drawWorld(p); });
    // Has to come before placePieces, which fills the entries by index.
    obstacles.resize(pieces);
    placePieces();
    addBike();
    cam->object().add<FollowTarget2D>(player->object(), Vec2{xoff, -yoff});
    addControls();
}

// Makes a further collider from that point to the end of the track; the earlier ones stay as they
// are.
void GameManager::layTrack(size_t from) {
    stage().create("Track").add<Collider>().line({track.points.begin() + from, track.points.end()}).friction(0.8f);
}

void GameManager::addBike() {
    const float slope = track.slopeAt(0);
    // Lifted at right angles to the slope, with 0.02 to spare, so that the wheels do not start
    // inside the ground.
    const Vec2 start = Vec2{0, track.heightAt(0)} + Vec2{0, Bike::standingHeight + 0.02f}.rotated(slope);
    // The underside of the first balloon.
    const Vec2 firstTarget = obstacles[0].crossing.balloon - Vec2{0, Crossing::balloonRadius};
    player = stage().create("Player").at(start).turned(slope).ordered(2).add<Bike>(firstTarget);
    player->crashed = [this](const Contact& contact) { GameOver(contact); };
    player->landed = [this](const Contact& contact) {
        // Only the speed into the ground counts, so rolling along stays silent. A velocity of {10,
        // −4} on level ground gives 4, enough for a thud and a shake of 0.048.
        const float force = std::fabs(dot(contact.velocity, contact.normal));
        if (force < 3 || bumped.since() < 0.2f) return;
        bumped.mark();
        sounds().play("land");
        shell.bursts().dust(contact.point);
        cam->shake(0.012f * force, 0.2f);
    };
}

void GameManager::addControls() {
    Object& over = shell.over();
    const float y = stage().screen().y - stage().bottomInset - 48 - 100;
    // The pedals have empty click handlers, because steer asks on each update whether they are
    // held.
    const auto pedal = [&](float x, float width, look::Kind kind, const char* text, const char* icon) -> auto& {
        auto& button = look::button(over, {x, y}, width, {kind, look::Size::Large, text, icon}, [] {});
        button.minimumTouch = 260;
        return button;
    };
    brake = pedal(218, 340, look::Kind::Plain, "刹车", nullptr);
    throttle = pedal(822, 420, look::Kind::Go, "油门", "ui/fast-forward");

    Object& tutor = over.child("tapToStart").ordered(9);
    const auto& hand = tutor.add<look::Hand>([this] { return lesson(); });
    // The text shows only together with the hand, which sits on the same object.
    tutor.add<look::Drawing>([this, &hand](Painter& p, Rect) {
        if (!hand.showing()) return;
        const char* text = !player->released()             ? "按住油门出发"
                           : player->grappling().holding() ? "荡过去就松手"
                                                           : "按住热气球，荡过石墙";
        const TextStyle style = look::round(50, look::ink);
        // The height of the pedals again, now counted upwards from the middle of the screen. At a
        // height of 1600 with no inset that is −652, and the text goes to −482.
        const float pedals = stage().bottomInset + 148 - stage().screen().y / 2;
        const Vec2 at{0, std::max(-610.0f, pedals + 170) + 6 * look::sway(3.9f)};
        p.roundBox(Rect::centred(at, {measureText(text, style).x + 96, 108}), 54, look::paper);
        p.text(text, at, style);
    });
}

// First the throttle; then, until the player has once come past the second wall, the balloon above each.
look::Gesture GameManager::lesson() const {
    if (!shell.playing()) return {};
    if (!player->released())
        return look::Gesture::hold({(shell.over().world().inverse() * throttle->object().worldPosition()).xy()});
    const Crossing& next = ahead();
    // No hint for a practised player, without a wall, or while the balloon is out of view. Closer
    // than 2 before the wall it is too late to begin, but a finger already on the line keeps its
    // hint.
    if (std::max(shell.user().score, shell.user().best_score) > 9 || next.wallHeight == 0 ||
        next.balloon.x > cam->visible().right() || (!finger && player->place().x > next.wallFoot.x - 2))
        return {};
    return look::Gesture::hold({pointAt(next.balloon)});
}

// Brings the pieces in line with the pool, entry by entry. One whose place is unchanged is kept,
// since a new one would roll the dice again and change a crossing in full view.
void GameManager::placePieces() {
    for (size_t i = 0; i < pieces; ++i) {
        auto& [piece, crossing] = obstacles[i];
        const Vec2 place = pooling.obstacles[i];
        if (piece && piece->position().xy() == place) continue;
        if (piece) piece->destroy();
        crossing = Crossing::at(place.x, track, dice());
        piece = stage().create("Crossing").at(place);
        // GameOver tells the reason of a crash by these tags.
        piece->child().tagged("Balloon").add<Collider>().polygon(crossing.balloonOutline(place)).bounce(0.3f);
        if (crossing.wallHeight > 0)  // rough, so that a bike that sits on top can drive off
            piece->child().tagged("Wall").add<Collider>().polygon(crossing.wallOutline(place)).friction(3);
    }
}

// Finds the smallest way left to a point 2.5 behind the wall's foot. Passed ones count as 1000 and
// more, so they lose to those in front: with the bike at 50, feet at 40 and 70 give 1007.5 and
// 22.5. The list must not be empty.
const Crossing& GameManager::ahead() const {
    const auto way = [this](const Piece& piece) {
        const float left = piece.crossing.wallFoot.x + 2.5f - player->place().x;
        return left < 0 ? 1000 - left : left;
    };
    return std::ranges::min_element(obstacles, {}, way)->crossing;
}

// The finger's release is not heard behind the pause panel.
void GameManager::onPause(bool) {
    finger.reset();
    player->grappling().grapplingOff();
}

void GameManager::update() {
    if (Time::delta > 0) colorManager.advance(Time::delta, dice());
    for (auto& pedal : {throttle, brake}) pedal->object().setActive(shell.playing());
    // Read before the check for playing, because the same key has to resume.
    if (Input::pressed(Key::named("p"))) return shell.playing() ? shell.pause() : shell.resume();
    if (!shell.playing()) return;
    if (Input::pressed(Key::named("r"))) return shell.replay();
    steer();
    // New track is laid while 300 units are still left.
    if (player->place().x > track.points.back().x - 300) {
        const size_t laid = track.points.size();
        track.layOn(dice());
        layTrack(laid - 2);  // the stretches overlap, so that no wheel feels the seam
    }
    if (pooling.follow(player->place())) placePieces();
    rumble();
    count();
}

// The line belongs to the first finger that is not on a button, so that another may stay on the throttle.
void GameManager::steer() {
    Grappling& line = player->grappling();
    player->buttons = {throttle->isPressed(), brake->isPressed()};
    // A finger is taken only when none holds the line, so a second touch cannot move the target.
    if (!finger && (finger = firstFinger(pressedOnPlay))) {
        line.grapplingOn(fingerInWorld(*finger));
        shell.bursts().spark(line.target, 50);
        sounds().play("bite");
    }
    // A press with no finger on the glass comes from a key, which may start the bike as well.
    const bool anyKey = Input::anyPress() && Input::fingers() == 0;
    const bool wanted = finger || throttle->isPressed() || brake->isPressed() || anyKey;
    if (wanted && !player->released()) player->release();
    if (finger && !Input::held(*finger)) {
        finger.reset();
        line.grapplingOff();
    }
}

// The putts come every 0.2 s at a standstill and every 0.12 s from a speed of 14 on, with the
// pitch rising from 0.9 to 1.6.
void GameManager::rumble() {
    const float pace = clamp01(player->velocity().length() / 14);
    if (!player->accelerating() || puffed.since() < 0.2f - 0.08f * pace) return;
    puffed.mark();
    sounds().play("putt", {.pitch = 0.9f + 0.7f * pace});
    if (player->isGrounded()) shell.bursts().dust(player->rearWheel() - Vec2{0.4f, Bike::wheelRadius});
}

void GameManager::count() {
    const Vec2 at = player->place();
    shell.user().score = InGameScore(ScoreType::XPosition, at, shell.user().score);
    const Crossing& next = ahead();
    // The crossing ahead changes once the bike is 2.5 past a wall. With walls at 40 and 70, the
    // first update only notes 40; beyond 42.5 the next is 70, and the jump is cheered. A crossing
    // without a wall sets 0, so passing it stays quiet.
    if (next.wallFoot.x > nextWall) {
        if (nextWall > 0) {
            player->cheer();
            sounds().play("perfect");
            shell.bursts().spark(at, 130);
            shell.shout(at + Vec2{2, 4}, "飞跃！", 84);
        }
        nextWall = next.wallHeight > 0 ? next.wallFoot.x : 0;
    }
}

void GameManager::GameOver(const Contact& contact) {
    // Rider and winch can go on touching things after the crash; contacts outside of play are
    // dropped.
    if (!shell.playing()) return;
    player->throwRider();
    sounds().play("thud");
    sounds().play("fail");
    shell.bursts().crumbs(contact.point, look::paper, 14);
    shell.bursts().dust(contact.point);
    cam->shake(0.25f);
    const char* reason = contact.part.is("Balloon") ? "撞到气球了，早点松手"
                         : contact.part.is("Wall")  ? "撞到石墙了，抓气球荡过去"
                                                    : "翻车了，落地要放平";
    shell.endRun({.reason = reason, .delay = 1.1f});
}

// Paints from back to front; the ground comes after the crossings and covers whatever reaches
// below its edge.
void GameManager::drawWorld(Painter& p) const {
    const Rect seen = cam->visible().grown(0.3f);
    hills.drawDistance(p, seen, colorManager.background);
    hills.drawWayside(p, seen);
    for (const Piece& piece : obstacles) hills.drawCrossing(p, seen, piece.crossing);
    hills.drawGround(p, seen);

    const Vec2 at = player->place(), ground{at.x, track.heightAt(at.x)};
    p.push(ground, track.slopeAt(at.x));
    // The bike's shadow lies along the slope and fades with height, down to nothing at 9 above the
    // ground.
    p.glow({0, -0.15f}, {2.6f, 0.4f}, shell.palette.deep.alpha(0.6f * clamp01(1 - (at.y - ground.y) / 9)));
    p.pop();

    const Crossing& next = ahead();
    // How far the wall is beyond the right edge; the sign shows for the last 12 units and goes
    // when the wall comes into view.
    const float hidden = next.wall().x - seen.right();
    if (next.wallHeight > 0 && hidden > 0 && hidden < 12)
        hills.drawWarning(p, {seen.right() - 2 + 0.12f * look::sway(9), track.heightAt(seen.right()) + 2.2f});
}

}  // namespace Tovani::Game::Racing::MB
