/*
 * Shows whether a challenge was won and reports the result, as often as it takes. Show() keeps the
 * result in `told`, resets what is known of the report and calls report(). The answer then sets
 * `isReported`, the text under the prize and the page to open, and the claim button reads these
 * when it is pressed. A failed report can therefore be repeated from the same panel.
 */
#include "platform/gameframework/challenge/challenge_results.h"

#include "engine/core/concat.h"
#include "engine/data/encoding.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"
#include "platform/front/popup.h"
#include "platform/gameframework/value_text.h"
#include "platform/look/bursts.h"
#include "platform/look/running_game.h"
#include "platform/shop/web_host.h"

namespace Tovani::Game {

ChallengeResultsController* ChallengeResultsController::Get() {
    return popup<ChallengeResultsController>(Layer::dialog, "ChallengeResults");
}

void ChallengeResultsController::Show(const GameSpec& game, const ChallengeUser& result, const std::string& reason) {
    const bool won = result.isWonBy(result.score);
    if (panel) panel->close();
    panel = look::Panel::onto(object(), runningPalette(), 0.93f);
    panel->medal(won ? "trophy" : game.friendIcon).title(won ? "挑战成功" : "挑战失败");
    if (reason.empty())
        panel->number(look::scoreSize).text = valueText(game.unitOf(game.challenge.value), result.score.toDouble());
    else panel->text(reason, look::round(look::sectionSize));
    panel->text("目标 " + aimText(result), look::body(look::bodySize, look::ink2));
    panel->note("wrapped-gift", std::string(std::string_view(result.subject)), won);
    // The controller may be shown again, so nothing of an earlier report may remain. `number`
    // stays null after a loss, and report() takes that as the sign to stay quiet.
    isReported = false;
    told = result;
    number = nullptr;
    // The general page, used until an answer brings a card number.
    prizePage = "kupola/public/mine.aspx?parent=farm";
    if (won) number = panel->space(60).add<engine::Label>(std::string(), look::round(look::rowTitleSize));
    panel->text(engine::fill("幸运分:{0}", result.lucky.toFixed(2)), look::body(look::noteSize, look::ink2));

    auto hub = [] { engine::scenes::load("Shop"); };
    auto shop = [] { CanvasWebView::ShowOnHub(ShopPage::index); };
    // Decides at the time of the press: a reported win opens its page, a signed-in player reports
    // again, and others are asked to sign in first. The account code is taken before the sign-in,
    // so that a win isn't reported for a different account; that player is taken to the hub
    // instead.
    auto claim = [this] {
        if (isReported) return CanvasWebView::ShowOnHub(prizePage);
        if (BaseUser::IsSignedIn()) return report();  // the shop doesn't know of the win
        CanvasWebView::AskToSignIn([self = engine::Ref(*this), winner = BaseUser::GetUCode()] {
            if (winner != BaseUser::GetUCode()) engine::scenes::load("Shop");
            else if (self) self->report();
        });
    };
    if (won) panel->go("ui/gift", "去领取", claim);
    else panel->go("ui/store", "回商城", shop);
    panel->onBackKey(hub).open();
    if (won) panel->veil().child("Confetti").add<look::Bursts>(runningPalette()).confetti();
    engine::sounds().play(won ? "cheer" : "fail");
    report();
}

// Called by Show() and again by the claim button, sending the same `told` each time.
void ChallengeResultsController::report() {
    Loading::Show();
    ChallengeUser::TellResult(told, [self = engine::Ref(*this)](const ChallengeUser* answer) {
        // Comes before the check of `self`, since the loading screen has to go even when the
        // dialog has gone.
        Loading::Hide();
        if (!self || !self->number) return;  // only a win has one
        // An answer with an error counts as reported too; only a missing one makes the claim
        // button send again.
        self->isReported = answer != nullptr;
        // The order matters: `answer` may be null, so its error is read only after that case has
        // been taken out.
        self->number->text = !BaseUser::IsSignedIn() ? "已经记下，登录以后就能领"
                             : !answer               ? "已经记下，有网络就能领"
                             : answer->error != 0    ? "已经记下，稍后再核对"
                                                     : engine::fill("编号：{0}", answer->card_no);
        if (!BaseUser::IsSignedIn()) return;  // he knows
        if (!answer) return toast("网络出了点小状况：）");
        if (answer->error != 0) return toast(answer->reason);
        // The card number is escaped because it becomes part of a query string. Without one, the
        // general page stays.
        if (!answer->card_no.empty())
            self->prizePage = engine::concat("kupola/public/order_info.aspx?product_id=", answer->product_id,
                                             "&card_no=", engine::percentEscaped(answer->card_no));
    });
}

}  // namespace Tovani::Game
