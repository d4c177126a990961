/*
 * Puts a Climb on the screen. Each update passes it the frame time and the finger's x, then
 * carries its speed, camera height, score and events out to the engine, the shell and the effects.
 * The last kick is kept in `landing` and `landed`, from which the drawing takes the dip of the
 * cake and the squash of the chick. Drawing changes none of the rules' state.
 */
#include "games/boring/fr/game_manager.h"

#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "platform/kit/fingers.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::FR {

using namespace engine;

void GameManager::awake() {
    shell.flatWorld(6).object().at(0, climb.cameraY, -10);
    spareBackdrop();
    addStartPrompt(shell, "点小鸡起跳，左右滑动", [this] {
        return climb.start ? look::Gesture{} : look::Gesture::tap(shell.seenAt(climb.ball + Vec2{0.2f, -0.2f}).xy());
    });
    shell.over().child("Steering").add<look::Hand>([this] {
        // Only a player without a best score sees this, after the start, below 7 points and while
        // no finger is down.
        const bool lost =
            shell.playing() && climb.start && shell.user().best_score == 0 && climb.score < 7 && !Input::held();
        return lost ? look::Gesture::drag({{0, -480}, {260, -480}, {-260, -480}}, 0.5f) : look::Gesture{};
    });
}

void GameManager::startRun() {
    // A climb's speed starts at 1 and only grows, so 0 matches none and the scale follows the
    // climb from the first frame.
    speedAtPause = 0;
    climb = Climb(dice(), Camera::main()->visible().h / 2);
    if (imageTransparency > 0) climb.cameraY = 0.75f;
    pointerX = trailingX = 0;
    trail.clear();
}

void GameManager::update() {
    if (!shell.playing()) return;
    // Counts frames, not seconds: about twenty of them pass before the climb first advances.
    // Nothing sets it back, so later runs begin at once.
    if (imageTransparency < 1) {
        imageTransparency += 0.05f;
        return;
    }
    if (heldOnPlay()) {
        const Vec2 finger = fingerInWorld();
        if (Input::pressed()) climb.press(finger);
        // Stays as it was when the finger lifts, so the ball keeps to the last x.
        pointerX = finger.x;
    }
    climb.advance(Time::delta, pointerX);
    // The equality is exact because the pause copied this very value. Paused at 1.5, the game goes
    // on at 1 until a new platform makes it 1.51.
    Time::scale = climb.time == speedAtPause ? 1 : climb.time;
    Camera::main()->object().at(0, climb.cameraY, -10);
    trailingX = mix(trailingX, climb.ball.x, 0.2f);
    trail.follow(Vec2{climb.ball.x, climb.shownHeight()});
    shell.user().score = climb.score;
    for (const Event& event : climb.takeEvents()) {
        // Nothing is lost by leaving here: the fall is the last event, since a climb that is over
        // takes no more steps.
        if (event.kind == Event::fell) return GameOver(event.at);
        if (event.platformHeight > landing.platformHeight) shell.bursts().spark(event.at + Vec2{0, 0.4f}, 130);
        landing = event;
        landed.mark();
        shell.bursts().dust(event.at);
        shell.bursts().crumbs(event.at, white, 5);
        // Platforms lie 3 apart, so the five variants take turns: height 18 gives 6, then variant
        // 1.
        sounds().play("icing", {.variant = static_cast<int>(event.platformHeight / 3) % 5});
    }
}

void GameManager::GameOver(Vec2 at) {
    Time::scale = 1;
    shell.bursts().crumbs(at + Vec2{0, 0.3f}, look::paper);
    Camera::main()->shake(0.06f);
    sounds().play("fail");
    shell.endRun({.reason = "没踩到蛋糕", .delay = 0.6f});
}

void GameManager::drawCake(Painter& p, const Platform& platform) const {
    // Indexed by Platform::Kind, so the order must follow that enum; the start platform shares the
    // wide picture.
    constexpr const char* cakes[]{"cake-wide", "cake-narrow", "cake-winged", "cake-wide"};
    const float half = platform.halfWidth();
    // The event copied its height from the platform, so comparing floats for equality finds just
    // the cake last landed on.
    const float dip = platform.at.y == landing.platformHeight ? 0.16f * landed.recoil(0.45f, 24) : 0;
    // Platforms move in whole steps; the unspent part of a step is added here to keep the slide
    // smooth. With 0.01 s left over, half of 0.05 is added.
    p.push(platform.at + Vec2{platform.slide() * climb.stepShare(), platformTop - dip}, 0, {1 + dip * 0.7f, 1 - dip});
    p.glow({-0.1f, -0.75f}, {half + 0.6f, 0.75f}, shell.palette.deep.alpha(0.3f));
    if (platform.kind == Platform::platform3)
        for (float side : {-1.0f, 1.0f}) {
            p.push({side * half, -0.5f}, side * (15 + 22 * look::sway(14)), {side, 1});
            // Counts down so that the long white feather comes last and lies over the shorter,
            // sandier ones.
            for (int i = 2; i >= 0; --i)
                p.line({}, Vec2{0.5f - 0.09f * i, 0}.rotated(-24.0f * i), 0.2f, mix(white, look::sand, 0.4f * i));
            p.pop();
        }
    p.picture(cakes[platform.kind], Vec2{0, -0.52f}, 1.26f);
    p.pop();
}

void GameManager::drawChick(Painter& p) const {
    if (climb.start && !climb.over)
        for (int i = 2; i < 8; ++i) p.circle(trail.at(i / 7.0f).xy(), 0.17f - 0.017f * i, white.alpha(0.9f - 0.1f * i));
    const float wobble = landed.left(0.5f), flat = 0.2f * landed.recoil(0.5f, 20) + 0.015f * look::sway(4);
    // The trailing x lags behind the ball, so the chick leans while it moves: a lag of 0.4 gives
    // 10 degrees, and 0.8 or more the full 20.
    const float lean = std::clamp((trailingX - climb.ball.x) * 25, -20.0f, 20.0f) + 10 * wobble * look::sway(26);
    const float size = ease::outBack(clamp01(imageTransparency));
    p.push({climb.ball.x, climb.shownHeight() - ballRadius}, lean, Vec2{1 + flat, 1 - flat} * size);
    p.glow({0, 0.7f}, {1.1f, 1.1f}, shell.palette.deep.alpha(0.28f));
    p.picture("hatching-chick", Vec2{0, 0.65f}, 1.52f);
    p.pop();
}

void GameManager::draw(Painter& p) {
    const Rect seen = Camera::main()->visible();
    const auto [screen, unit] = pushScreenUnits(p, seen);
    // The camera height is in world units, and dividing by `unit` turns it into the valley's
    // screen units.
    valley.draw(p, screen.grown(14), std::max(0.0f, climb.cameraY) / unit, shell.palette);
    p.pop();
    for (const Platform& platform : climb.platforms) {
        // Cakes fade in over the 0.7 world units below this line and are skipped above it.
        const float belowHud = seen.top() - (look::Hud::topInset() + 100) * unit - platform.at.y;
        if (belowHud < 0) continue;
        p.pushAlpha(clamp01(belowHud / 0.7f));
        drawCake(p, platform);
        p.popAlpha();
    }
    if (imageTransparency > 0) drawChick(p);
}

}  // namespace Tovani::Game::Boring::FR
