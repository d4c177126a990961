#pragma once
#include "games/defence/stair/game_manager.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Defence::MG {

/// The finger, the picture and the stores round the levels of a run.
class UIManager : public GameScene {
public:
    GameManager level{engine::dice(), 0, {}};
    engine::Picture skin;

    void startRun() override;
    void onResult() override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    Event kill{};
    float killSide = 1;
    int CurrentLevel = 1;
    float cameraLift = 0;
    engine::Ref<look::Panel> store;  // while it is open, the camera looks up the stairs
    look::Stamp killed, fired, struck, blackOut;

    void buildLevel();
    void equip();
    void OnGnuStore();
    void OnSkinsStore();
    void show(const Event& event);
    void ChangeLevel();
    void drawAim(engine::Painter& p) const;
    void drawHero(engine::Painter& p) const;
    void drawEnemies(engine::Painter& p) const;
    void drawLevelSlider(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Defence::MG
