
/*
 * Shows one game as a fruit on the tree: green while closed, in colour once open, and larger with
 * turning beams while it is the current one. setState fixes the size and the area that can be
 * touched, ripen plays the change from green to full size, and draw combines both at each frame. A
 * tap ends in OnGame, which launches an open game and tells the player when it is still closed.
 * Lengths multiplied by zoom() look the same however small the object is scaled.
 */
#include "platform/farm/fruit_view.h"

#include "engine/scene/ornaments.h"
#include "engine/sound/sound.h"
#include "platform/account/notices.h"
#include "platform/farm/tree_controller.h"
#include "platform/gameframework/fruit/launch.h"
#include "platform/look/type.h"

namespace Tovani {

namespace {

using engine::Color;
using engine::Paint;
using engine::Painter;
using engine::Rect;
using engine::rgb;
using engine::Vec2;

constexpr float usual = 232, large = 430;

void drawBeams(Painter& p, Vec2 centre, float radius) {
    p.glow(centre, {radius * 0.8f, radius * 0.8f}, rgb(0xFFF3C9, 0.9f));
    constexpr int beams = 9;
    // The beams turn 8 degrees a second, a full round in 45 seconds. The angle is cut to one round
    // before it becomes a float, so it stays exact however long the clock has run.
    const float turn = static_cast<float>(std::fmod(engine::Ornaments::now * 8, 360));
    for (int i = 0; i < beams; ++i) {
        // Nine beams start 40 degrees apart and are 17 wide, which leaves gaps of 23. With turn at
        // 10, beam 2 reaches from 90 to 107.
        const float from = turn + 360.0f / beams * static_cast<float>(i);
        p.pie(centre, radius, from, from + 17, Paint::radial(centre, radius, rgb(0xFFF6CF, 0.75f), rgb(0xFFF6CF, 0)));
    }
}

/// A fruit whose task is a level wears a golden lock with a star.
void drawLevelLock(Painter& p, float size) {
    static const engine::Picture lock("locked"), star("star");
    p.picture(lock, Vec2{0, -0.07f * size}, 0.46f * size);
    p.picture(star, Vec2{0.32f, -0.3f} * size, 0.32f * size);
}

}  // namespace

// The spec is kept by reference and must outlive the view.
FruitView::FruitView(const Game::GameSpec& game) : game(game), fruit(game) {}

void FruitView::awake() {
    onTapped = [this] { OnGame(); };
    setState(false, false);
}

void FruitView::setState(bool isOpen, bool isCurrent) {
    // Both flags are set before the size is worked out, because height() depends on current.
    open = isOpen;
    current = isCurrent;
    const float named = open ? 170 : 0;  // the name can be tapped, too
    // The box grows downwards by the name's 170 units, and the pivot moves so that the fruit's
    // centre stays at the origin. An open fruit of 232 gets a box of 402 and a pivot of 286 / 402,
    // about 0.71; a closed one keeps 0.5.
    object().sized(height(), height() + named).pivoted({0.5f, (height() / 2 + named) / (height() + named)});
}

void FruitView::ripen(float afterSeconds) {
    // A closed fruit can't ripen, so setState has to open it first.
    if (!open) return;
    ripe = 0;
    after(afterSeconds, [this] {
        engine::sounds().play("success");
        // Growth starts at 0.6, the size at which draw shows the green fruit, so nothing jumps
        // when the colour comes. outBack carries the size a little past 1 before it settles.
        engine::number(object(), 0.6f, 1, 0.45f, [this](float size) { ripe = size; }, engine::ease::outBack);
    });
}

float FruitView::height() const { return current ? large : usual; }
float FruitView::reach() const { return current ? 390 : 290; }

void FruitView::OnGame() {
    if (!open) return toast(engine::fill("【{0}】等待解锁！", game.title));
    launchFruit(game);
}

// Texts keep their size however far up they hang.
float FruitView::zoom() const { return 1 / object().scale().x; }

Vec2 FruitView::lift() const {
    return {0, current
                   ? 10 * zoom() *
                         std::sin(static_cast<float>(std::fmod(engine::Ornaments::now, 1.6)) / 1.6f * 2 * engine::pi)
                   : 0};
}

Rect FruitView::sign() const {
    const float size = current ? look::rowTitleSize : look::noteSize;
    const Vec2 words = engine::measureText(game.title, look::round(size));
    // With a size of 40 and words 120 wide the sign is 180 by 67.2. At scale 0.5 zoom() doubles
    // both in local units, so it looks the same on screen.
    const Vec2 box = Vec2{words.x + size * 1.5f, size * 1.68f} * zoom();
    return Rect::centred({0, -height() / 2 - 24 * zoom() - box.y / 2}, box);
}

std::string FruitView::shownText() const { return open ? std::string(game.title) : std::string(); }

void FruitView::drawLeaves(Painter& p) const {
    static const engine::Picture leaves("leaves");
    // The side follows from the sign of x, with zero counting as right. trunk is the trunk's
    // middle as seen from the fruit: on the right with a reach of 290 it is at -290, and the
    // branch runs from -180 to -30.
    const float out = object().position().x < 0 ? -1.0f : 1.0f, trunk = -out * reach();
    const float top = current ? height() * 0.52f : 150;
    p.line({trunk + out * 110, -60}, {out * -30, top + 10}, 46,
           Paint::linear({trunk, 0}, rgb(0x8A4A4E), {0, 0}, rgb(0xB36A50)));
    p.picture(leaves, {out * 45, top + 70}, 330);
    p.picture(leaves, {out * -95, top + 20}, 160);
}

void FruitView::drawBadge(Painter& p) const {
    static const engine::Picture check("ui/check"), play("ui/play");
    const float radius = current ? 80 : 39;
    // Adding lift() makes the badge bob together with the fruit.
    const Vec2 at = Vec2{height() * 0.34f, -height() * 0.33f} + lift();
    const auto [top, bottom, lip] = current ? std::array{look::sunLight, look::sun, look::sunLip}
                                            : std::array{look::leaf, look::leaf, look::leafLip};
    p.circle(at - Vec2{0, radius * 0.14f}, radius, lip);
    p.circle(at, radius, Paint::vertical({0, at.y - radius, 0, 2 * radius}, top, bottom));
    p.picture(current ? play : check, at, radius * 1.05f, current ? look::ink : look::white);
}

void FruitView::draw(Painter& p) {
    // A full press takes off 6 percent, so 232 becomes about 218. A ripe of 0 would leave no fruit
    // to see, so 0.6 stands in for it.
    const float size = height() * (1 - 0.06f * depth()) * (ripe > 0 ? ripe : 0.6f);
    // Until ripening begins, the beams, the badge and the name stay hidden as well, though the
    // fruit is already open.
    if (ripe == 0) return fruit.drawGreen(p, lift(), size);
    if (current) drawBeams(p, lift(), height() * 1.15f * ripe);
    if (open) fruit.draw(p, lift(), size);
    else fruit.drawGreen(p, lift(), size);
    if (!open) return game.farm.levelTask ? drawLevelLock(p, size) : void();
    drawBadge(p);

    // What is far away needs no name.
    const float seen = current ? 1 : engine::smoothstep(0.42f, 0.62f, object().scale().x);
    const Rect box = sign();
    // Leaves before pushAlpha, so that each push is matched by the pop at the end.
    if (seen <= 0) return;
    p.pushAlpha(seen);
    p.shadow({box.x, box.y - 8 * zoom(), box.w, box.h}, box.h / 2, 22 * zoom(), look::ink.alpha(0.2f));
    p.roundBox(box, box.h / 2, look::white);
    p.text(game.title, box.centre(), look::round((current ? look::rowTitleSize : look::noteSize) * zoom(), look::ink));
    p.popAlpha();
}

}  // namespace Tovani
