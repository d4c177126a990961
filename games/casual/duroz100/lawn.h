#pragma once
#include <map>

#include "games/casual/duroz100/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Casual::Duroz100 {

/// The leaf tiles, the chipmunk above them, and below them the nuts that are still to be found.
class Lawn : public GameScene {
public:
    void awake() override;
    void startRun() override;
    void onPause(bool isPaused) override { paused = isPaused; }
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;

    const Run& current() const { return rules; }
    engine::Rect boxOf(int tile) const;

private:
    Run rules{engine::dice()};
    std::map<int, look::Stamp> popped;  // by tile
    int wrongTile = -1;
    bool paused = false;
    look::Stamp failedAt;
    engine::Ref<look::Friend> chipmunk;
    engine::Ref<look::Bursts> bursts;

    void beginPhase();
    float shift() const;
    engine::Vec2 nutPlace(int index) const;
    void drawTile(engine::Painter& p, int tile) const;
    void drawFinds(engine::Painter& p) const;
    void drawCall(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Casual::Duroz100
