/*
 * Declares the scene that joins the rules of a level to the shell. `game` is empty until
 * startRun() loads a level, and touches, updates and drawing then all work on it. The scene keeps
 * only what the rules don't need: the finger, the last preview and the effects.
 */
#pragma once
#include "games/brain/ms/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Brain::MS {

/// The play scene: one level, the finger, and what follows the goal.
class UIManager : public GameScene {
public:
    std::optional<GameManager> game;
    float unit = 120;

    void startRun() override;
    // Dropping the aim here keeps a finger lifted after the pause from shooting.
    void onPause(bool) override { letGo(); }
    void onResult() override { shell.user().level = level + 1; }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

private:
    Vec2 pointOf(const engine::Touch& touch) const;
    void letGo();
    void show(const Event& event);
    void FinishBox();
    void drawPlay(engine::Painter& p);
    void drawAim(engine::Painter& p) const;

    int level = 1;
    // The finger that came down first; empty means the next press may take over.
    std::optional<int> finger;
    std::vector<Vec2> points;  // of the last aim, which stays in grey
    float spin = 0;
    look::Stamp finished, struck, refused;
    look::Trail trail{0.3f};
    look::Friend* kangaroo = nullptr;
    look::Bursts* bursts = nullptr;
};

}  // namespace Tovani::Game::Brain::MS
