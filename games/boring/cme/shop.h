#pragma once
#include "platform/kit/wardrobe/wardrobe.h"

namespace Tovani::Game::Boring::CME {

/// The ball's skins, paid with the record's `money`.
struct Shop {
    static void start();  ///< stores the first skin as owned and selected, once on a device
    static Wardrobe wardrobe(const GameSpec& game);
};

}  // namespace Tovani::Game::Boring::CME
