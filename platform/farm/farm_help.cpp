/*
 * Shows the help dialog, which explains the farm in a few lines and leads on to the tree or to the
 * tribute dialog; if no panel can be had, it does nothing.
 */
#include "platform/farm/farm_help.h"

#include "platform/farm/farm_controller.h"
#include "platform/farm/tribute.h"
#include "platform/front/open_panel.h"

namespace Tovani {

void HelpController::Show() {
    look::Panel* panel = newPanel("Help", Game::Palette::apple);
    if (!panel) return;
    panel->medal("deciduous-tree")
        .title("农场怎么玩")
        .note("joystick", "每颗果子都是一个游戏", false)
        .note("droplet", "赢来的水滴能浇灌作物", false)
        .note("gloves", "过不了关，就用手套摘", false)
        .go("ui/tree", "去果树", FarmController::OnFarmTree)
        .button({.text = "给国王献礼", .icon = "ui/gift"},
                [panel] {
                    // Closed first, so that the tribute dialog does not open on top of this one.
                    panel->close();
                    PayTributeController::Show();
                })
        .open();
}

}  // namespace Tovani
