/*
 * Runs one level on screen: touches become calls on the GameManager, and its events come back as
 * sound, sparks and the result. The rules count in level units from the middle of the screen;
 * `unit` scales them up for drawing, and pointOf() goes the other way. startRun() fills `game`, so
 * what can run earlier checks for it first. Each frame update() ticks the rules once and passes
 * their events to show(), where a finish leads on to FinishBox() and the end of the run.
 */
#include "games/brain/ms/ui_manager.h"

#include "engine/core/log.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/brain/ms/canyon.h"
#include "games/brain/ms/progress.h"
#include "platform/gameframework/levels/level_buttons.h"
#include "platform/gameframework/levels/testing_level.h"
#include "platform/gameframework/panels/stars.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::MS {

using namespace engine;

void UIManager::awake() {
    object().stretched();
    object().child("Light").add<look::Drawing>([this](Painter& p, Rect) {
        if (game) p.glow(game->map.box.foot * unit + Vec2{0, 190}, {330, 310}, look::paper.alpha(0.9f));
    });
    kangaroo = &object().child("Kangaroo").add<look::Friend>("kangaroo");
    kangaroo->object().setActive(false);
    object().child("Level").stretched().add<look::Drawing>([this](Painter& p, Rect) { drawPlay(p); });
    bursts = &object().child("Bursts").add<look::Bursts>(shell.palette);
    object().child("Hand").add<look::Hand>([this] {
        const bool idle = shell.playing() && game && !finger && !game->sphere.flies();
        // Levels above 1 get an empty gesture; level 1 shows its own solution until a finger comes
        // down or the ball flies.
        if (!idle || level > 1) return look::Gesture{};
        return look::Gesture::drag({game->map.solution.startTouch * unit, game->map.solution.endTouch * unit});
    });
}

void UIManager::startRun() {
    // A level under test goes before the stored one, and max() turns a stored 0 into level 1.
    level = testingLevel() ? testingLevel() : std::max(1, shell.user().number("current_level"));
    auto map = LevelMap::load(level);
    if (!map) {
        logWarning("MS has no level ", level);
        return shell.leave(SELECTLEVEL);
    }
    chooseLevel(shell.user(), level);
    unit = unitOf(level);
    // The unit has to be set by now: a screen 1080 wide at 120 a unit makes a play area 9 wide,
    // from -4.5 to 4.5.
    game.emplace(std::move(*map), Rect::centred({}, stage().screen() / unit));
    const Vec2 foot = game->map.box.foot * unit;
    kangaroo->height = 3.3f * unit;
    // It stands a little right of the pouch, but no further than 340 from the middle, and shows
    // only now that there is a level.
    kangaroo->object().at(std::clamp(foot.x + 20, -340.0f, 340.0f), foot.y).setActive(true);
}

look::Readings UIManager::readings() const {
    return {.score = concat("第", level, "关"),
            .best = concat("已投 ", game ? game->shootTotal : 0, " 次"),
            .bestIcon = "",
            .progress = static_cast<float>(shell.user().best_level) / levelCount};
}

std::vector<look::Panel::Choice> UIManager::ways() { return {levelsWay(shell, SELECTLEVEL)}; }

Vec2 UIManager::pointOf(const Touch& touch) const { return (touch.position - stage().screen() / 2) / unit; }

void UIManager::onPress(const Touch& touch) {
    // The first finger keeps the aim; others are ignored until it has gone.
    if (!game || !shell.playing() || finger) return;
    finger = touch.finger;
    game->press(pointOf(touch));
    trail.clear();
    // Whether the press was accepted shows only in the state. A refused finger stays noted, so its
    // release is still matched, but its drags do nothing.
    if (game->state != GameStare::InstanceSphere) return refused.mark();
    points = game->UpdateParticle();
    kangaroo->cheerUp();
    sounds().play("pop");
}

void UIManager::onDrag(const Touch& touch) {
    if (finger != touch.finger || game->state != GameStare::InstanceSphere) return;
    game->hold(pointOf(touch));
    points = game->UpdateParticle();
}

void UIManager::onRelease(const Touch& touch) {
    if (finger != touch.finger) return;
    const Object& pause = shell.hud().object().findBelow<engine::Button>()->object();
    // Lifting over the pause button gives the aim up instead of shooting.
    if (pause.rect().contains(toLocal(pause, touch.position))) return letGo();
    // The lift may be somewhere no drag has reported, so the aim takes in this last point before
    // the shot.
    onDrag(touch);
    if (game->state == GameStare::InstanceSphere) sounds().play("whoosh");
    game->release();
    finger.reset();
}

void UIManager::onCancel(const Touch& touch) {
    if (finger == touch.finger) letGo();
}

// Drops the aim without a shot. A pause can call this before there is a game.
void UIManager::letGo() {
    finger.reset();
    if (game) game->cancel();
}

void UIManager::update() {
    // While time stands still nothing ticks; otherwise it is one tick an update, however long the
    // frame took.
    if (!game || Time::delta <= 0) return;
    game->tick();
    if (game->sphere.active) trail.follow(game->sphere.position * unit);
    spin -= game->sphere.velocity.x * 2;
    // The exchange leaves an empty list behind, so each event is shown once.
    for (const Event& event : std::exchange(game->events, {})) show(event);
}

void UIManager::show(const Event& event) {
    // A speed of 4 plays at half volume; below 2 it stays at 0.25 and from 8 up at full.
    const PlayOptions loudness{.volume = std::clamp(event.speed / 8, 0.25f, 1.0f)};
    switch (event.kind) {
        case Event::bounced:
            sounds().play("rock", loudness);
            if (event.speed > 2.5f) bursts->dust(event.at * unit);
            break;
        case Event::triggerBox:
            sounds().play("triggerBox", loudness);
            struck.mark();
            break;
        case Event::finishBox: FinishBox(); break;
        case Event::lost:
            sounds().play("drop");
            kangaroo->droop();
            break;
    }
}

void UIManager::FinishBox() {
    const int stars = starsFor(game->shootTotal);
    finished.mark(), struck.mark();
    sounds().play("finishBox");
    kangaroo->hop();
    bursts->spark(game->map.box.foot * unit + Vec2{0, 110}, 170);
    shell.user().set("star", stars);
    const bool testMode = testingLevel() > 0;
    // A level under test still shows its stars but is not recorded as completed.
    if (!testMode) LevelComplete(level, stars);
    shell.endRun({.outcome = Outcome::passed,
                  .figure = concat("LEVEL:", level),
                  .stars = stars,
                  .starTimes = {0.7f, 1.2f, 1.7f},
                  .next = [this] { level < levelCount ? LoadLevel(shell, level + 1) : shell.leave(SELECTLEVEL); },
                  .nextText = level < levelCount ? "下一关" : "选关",
                  .delay = 0.5f,
                  .counts = !testMode,
                  .fanfare = false});
}

void UIManager::drawPlay(Painter& p) {
    if (!game) return;
    const look::Palette& palette = shell.palette;
    drawTouchArea(p, game->map, unit, palette, refused.left(0.5f));
    drawRocks(p, game->map, unit, palette);
    // A copy, so that the wobble after a hit changes the drawing and not the box the ball is
    // tested against.
    BoxControl pouch = game->map.box;
    pouch.size *= 1 + 0.12f * struck.wobble(0.4f, 30);
    // The ball is drawn between the back and the front of the pouch, so it seems to drop inside.
    drawPouchBack(p, pouch, unit, finished.marked() ? finished.left(0.25f) : 1, palette);
    drawAim(p);
    if (const SphereControl& ball = game->sphere; ball.active) {
        trail.draw(p, ball.radius * unit * 1.4f, white.alpha(0.8f));
        drawBall(p, ball.position * unit, ball.radius * unit, spin, palette);
    }
    drawPouchFront(p, pouch, unit, level, palette);

    // What the shot under way, or else the next one, is worth.
    const Vec2 stars{0, -stage().screen().y / 2 + stage().bottomInset + 110};
    p.roundBox(Rect::centred(stars, {280, 104}), 52, look::paper);
    // Before the first shot 0 + 1 shows three stars. In flight the count stays at 1, and after a
    // miss 1 + 1 shows two.
    drawStars(p, stars, 68, starsFor(game->shootTotal + !(game->sphere.flies() || game->finished)), look::sand);
}

void UIManager::drawAim(Painter& p) const {
    if (points.empty() || game->finished) return;
    const bool aiming = game->state == GameStare::InstanceSphere;
    const Color color = aiming ? shell.palette.deep : look::ink2.alpha(0.45f);
    p.line(points[0] * unit, points[100] * unit, aiming ? 10 : 6, aiming ? shell.palette.pop : color.alpha(0.6f));
    p.circle(points[0] * unit, aiming ? 18 : 10, aiming ? shell.palette.pop : color);
    p.circle(points[100] * unit, 18, color);
    for (int i = 101, last = 100; i < GameManager::resolution; ++i) {
        // Dots closer than 44 on screen to the last one drawn are skipped, so the spacing stays
        // even whether the ball is fast or slow.
        if (distance(points[i], points[last]) * unit < 44) continue;
        last = i;
        // Falls from about 0.75 at the ball to nearly 0, shrinking the dots from a radius of 11 to
        // 6.
        const float left = 1 - static_cast<float>(i) / GameManager::resolution;
        p.circle(points[i] * unit, 6 + 7 * left, color.alpha(0.3f + left));
    }
}

}  // namespace Tovani::Game::Brain::MS
