/*
 * Runs the sliding drawer puzzle on screen. A press picks up a drawer beside the gap, a drag
 * carries it along the line to the gap, and near enough it lands; only then does the board change.
 * The board alone knows which number lies in which cell, and drawers are looked up through it, so
 * the order of board moves and drawer moves matters. New_Start must have run before the clock or
 * the score means anything, and finish hands the result to the shell.
 */
#include "games/agile/fp/cabinet.h"

#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/agile/fp/advice.h"
#include "games/agile/fp/color_util.h"
#include "games/agile/fp/panels.h"
#include "games/agile/fp/top_scores.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/gameframework/value_text.h"
#include "platform/hub/quit_controller.h"
#include "platform/look/speech.h"

namespace Tovani::Game::Agile::FP {

using namespace engine;

namespace {

constexpr float traySide = 984, corner = 60;
// This comes to 240. Four drawers of 216 with five spaces of 24 make up the tray's 984.
constexpr float pitch = obj_tile::side + 24;
// About 62.6, so a drawer lands after roughly 177 of its 240 units.
constexpr float snap = pitch * 0.6f / 2.3f;  // this near to the gap a drawer goes in by itself
constexpr float lifted = 1.05f;

// Number 1 gives 0, which is clamped to the first hue; 2 gives 4, a share of 3 / 49. From 14 on
// the value passes 50 and stays at the last hue.
Color drawerColor(int number) { return BlockColorManager::GetBlockColor(4 * (number - 1)); }

}  // namespace

Color BlockColorManager::GetBlockColor(int blockValue) {
    const float share = clamp01((static_cast<float>(blockValue) - blockValueBegin) / (blockValueEnd - blockValueBegin));
    return ColorUtil{mix(hBegin, hEnd, share) / 360, s / 255, b / 255}.ToColor();
}

void obj_tile::draw(Painter& p) {
    Color c = drawerColor(num);
    Rect box = Rect::centred({}, {side, side});
    if (open > 0) {  // the front has tipped forward; above it the drawer's dark inside
        ColorUtil inside = ColorUtil::RGB2HSB(c);
        inside.b *= 0.3f;
        p.roundBox(box, 0.2f * side, inside.ToColor());
        p.picture("star", Vec2{0, 60}, 84 * open);
    }
    // The front shrinks from 204 high when shut to 112 when open, which bares the dark inside
    // above it.
    Rect face{box.x, box.y + 12, side, side - 12 - 92 * open};
    look::lipBox(p, face, 0.2f * side, mix(c, white, 0.2f), c, look::shaded(c), 12);
    Rect panel = face.grown(-18);
    p.roundBox(panel, 0.14f * side, white.alpha(0.14f));
    p.text(std::to_string(num), face.centre() + Vec2{0, 18 * (1 - open)}, look::round(mix(104.0f, 78.0f, open), white));
    if (open < 0.5f) p.roundBox(Rect::centred({face.centre().x, face.y + 40}, {64, 18}), 9, white.alpha(0.85f));
}

// --- the cabinet ---

Vec2 Cabinet::placeOf(int cell) {
    // Cell 0 lies at (-360, 360) and cell 15 at (360, -360), measured from the tray's middle.
    auto column = static_cast<float>(GameManager::GetJ(cell)), row = static_cast<float>(GameManager::GetI(cell));
    return {(column - 1.5f) * pitch, (1.5f - row) * pitch};
}

void Cabinet::awake() {
    // The stored switch has to be read before the first update, where keepMusicSwitch would write
    // over it.
    loadMusicSwitch(shell);
    object().sized(traySide, traySide).at(0, -120);
    owl = object().child("Owl").anchored({0, 1}).at(150, -12).add<look::Friend>("owl", 200);
    // Slot 0 stays empty because 0 stands for the gap, so drawerAt must not be asked for the gap's
    // cell.
    for (int number = 1; number < GameManager::size; ++number)
        p_tile[static_cast<size_t>(number)] = object().child("Drawer").at(placeOf(number - 1)).add<obj_tile>(number);
    // Order 2 keeps the advice above a lifted drawer, which has order 1.
    object().child("Advice").ordered(2).add<look::Drawing>([this](Painter& p, Rect) { drawAdvice(p); });
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
    // The hand can point at the last two cells without asking the board, since MatrixRand leaves
    // the gap in the last one. It disappears with the first step.
    addFirstRunHand(shell, object(), [this] {
        return steps > 0 ? look::Gesture{}
                         : look::Gesture::drag({placeOf(GameManager::size - 2), placeOf(GameManager::size - 1)});
    });
}

look::Readings Cabinet::readings() const {
    const std::string time =
        forProduct ? valueText(Unit::milliseconds, shell.user().score) : valueText(Unit::seconds, used_time);
    return {.score = time, .progress = inOrder()};
}

std::vector<look::Panel::Choice> Cabinet::ways() {
    return {{"ui/trophy", "本机纪录", [this] { C_Canvas_TopScore::Show_Form(shell); }},
            {"ui/volume", "音量", [this] { C_Canvas_Options::Show_Form(shell); }},
            QuitController::way()};
}

void Cabinet::start() { applyMusic(shell); }
// The volume belongs to the shared sound system, so it is put back to full when this scene goes.
void Cabinet::onDestroy() { sounds().setMusicVolume(1); }

float Cabinet::inOrder() const {
    int there = 0;
    for (int number = 1; number < GameManager::size; ++number) there += board.inPlace(number);
    return static_cast<float>(there) / (GameManager::size - 1);
}

int Cabinet::GetSeconds() const {
    return static_cast<int>((DateTime::now() - play_time).absolute().totalSeconds() * 1000);
}

void Cabinet::New_Start() {
    board.MatrixRand(dice());
    used_time = 0;
    steps = 0;
    // Forgetting the held drawer keeps a drag from the last run from acting on the new board.
    held = {};
    forProduct = ChallengeUser::Playing(shell.spec);
    play_time = DateTime::now();
    shell.user().set("play_time", toTree(play_time));
    owl->cheerUp();
    for (int cell = 0; cell < GameManager::size; ++cell) {
        // IsNull is true for a cell that holds a number, as MatrixRand's search for a free cell
        // shows. The gap is skipped here because it has no drawer.
        if (!board.IsNull(cell)) continue;
        obj_tile& drawer = drawerAt(cell);
        drawer.open = 0;
        Object& o = drawer.object();
        // Tweens left from the last run would otherwise pull the drawer away from its new place.
        o.stopTweens();
        o.at(placeOf(cell)).scaled(1).ordered(0);
        look::pop(o);
    }
}

void Cabinet::update() {
    // This runs before the check for play so that a switch changed during a pause is stored too.
    keepMusicSwitch(shell);
    if (!shell.playing()) return;
    used_time += Time::delta;
    if (forProduct) shell.user().score = GetSeconds();
}

void Cabinet::onPress(const Touch& touch) {
    // One drawer at a time: while one is held, further fingers are ignored.
    if (!shell.playing() || held.cell >= 0) return;
    Vec2 at = toLocal(object(), touch.position);
    for (int cell = 0; cell < GameManager::size; ++cell) {
        // Only the neighbours of the gap have a target; the gap itself and all other cells give
        // none.
        auto gap = board.GetTransform(cell);
        if (!gap || !Rect::centred(placeOf(cell), {pitch, pitch}).contains(at)) continue;
        // The offset to the finger is kept so that the drawer doesn't jump under it on the first
        // drag.
        held = {cell, *gap, touch.finger, placeOf(cell) - at};
        Object& o = drawerAt(cell).object();
        o.stopTweens();
        o.at(placeOf(cell)).scaled(lifted).ordered(1);
        sounds().play("tap");
    }
}

void Cabinet::onDrag(const Touch& touch) {
    if (held.cell < 0 || touch.finger != held.finger || !shell.playing()) return;
    Vec2 startV = placeOf(held.cell), endV = placeOf(held.to), at = toLocal(object(), touch.position) + held.hh;
    // The two cells share a row or a column, so one of the ranges is a single value and the drawer
    // can move only along the line between them.
    at = {std::clamp(at.x, std::min(startV.x, endV.x), std::max(startV.x, endV.x)),
          std::clamp(at.y, std::min(startV.y, endV.y), std::max(startV.y, endV.y))};
    drawerAt(held.cell).object().setPosition(at);
    if (distance(at, endV) < snap) land();
}

void Cabinet::onRelease(const Touch& touch) {
    // There is no check for play here, so a drawer is also let go when the run has been
    // interrupted.
    if (held.cell < 0 || touch.finger != held.finger) return;
    auto [cell, to, finger, hh] = std::exchange(held, {});
    Object& o = drawerAt(cell).object();
    // This is measured before letGo sends the drawer home. Under 8 units counts as a tap.
    bool tapped = distance(o.position().xy(), placeOf(cell)) < 8;
    letGo(cell);
    // A tap shows where the drawer can be pulled.
    if (tapped)
        o.moveTo(mix(placeOf(cell), placeOf(to), 0.25f), 0.08f).then([&o, cell] { o.moveTo(placeOf(cell), 0.12f); });
}

// Settles the drawer that the board has in this cell. A failed drag passes the old cell; land
// passes the new one after the board has moved.
void Cabinet::letGo(int cell) {
    Object& o = drawerAt(cell).object();
    o.ordered(0);
    o.moveTo(placeOf(cell), 0.07f);
    o.scaleTo(1, 0.07f);
}

void Cabinet::land() {
    auto [from, to, finger, hh] = std::exchange(held, {});
    // The number must be read before the move, because afterwards this cell is the gap.
    int number = board[from];
    board.move(from);
    ++steps;
    letGo(to);
    sounds().play("slide");
    if (board.inPlace(number)) {
        sounds().play("count", {.variant = 1 + number / 3});
        bursts->spark(placeOf(to), obj_tile::side * 0.6f);
        // Numbers 4, 8 and 12 close a row, so the owl hops for them.
        if (number % GameManager::N == 0) owl->hop();
    }
    if (board.IsGameOver()) finish();
}

// All drawers spring open, one after another.
void Cabinet::finish() {
    auto& user = shell.user();
    // Rounds to four decimals: 12.34567 is stored as 12.3457.
    user.set("used_time", std::round(used_time * 10000) / 10000);
    user.score = GetSeconds();
    const std::string name = BaseUser::GetNickName();
    enterTopScore({name.empty() ? "Name" : name, user.score, used_time, steps});
    const auto Step_v = [this](look::Panel& result) {
        result.text(concat("共 ", steps, " 步"), look::round(look::rowTitleSize));
    };
    // The last drawer starts at 0.1 + 0.09 * 15 = 1.45 seconds and takes 0.25, so all are open
    // before the 1.9 are over.
    shell.endRun({.more = Step_v, .delay = 1.9f});
    for (int number = 1; number < GameManager::size; ++number) {
        auto drawer = p_tile[static_cast<size_t>(number)];
        after(0.1f + 0.09f * static_cast<float>(number), [this, drawer, number] {
            sounds().play("star", {.variant = 1 + number / 3});
            engine::number(drawer->object(), 0, 1, 0.25f, [drawer](float open) { drawer->open = open; }, ease::outBack);
            if (number % GameManager::N == 1) owl->hop();
        });
    }
}

// --- the picture ---

void Cabinet::draw(Painter& p) {
    const auto& c = shell.palette;
    Rect tray = object().rect();
    look::floatShadow(p, {tray.x, tray.y - 16, tray.w, tray.h + 16}, corner);
    look::lipBox(p, tray, corner, mix(c.main, c.deep, 0.3f), mix(c.main, c.deep, 0.45f), c.deep, 16);
    for (int cell = 0; cell < GameManager::size; ++cell)
        p.roundBox(Rect::centred(placeOf(cell), {obj_tile::side, obj_tile::side}), 0.2f * obj_tile::side,
                   c.deep.alpha(0.55f));
    if (shell.playing()) drawOrder(p);  // the start panel's captions stand there
}

// The owl teaches the way to who has never found it: what goes where next.
void Cabinet::drawAdvice(Painter& p) const {
    // Before the first step the hand does the teaching, so the owl stays silent.
    if (steps == 0 || !isFirstRun(shell)) return;
    const auto advice = adviceFor(board);
    if (!advice) return;
    // The order must match Advice::Kind, whose value is the index: home, ahead, behind, away.
    constexpr const char* says[]{"{0} 到圈里去", "{0} 先占 {1} 的格子", "{0} 跟在 {1} 后面", "先把 {0} 挪开"};
    const Rect bubble{-210, traySide / 2 + 146, 520, 100};
    look::drawSpeechBubble(p, bubble, 50, {bubble.x - 36, bubble.y + 20}, white);
    p.text(fill(says[advice->kind], advice->number, advice->partner), bubble.centre(),
           look::round(look::rowTitleSize, look::ink));
    p.ring(placeOf(advice->cell), 0.47f * obj_tile::side, 14, shell.palette.pop);
}

// The goal in small: each number lights up once its drawer is where it belongs.
void Cabinet::drawOrder(Painter& p) const {
    const auto& c = shell.palette;
    Rect strip{-traySide / 2, -traySide / 2 - 190, traySide, 120};
    p.roundBox(strip, 52, white.alpha(0.45f));
    for (int number = 1; number < GameManager::size; ++number) {
        // Number 8 sits in the middle; 1 and 15 lie 434 to either side, within the strip's 492.
        Vec2 at{(static_cast<float>(number) - 8) * 62, strip.centre().y};
        bool there = board.inPlace(number);
        if (there) p.roundBox(Rect::centred(at, {56, 72}), 16, drawerColor(number));
        p.text(std::to_string(number), at, look::round(look::noteSize, there ? white : c.text().alpha(0.55f)));
    }
}

}  // namespace Tovani::Game::Agile::FP
