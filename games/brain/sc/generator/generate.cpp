// Clocks are hung in a pattern; a search over who sees whom then asks for an order that leaves a thumb time for each
// shot.
#include <cstdio>

#include "engine/core/concat.h"
#include "games/brain/sc/generator/marksman.h"
#include "tools/levels/generator.h"

namespace Tovani::Game::Brain::SC {

namespace {

using engine::Random, engine::mix;
using Clocks = std::vector<ClockData>;

/// Within −1 to 1 both ways.
std::vector<Vec2> pattern(int kind, int count, Random& random) {
    // Needs a count of at least 2, since shapes divide by count - 1; design asks for no fewer.
    // Kinds 0 to 7 place point i by formula, kinds 8 to 10 draw from a grid.
    std::vector<Vec2> points;
    const float twist = random.range(0, 2) * 180.0f, side = random.chance(0.5f) ? 1 : -1;
    for (int i = 0; i < count && kind < 8; ++i) {
        const float along = i / (count - 1.0f), round = 2 * engine::pi * i / count, other = i % 2 ? side : -side;
        const Vec2 ring = Vec2{0, -1}.rotated(twist + 360.0f * i / count);
        // The eight shapes are worked out for each i and one is kept. None of them draws a random
        // number here, so the sequence of the dice doesn't depend on the kind.
        const Vec2 byKind[] = {
            ring,
            {other * 0.7f, 2 * along - 1},
            i == 0 ? Vec2{} : Vec2{0, 1}.rotated(twist + 360.0f * i / (count - 1)),
            {side * std::sin(2 * engine::pi * along), 2 * along - 1},
            count % 2 ? ring * Vec2{1, 0.75f} : ring * (i % 2 ? 0.58f : 1.0f),
            Vec2{0, mix(0.22f, 1.0f, std::sqrt(along))}.rotated(twist + side * 560 * std::sqrt(along)),
            {std::pow(std::sin(round), 3.0f) * 0.4f + std::sin(round) * 0.6f,
             0.75f * std::cos(round) - 0.33f * std::cos(2 * round) - 0.12f * std::cos(3 * round) + 0.15f},
            Vec2{other * (1 - 0.7f * (i / 2) / (count / 2)) * (i == count - 1 && count % 2 ? 0 : 1),
                 2.0f * (i / 2) / std::max(1, (count - 1) / 2) - 1}
                .rotated(twist),
        };
        points.push_back(byKind[kind]);
    }
    // The others are mirrored picks from a grid of three or four columns.
    const int columns = kind == 8 && count < 13 ? 3 : 4;
    while (kind >= 8 && std::ssize(points) < count) {
        // Picks a column in the left half or the middle, the mirror filling the right: three
        // columns give x of -1 or 0, four give -1 or -1/3. Rows lie at -1, -0.5, 0, 0.5 and 1.
        const Vec2 point{2.0f * random.range(0, 2) / (columns - 1) - 1, random.range(-2, 3) / 2.0f};
        if (std::ranges::count(points, point)) continue;
        points.push_back(point);
        // Kind 9 is mirrored through the centre, the others left to right. A pair added to count -
        // 1 points makes one more than asked for, so callers must go by the size of the result.
        if (point.x != 0) points.push_back(point * Vec2{-1, kind == 9 ? -1.0f : 1.0f});
    }
    return points;
}

/// For each clock that is left, the degrees of the hand in which a shot meets it first.
std::vector<float> windows(const Clocks& clocks, int from, unsigned left) {
    // Samples the hand at 180 angles and credits 2 degrees to the clock met first; clocks whose
    // bit in left is cleared are passed through.
    std::vector<float> degrees(clocks.size());
    for (int angle = 0; angle < 360; angle += 2) {
        const Vec2 hand = Vec2{0, 1}.rotated(angle);
        std::pair first{99.0f, -1};
        for (int i = 0; i < std::ssize(clocks); ++i) {
            const Vec2 way = clocks[i].position - clocks[from].position;
            // A bullet touches a clock when its path runs by the centre closer than both radii
            // together. With reach 0.5, a clock 3 ahead and 0.3 aside is met after 3 - sqrt(0.25 -
            // 0.09) = 2.6.
            const float reach = clocks[i].radius() + BulletController::normalRadius, beside = cross(hand, way);
            if ((left >> i & 1) && dot(hand, way) > 0 && std::fabs(beside) < reach)
                first = std::min(first, {dot(hand, way) - std::sqrt(reach * reach - beside * beside), i});
        }
        if (first.second >= 0) degrees[first.second] += 2;
    }
    return degrees;
}

// Depth-first search for an order in which each shot has a window of at least the given seconds:
// 30 degrees at a speed of 130 last 0.23 s. A speed of 0 means that clocks turn at their own; a
// speed clock overrides it for the rest of that branch. The patience is shared by all branches,
// and running out counts as no order.
bool hasOrder(const Clocks& clocks, int from, unsigned left, float speed, float seconds, int& patience) {
    if (left == 0) return true;
    // The empty mask was tested above, so a FILL_GRID clock is accepted as the last one hit but
    // not on the way.
    if (--patience < 0 || clocks[from].clockType == ClockType::FILL_GRID) return false;
    if (clocks[from].clockType == ClockType::SPEED_UP) speed = maxRotatingSpeed;
    if (clocks[from].clockType == ClockType::SPEED_DOWN) speed = minRotatingSpeed;
    const auto degrees = windows(clocks, from, left);
    for (int i = 0; i < std::ssize(clocks); ++i)
        if (degrees[i] / (speed > 0 ? speed : clocks[from].arrowRotatingSpeed) >= seconds &&
            hasOrder(clocks, i, left & ~(1u << i), speed, seconds, patience))
            return true;
    return false;
}

// One attempt at a level. It returns nothing when the clocks are too cramped, no order is found or
// the play-through fails; designAll then calls again with the dice further on.
std::optional<LevelData> design(Random& random, int number) {
    constexpr std::pair<int, ClockType> lessons[] = {{6, ClockType::SPEED_DOWN},
                                                     {11, ClockType::BIG_BULLET},
                                                     {18, ClockType::WALL},
                                                     {27, ClockType::SPEED_UP},
                                                     {40, ClockType::FILL_GRID}};
    constexpr int wave[] = {0, 1, -1, 1, 0};
    const float late = (number - 1) / 99.0f;
    const auto lesson = std::ranges::find(lessons, number, &std::pair<int, ClockType>::first);
    // Grows with the number, with a ripple of one: level 3 asks for 4 clocks, level 50 for 5 + 4 +
    // 0 = 9 and level 51 for 5 + 4 + 1 = 10.
    const int count = number < 5 ? number + 1 : 5 + static_cast<int>(late * 8.5f) + wave[number % 5];
    const auto points = pattern(number < 4 ? 0 : random.chance(0.03f) ? 8 + number % 3 : number % 11, count, random);
    const Vec2 spread = number < 4 ? Vec2{1.4f, 1.5f} : Vec2{random.range(1.7f, 2.0f), random.range(2.2f, 2.75f)};

    LevelData level{number};
    Clocks& clocks = level.listClockData;
    const float small = mix(0.7f, 0.42f, std::sqrt(late));
    for (Vec2 point : points) {
        float room = 9;
        for (Vec2 other : points)
            if (other != point) room = std::min(room, distance(point * spread, other * spread));
        // The second bound depends on the nearest neighbour: at a distance of 1.2 the scale is at
        // most (0.6 - 0.1) / 0.85 = 0.59.
        const float scale =
            std::min(random.range(small, std::min(maxClockScale, small + 0.2f)), (room / 2 - 0.1f) / 0.85f);
        if (scale < minClockScale) return {};
        clocks.push_back({clocks.empty(),
                          ClockType::NORMAL,
                          static_cast<ArrowRotatingDirection>(number > 2 && random.chance(0.5f)),
                          std::round(mix(75.0f, 230.0f, late) * random.range(0.85f, 1.2f)),
                          point * spread + Vec2{0, -0.2f},
                          {scale, scale}});
    }
    if (lesson != std::end(lessons)) {
        if (lesson->second == ClockType::SPEED_DOWN)
            for (ClockData& clock : clocks) clock.arrowRotatingSpeed = 130;
        // Clock 0 is the one that shoots first, so special types start at index 1, here and in the
        // random picks below.
        clocks[1].clockType = lesson->second;
    } else if (const int known = std::ranges::count_if(lessons, [=](auto l) { return l.first < number; })) {
        for (int i = random.range(0, 2 + known / 2); i > 0; --i)
            clocks[random.range(1, static_cast<int>(clocks.size()))].clockType = lessons[random.range(0, known)].second;
    }
    // Written out and read back, so the checks below judge the values that the file will hold,
    // rounding included. The reference clocks stays valid, because level is assigned to and not
    // replaced.
    level = LevelManager::LoadLevelData(number, LevelManager::pieces(level.written())).value();

    int patience = 400;
    const bool hurried = std::ranges::count(clocks, ClockType::SPEED_UP, &ClockData::clockType);
    const float seconds = hurried ? 0.11f : mix(0.26f, 0.11f, std::sqrt(late));
    // The mask has a bit for each clock except the first, which shoots: 5 clocks give 32 - 2 = 30,
    // binary 11110.
    if (!hasOrder(clocks, 0, (1u << clocks.size()) - 2, 0, seconds, patience)) return {};
    const auto needed = playThrough(level);
    if (!needed) return {};
    // A play-through of 20 s gives (24 + 3) / 0.68 = 39.7, rounded up to 40.
    level.getStarTime = std::ceil((*needed * 1.2f + 3) / 0.68f);  // three stars take 0.34 of twice this
    return level;
}

/// Of 200 runs, those passed by somebody who shoots at the nearest clock up to a tenth of a second early or late.
int sloppyPasses(const LevelData& level) {
    // A fixed seed, so the same level gives the same figure. A run still open after 12,000 frames,
    // or 200 s, doesn't count as passed.
    Random random(3);
    int passes = 0;
    for (int run = 0; run < 200; ++run) {
        GameController game(random, level);
        float error = 0;
        for (int frame = 0; frame < 12'000 && game.state == GameState::Playing; ++frame, game.advance(1.0f / 60))
            if (aimsWell(game, error)) game.HandleShootButton(), error = random.range(-0.1f, 0.1f);
        passes += game.state == GameState::LevelCompleted;
    }
    return passes;
}

std::vector<std::string> designAll() {
    std::vector<std::string> lines;
    for (int number = 1, passes = 0; number <= levelCount; ++number) {
        // Seeded by the level's number, so changing how one level is designed leaves the others as
        // they were.
        Random random(number);
        std::optional<LevelData> level;
        for (int tries = 0; !level; ++tries, level = design(random, number))
            if (tries > 20'000) throw std::runtime_error(engine::concat("no design for level ", number));
        lines.push_back(level->written());
        passes += sloppyPasses(*level);
        // Twenty levels of 200 runs make 4000, so dividing by 40 gives per cent: 3000 passes print
        // as 75. The exchange starts the next twenty at 0.
        if (number % 20 == 0)
            std::printf("up to %d: a sloppy player passes %d %%\n", number, std::exchange(passes, 0) / 40);
    }
    return lines;
}

}  // namespace

}  // namespace Tovani::Game::Brain::SC

void levels::generate(const std::filesystem::path& assets) {
    writeLines(assets / "LevelsData.txt", Tovani::Game::Brain::SC::designAll());
}
