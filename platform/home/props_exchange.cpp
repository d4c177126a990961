/*
 * Shows one kind of thing in a panel and trades the whole pile for gems. Bind builds the panel,
 * and its main button hands a copy of the data to onClickExLuckyGem, which sends the trade. Once
 * that is accepted the list of things is fetched again, and this second answer decides which toast
 * the player sees.
 */
#include "platform/home/props_exchange.h"

#include "engine/ui/image.h"
#include "platform/account/base_user.h"
#include "platform/account/fishing.h"
#include "platform/account/gems.h"
#include "platform/front/behind_veil.h"
#include "platform/front/popup.h"
#include "platform/home/props_picture.h"

namespace Tovani {
namespace {

std::string_view getPropsDetailed(BasePropsType type) {
    constexpr std::string_view diamonds[]{"击碎可见的红色方块", "击碎可见的黄色方块", "击碎可见的绿色方块",
                                          "击碎可见的蓝色方块", "击碎可见的褐色方块", "击碎周围三列方块",
                                          "击碎一列方块"};
    // Entry 0 belongs to diamondRed and the rest follow by enum value, so a type two past it gets
    // the third text. Types outside the table get an empty text, for which Bind adds no line.
    const int index = static_cast<int>(type) - static_cast<int>(BasePropsType::diamondRed);
    return index >= 0 && index < std::ssize(diamonds) ? diamonds[index] : "";
}

}  // namespace

BasePropsExchange* BasePropsExchange::Get() { return popup<BasePropsExchange>(Layer::dialog, "PropsExchange"); }

void BasePropsExchange::Bind(BasePropsData props) {
    if (panel) panel->close();
    // A negative count would make the total negative too.
    props.number = std::max(props.number, 0);
    const engine::Decimal price = unitPrice(props.type);
    panel = look::Panel::onto(object(), look::palette(Game::Palette::blueberry));
    panel->space(230).add<engine::Image>(propsPicture(props));
    panel->title(std::string(std::string_view(props.name)), look::sectionSize);
    const std::string detailed(props.introduce.empty() ? getPropsDetailed(props.type)
                                                       : std::string_view(props.introduce));
    if (!detailed.empty()) panel->text(detailed, look::body(look::bodySize, look::ink2));
    panel->chips({{"gem-stone", "单价", price.toText()}, {"gem-stone", "合计", (price * props.number).toText()}});
    panel->text(engine::fill("持有{0}个", props.number), look::round(look::rowTitleSize));
    // Captured by value, because the button is tapped long after Bind has returned.
    panel->go("ui/refresh", "兑换宝石", [this, props] { onClickExLuckyGem(props); });
    panel->small({{"ui/close", "关闭", [this] { onClickClose(); }}}).onBackKey([this] { onClickClose(); }).open();
}

void BasePropsExchange::onClickExLuckyGem(const BasePropsData& props) {
    Gems trade("base", 0, GemExchangeType::gemTrading);  // the servers know what it is worth
    trade.id = static_cast<int>(props.type);
    trade.earns = unitPrice(props.type) * props.number;
    trade.served = engine::concat("sale ", trade.id);
    Loading::Show();
    Gems::Trade(trade,
                [self = engine::Ref(*this), type = trade.id, before = BaseUser::GetLuckyGems()](const Gems* answer) {
                    if (!cameThrough(answer)) {
                        BasePropsControl::GetBaseProps();  // another phone may have sold it
                        // Without an answer the panel stays open, so the player can try again.
                        if (self && answer) self->onClickClose();
                        return;
                    }
                    // Not every server pays for every thing; and another phone may have spent gems since `before`.
                    const bool paid = answer->balance > before;
                    if (self) Loading::Show();
                    BasePropsControl::GetBaseProps([self, type, paid](const BaseProps* now) {
                        Loading::Hide();
                        // The fresh list has the last word: a type still in it wasn't taken.
                        // Without a list the balance decides, so 50 gems before and 50 after count
                        // as unpaid.
                        if (now ? now->list.contains(type) : !paid) return toast("暂时还不能兑换，宝贝还在仓库里");
                        toast("兑换成功！");
                        if (self) self->onClickClose();
                    });
                });
}

void BasePropsExchange::onClickClose() {
    if (panel) panel->close();
    panel = nullptr;
}

}  // namespace Tovani
