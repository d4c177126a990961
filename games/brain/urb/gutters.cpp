/*
 * Turns finger strokes into slides and, once the path is joined, rolls the egg along it. A press
 * makes a grip, a drag pulls the tile's view, and commit enters the slide in the rules before the
 * view glides to its new cell. When that glide ends, OnMoveTileComplete settles the slide and
 * looks whether the board is complete. If so, the grips are dropped and MoveBall follows
 * rules.pathTiles() until hatch. The rules hold the true cells; views, indexed like rules.tiles(),
 * merely follow them.
 */
#include "games/brain/urb/gutters.h"

#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/brain/urb/lawn.h"
#include "platform/kit/geometry.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::URB {

using namespace engine;

namespace {

constexpr float flickSpeed = 169, ballSpeed = 844;  // units a second
constexpr float dragBegins = 16, starFlight = 0.7f;

Vec2 headerStar(int slot) { return {100 * static_cast<float>(slot - 1), boardSide / 2 + 162}; }

}  // namespace

void Gutters::awake() {
    object().sized(boardSide, boardSide);
    for (const Tile& tile : rules.tiles())
        views.push_back({object().child("Tile").at(GetLocalPosition(tile.position))});
    // The goal has a single opening; the hen stands a little away from it, so that she doesn't
    // cover the pipe.
    const Index opening = GetPathVector(rules.tiles()[rules.goalTile()].p->paths.front());
    hen = object()
              .child("Hen")
              .at(shownAt(rules.goalTile()) - (toVec(opening) * 0.07f + Vec2{0, 0.3f}) * width())
              .add<look::Friend>("chicken", width() * 0.62f);
    ball = object().child("Ball").at(shownAt(rules.startTile()));
    ball->add<look::Drawing>([this](Painter& p, Rect) {
        // The egg and the tiles are drawn in units of a hundredth of a tile, whatever the size of
        // the board.
        p.push({}, 0, Vec2{1, 1} * (width() / 100));
        const Vec2 way = ball->position().xy() - shownAt(rules.startTile());
        if (hatched.marked()) p.picture("hatching-chick", Vec2{0, 4}, 66 * ease::outBack(hatched.share(0.26f)));
        else drawEgg(p, rules.isComplete() ? way.y - way.x : 7 * look::sway(3));
        p.pop();
    });
    object().child("Stars").add<look::Drawing>([this](Painter& p, Rect) { drawStars(p); });
    bursts = object().child("Bursts").add<look::Bursts>(palette);
    // Tiles joined from the outset thus make no sound and no hop in the first update.
    joinedBefore = rules.pathTiles().size();
    laid.mark();
}

float Gutters::width() const { return boardSide / static_cast<float>(rules.size); }

// The middle of the board is the origin. On a board of size 4, cell {0, 0} lies at 0.5 / 4 - 1 /
// 2, so -3/8 of boardSide both ways.
Vec2 Gutters::GetLocalPosition(Index cell) const {
    return (toVec(cell) + Vec2{0.5f, 0.5f}) * width() - Vec2{boardSide, boardSide} / 2;
}

// Looks one slide ahead, on a copy of the rules, and gives nothing while a finger holds a tile.
look::Gesture Gutters::lesson() const {
    for (int tile = 0; tile < std::ssize(views) && grips.empty(); ++tile)
        for (Index direction : aboveBelowLeftRight) {
            if (!rules.CanMove(tile, direction)) continue;
            Board tried = rules;
            tried.beginSlide(tile, direction);
            tried.OnMoveTileComplete(tile);
            if (tried.isComplete())
                return look::Gesture::drag({shownAt(tile), shownAt(tile) + toVec(direction) * width()});
        }
    return {};
}

// --- sliding ---

void Gutters::onPress(const Touch& touch) {
    // The reverse of GetLocalPosition, in tiles counted from the corner of the board: 2.7 falls in
    // column 2.
    const Vec2 at = (toLocal(object(), touch.position) + Vec2{boardSide, boardSide} / 2) / width();
    const auto tile = rules.GetTile({static_cast<int>(at.x), static_cast<int>(at.y)});
    if (!tile || skipped || rules.isComplete() || rules.tiles()[*tile].slidingTo) return;
    // A tile obeys one finger at a time; a second one on it is ignored.
    if (std::ranges::any_of(grips, [&](auto& grip) { return grip.second.tile == *tile; })) return;
    grips[touch.finger] = {*tile};
    // A tile that is hemmed in shakes but stays gripped. onDrag asks CanMove anew, so it can still
    // go if another finger clears its way.
    if (std::ranges::any_of(aboveBelowLeftRight, [&](Index way) { return rules.CanMove(*tile, way); })) return;
    views[*tile].refused.mark();
    sounds().play("drop", {.volume = 0.6f});
}

void Gutters::onDrag(const Touch& touch) {
    const auto found = grips.find(touch.finger);
    if (found == grips.end()) return;
    Grip& grip = found->second;
    const Vec2 d = touch.position - touch.start;
    // Small tremors don't count as a drag. Once begun it stays begun, even if the finger comes
    // back to where it started.
    if (!grip.beginDragTime.marked()) {
        if (d.length() < dragBegins) return;
        grip.beginDragTime.mark();
        HideHint();
    }
    // The longer side of the pull decides, so {-30, 10} means left by 30. An exact diagonal counts
    // as up or down.
    grip.moveDirect = std::fabs(d.y) >= std::fabs(d.x) ? Index{0, d.y > 0 ? 1 : -1} : Index{d.x > 0 ? 1 : -1, 0};
    if (!rules.CanMove(grip.tile, grip.moveDirect)) return;
    const float amount = std::min(width(), dot(d, toVec(grip.moveDirect)));
    views[grip.tile].place->stopTweens();
    views[grip.tile].place->at(GetLocalPosition(rules.tiles()[grip.tile].position) + toVec(grip.moveDirect) * amount);
    // Past a fifth of a tile the slide is made without waiting for the release. The grip is taken
    // out first, so later events of this finger find nothing.
    if (amount > width() / 5) commit(grips.extract(found).mapped());
}

void Gutters::onRelease(const Touch& touch) {
    // The last stretch of the pull counts too, and may already commit the slide, in which case no
    // grip is left below.
    onDrag(touch);
    const auto found = grips.find(touch.finger);
    if (found == grips.end()) return;
    const Grip grip = found->second;
    const float pulled = distance(shownAt(grip.tile), GetLocalPosition(rules.tiles()[grip.tile].position));
    // A short pull still slides the tile if it was quick: within 0.1 s it must have gone more than
    // 16.9 units. Otherwise the tile returns to its cell.
    if (pulled <= flickSpeed * grip.beginDragTime.since() || !rules.CanMove(grip.tile, grip.moveDirect))
        return onCancel(touch);
    grips.erase(found);
    commit(grip);
}

void Gutters::onCancel(const Touch& touch) {
    if (const auto grip = grips.extract(touch.finger))
        glide(grip.mapped().tile, rules.tiles()[grip.mapped().tile].position, 0.02f);
}

// onCancel takes out the grip it is given, so the loop comes to an end.
void Gutters::letGo() {
    while (!grips.empty()) onCancel({.finger = grips.begin()->first});
}

// Stops the tile's earlier tween, or two would pull at it at once.
Tween Gutters::glide(int tile, Index cell, float seconds) {
    views[tile].place->stopTweens();
    return views[tile].place->moveTo(GetLocalPosition(cell), seconds);
}

// The caller must have checked CanMove: beginSlide sets the slidingTo that is read below. The
// callback keeps the tile number by value, as the grip is gone by then.
void Gutters::commit(const Grip& grip) {
    rules.beginSlide(grip.tile, grip.moveDirect);
    sounds().play("slide");
    glide(grip.tile, *rules.tiles()[grip.tile].slidingTo, 0.03f).then([this, tile = grip.tile] {
        OnMoveTileComplete(tile);
    });
}

void Gutters::OnMoveTileComplete(int tile) {
    // With several fingers, a second tile may still be gliding when the first one solves the
    // board. Its slide no longer counts.
    if (rules.isComplete()) return;
    rules.OnMoveTileComplete(tile);
    bursts->dust(shownAt(tile) - Vec2{0, width() * 0.45f});
    if (!rules.isComplete()) return;
    grips.clear();
    HideHint();
    // Tiles still held or under way go back to the cells that the rules give them.
    for (int other = 0; other < std::ssize(views); ++other)
        if (other != tile) glide(other, rules.tiles()[other].position, 0.02f);
    bursts->spark(shownAt(tile), width() * 0.6f);
    // Adds up the same times that MoveBall uses, so onSolved learns how long the roll will take.
    float seconds = 0;
    for (int step = 0; step < std::ssize(rules.pathTiles()); ++step) seconds += secondsThrough(step);
    run(MoveBall());
    if (onSolved) onSolved(seconds);
}

// The rules have already moved when this is called, so letGo sends held tiles to cells that are up
// to date. No tile means there was nothing to undo or redo.
void Gutters::shift(std::optional<int> tile) {
    if (!tile) return;
    letGo();
    glide(*tile, rules.tiles()[*tile].position, 0.08f);
    sounds().play("slide");
}

void Gutters::update() {
    const std::vector<int>& path = rules.pathTiles();
    for (int tile = 0; tile < std::ssize(views); ++tile) {
        const bool joined = std::ranges::find(path, tile) != path.end();
        // The glow fills in a sixth of a second and fades in a tenth.
        views[tile].joined = clamp01(views[tile].joined + (joined ? 6 : -10) * Time::delta);
    }
    if (path.size() > joinedBefore) {
        sounds().play("join", {.variant = static_cast<int>(path.size()) - 1});
        hen->hop();
    }
    joinedBefore = path.size();
}

// --- the roll ---

/// The edges by which the egg enters and leaves that tile of the path.
std::pair<Index, Index> Gutters::wayThrough(int step) const {
    // Beyond either end the clamp gives the same cell again, so the difference is {0, 0}: the egg
    // sets out from the middle of the first tile and stops in the middle of the last.
    const auto cell = [this](int at) {
        return rules.tiles()[rules.pathTiles()[std::clamp<int>(at, 0, static_cast<int>(rules.pathTiles().size()) - 1)]]
            .position;
    };
    return {cell(step - 1) - cell(step), cell(step + 1) - cell(step)};
}

float Gutters::secondsThrough(int step) const {
    const auto [from, to] = wayThrough(step);
    // A bend is a quarter circle of radius 1/2, so pi / 4 tiles long. Straight through is 2 / 2 =
    // 1 tile, and an end tile 1/2.
    const float cells = cross(toVec(from), toVec(to)) != 0 ? pi / 4 : toVec(from - to).length() / 2;
    return cells * width() / ballSpeed;
}

Routine Gutters::MoveBall() {
    float time = 0;
    // Time left over is carried into the next tile: if 0.20 s were needed and 0.21 have gone, the
    // next begins at 0.01. The roll thus keeps its pace at any frame rate.
    for (int step = 0; step < std::ssize(rules.pathTiles()); time -= secondsThrough(step++)) {
        const int tile = rules.pathTiles()[step];
        const auto [from, to] = wayThrough(step);
        if (rules.tiles()[tile].p->hasStar) after(0.1f, [this, tile] { CollectStar(tile); });
        sounds().play("roll", {.variant = step + 1});
        for (; time < secondsThrough(step); time += Time::delta) {
            ball->at(shownAt(tile) + gutterPoint(from, to, time / secondsThrough(step)) * (width() / 100));
            co_await frame();
        }
    }
    hatch();
}

void Gutters::CollectStar(int tile) {
    views[tile].starTaken.mark();
    // Slots are given in the order of collecting, from 0, while the sound counts from 1.
    views[tile].starSlot = starCollected++;
    sounds().play("coin", {.variant = starCollected});
    after(starFlight, [this, slot = views[tile].starSlot] { bursts->spark(headerStar(slot), 56); });
}

void Gutters::hatch() {
    const Vec2 nest = shownAt(rules.goalTile());
    ball->at(nest);
    hatched.mark();
    // She steps aside towards the middle of the board, so she stays on it when the nest is at the
    // rim.
    hen->object().moveTo(nest + Vec2{nest.x > 0 ? -0.4f : 0.4f, -0.05f} * width(), 0.2f);
    hen->hop();
    bursts->crumbs(nest, look::paper);
    bursts->spark(nest, width() * 0.55f);
    sounds().play("hatch");
}

// --- the picture ---

void Gutters::draw(Painter& p) {
    drawBed(p, palette, rules.size);
    for (int i = 0; i < std::ssize(views); ++i) {
        const TileView& view = views[i];
        // Tiles pop up one after another: number 10 begins 0.12 s after the first.
        const float landed = look::popSize(laid.since() - 0.012f * static_cast<float>(i));
        const Vec2 shake{7 * view.refused.wobble(0.3f, 60), 0};
        p.push(shownAt(i) + shake, 0, Vec2{1, 1} * (width() / 100 * landed));
        drawTile(p, palette, *rules.tiles()[i].p, view.joined);
        p.pop();
    }
    if (hintShowing()) drawHint(p);
}

void Gutters::drawHint(Painter& p) const {
    const int last = static_cast<int>(hintPath.size()) - 1;
    // One more cell appears each 0.1 s, which hintBeginShowing relies on. With an empty path last
    // is -1 and nothing is drawn.
    for (int i = 0; i <= last && hintBegan.since() >= 0.1f * static_cast<float>(i); ++i) {
        const Index cell = hintPath[i], from = hintPath[std::max(0, i - 1)] - cell,
                    to = hintPath[std::min(last, i + 1)] - cell;
        p.push(GetLocalPosition(cell), 0, Vec2{1, 1} * (width() / 100));
        drawGutterLine(p, from, to, 19, white);
        drawGutterLine(p, from, to, 12, rgb(0x3B8EEA));
        p.circle(gutterPoint(from, to, look::wrapped(hintBegan.since(), 1)), 4, white);
        p.pop();
    }
}

/// The header holds the stars that the egg has picked up; in Classic, those that the moves still allow.
void Gutters::drawStars(Painter& p) const {
    p.roundBox(Rect::centred(headerStar(1), {340, 108}), 54, white);
    for (int slot = 0; slot < 3; ++slot) {
        p.picture("ui/star", headerStar(slot), 84, look::sand);
        // In Star mode the slots stay bare here and are filled by the flying stars below.
        if (rules.mode == Level::LevelMode::Classic && slot < rules.stars()) p.picture("star", headerStar(slot), 84);
    }
    for (int i = 0; i < std::ssize(views); ++i) {
        const TileView& view = views[i];
        if (!rules.tiles()[i].p->hasStar) continue;
        // The slot is 0 until the star is taken, and is not used before that.
        const Vec2 at = shownAt(i) + starPlace(*rules.tiles()[i].p) * (width() / 100), slot = headerStar(view.starSlot);
        const float flown = view.starTaken.share(starFlight), size = width() * 0.4f;
        if (!view.starTaken.marked()) {
            drawSpinningStar(p, at, size, static_cast<float>(Time::now) * 3);
        } else if (flown < 1) {
            const Vec2 bend = getMiddlePoint(at, slot, -0.5f);
            // Mixing twice makes a curve from tile to header that leans towards bend. Turning by
            // flown * 14 spins the star as it goes.
            drawSpinningStar(p, mix(mix(at, bend, flown), mix(bend, slot, flown), flown), size, flown * 14);
        } else {
            p.picture("star", slot, 84 * ease::outBack(clamp01((view.starTaken.since() - starFlight) / 0.2f)));
        }
    }
}

}  // namespace Tovani::Game::Brain::URB
