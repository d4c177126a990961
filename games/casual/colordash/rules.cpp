/*
 * Flies a ball along z through turning rings, scoring where it meets a part of its own colour.
 * Course::advance moves everything by one time step and hands the front ring, once reached, to
 * meet, which scores or ends the run. A ring left behind is replaced at the far end, and the ball
 * takes the group 0 colour of the new front ring. A crash empties the queue, so its front may not
 * be read after that.
 */
#include "games/casual/colordash/rules.h"

#include "platform/kit/wrapped_index.h"

#include <numeric>

namespace Tovani::Game::Casual::ColorDash {

using namespace engine;

namespace {

// The one difficulty there is makes the ball a fifth faster and the spacing a tenth shorter.
constexpr float firstSpeed = 14 * 1.2f, uncutDistance = 40, distancetoadd = uncutDistance * 0.9f;
constexpr float distValue = 0.97f;
constexpr float contactPause = 1;  // no ring counts so soon after another

struct Template {
    size_t groups;
    int parts;
};
// Parts are a multiple of groups, so the colours still alternate where the ring closes, and groups
// may not exceed colorCount.
constexpr Template templates[] = {{2, 2}, {3, 3}, {4, 4}, {2, 4}, {5, 5}, {3, 6}};

}  // namespace

// Parts are centred on multiples of partDegrees, so rounding finds the nearest middle: with 4
// parts, the ball at -90 and the ring at 1, -91 / 90 rounds to -1, which wraps to part 3.
int Hurdle::partAt(float degrees) const {
    return wrappedIndex(static_cast<int>(std::lround((degrees - rotationspeed) / partDegrees())), parts);
}

float NewIncrementationValue(int score) {
    if (score < 1000) return 0.17f;
    if (score > 1000 && score < 2000) return 0.1f;
    return score > 3000 ? 0.05f : 0;
}

bool IncrementOrNot(int score, float speed) { return score < 1000 ? speed <= 25 : score <= 2000 || score >= 3000; }

std::optional<float> lookforangle(Vec2 touch) {
    return touch.length() < distValue ? std::optional(angleOf(touch)) : std::nullopt;
}

Course::Course(uint64_t seed) : speed(firstSpeed), random(seed), zposition(uncutDistance + 30) {
    for (int i = 0; i < 5; ++i) GenerateHurdle();
    type = hurdlesGenerated.front().availableoptions[0];
}

void Course::GenerateHurdle() {
    const Template& shape = random.pick(templates);
    std::vector<int> options(colorCount);
    std::iota(options.begin(), options.end(), 0);
    random.shuffle(options);
    options.resize(shape.groups);
    hurdlesGenerated.push_back({zposition, shape.parts, std::move(options), random.range(-50.0f, 50.0f)});
    // Above speed 30, 1.2 s of flight is more than 36, so the gap widens to outlast contactPause.
    zposition += std::max(distancetoadd, speed * (contactPause + 0.2f));
}

std::optional<Course::Contact> Course::advance(float seconds) {
    for (Hurdle& hurdle : hurdlesGenerated) hurdle.rotationspeed += hurdle.turnRate * seconds;
    if (!gameStarted) return {};
    z += speed * seconds;
    sinceContact += seconds;
    if (gameover) {
        // After a crash the ball coasts for 0.2 s before the course stands still.
        gameStarted = sinceContact < 0.2f;
        return {};
    }
    if (IncrementOrNot(score, speed)) speed += NewIncrementationValue(score) * seconds;
    if (z < hurdlesGenerated.front().z) return {};

    std::optional<Contact> contact;
    if (sinceContact >= contactPause) contact = meet(hurdlesGenerated.front());
    if (gameover) {
        hurdlesGenerated.clear();
    } else {
        hurdlesGenerated.pop_front();
        GenerateHurdle();
        type = hurdlesGenerated.front().availableoptions[0];
    }
    return contact;
}

// Adds the turn still to come at the present speed: a ring 70 ahead at speed 16.8 is about 4.2 s
// away, so a turnRate of 50 adds some 208 degrees.
float Course::ownColorAhead() const {
    const Hurdle& next = hurdlesGenerated.front();
    return next.middleOf(0) + next.turnRate * (next.z - z) / speed;
}

Course::Contact Course::meet(const Hurdle& hurdle) {
    sinceContact = 0;
    const int part = hurdle.partAt(degrees);
    if (hurdle.typeofhurdle(part) != type) {
        gameover = true;
        return {Contact::Crash, hurdle};
    }
    ++score;
    if (std::fabs(std::remainder(degrees - hurdle.middleOf(part), 360.0f)) > Hurdle::perfectReach) {
        perfect_score = 5;
        return {Contact::Pass, hurdle, 1};
    }
    // The bonus grows by 4 with each Perfect in a row, 9 then 13, and comes on top of the point
    // for passing.
    perfect_score += 4;
    score += perfect_score;
    ++star_score;
    return {Contact::Perfect, hurdle, perfect_score};
}

}  // namespace Tovani::Game::Casual::ColorDash
