/*
 * Leads from a game back to the scene it was started in and reopens the list it was chosen from.
 * `over` leaves a `ListBehind` on a kept object, `go` marks it as wanted, and its `update` opens
 * the list once a scene without a game is current again.
 */
#include "platform/front/way_back.h"

#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/front/scene_loading.h"

namespace Tovani {

namespace {

/// Outlives the game that was started, and nothing else.
struct ListBehind : engine::Behaviour {
    std::function<void()> open;
    bool left = false, wanted = false;
    explicit ListBehind(std::function<void()> open) : open(std::move(open)) {}
    void update() override {
        const bool inGame = !engine::scenes::current().game.empty();
        // Waits for a game to begin, then for it to end; `left` tells the two apart.
        if (inGame || !left) return void(left = inGame);
        if (wanted) open();
        object().destroy();
    }
};

engine::Ref<ListBehind> listBehind;

}  // namespace

void WayBack::over(std::function<void()> openList) {
    if (listBehind) listBehind->object().destroy();
    listBehind = engine::stage().create("ListBehind").keep().add<ListBehind>(std::move(openList));
}

void WayBack::go() {
    const engine::SceneInfo& from = engine::scenes::cameFrom();
    if (listBehind) listBehind->wanted = true;
    // Without a scene to return to, or with a game as the last one, the shop is loaded.
    if (from.name.empty() || !from.game.empty()) Sences::LoadShopHome();
    else Sences::LoadScene(from.name);
}

}  // namespace Tovani
