/*
 * Moves a content object behind a view by finger, wheel or code. A press stops the motion and
 * works out the raw pull from the place shown; drags add to that pull and show it damped beyond
 * the ends; letting go leaves a speed and perhaps a goal. From there update() carries the place on
 * each frame, and move() is where the content object follows it.
 */
#include "engine/ui/scroll_view.h"

#include "engine/core/time.h"
#include "engine/scene/follow.h"
#include "engine/scene/tween.h"
#include "engine/ui/hit.h"

namespace engine {

namespace {

constexpr float slowing = 0.135f;  // of the speed is left after a second
constexpr float give = 0.55f;      // how easily the ends are pulled at first

/// Beyond an end the content follows less and less, by at most one view.
float resist(float pulled, float range, float view) {
    float end = std::clamp(pulled, 0.0f, range), over = pulled - end;
    // With a view of 100, a pull of 100 past the end moves the content by 100 * (1 - 1 / 1.55),
    // about 35.5.
    return end + std::copysign(view * (1 - 1 / (std::fabs(over) * give / view + 1)), over);
}
// Undoes resist(), so that a press on content still beyond its end does not make it jump. The cap
// at 95% keeps the divisor above zero.
float unresist(float place, float range, float view) {
    float end = std::clamp(place, 0.0f, range), over = std::min(std::fabs(place - end), view * 0.95f);
    return end + std::copysign(view / give * (1 / (1 - over / view) - 1), place - end);
}

void glide(float& place, float& speed, float range, std::optional<float> goal, float dt) {
    float end = goal.value_or(std::clamp(place, 0.0f, range));
    // A goal or a place beyond an end is reached by the spring; otherwise the speed decays, by the
    // same share per second at any frame rate.
    if (goal || place != end) {
        Follow<float> spring{speed};
        place = spring(place, end, 0.14f, dt);
        speed = spring.velocity;
        if (std::fabs(place - end) < 0.5f && std::fabs(speed) < 30) place = end, speed = 0;
    } else {
        place += speed * dt;
        speed *= std::pow(slowing, dt);
        if (std::fabs(speed) < 12) speed = 0;
    }
}

}  // namespace

Object& ScrollView::content() {
    if (!inner) inner = object().child("Content").anchored({0, 1}).pivoted({0, 1}).sized(object().size());
    return *inner;
}

Vec2 ScrollView::range() const {
    if (!inner) return {};
    Vec2 more = inner->size() - object().size();
    return {horizontal ? std::max(0.0f, more.x) : 0, vertical ? std::max(0.0f, more.y) : 0};
}

void ScrollView::move(Vec2 to) {
    if (to == place) return;
    place = to;
    content().at(-place.x, place.y);
}

void ScrollView::scrollTo(Vec2 offset, bool glide) {
    Vec2 most = range();
    offset = {std::clamp(offset.x, 0.0f, most.x), std::clamp(offset.y, 0.0f, most.y)};
    speed = {};
    if (glide) {
        goal = offset;
    } else {
        goal.reset();
        move(offset);
    }
}

void ScrollView::update() {
    Vec2 view = object().size(), size = content().size();
    Vec2 wanted{horizontal ? size.x : view.x, vertical ? size.y : view.y};
    if (wanted != size) content().sized(wanted);

    float dt = Time::realDelta;
    if (held) {
        // Emptied here so that each movement counts once. A finger at rest brings the speed down
        // to 60% frame by frame, so a pause before letting go takes the swing out.
        speed = mix(speed, std::exchange(sinceFrame, {}) / dt, 0.4f);
        return;
    }
    Vec2 most = range(), to = place;
    std::optional<float> goalX, goalY;
    if (goal) goalX = goal->x, goalY = goal->y;
    glide(to.x, speed.x, most.x, goalX, dt);
    glide(to.y, speed.y, most.y, goalY, dt);
    // The exact comparison works because glide() sets the place to the goal itself once it is
    // close and slow.
    if (goal && to == *goal) goal.reset();
    move(to);
}

void ScrollView::onPress(const Touch& touch) {
    Vec2 most = range(), view = object().size();
    held = true;
    goal.reset();
    speed = sinceFrame = {};
    finger = toLocal(object(), touch.position);
    pulled = {unresist(place.x, most.x, view.x), unresist(place.y, most.y, view.y)};
}

void ScrollView::onDrag(const Touch& touch) {
    if (!held) return;
    Vec2 most = range(), view = object().size(), now = toLocal(object(), touch.position), by = finger - now;
    // Old minus new, since a finger going left uncovers what lies to the right; y is turned round
    // below because the offset grows downwards.
    finger = now;
    by = {most.x > 0 ? by.x : 0, most.y > 0 ? -by.y : 0};
    sinceFrame += by;
    pulled += by;
    move({resist(pulled.x, most.x, view.x), resist(pulled.y, most.y, view.y)});
}

void ScrollView::letGo() {
    // After onDisable() has cleared held, a late release or cancel does nothing.
    if (!std::exchange(held, false)) return;
    // A flick may be over before a whole frame has seen it.
    if (sinceFrame != Vec2{}) speed = mix(speed, sinceFrame / Time::realDelta, speed == Vec2{} ? 1.0f : 0.4f);
    goal = rest(place, speed);
}
void ScrollView::onRelease(const Touch&) { letGo(); }
void ScrollView::onCancel(const Touch&) { letGo(); }
void ScrollView::onDisable() {
    held = false;
    speed = {};
}

bool ScrollView::takesDrag(Vec2 moved) const {
    Vec2 most = range();
    // Just the main direction counts: a vertical list refuses a drag that goes mostly sideways.
    return std::fabs(moved.x) > std::fabs(moved.y) ? most.x > 0 : most.y > 0;
}
bool ScrollView::catches() const { return !held && speed.length() > 200; }

bool ScrollView::onWheel(float notches) {
    constexpr float notch = 200;
    if (held || range() == Vec2{}) return false;
    // Starts from a goal still being approached, so quick notches add up.
    Vec2 from = goal.value_or(place), by = (range().y > 0 ? Vec2{0, -1} : Vec2{-1, 0}) * (notches * notch);
    scrollTo(rest(from, by / Time::realDelta).value_or(from + by));
    return true;
}

}  // namespace engine
