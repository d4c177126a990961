/*
 * Declares the scene that joins the tower's rules, the challenge ladder and the camera's motion to
 * the screen. The rules know nothing of drawing, so the scene itself keeps what is for show: the
 * pieces falling away, the time stamps of the animations and the streak of perfect drops.
 */
#pragma once
#include <map>

#include "games/agile/tower/levels.h"
#include "games/agile/tower/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::TT {

/// The ladder as a record has it.
inline LevelManager levelsOf(const GameUser& user) {
    // The constructor clamps both numbers, so a record out of range still yields a valid
    // challenge.
    return LevelManager(user.number("CurrentLevelIndex"), user.number("CurrentChallengeIndex"));
}

class Play : public GameScene {
public:
    const GameManager& manager() const { return game; }

    void awake() override;
    void startRun() override;
    void onRunLeft(Leaving why) override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    GameManager game;
    LevelManager levelManager;
    CameraManager cameraManager;
    engine::Ref<engine::Camera> camera;
    engine::Ref<look::Friend> chef;
    engine::Ref<engine::Object> card;
    std::vector<std::pair<Block, look::Stamp>> brokenBlocks;
    std::map<int, look::Stamp> perfects;  // by floor
    look::Stamp ready, placed;
    // Until the first tap the block already slides, but the challenge hasn't started and its card
    // stays up.
    bool isFirstTap = true;
    int streak = 0, highestPoint = 0;

    void onTapAction();
    void onPerfectScoreAction();
    void onGameOverAction();
    void loadLevels();
    LevelManager saveLevels(LevelManager levels);
    void announce(int rungBefore, const LevelManager& levels);
    std::string challengeText() const;
    void drawHighestPointer(engine::Painter& p, engine::Rect seen) const;
};

}  // namespace Tovani::Game::Agile::TT
