#pragma once
#include "engine/core/random.h"
#include "engine/data/settings.h"
#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "platform/account/account_owned.h"

/// As if the app had just been installed; who is signed in stays so.
inline void newPhone() {
    Tovani::AccountOwned::forgetAll();
    engine::settings().removeAll();
    engine::Input::reset();
    engine::sounds().forgetPlayed();
    engine::dice().seed(1);
}
