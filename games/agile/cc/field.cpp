/*
 * Shows the odd-tile game and turns presses into its rules. startRun makes a GameController; after
 * that update spends the countdown, and onPress asks the controller about the tile under the
 * finger and goes on to hit or miss. Those two set off sounds, tweens and the stamps `fanned` and
 * `missedAt`, from which draw works out the moving tiles anew each frame. Until the first startRun
 * `game` is empty: update, onPress and draw check for that, blockSize and placeOf don't.
 */
#include "games/agile/cc/field.h"

#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/agile/cc/feather.h"
#include "platform/look/hand.h"
#include "platform/look/meter.h"

namespace Tovani::Game::Agile::CC {

using namespace engine;

namespace {

// The camera sees 180 units of height on a screen of 9 to 16; tiles stand 0.1 of them apart.
constexpr float unit = 1920.0f / 180, SPACE = 0.1f * unit, blockInitSize = 45.4f * unit;
// The tiles together take 2 * blockInitSize, about 968.5, on every board, since each shrinks as 2
// / side. Ten gaps leave room for the nine of the largest board; with the margin of 16 that makes
// about 995.
constexpr float plate = 2 * blockInitSize + 10 * SPACE + 16;
constexpr size_t garlandLength = 8;

}  // namespace

float Field::blockSize() const { return blockInitSize * game->board().scaleFactor(); }

// Dividing by `side` gives the column and the remainder the row, both counted from the middle. On
// a board of 2 the pitch is about 485.3, so cell 1 is column 0, row 1 and stands at (-242.7,
// 242.7).
Vec2 Field::placeOf(int cell) const {
    const int side = game->board().side;
    const float pitch = blockSize() + SPACE, middle = static_cast<float>(side - 1) / 2;
    return {(static_cast<float>(cell / side) - middle) * pitch, (static_cast<float>(cell % side) - middle) * pitch};
}

void Field::awake() {
    object().sized(plate, plate).at(0, -140);
    Object& edge = object().child("Flamingo").anchored({0, 1}).at(190, 14);
    flamingo = edge.add<look::Friend>("wader", 370);
    clock = object().child("Clock").anchored({1, 1}).sized(420, 132).at(-226, 100);
    clock->add<look::Drawing>([this](Painter& p, Rect box) { drawClock(p, box); });
    garland = object().child("Garland").at(0, -plate / 2 - 140);
    garland->add<look::Drawing>([this](Painter& p, Rect) { drawGarland(p); });
    tapGuide = object().child("Guide").anchored({0.5f, 0}).sized(plate, 176).at(0, -140);
    tapGuide->add<look::Drawing>([this](Painter& p, Rect box) { drawGuide(p, box); });
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
}

void Field::startRun() {
    game.emplace(dice());
    fanFrom = {};
    fanned.mark();
    missedAt.clear();
    lastSecond = 0;
    found.clear();
    flamingo->cheerUp();
    tapGuide->setActive(true);
    look::pop(*tapGuide);
}

void Field::update() {
    if (!game || !shell.clockRuns()) return;
    // True comes only once a run, since the controller stops counting as it says so.
    if (game->pass(Time::delta)) {
        flamingo->droop();
        shell.endRun({.reason = "时间到了", .delay = 0.9f});
        return;
    }
    const int second = static_cast<int>(game->Timer());
    // The truncated second changes just below 5, 4, 3, 2 and 1, so the tick sounds once for each
    // and not in every frame; the one for 0 is higher.
    if (game->playable() && second < 5 && second != lastSecond) {
        sounds().play("tap", {.pitch = second == 0 ? 1.5f : 1.0f});
        look::swell(*clock);
    }
    lastSecond = second;
}

void Field::onPress(const Touch& touch) {
    if (!game || !shell.playing()) return;
    const Vec2 finger = toLocal(object(), touch.position);
    const float side = blockSize();
    for (int cell = 0; cell < game->board().cells(); ++cell) {
        const Vec2 place = placeOf(cell);
        if (!Rect::centred(place, {side, side}).contains(finger)) continue;
        // OnClick replaces the board on a hit, so the old colour, place and size are taken before
        // it.
        const Color color = game->board().other;
        if (game->OnClick(cell)) hit(place, color, side);
        else miss(cell);
        return;
    }
}

void Field::hit(Vec2 place, Color color, float side) {
    shell.user().score = game->score();
    tapGuide->setActive(false);
    fanFrom = place;
    fanned.mark();
    // A shake still going would pass to the new board's tile of the same number.
    missedAt.clear();
    sounds().play("merge", {.variant = std::min(shell.user().score, 8)});
    bursts->spark(place, std::min(side * 0.55f, 110.0f));
    flamingo->hop();

    // The found feather darts off and swims with the others.
    Object& feather = garland->child("Found").at({place.x, place.y + plate / 2 + 140, 0});
    feather.add<look::Drawing>([color, side](Painter& p, Rect) { drawFeather(p, {}, side, color); });
    // The slot it will have on landing: with eight there the oldest goes, so the newcomer takes
    // the last, number 7.
    const Vec2 free = garlandPlace(std::min(found.size(), garlandLength - 1));
    // 96 is the size that drawGarland uses, so the feather keeps its size when the garland takes
    // it over; from a side of 484 the scale is about 0.2.
    feather.scaleTo(96 / side, 0.34f, ease::outQuad);
    feather.turnBy(-360, 0.34f, ease::linear);
    feather.moveTo({free.x, free.y, 0}, 0.34f, ease::inOutQuad).then([this, &feather, color] {
        found.push_back(color);
        if (found.size() > garlandLength) found.erase(found.begin());
        feather.destroy();
    });
}

// The controller has already taken the second off; this only shows it.
void Field::miss(int cell) {
    missed = cell;
    missedAt.mark();
    sounds().play("fail");
    look::refuse(*clock);
    look::shoutOut(*clock, {0, 96}, "-1", shell.palette, 84);
}

void Field::draw(Painter& p) {
    // One even colour behind all feathers, so that none seems paler than it is.
    const Rect tray = object().rect().grown(14);
    p.roundBox({tray.x - 14, tray.y - 40, tray.w + 28, 200}, 76, white.alpha(0.25f));
    look::lipBox(p, tray, 56, white, white, shell.palette.lit(), 24);
    if (!game) return;
    const Board& board = game->board();
    // A little smaller than the box that onPress tests: at a side of 484.3 the feather is about
    // 466.6, at 96.9 about 86.9.
    const float side = blockSize(), face = side - 8 - 0.02f * side;
    const bool over = game->gameOver();  // the odd one shows itself
    for (int cell = 0; cell < board.cells(); ++cell) {
        Vec2 place = placeOf(cell);
        // The board fans out from where the last feather lay.
        const float since = fanned.since() - 0.00011f * distance(place, fanFrom);
        // `since` starts below zero for far tiles: one 900 units off waits about 0.1 seconds.
        const float grown = look::popSize(since);
        // `missed` keeps its number after a hit, so the stamp alone tells whether a tile shakes.
        if (cell == missed) place.x += 0.1f * side * missedAt.wobble(0.3f, 84);
        p.pushAlpha(over && cell != board.odd ? 0.3f : 1);
        drawFeather(p, place, face * grown, cell == board.odd ? board.other : board.base);
        p.popAlpha();
    }
}

Vec2 Field::garlandPlace(size_t feather) const {
    // Eight slots 120 apart run from -420 to 420; the 0.9 for each slot puts neighbours out of
    // step.
    const auto n = static_cast<float>(feather);
    return {(n - 3.5f) * 120, 10 * static_cast<float>(std::sin(Time::now * 1.4 + n * 0.9))};
}

void Field::drawGarland(Painter& p) const {
    for (size_t i = 0; i < found.size(); ++i) {
        const Vec2 place = garlandPlace(i);
        p.ellipse({place.x, -52}, {62, 9}, white.alpha(0.4f));
        drawFeather(p, place, 96, found[i]);
    }
}

void Field::drawClock(Painter& p, Rect box) const {
    const float left = game ? game->Timer() : GameController::initTimer;
    const bool hurry = left < 5;
    look::floatShadow(p, box, box.h / 2);
    p.roundBox(box, box.h / 2, white);
    p.picture("stopwatch", Vec2{box.x + 74, box.centre().y}, 92);
    p.text(std::to_string(static_cast<int>(left)), {box.x + 190, box.centre().y},
           look::round(88, hurry ? look::berry : look::ink));
    const Rect bar{box.x + 256, box.centre().y - 13, 124, 26};
    look::drawMeter(p, bar, left / GameController::initTimer, hurry ? look::berry : look::sun);
}

// Says without words: of these, press the one that differs.
void Field::drawGuide(Painter& p, Rect box) const {
    if (!shell.playing()) return;  // the start panel's captions stand there
    const auto& c = shell.palette;
    p.roundBox(box, 52, look::paper);
    const Color base = mix(c.main, c.field, 0.35f), other = mix(c.main, white, 0.5f);
    for (int i = 0; i < 4; ++i) {
        const Vec2 place{box.x + 116 + 124 * static_cast<float>(i), box.centre().y};
        drawFeather(p, place, 108, i == 2 ? other : base);
    }
    look::drawGesture(p, look::Gesture::tap({box.x + 116 + 124 * 2, box.centre().y}),
                      static_cast<float>(Time::sinceSceneLoad));
    p.text("点不一样的", {box.right() - 48, box.centre().y}, look::round(look::rowTitleSize, c.deep, Align::Right));
}

}  // namespace Tovani::Game::Agile::CC
