/*
 * Declares the scene that owns the pinball Rules and everything shown around them. The rules
 * decide the game; the other fields hold what lasts from frame to frame for input, effects and
 * smooth changes.
 */
#pragma once
#include <map>

#include "games/casual/pinball/reef.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Casual::Pinball {

class GameManager : public GameScene {
public:
    const Rules& run() const { return rules; }

    void awake() override;
    void startRun() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    Rules rules{engine::dice().next()};
    // The colours now on screen, which drift towards those of rules.theme.
    Theme theme = gameColors[Rules::firstTheme];
    // Finger counts of the last update, left and right, to notice a fresh press.
    std::array<int, 2> touches{};
    std::array<look::Stamp, 3> hitAnim;
    look::Stamp shouted;
    // 0 to 1, growing once the rules switch a bouncer on.
    std::array<float, 3> bouncerSizes{};
    std::map<int, look::Trail> trails;  // by ball
    engine::Vec2 origin;
    engine::Ref<engine::Object> table;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<look::Friend> lobster;

    void readFingers();
    void show(const Event& event);
    void keepRecord();
    void GameOver(std::string reason);
};

}  // namespace Tovani::Game::Casual::Pinball
