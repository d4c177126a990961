/*
 * Lets one finger pick up a piece, carry it and drop it. onPress fills `taken`, follow moves
 * `middle`, and release or cancel ends in putBack, which starts the glide home. pose works out
 * from these and from `glides` where a piece is to be drawn at the moment, so nothing has to be
 * stepped each frame.
 */
#include "platform/kit/carrier.h"

#include "engine/core/time.h"
#include "engine/scene/ease.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game {

using namespace engine;

namespace {

constexpr float tapReach = 32;  // a thumb rolls this far without meaning to move
constexpr float liftTime = 0.07f, homeTime = 0.14f, arriveTime = 0.26f;

float share(double since, float seconds) { return clamp01(static_cast<float>(Time::real - since) / seconds); }

}  // namespace

Carrier::Pose Carrier::pose(int piece, Pose rest) const {
    if (piece == held())
        return dragged || liftsAtPress ? Pose{middle, mix(rest.scale, 1.0f, share(liftedAt, liftTime))} : rest;
    const auto glide = glides.find(piece);
    if (glide == glides.end()) return rest;
    const auto& [from, since] = glide->second;
    // No starting pose means a new arrival, which grows in place; the floor of 0.01 keeps its
    // scale above zero.
    if (!from) return {rest.middle, rest.scale * std::max(0.01f, ease::outBack(share(since, arriveTime)))};
    // Halfway through homeTime, ease-out has covered 0.75 of the way.
    const float way = ease::outQuad(share(since, homeTime));
    return {mix(from->middle, rest.middle, way), mix(from->scale, rest.scale, way)};
}

void Carrier::putBack() {
    if (!taken) return;
    // The pose is read before the reset, while the piece still counts as held; the glide so starts
    // where the finger left it.
    glides[taken->piece] = {pose(taken->piece, taken->rest), Time::real};
    taken.reset();
}

void Carrier::arrive(int piece) { glides[piece] = {std::nullopt, Time::real}; }

void Carrier::onPress(const Touch& touch) {
    if (taken || !shell.playing()) return;
    const Vec2 at = toLocal(object(), touch.position);
    taken = pieceAt(at);
    if (!taken) return;
    finger = touch.finger;
    dragged = false;
    liftedAt = Time::real;
    const Vec2 half = taken->size / 2;
    // The grip is in units of the full-size piece: at a rest scale of 0.5, a touch 30 beside the
    // middle gives 60. It is kept within the piece's width, and the piece floats above the finger
    // by `gap`.
    grip = {std::clamp((at.x - taken->rest.middle.x) / taken->rest.scale, -half.x, half.x), -half.y - gap};
    middle = at - grip;
    sounds().play("tap");
}

void Carrier::follow(const Touch& touch) {
    middle = toLocal(object(), touch.position) - grip;
    if (!dragged && distance(touch.position, touch.start) >= tapReach) {
        dragged = true;
        // A piece that lifts only when dragged starts growing here, not at the press.
        if (!liftsAtPress) liftedAt = Time::real;
    }
    if (dragged) hover(taken->piece, middle);
}

void Carrier::onDrag(const Touch& touch) {
    if (taken && touch.finger == finger) follow(touch);
}

void Carrier::onRelease(const Touch& touch) {
    if (!taken || touch.finger != finger) return;
    if (!shell.playing()) return putBack();
    follow(touch);
    const int piece = held();
    // Comes before tapped and drop, so a refused piece is already on its way home; the number had
    // to be read first, as this clears `taken`.
    putBack();
    if (!dragged) return tapped(piece);
    if (!drop(piece, middle)) sounds().play("slide");
    else if (glides[piece].from) glides.erase(piece);  // unless its successor is arriving
}

void Carrier::onCancel(const Touch& touch) {
    // An interrupted touch neither taps nor drops.
    if (touch.finger == finger) putBack();
}

}  // namespace Tovani::Game
