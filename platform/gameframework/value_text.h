#pragma once
#include <string>

#include "platform/catalogue/game_spec.h"

namespace Tovani {
struct ChallengeUser;
}

namespace Tovani::Game {

/// A game's value as it is written everywhere: HUD, panels, the hub's card, the farm's task, a challenge.
/// The unit is the row's: `spec.unitOf("best_score")`.
std::string valueText(Unit unit, double value);

/// The same for the distance between two values: "3关" where a value reads "第3关".
std::string differenceText(Unit unit, double difference);

/// What a value has to be to win the challenge: "高于 30".
std::string aimText(const ChallengeUser& challenge);

}  // namespace Tovani::Game
