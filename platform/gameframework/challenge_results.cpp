/*
 * Ends a challenge run straight from the game's record. The held challenge and the value that the
 * game's spec names decide the win on the phone, and the panel shows it at once. Only then is the
 * result sent, and the answer can change the card number but not the verdict.
 */
#include "platform/gameframework/challenge_results.h"

#include "engine/core/concat.h"
#include "engine/scene/scenes.h"
#include "engine/sound/sound.h"
#include "platform/account/challenge.h"
#include "platform/account/loading.h"
#include "platform/account/notices.h"
#include "platform/account/popup.h"
#include "platform/gameframework/value_text.h"
#include "platform/look/bursts.h"
#include "platform/look/running_game.h"

namespace Tovani::Game {

ChallengeResultsController* ChallengeResultsController::Get() {
    return popup<ChallengeResultsController>(Layer::dialog, "ChallengeResults");
}

void ChallengeResultsController::Show(const GameUser& user) {
    const ChallengeUser* held = ChallengeUser::Data();
    if (!held) return toast("数据错误！！");
    // A copy, because the score, game and action are filled in below for the report, and the held
    // record shouldn't change with them.
    ChallengeUser challenge = *held;
    const engine::Decimal value = user[user.game->challenge.value].toDecimal();
    const bool won = challenge.isWonBy(value);

    if (panel) panel->close();
    panel = look::Panel::onto(object(), runningPalette(), 0.93f);
    panel->medal(won ? "trophy" : user.game->friendIcon).title(won ? "挑战成功" : "挑战失败");
    const Unit unit = user.game->unitOf(user.game->challenge.value);
    const std::string target = valueText(unit, std::fabs(challenge.target.toDouble()));
    panel->number(look::scoreSize).text = valueText(unit, value.toDouble());
    panel->text((challenge.asc ? "目标 高于" : "目标 低于") + target, look::body(look::bodySize, look::ink2));
    panel->note("wrapped-gift", std::string(std::string_view(challenge.subject)), won);
    // Stays empty after a loss, which the answer's handler checks before it writes.
    engine::Ref<engine::Label> number;
    if (won)
        number = panel->space(60).add<engine::Label>(engine::fill("编号：{0}", std::string_view(challenge.card_no)),
                                                     look::round(look::rowTitleSize));
    panel->text(engine::fill("幸运分:{0}", challenge.lucky.toFixed(2)), look::body(look::noteSize, look::ink2));
    // Both the button and the back key come through here, so the held challenge is removed before
    // the hub loads.
    auto shop = [] {
        ChallengeUser::Remove();
        engine::scenes::load("Shop");
    };
    panel->go("ui/store", won ? "去领取" : "回商城", shop).onBackKey(shop).open().guard();
    if (won) panel->veil().child("Confetti").add<look::Bursts>(runningPalette()).confetti();
    engine::sounds().play(won ? "cheer" : "fail");

    challenge.dappid = user.dappid;
    challenge.score = value;
    challenge.action = 2;
    Loading::Show();
    // Holds the label rather than the controller, and tests it because the panel may be gone by
    // then. A failed report is mentioned only after a win, with the server's reason if it gave
    // one.
    ChallengeUser::GameOver(challenge, [number, won](const ChallengeUser* answer) {
        Loading::Hide();
        if (answer && answer->error == 0) {
            if (number) number->text = engine::fill("编号：{0}", std::string_view(answer->card_no));
        } else if (won) {
            toast(answer && !answer->reason.empty() ? std::string_view(answer->reason) : "网络出了点小状况：）");
        }
    });
}

}  // namespace Tovani::Game
