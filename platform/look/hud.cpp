#include "platform/look/hud.h"

#include "engine/core/time.h"
#include "engine/scene/stage.h"

namespace look {

float Hud::topInset() { return std::max(64.0f, engine::stage().topInset); }

Hud& Hud::onto(Object& canvas, const Palette& palette, std::string_view fruit, std::function<void()> paused) {
    Object& o = canvas.child("Hud").stretched();
    auto& hud = o.add<Hud>(palette, fruit);
    if (paused) iconButton(o, {976, topInset() + 80}, "ui/pause", std::move(paused));
    return hud;
}

// The number runs after the score so fast that it is right again before anybody reads it.
void Hud::update() {
    double now = score ? score() : 0;
    if (!begun || now < shown) shown = now;
    else if (now > shown) {
        shown = std::min(now, shown + std::max(1.0, std::ceil((now - shown) * 0.2)));
        swelling = 1;
    }
    begun = true;
    swelling = std::max(0.0f, swelling - engine::Time::realDelta / 0.18f);
    ring += (progress - ring) * 0.15f;
}

std::string Hud::shownText() const { return scoreText ? scoreText() : grouped(shown); }
Rect Hud::shownBox() const {
    Rect all = object().rect();
    return Rect::centred({all.centre().x, all.top() - topInset() - 92},
                         engine::measureText(shownText(), round(scoreSize)));
}

void Hud::draw(Painter& p) {
    Rect all = object().rect();
    float top = all.top() - topInset(), middle = all.centre().x;
    if (misty) {
        Rect upper{all.x, top - 200, all.w, all.top() - top + 200}, lower{all.x, top - 290, all.w, 90};
        p.rect(upper, palette.sky.alpha(0.88f));
        p.rect(lower, engine::Paint::vertical(lower, palette.sky.alpha(0.88f), palette.sky.alpha(0)));
    }
    Vec2 meter{all.x + 108, top - 84};
    p.ring(meter, 54, 12, (palette.dark ? white : palette.main).alpha(0.25f));
    if (ring > 0.005f) p.arc(meter, 54, 12, 90 - 360 * engine::clamp01(ring), 90, sun);
    p.picture(fruit, meter + Vec2{0, 3}, 78);

    TextStyle big = round(scoreSize, palette.text());
    big.width = 560;
    p.push({middle, top - 92}, 0, Vec2{1, 1} * (1 + 0.06f * std::sin(swelling * engine::pi)));
    p.text(shownText(), {}, big);
    p.pop();

    std::string below = bestText ? bestText() : best ? "最佳 " + grouped(std::max(best(), shown)) : "";
    if (below.empty()) return;
    TextStyle note = body(noteSize, palette.text().alpha(0.75f));
    float width = engine::measureText(below, note).x;
    if (bestIcon) p.picture(bestIcon, Vec2{middle - width / 2 - 8, top - 192}, 34, note.color);
    p.text(below, {middle + (bestIcon ? 22.0f : 0), top - 192}, note);
}

}  // namespace look
