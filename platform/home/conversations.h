#pragma once
#include <optional>
#include <vector>

#include "platform/home/drift_bottle.h"

/// What comes of a bottle that was answered.
namespace Tovani {

/// A reply, or a bottle thrown back. The sender is named in the messages only.
struct DriftBottleControl : ModelBase {
    enum Action : int { disliked = -2, thrownBack = -1, replied = 1, continued = 3 };

    engine::Text bottleHash, relationHash, messageHash, dappId, activationCode;
    std::optional<DriftBottleMessage> from, reply;
    int action = 0;
    engine::Text prompt;
    std::vector<DriftBottleMessage> bottleMessages;
    RECORD_OF(ModelBase, bottleHash, relationHash, messageHash, dappId, activationCode, from, reply, action, prompt,
              bottleMessages)

    DriftBottleControl() { mobile = nullptr; }
    static void SendDriftBottleMessages(const DriftBottleControl& control, Callback<DriftBottleControl> callback);
};

/// The messages of one conversation.
struct DriftBottleMessageControl : ModelBase {
    engine::Text relationHash, bottleHash, activationCode;
    engine::Text avatar;  ///< the other party's
    engine::Text dappId;
    int action = 0;
    std::vector<DriftBottleMessage> list;
    RECORD_OF(ModelBase, relationHash, bottleHash, activationCode, avatar, dappId, action, list)

    int timesSaid(std::string_view words) const;  ///< by the player

    /// For ten minutes the last answer is given again, unless the conversation is known to have gone on.
    enum Age { recent, anew };
    static void GetDriftBottleMessages(const std::string& relationHash, Callback<DriftBottleMessageControl> callback,
                                       Age age = recent);
};

/// A conversation between two players.
struct DriftBottleRelation : ModelBase {
    engine::Text relationHash, bottleHash, dappId, activationCode, avatar, toActivationCode, toMobile, toAvatar;
    int bottleType = 0, moodType = 0;
    engine::Text title, messages;
    int action = 0;
    std::int64_t receiveDate = 0, createDate = 0, updateDate = 0;
    engine::Text winner, last;
    int deleteFrom = 0, deleteTo = 0, newsFrom = 0, newsTo = 0, finished = 0;
    RECORD_OF(ModelBase, relationHash, bottleHash, dappId, activationCode, avatar, toActivationCode, toMobile, toAvatar,
              bottleType, moodType, title, messages, action, receiveDate, createDate, updateDate, winner, last,
              deleteFrom, deleteTo, newsFrom, newsTo, finished)
};

struct DriftBottleRelationControl : ModelBase {
    engine::Text bottleHash, relationHash, dappId, activationCode, avatar;
    std::int64_t receiveDate = 0, createDate = 0;
    std::vector<DriftBottleRelation> bottleRelations;
    RECORD_OF(ModelBase, bottleHash, relationHash, dappId, activationCode, avatar, receiveDate, createDate,
              bottleRelations)

    static void GetDriftBottleRelations(Callback<DriftBottleRelationControl> callback);
};

}  // namespace Tovani
