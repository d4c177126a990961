#pragma once
#include "app/play/tap_search.h"
#include "games/agile/cs/rules.h"

namespace Tovani::Game::Agile::CS {

/// The heights that are deadly for one colour, frame by frame from now.
class Dangers {
public:
    Dangers(std::deque<Section> placed, int colorIndex, double clock, float spare)
        : placed(std::move(placed)), colorIndex(colorIndex), clock(clock), reach(ballRadius + blockRadius + spare) {}

    bool hit(size_t frame, float y) {
        while (frames.size() <= frame) addFrame();
        return std::ranges::any_of(frames[frame], [&](Vec2 at) { return distance(at, {0, y}) < reach; });
    }

private:
    void addFrame() {
        auto& near = frames.emplace_back();
        clock += 1.0 / 60;
        for (Section& section : placed)
            for (MovingObject& obstacle : section.obstacles) {
                obstacle.advance(1.0f / 60, clock);
                obstacle.eachBlock([&](Vec2 at, int color) {
                    if (color != colorIndex && std::fabs(at.x) < reach) near.push_back(at);
                });
            }
    }
    std::deque<Section> placed;
    int colorIndex;
    double clock;
    float reach;
    std::vector<std::vector<Vec2>> frames;
};

struct Swim {
    Dangers* dangers;
    Player ball;
    float lowest, goal;
    size_t frame = 0;

    bool advance(bool tap) {
        if (tap) ball.Jump();
        ball.advance(1.0f / 60);
        return ball.body.y >= lowest && !dangers->hit(frame++, ball.body.y);
    }
    bool arrived() const { return ball.body.y > goal; }
    bool wantsTap() const { return ball.body.velocity < 2; }
    float height() const { return ball.body.y; }
};

}  // namespace Tovani::Game::Agile::CS
