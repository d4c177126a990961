/*
 * Builds level geometry from random numbers, with one function per motif. A Mason collects the
 * level: start() sets the square where a press may begin, goal() puts down the box with its
 * support, and the other helpers append walls. Later steps read what earlier ones stored: sill()
 * needs both the box and the touch area in place. layOut() picks the motif from a table, and
 * addMover() adds a path and its platforms to a map that already has both.
 */
#include "games/brain/ms/generator/layouts.h"

namespace Tovani::Game::Brain::MS {

using engine::Random, engine::mix;

namespace {

constexpr float floorAt = -5.6f, ceilingAt = 5.3f;

/// Places things on a grid of a fifth of a unit.
struct Mason {
    Random& random;
    LevelMap map{.Ground = floorAt};

    // The span becomes a whole number of steps; the extra half keeps a quotient like 3.9999 from
    // losing one. From 2.2 to 3.0 that is 4 + 1.5, cut to a bound of 5.
    float pick(float from, float to) {
        return from + 0.2f * random.range(0, static_cast<int>((to - from) / 0.2f + 1.5f));
    }
    void start(float x, float y) { map.touchArea = Rect::centred({x, y}, {3.2f, 3.2f}); }
    void pillar(float x, float from, float to, float width = 0.7f) {
        // A pillar from the floor starts 0.3 below it: one up to -2 is 3.9 tall, centred at -3.95.
        if (from <= floorAt) from = floorAt - 0.3f;
        map.walls.push_back({RoundShape::box, {width, to - from}, {x, (from + to) / 2}});
    }
    void ledge(Vec2 at, float length, float degrees = 0) {
        map.walls.push_back({RoundShape::box, {length, 0.5f}, at, degrees});
    }
    void stone(Vec2 at, float size) { map.walls.push_back({RoundShape::disc, {size, size}, at}); }
    /// On the ground, a mesa or a ledge.
    Vec2 goal(float x, float y) {
        // Heights less than 0.7 above the floor snap down to it, so -5.2 becomes -5.6. A ledge is
        // 0.5 thick and hangs 0.25 lower, which puts its top at the box's foot.
        if (y < floorAt + 0.7f) y = floorAt;
        else if (y < -1.5f) pillar(x, floorAt, y, 2.2f);
        else ledge({x, y - 0.25f}, 2.4f);
        return map.box.foot = {x, y};
    }
    // The lowest start has its top edge at -2, so the range for the goal still runs from the floor
    // to -1.6.
    Vec2 across(float highest) {
        start(-2.6f, pick(-3.6f, 2.8f));
        return goal(pick(2.2f, 3.0f), pick(floorAt, std::min(highest, map.touchArea.top() + 0.4f)));
    }
    // The box's rim, 1.3 above its foot, or the middle of the touch area, whichever is higher.
    float sill() const { return std::max(map.box.foot.y + 1.3f, map.touchArea.centre().y); }
};

void open(Mason& m, float) { m.across(1); }

void pillar(Mason& m, float hard) {
    m.across(-1);
    m.pillar(m.pick(0, 0.4f), floorAt, std::min(3.4f, m.sill() + m.pick(0, 1 + 2.4f * hard)));
}

void funnel(Mason& m, float hard) {
    // The limit of -1.6 stays under the -1.5 where goal() turns to ledges, so this box stands on
    // the floor or a mesa.
    const Vec2 goal = m.across(-1.6f);
    const float height = m.pick(3.0f, 4.2f), gap = mix(1.2f, 0.95f, hard);
    for (float side : {-1.0f, 1.0f}) m.ledge(goal + Vec2{side * (gap + 0.1f), height}, 1.7f, side * 52);
}

void backboard(Mason& m, float hard) {
    m.start(-2.6f, m.pick(-3.6f, 1));
    const Vec2 goal = m.goal(m.pick(2.0f, 2.4f), m.pick(-4.4f, 0));
    m.pillar(goal.x + 1.6f, goal.y + 0.6f, goal.y + m.pick(3.6f, 5), 0.5f);
    // The front pillar grows with `hard`, from at most 2.2 above the box's foot to at most 4.2.
    m.pillar(goal.x - 1.6f, floorAt, goal.y + m.pick(1.6f, 2.2f + 2 * hard), 0.6f);
}

void window(Mason& m, float hard) {
    m.across(-0.6f);
    // Capped at 1.8, so that even the widest opening of 2.5 leaves the upper pillar one unit, from
    // 4.3 to the ceiling.
    const float x = m.pick(0, 0.6f), low = std::min(1.8f, m.sill() + m.pick(-0.6f, 1.6f));
    m.pillar(x, floorAt, low);
    m.pillar(x, low + mix(2.5f, 1.4f, hard), ceilingAt);
}

void stairs(Mason& m, float) {
    m.start(-2.6f, m.pick(2.2f, 3.4f));
    const float top = m.pick(-1.4f, 0), drop = m.pick(0.8f, 1.2f);
    // The lowest last step is -1.4 - 3 * 1.2 = -5, still above the floor. The touch area's lower
    // edge is at least 0.6, clear of the top step.
    for (int i = 0; i < 4; ++i) m.pillar(-3.7f + 1.45f * i, floorAt, top - drop * i, 1.35f);
    const Vec2 goal = m.goal(3, m.pick(floorAt, -4.4f));
    m.ledge(goal + Vec2{0.3f, m.pick(3.6f, 5.6f)}, 2.4f, m.pick(0, 0.2f) * -100);
}

void pegs(Mason& m, float hard) {
    m.start(-2.6f, m.pick(0.4f, 3.4f));
    const Vec2 goal = m.goal(m.pick(1.4f, 2.4f), m.pick(floorAt, -4));
    const float base = m.pick(3.2f, 4), size = m.pick(0.5f, 0.7f);
    // Even rows have two stones at 0.85 to either side, odd rows three at -1.7, 0 and 1.7, so each
    // row covers the gaps of the one below.
    for (int row = 0; row < (hard > 0.4f ? 3 : 2); ++row)
        for (int i = 0; i < 2 + row % 2; ++i)
            m.stone(goal + Vec2{1.7f * i - (row % 2 ? 1.7f : 0.85f), base + 1.4f * row}, size);
}

void bank(Mason& m, float hard) {
    m.start(-2.6f, m.pick(1.8f, 3.4f));
    m.goal(m.pick(-2.8f + (1 - hard) * 1.4f, -0.4f), m.pick(floorAt, -4.4f));
    // This ledge spans x from -4.4 to 0 and roofs the box; the wall and the tilted ledge on the
    // right can send a ball back under it.
    m.ledge({-2.2f, m.map.touchArea.y - 0.6f}, 4.4f);
    m.pillar(m.pick(3, 3.8f), m.pick(-0.6f, 0.6f), ceilingAt - 0.6f, 0.6f);
    m.ledge({m.pick(2, 2.8f), m.pick(-3.2f, -1.8f)}, 3, m.pick(0.4f, 0.8f) * 50);
}

void diamonds(Mason& m, float hard) {
    m.across(0);
    const float x = m.pick(0, 0.6f), step = mix(2.9f, 2.3f, hard);
    const bool six = m.random.chance(0.4f);
    for (float y = m.pick(-4.4f, -3.4f); y < 4.8f; y += step)
        m.map.walls.push_back({six ? RoundShape::hexagon : RoundShape::box, {1, 1}, {x, y}, six ? 0 : 45.0f});
}

void cave(Mason& m, float hard) {
    m.start(-2.6f, m.pick(-3, 2));
    const Vec2 goal = m.goal(m.pick(2.2f, 2.6f), m.pick(floorAt, -1.6f));
    const float roof = goal.y + mix(3.8f, 2.9f, hard) + m.pick(0, 0.4f), length = m.pick(2.6f, 4);
    m.pillar(4, floorAt, roof, 0.6f);
    // Whatever its length, the roof ends at x 4.3, flush with the outer face of the back wall.
    m.ledge({4.3f - length / 2, roof}, length);
    if (m.random.chance(0.5f)) m.pillar(0, floorAt, goal.y + m.pick(0.8f, 1.6f));
}

void ramps(Mason& m, float) {
    m.start(-2.6f, 3.4f);
    const float slope = m.pick(0.6f, 1) * 20, top = m.pick(0.2f, 1);
    m.ledge({2.1f, top}, 4.4f, slope);
    m.ledge({-1.9f, top - m.pick(2, 2.6f)}, m.pick(4, 4.8f), -slope);
    m.goal(m.pick(1.4f, 2.8f), floorAt);
}

void wreath(Mason& m, float hard) {
    m.start(-2.6f, m.pick(-2.6f, 3));
    const Vec2 goal = m.goal(m.pick(1.6f, 2), m.pick(-4.4f, -1.6f));
    const int gap = m.random.range(3, 6);
    // Eight stones stand 180 / 7 degrees apart on a half circle, from the right of the box to its
    // left. One is left out, and up to a `hard` of 0.6 its neighbour too.
    for (int i = 0; i <= 7; ++i)
        if (i != gap && (hard > 0.6f || i != gap + 1))
            m.stone(goal + Vec2{0, 1.2f} + Vec2{2.1f, 0}.rotated(180.0f * i / 7), 0.66f);
}

void gable(Mason& m, float) {
    m.start(0, m.pick(2.6f, 3.4f));
    m.goal(0, m.pick(floorAt, -4.8f));
    const float top = m.pick(-0.6f, 0.2f), wide = m.pick(2.8f, 3.4f), low = m.pick(-3, -2),
                slope = m.pick(0.6f, 1) * 50;
    for (float side : {-1.0f, 1.0f}) {
        m.ledge({side * 0.68f, top}, 1.9f, side * -28);
        m.ledge({side * wide, low}, 2.4f, side * slope);
    }
}

}  // namespace

// `motif` indexes the table unchecked and must be 0 to motifCount - 1; a table shorter than
// motifCount would end in null pointers. The solution stays at its default.
LevelMap layOut(int motif, float hard, Random& random) {
    constexpr void (*motifs[motifCount])(Mason&, float) = {open, pillar,   funnel, backboard, window, stairs, pegs,
                                                           bank, diamonds, cave,   ramps,     wreath, gable};
    Mason mason{random};
    motifs[motif](mason, hard);
    return mason.map;
}

void addMover(LevelMap& map, int mover, float hard, Random& random) {
    // Only pick() is used here; this Mason's own map is dropped.
    Mason m{random};
    const Vec2 middle = mix(map.touchArea.centre(), map.box.foot, 0.6f) + Vec2{m.pick(-1.6f, 1.6f), m.pick(0, 3.6f)};
    const float reach = m.pick(0.8f, 1.8f);
    // The path index is taken before the path is appended, so exactly one path must be pushed
    // below.
    PlatformMove platform{
        {RoundShape::bar, {1.6f, 0.42f}, {}}, static_cast<int>(map.paths.size()), mix(1.3f, 2.4f, hard)};
    FindPath path;
    if (mover == 0 || mover == 3) {  // a lift, or two on one rope
        platform.shape.turnTo(90);
        path.ListPoint = {middle - Vec2{0, reach}, middle + Vec2{0, reach}};
    } else if (mover == 1) {  // a lid that slides over the box
        const Vec2 over = map.box.foot + Vec2{m.pick(-1, 1), m.pick(2, 5)};
        path.ListPoint = {over - Vec2{reach, 0}, over + Vec2{reach, 0}};
    } else if (mover == 2) {  // a round
        for (int i = 0; i < 6; ++i) path.ListPoint.push_back(middle + Vec2{reach, 0}.rotated(60.0f * i));
        path.loop = platform.turn = true;
        platform.shape = {RoundShape::bar, {1.2f, 0.42f}, {}};
    } else {  // a patrol that slows down at its three posts
        path.ListPoint = {middle + Vec2{-reach, 0}, middle + Vec2{0, reach}, middle + Vec2{reach, 0}};
        // Here speed is a share of the remaining distance per second, not units per second.
        platform.typeMove = TypeMove::Learp;
        platform.turn = true;
    }
    map.paths.push_back(path);
    map.platforms.push_back(platform);
    // The slower twin shares the path and so its `direct`: when one turns round, the other's next
    // step changes too.
    if (mover == 3) platform.speed *= 0.6f, map.platforms.push_back(platform);
}

}  // namespace Tovani::Game::Brain::MS
