/*
 * Builds the map scene, a sea whose islands are buttons. MapController lays them out from the
 * table islandPlaces, and drawWaters paints the route and the shallows from the same table. Both
 * pass positions through onScreen, so a changed entry moves its button, its shallows and its
 * stretch of the route together. MapDragMe sits on the sea and moves the map with the buttons on
 * it. A tap leads to an entry's own destination or to the games of its island. A player without a
 * user code is sent back to the shop.
 */
#include "engine/core/concat.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/account/scene_loading.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"
#include "platform/shell/map/game_lists.h"
#include "platform/shell/map/island_picture.h"
#include "platform/shell/map/map_gestures.h"
#include "platform/shop/button_shop.h"

namespace Tovani::Game {

namespace {

using engine::Vec2;

// An entry with `go` leads elsewhere and brings its own title. One without it is an island of
// games, whose title, look and number of games are looked up by `key`.
struct IslandPlace {
    std::string_view key;
    Vec2 at;
    int keyCode = 0;              ///< on a keyboard, it stands for a tap
    const char* title = nullptr;  ///< of one that leads elsewhere
    void (*go)() = nullptr;
};
/// In the order of the route that joins them.
constexpr IslandPlace islandPlaces[] = {
    {"shop", {-430, 640}, 's', "购物岛", [] { ButtonShop::OnButtonClick(); }},
    {"Explore", {40, 720}, '1'},
    {"Message", {470, 600}, 'm', "信息岛", AsyncLoadMessage::Show},
    {"Agile", {260, 230}, '2'},
    {"Eliminate", {-240, 270}, '3'},
    {"Brain", {-480, -150}, '4'},
    {"Farm", {0, -170}, 'f', "我的果树", AsyncLoadMap::Show},
    {"Defence", {480, -210}, '5'},
    {"Racing", {430, -660}, '6'},
    {"Boring", {-20, -640}, '7'},
    {"Crackpot", {-470, -620}, '8'},
};

/// On a tall screen the islands move apart.
Vec2 onScreen(Vec2 at) { return {at.x, at.y * std::clamp(engine::stage().screen().y / 1920, 1.0f, 1.3f)}; }

/// To where games are started from: the hub during a challenge, else the tree.
void UIButtonBaseHome() { Sences::LoadScene(ChallengeUser::Data() ? "Shop" : "FarmTree"); }

// One island of the map, with its sign. Title and number of games are read once, when the button
// is made, so a later change of the lobby's data doesn't show until the scene is built again.
class ButtonIsland : public engine::Button, public engine::ShowsText {
public:
    explicit ButtonIsland(int index)
        : place(islandPlaces[index]),
          index(index),
          title(place.title ? place.title : Lobby::GetMapTitle(place.key)),
          games(Lobby::LobbyData::gamesOn(place.key)) {
        onTapped = [this] { OnButtonClick(); };
    }

    void onKey(int key, bool down) override {
        // A key must not start a second destination while a list or another panel is open over the
        // map.
        if (down && key == place.keyCode && !engine::stage().find<ListPanel>() && !engine::stage().find<look::Panel>())
            OnButtonClick();
    }

    void draw(engine::Painter& p) override {
        // Fully pressed, at a depth of 1, the island shrinks to 95 percent.
        const float squeeze = 1 - 0.05f * depth();
        p.push({}, 0, {squeeze, squeeze});
        drawIsland(p, islandLook(place.key));
        p.pop();
        const auto style = look::round(look::rowTitleSize);
        // The sign grows with its title: 200 wide words and a badge give 200 + 76 + 64 = 340. The
        // title then moves left by half the badge, 38, to leave the right end to the number.
        const float words = engine::measureText(title, style).x, badge = games > 0 ? 76 : 0;
        const engine::Rect sign = engine::Rect::centred({0, -124}, {words + badge + 64, 88});
        look::pressable(p, sign, 36, look::white, look::white, look::sand, 8, depth());
        // Title and badge sink with the face of the sign as it is pressed.
        const float y = sign.centre().y - 6 * depth();
        p.text(title, {-badge / 2, y}, style);
        if (games == 0) return;
        const look::Palette& colours = look::palette(islandLook(place.key).palette);
        p.circle({sign.right() - 52, y}, 34, colours.sky);
        p.text(engine::concat(games), {sign.right() - 52, y}, look::round(look::bodySize, colours.deep));
    }
    std::string shownText() const override { return title; }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    void OnButtonClick() {
        engine::sounds().play("tap");
        if (place.go) return place.go();
        // Islands of the catalogue go through OnClickItem, which gets the whole record. For a key
        // that the catalogue doesn't have, the plain list of games opens instead.
        for (const auto& island : Lobby::MapIslandData::GetIslands())
            if (std::string(island.englishName) == place.key) return MapIslandController::OnClickItem(island);
        IslandController::Show(place.key);
    }

    const IslandPlace& place;
    int index;
    std::string title;
    int games;
};

// Paints from back to front: waves, the dotted route, the shallows under the islands, then the
// things afloat. The buttons are children of the map and not drawn here.
void drawWaters(engine::Painter& p, engine::Rect) {
    for (int i = 0; i < 150; ++i) {
        const Vec2 at = look::scatter(i, {-1500, -2200, 3000, 4400}) + Vec2{14 * look::sway(0.8f, i), 0};
        for (float x : {-19.0f, 19.0f}) p.arc(at + Vec2{x, 0}, 22, 8, 210, 330, look::white.alpha(0.3f));
    }
    // Starts at 1, since each stretch joins an island to the one before it in the table.
    for (std::size_t i = 1; i < std::size(islandPlaces); ++i) {
        const Vec2 from = onScreen(islandPlaces[i - 1].at), way = onScreen(islandPlaces[i].at) - from;
        // Thirteen dots, at shares 0 to 0.96. Each is pushed sideways, at right angles to the way,
        // by 0.4 * share * (1 - share) of its length: nothing at the start and a tenth in the
        // middle, which bends the route.
        for (float share = 0; share < 1; share += 0.08f)
            p.circle(from + way * share + Vec2{-way.y, way.x} * (0.4f * share * (1 - share)), 8,
                     look::white.alpha(0.75f));
    }
    int index = 0;
    for (const IslandPlace& place : islandPlaces) {
        p.push(onScreen(place.at));
        drawShallows(p, index++);
        p.pop();
    }
    const struct {
        const char* picture;
        Vec2 at;
    } afloat[] = {{"sailboat", {600, 200}},
                  {"spouting-whale", {-600, 240}},
                  {"ring-buoy", {-640, -390}},
                  {"dolphin", {-420, 940}}};
    for (const auto& thing : afloat) {
        // The index runs on from the islands, so that each thing sways at its own phase: after
        // eleven islands the sailboat has 12 and the dolphin 15.
        ++index;
        const Vec2 at = onScreen(thing.at);
        p.ellipse(at - Vec2{0, 50}, {76, 18}, look::white.alpha(0.35f));
        p.picture(thing.picture, at + Vec2{0, 6 * look::sway(1.6f, index)}, 120, look::white,
                  4 * look::sway(1.1f, index));
    }
}

class MapController : public engine::Behaviour {
public:
    void awake() override {
        engine::Object& canvas = object();
        engine::Object& sea = canvas.child("Sea").stretched();
        engine::Object& map = sea.child("Map").at(0, 10).scaled(0.74f).with<look::Drawing>(drawWaters);
        // The sea takes the drags and the map is what moves, so a drag may begin on open water
        // too.
        sea.add<MapDragMe>(map);
        // Only the height is stretched. On a screen 2400 high the factor is 2400 / 1920 = 1.25,
        // which takes "Explore" from 720 to 900. The index handed over has to be that of the same
        // entry, as the button finds its place by it.
        for (int i = 0; i < std::ssize(islandPlaces); ++i)
            map.child(islandPlaces[i].key)
                .sized(380, 360)
                .at(islandPlaces[i].at.x, onScreen(islandPlaces[i].at).y)
                .add<ButtonIsland>(i);

        // Counted from the top of the canvas. The lower row keeps at least 48 from the edge, or
        // more where the stage's inset is larger: 1920 high without an inset gives 1920 - 48 - 124
        // = 1748.
        const float top = look::Hud::topInset() + 80,
                    bottom = canvas.size().y - std::max(48.0f, engine::stage().bottomInset) - 124;
        look::iconButton(canvas, {104, top}, "ui/left", Sences::LoadShopHome);
        look::label(canvas, {540, top - 4}, "游戏群岛", look::shout(look::palette(Palette::blueberry), 84));
        look::iconButton(canvas, {976, top}, "ui/tree", UIButtonBaseHome, 112, "果树",
                         look::palette(Palette::blueberry).deep);
        look::button(canvas, {540, bottom}, 600,
                     {.kind = look::Kind::Go, .size = look::Size::Large, .text = "全部岛屿", .icon = "ui/list"},
                     MapIslandController::Show);
        look::iconButton(canvas, {112, bottom}, "ui/hammer", AsyncLoadExplore::Show, 128, "挖矿", look::white);
        look::iconButton(canvas, {968, bottom}, "ui/game", LobbyControl::Show, 128, "大厅", look::white);
    }

    void start() override {
        // Music starts only for a player with a user code; the others get a message and leave the
        // scene.
        if (!BaseUser::GetUCode().empty()) return engine::sounds().playMusic("calm");
        toast("用户数据错误！");
        Sences::LoadShopHome();
    }

    void draw(engine::Painter& p) override {
        const look::Palette& sea = look::palette(Palette::blueberry);
        const engine::Rect all = object().rect().grown(4);
        p.rect(all, engine::Paint::vertical(all, engine::mix(sea.field, sea.main, 0.2f),
                                            engine::mix(sea.field, sea.main, 0.62f)));
        p.glow({all.right() - 120, all.top() - 160}, {760, 760}, sea.sky.alpha(0.55f));
    }

    bool onBack() override { return Sences::LoadScene("Shop"); }
};

// The scene is registered while this constant is initialised. The comma drops the result of add
// and leaves true as the value.
const bool mapAdded = (engine::scenes::add({"", "Map", [] { engine::Canvas::onto().add<MapController>(); }}), true);

}  // namespace

}  // namespace Tovani::Game
