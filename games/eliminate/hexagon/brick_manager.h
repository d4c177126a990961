/*
 * Declares the scene that owns the run: its stack of bricks, hexagon, bee, honey and camera.
 * Bricks and hexagon hold a reference back to it and report presses and contacts through its
 * public methods, while the rest of the work stays private. The status and currentRow carry the
 * run from frame to frame.
 */
#pragma once
#include "engine/scene/follow.h"
#include "games/eliminate/hexagon/brick.h"
#include "games/eliminate/hexagon/hexagon_player.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/followers.h"
#include "platform/kit/movers.h"

namespace Tovani::Game::Eliminate::SH {

class Honey;

/// The stack: makes rows, lets go of what the hexagon comes near, and sees when the hexagon has fallen off.
class BrickManager : public GameScene {
public:
    void startRun() override;
    // Swapping the status is enough to halt play, since update and onCellClick ask isPlaying
    // first.
    void onPause(bool paused) override { switchStatus(paused ? GameStatus::PauseGame : GameStatus::PlayGame); }
    void onCellClick(Brick& brick);
    void playCollisionSound(const engine::Contact& contact);
    const look::Palette& colors() const { return shell.palette; }

    void awake() override;
    void update() override;
    void lateUpdate() override;

private:
    engine::Ref<engine::Camera> moveCamera;
    engine::Ref<HexagonPlayer> player;
    engine::Ref<look::Friend> bee;
    engine::Ref<Honey> honey;
    std::vector<engine::Ref<Brick>> listBricks;  // in the order they were made
    engine::Follow<float> glide;
    engine::Ref<FollowTarget2D> flight;
    std::array<engine::Color, 30> listColors;
    // colorIndex is shared by the bricks of one pattern and moves on with the next. currentRow
    // starts at 0 and sinks.
    int colorIndex = 0, currentRow = 0;
    // At -100 the first contact and the first back press count as long after the last.
    double lastTime = -100, lastBackTime = -100;
    // StartGame stands for a run that is over as well as for one not yet begun.
    enum class GameStatus : uint8_t { StartGame, PlayGame, PauseGame } currStatus = GameStatus::StartGame;

    bool isPlaying() const { return currStatus == GameStatus::PlayGame; }
    void switchStatus(GameStatus status) { currStatus = status; }
    void resetGame();
    void setupGame();
    void clearBricks();
    void spawnARow();
    void spawnBricks(std::string_view pattern, int row);
    void removeBrick(Brick& brick, bool byPlayer);
    void updateBricks();
    void gameOver();
    void watchBackKey();
};

}  // namespace Tovani::Game::Eliminate::SH
