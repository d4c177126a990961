/*
 * Show builds a panel around a tile that is drawn from its own fields, so a control only has to
 * write to such a field to change the picture.
 */
#include "platform/hub/developer/material_manager.h"

#include "engine/ui/slider.h"
#include "platform/front/open_panel.h"
#include "platform/look/tile.h"

namespace Tovani {
namespace {

struct RoundedSquare : engine::Behaviour {
    // True for the offset 0, 0 alone, so the tile counts as having no neighbours.
    look::TileManager tile{[](int right, int up) { return right == 0 && up == 0; }};
    float radius = look::TileManager::Radius;
    void draw(engine::Painter& p) override { tile.draw(p, object().rect(), look::leaf, radius); }
};

}  // namespace

void MaterialManager::Show() {
    look::Panel* panel = newPanel("Material", Game::Palette::melon);
    if (!panel) return;
    auto& square = panel->space(320).child("Square").sized(320, 320).add<RoundedSquare>();
    auto& roundness = panel->space(80).add<engine::Slider>(0.0f, 0.5f);
    roundness.setValue(square.radius);
    // Slider and switches write straight into the square, so it must live as long as they do; here
    // all are made on one panel.
    roundness.onChanged = [&square](float radius) { square.radius = radius; };
    auto& [topLeft, topRight, bottomRight, bottomLeft] = square.tile.corners;
    for (const auto& [name, corner] :
         {std::pair{"左上", &topLeft}, {"右上", &topRight}, {"右下", &bottomRight}, {"左下", &bottomLeft}})
        panel->row("ui/grid", name, true, [corner](bool on) { *corner = on; });
    panel->row("ui/refresh", "反转", false, [&square](bool on) { square.tile.isActive = !on; }).open();
}

}  // namespace Tovani
