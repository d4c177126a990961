#pragma once
#include "platform/look/panel.h"

namespace Tovani {

/// The account's balances, as they are at this second, and the address for transfers to it.
class MyWallet : public engine::Behaviour {
public:
    static MyWallet* Get();  ///< none where the scene shows no interface

    void Show();
    void OnClose();

private:
    void showTransferIn(const char* picture, const char* title, const char* about);

    engine::Ref<look::Panel> panel;
};

}  // namespace Tovani
