/*
 * Fills a run's report from the game's record, the account and the phone. Which shared fields are
 * filled depends on the game's form and rules; then come the fields that the spec lists, and its
 * zeros last. Values are copied, so a record that changes later leaves the report as it was.
 */
#include "platform/gameframework/record/game_over.h"

#include <algorithm>

#include "platform/account/base_user.h"
#include "platform/account/device.h"
#include "platform/account/endpoints.h"

namespace Tovani::Game {
namespace {

// Looks through the list of this game's form and the own fields added so far: `level` isn't shared
// in a score game, and a name listed twice is added once.
bool isShared(const GameOver& report, Name name) {
    bool found = false;
    const auto look = [&](Name field, const auto&) { found = found || field == name; };
    GameOver::eachField(report, look);
    return found;
}

}  // namespace

GameOver::GameOver(const GameUser& user, RunKind kind)
    : game(user.game),
      ucode(BaseUser::GetUCode()),
      uid(std::to_string(BaseUser::GetUID())),
      mobile(BaseUser::GetMobile()),
      acode(BaseUser::GetActivation()),
      action(user.action),
      play(user.play),
      energy(BaseUser::GetHP()),
      device(deviceText()),
      ver(Constant::version),
      ch(Constant::ch),
      ver_code(Constant::bundleVersionCode) {
    const GameOverSpec& rules = game->gameOver;
    if (rules.sendsDappid) dappid = Text(game->dappid);
    if (rules.copiesDot) gain_dot = user.gain_dot;
    if (game->form == Form::score) {
        if (rules.marksChallenge) type = static_cast<int>(kind);
        day_water = BaseUser::GetDayWater();
        score = user.score;
        best_score = user.best_score;
        pre_best_score = user.pre_best_score;
    } else {
        if (rules.copiesCashVoucher) gain_cash_voucher = user.gain_cash_voucher;
        level = user.level;
        best_level = user.best_level;
        pre_best_level = user.pre_best_level;
        total_completed = user.total_completed;
        completed = user.completed;
    }
    for (const ReportField& field : rules.fields) {
        if (!isShared(*this, field.name)) own.emplace_back(field.name, field.type);
        // Without a source a field keeps what it has by now.
        if (field.source() != notFilled) set(field.name, user[field.source()]);
    }
    // After the copies, which would otherwise fill these again.
    for (const Name name : rules.leftZero) set(name, 0);
}

}  // namespace Tovani::Game
