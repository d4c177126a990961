#pragma once
#include <array>

#include "platform/gameframework/shell.h"

namespace Tovani::Game::Crackpot::BT {

/// Which boss is tossed. The choice is kept in the settings.
struct BossController {
    struct Look {
        const char *picture, *name;
        engine::Vec2 head;  ///< where his hat sits, in heights of the picture
    };
    static constexpr std::array<Look, 4> bosss{{{"rooster", "公鸡老板", {-0.24f, 0.4f}},
                                                {"pig", "猪老板", {-0.2f, 0.2f}},
                                                {"turkey", "火鸡老板", {-0.33f, 0.31f}},
                                                {"hippopotamus", "河马老板", {-0.22f, 0.22f}}}};

    static int Boss();
    static int OnSelect();  ///< above 0 once a choice was made
    static void OnSelectBoss(int index);
    static const Look& chosen() { return bosss[static_cast<size_t>(Boss())]; }

    /// The panel of all bosses; `picked` hears of a choice.
    static void OnBoss(Shell& shell, std::function<void()> picked);
};

/// With his hat, round (0, 0).
void drawBoss(engine::Painter& p, const BossController::Look& boss, float height, float hatLift = 0);

}  // namespace Tovani::Game::Crackpot::BT
