#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/object.h"

namespace Tovani {

class CatchControl;
class ThrowBottle;

/// The home by the sea, where every game's exit leads.
class UIController : public engine::Behaviour {
public:
    static UIController* Instance();                  ///< none in other scenes
    static inline std::function<void()> onGameLobby;  ///< opens the lobby

    void SetEnvironment(bool active) { environment->setHidden(!active); }
    void ThrowBottleAnim();
    void ThrowBottleEx(engine::Picture treasure);

    void awake() override;
    void start() override;  ///< sends guests to the hub
    void update() override;

private:
    void addAccount();
    void addWays();
    /// These write how many are left today, and tell whether one may be used.
    bool CheckCatchCount();
    bool CheckSendCount();
    void onClickUserCenter();
    void onClickCatchFishing();
    void onClickSendBottle();

    engine::Object *environment = nullptr, *bonusContent = nullptr;
    CatchControl* panelCatchControl = nullptr;
    ThrowBottle* throwBottle = nullptr;
    std::string textCatchNumbr, textSendNumber;
};

}  // namespace Tovani
