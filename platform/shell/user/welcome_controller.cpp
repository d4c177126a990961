/*
 * Asks the server for the welcome packet and hands the answer to the caller.
 */
#include "platform/shell/user/welcome_controller.h"

#include "engine/core/log.h"
#include "platform/account/network.h"
#include "platform/account/refusal.h"

namespace Tovani {

void WelcomeController::Welcome(Callback<WelcomeInfo> callback) {
    // Offline, the callback still runs, with null, so nobody waits in vain.
    if (!Util::CheckNet()) {
        toast("网络出了点小状况：）");
        return callback(nullptr);
    }
    exchange<WelcomeInfo>({.endpoint = Constant::Welcome, .signs = {{"ucode"}, {"mobile"}}}, WelcomeInfo(),
                          [callback](const WelcomeInfo* answer) {
                              if (acceptedOrTold(answer)) engine::logInfo(" daily_reward =", answer->daily_reward);
                              // A refused answer is passed on too; callers have to check it
                              // themselves.
                              callback(answer);
                          });
}

}  // namespace Tovani
