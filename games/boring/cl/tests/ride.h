#pragma once
#include "app/play/tap_search.h"
#include "games/boring/cl/rules.h"

namespace Tovani::Game::Boring::CL {

/// The way along a chain that stands still, with room to spare.
struct Ride {
    const ChallengeGenerator* chain;
    Hopper ring;
    int score;
    float goal, spare;
    bool speedsUp = true;
    float x = 0;

    bool advance(bool tap) {
        if (tap) ring.hop(jumpForce, 1), score += speedsUp;
        ring.advance(1.0f / 60);
        x += scrollSpeed(score) / 60;
        return chain->room({x, ring.y}) > spare;
    }
    bool arrived() const { return x > goal; }
    bool wantsTap() const { return ring.velocity < 2 && ring.y < chain->heightAt(x + 1.5f) - 0.65f; }
    float height() const { return ring.y; }
};

}  // namespace Tovani::Game::Boring::CL
