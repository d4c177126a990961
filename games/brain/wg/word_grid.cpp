/*
 * Shows the words to find as rows of slots and flies found letters into them. Setup lays the slots
 * out at the largest size that fits. FoundWord only notes where and when each letter takes off;
 * update turns it into a landed one, and draw works out positions from the clock. The field since
 * serves take-off, landing and hint in turn, and fromSide tells whether the tile is in flight.
 */
#include "games/brain/wg/word_grid.h"

#include "engine/core/time.h"
#include "engine/sound/sound.h"

namespace Tovani::Game::Brain::WG {

using namespace engine;

namespace {
constexpr float flightSeconds = 0.4f, takeOffGap = 0.05f;
}

void WordGrid::Setup(const BoardState& state) {
    // Tries 140, 138 and so on. At 20 the layout is kept whether it fits or not, and it always
    // belongs to the final tileSize.
    for (tileSize = 140; !layOut(state) && tileSize > 20;) tileSize -= 2;
}

// Words follow each other in centred rows. False when they don't fit at this size.
bool WordGrid::layOut(const BoardState& state) {
    // At tile size 100, words of 3 and 4 letters take 318 + 62 + 424 = 804 in one row; if the room
    // is narrower, the second word starts a new row.
    const float pitch = tileSize * 1.06f, spaceBetweenWords = tileSize * 0.62f, rowPitch = tileSize * 1.2f;
    const Rect room = tileContainer.grown(-24);
    std::vector<float> rowWidths;
    allGridTiles.assign(state.words.size(), {});
    for (int word = 0; word < std::ssize(state.words); ++word) {
        const std::string& letters = state.words[word];
        if (word == 0 || rowWidths.back() + spaceBetweenWords + pitch * letters.size() > room.w) rowWidths.push_back(0);
        else rowWidths.back() += spaceBetweenWords;
        // For now place holds the offset from the row's left end and the row number. Centring has
        // to wait until the widths of the rows are final.
        for (int i = 0; i < std::ssize(letters); ++i, rowWidths.back() += pitch)
            allGridTiles[word].push_back({Vec2(rowWidths.back() + pitch / 2, rowWidths.size() - 1), letters[i],
                                          state.hinted(word, i), state.foundWords[word]});
    }
    for (auto& word : allGridTiles)
        for (GridTile& tile : word) {
            const int row = static_cast<int>(tile.place.y);
            tile.place = room.centre() +
                         Vec2(tile.place.x - rowWidths[row] / 2, ((rowWidths.size() - 1) / 2.0f - row) * rowPitch);
        }
    // Needs at least one word, as there is no maximum of no rows. A single word wider than the
    // room also ends up here as false.
    return std::ranges::max(rowWidths) <= room.w && rowWidths.size() * rowPitch <= room.h;
}

void WordGrid::FoundWord(int word, const std::vector<Vec2>& from, float side) {
    for (size_t i = 0; i < from.size(); ++i) {
        GridTile& tile = allGridTiles[word][i];
        tile.from = from[i], tile.fromSide = side, tile.since = Time::real + takeOffGap * i;
        busyUntil = std::max(busyUntil, tile.since + flightSeconds + 0.2);
    }
}

Vec2 WordGrid::DisplayLetter(int word, int letter) {
    GridTile& tile = allGridTiles[word][letter];
    tile.hinted = true, tile.since = Time::real;
    return tile.place;
}

bool WordGrid::AnimatingWord() const { return Time::real < busyUntil; }

void WordGrid::update() {
    for (auto& word : allGridTiles)
        for (GridTile& tile : word) {
            if (tile.fromSide == 0 || Time::real < tile.since + flightSeconds) continue;
            // Found is set only on landing, so the slot looks empty while its letter is in the
            // air.
            tile.fromSide = 0, tile.found = true, tile.since = Time::real;
            sounds().play("biscuit", {.variant = static_cast<int>(&tile - word.data())});
        }
}

void WordGrid::drawSlot(Painter& p, const GridTile& tile) const {
    // In flight, since is the take-off time, so the slot must not bounce by it.
    const float age = tile.fromSide > 0 ? 1 : clamp01(static_cast<float>(Time::real - tile.since) / 0.18f);
    const float side = tileSize * (1 + 0.16f * std::sin(pi * age));
    if (tile.found) drawBiscuit(p, tile.place, side);
    else p.roundBox(Rect::centred(tile.place, Vec2{side, side} * 0.96f), side * 0.22f, mix(white, palette.pop, 0.24f));
    if (tile.found || tile.hinted)
        drawLetter(p, tile.place, side * 1.1f, tile.letter, tile.found ? palette.deep : palette.pop);
}

void WordGrid::draw(Painter& p) {
    look::floatShadow(p, tileContainer, 52);
    p.roundBox(tileContainer, 52, white);
    for (const auto& word : allGridTiles)
        for (const GridTile& tile : word) drawSlot(p, tile);
    // A second pass, so that no slot is drawn over a flying letter.
    for (const auto& word : allGridTiles)
        for (const GridTile& tile : word) {
            if (tile.fromSide == 0) continue;
            // Clamped because a later letter's take-off still lies ahead; until then it waits at
            // its starting place.
            const float way = ease::outCubic(clamp01(static_cast<float>(Time::real - tile.since) / flightSeconds));
            const Vec2 at = mix(tile.from, tile.place, way);
            drawBiscuit(p, at, mix(tile.fromSide, tileSize, way), false, 14 * std::sin(pi * way));
            drawLetter(p, at, mix(tile.fromSide, tileSize, way), tile.letter);
        }
}

}  // namespace Tovani::Game::Brain::WG
