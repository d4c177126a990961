#pragma once
#include "games/crackpot/fd/feast.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/lead_in.h"

namespace Tovani::Game::Crackpot::FD {

/// The title: the start panel with its two modes, over a feast that hasn't begun.
class MainManager : public Feast {
public:
    bool debugModeEnable = debugMode();  ///< the delete key then clears the stored high score

    void start() override;
    void fillStart(look::Panel& panel) override;
    bool mayStart() override;
    void onKey(int key, bool down) override;

private:
    static constexpr float delay = 0.8f;
    engine::Ref<look::Friend> dragon;
    LeadIn takeOff;

    void PlayKing();
};

}  // namespace Tovani::Game::Crackpot::FD
