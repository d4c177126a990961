#pragma once
#include <optional>

#include "platform/account/red_packets.h"
#include "platform/hub/user/gift_controller.h"

namespace Tovani {

/// The same box with a red packet in it: the gift for somebody new, or the day's for the player's class.
class EnterGiftController : public GiftController {
public:
    static constexpr const char* hadWelcome = "见面礼已经领过了！";

    static EnterGiftController* Get();
    using GiftController::OnOpen;
    /// Who has had a packet before gets the same answer again. `before`: his vouchers when he asked for it.
    static bool isPaidNow(const WelcomeInfo& packet, const engine::Decimal& before, const BaseUser* now);
    void OnOpen(int level);
    void OnOpenRedpacket();
    void OnEnter() override;
    void awake() override;

private:
    Wording wording() const override;
    void OpenBox() override;
    engine::Routine countWhileWaiting();
    void showRedpacket(const WelcomeInfo& answer);

    std::optional<WelcomeInfo> info;  ///< of the day's packet
    engine::Running waiting;
};

}  // namespace Tovani
