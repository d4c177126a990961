#pragma once
#include "engine/ui/label.h"
#include "platform/look/panel.h"

namespace Tovani {

/// The account's balances, as they are at this second.
class MyWallet : public engine::Behaviour {
public:
    static MyWallet* Get();  ///< none where the scene shows no interface

    void Show();
    void OnClose();

private:
    void refresh();

    engine::Ref<look::Panel> panel;
    engine::Ref<engine::Label> textTovtovToken, textLuckyPower, textGoldCoins;
};

}  // namespace Tovani
