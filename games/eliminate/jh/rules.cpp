/*
 * Builds random towers that can be played and moves the ball through them frame by frame. The
 * constructor draws the rings from top to bottom, each against the one above. step() then runs the
 * clock, moves the ball, counts a passed ring, looks for a touch and decides what the touch means.
 * The detector's currentHelix says which ring is next, and equals the number of rings at the
 * finish, so it must be tested before it is used as an index.
 */
#include "games/eliminate/jh/rules.h"

#include <algorithm>
#include <cmath>

#include "platform/kit/wrapped_index.h"

namespace Tovani::Game::Eliminate::JH {
namespace {

// Equal or reversed ends give `min` without drawing a random number.
int draw(int min, int max, engine::Random& random) { return min >= max ? min : random.range(min, max); }

// The index may run past either end: the neighbours of piece 0 are 11 and 1.
HelixPiece pieceOf(const HelixController& ring, int index) {
    return ring.helixPieces[static_cast<size_t>(wrappedIndex(index, Shape::pieces))];
}

// One bounce turns the tower by 48 degrees: over one deadly piece, never over two.
bool reachesGap(const HelixController& ring, int from, int way) {
    // The 48 degrees come from the jump: up at 12 against a pull of 25 lasts 2 * 12 / 25 = 0.96
    // seconds, at 50 degrees a second. A piece is 30 degrees wide, so two deadly ones take 60. The
    // count starts again at a harmless piece, where the ball can land in between.
    for (int i = 1, deadly = 0; i < Shape::pieces && deadly < 2; ++i) {
        const HelixPiece piece = pieceOf(ring, from + way * i);
        if (piece == HelixPiece::Gap) return true;
        deadly = piece == HelixPiece::Deadly ? deadly + 1 : 0;
    }
    return false;
}

// A normal piece needs a gap in one direction only. Deadly pieces need no way out, as the ball
// never rests on them.
bool leavesAWay(const HelixController& ring) {
    for (int i = 0; i < Shape::pieces; ++i) {
        const auto deadly = [&](int beside) { return pieceOf(ring, i + beside) == HelixPiece::Deadly; };
        if (deadly(-1) && deadly(0) && deadly(1)) return false;
        if (pieceOf(ring, i) == HelixPiece::Normal && !reachesGap(ring, i, 1) && !reachesGap(ring, i, -1)) return false;
    }
    return true;
}

}  // namespace

// Takes the places in random order: the first ones become gaps, so they are settled before a
// deadly piece is tried. A deadly piece is set on trial and taken back if it closes the way;
// `deadly` drops only when it stays, so later places can still make up for it. With no gaps asked
// for, no deadly piece passes and the ring stays normal.
HelixController handlingHelix(int gaps, int deadly, const HelixController& above, engine::Random& random) {
    std::array<size_t, Shape::pieces> order;
    for (size_t i = 0; i < order.size(); ++i) order[i] = i;
    random.shuffle(order);
    HelixController ring;
    for (size_t at : order) {
        if (gaps-- > 0) {
            ring.disable(at);
        } else if (deadly > 0 && above.helixPieces[at] != HelixPiece::Gap) {
            ring.setDeadPiece(at);
            if (leavesAWay(ring)) --deadly;
            else ring.setNormalPiece(at);
        }
    }
    return ring;
}

Level::Level(const LevelData& d, engine::Random& random) {
    int count = std::max(1, draw(d.MinHelixNumber, d.MaxHelixNumber, random));
    timeToPassLevel = draw(d.MinTimeToPassLevel, d.MaxTimeToPassLevel, random);
    // Ring 0 gets no deadly pieces, and is turned before ring 1 is made, so that ring 1 is checked
    // against the final gaps above it.
    for (int i = 0; i < count; ++i) {
        int gaps = draw(d.MinDisablePiecesNumber, d.MaxDisablePiecesNumber, random);
        int deadly = i == 0 ? 0 : draw(d.MinDeadPiecesNumber, d.MaxDeadPiecesNumber, random);
        rings.push_back(handlingHelix(gaps, deadly, i == 0 ? HelixController{} : rings.back(), random));
        // The ball begins on a piece, since the tower can't be turned at once.
        auto& top = rings[0].helixPieces;
        // At most one full round, so a ring of nothing but gaps can't hang the loop.
        for (int turns = 0; turns < Shape::pieces && pieceAt(0, 0) == HelixPiece::Gap; ++turns)
            std::ranges::rotate(top, top.begin() + 1);
    }
    // The ball rests on the top ring: -1 + 0.4 + 0.72 = 0.12.
    player.height = player.targetY = Shape::firstHelixPosition + Shape::thickness / 2 + Shape::ballRadius;
}

// Of 40 seconds, 20 used leave 50 percent and earn three stars, 25 leave 37.5 and earn two, 35
// leave 12.5 and earn one.
int Level::stars() const {
    float percent = timeLeft() * 100;
    return percent >= threeStarPercentTime ? 3 : percent >= twoStarPercentTime ? 2 : 1;
}

// With the tower unturned, x = 0 lies at -90 degrees, which is -0.25 turns, wrapped to 0.75, and
// 0.75 * 12 = 9: the border of pieces 8 and 9.
size_t Level::indexAt(float x) const {
    float angle = engine::toDegrees(std::atan2(-Shape::ballPlace, x)) + rotator.degrees;
    float turns = angle / 360;
    auto piece = static_cast<size_t>((turns - std::floor(turns)) * Shape::pieces);
    // Rounding can make the share a full 1, which would give piece 12.
    return std::min(piece, size_t{Shape::pieces - 1});
}

// `ring` isn't checked here; touch() and contactAt() deal with the finish before they ask.
HelixPiece Level::pieceAt(int ring, float x) const { return rings[static_cast<size_t>(ring)].helixPieces[indexAt(x)]; }

void Level::setContinueGame() {
    const int below = helixDetector.currentHelix;
    // Looks a full radius to each side, wider than the feelers in touch(), so the ball doesn't die
    // at once on a neighbouring piece.
    for (float x : {-Shape::ballRadius, 0.0f, Shape::ballRadius})
        if (pieceAt(below, x) == HelixPiece::Deadly) rings[static_cast<size_t>(below)].setNormalPiece(indexAt(x));
    player.playerState = PlayerState::Living;
}

// Only the middle counts, so the shadow falls through a gap even where the ball's edge would still
// catch.
float Level::groundBelow() const {
    for (int ring = helixDetector.currentHelix; ring < static_cast<int>(rings.size()); ++ring)
        if (pieceAt(ring, 0) != HelixPiece::Gap) return Shape::ringAt(ring) + Shape::thickness / 2;
    return finishTop();
}

// Three feelers reach down from the ball: in its middle, left and right. The first that meets something decides.
std::optional<float> Level::touch() const {
    const int below = helixDetector.currentHelix;
    bool finish = below == static_cast<int>(rings.size());
    float top = finish ? finishTop() : Shape::ringAt(below) + Shape::thickness / 2;
    // Touching begins 0.1 before the ball's underside meets the surface and ends when its middle
    // is below it. For ring 0, with its top at -0.6, that is from 0.22 down to -0.6.
    if (player.height < top || player.height - Shape::ballRadius - 0.1f > top) return {};
    float third = 2 * Shape::ballRadius * player.scale / 3;
    // The middle goes first: an edge over a deadly piece does no harm while the middle stands on a
    // normal one.
    for (float x : {0.0f, -third, third})
        if (finish || pieceAt(below, x) != HelixPiece::Gap) return x;
    return {};
}

Level::Contact Level::contactAt(float x) const {
    // The finish comes before the smash, so a long fall onto it still passes the level.
    const int below = helixDetector.currentHelix;
    if (below == static_cast<int>(rings.size())) return Contact::Finish;
    if (helixDetector.passedCount >= helixPassedCountForBreak) return Contact::Smash;  // whatever piece it is
    return pieceAt(below, x) == HelixPiece::Deadly ? Contact::Death : Contact::Bounce;
}

bool Level::countingDownTimeBar(float dt) {
    if (timeCount >= static_cast<float>(timeToPassLevel)) return false;
    timeCount += dt;
    return true;
}

// A dead ball stands still. After the finish it goes on moving and bouncing, but without clock or
// contacts.
Level::Step Level::step(float dt, bool clockRuns) {
    Step step;
    int& below = helixDetector.currentHelix;
    if (player.playerState == PlayerState::Die) return step;
    if (player.isLiving() && clockRuns && !countingDownTimeBar(dt)) {
        player.playerDie();
        return {.contact = Contact::TimeUp};
    }
    player.move(dt);
    // A rising ball touches nothing, so it can leave the surface it has just bounced from.
    if (player.currentJumpVelocity > 0) return step;
    if (below < static_cast<int>(rings.size()) && player.height < Shape::ringAt(below)) {
        // A smashed ring is fallen through without being counted, so a smash doesn't help towards
        // the next one.
        step.passedRing = !rings[static_cast<size_t>(below)].smashed;
        helixDetector.passedCount += step.passedRing;
        ++below;
    }
    auto x = touch();
    if (!x) return step;

    step = {.landed = true, .x = *x, .top = finishTop(), .ring = below, .passedRing = step.passedRing};
    if (below < static_cast<int>(rings.size())) step.top = Shape::ringAt(below) + Shape::thickness / 2;
    // Bounces even on a deadly piece, so a revived ball already has its upward speed.
    player.bounce(step.top);
    if (!player.isLiving()) return step;

    step.contact = contactAt(*x);
    if (step.contact == Contact::Smash) rings[static_cast<size_t>(below)].shatterAllPieces();
    if (step.contact == Contact::Death) player.playerDie();
    if (step.contact == Contact::Finish) player.playerState = PlayerState::PassLevel;
    // Only after contactAt(), which needs the count of this fall to tell a smash from a bounce.
    helixDetector.resetPassedCount();
    return step;
}

}  // namespace Tovani::Game::Eliminate::JH
