/*
 * Joins the rules to what is seen: Field owns the GameManager, passes touches and time to it, and
 * moves the pillars, the branch and the koala by the events that come back.
 */
#pragma once
#include <optional>

#include "games/agile/stick/branch.h"
#include "games/agile/stick/canyon.h"
#include "games/agile/stick/koala.h"
#include "games/agile/stick/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Agile::SH {

/// A koala crosses a canyon over the branches that the player lets grow and fall.
class Field : public GameScene {
public:
    void startRun() override;
    void onPause(bool paused) override;
    const GameManager& bridge() const { return *game; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;

private:
    // Empty until awake() fills it with the scene's dice, so bridge() can't be used earlier.
    std::optional<GameManager> game;
    Daytime daytime = Daytime::Morning;
    engine::Ref<engine::Object> pillars, branches, walker;
    // The pillars of currentStand, nextStand and pendingStand; crossed() hands them on in step
    // with the rules.
    engine::Ref<engine::Object> here, target, beyond;
    engine::Ref<Koala> koala;
    engine::Ref<Branch> branch;
    engine::Ref<look::Bursts> bursts;
    // In screen units, growing with each crossing; draw() passes them to the canyon.
    float frontMoved = 0, behindMoved = 0;

    engine::Object& raise(const Stand& pillar);
    void down();
    void crossed();
    void missed();
    void fallen();
    void drawInvitation(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::SH
