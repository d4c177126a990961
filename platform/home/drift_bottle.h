#pragma once
#include <vector>

#include "platform/account/model_base.h"

/// Messages that players throw into the sea. Dates are time stamps in milliseconds. Nothing is kept on the phone.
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

namespace Constant {
const char* GetBottleName(int kind);  ///< of a drift bottle; an unknown kind is an ordinary one
}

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

}  // namespace Tovani
