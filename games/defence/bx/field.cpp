/*
 * Lets a finger aim and fire the balls of a GameManager and shows what follows. Press, drag and
 * release build the movement that EndFiring takes; update advances the run and passes its events
 * to show for sounds, crumbs and coins. A lost run ends through GameOver, which keeps the best
 * score and tells the shell. drawPlay paints from the run's state, easing between its steps.
 */
#include "games/defence/bx/field.h"

#include "engine/data/settings.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/kit/board_fit.h"
#include "platform/kit/maker_site.h"
#include "platform/kit/painted_world.h"
#include "platform/look/aim_dots.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Defence::BX {

using namespace engine;

namespace {

constexpr const char *COIN_KEY = "COINS", *BEST_SCORE_KEY = "BEST_SCORE";
constexpr int numberOfDots = 10;
constexpr float leastPull = 20;  // a finger trembles in a tap
constexpr float restBetweenClinks = 0.3f;

void AddCoins(int n) {
    settings().add(COIN_KEY, n);
    settings().save();
}

void SetBestScore(int score) {
    // The default of 1 equals the score of the first turn, so a run that ends there stores
    // nothing.
    if (score <= settings().getInt(BEST_SCORE_KEY, 1)) return;
    settings().setInt(BEST_SCORE_KEY, score);
    settings().save();
}

}  // namespace

void Field::awake() {
    object().stretched();
    spareBackdrop();
    constexpr float above = topWall * unit + 64, below = 170;  // with the roses
    bed = BoardFit(above + below, 0.5f, 0).place(object().child("Bed"), above);
    bed->add<look::Drawing>([this](Painter& p, Rect) { drawPlay(p); });
    // update moves and turns the Player parent, so the ladybird, 128 below it, swings round the
    // point the balls leave from.
    ladybird = bed->child("Player").child("Ladybird").at(0, -128).add<look::Friend>("ladybird", 224);
    bursts = bed->child("Bursts").add<look::Bursts>(shell.palette);
    praise = bed->child("Praise").at(0, 720).add<UIAction>(shell.palette);
    // The score is 1 from the start, so the hand goes by the turn.
    bed->child("Hand").add<look::Hand>([this] {
        const bool first = shell.playing() && shell.user().best_score == 0 && run.nTurn == 1;
        return first && run.phase == GameManager::aiming && finger < 0 ? look::Gesture::drag({{60, 640}, {-60, 260}})
                                                                       : look::Gesture{};
    });
}

// A fresh GameManager drops the old cells and balls, and NextTurn opens the first turn before the
// score is read from it.
void Field::startRun() {
    run = GameManager(dice());
    run.NextTurn();
    shell.user().score = run.nTurn;
}

look::Readings Field::readings() const { return {.counters = {{"coin", 1.0 * settings().getInt(COIN_KEY)}}}; }

std::vector<look::Panel::Choice> Field::ways() { return {moreGamesWay()}; }

void Field::onPress(const Touch& touch) {
    // The first finger keeps the aim; others are ignored until it lifts or is cancelled.
    if (finger >= 0 || !shell.playing()) return;
    finger = touch.finger;
    movement = {};
}

// The pull is reversed, as with a sling: from (0, 600) down to (0, 400) gives (0, 200), a shot
// straight up. Pulls under leastPull count as none.
void Field::onDrag(const Touch& touch) {
    if (touch.finger != finger) return;
    movement = distance(touch.start, touch.position) < leastPull ? Vec2{} : touch.start - touch.position;
}

void Field::onRelease(const Touch& touch) {
    if (touch.finger != finger) return;
    // Takes in the last position while finger is still set, as onDrag ignores any other finger.
    onDrag(touch);
    finger = -1;
    if (run.phase != GameManager::aiming || movement == Vec2{}) return;
    broken = 0;
    // A refused shot leaves the run aiming and explains itself: an upward one with the player more
    // than 2 from the middle blames the wall, others say to pull down.
    if (run.EndFiring(movement)) return;
    sounds().play("thud");
    look::shoutOut(*bed, Vec2{0, 320}, movement.y > 0 && std::fabs(run.player.x) > 2 ? "这边贴着墙" : "往下拉，朝上打",
                   shell.palette, 64);
}

// Gives up the aim without firing.
void Field::onCancel(const Touch& touch) {
    if (touch.finger == finger) finger = -1;
}

void Field::update() {
    if (shell.playing()) {
        run.advance(Time::delta);
        shell.user().score = run.nTurn;
    }
    for (const Event& event : run.takeEvents()) show(event);

    Object& shooter = *ladybird->object().parent();
    // The share is capped at 1 so that a slow frame cannot overshoot: at 60 frames a second it is
    // 0.2, and beyond a twelfth of a second it jumps straight there.
    const float follow = std::min(1.0f, 12 * Time::delta), x = mix(shooter.position().x, run.player.x * unit, follow);
    const bool aims = finger >= 0 && run.phase == GameManager::aiming && run.accepts(movement);
    // While aiming it faces along the shot; otherwise the sine of x makes it waddle as it walks
    // and hold still when it stops.
    shooter.at(x, 0).turned(aims ? angleOf(movement) - 90 : 3 * std::sin(x / 12));
    const bool open = aims || run.phase == GameManager::volley;
    ladybird->face = run.lost ? "ladybird-sad" : open ? "ladybird-open" : "ladybird";
    // The spots follow the drawn ladybird at 0.6 of her pace and vanish within 24 of her.
    for (float& spot : homing) spot = mix(spot, x, follow * 0.6f);
    std::erase_if(homing, [x](float spot) { return std::fabs(spot - x) < 24; });
}

void Field::show(const Event& event) {
    const Vec2 at = event.at * unit;
    switch (event.kind) {
        case Event::launched: sounds().play("flick", {.volume = 0.5f}); break;
        case Event::hitBrick:
            // Many bricks can be hit at once, so clinks keep a distance that grows with
            // Time::scale: 0.6 at double speed.
            if (clinked.since() < restBetweenClinks * Time::scale) break;
            sounds().play("clink", {.variant = dice().range(1, 6)});
            clinked.mark();
            break;
        case Event::broke:
            // broken restarts at 0 with each shot, so the variant climbs as the volley breaks
            // more.
            sounds().play("shatter", {.variant = ++broken});
            bursts->crumbs(at, GetColorFromCount(5), 7);
            break;
        case Event::ring:
            sounds().play("collect");
            bursts->spark(at, 60);
            look::shoutOut(*bed, at, "+1", shell.palette, 64);
            break;
        case Event::coin:
            AddCoins(1);
            sounds().play("coin");
            bursts->flight("coin", at, run.player * unit, 3);
            break;
        case Event::landed:
            homing.push_back(at.x);
            sounds().play("land", {.volume = 0.3f});
            if (run.stopedBallsCount == 1) bursts->dust(at), ladybird->hop();
            if (run.phase == GameManager::moving) praise->onAttack(broken);
            break;
        case Event::lost:
            sounds().play("fail");
            ladybird->droop();
            bed->shake(10, 0.3f);
            shell.holdEnd([this] { GameOver(); });
            break;
        case Event::over: GameOver(); break;
    }
}

void Field::GameOver() {
    // Taking the cells out of the run clears the bed at once; those near the floor leave crumbs in
    // their own colour.
    for (const Cell& cell : std::exchange(run.cells, {}))
        if (cell.nearFloor()) bursts->crumbs(cell.at() * unit, GetColorFromCount(cell.Count), 6);
    SetBestScore(run.nTurn);
    shell.endRun({.reason = "花盆压到地面了"});
}

void Field::drawPlay(Painter& p) const {
    const look::Palette& c = shell.palette;
    drawBed(p, c, std::ranges::any_of(run.cells, &Cell::nearFloor));
    // The cells already hold their new places during a move, so they are drawn up to one stepX
    // higher and slide down as toGo falls from 1 to 0.
    const float toGo = run.phase == GameManager::moving ? 1 - clamp01(run.sincePhase / moveTime) : 0;
    for (const Cell& cell : run.cells) {
        // The newest row is fully visible once a third of the move is done, while cells that reach
        // the floor fade out with toGo.
        p.pushAlpha(cell.row == 1 ? clamp01(3 - 3 * toGo) : cell.at().y < stepX / 2 ? toGo : 1);
        drawCell(p, c, cell, (cell.at() + Vec2{0, toGo * stepX}) * unit);
        p.popAlpha();
    }
    for (const Ball& ball : run.flying) {
        if (ball.landed) continue;
        // Carries the ball on from its last step by the time since, so it glides between steps.
        const Vec2 at = (ball.at + ball.Direction * (speed * run.sinceStep)) * unit, tail = at - ball.Direction * 60;
        p.line(tail, at, 22, Paint::linear(tail, c.main.alpha(0), at, c.main.alpha(0.5f)));
        drawSpot(p, c, at);
    }
    for (float x : homing) drawSpot(p, c, {x, 4 + 18 * std::fabs(std::sin(x / 30))});
    if (finger >= 0 && run.phase == GameManager::aiming && run.accepts(movement)) {
        const Vec2 from = run.player * unit, to = run.firstTouch(movement) * unit;
        // One dot for each 44 of the way: 440 gives 10.
        look::drawAimDots(p, from, to, {.count = int(distance(from, to) / 44), .radius = 11, .color = white});
        p.ring(to, 26, 6, white);
    }
    if (finger >= 0 && run.phase == GameManager::aiming)
        for (int k = 1; k <= numberOfDots; ++k)
            p.circle(run.player * unit + movement * (0.1f * k), 14 - 0.5f * k,
                     run.accepts(movement) ? c.deep : look::berry.alpha(0.35f));
    if (const int left = run.remainingBalls(); left >= 0) {
        // During a volley the count stays where the balls were launched. It stands on the side
        // towards the middle.
        const Vec2 from = run.phase == GameManager::volley ? run.launchPoint : run.player;
        p.text(concat("x", left), from * unit + Vec2{from.x > 0 ? -140.0f : 140.0f, 150}, look::shout(c, 56, false));
    }
}

}  // namespace Tovani::Game::Defence::BX
