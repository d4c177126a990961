#pragma once
#include "games/puzzles/blockpuzzle/classic_help.h"
#include "games/puzzles/blockpuzzle/game_data_manager.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/carrier.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::BlockPuzzle {

/// The rug, the three cushions below it and the toy box above: shows a game and takes its moves.
class Field : public Carrier {
public:
    static constexpr float clearance = 80;  ///< between the finger and the shape that it carries

    GamePlay play{GameMode::classic, engine::dice()};
    std::optional<ClassicHelp_Gameplay> help;

    Field() : Carrier(clearance) {}
    engine::Vec2 placeOf(Index cell) const;
    static engine::Vec2 slotPlace(int slot);
    engine::Rect boundsOf(const Block& shape) const;  ///< on the board's scale, from its anchor cell

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

protected:
    GameDataManager data;
    bool isGamePaused = false;  ///< the timer bar waits for the first touch

    void show(GamePlay game);
    void beginHelp();
    virtual void helpComplete() = 0;

private:
    struct Tumbling {
        engine::Vec2 from;
        engine::Color color;
        float delay;
        look::Stamp since = look::Stamp::now();
    };
    struct Slot {
        bool misfit = false;
        float slidesFrom = 0;
        look::Stamp slid;
    };
    std::vector<Tumbling> tumbling;
    std::array<Slot, BlockTrayManager::slots> slots;
    GamePlay::Move lastMove;
    look::Stamp movedAt, clearedAt, boxedAt, endedAt;
    int boxed = 0;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<look::Friend> teddy;
    engine::Ref<engine::Object> btnUndo;

    std::optional<Taken> pieceAt(engine::Vec2 finger) override;
    void hover(int, engine::Vec2) override {}
    bool drop(int slot, engine::Vec2 middle) override;
    std::optional<Index> targetOf(int slot, engine::Vec2 middle) const;  // of its anchor, where all of it fits
    float spacing() const;
    engine::Vec2 stepOf(Index step) const;
    Pose restOf(int slot) const;

    void slideTray(int firstSlot, float from);
    void findMisfits();
    void celebrate();
    void OnUndoButtonPressed();
    void runTimer();
    void OnGameOver();

    // field_view.cpp
    void drawBoard(engine::Painter& p) const;
    void drawShape(engine::Painter& p, int slot) const;
    void drawTumbling(engine::Painter& p, const Tumbling& block) const;
    void drawTimer(engine::Painter& p) const;
};

namespace layout {
inline constexpr float headroom = 220, rugSide = 984, trayHeight = 372, height = headroom + rugSide + trayHeight;
inline constexpr engine::Rect rug{-rugSide / 2, trayHeight - height / 2, rugSide, rugSide};
inline constexpr engine::Vec2 toyBox{-130, rug.top() + 12}, cushion{320, 300};
inline constexpr float tumbleTime = 0.85f;
}  // namespace layout

}  // namespace Tovani::Game::BlockPuzzle
