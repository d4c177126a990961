/*
 * Runs the dice board on screen: fingers carry dice, the run is advanced and its events become
 * sounds and effects. A press fills `held`, a drag moves it, and a release puts the die back
 * before asking the run to buy or move; answer() then shows what came of it. update() passes the
 * run's events to show(), which saves after each cleared wave and ends the game when a soldier
 * arrives. Places in the run are in board units and are multiplied by `unit` for the table.
 */
#include "games/defence/vovozu/field.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/defence/vovozu/save_manager.h"
#include "platform/account/challenge.h"
#include "platform/kit/board_fit.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::VovoZU {

using namespace engine;

namespace {

constexpr int gameSpeed[]{1, 2, 3};
// Used both to fade an effect and to remove it, so that it is gone just as it turns invisible.
constexpr float effectTime = 0.4f, coinTime = 0.8f;
constexpr float restBetweenPips = 0.3f;  // for the ear: ten dice shoot at once

// Takes a place in table units and gives -1 for the gaps between cells and for everything off the
// board.
int cellAt(Vec2 place) {
    for (int cell = 0; cell < cellCount; ++cell)
        if (Rect::centred(cellPlace(cell) * unit, {152, 166}).contains(place)) return cell;
    return -1;
}

}  // namespace

void Field::awake() {
    object().stretched();
    SaveManager::load(run);
    // EndScreen() compares with this to tell whether the run got any further than the wave it was
    // loaded at.
    savedWave = run.waveIndex;
    constexpr float above = 690, below = 860;
    table = BoardFit(above + below, 0.7f, 24).place(object().child("Table"), above);
    table->add<look::Drawing>([this](Painter& p, Rect) { drawPlay(p); });
    king = table->child("King").at(460, -290).add<look::Friend>("game-die", 136);
    addControls();
    dialogs = shell.canvas().add<DialogController>(shell.palette);
    bursts = table->child("Bursts").add<look::Bursts>(shell.palette);
    table->child("Top").add<look::Drawing>([this](Painter& p, Rect) {
        // A negative cell means a die from the shop. It has no slot yet, so one of level 1 is made
        // up for the picture.
        if (held && held->dragged)
            drawDie(p, held->cell < 0 ? Item(held->type, 1, {}) : *run.slots[held->cell], held->at, boardSide * 1.07f);
        // The stats wait 0.3 seconds after the tap. `selected` must point at a filled slot, and so
        // it is cleared on each new press, at the start of a wave and at the end.
        if (selected >= 0 && selectedAt.since() >= 0.3f) drawStats(p, *run.slots[selected]);
    });
    table->child("Hand").add<look::Hand>([this] { return hint(); });
}

void Field::addControls() {
    Object& row = table->child("Controls").at(0, -760);
    nextWave = look::button(row, {}, 560, {look::Kind::Go, look::Size::Large, "迎战", "ui/play"}, [this] {
        // Asks again whether a wave may start, as the button is hidden only in update().
        if (!shell.playing() || run.playing) return;
        selected = -1;
        run.NextWave();
        sounds().play("bugle");
    });
    speedUp = look::button(row, {}, 360, {.text = "×1", .icon = "ui/fast-forward"},
                           [this] { currentSpeedIterator = (currentSpeedIterator + 1) % std::ssize(gameSpeed); });
}

look::Gesture Field::hint() const {
    if (!shell.playing() || held) return {};
    // An empty board shows how to buy. Once a die is above level 1 merging is known, and the hand
    // stays away.
    if (std::ranges::none_of(run.slots, [](const auto& die) { return die.has_value(); }))
        return look::Gesture::drag({shopPlace(Black), cellPlace(5) * unit});
    if (std::ranges::any_of(run.slots, [](const auto& die) { return die && die->level > 1; })) return {};
    // With `to` below `from` each pair is tried once. Every die is of level 1 here, so the price
    // of that level is the right one.
    for (int from = 0; from < cellCount; ++from)
        for (int to = 0; to < from; ++to)
            if (run.matches(from, to) && run.coins >= statsOf(run.slots[to]->type, 1).upgradeCost)
                return look::Gesture::drag({cellPlace(from) * unit, cellPlace(to) * unit});
    return {};
}

look::Readings Field::readings() const { return {.counters = {{"coin", 1.0 * run.coins, concat(run.coins)}}}; }

void Field::onPress(const Touch& touch) {
    // The first finger keeps the die; others are ignored until it is let go.
    if (held || !shell.playing()) return;
    selected = -1;
    const Vec2 at = toLocal(*table, touch.position);
    if (const int cell = cellAt(at); cell >= 0 && run.slots[cell])
        held = Held{touch.finger, cell, run.slots[cell]->type, at};
    for (Type type : {Black, Red, Blue, Yellow})
        if (Rect::centred(shopPlace(type), {230, 300}).contains(at)) held = Held{touch.finger, -1, type, at};
    if (held) sounds().play("tap");
}

void Field::onDrag(const Touch& touch) {
    if (!held || held->finger != touch.finger) return;
    // An offer that is too dear never counts as dragged, so letting go of it ends in the message
    // about coins.
    if (held->cell < 0 && run.coins < run.cost(held->type)) return;
    // Once the finger has gone further than 24 it remains a drag, even if it comes back to the
    // start.
    held->dragged = held->dragged || distance(touch.start, touch.position) > 24;
    held->at = toLocal(*table, touch.position);
    // Moves the die in the run itself, so its fire points go along with the finger. putBack()
    // undoes this.
    if (held->dragged && held->cell >= 0) run.slots[held->cell]->at = held->at / unit;
}

void Field::putBack() {
    if (held && held->cell >= 0) run.slots[held->cell]->at = cellPlace(held->cell);
    held.reset();
}

void Field::onCancel(const Touch& touch) {
    if (held && held->finger == touch.finger) putBack();
}

void Field::onRelease(const Touch& touch) {
    if (!held || held->finger != touch.finger) return;
    // Takes in the finger's last place, which may not have come as a drag.
    onDrag(touch);
    // Copied because putBack() clears `held`, and put back first so that the run sees the die in
    // its own cell when it buys or moves.
    const Held die = *held;
    putBack();
    if (die.dragged) {
        // Let go outside every cell, the die simply stays where putBack() has set it.
        if (const int cell = cellAt(die.at); cell >= 0)
            answer(die.cell < 0 ? run.buy(die.type, cell) : run.move(die.cell, cell), cell);
    } else if (die.cell >= 0) {
        selected = die.cell;
        selectedAt.mark();
    } else {
        look::shoutOut(*table, Vec2{0, -270}, run.coins < run.cost(die.type) ? "金币不够" : "拖到空格里", shell.palette,
                       60);
    }
}

void Field::answer(Drop drop, int cell) {
    const Vec2 at = cellPlace(cell) * unit;
    if (drop == Drop::merged) {
        // By now the slot holds the merged die: a new level 2 plays variant 1.
        sounds().play("merge", {.variant = run.slots[cell]->level - 1});
        bursts->spark(at, 110);
        king->hop();
    } else if (drop == Drop::bought || drop == Drop::moved) {
        sounds().play("clack");
        bursts->dust(at - Vec2{0, 60});
    } else {
        sounds().play("thud");
        // What is left after this is a merge without enough coins: the die in the target cell
        // shakes and its price is called out.
        if (drop == Drop::refused) return;
        tooDear = cell;
        tooDearAt.mark();
        const Item& die = *run.slots[cell];
        look::shoutOut(*table, Vec2{at.x / 2, at.y + 100},
                       concat("需要 ", statsOf(die.type, die.level).upgradeCost, " 金币"), shell.palette, 60);
    }
}

void Field::update() {
    run.advance(Time::delta);
    // Stops following the run once play is over, so the reported score stays as it was.
    if (shell.playing()) shell.user().score = run.score;
    for (const Event& event : run.takeEvents()) show(event);
    // Set in each update while playing, so the speed chosen with the button takes hold in the next
    // one.
    if (shell.playing()) Time::scale = gameSpeed[currentSpeedIterator];
    nextWave->object().setActive(!run.playing && shell.clockRuns());
    speedUp->object().setActive(run.playing && shell.clockRuns());
    speedUp->look.text = concat("×", gameSpeed[currentSpeedIterator]);
    // Glides to 1 while enemies are about and back to 0 without them. The min() keeps a long frame
    // from overshooting.
    way = mix(way, run.enemies.empty() ? 0.0f : 1.0f, std::min(1.0f, 4 * Time::delta));
    std::erase_if(effects, [](const Effect& e) {
        return e.when.since() > (e.event.kind == Event::gold ? coinTime : effectTime);
    });
}

void Field::show(const Event& event) {
    if (!shell.playing()) return;
    const Vec2 at = event.at * unit;
    switch (event.kind) {
        case Event::shot:
            // The rest is stretched with the speed: 0.3 at normal pace, 0.9 at three times.
            if (pipped.since() < restBetweenPips * Time::scale) break;
            sounds().play("pip", {.variant = event.number + 1});
            pipped.mark();
            break;
        // Gold falls through on purpose, since it needs an effect as well as its sound.
        case Event::gold: sounds().play("coin", {.volume = 0.4f}); [[fallthrough]];
        case Event::impact: effects.push_back({event}); break;
        case Event::killed:
            sounds().play("pop");
            bursts->crumbs(at, shell.palette.pop, 6);
            look::shoutOut(*table, at * 0.92f, concat("+", event.number), shell.palette, event.number > 10 ? 96 : 52);
            break;
        case Event::cleared:
            SaveManager::SaveBoard(run);
            // Who always leaves and goes on later has a record without ever losing.
            if (shell.user().best_score <= 0 && !ChallengeUser::Playing(shell.spec)) shell.hud().passBest();
            currentSpeedIterator = 0;
            sounds().play("bugle");
            king->hop();
            look::shoutOut(*table, Vec2{0, 300}, concat("Round: ", run.waveIndex + 1), shell.palette);
            break;
        case Event::arrived: EndScreen(); break;
    }
}

void Field::EndScreen() {
    SaveManager::markGameOver();
    // Gives up a die still in the hand, so that it is not left hanging where the finger was.
    putBack();
    selected = -1;
    // update() sets the scale only while playing, so without this the end would run at the wave's
    // speed.
    Time::scale = 1;
    sounds().play("fail");
    king->droop();
    table->shake(10, 0.3f);
    // Lost in the first wave after loading and without a new record: loaded at wave 7 and beaten
    // in wave 8, for instance. Only then does the end panel offer to clear the board.
    const bool stuck = run.waveIndex == savedWave + 1 && run.score <= shell.user().best_score;
    shell.endRun(
        {.reason = "发条兵闯过来了", .buttons = stuck ? ways() : std::vector<look::Panel::Choice>{}, .delay = 0.5f});
}

std::vector<look::Panel::Choice> Field::ways() {
    // Before a first wave has been cleared there is nothing worth clearing, whether that wave is
    // running or still to come.
    if (run.waveIndex <= (run.playing ? 1 : 0)) return {};
    return {{"ui/delete", "清空棋盘", [this] { askToStartOver(); }}};
}

// A lost wave earns nothing, so a board that is too weak for it would stay so for ever.
void Field::askToStartOver() {
    dialogs->showYesNoDialog("清空棋盘？", "骰子和金币都会清掉\n从第 1 波重新开始", [this] {
        SaveManager::startOver();
        shell.replay();
    });
}

void Field::drawDice(Painter& p) const {
    const bool carrying = held && held->dragged;
    for (int cell = 0; cell < cellCount; ++cell) {
        const auto& die = run.slots[cell];
        const Vec2 at = cellPlace(cell) * unit;
        const bool own = held && held->cell == cell,
                   twin = carrying && held->cell >= 0 && run.matches(held->cell, cell);
        // A die that would match lights up wherever it lies; an empty cell does so only under the
        // finger.
        if (twin || (carrying && !die && cellAt(held->at) == cell))
            p.roundBox(Rect::centred(at - Vec2{0, 4}, {154, 166}), 36, twin ? look::sunLight : white.alpha(0.7f));
        // The carried die is left out here, because the "Top" layer draws it above everything on
        // the table.
        if (!die || (own && carrying)) continue;
        const float shake = cell == tooDear ? 18 * tooDearAt.wobble(0.3f, 80) : 0;
        // A new die swells by a fifth until 0.11 seconds and is back to size at 0.22; after that
        // the clamp holds the sine at 0.
        const float swell = 1 + 0.2f * std::sin(pi * clamp01(die->age / 0.22f));
        drawDie(p, *die, at + Vec2{shake, twin ? 4 * look::sway(12) : 0}, boardSide * (own ? 1.07f : swell));
    }
}

void Field::drawShots(Painter& p) const {
    for (const Bullet& bullet : run.bullets) {
        p.circle(bullet.at * unit, 15, white);
        p.circle(bullet.at * unit, 11, baseColor[bullet.type]);
    }
    // A coin climbs 112 in its 0.8 seconds. An impact throws four sparks a quarter turn apart, and
    // adding the place to the angle makes neighbouring impacts differ; its event number is a die's
    // colour.
    for (const auto& [event, when] : effects) {
        const Vec2 at = event.at * unit;
        if (event.kind == Event::gold)
            p.picture("coin", at + Vec2{0, 140 * when.since()}, 60, white.alpha(when.left(coinTime)));
        else
            for (int i = 0; i < 4; ++i)
                p.circle(at + Vec2{44 + 130 * when.since(), 0}.rotated(90.0f * i + at.x + at.y),
                         9 * when.left(effectTime), baseColor[event.number]);
    }
}

void Field::drawPlay(Painter& p) const {
    drawTable(p, shell.palette, way);
    p.roundBox({-290, 548, 580, 92}, 46, white);
    // Between waves it names the one to come: a waveIndex of 3 reads "Round 4".
    p.text(concat("Round ", run.waveIndex + !run.playing), {run.playing ? -110.0f : 0, 594}, look::round(54));
    if (run.playing) p.text(concat(run.EnemiesAlive, " / ", run.allEnemy), {160, 594}, look::round(46, look::berry));
    for (Type type : {Black, Red, Blue, Yellow}) drawOffer(p, type, run.cost(type), run.coins >= run.cost(type));
    drawDice(p);
    drawShots(p);
    for (const Enemy& enemy : run.enemies) drawSoldier(p, enemy);
}

}  // namespace Tovani::Game::VovoZU
