/*
 * Tells in three notes how a player becomes king, then offers two ways on: to the fruit tree,
 * where the water is won, or to the tribute panel, by way of closingFor.
 */
#include "platform/farm/help_king_playing.h"

#include "platform/farm/farm_controller.h"
#include "platform/farm/tribute.h"
#include "platform/front/open_panel.h"

namespace Tovani {

void HelpKingPlayingController::Show() {
    look::Panel* panel = newPanel("HelpKingPlaying", Game::Palette::grape);
    if (!panel) return;
    panel->medal("crown")
        .title("人人能当国王")
        .note("joystick", "玩果树上的游戏，赢水滴", false)
        .note("ninja", "抓到更多刺客，夺取王位", false)
        .note("coin", "在位的每一秒都有税收", false)
        .go("ui/tree", "去果树", FarmController::OnFarmTree)
        .button({.text = "给国王献礼", .icon = "ui/gift"}, closingFor(*panel, PayTributeController::Show))
        .open();
}

}  // namespace Tovani
