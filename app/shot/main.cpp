#include <iostream>

#include "app/bench/bench.h"
#include "app/shot/play.h"
#include "engine/scene/scenes.h"

int main(int count, char** values) {
    std::vector<std::string> words(values + 1, values + count);
    if (!words.empty() && words[0] == "bench") return app::bench();
    auto script = app::Script::read(words);
    if (!script) return 2;
    if (script->help) return std::cout << app::scriptHelp, 0;
    if (!script->list) return app::play(*script);
    for (auto& s : engine::scenes::all())
        std::cout << s.name << (s.game.empty() ? "" : "  (" + s.game + (s.entry ? ", entry)" : ")")) << '\n';
    return 0;
}
