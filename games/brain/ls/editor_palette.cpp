/*
 * Lays out level-making tools around a loop board. An environment variable picks an empty board, a
 * row of tiles changes the chosen block's type or the level's skin, and two buttons record first
 * the solution and then the start. The tiles and buttons write into or read from the board's rules
 * when tapped, so the board must outlive them.
 */
#include "games/brain/ls/editor_palette.h"

#include <cstdio>
#include <cstdlib>

#include "engine/core/log.h"
#include "games/brain/ls/level_editor.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Brain::LS {

std::optional<RudirDataModule> editorBoard() {
    const char* size = std::getenv("ORCHARD_LOOP_EDITOR");
    int w = 0, h = 0;
    // At most two digits are read for each side. "5x6" passes, while "12x9" makes 108 cells and is
    // turned down like a missing or malformed value.
    if (!size || std::sscanf(size, "%2dx%2d", &w, &h) != 2 || w < 1 || h < 1 || w * h > 100) return {};
    return CreateLevelEditorBoard(w, h);
}

void addEditorPalette(engine::Object& parent, LoopBoard& board) {
    board.game.isLevelEditor = true;
    int& skinID = board.game.currentLevelData.skinID;
    float x = -440;
    const auto addTile = [&](LoopBlockType type, int skin, std::function<void()> tapped) {
        const auto face = [=](Painter& p, Rect) {
            drawPiece(p, type, skin, GameColorManager::GetColor(MEDIUM_COLOR), 80);
        };
        auto& tile = parent.child()
                         .sized(100, 100)
                         .at(std::exchange(x, x + 110), lawnEdge() + 40)
                         .add<look::TileButton>("", face);
        tile.corner = 20;
        tile.onTapped = std::move(tapped);
    };
    for (LoopBlockType type : {Noone, Point_1, Point_2_Dir_2, Point_2_Dir_4, Point_3, Point_4})
        addTile(type, skinCount, [&board, type] {
            if (board.choosingBlock) board.game.listBlocks[*board.choosingBlock].type = type;
        });
    for (int skin = 0; skin < skinCount; ++skin) addTile(Point_2_Dir_2, skin, [&skinID, skin] { skinID = skin; });

    const auto addButton = [&](float at, const char* text) -> look::Button& {
        return parent.child()
            .sized(470, 106)
            .at(at, lawnEdge() + 170)
            .add<look::Button>(look::ButtonLook{.text = text});
    };
    look::Button &setGoal = addButton(-247, "记下答案"), &buildLevel = addButton(247, "生成关卡");
    buildLevel.setUsable(false);
    setGoal.onTapped = [&] {
        setGoal.setUsable(false);
        buildLevel.setUsable(true);
        // The solution is copied as it stands at this moment, so later changes of type or skin
        // don't reach it. Each tap here overwrites the start angles in that copy, hence mutable,
        // and so several starts can be logged for one solution.
        buildLevel.onTapped = [&board, rudirData = BuildGoalData(board.game.listBlocks, skinID)]() mutable {
            BuildInitData(rudirData, board.game.listBlocks);
            engine::logInfo(rudirData.text());
        };
    };
}

}  // namespace Tovani::Game::Brain::LS
