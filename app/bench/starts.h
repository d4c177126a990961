#pragma once
#include <string>

namespace app {

// Both fork, so they come before this process has threads. What never gets there takes infinitely long.

/// Seconds from the start of the app's process until the hub of a player who comes back has answered a finger.
double secondsToHub();

struct Launch {
    std::string game;
    double seconds = 0;
};

/// From the tap on a fruit until the first words of its game's start panel are drawn. Frames count with their
/// processor time, and with a sixtieth of a second at least. Games over the budget are printed.
Launch slowestLaunch(double budget);

}  // namespace app
