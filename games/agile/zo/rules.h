#pragma once
#include <optional>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::ZO {

enum class GameState { Menu, Playing, Fail };

/// How the wheel turns.
struct Spin {
    static constexpr float speed = 251;  ///< degrees a second, for the whole run
    float angle;                         ///< degrees, counter-clockwise
    float direction = 1;
};

/// A fixed needle that points straight up at the wheel's segments. It names a colour; who taps while it points at that
/// colour gets another one, and the wheel turns back the other way.
class Picker {
public:
    static constexpr int colours = 4;
    static constexpr float slice = 360.0f / colours, peg = 4;  ///< the needle touches no colour on a peg

    explicit Picker(engine::Random& random) : random(random) { ChooseRandomID(); }

    /// False when the wanted colour has gone by.
    bool advance(float seconds);
    /// False for a wrong colour.
    bool tap();

    Spin spin{slice / 2};
    int choosenID = 0;  ///< the wanted colour
    int currentID = 0;  ///< the colour last touched

private:
    engine::Random& random;
    bool trueArea = false;  // the wanted colour has come

    void ChooseRandomID();
    std::optional<int> PickerID() const;  // of the segment under the needle
};

}  // namespace Tovani::Game::Agile::ZO
