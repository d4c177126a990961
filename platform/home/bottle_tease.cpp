/*
 * Sends one complaint: the message gets its sender, `dappId` and a new hash, then is moved into a
 * control record that names the sender too and goes to the server.
 */
#include "platform/home/bottle_tease.h"

#include "platform/account/fresh_names.h"
#include "platform/home/bottle_call.h"

namespace Tovani {

void BottleTeaseMessageControl::SendBottleTeaseMessage(BottleTeaseMessage message,
                                                       Callback<BottleTeaseMessageControl> callback) {
    nameSender(message);
    message.dappId = "game";
    message.messageHash = Util::GetHash();
    BottleTeaseMessageControl control;
    nameSender(control);
    control.message = std::move(message);
    exchange<BottleTeaseMessageControl>(bottleCall(Constant::TakeBottleTeaseMessage), control, std::move(callback));
}

}  // namespace Tovani
