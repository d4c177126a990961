#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/random.h"
#include "games/brain/otd/rules.h"

namespace levels {

using engine::Vec2;

/// Points and straight links between them, growing into something that one stroke can draw.
class Figure {
public:
    using Link = std::pair<int, int>;  ///< indices of points, the smaller first
    using Mirror = std::function<Vec2(Vec2)>;

    std::vector<Vec2> points;
    std::vector<Link> links;
    std::vector<Mirror> mirrors;  ///< each leaves the figure as it is

    int point(Vec2 at);               ///< the one there, or a new one
    void stroke(Vec2 from, Vec2 to);  ///< joined to every point on its way
    void splitAtPoints();             ///< links that run through a point become two

    /// The links that all mirrors make of one.
    std::vector<Link> orbit(Link link) const;
    bool has(Link link) const;
    /// Nothing in its way: it crosses no link and runs through no point.
    bool free(Link link) const;
    void add(const std::vector<Link>& more);
    void remove(const std::vector<Link>& some);

    std::vector<int> oddPoints() const;
    bool connected() const;        ///< all links in one piece; points without links don't count
    float narrowestAngle() const;  ///< between two links of one point, in degrees
    /// Adds or removes as few links as make it drawable in one stroke. False when a few don't do.
    bool repair();

    /// Fitted into the play area, points without links dropped, with a smooth stroke as its answer.
    std::optional<Tovani::Game::Brain::OTD::Level> level(engine::Random& random) const;

private:
    bool drawable() const { return oddPoints().size() <= 2 && connected(); }
    std::vector<int> neighbours(int point) const;
};

}  // namespace levels
