/*
 * Routes taps to a shop page, the hub or the farm tree; the choice hangs on the game's id or on
 * whether a challenge is running.
 */
#include "platform/shell/buttons.h"

#include "engine/core/concat.h"
#include "engine/data/hash.h"
#include "platform/account/challenge.h"
#include "platform/account/scene_loading.h"
#include "platform/shop/web_host.h"

namespace Tovani {

void ButtonShop::OnButtonClick(std::string_view dappid) {
    if (dappid.empty()) return AsyncLoadShop::Show();
    if (dappid == "miner") return CanvasWebView::Show(std::string(Constant::BagShop.path));
    // The id is escaped so that a character such as & stays part of dappid.
    CanvasWebView::Show(
        engine::fill("kupola/public/game_store.aspx?dappid={0}&parent=farm", engine::percentEscaped(dappid)));
}

void UIButtonBaseHome::OnButtonClick() { Sences::LoadScene(ChallengeUser::Data() ? "Shop" : "FarmTree"); }

}  // namespace Tovani
