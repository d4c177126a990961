/*
 * Holds a graph of points and links, mends it until one stroke can draw it, and turns it into a
 * playable level with its answer. Links refer to points by index, so points are only ever appended
 * and stay in the list when their last link goes. A stroked figure needs splitAtPoints() once all
 * its strokes are in, then repair(), then level(). Where mirrors are set, orbit() widens a change
 * from one link to all its images, which keeps the figure symmetric. The test for one stroke is
 * Euler's: connected, with no more than two points of odd degree.
 */
#include "games/brain/otd/generator/figure.h"

#include <algorithm>
#include <map>
#include <set>

#include "platform/kit/geometry.h"

namespace levels {
namespace {

constexpr float near = 0.02f;  // figures are a few units across

bool onLink(Vec2 point, Vec2 a, Vec2 b, float within) { return Tovani::Game::distanceToSegment(point, a, b) < within; }

bool cross(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
    // Within the tolerance a point counts as lying on the line and gives 0, which makes the
    // product 0 as well. Two links that share an end or merely touch are therefore not reported as
    // crossing.
    auto side = [](Vec2 p, Vec2 q, Vec2 r) {
        const float s = engine::cross(q - p, r - p);
        return s > near ? 1 : s < -near ? -1 : 0;
    };
    return side(a, b, c) * side(a, b, d) < 0 && side(c, d, a) * side(c, d, b) < 0;
}

}  // namespace

int Figure::point(Vec2 at) {
    for (std::size_t i = 0; i < points.size(); ++i)
        if (engine::distance(points[i], at) < near) return static_cast<int>(i);
    points.push_back(at);
    return static_cast<int>(points.size()) - 1;
}

void Figure::stroke(Vec2 from, Vec2 to) {
    const int a = point(from), b = point(to);
    // Ends that fall on the same point would make a link from a point to itself, so they are
    // dropped.
    if (a != b) add({std::minmax(a, b)});
}

void Figure::splitAtPoints() {
    for (std::size_t i = 0; i < links.size(); ++i)
        for (int p = 0; p < static_cast<int>(points.size()); ++p) {
            const auto [a, b] = links[i];
            if (p == a || p == b || !onLink(points[p], points[a], points[b], near)) continue;
            links.erase(links.begin() + static_cast<long>(i));
            add({std::minmax(a, p), std::minmax(p, b)});
            // The ++i of the outer loop wraps this to 0, so the scan starts afresh after each
            // split and the new pieces are checked too. With points 0, 1 and 2 at x = 0, 2 and 1,
            // link {0, 1} becomes {0, 2} and {1, 2}.
            i = static_cast<std::size_t>(-1);
            break;
        }
}

std::vector<Figure::Link> Figure::orbit(Link link) const {
    std::set<Link> all{link};
    for (bool grown = true; grown;) {
        grown = false;
        // Walks over a copy because the set grows inside the loop. Passes repeat until one finds
        // nothing new, which also covers mirrors applied one after another. An image counts only
        // if both its ends land on existing points. With points 0, 1, 2 at x = -1, 0, 1 and a
        // left-right mirror, {0, 1} brings in {1, 2}.
        for (const Link& known : std::vector<Link>(all.begin(), all.end()))
            for (const Mirror& mirror : mirrors) {
                int ends[2] = {-1, -1};
                for (int p = 0; p < static_cast<int>(points.size()); ++p) {
                    if (engine::distance(points[p], mirror(points[known.first])) < near) ends[0] = p;
                    if (engine::distance(points[p], mirror(points[known.second])) < near) ends[1] = p;
                }
                if (ends[0] >= 0 && ends[1] >= 0) grown |= all.insert(std::minmax(ends[0], ends[1])).second;
            }
    }
    return {all.begin(), all.end()};
}

bool Figure::has(Link link) const { return std::find(links.begin(), links.end(), link) != links.end(); }

bool Figure::free(Link link) const {
    const Vec2 a = points[link.first], b = points[link.second];
    // Points without links are obstacles as well, and the clearance of 0.35 is far wider than the
    // tolerance for lying on a link.
    for (int p = 0; p < static_cast<int>(points.size()); ++p)
        if (p != link.first && p != link.second && onLink(points[p], a, b, 0.35f)) return false;
    return std::none_of(links.begin(), links.end(),
                        [&](Link other) { return cross(a, b, points[other.first], points[other.second]); });
}

void Figure::add(const std::vector<Link>& more) {
    for (Link link : more)
        if (!has(link)) links.push_back(link);
}

void Figure::remove(const std::vector<Link>& some) {
    std::erase_if(links, [&](Link link) { return std::find(some.begin(), some.end(), link) != some.end(); });
}

// Each link adds to two degrees, so the number of odd points is always even. A result of at most
// two thus means none, for a closed stroke, or two, the ends of an open one.
std::vector<int> Figure::oddPoints() const {
    std::vector<int> degree(points.size()), odd;
    for (auto [a, b] : links) ++degree[a], ++degree[b];
    for (std::size_t p = 0; p < points.size(); ++p)
        if (degree[p] % 2) odd.push_back(static_cast<int>(p));
    return odd;
}

std::vector<int> Figure::neighbours(int point) const {
    std::vector<int> all;
    for (auto [a, b] : links) {
        if (a == point) all.push_back(b);
        if (b == point) all.push_back(a);
    }
    return all;
}

bool Figure::connected() const {
    if (links.empty()) return false;
    std::set<int> seen{links[0].first};
    std::vector<int> open{links[0].first};
    while (!open.empty()) {
        const int p = open.back();
        open.pop_back();
        for (int next : neighbours(p))
            if (seen.insert(next).second) open.push_back(next);
    }
    // Testing one end is enough: whenever a link's first point is reached, its second is reached
    // through the same link.
    return std::all_of(links.begin(), links.end(), [&](Link link) { return seen.contains(link.first); });
}

float Figure::narrowestAngle() const {
    // This is also the result when no point has two links.
    float least = 360;
    for (int p = 0; p < static_cast<int>(points.size()); ++p) {
        const auto around = neighbours(p);
        for (std::size_t i = 0; i < around.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) {
                const Vec2 a = (points[around[i]] - points[p]).normalized(),
                           b = (points[around[j]] - points[p]).normalized();
                least = std::min(least, std::fabs(Tovani::Game::Math3D::signedAngle(a, b)));
            }
    }
    return least;
}

// Tries single changes, then pairs and triples, and keeps the cheapest set that gives a drawable
// figure with no angle of 12 degrees or less. A change adds or removes a whole orbit. The figure
// is overwritten only on success, and one that is drawable from the start is left alone, whatever
// its angles.
bool Figure::repair() {
    if (drawable()) return true;
    struct Change {
        std::vector<Link> links;
        bool adds;
        float cost;
    };
    std::vector<Change> changes;
    std::set<Link> known;
    const int count = static_cast<int>(points.size());
    for (int a = 0; a < count; ++a)
        for (int b = a + 1; b < count; ++b) {
            if (known.contains({a, b})) continue;
            const auto all = orbit({a, b});
            known.insert(all.begin(), all.end());
            const bool adds = !has({a, b});
            if (adds && !std::all_of(all.begin(), all.end(), [&](Link link) { return free(link); })) continue;
            const float length = engine::distance(points[a], points[b]) * static_cast<float>(all.size());
            // Removing costs much more than adding, so what was drawn tends to survive: a single
            // link of length 2 costs 2 to add and 10 to remove.
            changes.push_back({all, adds, adds ? length : 2 * length + 6});
        }
    std::sort(changes.begin(), changes.end(), [](const Change& a, const Change& b) { return a.cost < b.cost; });
    const Figure before = *this;
    float best = 1e9f;
    Figure result;
    auto attempt = [&](std::initializer_list<const Change*> chosen) {
        Figure tried = before;
        float cost = 0;
        for (const Change* change : chosen) {
            if (change->adds) {
                for (Link link : change->links)
                    if (!tried.free(link)) return;
                tried.add(change->links);
            } else {
                tried.remove(change->links);
            }
            cost += change->cost;
        }
        if (cost < best && tried.drawable() && tried.narrowestAngle() > 12) best = cost, result = tried;
    };
    // The changes are sorted by cost, so each loop can stop as soon as its sum reaches the best
    // found so far. Triples are tried only among fewer than 60 changes, as their number grows with
    // the cube.
    for (std::size_t i = 0; i < changes.size() && changes[i].cost < best; ++i) {
        attempt({&changes[i]});
        for (std::size_t j = 0; j < i && changes[i].cost + changes[j].cost < best; ++j) {
            attempt({&changes[i], &changes[j]});
            if (changes.size() < 60)
                for (std::size_t k = 0; k < j && changes[i].cost + changes[j].cost + changes[k].cost < best; ++k)
                    attempt({&changes[i], &changes[j], &changes[k]});
        }
    }
    if (best == 1e9f) return false;
    *this = result;
    return true;
}

std::optional<Tovani::Game::Brain::OTD::Level> Figure::level(engine::Random& random) const {
    if (!drawable()) return std::nullopt;
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (auto [a, b] : links)
        for (int p : {a, b}) {
            low = {std::min(low.x, points[p].x), std::min(low.y, points[p].y)};
            high = {std::max(high.x, points[p].x), std::max(high.y, points[p].y)};
        }
    using Tovani::Game::Brain::OTD::Level;
    const Vec2 size = high - low;
    // The longer side fills the area and the shorter one is centred: a figure 4 wide and 2 high is
    // scaled by area / 4 and gets a margin of area / 4 below and above.
    const float scale = Level::area / std::max(size.x, size.y);
    const Vec2 margin = (Vec2{Level::area, Level::area} - size * scale) / 2;

    Level level;
    std::map<int, int> numbers;
    for (int p = 0; p < static_cast<int>(points.size()); ++p)
        if (!neighbours(p).empty()) {
            const Vec2 at = (points[p] - low) * scale + margin;
            level.nodes.push_back({std::round(at.x), std::round(at.y)});
            // Taken after the push, so nodes are numbered from 1. If point 1 has no links, points
            // 0 and 2 become nodes 1 and 2.
            numbers[p] = static_cast<int>(level.nodes.size());
        }
    for (auto [a, b] : links) level.links.push_back(std::minmax(numbers[a], numbers[b]));

    // Round trips are joined into one stroke, straight on wherever that is possible.
    const auto odd = oddPoints();
    std::set<Link> undrawn(links.begin(), links.end());
    // With two odd points an open stroke must begin at one of them. Without any, every linked
    // point will do as a start.
    std::vector<int> trail{odd.empty() ? links[random.range(0, static_cast<int>(links.size()))].first : odd[0]}, stroke;
    while (!trail.empty()) {
        const int here = trail.back();
        const Vec2 heading =
            trail.size() > 1 ? (points[here] - points[trail[trail.size() - 2]]).normalized() : Vec2{0, 1};
        int next = -1;
        // A dot product of unit vectors is never below -1, so the first undrawn link is always
        // taken.
        float straightest = -2;
        for (int p : neighbours(here)) {
            if (!undrawn.contains(std::minmax(here, p))) continue;
            const float straight = engine::dot(heading, (points[p] - points[here]).normalized());
            if (straight > straightest) straightest = straight, next = p;
        }
        // At a dead end the point moves to the answer and the trail backs up. Links still undrawn
        // at an earlier point are then followed from there, which splices their round trip into
        // the stroke. The answer comes out from end to start, which is just as valid.
        if (next < 0) {
            stroke.push_back(here);
            trail.pop_back();
        } else {
            undrawn.erase(std::minmax(here, next));
            trail.push_back(next);
        }
    }
    for (int p : stroke) level.lvAnswerData.push_back(numbers[p]);
    return level;
}

}  // namespace levels
