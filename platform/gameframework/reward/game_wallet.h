#pragma once
#include "engine/ui/label.h"
#include "platform/gameframework/record/transfer.h"
#include "platform/look/panel.h"

namespace Tovani::Game {

/// What a game holds for its player, with a button each to move it to the account.
class GameWalletController : public engine::Behaviour {
public:
    static GameWalletController* Get();      ///< none where the scene shows no interface
    static void Open(const GameSpec& game);  ///< once the server has told the balances

    void display(const GameSpec& game);
    void OnClose();
    void update() override;

private:
    void addRow(Currency currency);
    std::string balanceText(Currency currency) const;
    void transferAll(Currency currency);

    const GameSpec* game = nullptr;
    engine::Ref<look::Panel> panel;
    engine::Ref<engine::Label> luckyGems, balances[3];
};

}  // namespace Tovani::Game
