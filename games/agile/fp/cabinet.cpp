#include "games/agile/fp/cabinet.h"

#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/agile/fp/panels.h"
#include "games/agile/fp/top_scores.h"
#include "platform/account/base_user.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/gameframework/value_text.h"

namespace Tovani::Game::Agile::FP {

using namespace engine;

namespace {

constexpr float traySide = 984, corner = 60;
constexpr float pitch = Drawer::side + 24;
constexpr float snap = pitch * 0.6f / 2.3f;  // this near to the gap a drawer goes in by itself
constexpr float lifted = 1.05f;

}  // namespace

Color drawerColor(int number) {
    constexpr float firstHue = 205, lastHue = 335, saturation = 0.58f, value = 0.93f;
    float share = clamp01((4 * static_cast<float>(number - 1) - 1) / 49);
    return hsv(mix(firstHue, lastHue, share) / 360, saturation, value);
}

void Drawer::draw(Painter& p) {
    Color c = drawerColor(number);
    Rect box = Rect::centred({}, {side, side});
    if (open > 0) {  // the front has tipped forward; above it the drawer's dark inside
        p.roundBox(box, 0.2f * side, look::night.alpha(0.75f));
        p.picture("star", Vec2{0, 60}, 84 * open);
    }
    Rect face{box.x, box.y + 12, side, side - 12 - 92 * open};
    look::lipBox(p, face, 0.2f * side, mix(c, white, 0.2f), c, look::shaded(c), 12);
    Rect panel = face.grown(-18);
    p.roundBox(panel, 0.14f * side, white.alpha(0.14f));
    p.text(std::to_string(number), face.centre() + Vec2{0, 18 * (1 - open)},
           look::round(mix(104.0f, 78.0f, open), white));
    if (open < 0.5f) p.roundBox(Rect::centred({face.centre().x, face.y + 40}, {64, 18}), 9, white.alpha(0.85f));
}

// --- the cabinet ---

Vec2 Cabinet::placeOf(int cell) {
    auto column = static_cast<float>(cell % Board::side), row = static_cast<float>(cell / Board::side);
    return {(column - 1.5f) * pitch, (1.5f - row) * pitch};
}

void Cabinet::awake() {
    object().sized(traySide, traySide).at(0, -120);
    owl = object().child("Owl").anchored({0, 1}).at(150, -12).add<look::Friend>("owl", 200);
    for (int number = 1; number < Board::size; ++number)
        drawers[static_cast<size_t>(number)] = object().child("Drawer").at(placeOf(number - 1)).add<Drawer>(number);
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
    addFirstRunHand(shell, object(), [this] {
        return steps > 0 ? look::Gesture{} : look::Gesture::drag({placeOf(Board::size - 2), placeOf(Board::size - 1)});
    });
}

// The clock on show goes on behind the pause panel; the result doesn't count that time.
look::Readings Cabinet::readings() const {
    return {.score = valueText(Unit::seconds, board.solved() ? usedTime : milliseconds() / 1000.0),
            .progress = inOrder()};
}

std::vector<look::Panel::Choice> Cabinet::ways() {
    return {{"ui/trophy", "排行榜", [this] { showTopScores(shell); }},
            {"ui/settings", "选项", [this] { showOptions(shell); }}};
}

void Cabinet::start() { applyMusic(); }
void Cabinet::onDestroy() { sounds().setMusicVolume(1); }

float Cabinet::inOrder() const {
    int there = 0;
    for (int number = 1; number < Board::size; ++number) there += board.inPlace(number);
    return static_cast<float>(there) / (Board::size - 1);
}

int Cabinet::milliseconds() const {
    return static_cast<int>((DateTime::now() - began).absolute().totalSeconds() * 1000);
}

void Cabinet::startRun() {
    board.shuffle(dice());
    usedTime = 0;
    steps = 0;
    held = {};
    began = DateTime::now();
    shell.user().set("play_time", toTree(began));
    owl->cheerUp();
    for (int cell = 0; cell < Board::size; ++cell) {
        if (board[cell] == 0) continue;
        Drawer& drawer = drawerAt(cell);
        drawer.open = 0;
        Object& o = drawer.object();
        o.stopTweens();
        o.at(placeOf(cell)).scaled(1).ordered(0);
        look::pop(o);
    }
}

void Cabinet::update() {
    if (shell.playing()) usedTime += Time::delta;
}

void Cabinet::onPress(const Touch& touch) {
    if (!shell.playing() || held.cell >= 0) return;
    Vec2 at = toLocal(object(), touch.position);
    for (int cell = 0; cell < Board::size; ++cell) {
        auto gap = board.gapBeside(cell);
        if (!gap || !Rect::centred(placeOf(cell), {pitch, pitch}).contains(at)) continue;
        held = {cell, *gap, touch.finger, placeOf(cell) - at};
        Object& o = drawerAt(cell).object();
        o.stopTweens();
        o.at(placeOf(cell)).scaled(lifted).ordered(1);
        sounds().play("tap");
    }
}

void Cabinet::onDrag(const Touch& touch) {
    if (held.cell < 0 || touch.finger != held.finger || !shell.playing()) return;
    Vec2 from = placeOf(held.cell), to = placeOf(held.to), at = toLocal(object(), touch.position) + held.grip;
    at = {std::clamp(at.x, std::min(from.x, to.x), std::max(from.x, to.x)),
          std::clamp(at.y, std::min(from.y, to.y), std::max(from.y, to.y))};
    drawerAt(held.cell).object().setPosition(at);
    if (distance(at, to) < snap) land();
}

void Cabinet::onRelease(const Touch& touch) {
    if (held.cell < 0 || touch.finger != held.finger) return;
    auto [cell, to, finger, grip] = std::exchange(held, {});
    Object& o = drawerAt(cell).object();
    bool tapped = distance(o.position().xy(), placeOf(cell)) < 8;
    letGo(cell);
    // A tap shows where the drawer can be pulled.
    if (tapped)
        o.moveTo(mix(placeOf(cell), placeOf(to), 0.25f), 0.08f).then([&o, cell] { o.moveTo(placeOf(cell), 0.12f); });
}

void Cabinet::letGo(int cell) {
    Object& o = drawerAt(cell).object();
    o.ordered(0);
    o.moveTo(placeOf(cell), 0.07f);
    o.scaleTo(1, 0.07f);
}

void Cabinet::land() {
    auto [from, to, finger, grip] = std::exchange(held, {});
    int number = board[from];
    board.move(from);
    ++steps;
    letGo(to);
    sounds().play("slide");
    if (board.inPlace(number)) {
        sounds().play("count", {.variant = 1 + number / 3});
        bursts->spark(placeOf(to), Drawer::side * 0.6f);
        if (number % Board::side == 0) owl->hop();
    }
    if (board.solved()) finish();
}

// All drawers spring open, one after another.
void Cabinet::finish() {
    auto& user = shell.user();
    user.set("used_time", std::round(usedTime * 10000) / 10000);
    user.score = milliseconds();
    const std::string name = BaseUser::GetNickName();
    enterTopScore({name.empty() ? "Name" : name, user.score, usedTime, steps});
    shell.endRun({.delay = 1.9f});
    for (int number = 1; number < Board::size; ++number) {
        auto drawer = drawers[static_cast<size_t>(number)];
        after(0.1f + 0.07f * static_cast<float>(number), [this, drawer, number] {
            sounds().play("star", {.variant = 1 + number / 3});
            engine::number(
                drawer->object(), 0, 1, 0.25f, [drawer](float open) { drawer->open = open; }, ease::outBack);
            if (number % Board::side == 1) owl->hop();
        });
    }
}

// --- the picture ---

void Cabinet::draw(Painter& p) {
    const auto& c = shell.palette;
    Rect tray = object().rect();
    look::floatShadow(p, {tray.x, tray.y - 16, tray.w, tray.h + 16}, corner);
    look::lipBox(p, tray, corner, mix(c.main, c.deep, 0.3f), mix(c.main, c.deep, 0.45f), c.deep, 16);
    for (int cell = 0; cell < Board::size; ++cell)
        p.roundBox(Rect::centred(placeOf(cell), {Drawer::side, Drawer::side}), 0.2f * Drawer::side,
                   c.deep.alpha(0.55f));
    drawOrder(p);
}

// The goal in small: each number lights up once its drawer is where it belongs.
void Cabinet::drawOrder(Painter& p) const {
    const auto& c = shell.palette;
    Rect strip{-traySide / 2, -traySide / 2 - 190, traySide, 120};
    p.roundBox(strip, 52, white.alpha(0.45f));
    for (int number = 1; number < Board::size; ++number) {
        Vec2 at{(static_cast<float>(number) - 8) * 62, strip.centre().y};
        bool there = board.inPlace(number);
        if (there) p.roundBox(Rect::centred(at, {56, 72}), 16, drawerColor(number));
        p.text(std::to_string(number), at, look::round(look::noteSize, there ? white : c.text().alpha(0.55f)));
    }
}

}  // namespace Tovani::Game::Agile::FP
