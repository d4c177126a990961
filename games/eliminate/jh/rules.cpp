#include "games/eliminate/jh/rules.h"

#include <algorithm>
#include <cmath>

namespace Tovani::Game::Eliminate::JH {
namespace {

int draw(int min, int max, engine::Random& random) { return min >= max ? min : random.range(min, max); }

}  // namespace

Ring makeRing(int gaps, int deadly, engine::Random& random) {
    std::array<size_t, Shape::pieces> order;
    for (size_t i = 0; i < order.size(); ++i) order[i] = i;
    random.shuffle(order);
    Ring ring;
    size_t next = 0;
    for (int i = 0; i < gaps && next < order.size(); ++i) ring.pieces[order[next++]] = Piece::Gap;
    for (int i = 0; i < deadly && next < order.size(); ++i) ring.pieces[order[next++]] = Piece::Deadly;
    return ring;
}

Level::Level(const LevelData& d, engine::Random& random) {
    int count = std::max(1, draw(d.MinHelixNumber, d.MaxHelixNumber, random));
    timeToPass = draw(d.MinTimeToPassLevel, d.MaxTimeToPassLevel, random);
    for (int i = 0; i < count; ++i) {
        int gaps = draw(d.MinDisablePiecesNumber, d.MaxDisablePiecesNumber, random);
        int deadly = i == 0 ? 0 : draw(d.MinDeadPiecesNumber, d.MaxDeadPiecesNumber, random);
        rings.push_back(makeRing(gaps, deadly, random));
    }
    // The ball begins on a piece, since the tower can't be turned at once.
    auto& top = rings[0].pieces;
    for (int i = 0; i < Shape::pieces && pieceAt(0, 0) == Piece::Gap; ++i) std::ranges::rotate(top, top.begin() + 1);
    ballHeight = targetHeight = Shape::topRing + Shape::thickness / 2 + Shape::ballRadius;
}

void Level::turn(bool left, float seconds) { degrees += (left ? 1.0f : -1.0f) * rotatingSpeed * seconds; }

int Level::stars() const {
    float percent = timeLeft() * 100;
    return percent >= 50 ? 3 : percent >= 30 ? 2 : 1;
}

void Level::moveBall(float dt) {
    constexpr float minScale = 0.8f, maxScale = 1.2f, scaling = 2;
    ballHeight += ballSpeed * dt + 0.5f * fallingSpeed * dt * dt;
    ballSpeed = ballSpeed < fallingSpeed ? fallingSpeed : ballSpeed + fallingSpeed * dt;
    if (ballSpeed > 0) ballWidth = ballWidth < maxScale ? ballWidth + scaling * dt : maxScale;
    else ballWidth = ballWidth > minScale ? ballWidth - scaling * dt : minScale;
}

Piece Level::pieceAt(int ring, float x) const {
    float angle = engine::toDegrees(std::atan2(-Shape::ballPlace, x)) + degrees;
    float turns = angle / 360;
    auto piece = static_cast<size_t>((turns - std::floor(turns)) * Shape::pieces);
    return rings[static_cast<size_t>(ring)].pieces[std::min(piece, size_t{Shape::pieces - 1})];
}

float Level::groundBelow() const {
    for (int ring = below; ring < static_cast<int>(rings.size()); ++ring)
        if (pieceAt(ring, 0) != Piece::Gap) return Shape::ringAt(ring) + Shape::thickness / 2;
    return finishTop();
}

// Three feelers reach down from the ball: in its middle, left and right. The first that meets something decides.
std::optional<float> Level::touch() const {
    bool finish = below == static_cast<int>(rings.size());
    float top = finish ? finishTop() : Shape::ringAt(below) + Shape::thickness / 2;
    if (ballHeight < top || ballHeight - Shape::ballRadius - 0.1f > top) return {};
    float third = 2 * Shape::ballRadius * ballWidth / 3;
    for (float x : {0.0f, -third, third})
        if (finish || pieceAt(below, x) != Piece::Gap) return x;
    return {};
}

Level::Contact Level::contactAt(float x) const {
    if (below == static_cast<int>(rings.size())) return Contact::Finish;
    if (passedCount >= passedCountForBreak) return Contact::Smash;  // whatever piece it is
    return pieceAt(below, x) == Piece::Deadly ? Contact::Death : Contact::Bounce;
}

Level::Step Level::step(float dt, bool clockRuns) {
    Step step;
    if (state == Dead) return step;
    if (state == Living && clockRuns) {
        if (timeCount >= static_cast<float>(timeToPass)) {
            state = Dead;
            step.contact = Contact::TimeUp;
            return step;
        }
        timeCount += dt;
    }
    moveBall(dt);
    if (ballSpeed > 0) return step;
    targetHeight = std::min(targetHeight, ballHeight);
    if (below < static_cast<int>(rings.size()) && ballHeight < Shape::ringAt(below)) {
        step.passedRing = !rings[static_cast<size_t>(below)].smashed;
        passedCount += step.passedRing;
        ++below;
    }
    auto x = touch();
    if (!x) return step;

    ballSpeed = jumpVelocity;
    step = {.landed = true, .x = *x, .top = finishTop(), .ring = below, .passedRing = step.passedRing};
    if (below < static_cast<int>(rings.size())) step.top = Shape::ringAt(below) + Shape::thickness / 2;
    targetHeight = step.top;
    if (state != Living) return step;

    step.contact = contactAt(*x);
    if (step.contact == Contact::Smash) {
        Ring& ring = rings[static_cast<size_t>(below)];
        ring.smashed = true;
        ring.pieces.fill(Piece::Gap);
    }
    if (step.contact == Contact::Death) state = Dead;
    if (step.contact == Contact::Finish) state = Passed;
    passedCount = 0;
    return step;
}

}  // namespace Tovani::Game::Eliminate::JH
