#pragma once
#include "engine/scene/behaviour.h"
#include "games/brain/wg/board_state.h"
#include "games/brain/wg/breakfast.h"

namespace Tovani::Game::Brain::WG {

/// A slot for each letter of each word, and the letters on their way there. Places are those of its object.
class WordGrid : public engine::Behaviour {
public:
    WordGrid(engine::Rect tileContainer, const look::Palette& palette)
        : tileContainer(tileContainer), palette(palette) {}

    void Setup(const BoardState& state);
    void FoundWord(int word, const std::vector<engine::Vec2>& from, float side);
    engine::Vec2 DisplayLetter(int word, int letter);  ///< as a hint; gives its place
    bool AnimatingWord() const;

    void update() override;
    void draw(engine::Painter& p) override;

private:
    struct GridTile {
        engine::Vec2 place;
        char letter;
        bool hinted, found;
        engine::Vec2 from = {};
        float fromSide = 0;   // above 0 while it flies
        double since = -100;  // real time of its take-off, landing or hint
    };
    bool layOut(const BoardState& state);
    void drawSlot(engine::Painter& p, const GridTile& tile) const;

    engine::Rect tileContainer;
    const look::Palette& palette;
    float tileSize = 0;
    std::vector<std::vector<GridTile>> allGridTiles;
    double busyUntil = 0;
};

}  // namespace Tovani::Game::Brain::WG
