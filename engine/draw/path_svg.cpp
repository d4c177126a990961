
/*
 * Reads the path text of SVG and builds a Path from it, one command at a time. `pen`, `start` and
 * `control` stay in the text's coordinates, with y down, and up() flips a point just as it is
 * handed to the path. Small readers for numbers, flags and points move `at` along the text, so the
 * order in which they are called is the order of the text. An unknown letter or a missing number
 * ends the reading, and what was built until then is returned.
 */
#include "engine/data/parse_number.h"
#include "engine/draw/path.h"

namespace engine {

Path Path::svg(std::string_view d) {
    Path path;
    const char *at = d.data(), *end = at + d.size();
    auto skip = [&] {
        while (at < end && (*at == ' ' || *at == ',' || *at == '\n' || *at == '\t' || *at == '\r')) ++at;
    };
    // Where no number can be read, `at` jumps to the end: the command at hand finishes with zeros
    // and the loop stops.
    auto number = [&] {
        skip();
        if (at < end && *at == '+') ++at;
        std::string_view rest(at, end);
        const auto value = takeNumber<float>(rest);
        at = value ? rest.data() : end;
        return value.value_or(0);
    };
    // Takes a single character, because flags may stand without separators: in "0110" the flags
    // are 0 and 1, and 10 is the next number.
    auto flag = [&] {
        skip();
        return at < end && *at++ == '1';
    };
    Vec2 pen, start, control;  // as in the text: y down
    auto up = [](Vec2 p) { return Vec2{p.x, -p.y}; };
    char command = 0, previous = 0;
    for (skip(); at < end; skip()) {
        // Setting bit 32 turns a capital into its small letter and leaves digits, signs and dots
        // alone.
        if ((*at | 32) >= 'a' && (*at | 32) <= 'z') command = *at++;
        else if (command == 0) break;
        else if ((command | 32) == 'm') command = command == 'm' ? 'l' : 'L';
        bool relative = command >= 'a';
        // A copy taken before the pen moves, so the three points of a relative 'c' all count from
        // where the command began.
        Vec2 base = relative ? pen : Vec2{};
        auto point = [&] {
            float x = number();
            return base + Vec2{x, number()};
        };
        char kind = char(command | 32);
        bool smoothCubic = previous == 'c' || previous == 's', smoothQuad = previous == 'q' || previous == 't';
        switch (kind) {
            case 'm': path.moveTo(up(pen = start = point())); break;
            case 'l': path.lineTo(up(pen = point())); break;
            case 'h':
                pen.x = base.x + number();
                path.lineTo(up(pen));
                break;
            case 'v':
                pen.y = base.y + number();
                path.lineTo(up(pen));
                break;
            case 'c':
            case 's': {
                // The smooth forms mirror the last control point at the pen: pen (10, 0) and
                // control (8, 3) give (12, -3). After another kind of command there is nothing to
                // mirror, and the pen itself serves.
                Vec2 c1 = kind == 'c' ? point() : smoothCubic ? pen * 2 - control : pen;
                control = point();
                pen = point();
                path.curveTo(up(c1), up(control), up(pen));
                break;
            }
            case 'q':
            case 't': {
                control = kind == 'q' ? point() : smoothQuad ? pen * 2 - control : pen;
                pen = point();
                path.quadTo(up(control), up(pen));
                break;
            }
            case 'a': {
                float rx = std::fabs(number()), ry = std::fabs(number()), turn = number();
                bool large = flag(), sweep = flag();
                // Half the way from the end to the start, turned into the ellipse's own axes.
                // There the start is `half` and the end `-half`, seen from the point midway.
                Vec2 to = point(), half = ((pen - to) / 2).rotated(-turn);
                if (rx == 0 || ry == 0) {
                    path.lineTo(up(pen = to));
                    break;
                }
                // Above 1 the ellipse is too small to reach both ends, and the radii grow just
                // enough. Radii of 1 with ends 4 apart give 4, so both become 2 and the centre
                // falls midway.
                float excess = half.x * half.x / (rx * rx) + half.y * half.y / (ry * ry);
                if (excess > 1) rx *= std::sqrt(excess), ry *= std::sqrt(excess);
                // The lower bound keeps the division finite when both ends coincide.
                float square = std::max(0.0f, 1 / std::max(1e-9f, std::min(excess, 1.0f)) - 1);
                // Two ellipses pass through both ends, with centres on opposite sides; the two
                // flags choose one.
                float side = std::sqrt(square) * (large == sweep ? -1 : 1);
                Vec2 middle{side * rx * half.y / ry, -side * ry * half.x / rx};
                Vec2 centre = middle.rotated(turn) + (pen + to) / 2;
                float from = angleOf({(half.x - middle.x) / rx, (half.y - middle.y) / ry});
                float span = angleOf({(-half.x - middle.x) / rx, (-half.y - middle.y) / ry}) - from;
                // Angles are in degrees. The difference may have come out the wrong way round, and
                // a full turn brings it to the direction that `sweep` asks for.
                if (sweep && span < 0) span += 360;
                if (!sweep && span > 0) span -= 360;
                // Pieces of about ten degrees: a span of 95 gives 10, one of 90 gives 9.
                int pieces = std::max(2, int(std::fabs(span) / 10 + 0.99f));
                for (int i = 1; i < pieces; ++i) {
                    Vec2 p = Vec2(1, 0).rotated(from + span * float(i) / float(pieces));
                    path.lineTo(up(centre + Vec2{p.x * rx, p.y * ry}.rotated(turn)));
                }
                // The last piece goes to the end as written, so rounding in the angles leaves no
                // gap before the next command.
                path.lineTo(up(pen = to));
                break;
            }
            case 'z':
                path.close();
                pen = start;
                command = 0;  // numbers may not follow
                break;
            default: return path;
        }
        previous = kind;
    }
    return path;
}

}  // namespace engine
