#pragma once
#include "games/brain/cn/table.h"
#include "platform/gameframework/shell.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::CN {

/// The play scene: one level against the clock, with the locomotive riding the countdown.
class Play : public GameScene {
public:
    void startRun() override;
    void onPause(bool) override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void draw(Painter& p) override;
    bool onBack() override;

private:
    void addControls(float y);
    look::Gesture lesson() const;
    void ShowTuto();
    void ChangeSound();
    void Back();
    void GameWin();
    void GameOver();

    Table* table = nullptr;
    look::Friend* train = nullptr;
    engine::Label* numberNextText = nullptr;
    look::IconButton* soundButton = nullptr;
    engine::Ref<look::Panel> tutorial;
    std::vector<Vec2> shownWay;  // to a new player
    Rect bar;
    bool leaving = false;
};

}  // namespace Tovani::Game::Brain::CN
