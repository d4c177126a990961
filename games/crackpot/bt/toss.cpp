/*
 * Plays a run of BT: the boss flies up and falls, and a tap kicks him again while he is in reach.
 * Each frame update takes the tap first, then moves the boss, passes his score to the user and
 * ends the run once he is lost. The flight itself is worked out by the boss object; the drawing
 * methods read it and turn heights into places through view. Small clocks such as hit, turned and
 * landed are marked by events and drive the short animations.
 */
#include "games/crackpot/bt/toss.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/crackpot/bt/boss_controller.h"
#include "games/crackpot/bt/main_menu.h"
#include "platform/gameframework/value_text.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/grid_layout.h"
#include "platform/kit/movers.h"
#include "platform/kit/painted_world.h"
#include "platform/look/hand.h"
#include "platform/look/scenery.h"
#include "platform/look/speech.h"

namespace Tovani::Game::Crackpot::BT {

using namespace engine;

void Toss::awake() {
    opened.mark();
    world = addPaintedWorld(shell, [this](Painter& p, Rect all) { drawWorld(p, all); });
    bursts = world->child("Bursts").add<look::Bursts>(shell.palette);
}

// The sign must exist before the first tap, because gamestart moves it away. The kick sends the
// boss up at once, without waiting for the player.
void Toss::startRun() {
    shell.user().set("current_score", 0);
    addTutorial();
    kick();
}

void Toss::addTutorial() {
    // The sign hangs 150 below the yard's floor, but at least 54 above the lower end of the free
    // room on short screens.
    const Vec2 at{0, std::max(view().at(Yard::floor).y - 150, freeRoom().y + 54)};
    // Starts out at the left, and the move at the end of this method slides it in.
    tap = shell.over().child("Tuto").at(-1080, at.y);
    tap->add<look::Drawing>([](Painter& p, Rect) { p.roundBox({-340, -54, 680, 108}, 54, look::paper); });
    Object& words = tap->child();
    words.add<Label>("老板落下来时，点一下！", look::round(50));
    pulse(words, 0.5f, 1);
    tap->child().add<look::Hand>([] { return look::Gesture::tap({330, 560}); });
    tap->moveTo(at, 0.2f);
}

// Called for the first tap, or by GameOver when none came; scoreShown keeps it from running twice
// on a destroyed sign.
void Toss::gamestart() {
    scoreShown = true;
    tap->moveBy({-1500, 0, 0}, 0.5f);
    tap->fadeTo(0, 0.3f);
    tap->destroy(1);
}

Yard::View Toss::view() const { return {stage().screen().y, boss.viewSize()}; }

void Toss::kick() {
    kicked.mark();
    const Shot shot = boss.Shooting();
    // Shooting leaves y alone, so this is still the height of the hit. A miss kicks at the
    // shooter's own height, 0.
    kickHeight = shot == Shot::none ? 0 : boss.y;
    if (shot == Shot::none) {
        sounds().play("flick");
        return;
    }
    const Vec2 at = view().at(boss.y);
    const bool strong = shot == Shot::strong;
    hit.mark();
    turned.mark();
    ++flights;
    // Shooting has already lengthened FlyingTime, so the sound climbs with the run: strong shots
    // give 1.2, 1.44, 1.73 and 2.07, and the fourth is the first with variant 2.
    sounds().play(strong ? "boot-strong" : "boot", {.variant = static_cast<int>(boss.FlyingTime)});
    sounds().play("squawk", {.volume = 0.7f});
    bursts->spark(at, strong ? 190 : 120);
    bursts->crumbs(at, shell.palette.field, 6);
    // The opening kick is a strong shot too, but scoreShown is still false then, so it passes
    // without the shout.
    if (!strong || !scoreShown) return;
    world->shake(14, 0.25f);
    look::shoutOut(*world, at + Vec2{290, 130}, "大力一脚", shell.palette, 92);
}

// Who has never scored finds the boss hanging over the jam until the first tap.
bool Toss::waitsForTap() const {
    // After the opening kick the reach is 6 and goes down to -7.2, so he hangs where a tap still
    // gives a strong shot, above the -6 at which he is lost.
    return shell.playing() && !scoreShown && shell.user().best_score == 0 && boss.falling && boss.y < -2.5f;
}

void Toss::update() {
    // The tap is handled before the wait is tested, so the kick that frees a hanging boss moves
    // him in the same frame.
    if (shell.playing() && anyTap()) {
        if (!scoreShown) gamestart();
        kick();
    }
    // Half a unit a second: full night takes two seconds to come and two to go.
    night = clamp01(night + (boss.y > MoveShootedCharacter::nightAbove ? 0.5f : -0.5f) * Time::delta);
    // Covers a share of the way that grows with the frame's length. The clamp stops a long frame
    // from overshooting: 0.1 seconds would give 1.2.
    closeUp = mix(closeUp, boss.standIn ? 1.0f : 0.0f, clamp01(12 * Time::delta));
    if (boss.done || waitsForTap()) return;
    // Taken before advance, which may turn him round; the lines below compare the two to catch the
    // one frame of the turn.
    const bool rose = !boss.falling;
    boss.advance(Time::delta);
    // Before the opening kick his speed is 0, so advance leaves him in place. Outside a run
    // nothing below may touch the user's score.
    if (!shell.playing()) return;
    shell.user().set("current_score", boss.current_score);
    shell.user().score = boss.score;
    if (rose && boss.falling) turned.mark();
    if (rose && boss.falling && boss.standIn) sounds().play("plunge");
    passBy();
    // The exchange sets pastMars at the first crossing, so later flights over the same height stay
    // quiet.
    if (boss.y > Yard::marsHeight && !std::exchange(pastMars, true)) {
        look::shoutOut(*world, {0, 0}, "到火星啦！", shell.palette, 130);
        bursts->confetti();
        sounds().play("cheer");
    }
    if (boss.done) GameOver();
}

// passed rises to the height of each passer announced, so none is called out twice in a run, even
// when the boss falls and climbs past it again. One long frame can announce several.
void Toss::passBy() {
    for (const Yard::Passer& one : Yard::passers()) {
        if (!one.picture || one.height <= passed || boss.y < one.height) continue;
        passed = one.height;
        look::shoutOut(*world, {0, -120}, concat("超过", one.name, "！"), shell.palette, 92);
        sounds().play("collect");
    }
}

void Toss::GameOver() {
    landed.mark();
    // The boss may be lost without a single tap; the sign still has to go before the result shows.
    if (!scoreShown) gamestart();
    const Vec2 vat = view().at(Yard::floor) + Vec2{0, 130};
    bursts->crumbs(vat, shell.palette.main, 22);
    bursts->dust(vat);
    world->shake(16, 0.3f);
    sounds().play("splat");
    shell.endRun({.reason = "老板掉进果酱桶",
                  .more = [](look::Panel& result) { addStoredBest(result, "Best: "); },
                  .replay = [this] { shell.leave("VorlapMain"); },
                  .delay = 0.8f});
}

void Toss::onResult() {
    after(0.8f, [this] { pulseGoButtons(shell); });
}

look::Readings Toss::readings() const {
    // In flight the reading follows him up and down; after the fall it shows the best height of
    // the run.
    return {.score = valueText(Unit::metres, boss.done ? boss.score : boss.current_score)};
}

std::vector<look::Panel::Choice> Toss::ways() {
    // Nobody needs to hear of the choice here, since drawFlyer asks for the chosen boss at each
    // drawing.
    return {{"ui/user", "老板", [this] { BossController::OnBoss(shell, [] {}); }}};
}

void Toss::drawWorld(Painter& p, Rect all) const {
    // The order is the depth: the shooter lies behind the boss, the vat in front of him, so that
    // he sinks into the jam. The veil comes last and covers everything during the first second.
    const Yard yard(p, shell.palette, all, boss.viewSize());
    yard.draw(night);
    drawPeak(p, all);
    drawReach(p);
    const float out = kicked.since() < 0.06f ? kicked.share(0.06f) : ease::inCubic(kicked.left(0.5f));
    yard.drawShooter(out, kickHeight);
    drawFlyer(p);
    yard.drawVat(landed.left(0.6f));
    drawApproach(p);
    if (opened.since() < 1) p.rect(all, look::night.alpha(ease::inQuad(opened.left(1))));
}

// A shaft of light as high as the boot reaches; below the boot it is golden.
void Toss::drawReach(Painter& p) const {
    if (boss.done) return;
    const Yard::View seen = view();
    const float top = seen.at(boss.distanceDeTir).y, boot = seen.at(0).y, foot = seen.at(Yard::floor).y;
    // The width follows the zoom but keeps a half of at least 30, so the shaft stays visible from
    // far away. It dims while the boss is out of reach.
    const float half = std::max(1.5f * seen.scale, 30.0f), lit = boss.inReach() ? 1 : 0.6f;
    p.roundBox({-half, boot, 2 * half, top - boot}, {half * 0.4f, half * 0.4f, 0, 0}, white.alpha(0.24f * lit));
    p.rect({-half, foot, 2 * half, boot - foot}, shell.palette.pop.alpha(0.62f * lit));
}

// The run's greatest height, once he has fallen from it or while he climbs back to it.
void Toss::drawPeak(Painter& p, Rect all) const {
    // Scores are whole multiples of 35 metres, so the division loses nothing: 175 gives back
    // height 5.
    const float y = view().at(static_cast<float>(boss.score / MoveShootedCharacter::metresAUnit)).y;
    // No line while the peak is his present height, nor where it would run into the readings at
    // the top.
    if (!scoreShown || boss.done || boss.score <= boss.current_score || y > all.top() - look::Hud::below()) return;
    for (float x = all.x + 20; x < all.right(); x += 60) p.line({x, y}, {x + 28, y}, 6, white.alpha(0.45f));
    p.text(valueText(Unit::metres, boss.score), {all.x + 48, y - 40}, look::round(44, white, Align::Left));
}

void Toss::drawFlyer(Painter& p) const {
    const auto& who = BossController::chosen();
    const Yard::View seen = view();
    if (boss.done) {
        // Stuck in the vat almost head down, bobbing for a moment after the landing.
        p.push(seen.at(Yard::floor) + Vec2{0, 2.1f * seen.scale + 30 * landed.recoil(0.8f, 16)}, 172);
        p.picture(who.picture, Vec2{}, 2.8f * seen.scale);
        return p.pop();
    }
    const Vec2 at = seen.at(boss.y);
    // The least size of 190 keeps him visible when the view is wide, and the close-up brings him
    // to 320 whatever the zoom.
    const float size = mix(std::max(2.8f * seen.scale, 190.0f), 320.0f, closeUp), way = boss.falling ? -1 : 1;
    const float rush = clamp01(std::fabs(boss.speed) / 30), stretch = 0.25f * hit.left(0.3f);
    p.glow(at, Vec2{0.85f, 0.85f} * size, look::paper.alpha(0.4f));
    for (int i = 0; i < 7; ++i) {
        // Each streak runs from 0 to 1 three times a second, with a start of its own, and fades as
        // it ages, so the jump back to 0 doesn't show.
        const float age = look::wrapped(static_cast<float>(Time::now) * 3 + look::scatter(i, 1, 1), 1);
        const Vec2 from = at + Vec2{(i - 3) * 0.14f, -way * (0.4f + age * (boss.falling ? 0.15f : 0.9f))} * size;
        p.line(from, from - Vec2{0, way * (30 + 90 * rush)}, 9,
               (i % 2 ? white : shell.palette.pop).alpha(0.8f * (1 - age)));
    }
    // A hit spins him once round within 0.7 seconds. The turn ends at 360, which looks like 0, so
    // he goes on without a jerk.
    const float rock = 10 * look::sway(pi / 0.9f), spin = boss.falling ? 0 : 360 * ease::outCubic(hit.share(0.7f));
    p.picture("briefcase", at + Vec2{0.62f, -0.2f * way + 0.05f * look::sway(5)} * size, 0.34f * size, white,
              -2 * rock);
    p.push(at, rock + spin + (boss.falling ? 28 + 6 * look::sway(24) : -18), {1 - stretch, 1 + stretch});
    drawBoss(p, who, size, boss.falling ? 0.14f + 0.03f * look::sway(17) : 0);
    p.pop();
    drawWords(p, at);
}

// He has time to talk while he is far up.
void Toss::drawWords(Painter& p, Vec2 speaker) const {
    constexpr const char* rising[]{"放我下来！",   "扣你工资！",   "会还没开完呢！",
                                   "这算出差吗？", "上面信号真好", "帽子！我的帽子！"};
    constexpr const char* sinking[]{"早知道就加薪了", "快接住我！", "报表全飞了！", "今天放假，行吗？"};
    constexpr float every = 4, spoken = 2.4f;
    // Talk begins one second after a turn or a hit: a line shows for 2.4 seconds, then 1.6 are
    // silent.
    const float since = turned.since() - 1, age = look::wrapped(since, every);
    if (since < 0 || age > spoken || !boss.standIn) return;
    // flights shifts the first line from one flight to the next. Five seconds into the talk, 5 / 4
    // adds 1, and the following line has been up for a second.
    const int which = flights + int(since / every);
    const char* words = boss.falling ? sinking[which % std::size(sinking)] : rising[which % std::size(rising)];
    const TextStyle style = look::round(50);
    const Rect box = Rect::centred(speaker + Vec2{-40, -320}, {measureText(words, style).x + 80, 104});
    // Grows in and shrinks out within a sixth of a second at either end. The second push takes the
    // centre off again, so the scaling works round the middle of the box.
    p.push(box.centre(), 0, Vec2{1, 1} * ease::outBack(clamp01(std::min(age, spoken - age) * 6)));
    p.push(box.centre() * -1);
    look::drawSpeechBubble(p, box, 52, speaker + Vec2{0, -180}, look::paper);
    p.text(words, box.centre(), style);
    p.pop();
    p.pop();
}

// From far away the last stretch is over in a blink. A ring closes in steadily, and meets the disc when he is in reach.
void Toss::drawApproach(Painter& p) const {
    constexpr float warning = 1.3f, disc = 84;
    if (boss.done || !boss.falling) return;
    // Seconds until he enters the reach: from 100 with a reach of 10 and a speed of -45 it is 2.
    // Falling means a negative speed, so the divisor is above 0. Once he is inside, the result
    // drops below 0.
    const float due = (boss.y - boss.distanceDeTir) / -boss.speed;
    if (due > warning || !scoreShown) return;
    const float lowest = -stage().screen().y / 2 + stage().bottomInset + 48 + disc;
    // Follows the ground but stays 48 clear of the screen's lower inset, even when the zoom pushes
    // the ground down.
    const Vec2 at{0, std::max(view().ground - 140, lowest)};
    const bool now = boss.inReach();
    // Fades in from 1.3 seconds ahead and is fully there a sixth of a second later. The ring
    // shrinks by 300 a second and has the disc's radius of 84 at the moment he enters the reach.
    p.pushAlpha(clamp01((warning - due) * 6));
    if (now) p.glow(at, {210, 210}, shell.palette.pop.alpha(0.8f));
    else p.ring(at, disc + 300 * due, 14, white);
    p.circle(at, disc, now ? shell.palette.pop : look::paper);
    p.text(now ? "踢！" : "等", at + Vec2{now ? 14.0f : 0, 0}, look::round(72, now ? look::ink : look::ink2));
    p.popAlpha();
}

}  // namespace Tovani::Game::Crackpot::BT
