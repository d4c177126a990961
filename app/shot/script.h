#pragma once
#include <limits>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/math.h"
#include "engine/data/json.h"

namespace app {

/// What `shot` was asked to do, in the order of its moments.
struct Script {
    struct Step {
        /// Up to Type: by the hands.
        enum Kind { Tap, Drag, Key, Type, Tilt, Offline, Online, Picture, Texts, Faults } kind;
        double at = 0;                     ///< seconds of play
        std::string what;                  ///< text to tap or type, key, file
        std::vector<engine::Vec2> points;  ///< as read off a picture: 1080 across, from the upper left
        double seconds = 0.3;              ///< how long a drag takes or a key is held
        bool more = false;                 ///< a picture that the next one for the same file stands beside
    };
    static constexpr double atEnd = std::numeric_limits<double>::infinity();
    std::string scene;
    std::vector<Step> steps;
    double end = 0;  ///< plays at least this long
    std::optional<uint64_t> seed;
    int width = 540, height = 960;
    engine::Vec2 insets;  ///< what the phone covers above and below, in units
    int monkey = 0;
    std::optional<double> play;  ///< the game's own player plays, for at least so many seconds
    engine::Json account;        ///< what the signed-in account starts with
    bool signedIn = false, times = false, roam = false;
    bool person = false;  ///< plays with a person's hands

    /// None, with a message on the error stream, when the words make no sense.
    static std::optional<Script> read(const std::vector<std::string>& words);
};

}  // namespace app
