#pragma once

#include "engine/scene/behaviour.h"

namespace Tovani {

/// Lives as long as the app. When nothing on the screen takes the back key, it asks whether to leave.
class AppController : public engine::Behaviour {
public:
    static AppController& Get();
    bool onBack() override;
};

/// "Leave the game?"
class QuitController {
public:
    static void Show();
};

/// The first scene of this start: the guide for somebody new, else the hub.
void enterApp();

}  // namespace Tovani
