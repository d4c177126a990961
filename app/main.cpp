#include <iostream>

#include "app/bench/bench.h"
#include "app/run.h"
#include "app/shot/play.h"
#include "engine/engine.h"
#include "engine/scene/scenes.h"

namespace {

int shot(const std::vector<std::string>& words) {
    auto script = app::Script::read(words);
    if (!script) return 2;
    if (script->help) return std::cout << app::scriptHelp, 0;
    if (script->list) {
        for (auto& s : engine::scenes::all())
            std::cout << s.name << (s.game.empty() ? "" : "  (" + s.game + (s.entry ? ", entry)" : ")")) << '\n';
        return 0;
    }
    engine::startEngine();
    return app::play(*script);
}

}  // namespace

int main(int count, char** values) {
    std::vector<std::string> words(values + 1, values + count);
    std::string mode = words.empty() ? "" : words[0];
    if (mode == "shot") return shot({words.begin() + 1, words.end()});
    if (mode == "bench") return app::bench();
    return app::run(mode);
}
