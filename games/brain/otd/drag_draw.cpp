/*
 * Lets the player trace a figure over drops on a leaf in one stroke, with no link drawn twice.
 * init() loads a level and resets the clocks; presses and drags then go through follow(), which
 * hands the drops near the finger to touched(). There GameData judges the step, and the trail,
 * sounds and callbacks follow its answer. update() only moves the clocks and the snail on, and the
 * drawing methods read them. sinceWin and sinceFail are -1 until a win or failure starts them, and
 * init() sets them back.
 */
#include "games/brain/otd/drag_draw.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/draw/painter.h"
#include "engine/scene/ease.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/kit/geometry.h"
#include "platform/look/hand.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Brain::OTD {

using namespace engine;

namespace {

constexpr float scale = 1.3f;   // level units on the leaf
constexpr float catching = 54;  // how near the finger has to come to a drop
constexpr Color silver = rgb(0xF4FBFF);

}  // namespace

void DragDraw::awake() {
    object().sized(side, side);
    bursts = object().child("Bursts").ordered(1).add<look::Bursts>(palette);
}

void DragDraw::init(Level level) {
    game.emplace(std::move(level));
    trail.clear();
    tipShown = false;
    // Nodes are numbered from 1, so slot 0 stays unused.
    swelling.assign(game->level().nodes.size() + 1, 0);
    crawled = age = 0;
    sinceWin = sinceFail = -1;
    startDraw = false;
}

void DragDraw::showTip() {
    tipShown = true;
    sounds().play("perfect");
}

// Puts the middle of the level's square at the object's origin: a node 100 to the right of it
// lands at x = 130.
Vec2 DragDraw::place(int node) const {
    return (game->level().place(node) - Vec2{Level::area / 2, Level::area / 2}) * scale;
}

void DragDraw::onPress(const Touch& touch) {
    if (!game || isLock) return;
    hand = touch.finger;
    // Set before follow(), which would otherwise sweep from where the last stroke ended and touch
    // drops on the way.
    finger = toLocal(object(), touch.position);
    startDraw = true;
    follow(finger);
}

void DragDraw::onDrag(const Touch& touch) {
    if (game && !isLock && startDraw && touch.finger == hand) follow(toLocal(object(), touch.position));
}

/// Every drop on the way counts, however fast the finger is.
void DragDraw::follow(Vec2 point) {
    // Steps of 20 are well below the catching distance of 54, so a quick move can't jump over a
    // drop.
    for (Vec2 step : stepsAlong(finger, point, 20)) {
        // touched() may have won or failed on an earlier step; the rest of the move then no longer
        // counts.
        if (!startDraw) break;
        finger = step;
        for (int node = 1; node <= static_cast<int>(game->level().nodes.size()); ++node)
            if (distance(place(node), finger) < catching) touched(node);
    }
    finger = point;
}

void DragDraw::touched(int node) {
    switch (game->touch(node)) {
        case GameData::Touched::started:
            trail = {node};
            teaching = false;
            crawled = 0;
            sounds().play("tap");
            break;
        case GameData::Touched::drawn:
            trail.push_back(node);
            // The variant climbs with the trail: 2 nodes give 1, 3 give 2, and from 12 on it stays
            // at 5.
            sounds().play("collect", {.volume = 0.8f, .variant = std::min(5, static_cast<int>(trail.size()) / 3 + 1)});
            bursts->spark(place(node), 34);
            if (onMoved) onMoved();
            break;
        case GameData::Touched::retraced: return fail("这条线走过了");
        // Any other answer leaves the drop as it is, without a swell or a check for the end.
        default: return;
    }
    swelling[node] = 1;
    // Asked before the win, so isDeadEnd() must be false for a finished figure, or onWin would
    // never be called.
    if (game->isDeadEnd()) return fail("没路可走了");
    if (!game->isWin()) return;
    // The stroke ends before the callback, so follow() stops and later drags do nothing.
    startDraw = false;
    sinceWin = 0;
    if (onWin) onWin();
}

void DragDraw::fail(const char* why) {
    startDraw = false;
    sinceFail = 0;
    sounds().play("fail");
    look::shoutOut(object(), {0, side / 2}, why, palette);
    if (onFailed) onFailed();
}

void DragDraw::update() {
    if (!game) return;
    age += Time::delta;
    if (sinceWin >= 0) sinceWin += Time::delta;
    if (sinceFail >= 0) sinceFail += Time::delta;
    // A swell runs down from 1 to 0 in 0.3 s.
    for (float& s : swelling) s = std::max(0.0f, s - Time::delta / 0.3f);
    // The snail keeps up with any finger.
    const float ahead = static_cast<float>(trail.size()) - 1 - crawled;
    // At least 7 links a second, and faster when far behind: 2 links behind makes 24. The min()
    // keeps the snail from passing the end of the trail.
    if (ahead > 0) crawled += std::min(ahead, Time::delta * std::max(7.0f, ahead * 12));
}

void DragDraw::draw(Painter& p) {
    drawLeaf(p);
    if (!game) return;
    const auto& level = game->level();
    drawLinks(p);
    drawTrail(p);
    for (int node = 1; node <= static_cast<int>(level.nodes.size()); ++node) drawDrop(p, node);
    drawGlitter(p);
    drawSnail(p);
    drawSteps(p);
    if (teaching) drawLesson(p);
}

/// What is still to be drawn glows amber in a dark groove, and throbs at a dead end.
void DragDraw::drawLinks(Painter& p) const {
    const auto& level = game->level();
    const float shown = clamp01(age / 0.4f);
    // The cosine starts at 1, so the throb begins at 0 with the failure and first peaks about half
    // a second later.
    const float throb = game->isDeadEnd() ? 0.5f - 0.5f * std::cos(sinceFail * 6) : 0;
    const auto drawAll = [&](float width, Color color) {
        for (auto [from, to] : level.links) {
            const Vec2 a = place(from), b = place(to);
            // Links grow from their middles: at 0.2 s they reach from a quarter to three quarters
            // of their length.
            p.line(mix(a, b, 0.5f - shown / 2), mix(a, b, 0.5f + shown / 2), width, color);
        }
    };
    // All grooves go down before the amber, so that no groove covers a neighbour's glow where
    // links meet.
    drawAll(28, mix(palette.deep, palette.field, 0.2f));
    drawAll(13 + 7 * throb, mix(palette.pop, look::berry, throb));
}

void DragDraw::drawLesson(Painter& p) const {
    std::vector<Vec2> way;
    for (int node : game->level().lvAnswerData) way.push_back(place(node));
    look::drawGesture(p, look::Gesture::drag(std::move(way), 0.7f), age);
}

void DragDraw::drawLeaf(Painter& p) const {
    const Color leaf = mix(palette.field, palette.main, 0.16f), vein = mix(leaf, palette.deep, 0.5f);
    // Broad enough for a drop in each corner of the figures' square.
    static const Vec2 outline[] = {{-70, -566}, {-320, -530}, {-464, -410}, {-520, -40}, {-460, 380},
                                   {-300, 540}, {-40, 620},   {120, 720},   {240, 600},  {410, 460},
                                   {490, 300},  {522, -40},   {466, -410},  {310, -530}};
    // Built at the first draw and kept, since the shape depends on neither level nor palette.
    static const Path blade = Path::blob(outline);
    p.push({0, -22});
    // The same blade, darker and 22 lower, shows below the leaf as its thickness.
    p.fill(blade, mix(leaf, palette.deep, 0.62f));
    p.pop();
    p.fill(blade,
           Paint::linear({300, 560}, mix(leaf, palette.main, 0.2f), {-300, -560}, mix(leaf, palette.deep, 0.36f)));
    static const Path middle = Path().moveTo({-52, -640}).curveTo({-60, -300}, {-20, 200}, {110, 660});
    p.stroke(middle, 16, vein.alpha(0.22f));
    for (int i = 0; i < 6; ++i) {
        const float y = -400 + 160 * static_cast<float>(i), x = -48 + 14 * static_cast<float>(i);
        // The side veins are longest near the third, about 399, and shrink to about 196 at the
        // last.
        const float reach =
            400 - 26 * std::fabs(static_cast<float>(i) - 2.2f) * std::fabs(static_cast<float>(i) - 2.2f);
        p.line({x, y}, {x - reach, y + 150}, 8, vein.alpha(0.12f));
        p.line({x, y}, {x + reach, y + 110}, 8, vein.alpha(0.12f));
    }
}

void DragDraw::drawTrail(Painter& p) const {
    for (std::size_t i = 1; i < trail.size(); ++i) {
        // With 1.5 links crawled, the first is drawn whole, the second half, and the loop ends at
        // the third. The silver so never runs ahead of the snail.
        const float part = clamp01(crawled - static_cast<float>(i) + 1);
        if (part <= 0) break;
        const Vec2 a = place(trail[i - 1]), b = mix(a, place(trail[i]), part);
        p.line(a, b, 40, silver.alpha(0.16f));
        p.line(a, b, 28, mix(palette.field, silver, 0.8f));
        p.line(a + Vec2{0, 4}, b + Vec2{0, 4}, 8, white);
    }
    const auto& level = game->level();
    for (std::size_t i = 0; i < level.links.size(); ++i)
        if (game->link(static_cast<int>(i)) == GameData::twice) {
            const Vec2 a = place(level.links[i].first), b = place(level.links[i].second);
            // The link drawn twice shakes sideways, less and less, and lies still after 0.4 s.
            const Vec2 shake = (b - a).normalized().perpendicular() *
                               (14 * std::sin(sinceFail * 50) * std::max(0.0f, 1 - sinceFail / 0.4f));
            p.line(a + shake, b + shake, 30, look::berry);
        }
    // currentNode() is 0 when the stroke has not reached a drop, and then there is nothing to tie
    // the finger to.
    if (startDraw && game->currentNode()) {
        const Vec2 from = place(game->currentNode());
        p.line(from, finger, 14, silver.alpha(0.4f));
        p.circle(finger, 16, silver.alpha(0.5f));
    }
}

void DragDraw::drawDrop(Painter& p, int node) const {
    const Vec2 c = place(node);
    const bool wet = game->node(node) != GameData::idle;
    // Drops pop up in turn, 0.02 s apart: node 5 starts at 0.1 s and is full at 0.4 s.
    const float grown = ease::outBack(clamp01((age - 0.02f * static_cast<float>(node)) / 0.3f));
    // The sine is 0 at both ends of the swell, so the drop grows by up to 35% halfway through and
    // never jumps in size.
    const float r = (wet ? 31.0f : 28.0f) * grown * (1 + 0.35f * std::sin(pi * swelling[node]));
    if (r < 1) return;
    if (wet) p.glow(c, {r * 2.1f, r * 2.1f}, silver.alpha(0.5f));
    p.circle(c - Vec2{0, 5}, r, palette.deep.alpha(0.5f));
    p.circle(c, r,
             Paint::radial(c + Vec2{r * 0.36f, r * 0.5f}, r * 1.6f, white,
                           wet ? mix(palette.main, white, 0.55f) : mix(palette.field, white, 0.42f)));
    p.circle(c + Vec2{r * 0.34f, r * 0.38f}, r * 0.2f, white);
}

/// Numbers go as the stroke comes by, and the next one stands out.
void DragDraw::drawSteps(Painter& p) const {
    if (!tipShown) return;
    const auto& answer = game->level().lvAnswerData;
    const bool follows = std::equal(trail.begin(), trail.end(), answer.begin());
    // A stroke that has left the answer gets all the numbers again, from step 1.
    const std::size_t next = follows ? trail.size() : 0;
    for (int node = 1; node <= static_cast<int>(game->level().nodes.size()); ++node) {
        std::string text;
        // A node passed at steps 1 and 4 shows "1,4", then "4" once the first is drawn. The final
        // step gets no number.
        for (std::size_t i = next; i + 1 < answer.size(); ++i)
            if (answer[i] == node) text += concat(text.empty() ? "" : ",", i + 1);
        if (text.empty()) continue;
        // Some text means steps remain, so `next` is a valid index here.
        const bool now = answer[next] == node;
        const TextStyle style = look::round(now ? 46 : 36, look::ink);
        const Vec2 at = place(node) - Vec2{0, 58};
        const float high = now ? 62 : 48;
        p.roundBox(Rect::centred(at, {std::max(high, measureText(text, style).x + 26), high}), high / 2,
                   now ? look::sun : look::white.alpha(0.82f));
        p.text(text, at, style);
    }
}

/// Once round the whole figure, in the order it was drawn.
void DragDraw::drawGlitter(Painter& p) const {
    if (sinceWin < 0) return;
    const auto links = static_cast<float>(trail.size() - 1);
    const float front = sinceWin / 0.9f * links;
    for (std::size_t i = 1; i < trail.size(); ++i)
        for (float part : {0.0f, 0.33f, 0.66f}) {
            // Turns the distance behind the front into seconds. The round takes 0.9 s whatever the
            // length: with 9 links, the fourth starts to sparkle after 0.3 s, and each sparkle
            // lasts 0.5 s.
            const float since = (front - static_cast<float>(i - 1) - part) / links * 0.9f;
            if (since < 0 || since > 0.5f) continue;
            const Vec2 at = mix(place(trail[i - 1]), place(trail[i]), part);
            p.glow(at, {70, 70}, palette.pop.alpha(0.5f * (1 - since * 2)));
            p.sparkle(at, 54 * std::sin(pi * since * 2), white);
        }
}

void DragDraw::drawSnail(Painter& p) const {
    if (trail.empty()) return;
    // 2.25 links crawled puts the snail a quarter of the way from trail[2] to trail[3]. At the end
    // there is no next node, so it stays where it is.
    const auto last = std::min(trail.size() - 1, static_cast<std::size_t>(crawled));
    const float part = crawled - static_cast<float>(last);
    const Vec2 from = place(trail[last]), to = last + 1 < trail.size() ? place(trail[last + 1]) : from;
    const float creep = part > 0 ? 1 + 0.12f * std::sin(part * pi) : 1;
    const float hop = sinceWin >= 0 ? 40 * std::fabs(std::sin(sinceWin * 7)) * std::max(0.0f, 1 - sinceWin / 1.4f) : 0;
    const float droop = sinceFail >= 0 ? 14 * ease::outQuad(clamp01(sinceFail / 0.3f)) : 0;
    // Height loses what length gains: halfway along a link the snail is 1.12 long and 0.88 high.
    p.push(mix(from, to, part) + Vec2{0, 42 + hop - droop}, -droop, Vec2{creep, 2 - creep});
    p.picture(snail, {}, 118);
    p.pop();
}

}  // namespace Tovani::Game::Brain::OTD
