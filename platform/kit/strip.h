#pragma once
#include <algorithm>
#include <deque>
#include <functional>
#include <utility>

namespace Tovani::Game {

/// An endless road, slope or row of columns: what has fallen behind is dressed anew and laid ahead. Places are
/// distances along the way (for a way down or to the left: the negated coordinate). It knows no engine, so a
/// `Piece` may be the rules' plain data as well as a `Ref<Object>`:
///
///     Strip<Ref<Object>> road{-10, 20, [](auto& stretch) {
///         if (!stretch.piece) stretch.piece = makeTile();  // else it is one from behind: clear it
///         stretch.piece->at(0, 0, stretch.from);
///         if (stretch.number > 2) addObstacles(*stretch.piece);
///     }};
///     road.cover(carZ - 15, carZ + 100);  // every frame
template <class Piece>
class Strip {
public:
    struct Stretch {
        Piece piece{};
        int number = 0;  ///< how many were laid before it
        float from = 0;
        float length = 0;  ///< the strip's usual one, unless dressing changes it; above 0
        float to() const { return from + length; }
    };

    Strip(float start, float length, std::function<void(Stretch&)> dress)
        : start(start), usual(length), front(start), dress(std::move(dress)) {}

    void cover(float behind, float ahead) {
        for (;;) {
            while (!laid.empty() && laid.front().to() < behind) takeUp();
            if (front >= ahead) return;
            Stretch next{{}, count++, front, usual};
            if (!spare.empty()) {
                next.piece = std::move(spare.front());
                spare.pop_front();
            }
            dress(next);
            front = next.to();
            laid.push_back(std::move(next));
        }
    }

    /// For a new run: the next cover() begins at the start again, with the same pieces.
    void restart() {
        while (!laid.empty()) takeUp();
        front = start;
        count = 0;
    }

    /// The stretch that lies there, or null.
    Stretch* at(float place) {
        auto found = std::ranges::find_if(laid, [&](auto& one) { return one.from <= place && place < one.to(); });
        return found == laid.end() ? nullptr : &*found;
    }
    auto begin() { return laid.begin(); }  ///< the hindmost first
    auto end() { return laid.end(); }
    auto begin() const { return laid.begin(); }
    auto end() const { return laid.end(); }

private:
    void takeUp() {
        spare.push_back(std::move(laid.front().piece));
        laid.pop_front();
    }

    float start, usual, front;
    int count = 0;
    std::function<void(Stretch&)> dress;
    std::deque<Stretch> laid;
    std::deque<Piece> spare;
};

}  // namespace Tovani::Game
