/*
 * Builds the game's level file from two sources: figures described in a text file, and random
 * symmetric ones. The described figures come first; the random ones start as bare points from
 * blossom() or tile(), get their links in grown(), and fill the list up to the wanted number.
 * Every level has to pass its own fault() check and roomy(), and likeness() keeps random figures
 * from repeating one already in the list. difficulty() is handed over for the final order before
 * the lines are written.
 */
#include <cmath>
#include <fstream>
#include <iostream>
#include <sstream>

#include "games/brain/otd/generator/figure.h"
#include "tools/levels/generator.h"
#include "tools/levels/harvest.h"

namespace levels {
namespace {

using engine::Random;
using Tovani::Game::Brain::OTD::Level;

Vec2 leftRight(Vec2 p) { return {-p.x, p.y}; }
Vec2 topBottom(Vec2 p) { return {p.x, -p.y}; }

/// Nearly always the same for two figures exactly if they are linked alike, however they are bent.
std::string likeness(const Level& level) {
    // Each node starts with the same name and repeatedly mixes in the sum of its neighbours'
    // names. A sum doesn't depend on the order of the links, and the final sort removes the
    // numbering of the nodes. As many rounds as nodes let a difference at one end reach the other.
    // Nodes count from 1, so entry 0 keeps its starting value in every figure.
    std::vector<uint64_t> names(level.nodes.size() + 1, 1);
    for (std::size_t round = 0; round < level.nodes.size(); ++round) {
        std::vector<uint64_t> next(names.size());
        auto mixed = [](uint64_t v) { return (v ^ (v >> 31)) * 0xBF58476D1CE4E5B9u; };
        for (auto [a, b] : level.links) next[a] += mixed(names[b] + 1), next[b] += mixed(names[a] + 1);
        for (std::size_t i = 1; i < names.size(); ++i) names[i] = mixed(names[i] * 3 + next[i]);
    }
    std::sort(names.begin(), names.end());
    std::string text;
    for (uint64_t name : names) text += std::to_string(name) + " ";
    return text;
}

/// How seldom somebody succeeds who never looks ahead, and how long it takes.
double difficulty(const Level& level) {
    // Seeded from the number of links, so that the same level gets the same rating in each run.
    Random random(level.links.size());
    constexpr int tries = 4000;
    int wins = 0;
    for (int i = 0; i < tries; ++i) {
        std::vector<int> left(level.links.size());
        for (std::size_t link = 0; link < left.size(); ++link) left[link] = static_cast<int>(link);
        for (int at = random.range(1, static_cast<int>(level.nodes.size()) + 1);;) {
            std::vector<int> open;
            for (std::size_t i = 0; i < left.size(); ++i)
                if (level.links[left[i]].first == at || level.links[left[i]].second == at)
                    open.push_back(static_cast<int>(i));
            if (open.empty()) break;
            const int chosen = random.pick(open);
            const auto link = level.links[left[chosen]];
            // The sum of both ends less the current one is the other end: on link {2, 5}, standing
            // at 2 leads to 5.
            at = link.first + link.second - at;
            left.erase(left.begin() + chosen);
        }
        wins += left.empty();
    }
    // The added half keeps the logarithm finite when no try succeeds. With 10 links, no win in
    // 4000 gives about 12.97 + 2 = 14.97, while 2000 wins give about 1 + 2 = 3.
    return -std::log2((wins + 0.5) / tries) + 0.2 * static_cast<double>(level.links.size());
}

/// Fingers need room.
bool roomy(const Level& level) {
    for (std::size_t a = 0; a < level.nodes.size(); ++a)
        for (std::size_t b = 0; b < a; ++b)
            if (engine::distance(level.nodes[a], level.nodes[b]) < 84) return false;
    return true;
}

/// The figures drawn by hand, see figures.txt.
std::vector<Level> drawn(const std::string& file) {
    std::vector<Level> all;
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        if (line.empty() || line[0] == '#') continue;
        Figure figure;
        if (line[0] == '*') figure.mirrors = {leftRight};
        if (line[0] == '~') figure.mirrors = {topBottom};
        // What stands before the bar is skipped, apart from the mark in the first column. Without
        // a bar, npos + 1 wraps to 0 and the whole line is read. In "* | 0,0 1,2 / 3,0" the first
        // two points make a stroke and its mirror image, and the slash lifts the pen before the
        // third.
        std::istringstream words(line.substr(line.find('|') + 1));
        std::optional<Vec2> last;
        for (std::string word; words >> word;) {
            if (word == "/") {
                last.reset();
                continue;
            }
            // The first stof stops at the comma, so the word needs no splitting for x.
            const Vec2 at{std::stof(word), std::stof(word.substr(word.find(',') + 1))};
            if (last) {
                figure.stroke(*last, at);
                for (const auto& mirror : figure.mirrors) figure.stroke(mirror(*last), mirror(at));
            }
            last = at;
        }
        // Waits for the last stroke, because a later one can put a point on an earlier link.
        // repair() relies on the split links to count degrees correctly.
        figure.splitAtPoints();
        Random random(1);
        const bool whole = figure.repair();
        const auto level = figure.level(random);
        if (whole && level && level->fault().empty() && roomy(*level)) all.push_back(*level);
        else std::cerr << "left out: " << line << " " << (level ? level->fault() : "") << "\n";
    }
    return all;
}

/// Rings of points around a middle, alike in every direction: blossoms, stars, snowflakes.
Figure blossom(Random& random) {
    Figure figure;
    const int arms = random.range(3, 9);
    figure.mirrors = {leftRight, [arms](Vec2 p) { return p.rotated(360.0f / static_cast<float>(arms)); }};
    const bool middle = random.chance(0.6f);
    if (middle) figure.point({});
    float radius = 0;
    const int rings = arms > 6 ? random.range(1, 3) : random.range(1, 4);
    for (int ring = 0; ring < rings; ++ring) {
        radius += ring == 0 && !middle ? random.range(1.2f, 2.2f) : random.range(1.5f, 2.6f);
        const float share = 360.0f / static_cast<float>(arms);
        // With 4 arms the share is 90 degrees: a ring is turned by 0 or 45, and apart is 0 or
        // 22.5. When it is 0 both sides of an arm fall on the same spot and point() merges them,
        // giving 4 points in the ring instead of 8.
        const float turn = random.chance(0.5f) ? 0 : share / 2, apart = arms < 7 && random.chance(0.3f) ? share / 4 : 0;
        for (int arm = 0; arm < arms; ++arm)
            for (float side : {-apart, apart})
                figure.point(Vec2{0, radius}.rotated(turn + side + share * static_cast<float>(arm)));
    }
    return figure;
}

/// A grid of points, mirrored in one or more ways: tiles, lanterns, masks.
Figure tile(Random& random) {
    Figure figure;
    const int kind = random.range(0, 3);
    figure.mirrors = {leftRight};
    if (kind > 0) figure.mirrors.push_back(topBottom);
    if (kind > 1) figure.mirrors.push_back([](Vec2 p) { return Vec2{p.y, p.x}; });
    // Swapping x and y maps the grid onto itself only if it is as high as it is wide.
    const int wide = random.range(3, 6), high = kind > 1 ? wide : random.range(3, 6);
    const bool woven = kind < 2 && random.chance(0.4f);  // every other row stands in the gaps
    for (int y = 0; y < high; ++y)
        for (int x = 0; x < wide - (woven && y % 2); ++x) {
            // Centres each row by its own length. With 4 points to a full row these stand at x =
            // -3, -1, 1, 3, and a woven row has 3 at -2, 0, 2.
            const float left = static_cast<float>(wide - 1 - (woven && y % 2)) / 2;
            figure.point(
                {2 * (static_cast<float>(x) - left), 2 * (static_cast<float>(y) - static_cast<float>(high - 1) / 2)});
        }
    return figure;
}

/// Links by the orbit until the figure is whole; most attempts fail, and that is fine.
std::optional<Level> grown(Figure figure, int fewest, int most, Random& random) {
    std::vector<std::vector<Figure::Link>> orbits;
    std::vector<Figure::Link> known;
    const int count = static_cast<int>(figure.points.size());
    if (count < 3) return std::nullopt;
    for (int a = 0; a < count; ++a)
        for (int b = a + 1; b < count; ++b) {
            if (engine::distance(figure.points[a], figure.points[b]) > 4.6f) continue;
            if (std::find(known.begin(), known.end(), Figure::Link{a, b}) != known.end()) continue;
            orbits.push_back(figure.orbit({a, b}));
            known.insert(known.end(), orbits.back().begin(), orbits.back().end());
        }
    random.shuffle(orbits);
    const int wanted = random.range(fewest, most + 1);
    for (const auto& orbit : orbits) {
        // Works on a copy so that an orbit goes in whole or not at all. Its links are added one by
        // one, so each is also checked against those of the same orbit.
        Figure more = figure;
        bool fits = true;
        for (auto link : orbit) {
            fits = fits && more.free(link);
            if (fits) more.add({link});
        }
        if (!fits || static_cast<int>(more.links.size()) > most) continue;
        // Growth may end before the wanted number is reached, when the orbits run out. The checks
        // below then decide, and level() gives nothing for a figure that one stroke can't draw.
        figure = more;
        if (static_cast<int>(figure.links.size()) >= wanted && figure.connected() && figure.oddPoints().size() <= 2)
            break;
    }
    if (static_cast<int>(figure.links.size()) < fewest || figure.narrowestAngle() < 28) return std::nullopt;
    auto level = figure.level(random);
    if (!level || !level->fault().empty() || !roomy(*level)) return std::nullopt;
    if (level->links.size() == level->nodes.size()) return std::nullopt;  // one plain loop
    return level;
}

}  // namespace

void generate(const std::filesystem::path& assets) {
    std::vector<Level> all = drawn(assets.parent_path() / "generator/figures.txt");
    const int wanted = Tovani::Game::Brain::OTD::totalLevel;
    std::set<std::string> known;
    for (const Level& level : all) known.insert(likeness(level));
    const auto grownLevels = harvest<Level>(
        wanted, 1,
        [](Random& random) {
            return random.chance(0.5f) ? grown(blossom(random), 6, 44, random) : grown(tile(random), 8, 40, random);
        },
        likeness);
    // The size is tested first, so a full list takes no more. insert() reports false for a
    // likeness already known, be it from a described figure or a random one.
    for (const Level& level : grownLevels)
        if (static_cast<int>(all.size()) < wanted && known.insert(likeness(level)).second) all.push_back(level);
    std::vector<std::string> lines;
    for (const Level& level : rising<Level>(all, wanted, 10, difficulty)) lines.push_back(level.line());
    writeLines(assets / "datas/datas.txt", lines);
}

}  // namespace levels
