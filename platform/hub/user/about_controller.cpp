#include "platform/hub/user/about_controller.h"

#include "platform/account/base_user.h"
#include "platform/account/endpoints.h"
#include "platform/hub/user/user_panel.h"
#include "platform/look/live_label.h"
#include "platform/shop/web_host.h"

namespace Tovani {

void AboutController::Show() {
    look::Panel* panel = newUserPanel("About", Game::Palette::apple);
    if (!panel) return;
    panel->scene(400, "deciduous-tree", 380).title("果园");
    panel->space(54, 20).add<look::LiveLabel>([] { return engine::fill("您的空间编号：{0}", BaseUser::GetUID()); },
                                              look::body());
    panel->text(engine::concat("版本 ", Constant::version), look::body(look::noteSize, look::ink2))
        .go("ui/user", "我的空间", OnMine)
        .open();
}

void AboutController::OnMine() { CanvasWebView::Show("kupola/public/mine.aspx?parent=farm"); }

}  // namespace Tovani
