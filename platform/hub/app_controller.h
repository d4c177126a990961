#pragma once
#include "engine/scene/behaviour.h"

namespace Tovani {

/// Lives as long as the app. When nothing on the screen takes the back key, it asks whether to leave.
class AppController : public engine::Behaviour {
public:
    static AppController& Get();
    static void Show();  ///< the phone's status bar
    static void Hide();
    void awake() override;
    bool onBack() override;
};

}  // namespace Tovani
