/*
 * Holds the complaint a player writes and the record that carries it to the server and brings the
 * answer back. The sending function takes the complaint by value, fills in sender and hash itself,
 * and puts it into `message`.
 */
#pragma once
#include <optional>

#include "platform/account/model_base.h"

namespace Tovani {

/// A complaint, thrown like a bottle.
struct BottleTeaseMessage {
    engine::Text dappId, messageHash, activationCode, mobile, avatar, title, messages;
    int isPublic = 0;
    std::int64_t createDate = 0, sendDate = 0;
    int state = 0;
    engine::DateTime createTime;
    RECORD(dappId, messageHash, activationCode, mobile, avatar, title, messages, isPublic, createDate, sendDate, state,
           createTime)

    static int QueryTodayCount() { return 0; }
};

struct BottleTeaseMessageControl : ModelBase {
    engine::Text activationCode, avatar, dappId;
    int action = 0;
    engine::Text prompt;
    // Has no value until the sending function moves the complaint in.
    std::optional<BottleTeaseMessage> message;
    RECORD_OF(ModelBase, activationCode, avatar, dappId, action, prompt, message)

    static void SendBottleTeaseMessage(BottleTeaseMessage message, Callback<BottleTeaseMessageControl> callback);
};

}  // namespace Tovani
