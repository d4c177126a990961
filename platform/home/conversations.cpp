/*
 * Sends replies, fetches conversations and lists them, with a cache of fetched conversations in
 * between. `dicHash` serves an entry for up to ten minutes. It is dropped earlier when words were
 * sent into its conversation or when the list reports a new date for it, so that the next fetch
 * asks the server.
 */
#include "platform/home/conversations.h"

#include "platform/home/bottle_call.h"
#include "platform/home/say_once.h"

namespace Tovani {
namespace {

struct Fetched {
    std::int64_t at;
    DriftBottleMessageControl conversation;
};
std::map<std::string, Fetched> dicHash;           // by relation hash
std::map<std::string, std::int64_t> updateDates;  // as the list of conversations last told them
const AccountOwned ownedConversations([] { dicHash.clear(), updateDates.clear(); });

DriftBottleRelationControl relationRequest() {
    DriftBottleRelationControl request;
    request.activationCode = BaseUser::GetActivation();
    return request;
}

}  // namespace

void DriftBottleControl::SendDriftBottleMessages(const DriftBottleControl& control,
                                                 Callback<DriftBottleControl> callback) {
    const DriftBottleMessage* words = control.reply ? &*control.reply : nullptr;
    // The first of `bottleMessages` takes precedence over `reply`; with neither, `words` is null
    // and the hash empty.
    if (!control.bottleMessages.empty()) words = &control.bottleMessages.front();
    const std::string hash(words ? std::string_view(words->relationHash) : "");
    // Captures `hash` by copy, as `control` may be gone when the answer comes; `BottleReply`
    // passes a local one.
    const auto heard = [hash, callback](const Answer& answer) {
        // What was sent is missing from the held conversation, so it must be fetched anew unless
        // the server refused.
        if (!answer.refused()) dicHash.erase(hash);
        auto sent = answer.as<DriftBottleControl>();
        if (sent) DriftBottleMessage::create(sent->bottleMessages);
        callback(sent ? &*sent : nullptr);
    };
    const ServerCall call = bottleCall(Constant::sendDriftBottleMessageEx);
    if (!words) return ask(call, engine::toTree(control), heard);
    const auto open = dicHash.find(hash);
    const int before = open == dicHash.end() ? 0 : open->second.conversation.timesSaid(words->messages);
    sayOnce(hash, words->messages, before, call, engine::toTree(control), heard);
}

int DriftBottleMessageControl::timesSaid(std::string_view words) const {
    return static_cast<int>(std::ranges::count_if(list, [&](const DriftBottleMessage& message) {
        return std::string_view(message.mobile) == BaseUser::GetMobile() && std::string_view(message.messages) == words;
    }));
}

void DriftBottleMessageControl::GetDriftBottleMessages(const std::string& relationHash,
                                                       Callback<DriftBottleMessageControl> callback, Age age) {
    constexpr std::int64_t tenMinutes = 600'000;
    if (relationHash.empty()) return callback(nullptr);
    const auto last = dicHash.find(relationHash);
    // An age of exactly 600,000 still counts as recent. The callback then runs before this
    // function returns, and its pointer leads into the cache, so it holds only until the entry is
    // replaced or erased.
    if (age == recent && last != dicHash.end() && TimeHelper::getTimeStamp() - last->second.at <= tenMinutes)
        return callback(&last->second.conversation);
    auto request = relationRequest();
    request.relationHash = relationHash;
    ask(bottleCall(Constant::GetDriftBottleMessages), engine::toTree(request), [=](const Answer& answer) {
        auto conversation = answer.as<DriftBottleMessageControl>();
        // An answer that isn't accepted can still reach the callback but never the cache.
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
            // The old date is swapped for the new one: 500 then 800 drops the entry, 800 again
            // keeps it. A conversation not listed before starts from 0, so a date other than 0
            // drops it as well.
            if (answer)
                for (const auto& relation : answer->bottleRelations)
                    if (std::exchange(updateDates[relation.relationHash], relation.updateDate) != relation.updateDate)
                        dicHash.erase(relation.relationHash);
            callback(answer);
        });
}

}  // namespace Tovani
