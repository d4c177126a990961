/*
 * Drafts random level pieces, keeps those the solver finds fair next to each other, and writes
 * them to level.json. draft makes a single piece, levels::generate tests it against itself, the
 * start and the pieces already kept, and GenerateLevelJson turns the kept ones into text.
 */
#include "games/casual/circleleap/generator/solver.h"
#include "platform/kit/number_text.h"
#include "tools/levels/generator.h"

namespace {

using namespace Tovani::Game::Casual::CircleLeap;
using Tovani::Game::floatText;

constexpr size_t pieceCount = 24;
constexpr float fairWindow = 0.125f;

// Rounds to steps of 0.05: 1.23 becomes 25 / 20 = 1.25. This is done while drafting, so the solver
// judges the rounded places.
Vec2 SnapPosition(Vec2 at) { return {std::nearbyint(at.x * 20) / 20, std::nearbyint(at.y * 20) / 20}; }

// It begins and ends near the middle with a large circle, so that any piece can follow any other.
LevelPieceModel draft(engine::Random& random, size_t spikes) {
    LevelPieceModel piece;
    const int count = random.range(3, 6);
    Vec2 at{random.range(-1.0f, 1.0f), 0};
    for (int i = 0; i < count; ++i) {
        const bool end = i == 0 || i == count - 1;
        CircleModel circle{{}, static_cast<CircleModel::CircleType>(end ? random.range(0, 2) : random.range(1, 4))};
        if (i > 0) {
            // The first and last circles matter to the neighbouring pieces and stay within 1.7 of
            // the middle; the others only keep 0.65 between their edge and the wall.
            const float room = end ? 1.7f : wall - circle.Radius() - 0.65f;
            const float x = random.range(-room, room), leap = random.range(3.6f, 4.5f);
            // leap is the slanted distance: 4 with 2 of it sideways climbs sqrt(12) = 3.46. The 3
            // keeps the root real when x is further off than leap, and puts each circle at least
            // 1.73 above the last.
            at = {x, at.y + std::sqrt(std::max(3.0f, leap * leap - (x - at.x) * (x - at.x)))};
        }
        circle.position = SnapPosition(at);
        piece.circles.push_back(circle);
    }
    piece.bottomBorderY = -1.5f;
    piece.topBorderY = piece.circles.back().position.y + 1.75f;
    // After 200 tries a crowded piece is kept with fewer spikes than asked for.
    for (int tries = 0; tries < 200 && piece.spikes.size() < spikes; ++tries) {
        const SpikeModel spike{SnapPosition({random.range(-3.1f, 3.1f), random.range(0.5f, at.y)}),
                               static_cast<float>(random.range(4, 7)) / 4};
        const auto near = [&](Vec2 other, float radius) {
            return distance(other, spike.position) < radius + spike.radius() + 0.7f;
        };
        // Edges must be more than 0.7 apart. Spikes already placed are taken to have a radius of
        // 1.2, whatever their scale.
        if (std::ranges::none_of(piece.circles, [&](auto& c) { return near(c.position, c.Radius()); }) &&
            std::ranges::none_of(piece.spikes, [&](auto& s) { return near(s.position, 1.2f); }))
            piece.spikes.push_back(spike);
    }
    return piece;
}

template <class Things, class Rest>
std::string listOf(const Things& things, Rest rest) {
    std::string text = "\n\t\t\t[";
    for (const auto& thing : things)
        text += "\n\t\t\t\t{\n\t\t\t\t\t\"Position\":\n\t\t\t\t\t\t{\n\t\t\t\t\t\t\t \"x\": " +
                floatText(thing.position.x) + ", \n\t\t\t\t\t\t\t \"y\": " + floatText(thing.position.y) +
                "\n\t\t\t\t\t\t},\n\t\t\t\t\t" + rest(thing) + "\n\t\t\t\t},";
    // JSON allows no comma after the last element. With no things the text ends in the opening
    // bracket, which has to stay.
    if (!things.empty()) text.pop_back();
    return text + "\n\t\t\t]";
}

std::string GenerateLevelJson(const std::vector<LevelPieceModel>& levelPieces) {
    const auto type = [](const CircleModel& c) {
        // Types count from 0 in the code and from 1 in the text, so 0 is written as CIRCLE_1.
        return "\"Type\": \"CIRCLE_" + std::to_string(c.circleType + 1) + "\"";
    };
    const auto scale = [](const SpikeModel& s) { return "\"Scale\": " + floatText(s.scale); };
    std::string text = "{\n\t\"LevelPieces\":\n\t[\n";
    for (const auto& piece : levelPieces)
        text += "\n\t\t{\n\t\t\t\"TopBorder\" : " + floatText(piece.topBorderY) +
                ", \n\n\t\t\t\"BottomBorder\" : " + floatText(piece.bottomBorderY) +
                ", \n\n\t\t\t\"Circles\":" + listOf(piece.circles, type) +
                ",\n\t\t\t\"Spikes\":" + listOf(piece.spikes, scale) + "\n\t\t},";
    text.pop_back();
    return text + "\n\t]\n}\n";
}

}  // namespace

void levels::generate(const std::filesystem::path& assets) {
    // The seed is fixed, so that running the same generator again gives the same levels.
    engine::Random random(1);
    std::vector<LevelPieceModel> pieces;
    for (int tries = 0; pieces.size() < pieceCount; ++tries) {
        if (tries > 100000) throw std::runtime_error("too few pieces fit together");
        // The spikes asked for go 1, 2, 3, 4 and round again with the number of pieces kept; after
        // a rejected draft the next one gets the same number.
        const LevelPieceModel piece = draft(random, 1 + pieces.size() % 4);
        const auto fits = [&](const LevelPieceModel& other) {
            return std::min(narrowestWindow(piece, other), narrowestWindow(other, piece)) >= fairWindow;
        };
        // A piece must be able to follow itself and the start, and to stand before and after each
        // piece kept so far. As later pieces are tested against it in turn, all 24 * 24 orders of
        // two have passed in the end.
        if (fits(piece) && narrowestWindow(startPiece(), piece) >= fairWindow && std::ranges::all_of(pieces, fits))
            pieces.push_back(piece);
    }
    writeText(assets / "level.json", GenerateLevelJson(pieces));
}
