/*
 * Turns finger angles into the ball's place on its orbit and shows what the course makes of it.
 * Each update steers, advances the course, eases the shown angle, moves trail and camera, and then
 * hands a contact to show, which scores it or ends the run. drawMeshes draws the arena, hoops and
 * ball from the same state, while the joystick and sparkles are drawn in the layer above. A first
 * run holds gameStarted back until steer gets its first angle.
 */
#include "games/casual/colordash/game_manager.h"

#include "engine/core/concat.h"
#include "engine/draw/mesh_builder.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::ColorDash {

using namespace engine;

namespace {

constexpr float ballRadius = 0.34f, behind = 10;
constexpr float joystickUnit = 380, joystickRadius = 160;  // screen units; its reach is well beyond what is drawn
constexpr float shakeDuration = 0.5f, shakeMagnitude = 0.1f;

/// The point of a plain pass: dark on a puff of smoke, which rises and fades.
void smoke(Object& parent, Vec2 at) {
    Object& puff = parent.child("Smoke").at(at);
    puff.add<look::Drawing>([](Painter& p, Rect) {
        for (int i = 0; i < 7; ++i) p.circle(Vec2{42, 0}.rotated(360.0f / 7 * i) * Vec2{1.2f, 0.7f}, 40, look::paper);
        p.text("+1", {}, look::round(72, look::ink));
    });
    look::pop(puff);
    puff.moveBy({0, 80, 0}, 0.7f);
    // The fade ends at 0.55 + 0.15 = 0.7 s, just as the rise does, and only then is the puff
    // destroyed.
    puff.fadeTo(0, 0.15f).delay(0.55f).then([&puff] { puff.destroy(); });
}

}  // namespace

GameManager::GameManager() : camera(shell.deepWorld({0, 0, -behind}, 0)) {
    const Color tent = BGRandomizer();
    camera.top = mix(tent, shell.palette.deep, 0.35f);
    camera.middle = mix(tent, shell.palette.deep, 0.75f);
    camera.bottom = mix(tent, shell.palette.deep, 0.6f);
    camera.fogStart = 34, camera.fogEnd = 110, camera.fogMost = 0.9f;
    shell.hud().misty = true;  // the bunting passes behind the score
    shell.sky().child("Tent").add<look::Drawing>([tent](Painter& p, Rect) { drawTent(p, tent); });

    // Counted from the middle of the screen: 1920 high without an inset gives -700, while 2400
    // would give -940 and is held at -800.
    joystick = {0, std::max(-800.0f, stage().bottomInset + 260 - stage().screen().y / 2)};
    shell.over().child("Joystick").add<look::Drawing>([this](Painter& p, Rect) {
        drawJoystick(p);
        drawPerfectParticle(p);
    });
    tiger = shell.over().child("Tiger").add<look::Friend>("tiger-face", 124);
    addFirstRunHand(shell, shell.over(), [this] { return wayToOwnColor(); });
}

look::Gesture GameManager::wayToOwnColor() const {
    constexpr int steps = 9;
    // The shorter way round: from 10 to 350 is -20, not 340.
    const float way = std::remainder(course.ownColorAhead() - course.degrees, 360.0f);
    if (!waiting && std::fabs(way) < Hurdle::perfectReach) return {};
    std::vector<Vec2> round;
    // Ten points along the ring keep the hand on the arc; the two ends alone would cut across it.
    for (int i = 0; i <= steps; ++i) round.push_back(onJoystick(course.degrees + way * static_cast<float>(i) / steps));
    return look::Gesture::drag(round, 0.12f);
}

void GameManager::startRun() {
    // A course that hasn't moved yet is still fresh and is used as it is.
    if (course.z > 0) course = Course(dice().next());
    waiting = isFirstRun(shell);
    course.gameStarted = !waiting;
    shell.user().set("star_score", course.star_score);
    shell.user().set("perfect_score", course.perfect_score);
}

look::Readings GameManager::readings() const {
    return {.counters = {{"star", static_cast<double>(course.star_score)},
                         {.icon = "high-voltage", .text = look::grouped(course.speed, 1)}}};
}

std::vector<look::Panel::Choice> GameManager::ways() {
    return {{"ui/vibration", "手感", [this] { switches.open(shell); }}};
}

Vec2 GameManager::onJoystick(float degrees) const { return joystick + Vec2{joystickRadius, 0}.rotated(degrees); }

void GameManager::steer() {
    if (!shell.playing()) return;
    for (int finger = 0; finger < Input::maxFingers; ++finger) {
        if (!Input::held(finger) && !Input::pressed(finger)) continue;
        // The first finger that yields an angle steers, and later ones are ignored in this frame.
        if (auto degrees = lookforangle((Input::position(finger) - stage().screen() / 2 - joystick) / joystickUnit)) {
            course.degrees = *degrees;
            if (std::exchange(waiting, false)) course.gameStarted = true;
            return;
        }
    }
}

void GameManager::update() {
    if (Time::delta <= 0) return;
    steer();
    const auto contact = course.advance(Time::delta);
    // Half the remaining way each frame, by the shorter side, so 350 to 10 passes 360; on a
    // contact it jumps there at once, to be seen where the hit was judged.
    shownDegrees += std::remainder(course.degrees - shownDegrees, 360.0f) * (contact ? 1 : 0.5f);
    trail.follow(ball());
    // The camera goes first, as show and the tiger both ask seenAt where the ball appears.
    CameraFollow();
    if (contact) show(*contact);
    tiger->object().at(shell.seenAt(ball()).xy() + Vec2{0, 36});
}

void GameManager::CameraFollow() {
    if (course.gameover && met.since() < shakeDuration) {
        // Full strength for three quarters of the 0.5 s, then down to nothing: at 0.4375 s the
        // share is 0.875 and the damper 0.5. Offsets add up from frame to frame until they are
        // reset.
        const float damper = 1 - clamp01(4 * met.share(shakeDuration) - 3);
        shakenBy += Vec2{dice().range(-1.0f, 1.0f), dice().range(-1.0f, 1.0f)} * (shakeMagnitude * damper);
    } else {
        shakenBy = {};
    }
    camera.object().at({shakenBy, course.z - behind});
}

void GameManager::show(const Course::Contact& contact) {
    last = contact;
    met.mark();
    const bool perfect = contact.kind == Course::Contact::Perfect;
    perfectsInARow = perfect ? perfectsInARow + 1 : 0;
    const Color touched = colors[contact.hurdle.typeofhurdle(contact.hurdle.partAt(course.degrees))];
    // A crash leaves before the scores are passed on; the streak is already back at 0, so no hoop
    // stays lit.
    if (contact.kind == Course::Contact::Crash) return gameOver(touched);

    GameUser& user = shell.user();
    user.score = course.score;
    user.set("star_score", course.star_score);
    user.set("perfect_score", course.perfect_score);
    const Vec2 at = shell.seenAt(ball()).xy();
    shell.bursts().crumbs(at, touched, 12);
    switches.play("impact");
    switches.Vibrate(perfect ? 30 : 10);
    tiger->hop();
    // Beside the next hoop, which must be read at once.
    const Vec2 beside{at.x * 0.6f, at.y < 0 ? -250.0f : 250.0f};
    if (!perfect) return smoke(shell.over(), beside);
    look::shoutOut(shell.over(), beside, concat("完美 +", contact.shown), shell.palette);
    switches.play("ring", perfectsInARow);
    shell.bursts().spark(at, 130);
}

void GameManager::gameOver(Color touched) {
    for (Color color : {touched, colors[course.type]}) shell.bursts().crumbs(shell.seenAt(ball()).xy(), color, 14);
    switches.play("fail");
    tiger->droop();
    shell.endRun({.reason = "撞到别的颜色了", .facts = {{"star", "完美", concat(course.star_score)}}, .delay = 0.2f});
}

void GameManager::drawMeshes(Renderer& renderer) {
    static const Mesh sphere = build::sphere(ballRadius, 24);
    // Frees last frame's materials, so it has to precede each keep and draw below.
    hoops.beginFrame();
    drawArena(renderer, course.z);
    for (size_t i = 0; i < std::min<size_t>(3, course.hurdlesGenerated.size()); ++i) {
        const bool lit = i == 0 && perfectsInARow > 0;
        hoops.draw(renderer, course.hurdlesGenerated[i],
                   {.light = lit ? 0.8f + 0.2f * look::sway(12) : 0, .markers = i == 0});
    }
    const Color color = colors[course.type];
    renderer.mesh(sphere, {.origin = ball()},
                  hoops.keep({.color = color, .gloss = 0.55f, .glow = mix(black, color, 0.2f)}));
    if (const float left = met.left(0.35f); last && left > 0) {
        Hurdle fading = last->hurdle;
        // With a hurdle at 100 and the ball at 104 it is drawn at 102.8, while its alpha falls
        // with the square of the time left.
        fading.z = mix(fading.z, course.z, 0.7f);  // it lingers round the ball
        hoops.draw(renderer, fading, {.light = perfectsInARow > 0 ? 1.0f : 0, .alpha = 0.75f * left * left});
    }
    if (!course.gameStarted) return;
    // Seven ghosts, from 0.125 to 0.875 back: the scale falls from about 0.77 to 0.28, the alpha
    // from 0.44 to 0.06.
    for (float back = 0.125f; back < 1; back += 0.125f)
        renderer.mesh(sphere, Affine::of(trail.at(back), {}, Vec3{1, 1, 1} * (0.85f - 0.65f * back)),
                      hoops.keep({.color = color.alpha(0.5f * (1 - back)), .unlit = true}));
}

void GameManager::drawJoystick(Painter& p) const {
    if (!course.gameStarted && !waiting) return;
    const Color color = colors[course.type];
    p.ring(joystick, joystickRadius, 92, shell.palette.deep.alpha(0.8f));
    p.ring(joystick, joystickRadius, 14, color);
    const Vec2 knob = onJoystick(shownDegrees);
    p.circle(knob - Vec2{0, 8}, 56, look::shaded(color));
    p.circle(knob, 56, Paint::radial(knob + Vec2{18, 26}, 90, look::lit(color), color));
    p.picture("paw-prints", knob, 62);
}

void GameManager::drawPerfectParticle(Painter& p) const {
    if (perfectsInARow == 0) return;
    for (int i = 0; i < 6; ++i) {
        // The ring of sparkles turns with distance, not time: 10 degrees a unit, a full round in
        // 36.
        const Vec2 way = Vec2{112, 0}.rotated(60.0f * static_cast<float>(i) + course.z * 10);
        p.sparkle(shell.seenAt(ball()).xy() + way, 22 + 8 * look::sway(9, i), look::lit(colors[course.type]));
    }
}

}  // namespace Tovani::Game::Casual::ColorDash
