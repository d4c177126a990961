#pragma once
#include "platform/kit/bricks/brick_scene.h"

namespace Tovani::Game::Eliminate::R2048 {

/// The number times the power of two nearest to the group's size; of two equally near ones the larger.
int mergedNumber(int number, int groupSize);

/// The brick that sinks and is steered.
class GameController : public BrickScene {
public:
    static constexpr float speed = 1.25f, fallSpeed = 20;  ///< steps a second
    static constexpr Index spawnCell{2, 6};

    GameController();
    Index currentBrick = spawnCell;
    bool steerable() const { return shell.playing() && !isAnimating && !isFalling; }

    void awake() override;
    void startRun() override;
    void Revive() override;  ///< with the column under the entrance emptied
    std::vector<look::Panel::Choice> ways() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    engine::Ref<Brick> nextBrick;
    engine::Ref<look::Friend> sloth;
    float timeSinceMoveDown = 0;
    bool isFalling = false;

    void spawnNext();
    bool moveTo(Index cell);
    void MoveHorizontaly(int dx);
    void OnDown();
    void MoveDown();
    engine::Routine land();
    void onMerged(Index cell, int groupSize, int chain) override;
};

}  // namespace Tovani::Game::Eliminate::R2048
