/*
 * Declares the play scene, which owns the rules of the level and holds references to the camera,
 * wall and scenery that show it.
 */
#pragma once
#include "games/brain/sm/temple.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::SM {

inline constexpr Name SELECTLEVEL = "ZazavAvevSelectLevel", MAIN = "ZazavAvevMain";

std::vector<look::Panel::Choice> waysOf(Shell& shell);

/// The play scene: one level, the finger, the two items, and what follows its end.
class UIManager : public GameScene {
public:
    UIManager();
    // Needs startRun() to have made the level; before that the optional is empty and must not be
    // read.
    const GameManager& game() const { return *level; }

    void startRun() override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override { return waysOf(shell); }

    void update() override;
    void lateUpdate() override;
    void onSwipe(const engine::Swipe& swipe) override;
    void onTap(const engine::Touch& touch) override;

private:
    look::Button& addItem(float x, const char* icon, std::function<void()> use);
    void addArrows();
    void show(const GameManager::Events& events);
    look::Gesture lesson() const;
    void OnEye();
    void OnBomb();
    void spend(Name item);
    void OnShowGameover(bool success);

    engine::Camera& camera;
    int number = 1;
    std::optional<GameManager> level;
    // The last answer of hasStrayed(), kept so that the warning is shouted once per change and the
    // readings can show it.
    bool strayed = false;
    engine::Ref<CameraManager> cameras;
    engine::Ref<Wall> wall;
    engine::Ref<Temple> temple;
    engine::Ref<look::Button> hints, bombs;
};

}  // namespace Tovani::Game::Brain::SM
