#pragma once
#include "games/puzzles/blockpuzzle/game_play.h"

namespace Tovani::Game::BlockPuzzle {

/// A game as an XML document: the step that undo takes back, and the run that outlives the app.
class GameDataManager {
public:
    std::string lastMoveData, currentMoveData;  ///< before and after the latest move

    static std::string GameDoc(const GamePlay& play);

    void begin(const GamePlay& play);
    void SaveBoardData(const GamePlay& play);  ///< after each move
    bool canUndo(const GamePlay& play) const;
    void ProcessUndo(GamePlay& play);  ///< points, moves and time stay as they are

    void store(const GamePlay& play) const;
    /// The stored run, if there is one with points; any other is thrown away.
    static std::optional<GamePlay> CheckForLastStatus(engine::Random& random);
    void resume(const GamePlay& play);  ///< uses the stored run up
    void ResetGameData();
};

}  // namespace Tovani::Game::BlockPuzzle
