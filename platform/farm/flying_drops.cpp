/*
 * Makes the callback for a water claim: once the answer grants it, a sound plays and seven drops
 * fly from the button towards the top of the screen.
 */
#include "platform/farm/flying_drops.h"

#include "engine/sound/sound.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/look/bursts.h"
#include "platform/look/hud.h"

namespace Tovani {

using engine::Object;
using engine::Vec2;

WaterDropletsTask::Callback dropsFrom(Object& button) {
    // The button may be gone when the answer comes, hence the Ref: the sound still plays, but no
    // drops fly.
    return behindVeil<WaterDropletsTask>([from = engine::Ref(button)](const WaterDropletsTask* granted) {
        if (!granted) return;
        engine::sounds().play("collect");
        Object* screen = from ? dialogScreen("Drops") : nullptr;
        if (!screen) return;
        Object& drops = screen->child();
        // Bursts counts from its own object, so drops must exist before the button's place can be
        // turned into its coordinates.
        const Vec2 start = (from->worldPosition() - drops.worldPosition()).xy();
        drops.add<look::Bursts>(look::palette(Game::Palette::blueberry))
            .flight("droplet", start, {-300, screen->size().y / 2 - look::Hud::topInset() - 84}, 7);
        drops.destroy(1);
    });
}

}  // namespace Tovani
