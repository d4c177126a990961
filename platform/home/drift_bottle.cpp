#include "platform/home/drift_bottle.h"

#include "engine/core/random.h"
#include "platform/account/base_user.h"
#include "platform/account/util.h"

namespace Tovani {

namespace {

struct Fetched {
    std::int64_t at;
    DriftBottleMessageControl conversation;
};
std::map<std::string, Fetched> dicHash;           // by relation hash
std::map<std::string, std::int64_t> updateDates;  // as the list of conversations last told them
const AccountOwned ownedConversations([] { dicHash.clear(), updateDates.clear(); });

ServerCall bottleCall(Endpoint endpoint) {
    return {.endpoint = endpoint, .signs = {{"mobile"}, {"activationCode"}}, .timeout = 10};
}

template <class Record>
void nameSender(Record& record) {
    record.activationCode = BaseUser::GetActivation();
    record.mobile = BaseUser::GetMobile();
    record.avatar = BaseUser::GetAvatar();
}

DriftBottleRelationControl relationRequest() {
    DriftBottleRelationControl request;
    request.activationCode = BaseUser::GetActivation();
    return request;
}

}  // namespace

void DriftBottleMessage::write(std::string text) {
    nameSender(*this);
    messages = std::move(text);
    messageHash = Util::GetHash();
}

void DriftBottleMessage::create(std::vector<DriftBottleMessage>& messages) {
    for (auto& message : messages)
        if (message.createDate <= 0) message.createDate = TimeHelper::getTimeStamp();
}

DriftBottleMessage DriftBottle::CloneToMessage() const {
    DriftBottleMessage m;
    m.relationHash = relationHash, m.messageHash = messageHash, m.bottleHash = bottleHash, m.dappId = dappId;
    m.activationCode = activationCode, m.mobile = mobile, m.avatar = avatar;
    m.bottleType = bottleType, m.title = title, m.moodType = moodType, m.emoji = emoji, m.messages = messages;
    return m;
}

void DriftBottle::Send(const ContractData& contract, Callback<DriftBottle> callback) {
    DriftBottle bottle;
    for (engine::Text* hash : {&bottle.bottleHash, &bottle.relationHash, &bottle.messageHash}) *hash = Util::GetHash();
    nameSender(bottle);
    bottle.from = bottle.mobile;
    bottle.dappId = "base";
    bottle.bottleType = contract.classify;
    bottle.title = contract.title, bottle.messages = contract.messages;
    bottle.toProvince = contract.toProvince, bottle.toAddress = contract.toAddress;
    if (contract.classify == moodBottle) {
        bottle.moodType = contract.mood == 1 ? 1 : 2;
        bottle.emoji = contract.mood == 1 ? "emoji_5" : "emoji_9";
    }
    SendDriftBottle(std::move(bottle), std::move(callback));
}

void DriftBottle::SendDriftBottle(DriftBottle bottle, Callback<DriftBottle> callback) {
    if (!bottle.messages.empty())
        return exchange<DriftBottle>(bottleCall(Constant::SendDriftBottle), bottle, std::move(callback));
    bottle.error = 1;
    bottle.reason = "漂流瓶数据错误！";
    callback(&bottle);
}

const char* DriftBottle::GetPrompt() {
    static constexpr const char* listPrompt[] = {"漂流瓶已飘向远方！",
                                                 "大力出奇迹...",
                                                 "漂流瓶被狠狠的扔向了远方！",
                                                 "漂流瓶已开启孤独的旅程！",
                                                 "你的瓶子已经跟着海水漂走了",
                                                 "把问题留给大海!",
                                                 "独秀同学,扔得好！",
                                                 "随波逐流，只为与你相遇",
                                                 "同是九年义务教育 为何你扔的那么优秀！",
                                                 "再来一瓶 !",
                                                 "漂流瓶已经去浪里个浪~",
                                                 "确认过眼神，你就是扔瓶子的那个人！",
                                                 "我曾经拥有着的一切，都随着漂流瓶远去，只留下和寂寞。",
                                                 "只想永远地离开你！",
                                                 "直到看见漂流瓶才是唯一的答案。",
                                                 "指哪扔哪, 绝不含糊 !",
                                                 "赶紧把这烫手的瓶子扔出去 !",
                                                 "让别人领悟你的心思去吧 !",
                                                 "使出洪荒之力，只想跟你说句悄悄话。",
                                                 "啊，我的漂流瓶，拥有的时候不懂珍惜，偏偏要失去了才知道珍贵。"};
    return engine::dice().pick(listPrompt);
}

const char* DriftBottle::GetDislikePrompt() {
    static constexpr const char* listPromptDislike[] = {
        "走你...", "滚一边去！", "一边去！",          "Get lost！",         "Get out！",     "Go away！",
        "Scram!",  "Shoo!",      "Get out of here！", "Get out of my face", "Take a hike！", "Go jump in the sea!"};
    return engine::dice().pick(listPromptDislike);
}

void DriftBottleControl::SendDriftBottleMessages(const DriftBottleControl& control,
                                                 Callback<DriftBottleControl> callback) {
    if (control.reply) dicHash.erase(control.reply->relationHash);
    for (const auto& message : control.bottleMessages) dicHash.erase(message.relationHash);
    ask(bottleCall(Constant::sendDriftBottleMessageEx), engine::toTree(control), [callback](const Answer& answer) {
        auto sent = answer.as<DriftBottleControl>();
        if (sent) DriftBottleMessage::create(sent->bottleMessages);
        callback(sent ? &*sent : nullptr);
    });
}

void DriftBottleMessageControl::GetDriftBottleMessages(const std::string& relationHash,
                                                       Callback<DriftBottleMessageControl> callback) {
    constexpr std::int64_t tenMinutes = 600'000;
    if (relationHash.empty()) return callback(nullptr);
    const auto last = dicHash.find(relationHash);
    if (last != dicHash.end() && TimeHelper::getTimeStamp() - last->second.at <= tenMinutes)
        return callback(&last->second.conversation);
    auto request = relationRequest();
    request.relationHash = relationHash;
    ask(bottleCall(Constant::GetDriftBottleMessages), engine::toTree(request), [=](const Answer& answer) {
        auto conversation = answer.as<DriftBottleMessageControl>();
        if (conversation && answer.accepted()) {
            DriftBottleMessage::create(conversation->list);
            dicHash[relationHash] = {TimeHelper::getTimeStamp(), *conversation};
        }
        callback(conversation ? &*conversation : nullptr);
    });
}

void DriftBottleRelationControl::GetDriftBottleRelations(Callback<DriftBottleRelationControl> callback) {
    exchange<DriftBottleRelationControl>(
        bottleCall(Constant::GetDriftBottleRelations), relationRequest(),
        [callback](const DriftBottleRelationControl* answer) {
            if (answer)
                for (const auto& relation : answer->bottleRelations)
                    if (std::exchange(updateDates[relation.relationHash], relation.updateDate) != relation.updateDate)
                        dicHash.erase(relation.relationHash);
            callback(answer);
        });
}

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
