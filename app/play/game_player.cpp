/*
 * Holds the registered moves of each game and brings a game from its menus into a run.
 * stepTowardsPlay prefers the game's own menu move and otherwise lets goOn choose a button by what
 * is on the screen.
 */
#include "app/play/game_player.h"

#include <map>

#include "platform/gameframework/shell.h"
#include "platform/look/pieces.h"

namespace app {

using Tovani::Game::GameSpec;

namespace {

std::map<Tovani::Game::Name, GamePlayer::Moves>& registeredPlayers() {
    // Built on first use, because the constants that register players sit in other source files,
    // whose order of initialisation isn't fixed.
    static std::map<Tovani::Game::Name, GamePlayer::Moves> players;
    return players;
}

}  // namespace

// emplace keeps the first entry when a code is registered twice.
GamePlayer::GamePlayer(Tovani::Game::Name code, Moves moves) { registeredPlayers().emplace(code, std::move(moves)); }

const GamePlayer::Moves* GamePlayer::of(const GameSpec& game) {
    const auto found = registeredPlayers().find(game.code);
    return found == registeredPlayers().end() ? nullptr : &found->second;
}

bool inPlay() {
    const auto* shell = engine::stage().find<Tovani::Game::Shell>();
    return shell && shell->playing();
}

bool goOn(VirtualPlayer& player) {
    const auto texts = engine::visibleTexts();
    const engine::VisibleText* chosen = nullptr;
    for (const auto& text : texts)
        if (auto* button = text.object->find<look::Button>(); button && button->look.kind == look::Kind::Go)
            chosen = &text;
    // Later finds replace earlier ones: a known label beats a Go button, and "下一关" beats "再来一次"
    // when both are shown.
    for (std::string_view known : {"再来一次", "下一关"})
        if (auto found = std::ranges::find(texts, known, &engine::VisibleText::text); found != texts.end())
            chosen = &*found;
    if (chosen) player.tapAt(player.at(*chosen->object, chosen->object->rect().centre()));
    return chosen;
}

void stepTowardsPlay(VirtualPlayer& player, const GameSpec& game) {
    const GamePlayer::Moves* moves = GamePlayer::of(game);
    if (moves && moves->menu) moves->menu(player);
    else goOn(player);
    player.waitFor(inPlay, 0.5);
}

}  // namespace app
