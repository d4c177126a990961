#pragma once
#include "games/eliminate/tetromino/grid.h"
#include "games/eliminate/tetromino/harbour.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Eliminate::TT {

/// The grid and the tray under it. A piece stands above the finger that holds it, and shows at once where it lands.
class Field : public GameScene {
public:
    void startRun() override;
    void change();  ///< another piece for one of the four
    void goBack();  ///< takes the last placed piece away
    void breathe() { harbour->breathe(); }
    void onRevive();  ///< three rows go, and the water with them

    bool resting = false;  ///< the water stands still while the player shops

    const Grid& cells() const { return grid; }
    const Tray& offered() const { return tray; }
    static engine::Vec2 placeOf(engine::Vec2 cell);  ///< of a cell's middle, in the field's coordinates
    static engine::Vec2 slotMiddle(int slot);
    static constexpr float clearance = 1;  ///< cells between the finger and the piece above it

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

private:
    /// A block that has popped out of its row.
    struct Cork {
        TetrominoBlockType color;
        engine::Vec2 at, speed;
        float angle = 0, spin = 0, age = 0;
    };

    Grid grid;
    Tray tray{engine::dice()};
    engine::Ref<class TetrominoProps> props;
    engine::Ref<Harbour> harbour;
    engine::Ref<look::Bursts> bursts;
    std::vector<Index> listTips, listLast;
    std::vector<int> listDestroyLines;
    std::vector<Cork> corks;
    engine::Running next;  // the step that takes the next row
    bool lost = false;

    int held = -1;              // slot of the piece under the finger
    engine::Vec2 grip, anchor;  // where it is held, from its middle; where its anchor is, in cells
    bool isGreenLight = false;  // it fits where it is
    std::vector<Index> footprint;
    int homing = -1;  // slot of a piece on its way back
    float homed = 1;

    int glideRow = 0;  // this row and those above are still coming down
    double glideStart = -1, placedAt = -1, tipsAt = -10, liftedAt = 0;

    bool running() const { return shell.playing() && !resting; }
    bool isDragable() const { return listDestroyLines.empty(); }
    void follow(const engine::Touch& touch);
    void dragingDrop();  // where the held piece would land
    void letGo();
    void putBack();
    void checkTetromino();
    void destroyLineBlock();
    void checkIsLive();
    void drawPiece(engine::Painter& p, const Piece& piece, engine::Vec2 anchorAt, float scale) const;
    void drawBlocks(engine::Painter& p) const;
    void drawTray(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Eliminate::TT
