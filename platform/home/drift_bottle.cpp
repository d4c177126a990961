/*
 * Makes drift bottles and their messages and sends them so that a repeated try carries the same
 * hashes. Send fills a bottle from the player's choices and hands it to SendDriftBottle, which
 * turns away empty words and passes the rest to sayOnce. The answer returns through the callbacks
 * in reverse order, and Send forgets its remembered hashes on the way.
 */
#include "platform/home/drift_bottle.h"

#include "engine/core/random.h"
#include "platform/account/fresh_names.h"
#include "platform/home/bottle_call.h"
#include "platform/home/say_once.h"

namespace Tovani {

// Gives a new message hash at each call but leaves relationHash alone; MyBaseManager::SendEx sets
// that afterwards to tie the reply to its conversation.
void DriftBottleMessage::write(std::string text) {
    nameSender(*this);
    messages = std::move(text);
    messageHash = Util::GetHash();
}

void DriftBottleMessage::create(std::vector<DriftBottleMessage>& messages) {
    // A date of zero or less counts as missing. Dates already there are kept.
    for (auto& message : messages)
        if (message.createDate <= 0) message.createDate = TimeHelper::getTimeStamp();
}

// Dates, state and self keep their defaults: the copy has createDate 0, which
// DriftBottleMessage::create would fill in.
DriftBottleMessage DriftBottle::CloneToMessage() const {
    DriftBottleMessage m;
    m.relationHash = relationHash, m.messageHash = messageHash, m.bottleHash = bottleHash, m.dappId = dappId;
    m.activationCode = activationCode, m.mobile = mobile, m.avatar = avatar;
    m.bottleType = bottleType, m.title = title, m.moodType = moodType, m.emoji = emoji, m.messages = messages;
    return m;
}

void DriftBottle::Send(const ContractData& contract, Callback<DriftBottle> callback) {
    DriftBottle bottle;
    static DriftBottle unheard;  // the same words again are the same bottle
    // If "hello" gets no answer and is sent again, all three hashes stay; "hello!" gets new ones.
    // Only the words are compared.
    if (std::string_view(unheard.messages) != contract.messages)
        for (auto hash : {&DriftBottle::bottleHash, &DriftBottle::relationHash, &DriftBottle::messageHash})
            unheard.*hash = Util::GetHash();
    unheard.messages = contract.messages;
    bottle.bottleHash = unheard.bottleHash, bottle.relationHash = unheard.relationHash;
    bottle.messageHash = unheard.messageHash;
    nameSender(bottle);
    // Has to follow nameSender, because the bottle is new and has no mobile of its own before
    // that.
    bottle.from = bottle.mobile;
    bottle.dappId = "base";
    bottle.bottleType = contract.classify;
    bottle.title = contract.title, bottle.messages = contract.messages;
    bottle.toProvince = contract.toProvince, bottle.toAddress = contract.toAddress;
    if (contract.classify == moodBottle) {
        // Mood 1 gives moodType 1 with emoji_5; any other number, also the default 0, gives 2 with
        // emoji_9. Other kinds of bottle keep moodType 0 and no emoji.
        bottle.moodType = contract.mood == 1 ? 1 : 2;
        bottle.emoji = contract.mood == 1 ? "emoji_5" : "emoji_9";
    }
    SendDriftBottle(std::move(bottle), [callback](const DriftBottle* answer) {
        // Null keeps the hashes for another try. They are cleared before the callback runs, so a
        // throw started from within it counts as a new bottle.
        if (answer) unheard = {};
        callback(answer);
    });
}

// The pointer given to the callback is to a local value on both ways out, so whoever needs the
// bottle later must copy it. With empty words the callback runs before this method returns.
void DriftBottle::SendDriftBottle(DriftBottle bottle, Callback<DriftBottle> callback) {
    if (!bottle.messages.empty())
        return sayOnce(bottle.relationHash, bottle.messages, 0, bottleCall(Constant::SendDriftBottle),
                       engine::toTree(bottle), [callback](const Answer& answer) {
                           const auto sent = answer.as<DriftBottle>();
                           callback(sent ? &*sent : nullptr);
                       });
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

const char* Constant::GetBottleName(int kind) {
    constexpr const char* names[] = {"普通瓶子", "心情瓶", "定向瓶", "真话瓶", "提问瓶", "交往瓶", "许愿瓶", "传递瓶"};
    // The eight names match bottleKinds, though kinds 6 and 7 have no enumerator. Kind 7 gives the
    // last name; -1 and 8 both give the first.
    return names[kind >= 0 && kind < std::ssize(names) ? kind : 0];
}

}  // namespace Tovani
