#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/painting.h"
#include "platform/kit/sliding/board.h"
#include "platform/look/friend.h"
#include "platform/look/stamp.h"

namespace Tovani::Game {

struct Puzzle {
    Painting image;
    int size = 3;
};

/// A painting cut into sliding pieces, with the game's friend and the whole picture in small above it.
/// The game calls `addBaseTiles` in its `startRun`, and ends the run in `onDone`. Its sound "piece" is that of a move.
class SlidingTable : public GameScene {
public:
    struct Settings {
        bool slide = true;  ///< pieces are dragged; else a touch moves them at once
        bool displayNumbers = true;
        bool centerVertically = true;  ///< else the board stands as high as the friend on it lets it
        float resultAfter = 1;         ///< seconds that the whole picture is shown
        engine::Color borderEffectColor, lip, frame;
    };
    static constexpr float width = 936, spacing = 10, dragTileScale = 1.05f, spawnEffectTime = 0.5f;

    const SlidingBoard& board() const { return tiles; }
    engine::Vec2 placeOf(int square) const;
    bool slides() const { return settings.slide; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPause(bool) override { letGo(); }
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

protected:
    Settings settings;
    Puzzle puzzle;

    void preview(Puzzle next);       ///< whole, behind the start panel
    void addBaseTiles(Puzzle next);  ///< deals it
    float progress() const;
    virtual void onDone(Ending ending) = 0;  ///< once a deal; outcome and delay are filled in
    /// The finished picture, `age` seconds after it has closed up.
    virtual void drawAlive(engine::Painter& p, engine::Rect box, float age) = 0;

private:
    SlidingBoard tiles;
    std::vector<engine::Vec2> shown;  // where each piece is seen, by its number
    struct Held {
        int square, to, finger;
        engine::Vec2 startDragPosition;
        float way = 0;  // towards the empty square, 0 to 1
    };
    std::optional<Held> held;
    bool moved = false;
    look::Stamp dealt, finished;
    engine::Ref<look::Friend> companion;
    engine::Ref<look::Bursts> bursts;

    float cellWidth() const;
    std::optional<int> closestBaseTile(engine::Vec2 at) const;
    void letGo() { held.reset(); }
    void move(int square);
    void endGame();
    void drawPiece(engine::Painter& p, int number, float scale, float closed) const;
    void drawModel(engine::Painter& p) const;
};

}  // namespace Tovani::Game
