/*
 * Keeps the player's inventory as the server last told it, and adds catches to it. Accepted
 * answers to both fetching and taking go through keepInventory, which stores them before it tells
 * the listener. Taking a catch may end without a clear answer, so the number held of its kind is
 * noted before sending and compared with a fresh inventory afterwards. That note is shared by all
 * takes and describes only the latest one.
 */
#include "platform/account/props.h"

#include <optional>

#include "platform/account/base_user.h"
#include "platform/account/fishing.h"
#include "platform/account/unheard.h"

namespace Tovani {
namespace {

AccountRecord<BaseProps> inventory("MyBaseProps");

// Returns the stored copy, or null with the old inventory untouched when the answer is unreadable
// or refused.
const BaseProps* keepInventory(const Answer& answer) {
    const std::optional<BaseProps> props = answer.as<BaseProps>();
    if (!props || !answer.accepted()) return nullptr;
    const BaseProps& kept = inventory.put(*props);
    if (BaseProps::onChanged) BaseProps::onChanged();
    return &kept;
}

int numberHeld(int kind) {
    const BaseProps* held = inventory.get();
    return held && held->list.contains(kind) ? held->list.at(kind).number : 0;
}

/// The catch that was taken last.
struct {
    int before = 0;  ///< of its kind
    Unheard unheard;
} lastTaken;
// More of the kind than before the sending counts as proof: with 3 before, 4 now means that the
// catch arrived.
bool hasTaken(int kind) { return numberHeld(kind) > lastTaken.before; }

}  // namespace

engine::Decimal unitPrice(BasePropsType type) {
    switch (type) {
        // Divided as decimals, since a tenth and a hundredth have no exact binary value.
        case BasePropsType::livingCrab: return engine::Decimal(1) / 10;
        case BasePropsType::goldCoin: return engine::Decimal(1) / 100;
        case BasePropsType::diamondBlack: return 1;
        default: return engine::Decimal(1) / 2;
    }
}

std::string_view BasePropsData::tex() const {
    switch (type) {
        case BasePropsType::diamondRed: return "diamondRed";
        case BasePropsType::diamondYellow: return "diamondYellow";
        case BasePropsType::diamondGreen: return "diamondGreen";
        case BasePropsType::diamondBlue: return "diamondBlue";
        case BasePropsType::diamondPurple: return "diamondPurple";
        case BasePropsType::diamondGray: return "diamondGray";
        case BasePropsType::diamondBlack: return "diamondBlack";
        case BasePropsType::crystalEnergyBlue: return "crystalEnergyBlue";
        case BasePropsType::crystalEnergyYellow: return "crystalEnergyYellow";
        case BasePropsType::livingCrab: return "livingCrab";
        case BasePropsType::goldCoin: return "goldCoin";
        default: return {};
    }
}

bool BaseProps::IsKnown() { return inventory.get(); }

// Gives copies. The list is empty both for a player without things and before the server has told
// of them; IsKnown tells these apart.
std::vector<BasePropsData> BaseProps::GetBasePropsList() {
    std::vector<BasePropsData> items;
    if (const BaseProps* props = inventory.get())
        for (const auto& [kind, item] : props->list) items.push_back(item);
    return items;
}

void BasePropsControl::GetBaseProps(Callback<BaseProps> callback) {
    ask({.endpoint = Constant::GetBaseProps, .method = "GET", .tail = BaseUser::GetUCode(), .timeout = propsTimeout},
        {}, [callback](const Answer& answer) {
            const BaseProps* props = keepInventory(answer);
            if (callback) callback(props);
        });
}

void BasePropsData::TakeProps(BaseProps props, Callback<BasePropsData> callback) {
    // The record may have been filled before the present player signed in.
    props.takeAccount();
    exchange<BasePropsData>(
        {.endpoint = Constant::TakeBaseProps, .signs = {{"mobile"}, {"uid"}}, .timeout = propsTimeout}, props,
        std::move(callback));
}

void BasePropsControl::TakeBaseProps(BasePropsData item, Callback<BaseProps> callback, bool again) {
    const int kind = static_cast<int>(item.type);
    const auto send = [item = std::move(item), kind, callback] {
        // Assigning the whole struct also resets `unheard`, so nothing from an earlier take
        // lingers. The count must be read before the request goes out.
        lastTaken = {.before = numberHeld(kind)};
        BaseProps request;
        request.list[kind] = item;
        const ServerCall call{.endpoint = Constant::TakeBaseProps,
                              .signs = {{"mobile"}, {"ucode"}},
                              .timeout = propsTimeout,
                              .once = true};
        ask(call, engine::toTree(request), [kind, callback](const Answer& answer) {
            const BaseProps* props = keepInventory(answer);
            // Over when the server itself has answered or the request never left; after a
            // gateway's error or silence it may still be at work.
            lastTaken.unheard.over = answer.isOver() || !answer.isSent();
            // These outcomes are certain, so they're passed on at once; a refusal or an unsent
            // request gives null.
            if (props || answer.refused() || !answer.isSent()) return callback(props);
            GetBaseProps([kind, callback](const BaseProps* now) { callback(hasTaken(kind) ? now : nullptr); });
        });
    };
    if (!again) return send();
    GetBaseProps([=](const BaseProps* now) {
        // Sent again only if a fresh inventory came, doesn't show the catch, and the earlier
        // request isn't still under way. Otherwise the item could be put in twice.
        if (now && !hasTaken(kind) && !lastTaken.unheard.isUnderWay()) send();
        else callback(hasTaken(kind) ? now : nullptr);
    });
}

}  // namespace Tovani
