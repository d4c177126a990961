#pragma once
#include "platform/account/challenge.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

/// Shows how the run of a challenge went, and reports it.
class ChallengeResultsController : public engine::Behaviour {
public:
    static ChallengeResultsController* Get();  ///< none where the scene shows no interface

    /// `reason` stands in the place of the value that a lost run doesn't have.
    void Show(const GameSpec& game, const ChallengeUser& result, const std::string& reason = {});

private:
    void report();

    ChallengeUser told;
    bool isReported = false;
    std::string prizePage;
    engine::Ref<engine::Label> number;
    engine::Ref<look::Panel> panel;
};

}  // namespace Tovani::Game
