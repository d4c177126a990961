/*
 * Plans jumps by trying taps on copies of the ninja. planJumps hands app::findTaps a Try, which
 * steps its own ninja frame by frame and slashes by the same shouldSlash test as the live play.
 */
#pragma once
#include "app/play/tap_search.h"
#include "games/agile/fn/rules.h"

namespace Tovani::Game::Agile::FN {

constexpr Vec2 leftHalf{0.25f, 0.4f}, rightHalf{0.75f, 0.4f};

inline bool shouldSlash(const FNPlayerController& ninja) {
    const FNObstacleController* target = ninja.inReach();
    return ninja.isGrounded && target && target->isAttackable;
}

/// The jumps that bring the ninja so much further, if he slashes what comes once he has stood for `settle` frames.
inline std::optional<std::vector<int>> planJumps(const FNPlayerController& from, float way, int settle) {
    struct Try {
        FNPlayerController ninja;
        float goal;
        // Starting at 60 lets a settle of up to 60 frames slash from the first step.
        int settle, stood = 60;
        bool advance(bool tap) {
            // A tap that doesn't become a jump ends this attempt.
            if (tap && ninja.CheckMovement(leftHalf) != FNPlayerController::Act::jump) return false;
            if (!tap && stood >= settle && shouldSlash(ninja)) ninja.CheckMovement(rightHalf);
            ninja.advance();
            stood = ninja.isGrounded ? stood + 1 : 0;
            return !ninja.isLose() && ninja.position.y > -1;
        }
        bool arrived() const { return ninja.position.x >= goal && ninja.isGrounded; }
        bool wantsTap() const { return false; }
        // Folds the state into one number: y 1.5, rising, double jump available and score 2 give 6
        // + 80 + 40 + 320 = 446.
        float height() const {
            return std::round(ninja.position.y * 4) + 40 * ninja.canDoubleJump + 80 * (ninja.velocity.y > 0) +
                   160 * ninja.score;
        }
    };
    return app::findTaps(Try{from, from.position.x + way, settle});
}

}  // namespace Tovani::Game::Agile::FN
