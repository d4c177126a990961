#pragma once
#include <optional>

#include "games/agile/stick/branch.h"
#include "games/agile/stick/canyon.h"
#include "games/agile/stick/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"

namespace Tovani::Game::Agile::Stick {

/// A koala crosses a canyon over the branches that the player lets grow and fall.
class Field : public GameScene {
public:
    void startRun() override;
    const Bridge& bridge() const { return *game; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override { onRelease(touch); }

private:
    std::optional<Bridge> game;
    Daytime daytime = Daytime::Morning;
    engine::Ref<engine::Object> pillars, branches, walker;
    engine::Ref<engine::Object> here, target, beyond;
    engine::Ref<look::Friend> koala;
    engine::Ref<Branch> branch;
    engine::Ref<look::Bursts> bursts;
    int finger = 0;
    bool walking = false;
    float frontMoved = 0, behindMoved = 0;

    engine::Object& raise(const Bridge::Pillar& pillar);
    void down();
    void crossed();
    void missed();
    void fallen();
    void drawInvitation(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::Stick
