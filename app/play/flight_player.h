#pragma once
#include "app/play/virtual_player.h"
#include "platform/kit/flight/flight_scene.h"

namespace app {

/// Flies a bird just over the lower edge of the next gap, with at most six taps a second.
class Pilot {
public:
    /// Once a frame.
    bool flaps(const Tovani::Game::Flight::GameControl& control) {
        using namespace Tovani::Game::Flight;
        const auto& columns = control.pool.columns;
        const auto ahead = std::ranges::find_if(columns, [](auto& c) { return c.at.x + 0.8f > Bird::x; });
        // A rushing bird is told where the next gap will be.
        const float waiting = control.setup.rushes ? control.pool.nextHeight : 1.2f;
        const float floor = (ahead == columns.end() ? waiting : ahead->at.y) - 0.5f;
        if (++sinceTap < 10 || control.bird.y + control.bird.velocity / 30 > floor) return false;
        sinceTap = 0;
        return true;
    }

    /// Until the bird is dead or has that many points; `height` gives the gap of the column of each number.
    template <class Height>
    void fly(Tovani::Game::Flight::GameControl& control, int score, Height height) {
        control.OnPlay();
        while (control.score < score && !control.bird.isDead) {
            control.pool.nextHeight = height(control.pool.index);
            control.advance(1 / 60.0f, flaps(control));
        }
    }

private:
    int sinceTap = 60;
};

inline void playFlight(VirtualPlayer& player) {
    const auto& control = player.the<Tovani::Game::Flight::FlightScene>().control;
    player.wait(1);
    player.tapAt(player.middle());
    const auto glide = [](Tovani::Game::Flight::GameControl& later, float seconds) { later.advance(seconds, false); };
    for (Pilot pilot;; player.frame()) {
        if (!pilot.flaps(player.foreseen(control, glide))) continue;
        player.touch(player.middle());
        player.frame();
        player.lift();
        player.settle();
    }
}

}  // namespace app
