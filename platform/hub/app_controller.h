#pragma once
#include "engine/scene/object.h"

namespace Tovani {

/// Lives as long as the app. When nothing on the screen takes the back key, it asks whether to leave. Whose sign-in has
/// expired can sign in again where they are.
class AppController : public engine::Behaviour {
public:
    static AppController& Get();
    static void Show();  ///< the phone's status bar
    static void Hide();
    void awake() override;
    bool onBack() override;

private:
    void offerSignIn();
    engine::Ref<engine::Object> offeredOn;  ///< this screen
};

}  // namespace Tovani
