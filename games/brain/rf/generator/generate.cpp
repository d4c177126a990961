// A symmetric way is drawn first, and a figure put at each of its bends; the game's rules then say how much it
// forgives.
#include <cstdio>

#include "engine/core/random.h"
#include "games/brain/rf/generator/trial.h"
#include "tools/levels/generator.h"

namespace Tovani::Game::Brain::RF {

namespace {

using engine::Random;
using Way = std::vector<Vec2>;  // with a point before the first bend and one after the last

constexpr Rect room{-2.6f, -3.3f, 5.2f, 6.3f};

Way star(Random& random, int bends) {
    // A stride of 2 draws a star: 5 bends step 144 degrees each. It needs an odd count, since 6
    // bends at 120 degrees would meet three points twice.
    const int stride = bends >= 5 && bends % 2 && random.chance(0.6f) ? 2 : 1;
    const Vec2 first = Vec2{0, random.range(1.4f, 2.0f)}.rotated(random.chance(0.5f) ? 0 : 180.0f / bends);
    const Vec2 stretch{1, random.chance(0.5f) ? 1 : 1.3f};
    Way way;
    for (int i = -1; i <= bends; ++i) way.push_back(first.rotated(360.0f * i * stride / bends) * stretch);
    return way;
}

/// Grown from its middle: the other half is the mirror image, or the same turned round.
Way symmetric(Random& random, int bends) {
    const float grain = random.chance(0.5f) ? 45 : 30;
    // An odd way has its middle bend on the mirror line and turns there by twice the first
    // heading, so 30 gives a bend of 60 degrees. A half turn would run straight through that
    // point, which is why only even ways are turned.
    const bool odd = bends % 2, turned = !odd && random.chance(0.4f);
    float heading = turned ? grain * random.range(0, 6) : odd ? grain * random.range(1, grain < 40 ? 3 : 2) : 0;
    if (odd && random.chance(0.5f)) heading = -heading;
    const Vec2 middle{0, turned ? 0 : 0.5f * random.range(-5, 6)};
    Way half{odd ? middle : middle + Vec2{0.25f * random.range(3, 9), 0}.rotated(heading)};
    // Each half gets (bends + 1) / 2 more points: with 4 bends it holds 3, and both halves make
    // the 6 points such a way needs.
    for (int i = 0; i < (bends + 1) / 2; ++i) {
        if (i > 0 || !odd) heading += grain * random.range(2, grain < 40 ? 6 : 4) * (random.chance(0.5f) ? 1 : -1);
        half.push_back(half.back() + Vec2{0.25f * random.range(5, 15), 0}.rotated(heading));
    }
    Way way;
    // For an odd way the loop stops at 1, so the middle point, shared by both halves, is put in
    // only once.
    for (int i = std::ssize(half) - 1; i >= odd; --i) way.push_back(half[i] * Vec2{-1, turned ? -1.0f : 1.0f});
    way.insert(way.end(), half.begin(), half.end());
    if (!turned && random.chance(0.3f))
        for (Vec2& point : way) point = point.perpendicular();
    return way;
}

Vec2 sizeOf(RoundShape::Kind kind, float large) {
    constexpr Vec2 sizes[] = {{0.9f, 0.9f},   {1.15f, 0.32f}, {0.56f, 0.56f},
                              {0.78f, 0.78f}, {0.9f, 0.9f},   {0.98f, 0.98f}};
    return sizes[kind - 1] * large;
}

// A sliding figure is tested at both its ends, and a turning one as the disc it sweeps, as wide as
// the figure is long.
bool isTidy(const Level& level) {
    std::vector<RoundShape> taken;
    Vec2 low{9, 9}, high{-9, -9};
    for (const Figure& figure : level.Figures) {
        std::vector<RoundShape> places{figure.shape};
        if (figure.mover.isMovable) places.push_back(figure.shape), places.back().at = figure.mover.endPos;
        if (figure.mover.isRotate) places = {{RoundShape::disc, Vec2{1, 1} * figure.shape.size.x, figure.shape.at}};
        for (const RoundShape& place : places) {
            if (!room.contains(place.at) || place.touches(level.from, 0.4f)) return false;
            for (Vec2 point : place.outline())
                if (!room.contains(place.at + point)) return false;
            for (const RoundShape& other : taken)
                if (place.nearerThan(other, 0.14f)) return false;
            low = {std::min(low.x, place.at.x), std::min(low.y, place.at.y)};
            high = {std::max(high.x, place.at.x), std::max(high.y, place.at.y)};
        }
        // Added only after the inner loop, so the two ends of one slide, which may overlap, are
        // not tested against each other.
        taken.insert(taken.end(), places.begin(), places.end());
    }
    const bool fills = taken.size() < 3 || (high.x - low.x > 2.2f && high.y - low.y > 2.6f);
    return fills && ((low + high) / 2).length() < 0.8f && room.grown(-0.2f).contains(level.from);
}

/// Where no design is found, `eased` asks for less and less: longer sides, the narrowest window, fewer figures.
std::optional<Level> design(Random& random, int index, int eased) {
    constexpr int first[] = {1, 2, 3, 3, 4, 3, 4, 4}, wave[] = {0, 1, -1, 1, 0};
    // Later levels gain a figure every 13 indexes, with a ripple of one up or down: index 40 gives
    // 4 + 3 + 0 = 7, and at eased 12 two fewer.
    const int bends = index < 8 ? first[index] : 4 + index / 13 + wave[index % 5] - eased / 6;
    // A mill needs an odd index divisible by three, so it never meets rocks or slides. Those two
    // can meet, as at index 28, and then fall on the same figures.
    const bool rocks = index >= 7 && index % 3 == 1, slides = index >= 20 && index % 4 == 0,
               mill = index >= 33 && index % 6 == 3;
    const Way way = index == 0 ? Way{{0, -3}, {0, -0.4f}, {0, -3}}
                    : bends > 2 && index % 7 == 2 && !mill && !slides && random.chance(0.02f)
                        ? star(random, bends)
                        : symmetric(random, bends);
    using enum RoundShape::Kind;
    constexpr RoundShape::Kind kinds[] = {box, bar, triangle, hexagon, bar, pentagon, box};
    const RoundShape::Kind pair[] = {kinds[eased > 0 ? random.range(0, 7) : index % 7],
                                     kinds[random.range(0, eased > 2 ? 3 : 7)]};
    // Never 0, so the first and last figures stay plain. With 7 bends a special of 2 marks the
    // third and the fifth, which keeps the symmetry.
    const int special = random.range(1, std::max(2, (bends + 1) / 2));
    Level level;
    for (int i = 1; i <= bends; ++i) {
        const int fromEnd = std::min(i - 1, bends - i);
        // The way out minus the way in points along the mirror normal, towards the side the ball
        // is on.
        const Vec2 normal = ((way[i + 1] - way[i]).normalized() - (way[i] - way[i - 1]).normalized()).normalized();
        const auto kind = i == bends && (index % 3 == 0 || index == 1) ? disc : pair[fromEnd % 2];
        const Vec2 size = sizeOf(kind, index == 0 ? 1.9f : bends < 5 ? 1.25f : bends < 8 ? 1.05f : 0.95f);
        // The ball's centre turns at way[i], so the figure stands back by half its height plus the
        // ball's radius: a height of 1 gives 0.5 + 0.14 = 0.64.
        const Vec2 at = way[i] - normal * (size.y / 2 + BallBehaviour::BallRadius / 2);
        Figure figure{{kind, size, at, angleOf(normal) - 90}, rocks && fromEnd == special};
        if (slides && fromEnd == special) {
            const Vec2 along = normal.perpendicular() * (2 * i <= bends ? 0.45f : -0.45f);
            figure.shape.at -= along;
            figure.mover = {.isMovable = true, .moveSpeed = 0.7f, .endPos = at + along};
        }
        level.Figures.push_back(figure);
    }
    if (mill) level.Figures.push_back({{bar, {1.3f, 0.26f}, {}}, true, {.isRotate = true, .rotateSpeed = 5}});
    const Vec2 heading = (way[1] - way[0]).normalized();
    level.from = way[1] - heading * (index == 0 ? 2.4f : random.range(0.9f, 1.6f));
    level.to = level.from + heading * 2;
    level.wait = slides || mill ? random.range(30, 270) : 0;
    level.Hint = index > 0;
    if (!isTidy(level)) return {};

    // Reading the written line back gives the movers their startPos, which is not set above, and
    // lets the trials play the numbers as the file holds them.
    level = Level::read(level.written()).value();
    // The window narrows from 6 degrees to 2; at index 37 it is 3, so throws 1.5 degrees off to
    // either side must still win.
    if (!forgives(level, eased > 1 ? 2 : index < 5 ? 6 : engine::mix(4.0f, 2.0f, index / 74.0f))) return {};
    // The moving figures have to matter: a throw 12 frames, or 0.2 seconds, early or late must
    // fail. The wait is at least 30, so the early one stays positive.
    for (int late : {-12, 12})
        if (level.wait > 0 && !wins(GameManager(level), level.from, level.to, level.wait + late)) return {};
    return level;
}

/// Their figures stand in about the same places, also if one is mirrored.
bool alike(const Level& a, const Level& b) {
    if (a.Figures.size() != b.Figures.size()) return false;
    for (Vec2 mirror : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{1, -1}, Vec2{-1, -1}}) {
        const auto matched = [&](const Figure& own) {
            return std::ranges::any_of(
                b.Figures, [&](const Figure& other) { return distance(own.shape.at * mirror, other.shape.at) < 0.7f; });
        };
        if (std::ranges::all_of(a.Figures, matched)) return true;
    }
    return false;
}

/// How many of 10,000 blind throws win.
int blindWins(const Level& level) {
    // The same seed for each level gives all of them the same throws, so their counts can be
    // compared.
    Random random(7);
    int won = 0;
    for (int i = 0; i < 10'000; ++i) {
        const Vec2 from{random.range(room.x, room.right()), random.range(room.y, room.top())};
        won += wins(GameManager(level), from, from + Vec2{1, 0}.rotated(random.range(0.0f, 360.0f)), level.wait);
    }
    return won;
}

std::vector<std::string> designAll() {
    std::vector<std::string> lines;
    std::vector<Level> known;
    for (int index = 0, won = 0; index < levelCount; ++index) {
        // Seeded by index, so a run repeats itself. The third argument of design grows by one for
        // every 100,000 failed tries, up to 50 before the search gives up.
        Random random(index + 1);
        std::optional<Level> level;
        for (int tries = 0; !level; ++tries) {
            if (tries > 5'000'000) throw std::runtime_error(engine::concat("no design for level ", index + 1));
            if (level = design(random, index, tries / 100'000); !level) continue;
            if (std::ranges::any_of(known, [&](const Level& other) { return alike(*level, other); })) level.reset();
        }
        known.push_back(*level);
        lines.push_back(level->written());
        won += blindWins(*level);
        if (index % 15 == 14)
            std::printf("up to %d: %d of 150,000 blind throws win\n", index + 1, std::exchange(won, 0));
    }
    return lines;
}

}  // namespace

}  // namespace Tovani::Game::Brain::RF

// designAll throws when a level finds no design, and then nothing is written.
void levels::generate(const std::filesystem::path& assets) {
    writeLines(assets / "Levels.txt", Tovani::Game::Brain::RF::designAll());
}
