/*
 * Puts the run on screen: touches become a held flag and a press, update() feeds them to `run`,
 * and the events that come back set off sounds, shakes, sparks and messages. Drawing reads the
 * run's state and the stamps left by those events, and changes nothing. The rules work in world
 * units, which `unit` turns into screen units.
 */
#include "games/defence/reriduvor/field.h"

#include "engine/sound/sound.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/hand.h"

namespace Tovani::Game::ReridUvor {

using namespace engine;

namespace {

// The first colours the court until startRun() draws one of them.
constexpr Color BackgroundsColors[]{rgb(0xFFC78C), rgb(0xFF8B38), rgb(0xFFD65E), rgb(0xF0527A)};
constexpr float floatSpeed = 75, floatDelay = 2;
constexpr const char* howTo = "点一下掉头，按住加速";

}  // namespace

// What should shake with the court hangs under `Court`, while the prompt line is the field's own
// child and keeps still.
void Field::awake() {
    object().stretched();
    first = object().add<FirstTouch>(shell);
    tint = BackgroundsColors[0];
    spareBackdrop();
    shell.hud().misty = true;  // imps come from above, too
    Object& court = object().child("Court").at(0, -70);
    court.add<look::Drawing>([this](Painter& p, Rect) { drawTemple(p, shell.palette, tint); });
    Object& figures = court.child("Figures").with<look::Drawing>([this](Painter& p, Rect) { drawPlay(p); });
    court.child("Messages").add<look::Drawing>([this](Painter& p, Rect) { drawMessages(p); });
    shaker.ShakeObject = court;
    // Preset 0, for a punch, shakes the figures alone; preset 1, for a lost ring or an imp that
    // arrives, names no object and so takes the whole court.
    shaker.ShakesPresents = {{.ShakeIntensity = 9, .ShakeDecay = 0.9f, .useRotation = false, .ShakeObject = figures},
                             {.ShakeIntensity = 18, .ShakeAmount = 0.05f, .Delay = 0.04f}};
    bursts = court.child("Bursts").add<look::Bursts>(shell.palette);
    // Teaches one thing at a time: turning until two imps are hit, then holding. A tap is shown
    // only when there is no imp to meet or the fist is turning away from the nearest one, and no
    // hand appears while a finger is down.
    court.child("Hand").add<look::Hand>([this] {
        constexpr Vec2 aside{400, -560};
        if (!isNew() || finger >= 0) return look::Gesture{};
        if (run.scores.score >= 2) return look::Gesture::hold({aside});
        const ReridEnemyController* imp = run.nearest();  // a turn away from it would be a bad example
        return !imp || run.fist.leaves(imp->at) ? look::Gesture::tap(aside) : look::Gesture{};
    });
    object().child("Line").add<look::Drawing>([this](Painter& p, Rect) {
        if (isNew()) drawPromptLine(p, howTo);
    });
}

// True only during play, for a player without a best score, and until the fifth point of the run.
bool Field::isNew() const { return shell.playing() && shell.user().best_score == 0 && run.scores.score < 5; }

// A new `ReridGameManager` stands still until `isPlaying` is set. The levels are stored last, so
// that they are the new run's.
void Field::startRun() {
    run = ReridGameManager(dice());
    run.isPlaying = true;
    tint = dice().pick(BackgroundsColors);
    keepLevel(run.scores);
}

void Field::keepLevel(const ReridScoreManager& scores) {
    shell.user().set("level", scores.level);
    shell.user().set("last_level", scores.last_level);
}

// Ends the pull on the time scale in update() and stores both levels as 0.
void Field::onResult() {
    slowMo = false;
    keepLevel({});
}

void Field::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    panel.text(howTo, look::body(look::noteSize, look::ink2));
}

look::Readings Field::readings() const {
    return {.counters = {{"red-heart", 1.0 * run.Lives},
                         {"ui/flag", 1.0 * run.scores.level, concat("LEVEL:", run.scores.level)}}};
}

// The first finger steers and others are ignored until it lifts. `pressed` waits for the next
// update(), so a tap that begins and ends between two frames still turns the fist.
void Field::onPress(const Touch& touch) {
    if (!shell.playing() || finger >= 0) return;
    finger = touch.finger;
    first->touch();
    pressed = true;
    sounds().play("whoosh", {.volume = 0.6f});
}

void Field::onRelease(const Touch& touch) {
    if (touch.finger == finger) finger = -1;
}

// The order matters: the run moves first, then its events are shown, and the shaker last, so a
// shake begun by an event already moves in this frame.
void Field::update() {
    if (Time::delta <= 0) return;
    // Until the first touch only the fist circles; the run's clock stands still and no imps come.
    if (first->awaited()) return run.fist.advance(Time::delta, false, false);
    run.advance(Time::delta, finger >= 0, std::exchange(pressed, false));
    swing();
    for (const Event& event : run.takeEvents()) show(event);
    // Three seconds, the moment at which the "+1" has faded out in drawPlay().
    std::erase_if(punches, [](const Punch& punch) { return punch.when.since() > floatDelay + 1; });
    shaker.update();
    // A fixed share per frame, whatever the time scale. At 60 frames a second the scale falls from
    // 1 to about 0.4 in the first second, during which about 0.65 seconds of game time pass: the
    // delay given to endRun().
    if (slowMo) Time::scale = mix(Time::scale, 0.05f, 1.0f / 60);
}

// The swing is heard on while the press is held, and fades after it.
void Field::swing() {
    swingVolume = run.isPlaying && run.fist.timePress > 0.2f ? 1 : mix(swingVolume, 0.0f, Time::delta);
    // From 1 the volume needs about 1.2 seconds to drop below 0.3, and whooshes start at least 0.3
    // seconds apart.
    if (swingVolume < 0.3f || whirred.since() < 0.3f) return;
    whirred.mark();
    sounds().play("whoosh", {.volume = swingVolume * swingVolume});
}

void Field::show(const Event& event) {
    const Vec2 at = event.at * unit;
    switch (event.kind) {
        case Event::punched:
            shell.user().score = run.scores.score;
            keepLevel(run.scores);
            shaker.Do(0);
            // The "+1" drifts away from the middle, upwards for an imp hit in the upper half and
            // downwards otherwise, with a slight random slant.
            punches.push_back({at, {dice().range(-0.1f, 0.1f), at.y > 0 ? 1.0f : -1.0f}, event.number});
            bursts->spark(at);
            sounds().play("swat", {.variant = dice().range(1, 5)});
            break;
        case Event::swallowed:
            shaker.Do(1);
            bursts->crumbs(at, shell.palette.pop);
            sounds().play("break");
            break;
        case Event::arrived:
            shaker.Do(1);
            hit.mark();
            bursts->dust(at);
            bursts->crumbs({}, white, run.Lives > 0 ? 8 : 30);
            sounds().play("gong");
            if (run.Lives > 0) break;
            sounds().play("fail");
            slowMo = true;
            shell.endRun({.reason = "女神被撞碎了", .delay = 0.65f});  // a second, as time slows down
            break;
        case Event::newLevel:
            newLevel = event.number;
            levelled.mark();
            sounds().play("success");
            break;
        case Event::warning:
            warning = event.number;
            warned.mark();
            break;
    }
}

// Later things cover earlier ones, so the guard is drawn last and stays visible among imps and
// flying faces.
void Field::drawPlay(Painter& p) const {
    const look::Palette& c = shell.palette;
    p.push({18 * hit.wobble(0.4f, 60), 0});
    drawGoddess(p, c, run.Lives);
    p.pop();
    // Each ring is drawn twice, first darker and 7 units lower, which gives it a thick edge.
    for (const ReridAutoRotation& ring : run.ExtraDefenses)
        for (float lip : {7.0f, 0.0f})
            if (ring.on)
                p.arc({0, -lip}, ring.radius * unit, 22, ring.angle - ring.halfSpan, ring.angle + ring.halfSpan,
                      lip > 0 ? mix(c.pop, c.deep, 0.4f) : c.pop);
    for (const ReridEnemyController& enemy : run.EnemyPool)
        if (enemy.on) drawImp(p, c, enemy);
    for (const Punch& punch : punches) {
        const float age = punch.when.since();
        // The batted face flies outwards for half a second: by then it is three times as far from
        // the middle, half as big and fully faded.
        if (age < 0.5f)
            p.picture(impFaces[punch.kind], punch.at * (1 + 4 * age), 116 * (1 - age), white.alpha(1 - 2 * age),
                      1100 * age);
        if (&punch != &punches.back()) continue;  // a heap of them can't be read
        // Solid for two seconds, then fades over the third.
        p.pushAlpha(clamp01(floatDelay + 1 - age));
        p.text("+1", punch.at + punch.FloatDirection * (floatSpeed * age), look::shout(c, 52, false));
        p.popAlpha();
    }
    drawGuard(p, c, run.fist, punches.empty() ? 0 : punches.back().when.left(0.2f));
}

void Field::drawMessages(Painter& p) const {
    const look::Palette& c = shell.palette;
    if (warned.since() < 1 && run.isPlaying) {
        const float size = ease::outBack(warned.share(0.2f)) * clamp01(warned.left(1) * 10);
        p.push({0, -580 + 24 * warned.since()}, 0, {size, size});
        ReridTextGradient{ReridTextGradient::Horizontal, white, c.lit(), 0.15f}.draw(p, warningText(warning),
                                                                                     look::shout(c, 64));
        p.pop();
    }
    if (levelled.since() > 2.25f) return;
    // Springs up within 0.26 seconds and shrinks over the last quarter: at 2.1 seconds the factor
    // is 0.15 * 4 = 0.6.
    const float size = ease::outBack(levelled.share(0.26f)) * clamp01((2.25f - levelled.since()) * 4);
    p.push({0, 560}, 0, {size, size});
    ReridTextGradient{ReridTextGradient::Vertical, white, look::sun}.draw(p, concat("NEW LEVEL: ", newLevel),
                                                                          look::shout(c, 88, false));
    p.pop();
}

}  // namespace Tovani::Game::ReridUvor
