#include "platform/gameframework/revive.h"

#include "engine/core/concat.h"
#include "platform/account/base_user.h"
#include "platform/account/books.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"
#include "platform/gameframework/record/wallet.h"
#include "platform/gameframework/reward/earnings.h"
#include "platform/gameframework/reward/reward_box.h"

namespace Tovani::Game {

look::Panel::Choice reviveButton(Shell& shell, Revive revive) {
    auto tapped = [self = engine::Ref(shell), revive] {
        if (GameoverRewardController::isInFront()) return;  // it has opened under the finger
        // The one that was paid before, or finds of the run: who pays behind them would wait for all of them.
        if (self->isInRun() || Books::gems.areBusy()) return toast(std::string(beingLookedUp));
        if (revive.most > 0 && revive.used >= revive.most) return toast("您本局复活道具已全部用完！");
        if (BaseUser::GetLuckyGems() < revive.trade.amount) return toast(revive.tooPoor);
        Loading::Show();
        self->awaitRevive(true);
        Gems trade = revive.trade;
        trade.balance = BaseUser::GetLuckyGems();
        buy(trade, [self, revive](bool paid, std::string_view reason) {
            Loading::Hide();
            tellBought(paid, reason);
            if (!self) return;
            self->awaitRevive(false);
            if (!paid) return earnings::tellKept();  // a chest that has come meanwhile opens now
            self->resumeRun();
            revive.revived();
        });
    };
    shell.offerRevive();
    const std::string left = revive.most > 0 ? engine::concat(" · 剩 ", revive.most - revive.used, " 次") : "";
    return {"gem-stone", engine::concat(revive.trade.amount.toText(), "  复活", left), tapped};
}

}  // namespace Tovani::Game
