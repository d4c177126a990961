#pragma once
#include "platform/account/fishing.h"
#include "platform/home/fishing_net.h"
#include "platform/look/panel.h"

namespace Tovani {

/// Casts the net and shows what came up: a bottle, a treasure or nothing.
class CatchControl : public engine::Behaviour {
public:
    explicit CatchControl(FishingNetAnimation& fishingNet) : fishingNet(fishingNet) {}

    void CatchFishing();
    bool busy() const { return casting || panel; }

private:
    void show();
    void describe(engine::Picture picture, const std::string& name, const std::string& introduce);
    void onClickCollect(BasePropsData treasure);
    void onClickClose();

    FishingNetAnimation& fishingNet;
    bool casting = false;
    /// What the server gave and wasn't shown yet: a catch that comes too late is the next cast's.
    std::optional<BasePropsControl::Caught> inNet;
    bool asking = false;
    bool collected = false;  ///< tried at least, with the treasure in the panel
    engine::Ref<look::Panel> panel;
};

}  // namespace Tovani
