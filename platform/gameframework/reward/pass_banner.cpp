/*
 * Brings a ribbon in from above, lets it rest and sends it off, after which the object destroys
 * itself. `Show` builds the parts for one of three settings: a result, a run in progress, or
 * neither. `comeToRest` works out the resting place, `update` counts the time down and then calls
 * `leave`. If the result disappears meanwhile, `update` sends the ribbon to a new resting place.
 */
#include "platform/gameframework/reward/pass_banner.h"

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/image.h"
#include "platform/front/popup.h"
#include "platform/look/beams.h"
#include "platform/look/hud.h"
#include "platform/look/motion.h"
#include "platform/look/running_game.h"

namespace Tovani::Game {

using engine::Object;

namespace {

// Seconds. `timeLeft` covers the first two, 3.5 in all; the way out begins after that.
constexpr float comes = 0.5f, rests = 3, goes = 1;

struct Ribbon : engine::Behaviour {
    void draw(engine::Painter& p) override {
        const look::Palette& palette = runningPalette();
        engine::Rect band = engine::Rect::centred({}, {820, 190});
        // Each end starts at 350, behind the band that reaches to 410, and sticks out to 500. The
        // band is painted afterwards and covers the overlap.
        for (float side : {-1.0f, 1.0f})  // the ends, folded behind
            p.polygon({{side * 350, -106}, {side * 500, -106}, {side * 450, -31}, {side * 500, 44}, {side * 350, 44}},
                      palette.shaded());
        look::panelShadow(p, band, 60);
        look::lipBox(p, band, 60, palette.lit(), palette.main, palette.shaded(), 16);
    }
};

}  // namespace

GameOverPassController* GameOverPassController::Get() {
    return popup<GameOverPassController>(Layer::banner, "GameOverPass");
}

void GameOverPassController::Show() {
    if (pass) return;
    const bool inGame = engine::stage().find<look::Hud>();
    // Half the height plus 400: on a screen 1920 high the ribbon starts 1360 above the middle, out
    // of sight.
    const float far = object().size().y / 2 + 400;
    Object& light = object().child("Light");
    pass = object().child("Pass").at(0, far).scaled(inGame ? 0.56f : 1);
    place = engine::stage().findByTag("GameoverBanner");
    onResult = place.get() != nullptr;
    if (onResult) {
        // The medal or friend there makes room.
        if (Object* crown = engine::stage().findByTag("GameoverCrown")) {
            const engine::Vec3 middle = crown->position();
            crown->moveTo(middle - engine::Vec3{372, 0, 0}, comes / 2, engine::ease::outCubic);
            // That is 4.1 seconds after the start, when the ribbon has been leaving for 0.6. The
            // crown may have gone with its result by then.
            after(comes + rests + 0.6f * goes, [crown = engine::Ref(*crown), middle] {
                if (crown) crown->moveTo(middle, comes, engine::ease::outCubic);
            });
        }
    } else if (!inGame) {
        light.add<look::Beams>(620.0f, look::white);
        pass->child("Fruit").sized(230, 230).at(0, 175).add<engine::Image>(engine::Picture("fruit-apple"));
        pass->child("Party").sized(110, 110).at(0, 153).add<engine::Image>(engine::Picture("party-popper"));
    }
    pass->child("Ribbon").with<Ribbon>().add<engine::Label>("果树过关啦！",
                                                            look::round(look::gameTitleSize, runningPalette().onMain));

    light.setAlpha(0);
    comeToRest().then([this, &light] {
        light.fadeTo(1, 0.2f);
        if (!onResult) engine::sounds().play("pass");  // a result has its own fanfare
    });
    timeLeft = comes + rests;
    // Over a run it goes back up the way it came; elsewhere it drops out below. `onResult` is
    // cleared first, or `update` would call the ribbon back if the result closed during the way
    // out.
    leave = [this, &light, away = inGame ? far : -far] {
        onResult = false;
        light.fadeTo(0, 0.3f);
        pass->moveTo({0, away, 0}, goes, engine::ease::inCubic).then([this] { object().destroy(); });
    };
}

engine::Tween GameOverPassController::comeToRest() {
    engine::Vec3 rest;
    // It may still be on its way to the earlier place when this is called a second time.
    pass->stopTweens();
    if (onResult) {  // on the panel's upper edge, clear of all texts
        // From a height above the lower edge to one above the middle: 1400 becomes 440 on a screen
        // 1920 high.
        rest.y = place->worldPosition().y - object().size().y / 2;
    } else if (engine::stage().find<look::Hud>()) {  // between a run's score and its field
        pass->scaleTo(0.44f, comes / 2);
        rest.y = object().size().y / 2 - look::Hud::topInset() - 188;
    }
    return pass->moveTo(rest, comes, engine::ease::outCubic);
}

void GameOverPassController::update() {
    const bool hidden = engine::stage().findByTag("Pause");
    object().setAlpha(hidden ? 0 : 1);
    // The time stands still behind a pause panel. `leave` is emptied before it runs, so it runs
    // only once.
    if (!hidden && leave && (timeLeft -= engine::Time::delta) <= 0) std::exchange(leave, {})();
    if (!onResult || place) return;
    onResult = false;  // the next run has begun
    comeToRest();
}

}  // namespace Tovani::Game
