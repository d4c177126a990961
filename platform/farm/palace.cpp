/*
 * Builds the screen before the palace: farm scenery with the castle and two seedlings, two tiles
 * that lead to other scenes, and a button for the throne. The castle, the button and a timer all
 * lead to HelpKingPlayingController::Show.
 */
#include "platform/farm/palace.h"

#include "engine/scene/stage.h"
#include "platform/farm/back_to.h"
#include "platform/farm/farm_scenery.h"
#include "platform/farm/farm_spot.h"
#include "platform/farm/farm_tile.h"
#include "platform/farm/help_king_playing.h"
#include "platform/farm/seedlings.h"
#include "platform/front/open_panel.h"
#include "platform/front/scene_loading.h"

namespace Tovani {

void FarmKingController::Show() {
    engine::Object* screen = dialogScreen("FarmKingController");
    if (!screen) return;
    engine::Object& palace = screen->child("Palace").stretched().with<engine::Blocker>();
    engine::Object& field = addFarmScenery(palace);
    FarmSpot::onto(field, {0, 40}, "castle", 760, "", HelpKingPlayingController::Show);
    // `true` makes them turn on the spot; a tap then only shows a toast.
    for (const float x : {-400.0f, 400.0f}) field.child("Seedlings").at(x, -70).add<Seedlings>(true);
    const float bottom = palace.size().y - engine::stage().bottomInset - 156;
    FarmTile::onto(palace, {128, bottom}, "house", "首页", Sences::LoadShopHome);
    FarmTile::onto(palace, {312, bottom}, "seedling", "农场", [] { Sences::LoadScene("Farm"); });
    look::button(palace, {732, bottom}, 600,
                 {.kind = look::Kind::Go, .size = look::Size::Large, .text = "夺取王位", .icon = "ui/flag"},
                 HelpKingPlayingController::Show);
    // Half a second on, the next dialog opens by itself, unless a tap has already put a
    // HelpKingPlaying on the stage.
    palace.add<BackTo>("Farm").after(0.5f, [] {
        if (!engine::stage().find("HelpKingPlaying")) HelpKingPlayingController::Show();
    });
    // Set before the fade, which would otherwise have nothing to fade in from.
    palace.setAlpha(0);
    palace.fadeTo(1, 0.2f);
}

}  // namespace Tovani
