/*
 * Shows a board of wool threads and turns a finger's way into moves. Touches become cells,
 * TouchDots applies a cell to game and returns a step, and react() answers it with sounds, sparks
 * and callbacks. update() runs the timers and eases the loose end of the thread, and draw() paints
 * from game->paths. init() must come first: until then touches, update() and draw() do nothing.
 * shown keeps the paths as last seen, so that dropLoose() can tell what was cut off.
 */
#include "games/brain/cf/link_dot.h"

#include "engine/core/time.h"
#include "engine/draw/painter.h"
#include "engine/scene/ease.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/brain/cf/wool.h"
#include "platform/kit/geometry.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::CF {

using namespace engine;

void LinkDot::awake() {
    object().sized(side, side);
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(palette);
}

void LinkDot::init(Level level) {
    game.emplace(std::move(level));
    // Colours count from 1, so the arrays have a spare entry at 0.
    shown.assign(game->winLinkCount + 1, {});
    swelling.assign(game->winLinkCount + 1, 0);
    loose.clear();
    over = -1;
    pulled = linkedBefore = 0;
    age = 0;
    sinceWin = -1;
    if (onLinked) onLinked();
}

void LinkDot::showTip() {
    teaching = false;
    // game must be set. The hint changes paths without passing through react(), so dropLoose() has
    // to be called here.
    TipController::ShowTip(*game);
    dropLoose();
    swelling[game->tipUsed] = 1;
    sounds().play("perfect");
}

float LinkDot::cell() const { return (side - 48) / static_cast<float>(game->bsize); }

Vec2 LinkDot::centre(int at) const {
    const int size = game->bsize;
    // Cell 7 of a 5 by 5 board is column 2, row 1, and so lies at (0, -1) cells from the middle.
    const float half = static_cast<float>(size - 1) / 2;
    return Vec2{static_cast<float>(at % size) - half, static_cast<float>(at / size) - half} * cell();
}

int LinkDot::cellAt(Vec2 point) const {
    const int size = game->bsize;
    const float half = static_cast<float>(size) / 2;
    // floor() and not a plain cast, which rounds towards zero: -0.3, just outside, would become
    // column 0.
    const int x = static_cast<int>(std::floor(point.x / cell() + half)),
              y = static_cast<int>(std::floor(point.y / cell() + half));
    return x < 0 || y < 0 || x >= size || y >= size ? -1 : x + y * size;
}

void LinkDot::onPress(const Touch& touch) {
    // While one finger holds a thread a second is ignored; hand tells the two apart in later
    // calls.
    if (!game || game->isHolding) return;
    hand = touch.finger;
    finger = toLocal(object(), touch.position);
    over = cellAt(finger);
    if (over < 0) return;
    const auto step = TouchDots(*game, over).press();
    if (step != TouchDots::Step::none) teaching = false;
    pulled = game->pickColor;
    end = centre(over);
    react(step, over);
}

void LinkDot::onDrag(const Touch& touch) {
    if (game && touch.finger == hand) follow(toLocal(object(), touch.position));
}

void LinkDot::onRelease(const Touch& touch) {
    if (touch.finger == hand) letGo();
}

void LinkDot::letGo() {
    // pulled keeps its colour, so update() can let the thread's end glide back to the middle of
    // its last cell.
    if (game) game->release();
    over = -1;
}

/// Every cell on the way counts, however fast the finger is.
void LinkDot::follow(Vec2 point) {
    for (Vec2 step : stepsAlong(finger, point, cell() / 5)) {
        finger = step;
        const int next = cellAt(finger);
        if (next < 0 || next == over) continue;
        const int size = game->bsize;
        // From cell 6 to 12 at size 5 the cells at the corner are 7 and 11. Cell 7 is taken if it
        // is empty and has no dot, or already has the held colour, else 11.
        if (over >= 0 && next % size != over % size && next / size != over / size) {
            // Across a corner: by the side that is free, or back along the thread.
            const int beside = next % size + over / size * size, below = over % size + next / size * size;
            const int color = game->ColorData[beside];
            enter((color ? color == game->pickColor : !game->DotColorData[beside]) ? beside : below);
        }
        enter(next);
        over = next;
    }
    finger = point;
}

void LinkDot::enter(int at) {
    auto step = TouchDots(*game, at).hover();
    react(step, at);
    // After a cut the same cell is tried again, so one movement can cut a thread and draw on.
    if (step == TouchDots::Step::cut) react(TouchDots(*game, at).hover(), at);
}

void LinkDot::react(TouchDots::Step step, int at) {
    using Step = TouchDots::Step;
    if (step == Step::none) return noteWin();
    dropLoose();
    if (step == Step::started) sounds().play("tap");
    if (step == Step::drawn) {
        const int length = static_cast<int>(game->paths[game->pickColor].size());
        // The pitch rises by 0.03 per cell up to 16 cells: 4 cells give 1.12, and 1.48 is the top.
        sounds().play("count", {.volume = 0.6f, .pitch = 1 + 0.03f * static_cast<float>(std::min(length, 16))});
    }
    if (step == Step::cut) sounds().play("drop", {.volume = 0.6f});
    if (step == Step::linked) {
        const int color = game->DotColorData[at];
        swelling[color] = 1;
        bursts->spark(centre(at), cell() * 0.45f);
        sounds().play("correct", {.variant = game->linkedCount()});
    }
    // Cuts make the count fall, so any change is reported, not just a rise. The win comes after
    // it.
    if (game->linkedCount() != linkedBefore) {
        linkedBefore = game->linkedCount();
        if (onLinked) onLinked();
    }
    noteWin();
}

void LinkDot::noteWin() {
    // A sinceWin of 0 or more means the win is already noted, so onWin is not called again; init()
    // sets it back to -1.
    if (!game->isWin || sinceWin >= 0) return;
    SetAnimWin();
    if (onWin) onWin();
}

void LinkDot::dropLoose() {
    for (int color = 1; color <= game->winLinkCount; ++color) {
        const auto& now = game->paths[color];
        auto& before = shown[color];
        // Stepping back by one cell drops nothing; it takes two or more.
        if (now.size() + 1 < before.size()) {
            Loose piece{{}, color};
            // Begins at the last cell that is left, so the piece falls from the place of the cut:
            // when 6 cells shrink to 3, the points of entries 2 to 5 fall.
            for (std::size_t i = now.empty() ? 0 : now.size() - 1; i < before.size(); ++i)
                piece.points.push_back(centre(before[i]));
            if (piece.points.size() > 1) loose.push_back(std::move(piece));
        }
        before = now;
    }
}

void LinkDot::update() {
    if (!game) return;
    const float passed = Time::delta;
    age += passed;
    if (sinceWin >= 0) sinceWin += passed;
    // A swelling goes from 1 to 0 in 0.35 seconds, and a loose piece ages from 0 to 1 in 0.28.
    for (float& s : swelling) s = std::max(0.0f, s - passed / 0.35f);
    for (Loose& piece : loose) piece.age += passed / 0.28f;
    std::erase_if(loose, [](const Loose& piece) { return piece.age >= 1; });
    // Covers a share of the remaining way per frame, a larger one while held, so that the end
    // stays close to the finger.
    if (pulled) end = mix(end, pulledEnd(), game->isHolding && game->pickColor ? 0.75f : 0.35f);
}

/// The thread ends under the finger as far as its way allows, and in the middle of its last cell when let go.
Vec2 LinkDot::pulledEnd() const {
    const auto& path = game->paths[pulled];
    if (path.empty()) return end;
    const Vec2 head = centre(path.back());
    if (!game->isHolding || !game->pickColor) return head;
    const Vec2 way = finger - head;
    if (path.size() > 1) {
        const Vec2 before = centre(path[path.size() - 2]), lane = head - before;
        // along is 0 at the cell before and 1 at the head. A finger going back, less than half a
        // cell to the side, pulls the thread in with it, but not below 0.3 of the lane.
        const float along = dot(finger - before, lane) / lane.lengthSquared();
        if (along < 1 && std::fabs(cross(way, lane)) < lane.lengthSquared() * 0.5f)
            return before + lane * std::max(0.3f, along);
    }
    const float reach = std::min(way.length(), cell() * 0.4f);
    return head + way.normalized() * reach;
}

void LinkDot::draw(Painter& p) {
    if (!game) return;
    drawLinen(p);
    for (const Loose& piece : loose) {
        line.clear();
        // Shrinks from the cut towards the old tip. At age 0.5 inQuad gives 0.25, so of 5 points 4
        // are left.
        const float kept = static_cast<float>(piece.points.size() - 1) * (1 - ease::inQuad(piece.age));
        const int whole = static_cast<int>(kept);
        const std::size_t last = piece.points.size() - 1;
        for (int i = 0; i <= whole; ++i) line.push_back(piece.points[last - i] - Vec2{0, 30 * piece.age * piece.age});
        drawThread(p, line, piece.color, 1 - piece.age);
    }
    for (int color = 1; color <= game->winLinkCount; ++color) {
        const auto& path = game->paths[color];
        if (path.empty()) continue;
        line.clear();
        for (int at : path) line.push_back(centre(at));
        if (color == pulled) {
            // An end ahead or to the side becomes a new point; otherwise it replaces the last one,
            // so a thread drawn back gets shorter. The distance catches the sideways case: 0.4 of
            // a cell off is about 1.08 cells from the point before. The size test must come first,
            // as the others read the last point but one.
            const bool beyond = line.size() < 2 || dot(end - line.back(), line.back() - line[line.size() - 2]) > 0 ||
                                distance(end, line[line.size() - 2]) > cell();
            if (beyond) line.push_back(end);
            else line.back() = end;
        }
        drawThread(p, line, color);
    }
    for (int at = 0; at < game->bsize * game->bsize; ++at)
        if (game->DotColorData[at]) drawButton(p, at);
    if (teaching) drawLesson(p);
}

/// Shows the way from one button to the other until the player takes over.
void LinkDot::drawLesson(Painter& p) const {
    std::vector<Vec2> way;
    // The first path of the level is the one shown, so dotPoses must not be empty while teaching.
    for (auto cell : game->levelData.dotPoses[0]) way.push_back(centre(cell));
    look::drawGesture(p, look::Gesture::drag(std::move(way), 0.35f), age);
}

void LinkDot::drawLinen(Painter& p) const {
    const Rect cloth = object().rect();
    const Color linen = mix(look::sand, look::paper, 0.35f);
    look::floatShadow(p, {cloth.x, cloth.y - 16, cloth.w, cloth.h + 16}, 60);
    look::lipBox(p, cloth, 60, mix(linen, white, 0.3f), linen, mix(look::sand, palette.deep, 0.24f), 16);
    const Color weave = mix(look::sand, palette.deep, 0.3f).alpha(0.10f);
    for (float at = 24; at < side - 12; at += 12) {
        p.rect({cloth.x + at, cloth.y + 12, 3, side - 24}, weave);
        p.rect({cloth.x + 12, cloth.y + at, side - 24, 3}, weave);
    }
    // Cells are quilted: a stitch in the middle of each border.
    const float step = cell(), half = step * static_cast<float>(game->bsize) / 2;
    const Color stitch = mix(look::sand, palette.deep, 0.42f).alpha(0.55f);
    // Only inner borders are stitched, at size 5 four of them with five cells each. The two lines
    // swap x and y and so serve both directions.
    for (int i = 1; i < game->bsize; ++i)
        for (int j = 0; j < game->bsize; ++j) {
            const float across = static_cast<float>(i) * step - half,
                        along = (static_cast<float>(j) + 0.5f) * step - half;
            for (float way : {-0.3f, 0.0f, 0.3f}) {
                const float from = along + way * step, dash = step * 0.07f;
                p.line({across, from - dash}, {across, from + dash}, 4, stitch);
                p.line({from - dash, across}, {from + dash, across}, 4, stitch);
            }
        }
}

void LinkDot::drawThread(Painter& p, const std::vector<Vec2>& points, int color, float alpha) {
    if (points.size() < 2) return;
    const float width = cell() * 0.3f, radius = cell() * 0.38f;
    bend.clear();
    bend.push_back(points.front());
    for (std::size_t i = 1; i + 1 < points.size(); ++i) {
        const Vec2 in = points[i] - points[i - 1], out = points[i + 1] - points[i];
        if (std::fabs(cross(in, out)) < 1) {
            bend.push_back(points[i]);
            continue;
        }
        // At most half of each neighbouring stretch, so that two curves in a row can't overlap.
        const float r = std::min({radius, in.length() / 2, out.length() / 2});
        const Vec2 a = points[i] - in.normalized() * r, b = points[i] + out.normalized() * r;
        for (int k = 0; k <= 6; ++k) {
            const float t = static_cast<float>(k) / 6;
            // A quadratic curve from a to b, bent towards the corner without reaching it.
            bend.push_back(mix(mix(a, points[i], t), mix(points[i], b, t), t));
        }
    }
    bend.push_back(points.back());

    const Color wool = woolColor(color);
    p.pushAlpha(alpha);
    p.push({0, -width * 0.2f});
    p.line(bend, width, look::shaded(wool));
    p.pop();
    p.line(bend, width, wool);
    // The twist of the yarn.
    const Color light = look::lit(wool).alpha(0.75f), dark = look::shaded(wool).alpha(0.35f);
    const float gap = width * 0.5f;
    // Both lengths run along the whole thread, so the spacing carries over the joints: with a gap
    // of 10, marks lie at 5, 15 and 25 however the thread is divided.
    float next = gap / 2, walked = 0;
    for (std::size_t i = 1; i < bend.size(); ++i) {
        const Vec2 way = bend[i] - bend[i - 1];
        const float length = way.length();
        if (length < 0.01f) continue;
        const Vec2 ahead = way / length, aside = ahead.perpendicular();
        for (; next <= walked + length; next += gap) {
            const Vec2 at = bend[i - 1] + ahead * (next - walked),
                       slant = aside * (width * 0.3f) + ahead * (width * 0.2f);
            p.line(at - slant, at + slant, width * 0.09f, dark);
            p.line(at - slant + ahead * (gap * 0.4f), at + slant + ahead * (gap * 0.4f), width * 0.12f, light);
        }
        walked += length;
    }
    p.popAlpha();
}

void LinkDot::drawButton(Painter& p, int at) const {
    const int color = game->DotColorData[at];
    const bool joined = game->linkedLines[color];
    float grown = ease::outBounce(clamp01((age - 0.1f) / 0.7f));
    // A win plays the growth again, this time from a quarter of the size.
    if (sinceWin >= 0) grown = mix(0.25f, 1.0f, ease::outBounce(clamp01(sinceWin)));
    // The sine is 0 at both ends, so a swelling starts and stops at normal size and peaks at 1.16
    // halfway.
    grown *= 1 + 0.16f * std::sin(pi * swelling[color]);
    if (game->isHolding && game->pickColor == color) grown *= 1.06f;
    const float r = cell() * 0.37f * grown;
    if (r < 1) return;
    const Vec2 c = centre(at);
    drawSewnButton(p, c, r, color, joined);
}

}  // namespace Tovani::Game::Brain::CF
