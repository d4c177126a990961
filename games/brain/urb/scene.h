#pragma once
#include "games/brain/urb/prefs.h"
#include "platform/gameframework/shell.h"
#include "platform/kit/coin_store.h"
#include "platform/kit/level_store.h"

namespace Tovani::Game::Brain::URB {

constexpr const char *WORLDS = "ZorezaZodiSelectWorld", *LEVELS = "ZorezaZodiSelectLevel", *MAIN = "ZorezaZodiMain";

inline const CurrencyController rubies{{"ZorezaZodi_coins", 10}};
/// Its current level is counted from 1 through all worlds, and chooses the scenery.
inline const LevelStore LevelController{"", "ZorezaZodi_"};

/// What all four scenes do: keep the switches, and the music going.
class FarmScene : public GameScene {
public:
    void awake() override;
    void start() override;

protected:
    static void SetMusic();  ///< the other track, when this one was chosen more than 30 s ago
    void goTo(const Selection& at, const char* scene);
};

bool DayAction(std::string_view actionName);  ///< true once a day

}  // namespace Tovani::Game::Brain::URB
