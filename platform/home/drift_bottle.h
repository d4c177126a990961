#pragma once
#include <optional>
#include <vector>

#include "platform/account/model_base.h"

/// Messages that players throw into the sea, and what comes of them. Dates are time stamps in milliseconds.
/// Nothing of them is kept on the phone.
namespace Tovani {

enum BottleKind : int {
    normalBottle,
    moodBottle,
    aimedBottle,
    truthBottle,
    questionBottle,
    firstClosedBottle,
    bottleKinds = 8
};

/// What the player has chosen and written for a bottle.
struct ContractData {
    int classify = normalBottle;
    int mood = 0;  ///< 1: happy
    std::string title, messages, toProvince, toAddress;
};

struct DriftBottleMessage : ModelBase {
    enum Self : int { other, own, writeBox };

    engine::Text dappId, messageHash, relationHash, bottleHash, activationCode, avatar;
    int bottleType = 0, moodType = 0;
    engine::Text title, emoji, messages;
    int gamble = 0, won = 0;
    engine::Decimal wonAmount;
    engine::Text winner, prompt;
    int action = 0;
    std::int64_t receiveDate = 0, createDate = 0, sendDate = 0;
    int state = 0, self = other;
    RECORD_OF(ModelBase, dappId, messageHash, relationHash, bottleHash, activationCode, avatar, bottleType, moodType,
              title, emoji, messages, gamble, won, wonAmount, winner, prompt, action, receiveDate, createDate, sendDate,
              state, self)

    /// Makes it the player's own, with these words.
    void write(std::string text);
    /// Gives those without a date the present one.
    static void create(std::vector<DriftBottleMessage>& messages);
};

struct DriftBottle : ModelBase {
    engine::Text relationHash, messageHash, bottleHash, dappId, activationCode, avatar;
    int bottleType = 0;
    engine::Text title;
    int moodType = 0;
    engine::Text emoji, messages, from, to, toProvince, toAddress;
    std::int64_t sendDate = 0, receiveDate = 0;
    engine::Text prompt;
    int finished = 0, state = 0, thrownCount = 0;
    std::int64_t createDate = 0;
    int action = 0;
    engine::DateTime createTime;
    RECORD_OF(ModelBase, relationHash, messageHash, bottleHash, dappId, activationCode, avatar, bottleType, title,
              moodType, emoji, messages, from, to, toProvince, toAddress, sendDate, receiveDate, prompt, finished,
              state, thrownCount, createDate, action, createTime)

    DriftBottleMessage CloneToMessage() const;

    static void Send(const ContractData& contract, Callback<DriftBottle> callback);
    static void SendDriftBottle(DriftBottle bottle, Callback<DriftBottle> callback);
    static int QueryTodayCount() { return 0; }  ///< throws aren't counted

    static const char* GetPrompt();         ///< something to say after a throw
    static const char* GetDislikePrompt();  ///< and after a bottle went back
};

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

    /// For ten minutes the last answer is given again, unless the conversation is known to have gone on.
    static void GetDriftBottleMessages(const std::string& relationHash, Callback<DriftBottleMessageControl> callback);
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
    std::optional<BottleTeaseMessage> message;
    RECORD_OF(ModelBase, activationCode, avatar, dappId, action, prompt, message)

    static void SendBottleTeaseMessage(BottleTeaseMessage message, Callback<BottleTeaseMessageControl> callback);
};

}  // namespace Tovani
