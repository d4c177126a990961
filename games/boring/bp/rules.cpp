/*
 * Holds the wave patterns and the timing. obstacles turns rows of text into pieces with places,
 * ObstacleSpawn reports when a point or wave is due, and breathe gives the bubble's scale for a
 * moment.
 */
#include "games/boring/bp/rules.h"

#include <string_view>

namespace Tovani::Game::Boring::BP {

using namespace engine;

namespace {

// Rows from the lowest up: o hail, # a clod, = the middle of a twig.
const std::vector<std::string_view> templates[waveCount]{
    {"....o....", "...o.o...", "..o...o.."},
    {"....#....", "...#.....", ".....##..", "..#......"},
    {"...o.o...", "....#....", "..o...o.."},
    {"....=....", "..o...o..", "....o...."},
    {"#...#...#", "..o...o.."},
    {".oo......", "...o#....", ".....oo.."},
    {".....=...", "...#.....", "...=.....", "....o...."},
};

}  // namespace

std::vector<Piece> obstacles(int wave, float bubbleHeight) {
    constexpr float cell = 0.635f;
    std::vector<Piece> pieces;
    // A bubble at -4 puts the lowest row at y = 8.
    float y = std::trunc(bubbleHeight) + 12;
    // wave counts from 1 and must not exceed waveCount. Column 4 is the middle, so nine columns
    // span x from -2.54 to 2.54.
    for (std::string_view row : templates[wave - 1]) {
        for (int i = 0; i < std::ssize(row); ++i)
            if (const auto kind = std::string_view("o#=").find(row[i]); kind != std::string_view::npos)
                pieces.push_back({static_cast<Piece::Kind>(kind), {cell * static_cast<float>(i - 4), y}});
        y += cell;
    }
    return pieces;
}

ObstacleSpawn::Due ObstacleSpawn::advance(float seconds) {
    // Both clocks advance on every call. A due one restarts from 0, and a long step yields one
    // point or wave at most.
    const Due due{(scoreTimer += seconds) >= 1, (timer += seconds) >= 4};
    if (due.point) scoreTimer = 0;
    if (due.wave) timer = 0;
    return due;
}

float breathe(float seconds) {
    const float t = std::fmod(seconds, 4.2f);
    // Rises to 1.2 by 1.5 seconds, holds until 2.1, is back at 1 by 3.2 and rests until 4.2.
    return 1 + 0.2f * (smoothstep(0, 1.5f, t) - smoothstep(2.1f, 3.2f, t));
}

}  // namespace Tovani::Game::Boring::BP
