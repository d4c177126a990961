/*
 * Draws an island of the map with its sign and opens it by tap or key. Title and number of games
 * are looked up once, when the button is made; the press depth shapes each drawing. Both ways in
 * end in OnButtonClick, which picks what to open.
 */
#include "platform/hub/map/button_island.h"

#include "engine/sound/sound.h"
#include "platform/hub/map/island_games.h"
#include "platform/hub/map/island_list.h"
#include "platform/hub/map/island_places.h"
#include "platform/hub/map/lobby_data.h"
#include "platform/look/panel.h"

namespace Tovani::Game {
namespace {

class ButtonIsland : public engine::Button, public engine::ShowsText {
public:
    explicit ButtonIsland(int index)
        : place(islandPlaces[index]),
          title(place.title ? place.title : Lobby::GetMapTitle(place.key)),
          games(Lobby::LobbyData::gamesOn(place.key)) {
        onTapped = [this] { OnButtonClick(); };
    }

    void onKey(int key, bool down) override {
        // The key is ignored while a list or a dialog is open, so that it can't open an island
        // behind it.
        if (down && key == place.keyCode && !engine::stage().find<ListPanel>() && !engine::stage().find<look::Panel>())
            OnButtonClick();
    }

    void draw(engine::Painter& p) override {
        const float squeeze = 1 - 0.05f * depth();
        p.push({}, 0, {squeeze, squeeze});
        drawIsland(p, islandLook(place.key));
        p.pop();
        const auto style = look::round(look::rowTitleSize);
        const float words = engine::measureText(title, style).x, badge = games > 0 ? 76 : 0;
        // With words 200 wide and a badge, the sign is 200 + 76 + 64 = 340 wide: the title's
        // centre moves 38 to the left, and the badge sits at 170 - 52 = 118. Without games the
        // title stays in the middle.
        const engine::Rect sign = engine::Rect::centred({0, -124}, {words + badge + 64, 88});
        look::pressable(p, sign, 36, look::white, look::white, look::sand, 8, depth());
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
        // The order decides: an action of the place itself comes first, then an island whose
        // English name equals the key, and the list of games is what remains.
        if (place.go) return place.go();
        for (const auto& island : Lobby::MapIslandData::GetIslands())
            if (std::string(island.englishName) == place.key) return MapIslandController::OnClickItem(island);
        IslandController::Show(place.key);
    }

    const IslandPlace& place;
    std::string title;
    int games;
};

}  // namespace

void addButtonIsland(engine::Object& island, int index) { island.add<ButtonIsland>(index); }

}  // namespace Tovani::Game
