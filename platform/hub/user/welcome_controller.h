#pragma once
#include "engine/scene/behaviour.h"
#include "platform/account/red_packets.h"

namespace Tovani {

/// Asks for the welcome packet; nothing is kept of it.
class WelcomeController : public engine::Behaviour {
public:
    static void Welcome(Callback<WelcomeInfo> callback);
    void start() override { Welcome(onAnswer); }

    Callback<WelcomeInfo> onAnswer = [](const WelcomeInfo*) {};
};

}  // namespace Tovani
