/*
 * Changes scenes, either at once or behind a veil that shows the destination and a bar.
 * `AsyncLoadGame::Show` gets the scene's one veil and leaves the name in `wanted`; `start` takes
 * it from there and runs `load`, which builds the picture and then asks for the scene. From then
 * on `update` copies the load's progress to the bar. If the load can't begin, the player gets a
 * message and the veil goes.
 */
#include "platform/front/scene_loading.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/loading_bar.h"
#include "platform/front/popup.h"
#include "platform/front/toast.h"
#include "platform/look/backdrop.h"
#include "platform/look/motion.h"

namespace Tovani {

namespace {

using engine::Object;

/// Where the player is going, as the veil shows it.
struct Destination {
    std::string title;
    const look::Palette& palette;
    std::string picture;
    std::string friendIcon = {};  ///< in the fruit's middle
};

// A game's scene is looked up before the fixed names; a name that matches nothing gets the farm's
// picture.
Destination destination(std::string_view scene) {
    using P = Game::Palette;
    if (const Game::GameSpec* game = Game::findByScene(scene)) {
        return {std::string(game->title), look::palette(game->palette), engine::concat("fruit-", nameOf(game->palette)),
                std::string(game->friendIcon)};
    }
    if (scene == "Shop") return {"果园", look::palette(P::blueberry), "shopping-bags"};
    if (scene == "MainHome") return {"海边", look::palette(P::melon), "sailboat"};
    return {"农场", look::palette(P::apple), "deciduous-tree"};
}

class SceneVeil : public engine::Blocker {
public:
    std::string wanted;  ///< until the load has started

    void start() override {
        // A game left while paused may have stopped time; the veil's fade and the next scene need
        // it running.
        engine::Time::scale = 1;
        run(load(std::exchange(wanted, {})));
    }
    void update() override {
        if (bar && operation) bar->value = operation.progress();
    }
    bool onBack() override { return true; }
    void restartBar() {
        if (bar) bar->value = 0;
    }

private:
    engine::Routine load(std::string scene) {
        show(destination(scene));
        co_await engine::endOfFrame();
        operation = engine::scenes::loadAsync(scene);
        if (operation) co_return;
        // The message has a screen of its own, so it outlasts the veil, which has to go or it
        // would keep covering the scene.
        Show::View("这里暂时进不去，请稍后再试");
        object().destroy();
    }

    void show(const Destination& to) {
        Object& o = object();
        o.setAlpha(0);
        o.fadeTo(1, 0.06f);
        o.child("World").stretched().add<look::Backdrop>(to.palette);
        Object& hero = o.child("Hero").sized(360, 360).at(0, 180).with<engine::Image>(engine::Picture(to.picture));
        if (!to.friendIcon.empty())
            hero.child("Friend").sized(172, 172).at(0, -34).add<engine::Image>(engine::Picture(to.friendIcon));
        look::pop(hero);
        o.child("Title").sized(900, 130).at(0, -110).add<engine::Label>(
            to.title, look::round(look::panelTitleSize, to.palette.text()));
        bar = &o.child("Bar").sized(620, 48).at(0, -240).add<LoadingBar>(to.palette);
    }

    engine::Ref<LoadingBar> bar;
    engine::SceneLoad operation;
};

}  // namespace

bool Sences::LoadScene(std::string_view name) { return !name.empty() && engine::scenes::load(name); }

void AsyncLoadGame::Show(std::string_view scene) {
    if (scene.empty()) return;
    SceneVeil* veil = popup<SceneVeil>(Layer::launch, "SceneVeil");
    if (!veil) return;
    // A veil that has begun keeps its first destination and drops the new name; before that, the
    // latest name wins.
    if (veil->begun()) veil->restartBar();
    else veil->wanted = scene;
}

bool AsyncLoadGame::isShown() { return engine::stage().find<SceneVeil>(); }

}  // namespace Tovani
