#include "platform/gameframework/challenge/challenge_results.h"

#include "engine/core/concat.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound.h"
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

void ChallengeResultsController::Show(const GameUser& user) {
    const ChallengeUser* held = ChallengeUser::Data();
    if (!held) return toast("数据错误！！");
    ChallengeUser challenge = *held;
    const engine::Decimal value = user[user.game->challenge.value].toDecimal();
    const bool won = challenge.isWonBy(value);

    if (panel) panel->close();
    panel = look::Panel::onto(object(), runningPalette(), 0.93f);
    panel->medal(won ? "trophy" : user.game->friendIcon).title(won ? "挑战成功" : "挑战失败");
    const Unit unit = user.game->unitOf(user.game->challenge.value);
    panel->number(look::scoreSize).text = valueText(unit, value.toDouble());
    panel->text("目标 " + aimText(challenge), look::body(look::bodySize, look::ink2));
    panel->note("wrapped-gift", std::string(std::string_view(challenge.subject)), won);
    isReported = false;
    prizePage = "kupola/public/mine.aspx?parent=farm";
    if (won)
        number = panel->space(60).add<engine::Label>(engine::fill("编号：{0}", std::string_view(challenge.card_no)),
                                                     look::round(look::rowTitleSize));
    panel->text(engine::fill("幸运分:{0}", challenge.lucky.toFixed(2)), look::body(look::noteSize, look::ink2));
    challenge.dappid = user.dappid;
    challenge.score = value;
    challenge.action = 2;

    auto shop = [] {
        ChallengeUser::Remove();
        engine::scenes::load("Shop");
    };
    auto claim = [this, challenge] {
        if (!isReported) return report(challenge, true);  // a win that the shop hasn't heard of would be lost
        ChallengeUser::Remove();
        CanvasWebView::ShowOnHub(prizePage);
    };
    if (won) panel->go("ui/gift", "去领取", claim);
    else panel->go("ui/store", "回商城", shop);
    panel->onBackKey(shop).open();
    if (won) panel->veil().child("Confetti").add<look::Bursts>(runningPalette()).confetti();
    engine::sounds().play(won ? "cheer" : "fail");
    report(challenge, won);
}

void ChallengeResultsController::report(const ChallengeUser& challenge, bool won) {
    Loading::Show();
    ChallengeUser::GameOver(challenge, [self = engine::Ref(*this), won](const ChallengeUser* answer) {
        Loading::Hide();
        if (!self || !won) return;
        self->isReported = answer != nullptr;
        if (!answer || answer->error != 0)
            return toast(answer && !answer->reason.empty() ? std::string_view(answer->reason) : "网络出了点小状况：）");
        if (self->number) self->number->text = engine::fill("编号：{0}", std::string_view(answer->card_no));
        if (!answer->card_no.empty())
            self->prizePage = engine::concat("kupola/public/order_info.aspx?product_id=", answer->product_id);
    });
}

}  // namespace Tovani::Game
