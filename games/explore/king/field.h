#pragma once
#include "games/explore/king/entry.h"
#include "games/explore/king/game_manager.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Explore::King {

/// Both scenes refuse a play for the same reasons.
class Entrance : public GameScene {
public:
    bool mayStart() override;

protected:
    static inline int chosenType = court;  ///< for the next play only: a replay is at court
};

/// The stage: hands the finger to the play, and shows and sounds what happens in it.
class Field : public Entrance {
public:
    void awake() override;
    void startRun() override;
    void onResult() override;
    void giveUp(Leaving) override { OnShowGameover(""); }
    look::Readings readings() const override;

    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch&) override;
    void onRelease(const engine::Touch&) override;
    void onCancel(const engine::Touch& touch) override { onRelease(touch); }
    void onKey(int key, bool down) override;

    std::optional<GameManager> play;

private:
    void show(Event event);
    void UpdateHearts();
    void reset();  ///< of the hearts
    void OnShowGameover(std::string reason);
    engine::Vec2 floor() const;  ///< the middle of the stage, on the screen
    std::string advice() const;
    void drawCast(engine::Painter& p) const;
    void drawCharacter(engine::Painter& p, const PlayerManager& who) const;
    void drawWords(engine::Painter& p, const PlayerManager& who) const;
    void drawFlyingCrown(engine::Painter& p) const;
    void drawApron(engine::Painter& p) const;

    FactoryManager factory;
    engine::Ref<look::Bursts> bursts;
    look::Stamp blow, applause;
    float sinceTick = 0;
    int fingers = 0;
};

}  // namespace Tovani::Game::Explore::King
