/*
 * Watches the touches in each update and finds the control under the finger, to log its name or to
 * open the island of that name.
 */
#include "platform/hub/map/map_picks.h"

#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "engine/ui/hit.h"
#include "platform/hub/map/island_games.h"
#include "platform/hub/map/lobby_data.h"

namespace Tovani::Game {

void MapPicks::update() {
    using engine::Input;
    constexpr float longEnough = 0.8f;
    // Any movement, or no finger at all, sets the count back to 0, so only an unbroken rest
    // reaches 0.8 seconds.
    rested = Input::held() && Input::delta().length() == 0 ? rested + engine::Time::realDelta : 0;
    const bool picks = Input::released() || (Input::pressed() && Input::fingers() == 1);
    if (!picks && rested < longEnough) return;
    const engine::Object* hit = engine::controlAt(Input::position(), engine::takesTouch);
    if (!hit) return;
    const std::string name(hit->name());
    if (picks) engine::logInfo(" pick = ", name);
    else if (Lobby::LobbyData::gamesOn(name) > 0) IslandController::Show(name);
}

}  // namespace Tovani::Game
