#include "platform/account/props.h"

#include <optional>

#include "platform/account/base_user.h"
#include "platform/account/fishing.h"
#include "platform/account/renewed.h"

namespace Tovani {
namespace {

AccountRecord<BaseProps> inventory("MyBaseProps");

const BaseProps* keepInventory(const Answer& answer) {
    const std::optional<BaseProps> props = answer.as<BaseProps>();
    if (!props || !answer.accepted()) return nullptr;
    const BaseProps& kept = inventory.put(*props);
    if (BaseProps::onChanged) BaseProps::onChanged();
    return &kept;
}

int numberOf(const BaseProps* props, int kind) {
    return props && props->list.contains(kind) ? props->list.at(kind).number : 0;
}

}  // namespace

engine::Decimal unitPrice(BasePropsType type) {
    switch (type) {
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
    props.takeAccount();
    exchange<BasePropsData>(
        {.endpoint = Constant::TakeBaseProps, .signs = {{"mobile"}, {"uid"}}, .timeout = propsTimeout}, props,
        std::move(callback));
}

void BasePropsControl::TakeBaseProps(BasePropsData item, Callback<BaseProps> callback) {
    const int kind = static_cast<int>(item.type);
    const auto renew = [kind, before = numberOf(inventory.get(), kind)](const Callback<BaseProps>& then) {
        GetBaseProps([=](const BaseProps* props) { then(numberOf(props, kind) > before ? props : nullptr); });
    };
    BaseProps request;
    request.list[kind] = std::move(item);
    ask({.endpoint = Constant::TakeBaseProps, .signs = {{"mobile"}, {"ucode"}}, .timeout = propsTimeout},
        engine::toTree(request), [heard = renewed<BaseProps>(renew, std::move(callback))](const Answer& answer) {
            heard(keepInventory(answer));
        });
}

}  // namespace Tovani
