#include "platform/gameframework/reward/earnings.h"

#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/reward/reward_box.h"
#include "platform/gameframework/reward/run_scene.h"

namespace Tovani::Game::earnings {

using namespace engine;

namespace {

struct Unseen {
    std::string dappid;  // of the game that has earned it, or the first of several
    Earned earned;
    bool ofSeveral = false;
    RECORD(dappid, earned, ofSeveral)
};
PhoneRecord<Unseen> unseen("UnseenEarnings");
bool isPromised = false;  // by a run, and nothing has come yet
const AccountOwned owned([] { isPromised = false; });

void earn(const GameOver& gains) {
    isPromised = false;
    if (earnedIn(gains).total() == 0) return;
    Unseen sum = unseen.get() ? *unseen.get() : Unseen{std::string(gains.game->dappid)};
    sum.ofSeveral = sum.ofSeveral || sum.dappid != gains.game->dappid;
    sum.earned.vouchers += gains.gain_cash_voucher;
    sum.earned.water += gains.gain_water;
    unseen.put(sum);
}

/// The lid opens: the player has seen it from now on.
Reward take() {
    const Unseen sum = unseen.get() ? *unseen.get() : Unseen();
    unseen.remove();
    return {sum.earned, sum.ofSeveral ? nullptr : findByDappid(sum.dappid)};
}

void showUnlessInRun() {
    const auto* scene = stage().find<RunScene>();
    if (!scene || !scene->isInRun()) show();
}

}  // namespace

void collect(GameRecord& record, Chest chest) {
    const bool hasBest = record.user().action > 0;
    isPromised = isPromised || (hasBest && chest == Chest::opens);
    if (record.hasReport()) {
        if (hasBest || chest == Chest::opens) keepReport(record, chest);
        else record.SendGameOver([](const GameOver*) {});
    }
    tellKept();
}

void tellKept() {
    tellKeptReports(earn, showUnlessInRun);
    showUnlessInRun();
}

void show() {
    // Behind the veil no chest is seen, and where time stands none opens: the next scene shows it.
    if (AsyncLoadGame::isShown() || Time::scale == 0) return;
    // A result's chest doesn't wait for other games' reports.
    if (isTelling(unseen.get() ? scenes::current().game : "")) return;
    const GameSpec* game = unseen.get() ? findByDappid(unseen.get()->dappid) : nullptr;
    if (game) {
        auto* box = GameoverRewardController::Get();
        if (!box || box->isOpen()) return;
        box->OnOpen(game->form, take);
    } else if (std::exchange(isPromised, false)) {
        GameoverRewardController::tellMissing();
    }
}

bool isWaiting() { return unseen.get(); }

}  // namespace Tovani::Game::earnings
