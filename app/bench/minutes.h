#pragma once

namespace app {

/// Seconds of the processor that a minute costs in which nobody touches the screen.
struct QuietMinutes {
    double hub, sea, tree, pause;
};
QuietMinutes quietMinutes();

}  // namespace app
