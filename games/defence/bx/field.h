#pragma once
#include "games/defence/bx/garden.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/praise.h"

namespace Tovani::Game::Defence::BX {

/// The rose bed, the ladybird and the finger that aims it.
class Field : public GameScene {
public:
    GameManager run{engine::dice()};

    void startRun() override;
    void onPause(bool) override { finger = -1; }
    std::vector<look::Panel::Choice> ways() override;
    look::Readings readings() const override;

    void awake() override;
    void update() override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

private:
    engine::Ref<engine::Object> bed;
    engine::Ref<look::Friend> ladybird;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<UIAction> praise;
    int finger = -1, broken = 0;
    look::Stamp clinked;
    Vec2 movement;              // from the finger back to where it came down
    std::vector<float> homing;  // x of the landed spots that patter back to the ladybird

    void show(const Event& event);
    void GameOver();
    void drawPlay(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Defence::BX
