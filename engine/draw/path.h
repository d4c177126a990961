#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "engine/core/math.h"

namespace engine {

/// An outline of lines and curves, flattened as it is built. Several closed loops: holes by even-odd.
class Path {
public:
    Path& moveTo(Vec2 p);
    Path& lineTo(Vec2 p);
    Path& quadTo(Vec2 control, Vec2 p);
    Path& curveTo(Vec2 c1, Vec2 c2, Vec2 p);
    Path& arc(Vec2 centre, float radius, float fromDegrees, float toDegrees);
    Path& close();
    /// A smooth closed curve through all points.
    static Path blob(std::span<const Vec2> points);
    /// A closed outline with its corners cut round.
    static Path rounded(std::span<const Vec2> corners, float radius);
    /// The "d" of an SVG path, y pointing down there and up here.
    static Path svg(std::string_view d);
    struct Loop {
        std::vector<Vec2> points;
        bool closed = false;
    };
    std::vector<Loop> loops;
};

}  // namespace engine
