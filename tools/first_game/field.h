/*
 * Holds one run's rules and the grid that places its nine lamps.
 */
#pragma once
#include <optional>

#include "tools/first_game/rules.h"

#include "platform/gameframework/shell.h"
#include "platform/kit/grid_layout.h"

namespace Tovani::Game::FirstGame {

/// Shows the lamps and hears the finger.
class Field : public GameScene {
public:
    void startRun() override;
    // Call it only after startRun, because rules is empty until then.
    engine::Vec3 litPlace() const { return engine::Vec3(placeOf(rules->lit())); }

    void awake() override;
    void update() override;
    void onPress(const engine::Touch& touch) override;
    void draw(engine::Painter& p) override;

private:
    static constexpr GridLayout layout{.columns = 3, .rows = 3, .cell = 320};
    std::optional<Rules> rules;  // none before the first run

    // Lamps count row by row: lamp 7 gives column 1, row 2.
    static engine::Vec2 placeOf(int lamp) { return layout.centre({lamp % 3, lamp / 3}); }
};

}  // namespace Tovani::Game::FirstGame
