#pragma once
#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "engine/scene/object.h"

namespace engine {

/// A scene by game and name; several games have a "Main". The platform's scenes have an empty game.
struct SceneInfo {
    std::string game, name;
    std::function<void()> build;  ///< makes the objects with stage().create(…)
    bool entry = false;           ///< the game's first scene: also answers to the game's id
    std::string assets;           ///< code of the game whose assets come first; empty: only the shared
};

/// A load under way. Progress stops at 0.9 while activation is held back.
class SceneLoad {
public:
    float progress() const;
    bool done() const;
    void holdActivation(bool hold);
    struct State;
    std::shared_ptr<State> state;
    explicit operator bool() const { return state != nullptr; }
};

namespace scenes {
void add(SceneInfo scene);
const std::deque<SceneInfo>& all();
/// Looks in the game `from` first, then among the platform's, then for a game's id, then in every game.
/// "game/scene" names one game's scene from anywhere.
const SceneInfo* find(std::string_view name, std::string_view from);
const SceneInfo* find(std::string_view name);  ///< from the running game
bool load(std::string_view name);              ///< at the end of this frame; false and one message when unknown
SceneLoad loadAsync(std::string_view name);    ///< none when unknown
void reload();
const SceneInfo& current();
const SceneInfo& cameFrom();  ///< the scene from which the running game was entered, or left
}  // namespace scenes

}  // namespace engine
