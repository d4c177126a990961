#pragma once
#include "games/eliminate/zaz/main.h"

namespace Tovani::Game::Eliminate::ZAZ {

/// A level from its banner to its bonus, and the sign with its goal.
class LevelControl : public engine::Behaviour {
public:
    explicit LevelControl(Main& main) : main(main) {}

    void enter(int level);
    void StartGame(int level);
    void LevelFinished();
    void showAction();  ///< praises a goal that is reached, once a level

    void draw(engine::Painter& p) override;

private:
    Main& main;
    int praised = 0;  // the level

    int goalScore() const { return main.shell.user().number("goalScore"); }
    engine::Object& openCard(float y, std::string above, std::string below);
    engine::Object& Good(std::string praise);  // pops up, shakes, and is gone after 1.7 s
    engine::Routine WaitPlayLevelInfo();
    engine::Routine finish(std::vector<Index> left);
    engine::Routine WaitBlink(std::vector<Index> left);
    engine::Routine WaitCheckReward(std::vector<Index> left, engine::Ref<engine::Label> reward);
    void PlayGameover();
};

}  // namespace Tovani::Game::Eliminate::ZAZ
