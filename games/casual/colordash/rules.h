#pragma once
#include <deque>
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Casual::ColorDash {

constexpr float orbit = 1.75f;  ///< of the ball and of the rings' middle, round the course axis
constexpr int colorCount = 5;

/// A ring of equal parts, which belong to its colour groups in turn. A "Perfect" marker floats before the middle of
/// each part of group 0, whose colour the ball wears.
struct Hurdle {
    static constexpr float perfectReach = 11;  ///< degrees to either side

    float z;
    int parts;
    std::vector<int> availableoptions;  ///< the groups' colours
    float turnRate;
    float rotationspeed = 1;  ///< its angle

    float partDegrees() const { return 360.0f / static_cast<float>(parts); }
    float middleOf(int part) const { return rotationspeed + partDegrees() * static_cast<float>(part); }
    int partAt(float degrees) const;
    int typeofhurdle(int part) const { return availableoptions[static_cast<size_t>(part) % availableoptions.size()]; }
};

float NewIncrementationValue(int score);
bool IncrementOrNot(int score, float speed);

/// The ball's direction from the axis for a touch this far from the control ring's centre; none out of its reach.
std::optional<float> lookforangle(engine::Vec2 touch);

class Course {
public:
    struct Contact {
        enum Kind : uint8_t { Pass, Perfect, Crash } kind;
        Hurdle hurdle;
        int shown = 0;  ///< the number that floats up
    };

    explicit Course(uint64_t seed);
    std::optional<Contact> advance(float seconds);
    float ownColorAhead() const;  ///< degrees at which the ball, once it gets to the next ring, meets its own colour

    bool gameStarted = false, gameover = false;
    int score = 0, star_score = 0, perfect_score = 5;
    float z = 0, degrees = -90, speed;
    int type = 0;                         ///< the ball's colour
    std::deque<Hurdle> hurdlesGenerated;  ///< nearest first

private:
    engine::Random random;
    float zposition;
    float sinceContact = 1;

    void GenerateHurdle();
    Contact meet(const Hurdle& hurdle);
};

}  // namespace Tovani::Game::Casual::ColorDash
