#pragma once
#include "platform/account/challenge.h"
#include "platform/gameframework/record/game_user.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

/// Judges the run of a challenge, shows how it went, and reports it.
class ChallengeResultsController : public engine::Behaviour {
public:
    static ChallengeResultsController* Get();  ///< none where the scene shows no interface

    void Show(const GameUser& user);

private:
    void report(const ChallengeUser& challenge, bool won);

    bool isReported = false;
    std::string prizePage;
    engine::Ref<engine::Label> number;
    engine::Ref<look::Panel> panel;
};

}  // namespace Tovani::Game
