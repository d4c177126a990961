/*
 * Joins the rules to the screen, the finger, the sounds and the saved coins. startRun() hands the
 * bought upgrades to the rules. Each update() then passes on the finger and the elapsed time,
 * copies the score to the user's record and turns the rules' events into sounds and effects.
 * draw() paints from the rules' current state and from the stamps that those events left. A run's
 * score is paid out as coins when the run ends or is left.
 */
#include "games/racing/pb/sortie.h"

#include "engine/core/concat.h"
#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/racing/pb/event_reporting.h"
#include "games/racing/pb/numbers.h"
#include "games/racing/pb/summer.h"
#include "games/racing/pb/upgrade_menu.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/fingers.h"
#include "platform/kit/painted_world.h"
#include "platform/kit/splash.h"
#include "platform/look/hand.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Racing::PB {

using namespace engine;

namespace {

constexpr float defaultWidth = 2.8125f, defaultHeight = 5;  // halves of the view
constexpr float planeSize = 0.98f;                          // so its wings fit through the gap that one block leaves
constexpr float menuOut = 1.3f;                             // seconds from the menu to the first wave

}  // namespace

// The rules need the screen's shape to know at which height blocks can first be hit.
Sortie::Sortie() : rules(stage().screen().x / stage().screen().y, dice().next()) {}

void Sortie::awake() {
    camera = shell.flatWorld(2 * defaultWidth);
    // The width is fixed and the height follows the screen. With a half height of 6 the camera
    // moves up by 1 and sees from -5 to 7.
    camera->object().at(0, camera->halfHeight - defaultHeight, -10);  // the lower edge stays where it is
    spareBackdrop();
    shell.hud().misty = true;
    shell.over().child("Hand").add<look::Hand>([this] {
        // The hint goes away once the plane has been dragged, and does not return for someone
        // whose best score is above 50.
        if (!shell.playing() || dragged || shell.user().best_score > 50) return look::Gesture{};
        const auto at = [this](float x) { return shell.seenAt({x, -4.1f}).xy(); };
        return look::Gesture::drag({at(0), at(-1.4f), at(1.4f)}, 0.7f);
    });
}

void Sortie::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    addValues(panel, moneyManager);
    SplashScreen::onto(panel, {.seconds = 3.5f, .pieces = {"cork", "cloud", "fire", "coin"}});
    // Stays set until the next run starts, which uses it for the longer wait and for offering the
    // upgrades.
    fromMenu = true;
    if (debugMode()) EventReporting::InitializeReporting(), EventReporting::ReportLogin();
}

std::vector<look::Panel::Choice> Sortie::ways() {
    if (!fromMenu) return {};
    return {{"ui/hammer", "升级", [this] { OpenUpgradeMenu(shell.canvas(), shell.palette, moneyManager); }}};
}

look::Readings Sortie::readings() const {
    look::Readings shown{.score = GetMoneyString(shell.user().score),
                         .counters = {{"ui/flag", 1.0 * rules.wave_number, concat("Wave   ", rules.wave_number)}}};
    if (shell.user().best_score > 0) shown.best = "最佳 " + GetMoneyString(shell.user().best_score);
    if (rules.doubleScore >= 1) shown.counters.push_back({"star", 2, "2x"});
    return shown;
}

void Sortie::startRun() {
    // The upgrades are read here, so whatever was bought beforehand counts from this run on.
    rules.reset(moneyManager.currentDmg, moneyManager.dmg(), moneyManager.atkSpeed());
    // lastX goes along with the plane, or the jump back to the middle would tilt it.
    rules.player.at.x = lastX = 0;
    // The score has just gone back to 0. If this did not follow, the next pay-out would subtract
    // the coins of the previous run.
    paid = 0;
    finger.reset();
    tookOff.mark();
    crashed.clear();
    // A start that is still waiting from an earlier run must not release the waves of this one.
    stopRoutines();
    if (std::exchange(fromMenu, false)) after(menuOut, [this] { rules.isPaused = false; });
    else rules.isPaused = false;
}

void Sortie::onRunLeft(Leaving why) {
    // Only the score since the last pay-out is added: after 300 paid at a pause, a run that ends
    // at 500 brings 200 more.
    payOut();
    // The run may go on after this, so its blocks and a waiting start are kept.
    if (why == Leaving::appPaused) return;
    stopRoutines();
    rules.clear();
}

void Sortie::update() {
    // Time that stands still changes nothing, and the pace below is divided by it.
    if (Time::delta <= 0) return;
    // The finger comes before the rules, so that this frame's collisions use the plane's new
    // place.
    if (shell.playing()) drag();
    rules.advance(Time::delta);
    // The record gets the final score before the events are shown, because a crash event ends the
    // run.
    if (shell.playing()) {
        shell.user().score = rules.score;
        shell.user().set("wave_number", rules.wave_number);
        shell.user().set("destroyed", rules.destroyed);
    }
    for (const Event& event : rules.takeEvents()) show(event);

    std::erase_if(pops, [](const Pop& pop) { return pop.when.since() > 0.25f; });
    const bool boss = std::ranges::any_of(rules.blocks, [](const Block& block) { return block.boss.has_value(); });
    // The storm takes one second to gather when a boss is there and one to clear.
    storm = clamp01(storm + (boss ? 1 : -1) * Time::delta);
    flown += (rules.player.active ? 2.2f : 0.6f) * Time::delta;
    const float pace = (rules.player.at.x - std::exchange(lastX, rules.player.at.x)) / Time::delta;
    // A pace of 7 units a second is full tilt. The plane leans a fifth of the remaining way each
    // frame.
    bank = mix(bank, std::clamp(pace / 7, -1.0f, 1.0f), 0.2f);
}

// The plane goes with one finger, wherever that lies; a finger that is down already takes over when it lifts.
void Sortie::drag() {
    // Reads the finger, so it may only be called while there is one.
    const auto across = [this] { return camera->toWorld(Input::position(*finger)).x; };
    // A finger that was pressed anew in this frame is let go too, so that it is taken up again
    // with a new offset and the plane does not jump.
    if (finger && (!Input::held(*finger) || Input::pressed(*finger))) finger.reset();
    // The distance between finger and plane is kept from here on, so the plane does not leap to
    // the touch.
    if (!finger && (finger = firstFinger(heldOnPlay))) rules.player.OnDragStart(across());
    if (!finger) return;
    rules.player.DragPlayer(across());
    dragged = dragged || std::fabs(rules.player.at.x) > 0.4f;
}

void Sortie::burst(const Block& block, int crumbs) {
    // Keeps a copy, since the rules have already removed the block.
    pops.push_back({block, look::Stamp::now()});
    shell.bursts().crumbs(block.at, GetColor(block), crumbs);
}

void Sortie::show(const Event& event) {
    switch (event.kind) {
        case Event::shot: return fired.mark();
        case Event::hit:
        case Event::glanced:
            // Hits can come faster than the ear needs: sound and crumb are skipped within 0.09
            // seconds of the last.
            if (ticked.since() < 0.09f) return;
            ticked.mark();
            // The knock changes as the block wears down: at half its hit points it is variant 3.
            if (event.block) sounds().play("knock", {.variant = 1 + static_cast<int>(event.block->worn() * 5)});
            else sounds().play("clink");
            return shell.bursts().crumbs(event.at, event.block ? GetColor(*event.block) : white, 1);
        case Event::destroyed:
            // A destroyed block is always sent along with its event, so it can be read without a
            // check.
            burst(*event.block, event.block->boss ? 24 : 10);
            cheered.mark();
            sounds().play("break");
            if (!event.block->boss) return;
            sounds().play("success");
            shell.bursts().spark(event.at, 220);
            shell.shout(event.at, "击败！");
            return camera->shake(0.1f);
        case Event::exploded: return burst(*event.block, 4);
        case Event::boosted:
            sounds().play("collect");
            shell.bursts().spark(event.at, 120);
            // The damage boost's time is exactly 10 only in the frame of its pick-up, before the
            // rules count it down, which tells the two boosts apart. The words are kept away from
            // the edges.
            return shell.shout({std::clamp(event.at.x, -1.4f, 1.4f), -2.2f},
                               rules.player.dmgBoostTime == 10 ? "火力加强！" : "射速加快！", 84);
        case Event::bossComes: sounds().play("drumroll"); return shell.shout({0, 1.5f}, "大块头来了！", 108);
        case Event::bossDives: sounds().play("whoosh", {.pitch = 0.6f}); return;
        case Event::crashed: return GameOver(*event.block);
    }
}

// The block comes from the event, as the rules have already cleared the field.
void Sortie::GameOver(const Block& into) {
    crashed.mark();
    sounds().play("thud");
    sounds().play("fail");
    shell.bursts().crumbs(rules.player.at, look::berry, 12);
    camera->shake(0.12f);
    // The order counts: a boss is named first, then an unbreakable block; of the rest, only shots
    // of a boss earn no score.
    const char* reason = into.boss          ? "被大块头撞到了"
                         : !into.destoyable ? "铁块打不碎，要绕开"
                         : into.earnScore   ? "撞到方块了，挑数字小的打"
                                            : "被落块砸中了";
    end({.reason = reason, .delay = 0.5f});
}

void Sortie::end(Ending ending) {
    // Paid before the panel is made, so that the balance handed to it includes this run.
    payOut();
    ending.more = [this](look::Panel& panel) {
        addEarnings(panel, moneyManager, rules.score, shell.user().action > 0);
    };
    shell.endRun(std::move(ending));
}

// Each run's score turns into coins, however it ends.
void Sortie::payOut() { moneyManager.AddMoney(rules.score - std::exchange(paid, rules.score)); }

// What is painted later covers what came before: the lanes lie under the balls, these under the
// blocks, and the plane is on top with the boost rings.
void Sortie::draw(Painter& p) {
    static const Picture cork("cork");
    const Rect seen = camera->visible().grown(0.15f);
    drawSummer(p, shell.palette, seen, flown, storm);
    for (const Block& block : rules.blocks) {
        // Only a boss on its way down gets a lane, which shows the column it will sweep.
        if (!block.boss || block.boss->motion != Boss::MoveDown) continue;
        const Rect lane{block.at.x - block.side() / 2, -4.2f, block.side(), block.at.y + 4.2f};
        p.roundBox(lane, 0.2f, Paint::vertical(lane, look::berry.alpha(0.1f), look::berry.alpha(0.4f)));
    }
    for (const Ball& ball : rules.balls) {
        // Compares the damage the ball left with, so a strong ball stays bright after the boost
        // has ended.
        const bool strong = ball.damage > rules.player.baseDamage;
        const Color wake = strong ? shell.palette.pop : white;
        p.line(ball.at, ball.at - Vec2{0, 0.55f}, strong ? 0.2f : 0.1f,
               Paint::linear(ball.at, wake.alpha(0.9f), ball.at - Vec2{0, 0.55f}, wake.alpha(0)));
        p.circle(ball.at, strong ? 0.22f : 0.18f, wake.alpha(0.6f));
        p.picture(cork, ball.at, strong ? 0.38f : 0.3f);
    }
    // The margin lets big blocks slide in and out whole: the largest boss has a side of 0.8 * 3,
    // so 1.2 to each side of its centre.
    for (const Block& block : rules.blocks)
        if (seen.grown(1.3f).contains(block.at)) drawBlock(p, block, rules.player.at);
    for (const auto& [block, when] : pops) {
        // A burst block swells by half of its size while it fades, within the quarter second that
        // update() keeps it.
        const float side = block.side() * (1 + 0.5f * ease::outCubic(when.share(0.25f)));
        p.roundBox(Rect::centred(block.at, {side, side}), side * 0.3f,
                   look::lit(GetColor(block)).alpha(0.8f * when.left(0.25f)));
    }
    for (const Boost& boost : rules.boosts) {
        p.glow(boost.at, {0.8f, 0.8f}, colorOf(boost.type).alpha(0.6f));
        drawBoost(p, boost.type, boost.at, Boost::radius * (0.92f + 0.06f * look::sway(6)));
    }
    drawPlane(p);
    if (rules.player.active) drawBoostTimes(p);
}

void Sortie::drawPlane(Painter& p) const {
    static const Picture plane("toy-plane");
    // After a crash the plane sinks, shrinks and spins for one second. Without a fresh crash, as
    // when a run was given up, nothing is drawn.
    if (!rules.player.active) {
        const float left = crashed.left(1);
        if (left <= 0) return;
        p.picture(plane, rules.player.at - Vec2{0, 1.5f * (1 - left)}, planeSize * left, white, 900 * (1 - left));
        return p.picture("collision", rules.player.at + Vec2{0, 0.2f}, 1.4f * ease::outBack(crashed.share(0.2f)),
                         white.alpha(left));
    }
    const float rise = 2.2f * (1 - ease::outCubic(tookOff.share(0.5f)));
    // The picture sits a little below the point that the rules use for collisions. At the start it
    // comes up from 2.2 further down, and each shot pushes it back briefly.
    const Vec2 at = rules.player.at - Vec2{0, 0.16f + rise + 0.04f * fired.left(0.1f)};
    const float size = planeSize * (1 + 0.12f * cheered.hump(0.25f));
    for (float side : {-0.48f * planeSize, 0.48f * planeSize}) {
        const Vec2 tip = at + Vec2{side, 0.1f}, end = tip - Vec2{bank * 0.5f, 1.4f};
        p.line(tip, end, 0.06f, Paint::linear(tip, white.alpha(0.8f), end, white.alpha(0)));
    }
    // Narrowing the picture by up to 22 percent makes the tilt look like a roll. Until the pop all
    // places are relative to the plane.
    p.push(at, -14 * bank + 1.5f * look::sway(3), {1 - 0.22f * std::fabs(bank), 1});
    p.picture(plane, Vec2{-0.24f, -0.42f}, size * 0.85f, shell.palette.deep.alpha(0.35f));
    p.picture(plane, Vec2{}, size);
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 pupil = Vec2{side * 0.08f + 0.025f * bank, 0.21f} * size;
        p.circle(pupil, 0.047f * size, look::ink);
        p.circle(pupil + Vec2{0.02f, 0.025f}, 0.022f, white);
    }
    p.ellipse({0, 0.47f * size}, {0.32f + 0.08f * look::sway(50), 0.045f}, white.alpha(0.8f));
    p.pop();
}

void Sortie::drawBoostTimes(Painter& p) const {
    // Turns pixels into world units, above the screen's lower inset. On a screen 1125 wide without
    // an inset, 110 pixels are 0.55 units and y is -4.45.
    const float y = -defaultHeight + (stage().bottomInset + 110) * 2 * defaultWidth / stage().screen().x;
    for (BoostType type : {BoostType::dmg, BoostType::atkSpeed}) {
        const float left = type == BoostType::dmg ? rules.player.dmgBoostTime : rules.player.speedBoostTime;
        if (left <= 0) continue;
        const Vec2 at{type == BoostType::dmg ? -2.25f : 2.25f, y};
        drawBoost(p, type, at, 0.24f);
        // A full ring stands for ten seconds, so a speed boost extended to 20 shows it full for
        // the first half.
        p.arc(at, 0.31f, 0.07f, 90, 90 + 360 * clamp01(left / 10), white);
    }
}

}  // namespace Tovani::Game::Racing::PB
