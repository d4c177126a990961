/*
 * Lets a player exchange messages in bottles with the neighbours' accounts. A player's
 * conversations are one JSON object in the store, keyed by relation hash; each holds the bottle,
 * the stranger, the messages and the time when an answer is due. say adds the player's text and
 * sets that time. No timer runs: readConversations adds the answers that have fallen due whenever
 * the conversations are read, and the endpoints that list or show them go through it.
 * strangersBottle makes the bottles that are found at sea.
 */
#include "server/bottles/bottles.h"

#include "platform/account/time_helper.h"
#include "server/account/accounts.h"
#include "server/account/neighbours.h"
#include "server/core/endpoints.h"

namespace server {
namespace {

constexpr std::string_view conversationsName = "bottles";
// In milliseconds, so a stranger answers after one minute.
constexpr std::int64_t answerAfter = 60'000;

struct Letter {
    // Sent as bottleType and moodType; the mood also picks the bottle's emoji.
    int kind, mood;
    const char* text;
};
constexpr Letter letters[] = {
    {0, 0, "今天的晚霞像刚摘的橘子，你看到了吗？"},
    {0, 0, "在等一场雨，也在等一个好消息。"},
    {0, 0, "阳台上的柠檬树第三年了，今天终于开了第一朵花。想告诉一个人，就告诉你吧。"},
    {1, 1, "刚学会做番茄炒蛋，有点骄傲。"},
    {1, 2, "末班车从眼前开走了，走路回家中。"},
    {2, 0, "寄给住在海边的人：替我多看一眼日出。"},
    {3, 0, "其实我每天说的“马上到”，都是刚出门。"},
    {4, 0, "如果可以种下一件事，你想让什么慢慢长大？"},
    {4, 0, "最近有什么让你偷偷开心的小事？"},
    {4, 0, "海的那边也有人睡不着吗？"},
};
constexpr std::array answerTexts = {"哈哈，收到你的瓶子啦！", "看完心里暖暖的，谢谢你。", "我也这么觉得！",
                                    "慢慢来，果子总会熟的。", "这句话我要记下来。",       "你那边天气怎么样？"};
constexpr std::array prompts = {"漂流瓶已飘向远方！", "你的瓶子已经跟着海水漂走了", "随波逐流，只为与你相遇"};

std::int64_t milliseconds(Clock& clock) { return Tovani::TimeHelper::ConvertDateTimeToInt(clock.now()); }

// Both limits of the draw can come up, hence the size less 1. The list must not be empty.
template <class List>
std::string_view any(Services& services, const List& list) {
    return list[static_cast<size_t>(services.draw(0, static_cast<int>(list.size()) - 1))];
}

// Each call may pick someone else, so a caller that needs the same person again must keep the
// result.
Json neighbour(Services& services) {
    auto people = neighbours(services);
    return people[static_cast<size_t>(services.draw(0, static_cast<int>(people.size()) - 1))];
}

// The sender is an account record; the bottle supplies the fields that the messages of a
// conversation share. All three dates get the same time.
Json message(const Json& sender, const Json& bottle, const Json& text, std::int64_t time) {
    Json message;
    for (auto name : {"dappId", "relationHash", "bottleHash", "bottleType", "moodType", "title", "emoji"})
        message.set(name, bottle[name]);
    message.set("messageHash", engine::Json(bottle["messageHash"])).set("activationCode", sender["acode"]);
    message.set("mobile", sender["mobile"]).set("avatar", sender["avatar"]).set("messages", text);
    for (auto name : {"gamble", "won", "wonAmount", "action", "state", "self", "error"}) message.set(name, 0);
    for (auto name : {"winner", "prompt", "sign", "reason"}) message.set(name, nullptr);
    return message.set("receiveDate", time).set("createDate", time).set("sendDate", time);
}

// The account's conversations by relation hash, with the answers that have come in by now.
Json readConversations(Call& call) {
    auto kept = call.store().read(call.ucode, conversationsName);
    auto now = milliseconds(call.clock());
    Json all = Json::Object();
    for (auto& [hash, before] : kept.members()) {
        auto conversation = before;
        // 0 means that no answer is awaited. A text sent at 1,000,000 is due at 1,060,000: a
        // reading at 1,059,999 adds nothing, one at 1,060,000 or later adds the answer.
        if (auto due = conversation["answer at"].toInt64(); due > 0 && due <= now) {
            auto messages = conversation["messages"];
            messages.add(
                message(conversation["stranger"], conversation["bottle"], any(call.services, answerTexts), due));
            // The answer carries the time it was due, not the time of reading, so it looks
            // punctual however late the player comes back. Setting the time to 0 keeps it from
            // being added twice.
            conversation.set("messages", messages).set("answer at", 0).set("news", 1).set("changed", due);
        }
        all.set(hash, conversation);
    }
    // The text was drawn at random, so it has to be stored now; otherwise the next reading would
    // draw another one.
    call.store().write(call.ucode, conversationsName, all);
    return all;
}

// Adds a text of the player's, which a stranger will answer.
void say(Call& call, const Json& bottle, const Json& stranger, const Json& text) {
    // Reading this way first adds an answer that is already due, before the new text follows it
    // and the due time is overwritten.
    auto all = readConversations(call);
    auto hash = bottle["relationHash"].text();
    auto conversation = all[hash];
    auto now = milliseconds(call.clock());
    // The bottle and the stranger are taken over only here. A conversation that exists keeps its
    // own, whatever the caller passes.
    if (conversation.isNull()) {
        conversation.set("bottle", bottle).set("stranger", stranger).set("created", now).set("messages", Json::List());
        // True for a bottle that the stranger threw: its text becomes the first message, before
        // the player's reply. A bottle thrown by the player starts with his own text.
        if (bottle["activationCode"].text() == stranger["acode"].text()) {
            auto messages = conversation["messages"];
            conversation.set("messages", messages.add(message(stranger, bottle, bottle["messages"], now)));
        }
    }
    auto messages = conversation["messages"];
    messages.add(message(readAccount(call.store(), call.ucode), conversation["bottle"], text, now));
    // A second text within the minute moves the due time on, so one answer serves both.
    conversation.set("messages", messages).set("answer at", now + answerAfter).set("news", 0).set("changed", now);
    call.store().write(call.ucode, conversationsName, all.set(hash, conversation));
}

Json throwBottle(Call& call) {
    if (call.body["messages"].text().empty()) return call.refuse("漂流瓶数据错误！");
    // The request's body itself serves as the bottle, and a neighbour drawn at random becomes the
    // one who finds it.
    say(call, call.body, neighbour(call.services), call.body["messages"]);
    auto now = milliseconds(call.clock());
    return call.answer().set("prompt", any(call.services, prompts)).set("createDate", now).set("sendDate", now);
}

Json answerBottle(Call& call) {
    constexpr int thrownBack = -1, disliked = -2;
    int action = call.body["action"].toInt();
    auto answer = call.answer().set("bottleMessages", Json::List());
    // Both actions end here with an empty list, before a conversation is started or changed.
    if (action == thrownBack || action == disliked) return answer.set("prompt", "");
    // A caught bottle starts a conversation with its thrower; an open one goes on under its hash.
    auto& reply = call.body["reply"].isNull() ? call.body["bottleMessages"][0] : call.body["reply"];
    if (reply["messages"].text().empty()) return call.refuse("请输入内容！");
    // A caught bottle comes in "from"; in an open conversation the reply itself carries the
    // relation hash.
    auto& bottle = call.body["from"].isNull() ? reply : call.body["from"];
    auto people = neighbours(call.services);
    auto thrower =
        std::ranges::find_if(people, [&](auto& one) { return one["acode"].text() == bottle["activationCode"].text(); });
    // When no neighbour has the bottle's code, one is drawn. That choice matters only if the
    // conversation is new, as say keeps the earlier stranger otherwise.
    say(call, bottle, thrower == people.end() ? neighbour(call.services) : *thrower, reply["messages"]);
    return answer.set("prompt", any(call.services, prompts));
}

Json relations(Call& call) {
    auto own = readAccount(call.store(), call.ucode);
    std::vector<Json> list;
    for (auto& [hash, conversation] : readConversations(call).members()) {
        auto& bottle = conversation["bottle"];
        auto& stranger = conversation["stranger"];
        Json relation;
        for (auto name : {"bottleHash", "dappId", "bottleType", "moodType", "title", "messages"})
            relation.set(name, bottle[name]);
        // The list shows the first of the two: that is the other party.
        relation.set("relationHash", hash).set("activationCode", stranger["acode"]).set("mobile", stranger["mobile"]);
        relation.set("avatar", stranger["avatar"]).set("toActivationCode", own["acode"]);
        relation.set("toMobile", own["mobile"]).set("toAvatar", own["avatar"]);
        relation.set("action", 0)
            .set("receiveDate", conversation["created"])
            .set("createDate", conversation["created"]);
        relation.set("updateDate", conversation["changed"]).set("winner", nullptr);
        // There is a last message in each conversation, because say adds the player's text before
        // it stores a new one.
        relation.set("last", conversation["messages"].items().back()["messages"]);
        relation.set("deleteFrom", 0).set("deleteTo", 0).set("newsFrom", conversation["news"]).set("newsTo", 0);
        list.push_back(relation.set("finished", 0).set("error", 0));
    }
    // Newest first, by the time of the last text or answer, so a conversation moves up when a
    // stranger has answered.
    std::ranges::sort(list, std::greater(), [](auto& relation) { return relation["updateDate"].toInt64(); });
    return call.answer().set("bottleRelations", list);
}

Json messages(Call& call) {
    auto all = readConversations(call);
    auto hash = call.body["relationHash"].text();
    auto conversation = all[hash];
    // An unknown hash gets an empty list and not a refusal.
    if (conversation.isNull()) return call.answer().set("list", Json::List()).set("avatar", "");
    // Opening the conversation marks its news as read; the next answer sets the mark again.
    call.store().write(call.ucode, conversationsName, all.set(hash, conversation.set("news", 0)));
    // Reverses a copy: the stored messages stay oldest first, which relations relies on when it
    // takes the last one.
    Json::List newestFirst = conversation["messages"].items();
    std::ranges::reverse(newestFirst);
    return call.answer().set("list", newestFirst).set("avatar", conversation["stranger"]["avatar"]);
}

// Only checks that there is a text and thanks for it; nothing is stored and no stranger answers.
Json tease(Call& call) {
    if (call.body["message"]["messages"].text().empty()) return call.refuse("请输入内容！");
    return call.answer().set("prompt", "吐槽已收到，心情好点了吗？");
}

}  // namespace

// The bottle isn't stored: it becomes a conversation only when the player answers it. Its fresh
// relation hash gives it a conversation of its own, and its activationCode is the thrower's acode,
// by which answerBottle finds him again.
Json strangersBottle(Services& services) {
    auto thrower = neighbour(services);
    auto& letter = letters[services.draw(0, std::size(letters) - 1)];
    Json bottle;
    for (auto name : {"relationHash", "messageHash", "bottleHash"}) bottle.set(name, services.drawText(32));
    bottle.set("dappId", "base").set("activationCode", thrower["acode"]).set("mobile", thrower["mobile"]);
    bottle.set("avatar", thrower["avatar"])
        .set("bottleType", letter.kind)
        .set("title", "来自" + thrower["nick_name"].text());
    bottle.set("moodType", letter.mood).set("messages", letter.text);
    // Mood 0 leaves the emoji null, 1 gives emoji_5 and the remaining mood, 2, gives emoji_9.
    bottle.set("emoji", letter.mood == 0 ? Json() : Json(letter.mood == 1 ? "emoji_5" : "emoji_9"));
    bottle.set("from", thrower["mobile"]).set("to", nullptr).set("toProvince", nullptr).set("toAddress", nullptr);
    auto now = milliseconds(services.clock);
    bottle.set("sendDate", now).set("receiveDate", now).set("prompt", nullptr).set("finished", 0).set("state", 0);
    bottle.set("thrownCount", 1).set("createDate", now).set("action", 0);
    return bottle.set("createTime", services.clock.text()).set("error", 0).set("reason", nullptr);
}

std::span<const Endpoint> bottleEndpoints() {
    static const Tovani::Game::Signature signature = {{"mobile"}, {"activationCode"}};
    static const Endpoint endpoints[] = {
        {oldPages, "Bottle/SendDriftBottle.aspx", "POST", signature, Token::required, throwBottle},
        {oldPages, "Bottle/BottleMessageEx.aspx", "POST", signature, Token::required, answerBottle},
        {oldPages, "get/GetDriftBottleRelations.aspx", "POST", signature, Token::required, relations},
        {oldPages, "get/GetDriftBottleMessages.aspx", "POST", signature, Token::required, messages},
        {oldPages, "Take/TakeBottleTeaseMessage.aspx", "POST", signature, Token::required, tease},
    };
    return endpoints;
}

}  // namespace server
