#pragma once
#include <deque>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "platform/kit/hopper.h"

namespace Tovani::Game::Boring::CL {

using engine::Vec2;

constexpr float jumpForce = 5;
constexpr float opening = 1.55f;  ///< from the middle of the ring to its inner edge
constexpr float ropeRadius = 0.13f, floatRadius = 0.36f;
constexpr float defaultPosition = -0.55f;

/// A section of rope, from its own origin: it eases from knot to knot, and may carry cork floats.
struct ChallengeInfo {
    std::vector<Vec2> knots;
    std::vector<float> floats = {};

    Vec2 endPos() const { return knots.back(); }
    float heightAt(float x) const;
    float radiusAt(float x) const;
};
const ChallengeInfo& firstChallenge();
const std::vector<ChallengeInfo>& challenges();

float scrollSpeed(int score);

/// The chain of sections that goes by the ring, which stays at x = 0.
class ChallengeGenerator {
public:
    struct Section {
        const ChallengeInfo* info;
        Vec2 startPos;
        Vec2 GetEndPos() const { return startPos + info->endPos(); }
    };
    std::deque<Section> sections{{&firstChallenge(), {-6, 0}}};
    float travelled = 0;

    void start(engine::Random& random);
    void scroll(float by, engine::Random& random);
    float heightAt(float x) const;
    /// What is left between the rope at x and a ring at that height; below 0 they touch.
    float room(Vec2 ring) const;

private:
    const Section& at(float x) const;
    void append(engine::Random& random);
};

/// The ring and its run.
struct CircleMovement {
    ChallengeGenerator myGenerator;
    Hopper body{defaultPosition};
    int score = 0;
    bool started = false, isOver = false;

    void StartTheGame(engine::Random& random);  ///< the first hop, which scores nothing
    bool hop();
    void advance(float seconds, double clock, engine::Random& random);
    float room() const { return myGenerator.room({0, body.y}); }
};

}  // namespace Tovani::Game::Boring::CL
