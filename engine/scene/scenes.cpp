/*
 * Keeps the list of scenes and carries out the change from one to another. load() and reload()
 * only note the wanted scene, and loadAsync() notes a load that switchScene() moves on bit by bit.
 * runFrame() calls switchScene() at its two ends, outside its walks over behaviours, because
 * enter() destroys the old scene's objects and frees them before it builds the new ones.
 */
#include "engine/scene/scenes.h"

#include <strings.h>

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/scene/scene_switch.h"
#include "engine/scene/stage_impl.h"

namespace engine {

struct SceneLoad::State {
    const SceneInfo* scene = nullptr;
    float progress = 0;
    bool held = false, done = false;
};

namespace {

bool same(std::string_view a, std::string_view b) {
    return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

// push_back() on a deque leaves its elements in place, so pointers in running, from, asked and a
// pending load outlast later calls of add().
std::deque<SceneInfo>& list() {  // the running scene is known by its place
    static std::deque<SceneInfo> l;
    return l;
}
const SceneInfo nowhere;
const SceneInfo* running = &nowhere;
const SceneInfo* from = &nowhere;
const SceneInfo* asked = nullptr;
std::shared_ptr<SceneLoad::State> loading;

// The builders are quick; a load still takes a few frames, so that its bar can be seen to move.
constexpr float progressPerFrame = 0.15f;

void enter(const SceneInfo& scene) {
    auto& s = *stage().impl;
    for (auto r : stage().roots())
        if (!r->kept()) r->destroy();
    s.tweens.dropHostless();
    s.sweep();
    for (auto part : stage().systems()) part->sceneLeft();
    Time::scale = 1;
    Time::sinceSceneLoad = 0;
    // Must come before running changes. Going from a menu into a game's first scene and then its
    // second leaves this on the menu.
    if (!same(scene.game, running->game)) from = running;
    // Scenes of one game keep the step and frame rate it has set; a platform scene, with its empty
    // game, gets the defaults even after another one.
    if (scene.game.empty() || !same(scene.game, running->game)) {
        Time::step = 0.02f;
        Time::frameRate = 60;
        for (auto part : stage().systems()) part->resetDefaults();
    }
    s.owedSteps = 0;
    s.prepared = false;
    running = &scene;
    useAssetsOf(scene.assets);
    // Behaviours made by build() wake when this scope ends, after the last object is made.
    BuildScope scope;
    scene.build();
}

}  // namespace

void switchScene() {
    if (loading && !loading->done) {
        loading->progress = std::min(loading->progress + progressPerFrame, 0.9f);
        if (loading->progress >= 0.9f && !loading->held) asked = loading->scene;
    }
    if (!asked) return;
    auto scene = std::exchange(asked, nullptr);
    // Any switch ends the pending load, even one that load() or reload() asked for before its
    // progress reached 0.9.
    if (auto load = std::exchange(loading, nullptr)) load->progress = 1, load->done = true;
    enter(*scene);
}

float SceneLoad::progress() const { return state ? state->progress : 0; }
bool SceneLoad::done() const { return state && state->done; }
void SceneLoad::holdActivation(bool hold) {
    if (state) state->held = hold;
}

namespace scenes {

void add(SceneInfo scene) { list().push_back(std::move(scene)); }
const std::deque<SceneInfo>& all() { return list(); }
const SceneInfo& current() { return *running; }
const SceneInfo& cameFrom() { return *from; }

const SceneInfo* find(std::string_view name) { return find(name, running->game); }

const SceneInfo* find(std::string_view name, std::string_view from) {
    auto first = [&](auto fits) -> const SceneInfo* {
        auto it = std::find_if(list().begin(), list().end(), fits);
        return it == list().end() ? nullptr : &*it;
    };
    // A name with a slash is decided here: without a match the result is null, and the wider
    // searches below are not tried.
    if (auto slash = name.find('/'); slash != name.npos)
        return first(
            [&](auto& s) { return same(s.game, name.substr(0, slash)) && same(s.name, name.substr(slash + 1)); });
    if (!from.empty())
        if (auto s = first([&](auto& s) { return same(s.game, from) && same(s.name, name); })) return s;
    if (auto s = first([&](auto& s) { return s.game.empty() && same(s.name, name); })) return s;
    if (auto s = first([&](auto& s) { return s.entry && same(s.game, name); })) return s;
    return first([&](auto& s) { return same(s.name, name); });
}

bool load(std::string_view name) {
    auto scene = find(name);
    if (!scene) logError("no scene is named \"", name, "\"");
    else asked = scene;
    return scene;
}
SceneLoad loadAsync(std::string_view name) {
    auto scene = find(name);
    if (!scene) {
        logError("no scene is named \"", name, "\"");
        return {};
    }
    loading = std::make_shared<SceneLoad::State>();
    loading->scene = scene;
    return {loading};
}
void reload() { asked = running; }

}  // namespace scenes

}  // namespace engine
