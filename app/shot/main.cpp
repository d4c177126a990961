#include <iostream>

#include "app/bench/bench.h"
#include "app/shot/play.h"
#include "engine/scene/scenes.h"
#include "platform/catalogue/catalogue.h"

namespace {

int benchNamed(std::span<const std::string> words) {
    if (words.empty()) return app::bench();
    if (words[0] != "games") return std::cerr << "bench: either nothing or: games [GAME…]\n", 2;
    std::vector<const Tovani::Game::GameSpec*> games;
    for (const std::string& name : words.subspan(1)) {
        const engine::SceneInfo* scene = app::findScene(name);
        games.push_back(scene ? Tovani::Game::findByDappid(scene->game) : nullptr);
        if (!games.back()) return std::cerr << "bench: there is no game " << name << "\n", 2;
    }
    if (games.empty())
        for (const auto& game : Tovani::Game::catalogue())
            if (engine::scenes::find(game.dappid)) games.push_back(&game);
    return app::benchGames(games);
}

}  // namespace

int main(int count, char** values) {
    std::vector<std::string> words(values + 1, values + count);
    if (!words.empty() && words[0] == "bench") return benchNamed(std::span(words).subspan(1));
    auto script = app::Script::read(words);
    if (!script) return 2;
    if (script->help) return std::cout << app::scriptHelp, 0;
    if (!script->list) return app::play(*script);
    for (auto& s : engine::scenes::all())
        std::cout << s.name << (s.game.empty() ? "" : "  (" + s.game + (s.entry ? ", entry)" : ")")) << '\n';
    return 0;
}
