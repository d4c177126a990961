/*
 * Registers a game's scenes from its row in the catalogue and gathers what the game says of them.
 * The constructor makes a shared Description with an entry for each scene, which the chained calls
 * then fill in. A builder reads its entry only when its scene is loaded, so the calls have to come
 * before that; a scene still unknown then fails.
 */
#include "platform/gameframework/game_play.h"

#include <deque>

#include "engine/core/ensure.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using engine::ensure;

static const GameSpec& rowOf(Name code) {
    const auto row = std::ranges::find(catalogue(), code, &GameSpec::code);
    ensure(row != catalogue().end(), "the catalogue has no game with the code \"", code, "\"");
    return *row;
}

GamePlay::GamePlay(Name code, std::string music, look::Backdrop::Kind backdrop)
    : GamePlay(rowOf(code), std::move(music), backdrop) {}

GamePlay::GamePlay(const GameSpec& row, std::string music, look::Backdrop::Kind backdrop) {
    // A deque leaves its elements in place as it grows, so builders and Shells can hold on to a
    // Description for good.
    static std::deque<Description> all;
    game = &all.emplace_back(Description{.spec = row, .music = std::move(music), .backdrop = backdrop});
    for (Name name : row.scenes) {
        // Keeps the index and no reference, as the vector may still move its entries while it
        // grows.
        const auto build = [game = game, name, index = game->scenes.size()] {
            const Scene& scene = game->scenes[index];
            ensure(scene.role != Scene::unknown, game->spec.code, "'s GamePlay says nothing of its scene \"", name,
                   "\"");
            engine::stage().create("Shell").add<Shell>(*game, scene).build();
        };
        const bool entry = name == row.entryScene();
        game->scenes.push_back({.role = entry && name != row.playScene() ? Scene::home : Scene::unknown});
        engine::scenes::add({std::string(row.dappid), std::string(name), build, entry, std::string(row.code)});
    }
}

GamePlay GamePlay::add(Name name, Scene scene) {
    const GameSpec& spec = game->spec;
    if (name.empty()) name = spec.playScene();
    const auto place = std::ranges::find(spec.scenes, name);
    ensure(place != spec.scenes.end(), spec.code, "'s row has no scene \"", name, "\"");
    ensure(name != spec.playScene() || scene.role == Scene::board || scene.role == Scene::world, "\"", name, "\" is ",
           spec.code, "'s play scene: it takes a board or a world");
    // Entries stand in the order of the row's scenes, so the place in one is the index in the
    // other.
    game->scenes[static_cast<size_t>(place - spec.scenes.begin())] = std::move(scene);
    return *this;
}

GamePlay GamePlay::side(Name scene, void (*build)(Shell&), Side side) {
    return add(scene, {.role = Scene::side, .build = build, .frame = std::move(side)});
}

GamePlay GamePlay::painted(PaintWorld paint) {
    game->paint = paint;
    game->backdrop = look::Backdrop::Plain;
    return *this;
}

GamePlay GamePlay::record(RecordRules rules) {
    GameRecord::of(game->spec).rules = rules;
    return *this;
}

}  // namespace Tovani::Game
