#pragma once
#include "app/play/tap_search.h"
#include "games/agile/cs/rules.h"

namespace Tovani::Game::Agile::CS {

/// The beads in the ball's lane, frame by frame from now.
class Dangers {
public:
    /// Keeps off them by a distance and by so many frames.
    Dangers(std::deque<Section> placed, double clock, float spare, size_t spareFrames = 0)
        : placed(std::move(placed)), clock(clock), reach(ballRadius + blockRadius + spare), spareFrames(spareFrames) {}

    bool hit(size_t frame, float y, int colorIndex) {
        while (frames.size() <= frame + spareFrames) addFrame();
        const auto hits = [&](size_t moment) {
            return std::ranges::any_of(frames[moment], [&](const Block& block) {
                return block.colorIndex != colorIndex && std::fabs(block.at.y - y) < reach &&
                       distance(block.at, {0, y}) < reach;
            });
        };
        return hits(frame) ||
               (spareFrames > 0 && (hits(frame + spareFrames) || hits(frame - std::min(frame, spareFrames))));
    }

private:
    void addFrame() {
        auto& near = frames.emplace_back();
        clock += 1.0 / 60;
        for (Section& section : placed)
            for (MovingObject& obstacle : section.obstacles) {
                obstacle.advance(1.0f / 60, clock);
                obstacle.eachBlock([&](Vec2 at, int color) {
                    if (std::fabs(at.x) < reach) near.push_back({at, color});
                });
            }
    }
    std::deque<Section> placed;
    double clock;
    float reach;
    size_t spareFrames;
    std::vector<std::vector<Block>> frames;
};

/// The height from which on the ball has the next colour; out of reach where the section has no such pick-up left.
inline float nextColorAt(const Section& section) {
    for (const Item& item : section.items)
        if (item.touchFunction.functionName == TouchFunction::NextColor && !item.isPickedUp)
            return section.y + item.y - pickupReach;
    return 1e9f;
}

struct Swim {
    Dangers* dangers;
    Player ball;
    float lowest, goal, turnsAt;
    size_t latest = 3600;  ///< the frame by which it must have arrived
    size_t frame = 0;

    bool advance(bool tap) {
        if (tap) ball.Jump();
        ball.advance(1.0f / 60);
        if (ball.body.y > turnsAt) ball.NextColor(), turnsAt = 1e9f;
        return frame < latest && ball.body.y >= lowest && !dangers->hit(frame++, ball.body.y, ball.colorIndex);
    }
    bool arrived() const { return ball.body.y > goal; }
    bool wantsTap() const { return ball.body.velocity < 2; }
    float height() const { return ball.body.y; }
};

}  // namespace Tovani::Game::Agile::CS
