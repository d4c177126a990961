#pragma once
#include <set>

#include "games/racing/zedezadureve/rules.h"

namespace Tovani::Game::ZedezaDureve {

/// A driver swipes at most once in so many frames, and the swipe counts three frames after it began.
constexpr int framesAMove = 21, framesASwipe = 3;

/// The cars that a driver sees, as he expects them to go on.
struct Outlook {
    Traffic traffic;
    PlayerController player;

    bool advance(float dt) {
        player.steer(dt);
        player.drive(dt);
        traffic.advance(dt, player.box(), player.position.y - recycledBehind);
        return std::ranges::none_of(
            traffic.cars, [&](const CarController& car) { return car.onRoad() && car.box().overlaps(player.box()); });
    }

    bool move(int side) {
        for (int frame = 0; frame < framesAMove; ++frame) {
            if (frame == framesASwipe) player.swipe({0.2f * float(side), 0});
            if (!advance(1.0f / 60)) return false;
        }
        return true;
    }

    std::optional<int> firstOf(int moves, std::set<std::pair<int, float>>& tried) const {
        if (!tried.insert({moves, player.position.x}).second) return {};
        const int inwards = player.position.x > 0 ? -1 : 1;
        const bool outside = std::fabs(player.position.x) > laneWidth;
        for (int side : {outside ? inwards : 0, outside ? 0 : inwards, -inwards})
            if (Outlook later = *this; later.move(side) && (moves == 1 || later.firstOf(moves - 1, tried))) return side;
        return {};
    }
};

/// The side to swipe to, or 0, so as to touch no car in the next three seconds.
inline std::optional<int> wayThrough(const Outlook& outlook) {
    std::set<std::pair<int, float>> tried;
    return outlook.firstOf(9, tried);
}

}  // namespace Tovani::Game::ZedezaDureve
