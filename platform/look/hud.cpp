/*
 * Shows the score, a progress ring, counters and a record badge along the top of a canvas.
 * `update` lets the shown values run after the ones the game sets and times the pulses in real
 * time; `draw` reads the results. Values in `own` take the place of the standard ones. Heights are
 * measured down from `topInset`, so the parts move together when it changes.
 */
#include "platform/look/hud.h"

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"

namespace look {

float Hud::topInset() { return std::max(64.0f, engine::stage().topInset); }

Hud& Hud::onto(Object& canvas, const Palette& palette, std::string_view fruit, std::function<void()> paused) {
    Object& o = canvas.child("Hud").stretched();
    auto& hud = o.add<Hud>(palette, fruit);
    // There is a pause button only when there is something to call.
    if (paused) iconButton(o, {976, topInset() + 80}, "ui/pause", std::move(paused));
    return hud;
}

// The number runs after the score so fast that it is right again before anybody reads it.
void Hud::update() {
    double now = score;
    // The first frame and a falling score jump straight to the value; only a rise is counted up.
    if (!begun || now < shown) shown = now;
    else if (now > shown) {
        // A fifth of the gap each frame, but at least 1, so that it arrives: a gap of 100 closes
        // by 20, then 16, then 13.
        shown = std::min(now, shown + std::max(1.0, std::ceil((now - shown) * 0.2)));
        swelling = 1;
    }
    begun = true;
    if (sinceRecord) *sinceRecord += engine::Time::realDelta;
    // While the number runs this stays near 1, where the sine in `draw` is almost 0; the pulse
    // plays in the 0.18 s after it settles.
    swelling = std::max(0.0f, swelling - engine::Time::realDelta / 0.18f);
    ring += (own.progress.value_or(progress) - ring) * 0.15f;
    counted.resize(own.counters.size());
    for (size_t i = 0; i < counted.size(); ++i) {
        // The exchange stores the new value and returns the old one, so a change counts for one
        // frame and starts one pulse.
        const bool changed = std::exchange(counted[i].value, own.counters[i].value) != own.counters[i].value;
        counted[i].swelling = changed ? 1 : std::max(0.0f, counted[i].swelling - engine::Time::realDelta / 0.25f);
    }
}

std::string Hud::shownText() const { return own.score ? *own.score : grouped(shown); }
TextStyle Hud::scoreStyle() const {
    constexpr float room = 560;
    TextStyle style = round(scoreSize, palette.text());
    // A text 700 wide is scaled by 0.8. The inner max avoids dividing by 0 when the text is empty.
    style.size *= std::min(1.0f, room / std::max(1.0f, engine::measureText(shownText(), style).x));
    return style;
}
Rect Hud::shownBox() const {
    Rect all = object().rect();
    // The same 92 below the inset at which `draw` places the score; the two must change together.
    return Rect::centred({all.centre().x, all.top() - topInset() - 92}, engine::measureText(shownText(), scoreStyle()));
}

void Hud::draw(Painter& p) {
    Rect all = object().rect();
    float top = all.top() - topInset(), middle = all.centre().x;
    if (misty) {
        // `upper` ends 200 below the inset, and `lower` fades out over the next 90.
        Rect upper{all.x, top - 200, all.w, all.top() - top + 200}, lower{all.x, top - 290, all.w, 90};
        p.rect(upper, palette.sky.alpha(0.88f));
        p.rect(lower, engine::Paint::vertical(lower, palette.sky.alpha(0.88f), palette.sky.alpha(0)));
    }
    Vec2 meter{all.x + 108, top - 84};
    p.ring(meter, 54, 12, (palette.dark ? white : palette.main).alpha(0.25f));
    if (ring > 0.005f) p.arc(meter, 54, 12, 90 - 360 * engine::clamp01(ring), 90, sun);
    if (towardsBest) p.picture("trophy", meter, 62);
    else p.picture(fruit, meter + Vec2{0, 3}, 78);

    p.push({middle, top - 92}, 0, Vec2{1, 1} * (1 + 0.06f * std::sin(swelling * engine::pi)));
    p.text(shownText(), {}, scoreStyle());
    p.pop();

    // The counters may have changed since the last update, so the shorter list sets the limit.
    for (size_t i = 0; i < std::min(counted.size(), own.counters.size()); ++i) drawCounter(p, i);

    // The badge replaces the line with the best score. It reads `sinceRecord` unchecked, which
    // `passBest` sets along with `hasRecord`.
    if (hasRecord) return drawRecordBadge(p, {middle, top - 196});
    const std::string below = own.best.value_or("");
    if (below.empty()) return;
    TextStyle note = body(noteSize, palette.text().alpha(0.75f));
    float width = engine::measureText(below, note).x;
    const std::string icon = own.bestIcon.value_or("ui/trophy");
    if (!icon.empty()) p.picture(engine::Picture(icon), Vec2{middle - width / 2 - 8, top - 192}, 34, note.color);
    p.text(below, {middle + (icon.empty() ? 0 : 22.0f), top - 192}, note);
}

void Hud::passBest() {
    hasRecord = true;
    // Further calls neither restart the badge nor repeat the sound.
    if (sinceRecord) return;
    sinceRecord = 0.0f;
    engine::sounds().play("success");
}

void Hud::drawRecordBadge(Painter& p, Vec2 at) const {
    const float age = *sinceRecord, burst = engine::clamp01(age / 0.9f);
    // Grows to 1.4 within 0.26 s, stays large until 0.9 s and settles at 1 by 1.2 s.
    const float large = engine::ease::outBack(engine::clamp01(age / 0.26f)) * 1.4f;
    p.push(at, 0, Vec2{1, 1} * engine::mix(large, 1.0f, engine::ease::inOutQuad(engine::clamp01((age - 0.9f) / 0.3f))));
    for (int i = 0; burst < 1 && i < 6; ++i) {
        // Integer division gives the rows -1, 0 and 1, with one sparkle on each side.
        const float side = i % 2 ? 1.0f : -1.0f, row = static_cast<float>(i / 2 - 1);
        const Vec2 way = Vec2{side * (110 - 30 * std::fabs(row)), 44 * row} * engine::ease::outCubic(burst);
        p.sparkle(Vec2{side * 90, 0} + way, 26 * std::sin(burst * engine::pi), row == 0 ? white : sunLight);
    }
    p.roundBox(Rect::centred({}, {212, 56}), 28, berry);
    p.picture("ui/trophy", Vec2{-62, 0}, 34, sunLight);
    p.text("新纪录", {22, 0}, round(noteSize, white));
    p.pop();
}

void Hud::drawCounter(Painter& p, size_t index) const {
    const Counter& counter = own.counters[index];
    const std::string text = counter.text.empty() ? grouped(counter.value) : counter.text;
    TextStyle style = round(44, ink);
    style.width = 190;
    // The text counts as 30 to 190 wide, so the pill measures between 138 and 298.
    const float width = 108 + std::clamp(engine::measureText(text, style).x, 30.0f, style.width);
    const Rect all = object().rect();
    // Even indices go left, odd ones right, and each pair starts a new row: index 3 sits on the
    // right, 196 + 76 = 272 below the inset.
    const float x = index % 2 == 0 ? all.x + 48 + width / 2 : all.x + all.w - 48 - width / 2;
    const float y = all.top() - topInset() - 196 - 76 * static_cast<float>(index / 2);
    p.push({x, y}, 0, Vec2{1, 1} * (1 + 0.12f * std::sin(counted[index].swelling * engine::pi)));
    p.roundBox(Rect::centred({}, {width, 64}), 32, white.alpha(0.88f));
    p.picture(engine::Picture(counter.icon), Vec2{40 - width / 2, 0}, 52,
              counter.icon.starts_with("ui/") ? ink : white);
    p.text(text, {26, 0}, style);
    p.pop();
}

}  // namespace look
