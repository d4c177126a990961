#pragma once
#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

/// Levels whose whole answer a hint has paid for. It stays until the level is passed, also after the app's end.
struct PaidAnswers {
    Name dappid;

    bool has(int level) const { return engine::settings().has(key(level)); }
    void keep(int level) const {
        engine::settings().setInt(key(level), 1);
        engine::settings().save();
    }
    void drop(int level) const { engine::settings().remove(key(level)); }

private:
    std::string key(int level) const { return engine::concat(dappid, "_levelAnswer_", level); }
};

}  // namespace Tovani::Game
