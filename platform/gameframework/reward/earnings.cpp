#include "platform/gameframework/reward/earnings.h"

#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/reward/reward_box.h"
#include "platform/look/running_game.h"

namespace Tovani::Game::earnings {

using namespace engine;

namespace {

struct Unseen {
    std::string dappid;
    Earned earned;
    RECORD(dappid, earned)
};
PhoneRecord<Unseen> unseen("UnseenEarnings");
bool isPromised = false;  // by a run, and nothing has come yet
const AccountOwned owned([] { isPromised = false; });

void earn(const GameOver& gains) {
    isPromised = false;
    if (earnedIn(gains).total() == 0 && gains.game != runningGame()) return;  // only its own result tells of nothing
    Unseen sum = unseen.get() ? *unseen.get() : Unseen{std::string(gains.game->dappid)};
    sum.earned.vouchers += gains.gain_cash_voucher;
    sum.earned.water += gains.gain_water;
    unseen.put(sum);
}

void showUnlessInRun() {
    if (!isInRun()) show();
}

}  // namespace

void report(GameRecord& record, Chest chest) {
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
    if (AsyncLoadGame::isShown()) return;  // the next scene shows it
    // A result's chest doesn't wait for other games' reports.
    if (isTelling(unseen.get() ? scenes::current().game : "")) return;
    const GameSpec* game = unseen.get() ? findByDappid(unseen.get()->dappid) : nullptr;
    if (game) {
        auto* box = GameoverRewardController::Get();
        if (!box || box->isOpen()) return;
        GameOver gains(GameUser(*game), RunKind::normal);
        gains.gain_cash_voucher = unseen.get()->earned.vouchers;
        gains.gain_water = unseen.get()->earned.water;
        unseen.remove();
        box->OnOpen(gains);
    } else if (std::exchange(isPromised, false)) {
        GameoverRewardController::tellMissing();
    }
}

bool isInRun() {
    const auto* scene = stage().find<RunScene>();
    return scene && scene->isInRun();
}

}  // namespace Tovani::Game::earnings
