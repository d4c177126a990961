/*
 * Turns touches into calls on the loop and the loop's state into pictures, sounds and the run's
 * score. Each frame, update reads the finger first, then runs as many fixed steps as the time
 * allows, stores the score and shows the events. Drawing changes no rules: it carries meteors and
 * player forward by the time left over in sinceStep, so they glide between steps. What needs its
 * own time on screen, such as returning beads and the eased power circle, is kept here and not in
 * the loop.
 */
#include "games/defence/dederizoreva/game_manager.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/defence/dederizoreva/nebula.h"
#include "games/defence/dederizoreva/shop_avatar.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/start_prompt.h"
#include "platform/kit/wardrobe/views.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::DederIzoreva {

using namespace engine;

namespace {

constexpr float spaceWidth = 6.8f, homingSeconds = 0.4f;

// Measured up from the bottom edge, past the inset, with (0, 0) in the middle of the screen.
Vec2 shootPlace() { return {0, -stage().screen().y / 2 + stage().bottomInset + 170}; }

void drawSpace(Painter& p, const look::Palette& c) {
    const Rect seen = Camera::main()->visible();
    const float unit = spaceWidth / 1080;
    p.push({}, 0, {unit, unit});
    // The nebula is drawn in units of which 1080 span spaceWidth, so the visible size is divided
    // by the same unit that push scales by. The extra 20 reach past the edges.
    drawNebula(p, c, Rect::centred({}, seen.size() / unit).grown(20));
    p.pop();
}

void drawBead(Painter& p, const look::Palette& c, Vec2 at, float size = 1) {
    p.circle(at, bulletRadius * size, Paint::radial(at + Vec2{0.02f, 0.03f}, bulletRadius, white, c.pop));
}

void drawMetior(Painter& p, const look::Palette& c, const MetiorScript& metior, float ahead) {
    // The same pull to the centre as one step of the loop, for the seconds passed since: at speed
    // 0.25 and 0.01 seconds ahead, at shrinks by 0.25%.
    const Vec2 at = metior.at * (1 - metior.speed * ahead), out = at.normalized();
    // Grows to full size in the first quarter second and shrinks to nothing over destroySeconds.
    const float r = metior.radius() * clamp01(metior.age * 4) * (1 - metior.sinceHit / metior.destroySeconds);
    if (!metior.destroy) {
        // Dots mark the path from the orbit out to the meteor's edge, and the arc shows where on
        // the orbit beads are needed.
        for (float away = orbitRadius; away < at.length() - r; away += 0.3f)
            p.circle(out * away, 0.05f, rgb(0x9BE6FF, 0.8f));
        p.arc({}, orbitRadius, 0.34f, angleOf(at) - 7, angleOf(at) + 7, c.main.alpha(0.6f + 0.2f * look::sway(9)));
    }
    // Turns the x axis outwards, so the tail points away from the centre; lengths are in radii of
    // the meteor.
    p.push(at, angleOf(at), {r, r});
    for (int i = 0; i < 2; ++i) {
        const float length = 5 - 1.7f * i + 0.3f * look::sway(17, i), half = 1.2f - 0.3f * i;
        const Color fire = i ? white : rgb(0x3FD4FF);
        p.polygon({{0, half}, {0, -half}, {length, 0}}, Paint::linear({}, fire, {length, 0}, fire.alpha(0.1f)));
        p.circle({}, half + 0.02f, fire);
    }
    p.pop();
    const Color rock = metior.destroy ? white : rgb(metior.type ? 0x58C8F5 : 0x9BE6FF);
    p.push(at, 0, {r, r});
    p.circle({}, 1, Paint::radial({0.36f, 0.5f}, 1.6f, look::lit(rock), look::shaded(rock)));
    for (int i = 0; i < 3; ++i)
        p.circle(Vec2{0.52f, 0}.rotated(60 * metior.age + 125.0f * i), 0.28f - 0.06f * i, c.deep.alpha(0.28f));
    p.pop();
}

}  // namespace

void GameManager::awake() {
    shell.flatWorld(spaceWidth);
    spareBackdrop();
    showAvatar();
    shell.over().child("Shoot").add<look::Drawing>([this](Painter& p, Rect) {
        if (!loop.gameOver) drawShootControl(p, Rect::centred(shootPlace(), {560, 150}));
    });
    const auto teaching = [this] {
        // An empty gesture while the finger is down or after the lesson.
        return loop.lesson && !loop.shoot ? look::Gesture::hold({shootPlace() + Vec2{220, 0}}, 0.7f) : look::Gesture{};
    };
    addStartPrompt(shell, "星星飞向红弧时按住，铺上光珠", teaching, 180);
}

void GameManager::showAvatar() {
    const Wardrobe avatars = ShopAvatar(shell.spec);
    playerAvatar = Picture(avatars.items[avatars.worn()].sprite);
}

void GameManager::startRun() {
    showAvatar();  // on a new phone the account has told of it by now
    loop.newGameInit();
    sounds().play("tap");
}

std::vector<look::Panel::Choice> GameManager::ways() {
    const auto OnShop = [this] {
        const Wardrobe avatars = ShopAvatar(shell.spec);
        openWardrobeGrid(shell.canvas(), shell.palette, avatars,
                         {.onWorn =
                              [this, avatars](int id) {
                                  playerAvatar = Picture(avatars.items[id].sprite);
                                  if (avatars.items[id].price > 0) awardDiamonds();
                              },
                          .title = "守护星",
                          .priceText = [](int gems) { return concat("持有 ", gems); }});
    };
    return {{"ui/store", "商店", OnShop}};
}

void GameManager::awardDiamonds() { sounds().play("unlock"); }

// The whole sky is the control; the button shows its state.
void GameManager::pressAndHold() {
    // Leaving play counts as letting go, so no press outlasts a pause or the end of a run.
    if (!shell.playing() || Input::fingers() == 0) return loop.stopShooting();
    if (loop.shoot || !anyTap()) return;
    loop.startShooting();
    // The press stays on even without enough power, so the refusal sounds once per press, and
    // beads flow again if a refund comes while the finger is down.
    if (loop.powerCircle >= loop.leastPower) return;
    refused.mark();
    sounds().play("drop");
}

void GameManager::update() {
    // Set before input and steps, since stopShooting and launchMetior both depend on it.
    loop.lesson = isFirstRun(shell);
    pressAndHold();
    for (sinceStep += Time::delta; sinceStep >= stepSeconds; sinceStep -= stepSeconds) loop.step();
    // Stored before the events are shown, because one of them may end the run.
    if (shell.playing()) shell.user().score = loop.score;
    for (const Event& event : loop.takeEvents()) show(event);
    std::erase_if(homing, [](const Homing& bead) { return bead.left.since() > homingSeconds; });
    // The clamp keeps a long frame from overshooting; from a twelfth of a second on it jumps
    // straight to the value.
    shownPower = mix(shownPower, loop.powerCircle, clamp01(12 * Time::delta));
}

void GameManager::show(const Event& event) {
    switch (event.kind) {
        case Event::shot:
            // Shots come every 0.02 seconds, far too close to sound each one.
            if (ticked.since() < 0.07f) break;
            ticked.mark();
            // The variant climbs as power drains: at 0.75 it is 1 + 2 = 3.
            sounds().play("bead", {.variant = 1 + static_cast<int>((1 - loop.powerCircle) * 10)});
            break;
        // For show alone; the loop has already given the power back.
        case Event::returned: homing.push_back({event.at, look::Stamp::now()}); break;
        case Event::hit:
            cheered.mark();
            shell.bursts().crumbs(event.at, rgb(0x9BE6FF));
            shell.bursts().spark(event.at);
            shell.shout(event.at * 0.9f + Vec2{0, 0.6f}, "+1");
            sounds().play("burst");
            break;
        case Event::shieldHit:
            shell.bursts().crumbs(event.at, shell.palette.main, 16);
            Camera::main()->shake(0.1f);
            sounds().play("break");
            break;
        case Event::over:
            // The loop leaves powerCircle as it was at the end, so it still tells whether the
            // power had run out.
            shell.endRun(
                {.reason = loop.powerCircle < loop.leastPower ? "能量用光了，陨石撞碎了护盾" : "陨石撞碎了护盾"});
            break;
    }
}

void GameManager::drawPlanet(Painter& p) const {
    const look::Palette& c = shell.palette;
    const float broken = clamp01(loop.shield.sinceHit / loop.shield.destroySeconds);
    if (!loop.gameOver) {
        // Maps the usable part, 0.3 to 1, onto 0 to 1, so the disc is smallest just when shooting
        // stops. At 0.65 power is 0.5 and the radius 0.885.
        const float power = clamp01((shownPower - loop.leastPower) / (1 - loop.leastPower));
        const float radius = mix(0.7f, shieldRadius - 0.08f, power);
        p.glow({}, Vec2{1.8f, 1.8f} * radius, c.pop.alpha(0.4f));
        p.circle({}, shieldRadius, c.deep.alpha(0.5f * (1 - broken)));
        p.circle({}, radius, Paint::radial({}, radius, c.deep, mix(c.sky, c.main, 0.55f)));
        p.ring({}, radius - 0.06f, 0.14f, c.pop);
        // Eight arcs form a closed ring while the shield holds. As it breaks, each one moves out
        // by up to 0.7, shrinks from 45 to 17 degrees and fades.
        for (int i = 0; i < 8; ++i)
            p.arc(Vec2{0.7f * broken, 0}.rotated(45.0f * i + 22), shieldRadius, 0.06f, 45.0f * i + 14 * broken,
                  45.0f * i + 45 - 14 * broken, (broken > 0 ? c.main : white).alpha(1 - broken));
    }
    const float hop = cheered.hump(0.45f);
    // Starts at the spawn distance straight up, so without a meteor the planet looks up calmly.
    Vec2 threat{0, spawnRadius};
    for (const MetiorScript& metior : loop.metiorPool)
        if (metior.active && metior.at.length() < threat.length()) threat = metior.at;
    // The first that applies wins, so a broken shield outweighs a hit just scored.
    const Mood mood = broken > 0                             ? Mood::hurt
                      : cheered.since() < 0.7f               ? Mood::glad
                      : threat.length() < orbitRadius + 1.2f ? Mood::worried
                                                             : Mood::calm;
    p.push({0, 0.16f * hop - 0.25f * broken}, 4 * look::sway(1.3f) - 11 * broken,
           Vec2{0.72f, 0.72f} * (1 + 0.15f * hop));
    drawRingedPlanet(p, mood, threat.normalized());
    p.pop();
}

void GameManager::drawOrbit(Painter& p) const {
    const look::Palette& c = shell.palette;
    for (int i = 0; i < 30; ++i) p.arc({}, orbitRadius, 0.08f, 12.0f * i, 12.0f * i + 6, rgb(0xC9B8FF, 0.5f));
    // A waiting meteor stands still in the loop, so carrying it forward would make it tremble.
    for (const MetiorScript& metior : loop.metiorPool)
        if (metior.active) drawMetior(p, c, metior, loop.waits(metior) ? 0 : sinceStep);
    // All glows go first, so none lies over a neighbouring bead.
    for (const BulletScript& bullet : loop.bulletPool)
        if (bullet.active) p.glow(bullet.at, {0.28f, 0.28f}, c.pop.alpha(0.45f));
    for (const BulletScript& bullet : loop.bulletPool)
        if (bullet.active) drawBead(p, c, bullet.at);
    for (const Homing& bead : homing) {
        const float t = bead.left.share(homingSeconds);
        // Spirals inwards, slowly at first: halfway through the time it has turned 17.5 degrees
        // and is still at 0.8 of its distance.
        drawBead(p, c, bead.from.rotated(70 * t * t) * (1 - 0.8f * t * t), 1.3f - 0.6f * t);
    }
    // Uses the steady 4 degrees a step; half a step after the last one the player is drawn 2
    // degrees further.
    const float angle = loop.playerAngle - loop.rotationSetp * sinceStep / stepSeconds;
    for (int i = 1; i < 6; ++i)
        p.sparkle(Vec2{orbitRadius, 0}.rotated(angle + 6 + 6.0f * i), 0.17f - 0.025f * i, white.alpha(0.8f));
    p.picture(playerAvatar, Vec2{orbitRadius, 0}.rotated(angle), loop.shoot ? 1.1f : 0.96f, white, 12 * look::sway(5));
}

void GameManager::drawShootControl(Painter& p, Rect box) const {
    const bool empty = loop.powerCircle < loop.leastPower;
    const look::Palette& c = shell.palette;
    p.push({18 * refused.wobble(0.3f, 80), 0});
    look::pressable(p, box, 54, empty ? look::line : look::sunLight, empty ? look::sand : look::sun,
                    empty ? c.shaded() : look::sunLip, 16, loop.shoot ? 1 : 0);
    // The label goes down with the pressed button.
    p.text(empty ? "能量用光了" : "按住发射", box.centre() - Vec2{0, loop.shoot ? 14.0f : 0}, look::round(72));
    p.pop();
}

void GameManager::draw(Painter& p) {
    // Back to front: beads, meteors and the player must lie over the planet and its shield.
    drawSpace(p, shell.palette);
    drawPlanet(p);
    if (!loop.gameOver) drawOrbit(p);
}

}  // namespace Tovani::Game::DederIzoreva
