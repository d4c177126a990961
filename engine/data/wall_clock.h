#pragma once
#include "engine/data/date_time.h"

namespace engine {

// The time of day that the whole app goes by. The main loop refreshes it once a frame, so that all
// code of a frame sees one moment; a test or a virtual clock sets it.
class WallClock {
public:
    DateTime utcNow() const;
    void refresh();             // reads the system's clock, unless the time was set
    void set(DateTime moment);  // holds this moment until the next set() or followSystem()
    void followSystem();

private:
    enum class Mode { Live, Frame, Set };
    Mode mode = Mode::Live;
    DateTime utc;
};

WallClock& wallClock();

}  // namespace engine
