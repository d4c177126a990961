/*
 * Builds the map scene, which is registered under the name Map during static initialisation. Its
 * MapController lays out sea, islands and buttons in awake, checks the user in start and paints
 * the water behind it all in draw. The water's colour is a member, so a new one from the debug
 * button appears at the next drawing.
 */
#include "engine/scene/scenes.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/hub/map/button_island.h"
#include "platform/hub/map/island_list.h"
#include "platform/hub/map/island_places.h"
#include "platform/hub/map/lobby.h"
#include "platform/hub/map/map_gestures.h"
#include "platform/hub/map/map_picks.h"
#include "platform/hub/map/waters.h"
#include "platform/kit/debug_mode.h"
#include "platform/look/hud.h"

namespace Tovani::Game {
namespace {

/// To where games are started from: the hub during a challenge, else the tree.
void UIButtonBaseHome() {
    // There may be no challenge at all, so the pointer is tested before its playing flag.
    const ChallengeUser* challenge = ChallengeUser::Data();
    Sences::LoadScene(challenge && challenge->playing ? "Shop" : "FarmTree");
}

class MapController : public engine::Behaviour {
public:
    void awake() override {
        engine::Object& canvas = object();
        // Buttons are placed from the top edge downwards. On a canvas of 1920 with a small inset,
        // bottom is 1920 - 48 - 124 = 1748.
        const float top = look::Hud::topInset() + 80,
                    bottom = canvas.size().y - std::max(48.0f, engine::stage().bottomInset + 16) - 124;

        constexpr float scale = 0.74f, gap = 16;
        const auto lowest = std::ranges::min_element(islandPlaces, {}, [](const IslandPlace& i) { return i.at.y; });
        // The map counts y upwards from the middle, so the button's position is converted and half
        // its height added to get its upper edge. The 180 is half the height of an island's
        // object: at a height of 1920 the lowest sign reaches -660 - 180 = -840, which the scale
        // turns into about -622.
        const float lowestSign = onScreen(lowest->at).y - 180,
                    buttons = canvas.size().y / 2 - bottom + look::heightOf(look::Size::Large) / 2;
        engine::Object& sea = canvas.child("Sea").stretched();
        // Raises the map as far as needed to keep that sign 16 above the large button, but by at
        // least 10.
        engine::Object& map = sea.child("Map")
                                  .at(0, std::max(10.0f, buttons + gap - scale * lowestSign))
                                  .scaled(scale)
                                  .with<look::Drawing>(drawWaters);
        // MapDragMe remembers the map's position as its home when it is made, so the map has to be
        // placed before this.
        sea.add<MapDragMe>(map);
        // The children carry the keys of their places as names. MapDragMe takes every child of the
        // map for an island when it looks whether one is in sight, so nothing else should be added
        // there.
        for (int i = 0; i < std::ssize(islandPlaces); ++i)
            addButtonIsland(
                map.child(islandPlaces[i].key).sized(380, 360).at(islandPlaces[i].at.x, onScreen(islandPlaces[i].at).y),
                i);

        look::iconButton(canvas, {104, top}, "ui/left", Sences::LoadShopHome);
        look::label(canvas, {540, top - 4}, "游戏群岛", look::shout(look::palette(Palette::blueberry), 84));
        look::iconButton(canvas, {976, top}, "ui/tree", UIButtonBaseHome, 112, "果树",
                         look::palette(Palette::blueberry).deep);
        look::button(canvas, {540, bottom}, 600,
                     {.kind = look::Kind::Go, .size = look::Size::Large, .text = "全部岛屿", .icon = "ui/list"},
                     MapIslandController::Show);
        look::iconButton(canvas, {112, bottom}, "ui/hammer", AsyncLoadExplore::Show, 128, "挖矿", look::white);
        look::iconButton(canvas, {968, bottom}, "ui/game", LobbyControl::Show, 128, "大厅", look::white);
        // What follows is for developers only; anything that players need belongs above this line.
        if (!debugMode()) return;
        canvas.add<MapPicks>();
        look::iconButton(canvas, {104, top + 140}, "ui/refresh", [this] { water = MapDragMe::RandomColor(); });
    }

    void start() override {
        // Without a user code the map does not stay open: a toast tells of it and the shop's home
        // is loaded.
        if (!BaseUser::GetUCode().empty()) return engine::sounds().playMusic("calm");
        toast("用户数据错误！");
        Sences::LoadShopHome();
    }

    void draw(engine::Painter& p) override {
        const look::Palette& sea = look::palette(Palette::blueberry);
        const engine::Rect all = object().rect().grown(4);
        p.rect(all,
               engine::Paint::vertical(all, engine::mix(sea.field, water, 0.2f), engine::mix(sea.field, water, 0.62f)));
        p.glow({all.right() - 120, all.top() - 160}, {760, 760}, sea.sky.alpha(0.55f));
    }

    bool onBack() override { return Sences::LoadScene("Shop"); }

private:
    engine::Color water = look::palette(Palette::blueberry).main;
};

const bool mapAdded = (engine::scenes::add({"", "Map", [] { engine::Canvas::onto().add<MapController>(); }}), true);

}  // namespace
}  // namespace Tovani::Game
