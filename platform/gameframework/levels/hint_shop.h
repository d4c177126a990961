#pragma once
#include "platform/gameframework/record/game_record.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

/// Sells hints for lucky gems, into the record field that the catalogue names.
class HintShop {
public:
    struct Pack {
        int price, hints;
    };
    static constexpr Pack packs[] = {{30, 20}, {60, 45}, {90, 100}};

    /// `onBought` once the hints are in the record.
    static look::Panel& open(engine::Object& canvas, const look::Palette& palette, const GameSpec& game,
                             std::function<void()> onBought);
    static void buy(const GameSpec& game, const Pack& pack, std::function<void()> onBought);
};

}  // namespace Tovani::Game
