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
enum class Hope : uint8_t { none, open, vain };
Hope hope = Hope::none;  // of a run's reward: open while nobody has answered, vain when it was nothing
const AccountOwned owned([] { hope = Hope::none; });

void earn(const GameOver& gains) {
    const bool isEmpty = earnedIn(gains).total() == 0;
    hope = isEmpty && hope != Hope::none ? Hope::vain : Hope::none;
    if (isEmpty) return;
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
    if (hasBest && chest == Chest::opens) hope = Hope::open;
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
    } else if (const Hope last = std::exchange(hope, Hope::none); last != Hope::none) {
        last == Hope::vain ? GameoverRewardController::tellWhyNothing() : GameoverRewardController::tellMissing();
    }
}

bool isWaiting() { return unseen.get(); }

}  // namespace Tovani::Game::earnings
