/*
 * Plays a picture puzzle by touch. The board in `tiles` holds the rules' truth and changes at
 * once, while `shown` holds where each piece is drawn and catches up in update(). A press either
 * moves a piece directly or fills `held`, which drags adjust and a release turns into a move or
 * drops. Until the first deal the whole picture is drawn; once the board is solved, `finished`
 * times the closing of the joints, after which drawAlive() takes over.
 */
#include "platform/kit/sliding/table.h"

#include <cstdlib>
#include <cstring>

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/grid_layout.h"
#include "platform/look/friend.h"

namespace Tovani::Game {

using namespace engine;

namespace {

constexpr float frameSide = 984, headroom = 300;
constexpr float closesAfter = 0.2f, closingTime = 0.25f;
constexpr Rect pictureBox = Rect::centred({}, {SlidingTable::width, SlidingTable::width});

// For developers, who try the other forms of the game by ORCHARD_SLIDING.
void tryOutSliding(SlidingTable::Settings& settings) {
    // The words are looked for anywhere in the text, so several can be given together; unset, it
    // changes nothing.
    const char* setting = std::getenv("ORCHARD_SLIDING");
    const auto says = [&](const char* word) { return setting && std::strstr(setting, word); };
    if (says("taps")) settings.slide = false;
    if (says("plain")) settings.displayNumbers = false;
    if (says("high")) settings.centerVertically = false;
}

}  // namespace

// Solves size * cell + (size - 1) * spacing = width. With width 900, spacing 12 and 3 pieces a
// side, a cell is 912 / 3 - 12 = 292.
float SlidingTable::cellWidth() const { return (width + spacing) / static_cast<float>(tiles.size()) - spacing; }

Vec2 SlidingTable::placeOf(int square) const {
    const int size = tiles.size();
    return GridLayout{size, size, cellWidth() + spacing}.centre({square % size, square / size});
}

float SlidingTable::progress() const {
    return dealt.marked() ? static_cast<float>(tiles.atHome()) / static_cast<float>(tiles.totalLength() - 1) : 0;
}

void SlidingTable::awake() {
    tryOutSliding(settings);
    // Puts the frame's upper edge `headroom` below the Hud.
    const float highest = stage().screen().y / 2 - look::Hud::below() - headroom - frameSide / 2;
    object().sized(frameSide, frameSide).at(0, settings.centerVertically ? -150 : highest);
    companion = object().child("Friend").anchored({0, 1}).at(170, -8).add<look::Friend>(shell.spec.friendIcon, 260);
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
    addFirstRunHand(shell, object(), [this] {
        // The hand shows nothing while the pieces are still popping up, nor after the first move.
        // Up to then the empty square is the last one, so the piece on its left can always go
        // there.
        if (moved || dealt.since() < spawnEffectTime) return look::Gesture{};
        const Vec2 empty = placeOf(tiles.totalLength() - 1), beside = placeOf(tiles.totalLength() - 2);
        return settings.slide ? look::Gesture::drag({beside, empty}) : look::Gesture::tap(beside);
    });
}

void SlidingTable::preview(Puzzle next) { puzzle = std::move(next); }

void SlidingTable::addBaseTiles(Puzzle next) {
    puzzle = std::move(next);
    tiles = SlidingBoard(puzzle.size);
    tiles.deal(dice());
    shown.clear();
    // Indexed by the piece's number, not by square, with an entry for the 0 too. Starting on the
    // right places keeps new pieces from gliding in from the old deal.
    for (int number = 0; number < tiles.totalLength(); ++number) shown.push_back(placeOf(tiles.squareOf(number)));
    letGo();
    moved = false;
    dealt.mark();
    finished.clear();
    sounds().play("whoosh");
}

// --- the finger ---

std::optional<int> SlidingTable::closestBaseTile(Vec2 at) const {
    std::optional<int> closest;
    // Shrinks to the nearest centre found so far; a touch farther than 5/6 of a cell from every
    // centre hits nothing.
    float reach = cellWidth() / 1.2f;
    for (int square = 0; square < tiles.totalLength(); ++square)
        if (const float away = distance(at, placeOf(square)); away < reach) reach = away, closest = square;
    return closest;
}

void SlidingTable::onPress(const Touch& touch) {
    // While one finger holds a piece, a second can't take another.
    if (!shell.playing() || held) return;
    const Vec2 at = toLocal(object(), touch.position);
    const auto square = closestBaseTile(at);
    const auto empty = square ? tiles.emptyPosition(*square) : std::nullopt;
    if (square && !empty && tiles.hasMainTile(*square)) sounds().play("drop", {.volume = 0.5f});  // it is hemmed in
    if (!empty) return;
    if (!settings.slide) return move(*square);
    held = Held{*square, *empty, touch.finger, at};
    sounds().play("tap");
}

// The piece follows only while the finger is on the way to the empty square.
void SlidingTable::onDrag(const Touch& touch) {
    if (!held || touch.finger != held->finger) return;
    const Vec2 pull = toLocal(object(), touch.position) - held->startDragPosition;
    const Vec2 step = placeOf(held->to) - placeOf(held->square);
    // Neighbours in a row differ by 1, those in a column by the board's size. This picks the axis
    // on which `step` isn't zero, so the division below is sound.
    const bool across = std::abs(held->to - held->square) == 1;
    // Both signs cancel: a pull of -76 towards a square at -304 is a way of 0.25. A pull past
    // either end, or mostly along the other axis, leaves the last way as it was.
    const float way = across ? pull.x / step.x : pull.y / step.y;
    if (across == (std::abs(pull.x) > std::abs(pull.y)) && way >= 0 && way <= 1) held->way = way;
}

void SlidingTable::onRelease(const Touch& touch) {
    if (!held || touch.finger != held->finger) return;
    // Takes in the finger's last place before the way is judged.
    onDrag(touch);
    const Held was = *std::exchange(held, {});
    // `held` is already empty here, so a piece that falls short glides back to its square in
    // update().
    if (was.way > 0.5f) return move(was.square);
    // A tap shows which way the piece can be pulled.
    if (was.way < 0.05f)
        shown[static_cast<size_t>(tiles[was.square])] = mix(placeOf(was.square), placeOf(was.to), 0.3f);
}

void SlidingTable::onCancel(const Touch& touch) {
    if (held && touch.finger == held->finger) letGo();
}

void SlidingTable::move(int square) {
    // Read before the swap, after which this square holds 0.
    const int number = tiles[square];
    tiles.move(square);
    moved = true;
    sounds().play("piece");
    if (tiles.done()) return endGame();
    // Piece n belongs on square n - 1; only one that has just come home gets the star.
    if (tiles[number - 1] != number) return;
    // Whole-number division gives variants 1 to 4: on a 3 by 3 board piece 1 plays 1 + 4 / 9 = 1
    // and piece 8 plays 1 + 32 / 9 = 4.
    sounds().play("star", {.volume = 0.5f, .variant = 1 + 4 * number / tiles.totalLength()});
    bursts->spark(placeOf(number - 1), cellWidth() * 0.55f);
    if (number % tiles.size() == 0) companion->hop();
}

void SlidingTable::endGame() {
    finished.mark();
    after(closesAfter + closingTime, [this] {
        sounds().play("whole");
        bursts->spark(placeOf(tiles.totalLength() - 1), cellWidth() * 0.7f);
        companion->hop();
    });
    // Reported at once with a delay, not from the timer above.
    onDone({.outcome = Outcome::passed, .delay = closesAfter + settings.resultAfter, .fanfare = false});
}

// --- the picture ---

void SlidingTable::update() {
    for (size_t number = 1; number < shown.size(); ++number) {
        const int square = tiles.squareOf(static_cast<int>(number));
        // The held piece sits exactly where the finger has it. The others keep a share exp(-30 *
        // delta) of their distance, so two short frames bring them as far as one of double length.
        if (held && held->square == square) shown[number] = mix(placeOf(square), placeOf(held->to), held->way);
        else shown[number] = mix(placeOf(square), shown[number], std::exp(-30 * Time::delta));
    }
}

void SlidingTable::draw(Painter& p) {
    const Color frame = settings.frame;
    const Rect tray = object().rect();
    drawModel(p);
    look::lipBox(p, tray, 44, look::lit(frame), frame, look::shaded(frame), 20);
    if (!dealt.marked()) return puzzle.image.draw(p, pictureBox);
    // Below 0 for the first `closesAfter`, which the clamp further down turns into a pause with
    // open joints.
    const float closing = finished.marked() ? finished.since() - closesAfter : 0;
    if (closing >= closingTime) return drawAlive(p, pictureBox, closing - closingTime);

    p.roundBox(pictureBox.grown(8), 26, mix(frame, look::night, 0.6f));
    const float closed = clamp01(closing / closingTime);
    // 0 stands for no lifted piece, as no piece has that number. The lifted one is left out of the
    // loop and drawn after it, on top of its neighbours.
    const int last = tiles.totalLength(), lifted = held ? tiles[held->square] : 0;
    for (int number = 1; number < last; ++number) {
        // Pieces start one after another: of 9 squares, piece 1 after 1/9 of the spawn time and
        // piece 8 after 8/9.
        const float age = dealt.since() - spawnEffectTime * static_cast<float>(number) / static_cast<float>(last);
        if (age > 0 && number != lifted) drawPiece(p, number, look::popSize(age), closed);
    }
    if (lifted) drawPiece(p, lifted, dragTileScale, 0);
    if (closed == 0) return;
    // The piece missing from the board shrinks into its gap, and is opaque after a third of the
    // closing.
    p.pushAlpha(std::min(1.0f, 3 * closed));
    drawPiece(p, last, mix(1.7f, 1.0f, ease::inQuad(closed)), closed);
    p.popAlpha();
}

// As the picture closes up, a piece grows over the joints and loses its border and number.
void SlidingTable::drawPiece(Painter& p, int number, float scale, float closed) const {
    const int home = number - 1, size = tiles.size();
    const float share = 1 / static_cast<float>(size), side = cellWidth(), lip = 10;
    // The picture's y runs upwards while squares count downwards, so piece 1 of a 3 by 3 board
    // takes the part at x 0, y 2/3.
    const Rect part{static_cast<float>(home % size) * share, static_cast<float>(size - 1 - home / size) * share, share,
                    share};
    // The closing piece has the number totalLength(), one past the end of `shown`, and so takes
    // its place from the board.
    const Vec2 at = number < tiles.totalLength() ? shown[static_cast<size_t>(number)] : placeOf(home);
    // Slides from the spaced place to the one where the parts meet without joints.
    p.push(mix(at, (part.centre() - Vec2{0.5f, 0.5f}) * width, closed), 0, {scale, scale});
    const Rect face{-side / 2, -side / 2 + lip, side, side - lip}, inner = face.grown(-7);
    p.pushAlpha(1 - closed);
    p.roundBox({face.x, face.y - lip, side, 60}, 22, settings.lip);
    p.roundBox(face, 22, settings.borderEffectColor);
    p.popAlpha();
    puzzle.image.draw(
        p, Rect::centred(inner.centre() * (1 - closed), mix(inner.size(), Vec2{width, width} * share, closed)), part);
    p.pushAlpha(settings.displayNumbers ? 1 - closed : 0);
    const bool there = tiles[home] == number;
    const float badge = size > 4 ? 62 : 76;
    const Rect corner{face.x, face.top() - badge, badge + (number > 9 ? 12 : 0), badge};
    p.roundBox(corner, {22, 0, 26, 0}, there ? look::leafLip : settings.borderEffectColor);
    p.text(std::to_string(number), corner.centre(), look::round(badge * 0.68f, there ? white : shell.palette.deep));
    p.popAlpha();
    p.pop();
}

// What is to be made, on a little easel that stands on the frame.
void SlidingTable::drawModel(Painter& p) const {
    // With its border the model reaches 160 + 116 + 14 = 290 above the frame, within the
    // `headroom` of 300.
    const Rect model = Rect::centred({330, frameSide / 2 + 160}, {232, 232});
    const Color legs = look::shaded(settings.frame);
    for (float side : {-1.0f, 1.0f})
        p.line(model.centre() + Vec2{60 * side, 0}, {model.centre().x + 90 * side, frameSide / 2 - 8}, 18, legs);
    p.roundBox(model.grown(14), 24, white);
    puzzle.image.draw(p, model);
}

}  // namespace Tovani::Game
