#pragma once
#include <optional>

#include "games/agile/zo/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/motion.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::ZO {

/// The prize wheel on its stand. The first press sets it turning; every other one is judged.
class Field : public GameScene {
public:
    void startRun() override;
    const Picker& picker() const { return *game; }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch&) override { tap(); }
    void onKey(int key, bool down) override;

private:
    std::optional<Picker> game;
    GameState state = GameState::Menu;
    engine::Ref<look::Friend> guest;
    engine::Ref<look::Bursts> bursts;
    engine::Ref<engine::Object> needle, invitation;
    uint64_t pressedIn = 0;  // frame of the last press
    look::Stamp rightAt, lostAt;
    int last = 0;  // colour of the last right tap

    void tap();
    void CorrectPick();
    void GameOver(const char* why);
    void drawWheel(engine::Painter& p) const;
    void drawNeedle(engine::Painter& p) const;
    void drawInvitation(engine::Painter& p, engine::Rect box) const;
};

}  // namespace Tovani::Game::Agile::ZO
