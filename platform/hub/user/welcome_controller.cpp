#include "platform/hub/user/welcome_controller.h"

#include "engine/core/log.h"
#include "platform/account/network.h"
#include "platform/account/refusal.h"
#include "platform/kit/debug_mode.h"

namespace Tovani {

// Asks the server for the welcome packet and hands the answer on. The callback runs without a
// network too, then at once and with null, so it has to check its argument.
void WelcomeController::Welcome(Callback<WelcomeInfo> callback) {
    if (!Util::CheckNet()) {
        toast("网络出了点小状况：）");
        return callback(nullptr);
    }
    exchange<WelcomeInfo>({.endpoint = Constant::Welcome, .signs = {{"ucode"}, {"mobile"}}}, WelcomeInfo(),
                          [callback](const WelcomeInfo* answer) {
                              if (acceptedOrTold(answer)) {
                                  const std::string reward = engine::concat(" daily_reward =", answer->daily_reward);
                                  Game::debugMode() ? toast(reward) : engine::logInfo(reward);
                              }
                              // Outside the check on purpose: a refused answer also reaches the
                              // caller, who must judge it himself.
                              callback(answer);
                          });
}

}  // namespace Tovani
