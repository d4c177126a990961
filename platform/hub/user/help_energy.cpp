/*
 * Builds a panel that explains the vitality value and leads on to the player's attributes; its
 * title uses the same energyValue that other code can call.
 */
#include "platform/hub/user/help_energy.h"

#include "platform/account/base_user.h"
#include "platform/account/number_texts.h"
#include "platform/front/open_panel.h"
#include "platform/hub/user/attribute_controller.h"

namespace Tovani {

void HelpEnergyController::Show() {
    look::Panel* panel = newPanel("HelpEnergy", Game::Palette::lemon);
    // No panel, nothing to show: the chain below needs a real one.
    if (!panel) return;
    panel->medal("high-voltage")
        .title("活力值 " + energyValue())
        .note("droplet", "活力越高，游戏奖励越多", false)
        .note("red-envelope", "邀请好友可以增加活力", false)
        .go("ui/check", "知道了", [panel] { panel->close(); })
        .button({.text = "我的属性", .icon = "ui/star"},
                [panel] {
                    AttributeController::OnAttribute(std::string(BaseUser::GetClasses()));
                    panel->close();
                })
        .open();
}

// The stored value is a fraction: 0.85 is multiplied to 85 before it gets its decimals and the
// sign.
std::string energyValue() { return engine::fill("{0}%", withDecimals(BaseUser::GetHP() * 100, 2)); }

}  // namespace Tovani
