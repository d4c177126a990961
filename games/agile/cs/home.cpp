/*
 * Sets up what surrounds a run: the reef behind the panel and the shop for the player's looks. The
 * shop and the run share playerBalls(), which keeps the purse and the choice in the settings.
 */
#include "games/agile/cs/home.h"

#include "engine/data/settings.h"
#include "engine/scene/stage.h"
#include "games/agile/cs/reef.h"
#include "platform/gameframework/record/cache_notices.h"
#include "platform/kit/wardrobe/views.h"

namespace Tovani::Game::Agile::CS {

using namespace engine;

Wardrobe playerBalls() {
    Wardrobe::Items items;
    // The position in this list is the skin number that drawJelly() tests and the index that is
    // saved, so new looks belong at the end.
    for (auto [name, price] :
         {std::pair{"小水母", 0}, {"猫耳", 40}, {"兔耳", 60}, {"蝴蝶结", 80}, {"墨镜", 100}, {"海王", 120}})
        items.push_back({name, price, "VedezOvaderBall0" + std::to_string(items.size())});
    return {.items = items,
            .purse = Purse::inFloatSetting("Money"),
            .choice = Wardrobe::Choice::asIndex("PlayerIndex"),
            .spendsAll = false};
}

void Home::awake() {
    tellBrokenRecord(shell.spec.settingsKey());
    Camera& camera = shell.flatWorld(8);
    camera.object().at(0, 4, -10);
    stage().create("Reef").add<look::Drawing>(
        [this, &camera](Painter& p, Rect) { drawReef(p, camera.visible(), shell.palette); });
}

std::vector<look::Panel::Choice> Home::ways() {
    const auto shop = [this] {
        constexpr float moneyLeft = 450;  // all there ever is
        // Writes 450 the first time and the present sum later. All prices together are 400, so
        // everything can be bought with 50 left.
        settings().setFloat("Money", settings().getFloat("Money", moneyLeft));
        settings().save();
        const auto picture = [](Painter& p, int skin) {
            // The jelly's bell has radius 1, so the scale makes it 62 units here.
            p.push({0, -4}, 0, {62, 62});
            drawJelly(p, skin, look::valueColor(skin % 3 == 0 ? 2 : skin % 3 == 1 ? 5 : 9));
            p.pop();
        };
        openWardrobeGrid(shell.canvas(), shell.palette, playerBalls(), {.picture = picture, .title = "商店"});
    };
    return {{"ui/store", "商店", shop}};
}

}  // namespace Tovani::Game::Agile::CS
