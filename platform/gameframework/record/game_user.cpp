/*
 * Builds a new player's record of one game from its catalogue row, the phone and the signed-in
 * account, and can take the account's fields afresh later, so that a request carries whoever is
 * signed in by then.
 */
#include "platform/gameframework/record/game_user.h"

#include "platform/account/base_user.h"
#include "platform/account/device.h"
#include "platform/account/endpoints.h"

namespace Tovani::Game {

GameUser::GameUser(const GameSpec& game)
    : game(&game),
      sound(game.record.switchesOn),
      music(game.record.switchesOn),
      device(deviceText()),
      ver(Constant::version),
      ch(Constant::ch),
      ver_code(Constant::bundleVersionCode) {
    constexpr double longAgo = 100;
    const engine::DateTime now = engine::DateTime::now();
    update_time = now.addDays(-longAgo);
    create_time = game.record.createdLongAgo ? update_time : now;
    takeAccount();
    for (const RecordField& field : game.record.fields) own.emplace_back(field.name, field.type, field.initial);
    // An own field may bear a shared member's name, such as `level`: set then writes the initial
    // value into that member.
    for (const OwnField& field : own) set(field.name, field.value);
}

void GameUser::takeAccount() {
    acode = BaseUser::GetActivation();
    mobile = BaseUser::GetMobile();
    ucode = BaseUser::GetUCode();
    uid = std::to_string(BaseUser::GetUID());
    dappid = Text(game->dappid);
}

}  // namespace Tovani::Game
