/*
 * Paints the board back to front from the game's present state. drawPlay sets the order: road and
 * pond, runway and goal, berths, flights, the guide's advice, and last the plane under the finger.
 * A place number ties the layers together, so a plane in flight shows up twice, faded at its berth
 * by drawBerth and solid on the road by drawFlight. guideGesture and drawAdvice both follow the
 * guide's mark, so hand and text agree.
 */
#include "games/casual/duvorodova/field.h"
#include "platform/look/meter.h"
#include "platform/look/speech.h"

namespace Tovani::Game::Casual::DuvorOdova {

using namespace engine;

void Field::draw(Painter& p) {
    const Rect airfield = Rect::centred(ground->position().xy(), roadHalf * 2 * ground->scale().x);
    drawMeadow(p, object().rect(), horizon, airfield, shell.palette);
}

// Behind an open dialog, where the road looks out at both sides.
bool Field::isPondHidden() const {
    // A veil still fading in lets the pond show through, so it counts as hidden only at full
    // alpha.
    if (!IsDialogShowed() || dialog->veil().alpha() < 1) return false;
    // The ground's height counts upwards from the screen's middle and the dialog's edges downwards
    // from its top, hence the subtraction.
    const float middle = stage().screen().y / 2 - ground->position().y,
                half = (roadHalf.y - roadWidth / 2) * ground->scale().x;
    return dialog->upperEdge() < middle - half && dialog->lowerEdge() > middle + half;
}

void Field::drawPlay(Painter& p) const {
    const Ledger& ledger = game->ledger;
    const bool isPondSeen = !isPondHidden();
    // With the pond covered, both berth loops run zero times. Flights are still drawn, since the
    // road can be seen beside the dialog.
    const int count = static_cast<int>(berths.size()), afloat = isPondSeen ? count : 0;
    drawRoad(p, shell.palette);
    if (isPondSeen) drawPond(p, shell.palette);
    drawRunway(p, ledger.num_slot, game->numRun(), ledger.unlocked_airline, held && !game->IsFull());
    drawGoal(p, ledger.unlocked_airline, goalReached.hump(0.25f));
    for (int i = 0; i < afloat; ++i)
        drawPontoon(p, berths[i].at, shownUnit * 1.06f, held && game->merges(held->place, i));
    // A loop of its own, after the pontoons, so that no pontoon is painted over a neighbour's
    // plane.
    for (int i = 0; i < afloat; ++i) drawBerth(p, i);
    for (int i = 0; i < count; ++i) drawFlight(p, i);
    drawAdvice(p);
    if (!held) return;
    p.glow(held->at - Vec2{16, 40}, {shownUnit * 0.6f, shownUnit * 0.5f}, look::night.alpha(0.3f));
    drawPlane(p, game->parkingManager.places[held->place].plane->level, {held->at}, shownUnit * 1.2f, true);
}

void Field::drawBerth(Painter& p, int place) const {
    const auto& [plane, box] = game->parkingManager.places[place];
    const Berth& berth = berths[place];
    const float side = shownUnit * look::popSize(berth.appeared.since());
    // Before opening, the timer counts the wait for the automatic opening, so the lid stays at 0.
    // Once opened it counts down openTime, and the share left is turned round to run from 0 to 1.
    if (box)
        drawGiftBox(p, berth.at, side, box->planeIndex >= 4, box->opened ? 1 - *box->timer / GiftBox::openTime : 0);
    // The held plane is left out here because drawPlay paints it at the finger.
    if (!plane || (held && held->place == place)) return;
    const Vec2 at = mix(berth.slidFrom, berth.at, ease::outQuad(berth.slid.share(0.16f)));
    const float spin = berth.merged.share(0.4f);
    if (plane->flying()) {
        p.pushAlpha(0.4f);
        drawPlane(p, plane->level, {at}, side);
        p.popAlpha();
        p.circle(at, 38, white.alpha(0.92f));
        p.picture("ui/undo", at, 48, shell.palette.pop);
    } else if (spin < 1 && plane->level > 1) {
        // The merge has already raised the level, so two planes of the level below circle into
        // each other, starting 180 degrees apart. Halfway, at spin 0.5, they are 35 from the
        // middle, turned by 200 degrees and at 0.8 of their size.
        for (float start : {0.0f, 180.0f}) {
            const float turn = start + 400 * spin;
            drawPlane(p, plane->level - 1, {at + Vec2{70 * (1 - spin), 0}.rotated(turn), turn},
                      side * (1 - 0.4f * spin), true);
        }
    } else {
        p.glow(at - Vec2{6, 10}, Vec2{0.5f, 0.42f} * side, shell.palette.deep.alpha(0.35f));
        // The swelling starts 0.4 s after the merge, just when the circling pair has met.
        drawPlane(p, plane->level, {at}, side * (1 + 0.25f * look::hump(berth.merged.since() - 0.4f, 0.2f)));
    }
    drawLevelTag(p, plane->level, berth.at + Vec2{0.38f, -0.36f} * shownUnit);
}

void Field::drawFlight(Painter& p, int place) const {
    const auto& plane = game->parkingManager.places[place].plane;
    // A positive wait means the plane is still queued for take-off after loading, so it isn't on
    // the road yet.
    if (!plane || !plane->flying() || plane->flyPlane->wait > 0) return;
    const FlyPlane& copy = *plane->flyPlane;
    Pose pose = onRoad(copy.flown / lapLength);
    if (copy.returning) {
        const Vec2 home = berths[place].at;
        // While returning, flown stands still, so the flight home starts from a fixed point of the
        // road. Angles count from the x axis but planes are drawn nose up, hence the 90 degrees.
        pose = {mix(pose.at, home, copy.returned / FlyPlane::returnTime), angleOf(home - pose.at) - 90};
    } else {
        const Color puff = copy.lapSpeed > plane->model().speed ? look::sunLight : white;
        // Five puffs trail from 0.72 to 1.6 behind the plane, shrinking and fading. Just after the
        // start line these distances are negative, and wrapping puts the puffs on the end of the
        // lap.
        for (float behind = 1; behind <= 5; ++behind)
            p.circle(onRoad(look::wrapped(copy.flown - 0.5f - 0.22f * behind, lapLength) / lapLength).at,
                     20 - 2.5f * behind, puff.alpha(0.8f - 0.13f * behind));
    }
    p.glow(pose.at - Vec2{14, 26}, {74, 66}, look::night.alpha(0.35f));
    drawPlane(p, plane->level, pose, 168, true);
}

void Field::drawLevel(Painter& p, Rect box) const {
    const Ledger& ledger = game->ledger;
    p.roundBox(box, 50, white.alpha(0.88f));
    p.picture("ui/star", Vec2{box.x + 58, 3}, 108, shell.palette.pop);
    p.text(concat(ledger.player_level), {box.x + 58, -1}, look::round(look::noteSize, white));
    // Both are whole numbers, so without the casts the share would be 0 until the level is full.
    // The divisor is at least 10, by the ledger's limits.
    const float share = static_cast<float>(ledger.e_point) / static_cast<float>(ledger.pass_level_point);
    look::drawMeter(p, {box.x + 112, -17, 155, 35}, share, shell.palette.pop, look::sand);
}

look::Gesture Field::guideGesture() const {
    const GuideMark mark = game->guideManager.mark();
    if (mark == GuideMark::none) return {};
    const auto& places = game->parkingManager.places;
    for (int i = 0; i < std::ssize(places); ++i) {
        if (mark == GuideMark::returnGuide && places[i].plane && places[i].plane->earning())
            return look::Gesture::tap(placeOf(i));
        if (mark == GuideMark::startGuide && places[i].idle()) return look::Gesture::drag({placeOf(i), runwayAt});
        // Looking only at places before i tests each pair once and never a place with itself.
        for (int other = 0; mark == GuideMark::mergeGuide && other < i; ++other)
            if (game->merges(i, other)) return look::Gesture::drag({placeOf(i), placeOf(other)});
    }
    // Reached for the buying step, and also when no place suits the mark, such as a merge step
    // without a matching pair. The button lives outside the ground, so its position is converted
    // first.
    return look::Gesture::tap((ground->world().inverse() * buyButton->object().worldPosition()).xy() + Vec2{170, 30});
}

void Field::drawAdvice(Painter& p) const {
    // Indexed by the number of the mark, so the order must follow GuideMark.
    constexpr const char* advice[]{"", "买两架飞机吧", "把相同的飞机拖到一起", "拖上跑道，飞一圈赚一圈",
                                   "点停机位，把飞机叫回来"};
    const GuideMark mark = game->guideManager.mark();
    if (mark == GuideMark::none) return;
    const Vec2 at{0, roadHalf.y};
    look::drawSpeechBubble(p, Rect::centred(at, {600, 92}), 46, at + Vec2{-290, 96}, look::paper);
    p.text(advice[static_cast<int>(mark)], at, look::round(look::bodySize));
}

}  // namespace Tovani::Game::Casual::DuvorOdova
