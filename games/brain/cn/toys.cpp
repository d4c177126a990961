/*
 * Draws the room, the rug, the stations, the track and the train. lay() turns the cells of the
 * path into evenly counted points and thinner outlines for the broad strokes. at() then finds a
 * place on those points, measured in cells, and both the train and its smoke rely on it. The line
 * has to be laid before a train can be drawn.
 */
#include "games/brain/cn/toys.h"

#include "platform/kit/scenery/bunting.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::CN {

using namespace engine;

namespace {

constexpr Color wood = rgb(0xFFCB7A), sleeper = rgb(0xE39A4E), woodLip = rgb(0xC9773E);

}  // namespace

void drawPlayroom(Painter& p, Rect screen, const look::Palette& palette) {
    // The floor ends at least 180 below the bars at the top, and never above 560.
    const float top = screen.top() - look::Hud::below(), wall = std::min(top - 180, 560.0f);
    const Rect floor{screen.x, screen.y, screen.w, wall - screen.y};
    p.rect(floor, Paint::vertical(floor, rgb(0xFFE9D2), rgb(0xFAD3B4)));
    int plank = 0;
    // Boards get 12 higher from one to the next, 80, 92, 104, so the floor seems to come nearer.
    for (float y = wall, height = 80; y > screen.y; y -= height, height += 12, ++plank) {
        p.rect({screen.x, y - 2, screen.w, 4}, sleeper.alpha(0.16f));
        p.rect({screen.x + look::scatter(plank, screen.w), y - height, 4, height}, sleeper.alpha(0.16f));
    }
    p.rect({screen.x, wall, screen.w, 30}, look::paper);
    p.rect({screen.x, wall - 8, screen.w, 8}, woodLip.alpha(0.18f));
    if (top - wall < 260) return;  // taller screens see more of the room
    const auto toy = [&](const char* name, Vec2 foot, float size) {
        p.ellipse(foot + Vec2{-8, 6}, Vec2{0.45f, 0.1f} * size, woodLip.alpha(0.2f));
        p.picture(name, foot + Vec2{0, size * 0.46f}, size);
    };
    toy("teddy-bear", {-420, wall - 50}, 190);
    toy("soccer-ball", {-250, wall - 44}, 96);
    if (screen.y < -1140) {
        toy("puzzle-piece", {-380, screen.y + 60}, 110);
        toy("wrapped-gift", {400, screen.y + 56}, 140);
    }
    for (int side : {-1, 1})
        drawBunting(p, {0, top - 20}, {side * 560.0f, top + 10}, {.cord{5, palette.field, 38}, .flags = 5, .drop = 66},
                    {palette.lit().alpha(0.75f), look::sunLight.alpha(0.75f), look::lit(palette.pop).alpha(0.75f),
                     look::white.alpha(0.75f)});
}

void drawRug(Painter& p, Rect rug, const look::Palette& palette) {
    for (float x = rug.x + 52; x < rug.right() - 40; x += 26) {
        // The tilt comes from the place itself, so the fringe looks uneven but does not flicker.
        p.line({x, rug.y}, {x + 3 * std::sin(x), rug.y - 36}, 11, palette.lit());
        p.line({x, rug.top()}, {x + 3 * std::sin(x), rug.top() + 20}, 11, palette.lit());
    }
    const Color face = mix(palette.main, palette.deep, 0.12f);
    look::lipBox(p, rug, 48, palette.main, face, palette.shaded(), 12);
}

void drawStation(Painter& p, float radius, int number, Color face, Color text) {
    p.circle({0, -radius * 0.14f}, radius, look::shaded(face));
    p.circle({}, radius, Paint::linear({0, radius}, look::lit(face), {0, -radius * 0.4f}, face));
    // Two digits need smaller type to fit the same disc.
    p.text(std::to_string(number), {}, look::round(radius * (number < 10 ? 1.3f : 1.1f), text));
}

void LineControl::lay(const std::vector<Vec2>& middles, float side) {
    cell = side;
    listPoint.clear();
    for (std::size_t i = 0; i < middles.size(); ++i) {
        const bool first = i == 0, last = i + 1 == middles.size();
        // The track enters and leaves a cell halfway to its neighbours. At the ends the neighbour
        // is the cell itself, so the line stops in its middle.
        const Vec2 middle = middles[i], in = mix(middles[i - !first], middle, 0.5f),
                   out = mix(middle, middles[i + !last], 0.5f);
        // The end cells get only their inner half, which puts the middle of cell n at point n *
        // pointsACell. If that were 8, three cells would give 4 + 8 + 5 points, with the cells at
        // 0, 8 and 16.
        for (int k = first ? pointsACell / 2 : 0; k < (last ? pointsACell / 2 + 1 : pointsACell); ++k) {
            const float t = static_cast<float>(k) / pointsACell;
            if (first) listPoint.push_back(mix(middle, out, 2 * t - 1));
            else if (last) listPoint.push_back(mix(in, middle, 2 * t));
            else listPoint.push_back(mix(mix(in, middle, t), mix(middle, out, t), t));
        }
    }
    for (auto* line : {&bed, &lip, &rails[0], &rails[1]}) line->clear();
    for (std::size_t i = 0; i < listPoint.size(); ++i) {
        const bool first = i == 0, last = i + 1 == listPoint.size();
        const Vec2 point = listPoint[i], before = point - listPoint[i - !first], after = listPoint[i + !last] - point;
        // Points on a straight run add nothing to a stroke. Both ends are kept, and listPoint
        // itself stays whole for at() and the sleepers.
        if (!first && !last && std::fabs(cross(before, after)) < 0.1f) continue;  // straight on
        const Vec2 across = (before + after).normalized().perpendicular() * (cell * 0.135f);
        bed.push_back(point);
        lip.push_back(point - Vec2{0, cell * 0.055f});
        rails[0].push_back(point + across);
        rails[1].push_back(point - across);
    }
}

// Places before the start or past the end give the end points. There must be at least one point,
// as the upper limit is size() - 1.
Vec2 LineControl::at(float along) const {
    const float place = std::clamp(along * pointsACell, 0.0f, static_cast<float>(listPoint.size() - 1));
    const auto before = static_cast<std::size_t>(place);
    return mix(listPoint[before], listPoint[std::min(before + 1, listPoint.size() - 1)], place - before);
}

void LineControl::draw(Painter& p) const {
    if (listPoint.size() < 2) return;
    p.line(lip, cell * 0.58f, woodLip);
    p.line(bed, cell * 0.58f, wood);
    // Every second point carries a sleeper, turned along the line between its two neighbours.
    for (std::size_t i = 1; i + 1 < listPoint.size(); i += 2) {
        p.push(listPoint[i], angleOf(listPoint[i + 1] - listPoint[i - 1]));
        p.roundBox(Rect::centred({}, Vec2{0.1f, 0.44f} * cell), cell * 0.03f, sleeper);
        p.pop();
    }
    for (const auto& rail : rails) p.line(rail, cell * 0.055f, rgb(0x7D3A47));
}

void LineControl::drawTrain(Painter& p, float along, const look::Palette& palette) const {
    const Color colors[] = {look::berry, look::sun, palette.pop, look::valueColor(8)};
    // From the last car to the engine, so that the engine lies on top.
    for (int car = 3; car >= 0; --car) {
        const float place = along - car * 0.78f;
        // Cars still before the start are left out: with the engine at 1, the next car is at 0.22
        // and the third would be at -0.56.
        if (place < 0) continue;
        const float degrees = angleOf(at(place + 0.2f) - at(place - 0.2f));
        const Rect body = Rect::centred({}, Vec2{0.72f, 0.48f} * cell);
        p.push(at(place), degrees);
        p.roundBox(body, cell * 0.12f, look::shaded(colors[car]));
        p.pop();
        p.push(at(place) + Vec2{0, cell * 0.09f}, degrees);
        p.roundBox(body, cell * 0.12f, colors[car]);
        if (car > 0) {
            p.roundBox(body.grown(-cell * 0.09f), cell * 0.06f, look::lit(colors[car]));
        } else {
            p.roundBox({-cell * 0.08f, -cell * 0.16f, cell * 0.48f, cell * 0.32f}, cell * 0.14f, look::ink);
            p.ring({cell * 0.2f, 0}, cell * 0.08f, cell * 0.06f, look::sun);
        }
        p.pop();
    }
    for (int puff = 0; puff < 6; ++puff) {
        // Smoke is left at every half cell and stays there while the train goes on. With the train
        // at 3.2 the newest puff is at 3 and the sixth at 0.5, aged 0.9. The age stays below 1, so
        // the alpha never turns negative.
        const float made = std::floor(along * 2 - puff) / 2, age = (along - made) / 3;
        if (made > 0)
            p.circle(at(made) + Vec2{0, cell * (0.3f + 0.5f * age)}, cell * (0.1f + 0.2f * age),
                     look::white.alpha(0.85f * (1 - age)));
    }
}

}  // namespace Tovani::Game::Brain::CN
