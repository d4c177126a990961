/*
 * Puts a run on the screen: it feeds the player's finger to the manager, which holds the rules,
 * and turns the events that come back into sounds, popups, bursts and the end of the run. awake()
 * builds the scene, startRun() starts the manager, and update() advances it. The time stamps
 * marked in show() and showBite() are read again by the draw methods, which is how a moment's
 * event becomes an animation over several frames.
 */
#include "games/crackpot/fd/feast.h"

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/crackpot/fd/castle.h"
#include "games/crackpot/fd/figures.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/shared_switches.h"

namespace Tovani::Game::Crackpot::FD {

using namespace engine;

void Feast::awake() {
    // Turns sound on only where no choice has been stored yet, so a player's own setting is kept.
    if (!settings().has("Sound")) settings().setInt("Sound", 1);
    object().add<SharedSwitches>(shell, SharedSwitches::soundUnder("Sound"));
    first = object().add<FirstTouch>(shell);
    world = addPaintedWorld(shell, [this](Painter& p, Rect all) { drawWorld(p, all); });
    camera = world->add<CameraShake>(unit);
    // A child of the world, so the bursts are jolted along with it when the camera shakes.
    bursts = world->child("Bursts").add<look::Bursts>(shell.palette);
    addFirstRunHand(shell, shell.over(), [this] {
        const auto at = [](float x) { return seen({x, DragonControl::height - 1.3f}); };
        // Asked for afresh, the gesture is empty while the dragon can't be steered; otherwise it
        // leads from the middle to 1.7 right and then 1.7 left.
        return manager.dragon.canPlay ? look::Gesture::drag({at(0), at(1.7f), at(-1.7f)}) : look::Gesture{};
    });
}

void Feast::startRun() {
    // The mode has to be read before StartGame(), so that the run starts with it.
    manager.playNormal = shell.user()["playNormal"].toBool();
    shell.user().action = 0;
    manager.StartGame();
}

std::optional<float> Feast::finger() const {
    // Measured from the middle of the screen in the rules' units: on a screen 1080 wide, a touch
    // at 900 gives (900 - 540) / 180 = 2. The result is empty while nothing is held.
    if (const auto held = firstFinger(heldOnPlay)) return (Input::position(*held).x - stage().screen().x / 2) / unit;
    return {};
}

void Feast::update() {
    if (Time::delta <= 0) return;
    if (shell.playing() && first->awaited() && manager.dragon.canPlay) return;  // no bomb falls on who only looks on
    // Events are shown in the order in which the manager reports them; show() relies on an
    // explosion being marked before the fall that follows it.
    for (const Event& event : manager.advance(Time::delta, finger(), dice())) show(event);

    const Vec2 destination{manager.spawner.nextX, Spawner::height};
    const float stride = manager.score > 100 ? 0.21f : 0.07f;
    // The cook walks towards the place of the next throw, three times as fast once the score is
    // above 100. copysign() gives the stride its direction.
    InstanceMoveTo{{std::copysign(stride, destination.x - cook.x), 0}, destination}.step(cook);
    const bool near = std::ranges::any_of(manager.items, [this](const Item& item) {
        return item.at.y > DragonControl::height && distance(item.at, manager.dragon.at) < 2;
    });
    // The mouth moves a fifth of the remaining way each frame: 0.2, 0.36, 0.49 and so on while
    // food is near, then back the same way.
    gape = mix(gape, near ? 1.0f : 0.0f, 0.2f);
}

void Feast::show(const Event& event) {
    const Vec2 mouth = seen(manager.dragon.at);
    switch (event.kind) {
        case Event::dropped:
            thrown.mark();
            // The fuse is heard a tenth of a second after the throw, and only for bombs dropped
            // while a run is on.
            if (event.item.tag == Tag::Bomb && shell.playing()) after(0.1f, [] { sounds().play("fuse"); });
            break;
        case Event::touched: bit.mark(); break;
        case Event::ate: showBite(event); break;
        case Event::timeAdded:
            inflated.mark(), ticked.mark();
            ScoreUp::show(*world, mouth + Vec2{0, 130}, "+3秒", "#FFF");
            bursts->flight("alarm-clock", mouth, signPlace(-1), 3);
            sounds().play("ring");
            break;
        case Event::exploded:
            // This mark outlasts the explosion itself: the fall reads it to choose the reason
            // given for the end, and drawWorld() hands it to the dragon's drawing.
            exploded.mark();
            explodedAt = seen(event.item.at);
            bursts->crumbs(explodedAt, look::ink, 18);
            camera->Shake();
            sounds().play("bomb");
            sounds().stopMusic(0.1f);
            if (shell.user().music > 0) sounds().play("dragon-fall", {.vary = false});
            banner("bomb", "吃到炸弹了");
            break;
        case Event::ticked:
            ticked.mark();
            sounds().play("time-tick", {.vary = false});
            break;
        case Event::timesUp:
            sounds().play("time-alarm");
            banner("alarm-clock", "时间到");
            break;
        case Event::fell:
            camera->Shake();
            bursts->dust({mouth.x, -stage().screen().y / 2 + 40});
            bursts->crumbs({mouth.x, -stage().screen().y / 2}, look::leaf, 14);
            sounds().play("thud");
            // It eats no more, so the score is safe from here on, whoever leaves before the result comes.
            shell.endRun({.reason = exploded.marked() ? "吃到炸弹了" : "时间到了", .delay = manager.untilResult()});
            break;
    }
}

void Feast::showBite(const Event& event) {
    const Vec2 mouth = seen(manager.dragon.at);
    const bool good = event.gain > 0;
    // A bite that gains nothing or costs points counts as combo 0 here, whatever the manager
    // holds, so it also breaks the streak below.
    const int combo = good ? manager.combo : 0;
    shell.user().score = manager.score;
    inflated.mark();
    // Only gains need a sign added, as a negative number brings its own minus.
    ScoreUp::show(*world, mouth + Vec2{0, 130}, concat(good ? "+" : "", event.gain), event.item.sprite->colour);
    bursts->crumbs(mouth, good ? colouredStyle(event.item.sprite->colour, 1).color : look::berry, 7);
    sounds().play(concat("munch-", dice().range(1, 4)));
    if (good) sounds().play(event.item.tag == Tag::Money ? "coin" : "collect", {.variant = combo});
    else sounds().play("fail");
    if (combo > 1) bursts->spark(mouth, 130);
    // The exchange must stand first so that the streak is updated on every bite. The hiccup comes
    // when a streak of three or more breaks: from 4 to 1 it sounds, from 2 to 1 or from 4 to 5 it
    // doesn't.
    if (std::exchange(streak, combo) < 3 || combo > 1) return;
    hiccuped.mark();
    sounds().play("hiccup");
    look::shoutOut(*world, mouth * Vec2{0.7f, 1} + Vec2{0, 400}, "嗝！", shell.palette, 120);
}

void Feast::banner(const char* icon, std::string text) {
    Object& sign = world->child("Banner").at(seen({0.0570387f, 2.372236f}) - Vec2{0, 200}).ordered(4);
    // The text is moved into the drawing because it is painted long after this call has returned.
    // The icon is kept as a bare pointer, so it has to outlive the sign, as a literal does.
    sign.add<look::Drawing>([this, icon, text = std::move(text)](Painter& p, Rect) {
        const TextStyle style = look::round(look::gameTitleSize, shell.palette.deep);
        const Rect face = Rect::centred({}, {measureText(text, style).x + 290, 210});
        look::floatShadow(p, face, 72);
        p.roundBox(face, 72, look::paper);
        p.picture(icon, Vec2{face.x + 120, 0}, 150);
        p.text(text, {80, 0}, style);
    });
    sign.add<HighScoreBeat>();
    look::pop(sign);
}

void Feast::drawWorld(Painter& p, Rect all) const {
    const Castle castle{p, shell.palette, all.grown(24)};
    castle.drawBehind();
    // The cook goes between the wall and the balcony so that the railing hides his lower part.
    drawCook(p, seen(cook), thrown.left(0.3f));
    castle.drawBalcony();
    castle.drawPicnic();
    drawSigns(p);

    const DragonControl& dragon = manager.dragon;
    if (!dragon.tumbling) p.glow(seen({dragon.at.x, Castle::lawn - 0.75f}), {170, 34}, shell.palette.deep.alpha(0.4f));
    if (!dragon.gone) {
        // The dragon leans with its sideways speed, on top of its own angle, and is 5% larger for
        // 0.2 seconds after a bite.
        p.push(seen(dragon.at), dragon.angle - dragon.velocity.x * 1.2f,
               Vec2{1, 1} * (inflated.since() < 0.2f ? 1.05f : 1));
        drawDragon(p, {!manager.playNormal, gape, bit.left(0.25f), hiccuped.share(0.9f), exploded.marked()});
        p.pop();
    }
    // Items come after the dragon and so pass in front of it. The flag is set for those with the
    // same sprite as formerFruit, compared by address, but not for a Girl.
    for (const Item& item : manager.items)
        drawItem(p, item, item.sprite == manager.formerFruit && item.tag != Tag::Girl);
    // The flash springs to full size within 0.1 seconds. Tripling the value before clamping keeps
    // it opaque until that falls below a third, and then it fades.
    if (exploded.since() < 0.4f)
        p.picture("collision", explodedAt, 560 * ease::outBack(exploded.share(0.1f)),
                  white.alpha(clamp01(3 * exploded.left(0.4f))));
}

// The clock, and what the combo is built on.
void Feast::drawSigns(Painter& p) const {
    if (manager.state == GameState::idle) return;
    const auto sign = [&](float side, Color board, const char* icon, const std::string& text, TextStyle style,
                          float swell) {
        // The sine is zero at both ends of the swell, so a sign grows by up to 14% halfway through
        // and returns to its size without a jump.
        p.push(signPlace(side), 0, Vec2{1, 1} * (1 + 0.14f * std::sin(swell * pi)));
        p.roundBox({-126, -52, 252, 104}, 52, board);
        p.picture(icon, Vec2{-72, 2}, 78);
        p.text(text, {40, 0}, style);
        p.pop();
    };
    TextStyle clock = colouredStyle(manager.timeColour(), 72);
    // The outline and lift are kept for the last seconds, below 3, to make the clock stand out;
    // before that the digits are flat.
    if (manager.time >= 3) clock.outline = clock.lift = 0;
    sign(-1, shell.palette.deep, "alarm-clock", concat(manager.time), clock, ticked.share(0.2f));
    // Without a former fruit there is nothing to build a combo on, and the right-hand sign is left
    // out.
    if (const Sprite* last = manager.formerFruit)
        sign(1, white, last->picture, concat("X", manager.combo), colouredStyle(last->colour, 66),
             inflated.share(0.2f));
}

}  // namespace Tovani::Game::Crackpot::FD
