#pragma once
#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "platform/account/account_owned.h"

/// As if the app had just been installed; who is signed in stays so.
inline void newPhone() {
    Tovani::AccountOwned::forgetAll();
    engine::settings().removeAll();
    engine::Input::reset();
}
