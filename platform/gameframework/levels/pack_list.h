#pragma once
#include "platform/look/panel.h"

/// A game's worlds, packs or difficulties, with how far the player has come in each:
///
///     addPackRows(panel, 4, [](int world) -> LevelPack {
///         return {.title = names[world], .passed = passedIn(world), .total = 60, .open = isOpen(world),
///                 .choose = [world] { showLevels(world); }};
///     });
///
/// In a side scene `addPackPage(shell.canvas(), shell.palette, packs)` takes a list of them.
namespace Tovani::Game {

struct LevelPack {
    std::string title;
    int passed = 0, total = 0;
    bool open = true;
    std::function<void()> choose;
    std::string lockedText = "通过前面的关卡后解锁";  ///< what would open it
    int stars = -1;                                   ///< collected in it; below 0: the game gives none
    /// Its emblem, within 100 of (0, 0); without one it shows its number.
    std::function<void(engine::Painter&)> picture = {};
};

/// Slim rows, for up to five on a start panel. They are read every frame, since the server's answers change them.
void addPackRows(look::Panel& panel, int count, std::function<LevelPack(int)> packOf);

/// Large cards below a side scene's header; they scroll when they are many.
engine::Object& addPackPage(engine::Object& canvas, const look::Palette& palette, std::vector<LevelPack> packs);

}  // namespace Tovani::Game
