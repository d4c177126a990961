/*
 * A press on the lit lamp scores and draws the next lamp. A wrong press or spent time ends the
 * run. Drawing only reads the rules that both change.
 */
#include "tools/first_game/field.h"

#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/look/boxes.h"

namespace Tovani::Game::FirstGame {

using namespace engine;

void Field::awake() { object().sized(layout.box().w, layout.box().h).at(freeRoom().centre()); }

void Field::startRun() { rules.emplace(dice()); }

void Field::update() {
    // The first lamp's time is infinite, so no run ends here before a first hit.
    if (rules && shell.playing() && !rules->advance(Time::delta)) shell.endRun({.reason = "灯灭了"});
}

void Field::onPress(const Touch& touch) {
    const auto cell = layout.cellAt(toLocal(object(), touch.position));
    if (!cell || !rules || !shell.playing()) return;
    // Inverse of placeOf: column 2, row 1 is lamp 5.
    if (!rules->touch(cell->y * 3 + cell->x)) return shell.endRun({.reason = "点错了"});
    shell.user().score = rules->touched();
    sounds().play("correct");
}

void Field::draw(Painter& p) {
    for (int lamp = 0; lamp < Rules::lamps; ++lamp) {
        const Color glass = rules && lamp == rules->lit() ? look::sunLight : shell.palette.deep;
        look::lipBox(p, Rect::centred(placeOf(lamp), {280, 280}), 140, glass, glass, look::shaded(glass), 20);
    }
}

}  // namespace Tovani::Game::FirstGame
