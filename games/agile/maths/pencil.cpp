/*
 * Draws the remaining time as a pencil whose point moves left as share falls. update eases shown
 * towards share, tip turns shown into the place of the point, and draw works back from there to
 * the cone and the body.
 */
#include "games/agile/maths/pencil.h"

#include "engine/core/time.h"
#include "engine/draw/painter.h"
#include "engine/scene/object.h"

namespace Tovani::Game::Agile::MG {

using namespace engine;

namespace {
constexpr float eraser = 64, ferrule = 36, cone = 96;
}

// At 60 frames a second this closes 0.3 of the gap each frame. The cap at 1 keeps a long frame
// from overshooting.
void Pencil::update() { shown += (share - shown) * std::min(1.0f, 18 * Time::realDelta); }

Vec2 Pencil::tip() const {
    const Rect box = object().rect();
    // At 0 the eraser, ferrule and cone remain, 196 in all, so only the body wears away.
    return {box.x + mix(eraser + ferrule + cone, box.w, shown), box.centre().y};
}

void Pencil::draw(Painter& p) {
    const Rect box = object().rect();
    const float h = box.h, y = box.y, end = tip().x;
    p.roundBox(box, h / 2, palette.deep.alpha(0.1f));

    // Taken from share and not from the eased value, so the colour changes at once.
    const bool hurry = share < 0.25f;
    const Color body = hurry ? look::berry : palette.pop, wood = mix(look::sand, palette.main, 0.25f);
    const float from = box.x + eraser + ferrule, to = end - cone;
    p.roundBox({box.x, y, eraser + 20, h}, Corners(h / 2, 0, 0, h / 2), mix(look::berry, white, 0.35f));
    p.rect({box.x + eraser, y, ferrule, h}, look::sand);
    p.rect({box.x + eraser + ferrule / 2 - 4, y, 8, h}, look::shaded(look::sand));
    p.polygon({{to, y}, {end, y + h / 2}, {to, y + h}}, wood);
    p.polygon({{end - 0.4f * cone, y + 0.3f * h}, {end, y + h / 2}, {end - 0.4f * cone, y + 0.7f * h}}, palette.deep);
    // A worn-out pencil has no body between ferrule and cone.
    if (to <= from) return;
    p.rect({from, y, to - from, h}, body);
    p.rect({from, y + 0.68f * h, to - from, 0.32f * h}, look::lit(body));
    p.rect({from, y, to - from, 0.3f * h}, look::shaded(body));
}

}  // namespace Tovani::Game::Agile::MG
