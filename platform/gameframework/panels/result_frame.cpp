/*
 * Lays out what surrounds a result's panel: the banner above, the rewards' place below and the
 * buttons at the foot of the screen. `open` limits the panel first, since banner and rewards are
 * placed by the edges that it then has. The buttons start invisible and `update` fades them in
 * once. `leadToTree` can later trade the yellow button for two.
 */
#include "platform/gameframework/panels/result_frame.h"

#include "engine/scene/stage.h"
#include "platform/look/hud.h"

namespace Tovani::Game {

using engine::Object, look::Kind, look::Size;

namespace {

constexpr float chestRoom = 480;  // at least: the panel gets smaller before the winnings can't be read

float buttonLine() { return engine::stage().screen().y - std::max(48.0f, engine::stage().bottomInset) - 100; }

}  // namespace

ResultFrame& ResultFrame::open(look::Panel& panel, Ways ways, bool chest, bool costly) {
    const float top = look::Hud::topInset(), bottom = buttonLine() - 110;
    // On a screen 1920 high without an inset the buttons' middle is at 1772 and `bottom` at 1662.
    // The panel's limit is then 1142, so the rewards, 40 below it, keep 480.
    if (chest) panel.fromTop(top + 160).between(top + 120, bottom - chestRoom - 40);
    else panel.between(top + 100, bottom - 24);
    panel.onBackKey(ways.home).open().guard(costly);

    Object& screen = panel.veil();
    look::place(screen, 540, panel.upperEdge() - 10, {}, "Banner").tagged("GameoverBanner");
    if (chest) {
        const float from = panel.lowerEdge() + 40;
        look::place(screen, 540, (from + bottom) / 2, {984, bottom - from}, "Rewards")
            .tagged("GameoverContent")
            .setSiblingIndex(0);  // its light shines from behind the panel
    }

    Object& buttons = screen.child("Buttons").stretched();
    auto& frame = buttons.add<ResultFrame>(panel, ways);
    look::iconButton(buttons, {165, buttonLine()}, "ui/exit", ways.home, 150);
    frame.yellow = look::button(buttons, {630, buttonLine()}, 720,
                                {.kind = Kind::Go, .size = Size::Large, .text = ways.on.text, .icon = ways.on.icon},
                                ways.on.tapped)
                       .object();
    buttons.setAlpha(0);
    return frame;
}

void ResultFrame::update() {
    constexpr float fadeIn = 0.15f;
    // Starts when 0.15 s of the guard are left, so that the buttons are fully there as it ends.
    if (shown || panel.guardLeft() > fadeIn) return;
    shown = true;
    object().fadeTo(1, fadeIn).realTime();
}

void ResultFrame::leadToTree() {
    if (!yellow) return;
    yellow->destroy();
    // The two take the old button's place: it reached from 270 to 990, they go from 264 to 584 and
    // from 608 to 990.
    look::button(object(), {424, buttonLine()}, 320, {.size = Size::Large, .text = ways.on.text}, ways.on.tapped);
    look::pop(look::button(object(), {799, buttonLine()}, 382,
                           {.kind = Kind::Go, .size = Size::Large, .text = "去果树", .icon = "deciduous-tree"},
                           ways.tree)
                  .object());
}

}  // namespace Tovani::Game
