/*
 * Divides the empty tiles of a half-made board into groups and lists the ways in which groups
 * touching at corners can be joined. FillRegions() numbers groups connected by sides;
 * GetAllBoardRegionCombinations() then merges clear cases in place and branches into copies
 * wherever a tile could link several. Region 0 means no group, and regionLocked marks a join
 * already decided.
 */
#include "games/brain/wg/regions.h"

#include <algorithm>

namespace Tovani::Game::Brain::WG {

void Regions::FillRegions(const std::vector<int>& valid) {
    for (WordTile& tile : tiles) tile.region = 0, tile.regionLocked = false;
    int region = 0;
    // The number rises even when the tile already belongs to a group, so numbers can have gaps.
    for (int tile : valid) FillRegion(tile, ++region);
}

void Regions::FillRegion(int tile, int region) {
    WordTile& own = tiles[tile];
    // Also ends the recursion: a tile that already has a number is not entered again.
    if (!own.used || own.hasLetter || own.region != 0) return;
    own.region = region;
    if (tile >= size) FillRegion(tile - size, region);
    if (tile < size * (size - 1)) FillRegion(tile + size, region);
    if (tile % size > 0) FillRegion(tile - 1, region);
    if (tile % size < size - 1) FillRegion(tile + 1, region);
}

bool Regions::isInterior(int tile) const {
    // Corner and neighbour lookups add up to size + 1 to the index without a test, so they hold
    // only for tiles off the rim.
    return std::min(tile / size, tile % size) >= 1 && std::max(tile / size, tile % size) <= size - 2;
}

bool Regions::hasOwnNeighbour(int tile) const {
    return std::ranges::any_of(std::initializer_list{-1, 1, size, -size},
                               [&](int step) { return tiles[tile + step].region == tiles[tile].region; });
}

std::vector<int> Regions::GetCornerRegionIndexes(int tile) const {
    std::vector<int> corners;
    for (int corner : {tile - size - 1, tile - size + 1, tile + size - 1, tile + size + 1}) {
        const int region = tiles[corner].region;
        // Keeps one tile for each foreign region that is still unlocked. The result holds tile
        // indexes, not region numbers.
        if (region != 0 && region != tiles[tile].region && !tiles[corner].regionLocked &&
            std::ranges::none_of(corners, [&](int known) { return tiles[known].region == region; }))
            corners.push_back(corner);
    }
    return corners;
}

bool Regions::IsCrossroad(int tile) const {
    if (!isInterior(tile) || tiles[tile].region == 0) return false;
    const auto corners = GetCornerRegionIndexes(tile).size();
    // Two foreign corners are a choice only if the tile also has company in its own region; a lone
    // tile can simply link both.
    return corners >= 3 || (corners == 2 && hasOwnNeighbour(tile));
}

void Regions::MergeRegion(int tile) {
    if (!isInterior(tile) || tiles[tile].region == 0 || tiles[tile].regionLocked || IsCrossroad(tile)) return;
    for (int corner : GetCornerRegionIndexes(tile))
        if (!IsCrossroad(corner) && !tiles[corner].regionLocked)
            ConvertRegion(tiles[corner].region, tiles[tile].region);
}

void Regions::ConvertRegion(int from, int to) {
    if (from == to) return;
    // A merge can leave a former crossroad with fewer distinct regions around it, so those met on
    // the way are tried again once all tiles are converted.
    std::vector<int> crossroads;
    for (int tile = 0; tile < size * size; ++tile) {
        if (tiles[tile].region != from) continue;
        if (IsCrossroad(tile)) crossroads.push_back(tile);
        tiles[tile].region = to;
    }
    for (int tile : crossroads) MergeRegion(tile);
}

void Regions::ConvertRegionForCrossroad(int from, int to) {
    // With from equal to to it only locks the region, which join() makes use of.
    for (WordTile& tile : tiles)
        if (tile.region == from) tile.region = to, tile.regionLocked = true;
}

std::vector<Regions> Regions::GetAllBoardRegionCombinations() {
    for (int tile = 0; tile < size * size; ++tile) MergeRegion(tile);
    int crossroad = 0;
    while (crossroad < size * size && !IsCrossroad(crossroad)) ++crossroad;
    if (crossroad == size * size) return {*this};

    std::vector<Regions> all;
    const auto join = [&](int kept, int joined) {
        // Each choice works on its own copy. The tile takes the kept region, and both regions
        // become one and locked, so deeper calls no longer count them as corners.
        Regions copy = *this;
        const int region = tiles[kept].region;
        copy.tiles[crossroad].region = region;
        copy.ConvertRegionForCrossroad(region, region);
        copy.ConvertRegionForCrossroad(tiles[joined].region, region);
        std::ranges::move(copy.GetAllBoardRegionCombinations(), std::back_inserter(all));
    };
    const auto corners = GetCornerRegionIndexes(crossroad);
    // Three corners give three pairs. Two corners give one pair, plus two ways below in which the
    // tile stays in its own region.
    for (size_t i = 0; i < corners.size(); ++i)
        for (size_t j = i + 1; j < corners.size(); ++j) join(corners[i], corners[j]);
    if (corners.size() == 2)
        for (int corner : corners) join(crossroad, corner);
    return all;
}

std::vector<std::vector<int>> Regions::GetRegionIndexes() const {
    std::vector<std::vector<int>> groups;
    for (int tile = 0; tile < size * size; ++tile) {
        if (tiles[tile].region == 0) continue;
        // The first tile of each group stands for its region.
        const auto own =
            std::ranges::find(groups, tiles[tile].region, [&](auto& group) { return tiles[group[0]].region; });
        if (own == groups.end()) groups.push_back({tile});
        else own->push_back(tile);
    }
    return groups;
}

}  // namespace Tovani::Game::Brain::WG
