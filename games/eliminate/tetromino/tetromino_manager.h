#pragma once
#include "games/eliminate/tetromino/game_manager.h"
#include "games/eliminate/tetromino/grid.h"
#include "games/eliminate/tetromino/harbour.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/carrier.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Eliminate::TT {

/// The grid and the tray under it. A piece stands above the finger that holds it, and shows at once where it lands.
class TetrominoManager : public Carrier {
public:
    TetrominoManager();
    void startRun() override;
    void change();  ///< another piece for one of the four
    void goBack();  ///< takes the last placed piece away
    bool canGoBack() const { return !listLast.empty(); }
    void playBreath() { harbour->playBreath(); }
    void onRevive();  ///< three rows go, and the water with them

    GameManager gameManager;

    const Grid& cells() const { return grid; }
    const Tray& offered() const { return tray; }
    static engine::Vec2 placeOf(engine::Vec2 cell);  ///< of a cell's middle, in the field's coordinates
    static engine::Vec2 slotMiddle(int slot);
    static constexpr float clearance = 1;  ///< cells between the finger and the piece above it

    void awake() override;
    void onKey(int key, bool down) override;
    void update() override;
    void draw(engine::Painter& p) override;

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

    bool isGreenLight = false;  // the held piece fits where it is
    std::vector<Index> footprint;
    engine::Vec2 pos;  // where the last piece was dropped

    int glideRow = 0;  // this row and those above are still coming down
    look::Stamp glideStart, placedAt, tipsAt, begunAt, revivedAt, takenBackAt;
    std::vector<std::pair<Index, TetrominoBlock>> takenBack;  // off the grid, and still blinking
    std::optional<engine::Color> randomColor;                 // a developer's, of the held piece

    bool running() const { return shell.playing() && gameManager.gameState == GameState::running; }
    bool isDragable() const { return listDestroyLines.empty(); }
    std::optional<Taken> pieceAt(engine::Vec2 finger) override;
    void hover(int slot, engine::Vec2 middle) override;
    bool drop(int slot, engine::Vec2 middle) override;
    void tapped(int slot) override;
    void draggingDrop(Index anchor, const std::vector<Index>& cells);
    void onDragStart();
    void resetMap();
    void changeEnd();
    void waitShowTip() { tipsAt.mark(); }
    void checkTetromino();
    void destroyLineBlock();
    void playDestroyLineBlockEffect(int line);
    void checkIsLive();
    void playGameover();
    void drawPiece(engine::Painter& p, int slot) const;
    void drawBlocks(engine::Painter& p) const;
    void drawEffects(engine::Painter& p) const;
    void drawTray(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Eliminate::TT
