#pragma once
#include "platform/kit/bricks/brick_scene.h"

namespace Tovani::Game::Eliminate::D11 {

/// The patch that is always full: a tap merges one group, and new bricks drop in.
class Rud11_GameController : public BrickScene {
public:
    Rud11_GameController();
    int GetRandomNumber() const;
    bool LoadGame();  ///< lays out the field of the progress record, when it holds one

    void awake() override;
    void startRun() override;
    void onRunLeft(Leaving why) override;
    std::vector<look::Panel::Choice> ways() override;
    void onClick(const engine::Touch& touch) override;
    void draw(engine::Painter& p) override;

private:
    engine::Ref<look::Friend> rabbit;
    look::Stamp rested;

    engine::Routine pull(Index cell);
    engine::Routine SpawnNewBricks();
    void SaveGame();
    void forgetField();
    void CheckGameOver();
    void onMerged(Index cell, int groupSize, int chain) override;
};

}  // namespace Tovani::Game::Eliminate::D11
