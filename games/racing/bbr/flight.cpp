/*
 * Puts a run on the screen. Every update hands a tap to the rules, advances them by the frame's
 * time and turns what they report into sounds, bursts, words and shakes. Drawing changes no play:
 * it reads the rules for places, and the ages of the stamps for whatever flares or fades.
 */
#include "games/racing/bbr/flight.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/racing/bbr/night.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/splash.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/aim_dots.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::BBR {

using namespace engine;

// The screen is scaled to 13.5 units across and its height follows: 1080 by 1920 gives a view 24
// high.
Flight::Flight() : rules(stage().screen() * (viewWidth / stage().screen().x), dice().next()) {}

void Flight::awake() {
    camera = shell.flatWorld(viewWidth);
    camera->object().at({rules.camera.at, -10});
    spareBackdrop();
    // This copy must exist before the first update, which compares bases to see whether a band has
    // gone.
    lowest = rules.course.groups.front();
    addStartPrompt(shell, "点一下，朝火箭指的方向冲",
                   [this] { return rules.player.isWaiting ? look::Gesture::tap({260, -420}) : look::Gesture{}; });
}

void Flight::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    SplashScreen::onto(panel, {.seconds = 1.5f, .pieces = {"tin-star", "high-voltage", "tin-star", "crescent-moon"}});
}

// The rules stay idle for another 0.2 s and refuse taps, so a tap in that time doesn't launch the
// rocket.
void Flight::startRun() {
    began.mark();
    after(0.2f, [this] { rules.state = GameState::playing; });
}

void Flight::update() {
    // The tap goes in before the advance, so its thrust already moves the rocket in this frame.
    if (shell.playing() && anyTap() && rules.tap()) bang();
    show(rules.advance(Time::delta));
    camera->object().at({rules.camera.at, -10});
    smoke.follow(rules.player.at - rules.player.heading() * 0.7f);
    // The advance may have dropped the lowest band. By then it is gone from the course, so last
    // frame's copy is what fades out.
    if (rules.course.groups.front().base != lowest.base) retired = lowest, shifted.mark();
    lowest = rules.course.groups.front();
}

// Bangs that follow each other closely rise in pitch, and the third is cheered.
void Flight::bang() {
    // Marked by the first bang alone, or the starting cloud would be blown away again with each
    // tap.
    if (!launched.marked()) launched.mark();
    // The age is read before the new mark resets it. Taps at 0, 0.5 and 0.9 s count 1, 2, 3; a gap
    // of 0.6 s or more begins again at 1.
    bangs = fired.since() < 0.6f ? bangs + 1 : 1;
    fired.mark();
    sounds().play("bang", {.variant = bangs});
    const Vec2 tail = rules.player.at - rules.player.heading();
    shell.bursts().dust(tail);
    if (bangs == 3) shell.shout(rules.camera.at + Vec2{0, -8}, "砰砰砰！", 84);
}

void Flight::show(PlayManager::Happened happened) {
    const Vec2 at = rules.player.at;
    if (happened.hitWall) {
        sounds().play("bounce");
        shell.bursts().dust(at + Vec2{std::copysign(0.8f, at.x), 0});
    }
    if (happened.tookItem) {
        // An item flares the flame like a bang, and a tap within 0.6 s of it carries the count on.
        fired.mark();
        sounds().play("power");
        shell.bursts().spark(at, 170);
        shell.shout(at + Vec2{0, 2.5f}, "无敌！快连点", 84);
        camera->shake(0.12f);
    }
    // Counting comes before the end of the run, so the last frame's height is in the score.
    if (shell.playing()) count();
    if (happened.lost) GameOver();
}

void Flight::count() {
    const int score = shell.user().score = std::max(0, rules.score());
    // Whole twenties are compared: 19 to 20 goes from 0 to 1 and is cheered. As `highest` doesn't
    // drop, sinking and climbing past the same mark stays quiet.
    if (score / 20 > highest / 20) {
        sounds().play("perfect");
        shell.bursts().spark(rules.player.at, 130);
    }
    highest = std::max(highest, score);
}

void Flight::GameOver() {
    crashed.mark();
    sounds().play("break");
    sounds().play("fail");
    shell.bursts().crumbs(rules.player.at, shell.palette.main, 14);
    shell.bursts().crumbs(rules.player.at, look::paper, 12);
    camera->shake(0.2f);
    const char* reason = rules.loss == Loss::fell     ? "掉下去了，朝上时再点"
                         : rules.loss == Loss::circle ? "撞到铁皮星星了"
                                                      : "撞到转杆了";
    shell.endRun({.reason = reason, .delay = 1});
}

// Painted from back to front: sky, bands, walls, glow, the shade under the readings, cloud,
// rocket.
void Flight::draw(Painter& p) {
    const look::Palette& palette = shell.palette;
    const Rect seen = camera->visible().grown(0.25f);
    drawNight(p, palette, seen, rules.hueValue);
    const auto drawFaded = [&](const ObstaclesAndItems& group, float alpha) {
        p.pushAlpha(alpha);
        drawGroup(p, palette, seen, group);
        p.popAlpha();
    };
    if (shifted.since() < 0.3f) drawFaded(retired, shifted.left(0.3f));
    // The top band is the newest and fades in while the retired one fades out.
    for (const auto& group : rules.course.groups)
        drawFaded(group, &group == &rules.course.groups.back() ? shifted.share(0.3f) : 1);
    drawWalls(p, palette, seen, WallManager::face(rules.display));
    drawBrink(p, seen);
    const Rect underHud{seen.x, seen.top() - 5, seen.w, 5};
    p.rect(underHud, Paint::vertical(underHud, midnight, midnight.alpha(0)));

    // The cloud that it starts from is blown away.
    if (const float blown = launched.marked() ? launched.share(0.5f) : 0; blown < 1) {
        p.push({0, -2.3f - blown}, 0, Vec2{0.01f, 0.01f} * (1 + blown));
        look::drawCloud(p, {}, 380, mix(palette.field, look::paper, 0.7f).alpha(1 - blown));
        p.pop();
    }
    drawRocket(p);
    // Squaring lifts the opening dark quickly at first: with half the time left, alpha is down
    // from 0.66 to 0.165.
    if (began.since() < 1) p.rect(seen, palette.deep.alpha(0.66f * began.left(1) * began.left(1)));
}

// The lower edge glows as the rocket sinks towards it.
void Flight::drawBrink(Painter& p, Rect seen) const {
    // Nothing shows from 5 units above the lower edge upwards; at 2.5 units danger is 0.5, and at
    // the edge 1.
    const float danger = clamp01(1 - (rules.player.at.y - rules.bottom()) / 5);
    if (danger <= 0) return;
    const Rect glow{seen.x, seen.y, seen.w, 4};
    const Color red = shell.palette.main;
    p.rect(glow, Paint::vertical(glow, red.alpha(0), red.alpha(danger * (0.8f + 0.2f * look::sway(9)))));
}

void Flight::drawRocket(Painter& p) const {
    const Player& rocket = rules.player;
    const look::Palette& palette = shell.palette;
    // The rules leave a lost rocket where it was, so the wreck's path is worked out here from age
    // alone. It hops a third of a unit by 1/6 s, then tumbles away below.
    if (crashed.marked()) {
        const float age = std::min(crashed.since(), 1.5f);
        p.picture("tin-rocket-bang", rocket.at + Vec2{age, 4 * age - 12 * age * age}, 2.6f,
                  white.alpha(crashed.left(1.5f)), rocket.angle + 600 * age);
        p.picture("collision", rocket.at, 3.2f * ease::outBack(crashed.share(0.2f)), white.alpha(clamp01(3 - 3 * age)));
        return;
    }
    smoke.draw(p, rocket.shielded() ? 1.5f : 0.7f, rocket.shielded() ? palette.pop : look::paper.alpha(0.6f));
    // How far a bang carries without gravity at 60 frames a second. Damping comes before each
    // move, so the steps are 0.5 * 0.93, 0.5 * 0.93² and so on, which add up to about 6.6 units.
    constexpr float reach = Player::normalJumpPower / 60 * Player::damping / (1 - Player::damping);
    look::drawAimDots(p, rocket.at + rocket.heading() * 1.0f, rocket.at + rocket.heading() * reach,
                      {.count = 8, .radius = 0.14f, .color = palette.pop});
    const float burn = fired.left(0.45f), stretch = 0.16f * burn;
    p.glow(rocket.at, {1.8f, 1.8f}, look::paper.alpha(0.22f));
    // Up to the pop, places are in the rocket's own frame with the nose along +y, so flame and
    // hull turn and stretch together.
    p.push(rocket.at, rocket.angle, {1 - stretch, 1 + stretch});
    const float flame = 0.45f + 1.1f * burn + 0.06f * look::sway(40);
    p.ellipse({0, -1.5f - flame * 0.8f}, {0.3f + 0.25f * burn, flame}, mix(palette.pop, palette.main, 0.35f));
    p.ellipse({0, -1.5f - flame * 0.55f}, {0.16f + 0.15f * burn, flame * 0.65f}, look::paper);
    p.picture(burn > 0.3f ? "tin-rocket-bang" : "tin-rocket", Vec2{0, -0.38f}, 2.6f);
    p.pop();
    drawShield(p);
}

// It lasts for 1.5 s, blinks before it goes, and leaves a widening ring.
void Flight::drawShield(Painter& p) const {
    const Player& rocket = rules.player;
    // `fading` is 0 up to 1.5 s and 1 at 2 s. At 1.75 s the ring is half clear and 2 units in
    // radius. A fresh rocket's age of 100 draws nothing.
    const float age = rocket.sincePowerJump, fading = clamp01((age - 1.5f) / 0.5f);
    if (fading >= 1) return;
    const Color gold =
        shell.palette.pop.alpha(age > 1.1f && rocket.shielded() ? 0.7f + 0.3f * look::sway(30) : 1 - fading);
    if (rocket.shielded()) p.circle(rocket.at, 1.5f, Paint::radial(rocket.at, 1.5f, gold.alpha(0), gold.alpha(0.5f)));
    p.ring(rocket.at, 1.5f + fading, 0.12f, gold);
}

}  // namespace Tovani::Game::Racing::BBR
