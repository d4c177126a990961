/*
 * Declares the scene in which RF is played; it holds the parts that awake makes and routes
 * touches, pauses and field events between them.
 */
#pragma once
#include "games/brain/rf/field.h"
#include "games/brain/rf/menu_manager.h"

namespace Tovani::Game::Brain::RF {

/// The play scene: the finger, the hints, and what follows a pass.
class UIManager : public GameScene {
public:
    void startRun() override;
    // Drops the finger whichever way the flag goes, so a drag begun before a pause can't go on
    // after it.
    void onPause(bool) override { field->cursor.finger.reset(); }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

private:
    void LevelLoad(int index);
    void react(const Event& event);
    void OnHint();
    void OnShowGameover();
    void OnNext(int index);

    // Null until awake has run; update and the touch handlers use them without a check.
    Field* field = nullptr;
    MenuManager* menu = nullptr;
    look::Friend* dolphin = nullptr;
    look::Button* hints = nullptr;
};

}  // namespace Tovani::Game::Brain::RF
