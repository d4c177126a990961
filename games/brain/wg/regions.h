#pragma once
#include "games/brain/wg/word_board.h"

namespace Tovani::Game::Brain::WG {

/// The empty tiles of a board in the making, in groups that words can fill.
struct Regions {
    std::vector<WordTile> tiles;
    int size;

    /// Numbers the groups that hang together by their sides and hold one of the `valid` tiles.
    void FillRegions(const std::vector<int>& valid);
    /// Joins those that meet at a corner; where a tile could lead to several, in every way.
    std::vector<Regions> GetAllBoardRegionCombinations();
    std::vector<std::vector<int>> GetRegionIndexes() const;

private:
    void FillRegion(int tile, int region);
    bool isInterior(int tile) const;
    bool hasOwnNeighbour(int tile) const;
    std::vector<int> GetCornerRegionIndexes(int tile) const;
    bool IsCrossroad(int tile) const;
    void MergeRegion(int tile);
    void ConvertRegion(int from, int to);
    void ConvertRegionForCrossroad(int from, int to);
};

}  // namespace Tovani::Game::Brain::WG
