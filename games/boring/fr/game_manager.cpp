#include "games/boring/fr/game_manager.h"

#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::FR {

using namespace engine;

void GameManager::awake() {
    shell.flatWorld(6).object().at(0, climb.cameraY, -10);
    addStartPrompt(shell, "点小鸡起跳，左右滑动", [this] {
        return climb.start ? look::Gesture{} : look::Gesture::tap(shell.seenAt(climb.ball + Vec2{0.2f, -0.2f}).xy());
    });
    shell.over().child("Steering").add<look::Hand>([this] {
        const bool lost =
            shell.playing() && climb.start && shell.user().best_score == 0 && climb.score < 7 && !Input::held();
        return lost ? look::Gesture::drag({{0, -480}, {260, -480}, {-260, -480}}, 0.5f) : look::Gesture{};
    });
}

void GameManager::startRun() {
    climb = Climb(dice(), Camera::main()->visible().h / 2);
    if (imageTransparency > 0) climb.cameraY = 0.75f;
    pointerX = trailingX = 0;
    trail.clear();
}

void GameManager::update() {
    if (!shell.playing()) return;
    if (imageTransparency < 1) {
        imageTransparency += 0.05f;
        return;
    }
    if ((Input::held() || Input::pressed()) && !Input::overControl()) {
        const Vec2 finger = Camera::main()->toWorld(Input::position()).xy();
        if (Input::pressed()) climb.press(finger);
        pointerX = finger.x;
    }
    climb.advance(Time::delta, pointerX);
    Time::scale = climb.time;
    Camera::main()->object().at(0, climb.cameraY, -10);
    trailingX = mix(trailingX, climb.ball.x, 0.2f);
    trail.follow(Vec2{climb.ball.x, climb.shownHeight()});
    shell.user().score = climb.score;
    for (const Event& event : climb.takeEvents()) {
        if (event.kind == Event::fell) return GameOver(event.at);
        if (event.platformHeight > landing.platformHeight) shell.bursts().spark(event.at + Vec2{0, 0.4f}, 130);
        landing = event;
        landed.mark();
        shell.bursts().dust(event.at);
        shell.bursts().crumbs(event.at, white, 5);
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

// What drifts by once the hills are left behind.
void GameManager::drawHeights(Painter& p, Rect seen) const {
    constexpr const char* things[]{"balloon", "dove", "kite", "rainbow", "parachute"};
    const Color deeper = shell.palette.main.alpha(smoothstep(3, 30, climb.cameraY));
    if (deeper.a > 0) p.rect(seen.grown(0.1f), Paint::vertical(seen, deeper.alpha(0.2f), deeper.alpha(0.55f)));
    const float far = climb.cameraY * 0.55f;
    for (int i = std::max(2, static_cast<int>((seen.y - far) / 3.4f)); 3.4f * i + far < seen.top() + 1; ++i) {
        const float side = i % 2 ? 1 : -1, y = 3.4f * i + far;
        look::drawCloud(p, {side * (1.5f + look::scatter(i, 1.2f)), y - 0.3f}, 2.4f, white.alpha(0.3f));
        p.picture(things[i % 5], Vec2{-side * (1.2f + look::scatter(i, 1.2f, 1)), y + 0.1f * look::sway(1.2f, i)}, 0.8f,
                  white.alpha(0.6f), 6 * look::sway(0.9f, i));
    }
}

void GameManager::drawCake(Painter& p, const Platform& platform) const {
    const look::Palette& c = shell.palette;
    const bool slides = platform.kind == Platform::platform3;
    const Color sponge = slides                                 ? look::sun
                         : platform.kind == Platform::platform2 ? mix(c.pop, look::berry, 0.6f)
                                                                : c.pop;
    const float half = platform.halfWidth();
    const float hit = platform.at.y == landing.platformHeight ? landed.left(0.45f) : 0;
    const float dip = 0.16f * hit * std::cos(landed.since() * 24);
    p.push(platform.at + Vec2{platform.slide() * climb.stepShare(), platformTop - dip}, 0, {1 + dip * 0.7f, 1 - dip});
    if (slides)
        for (float side : {-1.0f, 1.0f}) {
            p.push({side * (half - 0.1f), -0.3f}, side * (15 + 22 * look::sway(14)));
            p.ellipse({side * 0.24f, 0}, {0.3f, 0.13f}, white);
            p.pop();
        }
    const Vec2 body[]{{-half + 0.02f, -0.06f}, {-half + 0.13f, -0.68f}, {half - 0.13f, -0.68f}, {half - 0.02f, -0.06f}};
    p.fill(Path::rounded(body, 0.16f),
           Paint::linear({half * 0.5f, 0.1f}, look::lit(sponge), {0, -0.9f}, mix(sponge, look::shaded(sponge), 0.6f)));
    p.rect({-half + 0.09f, -0.49f, 2 * half - 0.18f, 0.08f}, look::paper.alpha(0.85f));
    p.roundBox({-half, -0.2f, 2 * half, 0.22f}, 0.11f, white);
    const int drips = static_cast<int>(half * 7);
    for (int i = 0; i < drips; ++i) {
        const float radius = half / drips, x = -half + radius * (2 * i + 1);
        p.line({x, -0.13f}, {x, -0.15f - (0.07f + 0.14f * hit) * (i % 2)}, 2 * radius, white);
        p.circle({x, -0.07f - 0.04f * (i % 2)}, 0.028f, i % 2 ? c.main : sponge);
    }
    p.pop();
}

void GameManager::drawChick(Painter& p) const {
    if (climb.start && !climb.over)
        for (int i = 2; i < 8; ++i) p.circle(trail.at(i / 7.0f).xy(), 0.17f - 0.017f * i, white.alpha(0.9f - 0.1f * i));
    const float wobble = landed.left(0.5f),
                flat = 0.2f * wobble * std::cos(landed.since() * 20) + 0.015f * look::sway(4);
    const float lean = std::clamp((trailingX - climb.ball.x) * 25, -20.0f, 20.0f) + 10 * wobble * look::sway(26);
    const float size = ease::outBack(clamp01(imageTransparency));
    p.push({climb.ball.x, climb.shownHeight() - ballRadius}, lean, Vec2{1 + flat, 1 - flat} * size);
    p.picture("hatching-chick", Vec2{0, 0.55f}, 1.3f);
    p.pop();
}

void GameManager::draw(Painter& p) {
    const Rect seen = Camera::main()->visible();
    drawHeights(p, seen);
    for (const Platform& platform : climb.platforms) {
        const float belowHud = seen.top() - (look::Hud::topInset() + 100) * seen.w / 1080 - platform.at.y;
        if (belowHud < 0) continue;
        p.pushAlpha(clamp01(belowHud / 0.7f));
        drawCake(p, platform);
        p.popAlpha();
    }
    if (imageTransparency > 0) drawChick(p);
}

}  // namespace Tovani::Game::Boring::FR
