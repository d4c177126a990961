/*
 * Declares the scene that joins a GameController to finger, buttons and effects; steer feeds the
 * game, and show turns its events into what is seen and heard.
 */
#pragma once
#include "games/defence/bs/game_controller.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Defence::BS {

/// The finger, the picture and the buttons round a `GameController`.
class UIController : public GameScene {
public:
    // Its view is empty until awake measures the camera.
    GameController game{engine::dice(), {}};

    void startRun() override;
    // A finger held across a pause must not go on steering; steer has to pick one anew.
    void onPause(bool) override { finger.reset(); }
    void giveUp(Leaving) override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    struct Effect {
        Event event;
        look::Stamp began;
    };
    // Filled by show, emptied by update when their time is up.
    std::vector<Effect> effects;
    engine::Picture character;
    engine::Ref<engine::Object> gameplayUI;
    std::optional<int> finger;  // the one that steers
    // Moments that time the hop, the droop and the hiding of the hand.
    look::Stamp cheered, lost, steered;
    float lean = 0;

    void addWeaponButton(BoostUpType type);
    void steer();
    void show(const Event& event);
    void ShowGameOverUI();
    Vec2 GetCoinImgWorldPos() const;
    void drawCannon(engine::Painter& p) const;
    void drawEffect(engine::Painter& p, const Effect& effect) const;
};

}  // namespace Tovani::Game::Defence::BS
