#pragma once
#include <optional>

#include "games/agile/raverirav/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::RaverIrav {

/// The octopus in its ring of coral. Every press fires a pearl; ring and cannon turn behind the panels too.
class Field : public GameScene {
public:
    void startRun() override;
    look::Readings readings() const override;
    const GameController& controller() const { return *game; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;

private:
    std::optional<GameController> game;
    engine::Ref<look::Friend> octopus;
    engine::Ref<look::Bursts> bursts;
    engine::Color water, before;  // it changes over from one to the other
    look::Stamp begun, firedAt, escapedAt, recoloured;
    engine::Vec2 escape;
    bool struck = false;

    void recolour();
    void OnScoreUpdated(engine::Vec2 place);
    void OnGameOver(engine::Vec2 place);
    void ExecuteGameOver();
    void drawHint(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::RaverIrav
