#pragma once
#include "games/brain/wg/game_manager.h"
#include "platform/kit/grid.h"
#include "platform/look/pieces.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Brain::WG {

/// The tray of letters, and the finger that draws a line over them.
class LetterBoard : public engine::Behaviour {
public:
    LetterBoard(const GameManager& manager, const look::Palette& palette) : manager(manager), palette(palette) {}

    std::function<bool(const Chain&)> onSelected;  ///< at the end of a drag; false: no word

    void Setup();
    void letGo() { finger = -1, selectedLetterTiles.clear(); }
    std::string selectedWord() const;
    engine::Vec2 centre(int tile) const;
    float currentTileSize() const { return pitch() * 0.92f; }

    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch&) override { letGo(); }
    void draw(engine::Painter& p) override;

private:
    float pitch() const { return (object().size().x - 80) / currentBoardSize; }
    void AddSelectedLetter(engine::Vec2 screenPoint);

    const GameManager& manager;
    const look::Palette& palette;
    int currentBoardSize = 1, finger = -1;
    Index lettered;  // columns and rows that hold letters: they lie in the middle of the tray
    Chain selectedLetterTiles, refusedTiles;
    look::Stamp dealt, added, refused;
};

}  // namespace Tovani::Game::Brain::WG
