#pragma once
#include "games/brain/rtb/block.h"

namespace Tovani::Game::Brain::RTB {

constexpr Name MENU = "DudaDidUriviSelectLevel", MAIN = "DudaDidUriviMain";

/// The play scene: one level, the mouse that waits in its hole, the hint, and what follows a pass or a fall.
class GameController : public GameScene {
public:
    GameController();
    const Level& level() const { return board; }

    void startRun() override;
    void update() override;
    void onKey(int key, bool down) override;
    void onResult() override { spaceGoesOn = passed; }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

private:
    void layOut(const Level& level);
    void frameBoard();
    void addControls();
    void HintBtnPressed();
    void showHints();
    void landed(Fate fate);
    void OnNext();

    engine::Camera& camera;
    Level board;
    int number = 1;
    engine::Ref<Floor> floor;
    engine::Ref<Player> player;
    engine::Ref<look::Friend> mouse;
    engine::Ref<look::Button> hintButton;
    std::vector<Roll> way;  // from where the block rests to the hole
    bool hinted = false, passed = false, spaceGoesOn = false;
};

}  // namespace Tovani::Game::Brain::RTB
