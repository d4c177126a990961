/*
 * Shows a board of numbers as cushions that slide, merge and pop up. A key or a swipe calls
 * move(): the board settles the whole move at once, and its steps then drive the slides. The tiles
 * array follows the board cell by cell, but a merged cushion gets its new number only when the
 * slide into it ends. So the slides of one move must finish before the board changes again. A full
 * board without equal neighbours ends the run.
 */
#include "games/eliminate/v2048/field.h"

#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "games/eliminate/v2048/input.h"
#include "platform/account/notices.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/debug_mode.h"

namespace Tovani::Game::Eliminate::V2048 {

using namespace engine;

namespace {

constexpr float delay = 0.08f;  // seconds that a move takes
constexpr float gap = 24, traySide = 984, corner = 60;
constexpr const char* reviveKey = "revive";

struct ScoreTracker {
    static constexpr const char* HighScore = "2048ClassicHighScore";
    static void setScore(int score) {
        if (score > settings().getInt(HighScore)) settings().setInt(HighScore, score);
    }
};

int stepOf(int number) {  // 2 is 0, 4 is 1 …
    int step = -1;
    // Counts halvings down to 1: 24 goes 12, 6, 3, 1 and gives 3. Anything below 2 gives -1.
    for (; number > 1; number /= 2) ++step;
    return step;
}

struct TileStyle {
    Color TileColor, TextColor;
};
TileStyle styleOf(int number) { return {look::valueColor(stepOf(number)), look::valueTextColor(stepOf(number))}; }

look::Gesture swipeTowards(MoveDirection direction) {
    const float sign = direction == MoveDirection::Right || direction == MoveDirection::Up ? 1 : -1;
    const bool flat = direction == MoveDirection::Right || direction == MoveDirection::Left;
    // Reach is half the way, so the hand covers 460 across or 300 up and down, through the middle.
    const Vec2 middle{0, -290}, reach = flat ? Vec2{230 * sign, 0} : Vec2{0, 150 * sign};
    return look::Gesture::swipe(middle - reach, middle + reach);
}

// Radius, lip and stitches are shares of the width, so the small cushions among the goals look
// like those on the tray.
void drawCushion(Painter& p, Rect face, int number, float textSize) {
    const auto [c, textColor] = styleOf(number);
    look::lipBox(p, face, 0.2f * face.w, mix(c, white, 0.12f), c, look::shaded(c), 0.06f * face.w);
    const float seam = 0.07f * face.w;  // it is stitched
    p.dashedBox(face.grown(-seam), 0.15f * face.w, 0.022f * face.w, 0.07f * face.w, mix(c, textColor, 0.25f));
    TextStyle style = look::round(textSize, textColor);
    style.width = face.w * 0.84f;
    p.text(std::to_string(number), face.centre(), style);
}

}  // namespace

void Cushion::draw(Painter& p) {
    drawCushion(p, Rect::centred({0, 6}, {side, side - 12}), number, number < 100 ? 108 : number < 1000 ? 88 : 72);
}

void Field::awake() {
    object().sized(traySide, traySide).at(0, -140);
    Object& edge = object().child("Cat").anchored({0, 1}).at(142, -14);
    cat = edge.add<look::Friend>("cat-face", 200);
    edge.child("Paws").add<look::Drawing>([this](Painter& p, Rect) {
        const float up = cat->raised();
        for (float x : {-72.0f, 72.0f})
            p.circle({x, up + 2}, 28, Paint::radial({x + 8, up + 12}, 40, rgb(0xFFC93C), rgb(0xF59A23)));
    });
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(shell.palette);
    const auto move = [this](MoveDirection direction) { this->move(direction); };
    shell.field().child("Input").stretched().with<InputManager>(move).with<TouchInputManager>(move);
    addFirstRunHand(shell, object(), [this] { return swipeTowards(board.likelyMove()); });
}

Vec3 Field::placeOf(int cell) {
    constexpr float pitch = Cushion::side + gap;
    auto indCol = static_cast<float>(cell % GameManager::side), indRow = static_cast<float>(cell / GameManager::side);
    // The pitch is 240 and y grows upwards, so row 0 is the highest: cell 6, column 2 of row 1,
    // lies at (120, 120).
    return {(indCol - 1.5f) * pitch, (1.5f - indRow) * pitch, 0};
}

void Field::startRun() {
    for (auto& tile : tiles)
        if (tile) tile->object().destroy();
    board = {};
    // Each run has one revive; revive() counts it under this key.
    settings().setInt(reviveKey, 0);
    cat->cheerUp();
    generate();
    generate();
}

Cushion& Field::put(int cell, int number) {
    Object& o = object().child("Tile").at(placeOf(cell));
    auto& tile = o.add<Cushion>(number);
    tiles[static_cast<size_t>(cell)] = tile;
    return tile;
}

void Field::generate() {
    // The board chooses cell and number; when it is full it gives none, and nothing is put.
    if (auto cell = board.generate(dice())) look::pop(put(*cell, board[*cell]).object());
}

void Field::move(MoveDirection direction) {
    if (!shell.playing()) return;
    // What is still on its way from the last move arrives now: the finger never waits.
    for (auto& slide : sliding) slide.finish();
    sliding.clear();

    // merge() reads its number from the board, so the earlier slides have to end before this
    // changes it.
    auto move = board.move(direction);
    // Plays even when nothing moves. The variant climbs with the gain: 4 gives 1, 24 gives 3, and
    // from 64 on it stays at 5.
    sounds().play(move.gained ? "merge" : "slide", {.variant = std::min(5, stepOf(std::max(2, move.gained)))});
    if (!move.moveMade()) return;

    // The steps come in an order in which a tile leaves its cell before the one behind takes it,
    // so the slot is free by then.
    for (auto [from, to, merged] : move.steps) {
        auto moving = std::exchange(tiles[static_cast<size_t>(from)], nullptr);
        auto slide = moving->object().moveTo(placeOf(to), delay, ease::outQuad);
        // The cushion already in the target cell keeps the slot; the merged one is destroyed once
        // it has slid there.
        if (merged) slide.then([this, to, moving] { merge(to, moving); });
        else tiles[static_cast<size_t>(to)] = moving;
        sliding.push_back(slide);
    }
    shell.user().score += move.gained;
    generate();
    ScoreTracker::setScore(shell.user().score);
    // Asked after generate(), as the new tile can fill the last gap.
    if (!board.canMove()) gameOver();
}

void Field::gameOver() {
    cat->droop();
    Ending ending{.reason = "满了，动不了了", .delay = 0.6f};
    if (debugMode()) ending.buttons = {{"ui/heart", "复活", [this] { revive(); }}};
    shell.endRun(std::move(ending));
}

void Field::revive() {
    if (settings().getInt(reviveKey) > 0) return toast("您本局复活道具已全部用完！");
    settings().setInt(reviveKey, 1);
    shell.resumeRun();
    cat->cheerUp();
    board.revive(dice());
    for (int cell = 0; cell < GameManager::side * GameManager::side; ++cell)
        if (board[cell] == 0) {
            // gameOver() comes only with a full board, so each cell that is now 0 still has its
            // cushion.
            bursts->dust(placeOf(cell).xy());
            tiles[static_cast<size_t>(cell)]->object().destroy();
        }
}

void Field::merge(int cell, Ref<Cushion> swallowed) {
    if (swallowed) swallowed->object().destroy();
    auto& tile = tiles[static_cast<size_t>(cell)];
    if (!tile) return;
    tile->number = board[cell];
    look::swell(tile->object());
    // From 32 on there are sparks and a hop, and from 64 the number is called out too.
    if (tile->number < 32) return;
    Vec2 at = placeOf(cell).xy();
    bursts->spark(at, Cushion::side * 0.6f);
    cat->hop();
    if (tile->number >= 64) look::shoutOut(object(), placeOf(cell), "+" + std::to_string(tile->number), shell.palette);
}

void Field::draw(Painter& p) {
    const auto& c = shell.palette;
    Rect tray = object().rect();
    look::floatShadow(p, {tray.x, tray.y - 16, tray.w, tray.h + 16}, corner);
    look::lipBox(p, tray, corner, mix(c.field, c.main, 0.28f), mix(c.field, c.main, 0.22f), mix(c.field, c.main, 0.62f),
                 16);
    for (int cell = 0; cell < GameManager::side * GameManager::side; ++cell)
        p.roundBox(Rect::centred(placeOf(cell).xy(), {Cushion::side, Cushion::side}), 0.2f * Cushion::side,
                   c.main.alpha(0.34f));
    drawGoals(p);
}

// The highest tiles of this run so far, and the next to reach.
void Field::drawGoals(Painter& p) const {
    const auto& c = shell.palette;
    Rect strip{-traySide / 2, -traySide / 2 - 232, traySide, 152};
    p.roundBox(strip, 52, white.alpha(0.45f));
    TextStyle caption = look::round(look::bodySize, c.text(), Align::Left);
    p.text("目标方块", {strip.x + 40, strip.centre().y}, caption);
    int highest = std::ranges::max(board.all());
    int number = std::max(2, highest / 4);
    // Four boxes fit, 156 apart. A highest tile of 64 starts the row at 16: 16, 32 and 64 are
    // filled, 128 is dashed. With only 2s it starts at 2.
    for (float x = strip.x + 404; x < strip.right(); x += 156, number *= 2) {
        Rect box = Rect::centred({x, strip.centre().y + 4}, {112, 108});
        if (number <= highest) {
            drawCushion(p, box, number, number < 100 ? 52 : number < 1000 ? 44 : 36);
        } else {
            p.dashedBox(box, 24, 5, 14, c.main);
            p.text(std::to_string(number), box.centre(), look::round(number < 1000 ? 44 : 36, c.main));
        }
    }
}

}  // namespace Tovani::Game::Eliminate::V2048
