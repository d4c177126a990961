/*
 * Shows a maze in which each press grows a hedge and an imp answers with a step, until it gets out
 * or is shut in. press hands the cell to the board, takes back the imp's step and moves the
 * figure, or passes to end when the run is over. The board holds the state of play; `looks` keeps
 * only how far each cell's fade and growth have come, which update advances and draw reads. The
 * imp is an object of its own moved by tweens, so these are stopped before it is placed or scaled
 * anew.
 */
#include "games/agile/ch/field.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/debug_mode.h"

namespace Tovani::Game::Agile::CH {

using namespace engine;

namespace {

constexpr float tileRadius = 56;

/// Standing on a corner; `scale` is 1 for a whole cell.
void drawHexagon(Painter& p, Vec2 at, Color color, float scale = 1) {
    p.picture("hexagon", at, 2 * tileRadius * scale, color);
}

/// The round top of a hedge.
const std::vector<Vec2>& crownOutline() {
    static const std::vector<Vec2> outline = [] {
        // Each corner is an arc of radius 18 about a point 52 - 18 * 1.1547, or about 31.2, from
        // the middle. 1.1547 is 2 divided by the root of 3, which makes the arc touch both sides
        // of a hexagon whose corners lie at 52. Three points on each of six arcs give 18.
        constexpr float radius = 52, round = 18;
        std::vector<Vec2> points;
        for (float corner = 90; corner > -270; corner -= 60)
            for (float turn : {30.0f, 0.0f, -30.0f})
                points.push_back(Vec2{radius - round * 1.1547f, 0}.rotated(corner) +
                                 Vec2{round, 0}.rotated(corner + turn));
        return points;
    }();
    return outline;
}

}  // namespace

// --- the imp ---

void Imp::putOn(Random& random) { disguise = random.range(0, 4); }

// The origin lies at the feet, so the pictures are raised by a share of `height`. Disguise 0 wears
// nothing.
void Imp::draw(Painter& p) {
    p.glow({0, 6}, {60, 24}, look::ink.alpha(0.35f));
    p.picture("smiling-face-with-horns", Vec2{0, height / 2}, height);
    if (disguise == 1) p.picture("sunglasses", Vec2{0, height * 0.56f}, height * 0.66f);
    if (disguise == 2) p.picture("billed-cap", Vec2{height * 0.06f, height * 0.9f}, height * 0.56f);
    if (disguise == 3) p.picture("glasses", Vec2{0, height * 0.56f}, height * 0.7f);
}

// --- the maze ---

Vec2 Field::placeOf(int cell) {
    if (cell == GameController::gate) return placeOf(GameController::columns / 2) + Vec2{0, 130};
    int row = cell / GameController::columns, column = cell % GameController::columns;
    // Rows shift a quarter of the pitch to either side in turn, so each lies half a cell off the
    // next, as hexagons need.
    float shift = row % 2 ? 0.25f : -0.25f;
    return {(static_cast<float>(column - GameController::columns / 2) + shift) * pitch,
            static_cast<float>(GameController::rows / 2 - row) * rowHeight};
}

void Field::awake() {
    object().sized(1016, 1060).at(0, -80);
    // Whoever plays for the first time sees where the imp is about to run.
    addFirstRunHand(shell, object(),
                    [this] { return board.step > 0 ? look::Gesture{} : look::Gesture::tap(placeOf(likelyStep)); });
    imp = object().child("Imp").add<Imp>();
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
}

// Milliseconds since startRun, 12500 after 12.5 seconds. A run that isn't lost gets at least 1,
// which keeps it apart from the 0 of an escape.
int Field::ComputeScore() const {
    if (board.failed) return 0;
    return std::max(1, static_cast<int>((DateTime::now() - play_time).absolute().totalSeconds() * 1000));
}

// Full growth, and a fade at its start: drawCell then blends from this colour to that of a free
// cell.
void Field::leave(int cell, Color color) { looks[static_cast<size_t>(cell)] = {color, 0, 1}; }

void Field::startRun() {
    // The last run's hedges have to be read before StartGame sets up the board. Exits are left
    // out, as drawCell draws those without a fade.
    for (int i = 0; i < GameController::size; ++i)
        if (board[i].state == State::wall && !board[i].gameOver) leave(i, shell.palette.main);
    board.StartGame(dice());
    exits = board.OpenArea();
    play_time = DateTime::now();
    auto& user = shell.user();
    user.set("failed", false);
    user.set("step", 0);
    user.set("play_time", toTree(play_time));

    Object& o = imp->object();
    o.stopTweens();
    o.at(placeOf(board.bot()) - Vec2{0, Imp::stands}).scaled(1);
    o.setAlpha(1);
    imp->putOn(dice());
    look::pop(o);
    // NextStep moves the imp on the board it is asked of, so the guess is made on a copy. The real
    // step comes after the player's hedge and may differ.
    GameController ahead = board;
    likelyStep = ahead.NextStep(dice()).to;
}

void Field::update() {
    // These go by the update and not by seconds: a fade takes about 20 of them, a growth about 10.
    for (auto& look : looks) {
        look.faded = std::min(1.0f, look.faded + 0.05f);
        look.grown = std::min(1.0f, look.grown + 0.1f);
    }
    if (shell.playing()) shell.user().score = ComputeScore();
}

// The nearest cell takes the press if its centre is less than 62 away, so a press well beside the
// maze does nothing. The loop stops before the gate, which therefore can't be chosen.
void Field::onPress(const Touch& touch) {
    Vec2 at = toLocal(object(), touch.position);
    int nearest = 0;
    for (int i = 1; i < GameController::gate; ++i)
        if (distance(placeOf(i), at) < distance(placeOf(nearest), at)) nearest = i;
    if (distance(placeOf(nearest), at) < tileRadius + 6) press(nearest);
}

void Field::press(int cell) {
    // `wall` does the work as well as the test: when it refuses the cell, the imp doesn't get a
    // step either.
    if (!shell.playing() || !board.wall(cell)) return;
    looks[static_cast<size_t>(cell)].grown = 0;
    bursts->dust(placeOf(cell));
    sounds().play("pop");
    auto step = board.NextStep(dice());
    if (step.end != GameController::End::escaped) exits = board.OpenArea();
    shell.user().set("step", board.step);
    // This comes before `leave` because a caught imp stays on its cell and has no trail to fade;
    // for an escape, end starts that fade itself.
    if (step.end != GameController::End::none) return end(step);
    leave(step.from, shell.palette.pop);
    Object& o = imp->object();
    o.stopTweens();  // of a quick player's last press
    // A squash cut short would leave the imp misshapen.
    o.setScale(1);
    o.moveTo(placeOf(step.to) - Vec2{0, Imp::stands}, 0.12f);
    look::squash(o);
}

void Field::end(const GameController::Step& step) {
    auto& user = shell.user();
    const bool escaped = board.failed;
    user.set("failed", escaped);
    user.score = ComputeScore();
    shell.endRun({.reason = escaped ? "小恶魔溜走了，围住它才有成绩" : "", .delay = 1.2f});

    Object& o = imp->object();
    o.stopTweens();
    o.setScale(1);
    if (escaped) {
        leave(step.from, shell.palette.pop);
        // The maze is laid out around the origin, so the exit's own direction points outwards.
        Vec2 exit = placeOf(step.to), out = exit + exit.normalized() * 260;
        o.moveTo(out, 0.6f, ease::linear);
        // Waits 0.4 seconds and fades for 0.2, so the imp is gone just as the move of 0.6 ends.
        o.fadeTo(0, 0.2f).delay(0.4f);
        sounds().play("fail");
        look::shoutOut(object(), exit * 0.75f, "溜了", shell.palette);
    } else {
        o.scaleTo({1.15f, 0.8f, 1}, 0.08f).loop(8, true);  // it stamps its feet
        bursts->spark(placeOf(step.from), 110);
        sounds().play("correct");
        Vec2 at = placeOf(step.from);
        look::shoutOut(object(), {std::clamp(at.x, -350.0f, 350.0f), at.y + 120}, "围住了", shell.palette);
    }
}

// --- the picture ---

void Field::drawCell(Painter& p, int cell) const {
    const auto& c = shell.palette;
    const Look& look = looks[static_cast<size_t>(cell)];
    Vec2 at = placeOf(cell);
    if (board[cell].gameOver) {
        int row = cell / GameController::columns, column = cell % GameController::columns;
        // The arrow points right at 0. The bottom row turns it down, its corners included, since
        // that is tested first; column 0 turns it left.
        return drawExit(p, at, row == GameController::rows - 1 ? -90 : column == 0 ? 180 : 0);
    }
    Color free = mix(look::white, c.sky, 0.4f);
    drawHexagon(p, at - Vec2{0, 9}, mix(c.field, c.main, 0.35f));
    drawHexagon(p, at, look.faded < 1 ? mix(look.left, free, look.faded) : free);
}

void Field::drawExit(Painter& p, Vec2 at, float degrees) const {
    const auto& c = shell.palette;
    drawHexagon(p, at - Vec2{0, 9}, mix(c.pop, c.deep, 0.15f));
    drawHexagon(p, at, mix(look::white, c.pop, 0.42f));
    p.push(at, degrees);
    p.line(std::array{Vec2{-8, 18}, Vec2{10, 0}, Vec2{-8, -18}}, 10, mix(c.pop, c.deep, 0.3f).alpha(0.75f));
    p.pop();
}

// An arch in the far hedge, and a path that widens to the seven cells before it.
void Field::drawGate(Painter& p) const {
    const auto& c = shell.palette;
    const Color path = mix(look::white, c.pop, 0.42f), arrow = mix(c.pop, c.deep, 0.3f).alpha(0.75f);
    p.push(placeOf(GameController::gate));
    p.roundBox({-132, -30, 264, 190}, 92, Paint::radial({50, 130}, 240, c.lit(), c.main));
    p.roundBox({-84, -110, 168, 226}, 68, Paint::vertical({-84, -30, 168, 146}, look::paper, path));
    for (float x : {-116.0f, 116.0f}) p.roundBox({x - 32, -42, 64, 76}, 22, c.shaded());
    // Numbers count from the gate, so the lower edge at -130 lies on the centre line of the top
    // row, where the cells drawn later cover part of it.
    p.polygon({{-84, -28}, {84, -28}, {84, -36}, {355, -80}, {355, -130}, {-355, -130}, {-355, -80}, {-84, -36}}, path);
    for (float y : {-44.0f, 4.0f}) p.line(std::array{Vec2{-24, y - 10}, Vec2{0, y + 12}, Vec2{24, y - 10}}, 12, arrow);
    p.pop();
}

void Field::drawHedge(Painter& p, Vec2 at, float growth) const {
    const auto& c = shell.palette;
    // outBack passes 1 before it settles, so the hedge springs a little too high. From start to
    // end the crown rises from 0 to 26 and the size goes from 0.6 to 1.
    float grown = ease::outBack(growth), height = 26 * grown;
    const float size = 0.6f + 0.4f * grown;
    drawHexagon(p, at - Vec2{0, 9}, c.deep);
    drawHexagon(p, at + Vec2{0, height - 12}, c.shaded(), size);
    Vec2 crown = at + Vec2{0, height};
    p.push(crown, 0, {size, size});
    p.polygon(crownOutline(), Paint::radial({16, 24}, 90, c.lit(), c.main));
    p.pop();
    for (Vec2 leaf : {Vec2{-20, 12}, Vec2{8, 22}, Vec2{20, -8}, Vec2{-8, -20}})
        p.circle(crown + leaf * grown, 9, c.shaded().alpha(0.35f));
}

void Field::draw(Painter& p) {
    const auto& c = shell.palette;
    Rect tray = object().rect();
    look::floatShadow(p, {tray.x, tray.y - 16, tray.w, tray.h + 16}, 72);
    look::lipBox(p, tray, 72, mix(c.field, c.main, 0.28f), mix(c.field, c.main, 0.22f), mix(c.field, c.main, 0.62f),
                 16);
    drawGate(p);
    for (int i = 0; i < GameController::gate; ++i)
        if (board[i].state != State::wall) drawCell(p, i);
    // Hedges come after all the flat cells because they rise above their own; going down row by
    // row lets the nearer ones cover those behind.
    for (int i = 0; i < GameController::size; ++i)
        if (board[i].state == State::wall) drawHedge(p, placeOf(i), looks[static_cast<size_t>(i)].grown);
    drawCounts(p);
    if (debugMode() && board.inGame)
        for (int next : board[board.bot()].cells) p.line(placeOf(board.bot()), placeOf(next), 8, rgb(0x0000FF));
}

// Hedges grown so far, and the exits that the imp can still reach.
void Field::drawCounts(Painter& p) const {
    const auto& c = shell.palette;
    Rect strip{-492, object().rect().y - 224, 984, 152};
    p.roundBox(strip, 52, white.alpha(0.45f));
    float y = strip.centre().y;
    TextStyle caption = look::round(look::bodySize, c.text(), Align::Left),
              number = look::round(look::sectionSize, c.text(), Align::Left);
    drawHedge(p, {-412, y - 6}, 1);
    p.text("步数", {-340, y}, caption);
    p.text(std::to_string(board.step), {-232, y}, number);
    drawExit(p, {80, y + 4}, 0);
    p.text("出口", {152, y}, caption);
    p.text(std::to_string(exits), {260, y}, number);
}

}  // namespace Tovani::Game::Agile::CH
