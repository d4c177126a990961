/*
 * Holds the rules without any drawing: the shapes of rope, the chain that joins them, and the ring
 * that hops along it. The chain moves left by speed times seconds, gains sections ahead and sheds
 * them behind. After each step of a started run the ring's body moves first, then the chain, and
 * the room left between them decides whether the run is over.
 */
#include "games/boring/cl/rules.h"

namespace Tovani::Game::Boring::CL {

float ChallengeInfo::heightAt(float x) const {
    Vec2 from;
    for (Vec2 to : knots) {
        // Starts from the section's origin and eases between knots: with knots (3, 0) and (7, -1),
        // x = 5 is halfway and gives -0.5. Past the last knot the height stays as it is there.
        if (x < to.x) return engine::mix(from.y, to.y, engine::smoothstep(from.x, to.x, x));
        from = to;
    }
    return from.y;
}

float ChallengeInfo::radiusAt(float x) const {
    float radius = ropeRadius;
    // Within a float the rope is as thick as the circle at that point: 0.2 off the middle gives
    // the root of 0.1296 - 0.04, about 0.3 instead of 0.13.
    for (float middle : floats)
        if (const float off = std::fabs(x - middle); off < floatRadius)
            radius = std::max(radius, std::sqrt(floatRadius * floatRadius - off * off));
    return radius;
}

const ChallengeInfo& firstChallenge() {
    static const ChallengeInfo first{{{16, 0}, {26, 0.7f}}};
    return first;
}

// A hop cannot be cut short, so the rope falls only by short steps or very gently; it may rise as it likes.
const std::vector<ChallengeInfo>& challenges() {
    static const std::vector<ChallengeInfo> all{
        {{{12, 0}}, {4, 8}},
        {{{11, 2}, {14, 2}}},
        {{{2, 0}, {22, -1.7f}}},
        {{{7, 1.5f}, {11, 1.5f}, {15, 0.5f}, {19, 0.5f}}},
        {{{3, 0}, {7, -1}, {11, -1}, {17, 0}}, {14}},
        {{{5, 0.7f}, {10, -0.1f}, {15, 0.7f}, {20, 0}, {22, 0}}},
        {{{4, 1}, {9, 1}, {13, 2}, {17, 2}}},
        {{{3, 0}, {7, -1}, {15, -1}, {19, -2}, {23, -2}}},
        {{{13, 2.6f}, {19, 2.6f}, {23, 1.7f}, {27, 1.7f}}, {15}},
        {{{3, 0}, {6, -1.1f}, {13, -1.1f}, {26, -2}, {28, -2}}},
    };
    return all;
}

float scrollSpeed(int score) {
    const int tens = score / 10;
    return static_cast<float>(5 + tens);
}

void ChallengeGenerator::append(engine::Random& random) {
    // Starts where the last section ends, so the rope has no gap; the chain must therefore not be
    // empty. The stored pointer stays good because the list of sections is static and constant.
    sections.push_back({&random.pick(challenges()), sections.back().GetEndPos()});
}

void ChallengeGenerator::start(engine::Random& random) {
    for (int i = 0; i < 3; ++i) append(random);
}

void ChallengeGenerator::scroll(float by, engine::Random& random) {
    travelled += by;
    for (Section& section : sections) section.startPos.x -= by;
    // One new section a call is enough, since the shortest is 12 long and a frame's scroll is far
    // less.
    if (sections.back().GetEndPos().x <= 15) append(random);
    if (sections.front().GetEndPos().x <= -15) sections.pop_front();
}

const ChallengeGenerator::Section& ChallengeGenerator::at(float x) const {
    for (const Section& section : sections)
        if (x < section.GetEndPos().x) return section;
    return sections.back();
}

float ChallengeGenerator::heightAt(float x) const {
    const Section& section = at(x);
    return section.startPos.y + section.info->heightAt(x - section.startPos.x);
}

float ChallengeGenerator::room(Vec2 ring) const {
    const Section& section = at(ring.x);
    // With the rope through the middle, 1.55 - 0.13 = 1.42 is left, or 1.19 at the middle of a
    // float.
    return opening - section.info->radiusAt(ring.x - section.startPos.x) - std::fabs(ring.y - heightAt(ring.x));
}

void CircleMovement::StartTheGame(engine::Random& random) {
    // The exchange returns the old flag, so a second call hops again but does not lengthen the
    // chain.
    if (!std::exchange(started, true)) myGenerator.start(random);
    body.hop(jumpForce, 1);
}

bool CircleMovement::hop() {
    if (!started || isOver) return false;
    ++score;
    body.hop(jumpForce, 1);
    return true;
}

void CircleMovement::advance(float seconds, double clock, engine::Random& random) {
    if (!started) body.y = defaultPosition + 0.2f * static_cast<float>(std::sin(3 * clock));
    if (!started || isOver) return;
    body.advance(seconds);
    myGenerator.scroll(scrollSpeed(score) * seconds, random);
    isOver = room() < 0;
}

}  // namespace Tovani::Game::Boring::CL
