#include "platform/home/conversations.h"

#include "platform/home/bottle_call.h"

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

}  // namespace Tovani
