#pragma once
#include <optional>

#include "engine/ui/label.h"
#include "platform/account/challenge.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

/// Leads into a game that wins a shop's product: looks for one, and offers it again when the game starts.
class ChallengeController : public engine::Behaviour {
public:
    static ChallengeController* Get();  ///< none where the scene shows no interface

    void Show();  ///< on the hub: asks the server for a game
    /// In the game itself; `accepted` when the player takes it on.
    void Show(const ChallengeUser& challenge, std::function<void()> accepted = {});
    /// The one in play, to be read again; `help` tells how its game is played.
    void Remind(std::function<void()> help = {});

private:
    engine::Object& build(const char* heading);
    engine::Routine search();
    void display();
    void showLuck();
    void OnEnter();
    void close();

    std::optional<ChallengeUser> user;  ///< none until the server has answered
    engine::Ref<look::Panel> panel;
    engine::Ref<engine::Label> tip, game, score, product;
    engine::Ref<look::Button> enter;
};

}  // namespace Tovani::Game
