#include <iostream>

#include "app/bench/bench.h"
#include "app/shot/play.h"
#include "engine/scene/scenes.h"
#include "platform/catalogue/catalogue.h"

namespace {

int benchNamed(std::span<const std::string> words) {
    if (words.empty()) return app::bench();
    const bool monkeys = words[0] == "monkeys", targets = words[0] == "targets";
    const bool plain = words[0] == "games" || words[0] == "taps" || words[0] == "sounds";
    if (!plain && !monkeys && !targets)
        return std::cerr
                   << "bench: either nothing, or: games|taps|sounds [GAME…], or: monkeys|targets [SEEDS] [GAME…]\n",
               2;
    const bool seedsGiven =
        (monkeys || targets) && words.size() > 1 && words[1].find_first_not_of("0123456789") == words[1].npos;
    std::vector<const Tovani::Game::GameSpec*> games;
    for (const std::string& name : words.subspan(seedsGiven ? 2 : 1)) {
        const engine::SceneInfo* scene = app::findScene(name);
        if (!scene) return std::cerr << "bench: " << app::whyNoScene(name) << "\n", 2;
        games.push_back(Tovani::Game::findByDappid(scene->game));
        if (!games.back()) return std::cerr << "bench: " << name << " is no game\n", 2;
    }
    if (games.empty())
        for (const auto& game : Tovani::Game::catalogue())
            if (engine::scenes::find(game.dappid)) games.push_back(&game);
    const int seeds = seedsGiven ? std::max(1, std::atoi(words[1].c_str())) : targets ? 9 : 1;
    if (monkeys) return app::benchMonkeys(games, seeds);
    if (targets) return app::benchTargets(games, seeds);
    if (words[0] == "taps") return app::benchTaps(games);
    return words[0] == "sounds" ? app::benchSounds(games) : app::benchGames(games);
}

}  // namespace

int main(int count, char** values) {
    std::vector<std::string> words(values + 1, values + count);
    if (!words.empty() && words[0] == "bench") return benchNamed(std::span(words).subspan(1));
    auto script = app::Script::read(words);
    if (!script) return 2;
    return app::play(*script);
}
