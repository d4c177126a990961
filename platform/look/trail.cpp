/*
 * Keeps dated places of a moving thing and draws a ribbon through them. Trailing adds a mark in
 * lateUpdate() and draws from the same marks. Because places are looked up by time, the ribbon's
 * length does not hang on the frame rate.
 */
#include "platform/look/trail.h"

#include "engine/core/time.h"
#include "engine/scene/object.h"

namespace look {

using engine::mix, engine::Time, engine::Vec3;

// The oldest mark goes only when the next one is old enough too, so at() still has one to mix with
// at the far end.
void Trail::follow(Vec3 place) {
    // Two marks of the same time would make at() divide by zero.
    if (!marks.empty() && marks.front().time == Time::now) marks.pop_front();  // time stands still
    marks.push_front({place, Time::now});
    while (marks.size() > 2 && marks[marks.size() - 2].time <= Time::now - seconds) marks.pop_back();
}

Vec3 Trail::at(float share) const {
    if (marks.empty()) return {};
    const double time = marks.front().time - share * seconds;
    for (size_t i = 1; i < marks.size(); ++i) {
        const Mark &newer = marks[i - 1], &older = marks[i];
        if (older.time <= time)
            return mix(newer.place, older.place, static_cast<float>((newer.time - time) / (newer.time - older.time)));
    }
    // The history is still shorter than asked for, so the trail ends at its oldest place.
    return marks.back().place;
}

void Trail::draw(Painter& p, float width, Color color) const {
    constexpr int steps = 12;
    Vec2 spine[steps + 1], outline[2 * steps + 1];
    for (int i = 0; i <= steps; ++i) spine[i] = at(static_cast<float>(i) / steps).xy();
    // Only head and tail are compared, so a path that comes back to its start is not drawn either.
    if (distance(spine[0], spine[steps]) < width / 4) return;
    for (int i = 0; i < steps; ++i) {
        const Vec2 across = (spine[std::max(i - 1, 0)] - spine[i + 1]).normalized().perpendicular();
        const Vec2 half = across * (width / 2 * (1 - static_cast<float>(i) / steps));
        outline[i] = spine[i] + half;
        // Filled from the back, so the outline runs down one side, round the tip at index 12 and
        // up the other.
        outline[2 * steps - i] = spine[i] - half;
    }
    outline[steps] = spine[steps];
    p.polygon(outline, engine::Paint::linear(spine[0], color, spine[steps], color.alpha(0)));
}

void Trailing::lateUpdate() { trail.follow(object().worldPosition()); }

void Trailing::draw(Painter& p) {
    // The marks are world places, so the object's own transform has to be undone first, or the
    // ribbon would move along with it.
    p.push(object().world().inverse());
    trail.draw(p, width, color);
    p.pop();
}

}  // namespace look
