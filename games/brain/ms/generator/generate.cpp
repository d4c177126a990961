// A level is as hard as few blind shots go in. Up to `schooled`, the one of a few layouts is taken that comes nearest
// to the level's place in the curve; the later levels are searched for until one fits.
#include <atomic>
#include <cstdio>
#include <set>
#include <thread>

#include "games/brain/ms/generator/layouts.h"
#include "games/brain/ms/generator/trial.h"
#include "tools/levels/generator.h"

namespace Tovani::Game::Brain::MS {

using engine::Random, engine::concat;

namespace {

// Tells whether a sketch keeps its distances, in the units before `fit`. The map is taken by value
// because its platforms are moved along their paths here.
bool isTidy(LevelMap map) {
    constexpr Rect picture{-4.45f, -6, 8.9f, 11.4f};
    std::vector<RoundShape> kept{{RoundShape::box, map.touchArea.size(), map.touchArea.centre()},
                                 {RoundShape::box, {1.6f, 1.1f}, map.box.foot + Vec2{0, 0.85f}}};
    const auto clear = [&](const RoundShape& shape) {
        return std::ranges::all_of(shape.outline(), [&](Vec2 point) { return picture.contains(shape.at + point); }) &&
               std::ranges::none_of(kept, [&](const RoundShape& other) { return shape.nearerThan(other, 0.15f); });
    };
    // The walls are tested against the touch area and the pouch, not against one another, since
    // they join `kept` afterwards.
    if (!std::ranges::all_of(map.walls, clear)) return false;
    kept.insert(kept.end(), map.walls.begin(), map.walls.end());
    for (PlatformMove& platform : map.platforms) {
        std::vector<RoundShape> swept;
        for (int frame = 0; frame < 600; ++frame) {
            platform.lateUpdate(map.paths[platform.path], frameTime);
            // The platform moves on every frame, but only one position in ten is tested and kept.
            if (frame % 10) continue;
            if (!clear(platform.shape) || platform.shape.at.y < map.Ground + 1) return false;
            swept.push_back(platform.shape);
        }
        // The trail becomes an obstacle for the platforms that follow. On the last one's path it
        // doesn't, as platforms sharing a path pass the same places and would rule each other out.
        if (platform.path != map.platforms.back().path) kept.insert(kept.end(), swept.begin(), swept.end());
    }
    return true;
}

/// For the level's own picture, and the other way round when `side` is −1.
void fit(LevelMap& map, float scale, float side) {
    // Places are multiplied by this and so mirrored, sizes by the plain scale, which keeps them
    // positive. A tilt of 20 degrees becomes -20 in the mirrored map.
    const Vec2 by{side * scale, scale};
    const auto fitted = [=](const RoundShape& shape) {
        return RoundShape(shape.kind, shape.size * scale, shape.at * by, shape.degrees() * side);
    };
    map.Ground *= scale;
    map.touchArea = Rect::centred(map.touchArea.centre() * by, map.touchArea.size() * scale);
    map.box = {map.box.foot * by, scale};
    for (RoundShape& wall : map.walls) wall = fitted(wall);
    for (PlatformMove& platform : map.platforms) platform.shape = fitted(platform.shape);
    for (FindPath& path : map.paths)
        for (Vec2& point : path.ListPoint) point = point * by;
}

/// The share of blind shots that go in; the quickest that forgives, a lob if there is one, is the solution. 0 when none
/// does, or as soon as more than `most` have gone in.
float survey(LevelMap& map, int level, int shots, float most = 1) {
    const GameManager game = gameOf(map, level);
    const Rect area = map.touchArea.grown(-0.06f * map.touchArea.w);
    // Seeded with the level, so the same map gets the same share again.
    Random random(level);
    const auto point = [&] {
        // Takes each point through its written form, so that the shot tried is the one a file can
        // hold.
        return toPoint(toJson({random.range(area.x, area.right()), random.range(area.y, area.top())}));
    };
    int won = 0, quickest = 999;
    for (int i = 0; i < shots; ++i) {
        const Shot shot{point(), point(), map.platforms.empty() ? 0 : random.range(100, 220)};
        const int frames = flightOf(game, shot);
        won += frames > 0;
        // With a limit of 0.01 and 2500 shots, the 26th hit ends the survey; the default of 1
        // can't be exceeded.
        if (won > most * shots) return 0;
        // A shot that isn't drawn down by at least 0.6 counts as 300 frames slower, so a lob is
        // preferred unless it takes that much longer.
        const int cost = frames + (shot.endTouch.y > shot.startTouch.y - 0.6f ? 300 : 0);
        // `forgives` is asked last, for shots that would beat the best so far.
        if (frames > 0 && cost < quickest && forgives(game, shot)) quickest = cost, map.solution = shot;
    }
    return quickest < 999 ? static_cast<float>(won) / shots : 0;
}

/// Every idea has its lesson, with the levels after it to practise; later they take turns.
LevelMap sketch(int level, float hard, Random& random) {
    // Levels 1 and 2 know one idea, level 3 a second, level 8 a third, until `motifCount` is
    // reached.
    const int known = std::min(motifCount, level < 3 ? 1 : 2 + (level - 3) / 5);
    // The first two of each five levels teach the newest idea: 8 and 9 are lessons, 10 to 12
    // practice.
    const bool lesson = level < 3 + 5 * (motifCount - 1) && (level < 3 || (level - 3) % 5 < 2);
    // Movers join at level 21 and every 15 levels after it; levels 21, 36, 51, 66 and 81 show one
    // on the plain motif 0.
    const int movers = level < 21 ? 0 : std::min(moverCount, 1 + (level - 21) / 15);
    const bool moverLesson = level >= 21 && level <= 81 && (level - 21) % 15 == 0;
    int motif = moverLesson ? 0 : lesson ? known - 1 : known > 5 ? level * 7 % known : level % known;
    if (random.chance(0.02f)) motif = random.range(0, known);  // where the idea can't be made to work
    LevelMap map = layOut(motif, hard, random);
    if (moverLesson) addMover(map, movers - 1, hard, random);
    else if (movers > 0 && !lesson && (motif == 0 || level % 5 < 1 + level / 80)) {
        addMover(map, random.range(0, movers), hard, random);
        if (motif == 0 && level > 60) addMover(map, 1, hard, random);
    }
    return LevelMap::read(map.written()).value();
}

struct Design {
    LevelMap map;
    std::string sketch;
    // `off` starts above any real distance, so the first usable design replaces it.
    float share = 0, off = 99;
};

std::optional<Design> drawn(int level, float hard, Random& random, const std::set<std::string>& known) {
    LevelMap map = sketch(level, hard, random);
    // The text is taken before scaling and mirroring, so a sketch that differs from a known one
    // just by these is still recognised.
    const std::string plain = map.written();
    if (known.contains(plain) || !isTidy(map)) return {};
    fit(map, CameraController::widening(level), level > 2 && random.chance(0.4f) ? -1 : 1);
    return Design{LevelMap::read(map.written()).value(), plain};
}

constexpr int schooled = 50, mostTries = 20'000;
float hardnessOf(int level) { return (level - 1.0f) / (levelCount - 1); }
// Falls from 0.06 at the first level to 0.0072 at the last. The root makes it drop early: a
// quarter of the way along it is already near 0.021.
float schoolShare(int level) { return 0.06f * std::pow(0.12f, std::sqrt(hardnessOf(level))); }

Design schoolLevel(int level, const std::set<std::string>& known) {
    Random random(level);
    Design best;
    // Stops at 14 usable designs, or sooner when one comes within 0.15, which is about 16 % above
    // or 14 % below the wanted share.
    for (int tries = 0, found = 0; found < 14 && best.off > 0.15f; ++tries) {
        if (tries > mostTries) throw std::runtime_error(concat("no design for level ", level));
        auto design = drawn(level, hardnessOf(level), random, known);
        if (!design || (design->share = survey(design->map, level, 1200)) <= 0) continue;
        ++found;
        // By the logarithm, twice the wanted share is as far off as half of it, 0.69 either way.
        design->off = std::fabs(std::log(design->share / schoolShare(level)));
        if (design->off < best.off) best = *design;
    }
    return best;
}

Design laterLevel(int level, const std::set<std::string>& known) {
    Random random(level);
    const float way = static_cast<float>(level - schooled) / (levelCount - schooled);
    // Carries on from the share at level 50 and falls to 0.3 of it at the last level.
    const float wanted = schoolShare(schooled) * std::pow(0.3f, way);
    for (int tries = 0; tries < mostTries; ++tries) {
        auto design = drawn(level, hardnessOf(level), random, known);
        if (!design) continue;
        // The upper limit loosens with the search, from 1.15 times the wanted share to 1.65 after
        // 1000 tries. The lower one stays at 0.75, which also turns away a share of 0.
        design->share = survey(design->map, level, 2500, wanted * (1.15f + tries * 0.0005f));
        if (design->share > wanted * 0.75f) return *design;
    }
    throw std::runtime_error(concat("no design for level ", level));
}

void designAll(const std::filesystem::path& assets) {
    std::set<std::string> known;
    std::vector<Design> designs(levelCount);
    // One after another, since each level must differ from the sketches before it.
    for (int level = 1; level <= schooled; ++level) {
        designs[level - 1] = schoolLevel(level, known);
        known.insert(designs[level - 1].sketch);
    }
    std::atomic<int> next = schooled;
    std::vector<std::jthread> workers;
    // `hardware_concurrency` may give 0, and one worker is needed even then.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            // The atomic counter gives each index to one worker, so no two write the same design.
            // `known` is shared without a lock and must not change while they run.
            for (int at; (at = next++) < levelCount;) designs[at] = laterLevel(at + 1, known);
        });
    // Destroying the threads joins them; after this the designs are complete and `known` may be
    // changed again.
    workers.clear();

    float shares = 0;
    for (int level = 1; level <= levelCount; ++level) {
        Design& design = designs[level - 1];
        // Workers don't see one another's sketches. One that an earlier level has taken is
        // searched for anew, and the same seed now passes over it.
        if (level > schooled && !known.insert(design.sketch).second) design = laterLevel(level, known);
        levels::writeText(assets / concat("Maps/Map", level, ".json"), design.map.written() + "\n");
        shares += design.share;
        // The sum of 25 shares times 100 / 25 is the average in percent, hence 4; the exchange
        // clears it for the next group.
        if (level % 25 == 0)
            std::printf("up to %d: %.1f %% of blind shots go in\n", level, std::exchange(shares, 0) * 4);
    }
}

}  // namespace

}  // namespace Tovani::Game::Brain::MS

void levels::generate(const std::filesystem::path& assets) { Tovani::Game::Brain::MS::designAll(assets); }
