/*
 * Declares the scene that owns the mine's rules, the dog, the effects and the bars and panels
 * around them. Runs start, continue and end through the GameScene overrides, while awake, update
 * and draw carry the frame. What the rules announce reaches the screen as events handed to show
 * and showGroup.
 */
#pragma once
#include "games/miner/miner/bottom_bar.h"
#include "games/miner/miner/dog.h"
#include "games/miner/miner/effects.h"
#include "games/miner/miner/record.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/praise.h"
#include "platform/kit/shake_manager.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Miner {

/// The play scene: runs the rules, and shows, sounds, saves and reports what they announce.
class Play : public GameScene {
public:
    Play();
    GameControl game;
    // Needs both: a run that has begun and a shell that is playing.
    bool digging() const { return begun && shell.playing(); }

    void startRun() override;
    bool hasSavedRun() override;
    void continueRun() override;
    void onRunLeft(Leaving why) override;
    void giveUp(Leaving why) override;
    // bar is used unchecked, so it must be set before a result can come.
    void onResult() override { bar->object().setActive(false); }
    look::Readings readings() const override;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    void begin();
    bool isHeld() const;
    void follow(float share);
    void UserExit();
    void show(const Event& event);
    void showGroup(const Event& event);
    void ShowLevelCompletedMessage();
    Callback<MinerLevelPlay> setGoldCoin(int golds);
    void gatherGoldCoin();
    void gameover(int level);
    void drawFloor(engine::Painter& p) const;
    look::Gesture lesson() const;
    engine::Vec2 seen(engine::Vec2 world) const { return shell.seenAt(world).xy(); }

    engine::Ref<engine::Camera> camera;
    engine::Ref<ShakeManager> shaker;
    engine::Ref<UIBottomBar> bar;
    engine::Ref<UIAction> praise;
    engine::Ref<look::Bursts> overlay;
    engine::Ref<look::Panel> bagPanel, shopPanel;
    Dog dog;
    EffectsManager effects;
    struct Reward {
        int golds;
        std::string message;
    };
    // Empty while no reward waits; coins and message are set and cleared together.
    std::optional<Reward> reward;
    int previousScore = 0, lastColumn = 0;
    bool begun = false, hasWalked = false;
};

}  // namespace Tovani::Game::Miner
