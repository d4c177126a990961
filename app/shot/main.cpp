/*
 * Sorts the command line into two jobs. With `bench` as the first word, the rest chooses a bench,
 * its numbers and its games; otherwise the words are read as a script, which is played. Words that
 * can't be understood end in code 2 before a bench or a script is started.
 */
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
        return std::cerr << "bench: either nothing, or: games|taps|sounds [GAME…], or: monkeys [SEEDS] [GAME…], "
                            "or: targets [SEEDS [FIRST]] [GAME…]\n",
               2;
    const std::string kind = words[0];
    words = words.subspan(1);
    // Takes the next word away only if it is all digits, and then gives at least 1. So `targets 5
    // 3 NAME` has 5 seeds and begins at 3, while `targets NAME` keeps 9 and 1.
    const auto number = [&words](int otherwise) {
        if (words.empty() || words[0].find_first_not_of("0123456789") != words[0].npos) return otherwise;
        const int given = std::atoi(words[0].c_str());
        words = words.subspan(1);
        return std::max(1, given);
    };
    // The order matters: `seeds` must take its word before `first` looks for one.
    const int seeds = plain ? 0 : number(targets ? 9 : 1), first = targets ? number(1) : 1;
    std::vector<const Tovani::Game::GameSpec*> games;
    for (const std::string& name : words) {
        const engine::SceneInfo* scene = app::findScene(name);
        if (!scene) return std::cerr << "bench: " << app::whyNoScene(name) << "\n", 2;
        games.push_back(Tovani::Game::findByDappid(scene->game));
        if (!games.back()) return std::cerr << "bench: " << name << " is no game\n", 2;
    }
    // Without names, it takes the games of the catalogue for which a scene is found.
    if (games.empty())
        for (const auto& game : Tovani::Game::catalogue())
            if (engine::scenes::find(game.dappid)) games.push_back(&game);
    if (monkeys) return app::benchMonkeys(games, seeds);
    if (targets) return app::benchTargets(games, seeds, first);
    if (kind == "taps") return app::benchTaps(games);
    return kind == "sounds" ? app::benchSounds(games) : app::benchGames(games);
}

}  // namespace

int main(int count, char** values) {
    std::vector<std::string> words(values + 1, values + count);
    if (!words.empty() && words[0] == "bench") return benchNamed(std::span(words).subspan(1));
    auto script = app::Script::read(words);
    if (!script) return 2;
    return app::play(*script);
}
