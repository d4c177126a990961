#include "platform/hub/user/enter_gift_controller.h"

#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "engine/ui/image.h"
#include "platform/account/base_user.h"
#include "platform/front/behind_veil.h"
#include "platform/front/popup.h"
#include "platform/hub/reward_controller.h"
#include "platform/look/bursts.h"
#include "platform/look/grouped.h"
#include "platform/look/motion.h"

namespace Tovani {

using engine::Object;

namespace {

void drawPacket(engine::Painter& p, engine::Rect paper) {
    const look::Palette& red = GiftController::giftPalette();
    look::panelShadow(p, paper, 72);
    look::lipBox(p, paper, 72, red.main, look::berry, look::shaded(look::berry), 16);
    const engine::Vec2 flap{paper.centre().x, paper.top() + 520};
    p.pushClip(paper, 72);
    p.circle(flap - engine::Vec2{0, 14}, 740, look::shaded(look::berry).alpha(0.5f));
    p.circle(flap, 740, red.lit());
    p.popClip();
    p.picture("coin", flap - engine::Vec2{0, 740}, 190);
}

}  // namespace

EnterGiftController* EnterGiftController::Get() { return popup<EnterGiftController>(Layer::reward, "EnterGift"); }

// A server may book a new one a moment later.
bool EnterGiftController::isPaidNow(const WelcomeInfo& packet, const engine::Decimal& before, const BaseUser* now) {
    const auto age = TimeHelper::GetDateDiffSpan(engine::DateTime::now(), packet.create_time);
    const bool isOld = packet.create_time != engine::DateTime() && age >= engine::TimeSpan::fromMinutes(1);
    return !isOld || !now || now->cash_voucher > before;
}

GiftController::Wording EnterGiftController::wording() const {
    return {nullptr, "您已经获得{0} 元现金红包", "和{0} DOT积分"};
}

void EnterGiftController::awake() {
    GiftController::awake();
    money->text = "送您一个红包";
    token->text = "拆开看看有多少";
    go->look.text = "拆红包";
    go->look.icon = "ui/gift";
    go->onTapped = [this] { OnOpenRedpacket(); };
}

void EnterGiftController::OnOpen(int level) {
    info.emplace();
    info->action = DailyReward::salary;
    info->level = level;
    money->text = "今天的红包到了";
    BaseUser::Refresh([](const BaseUser*) {});  // tells later whether something has come
    open();
}

void EnterGiftController::OpenBox() {
    GiftController::OpenBox();
    Object& packet = box->child("Packet").sized(300, 300).at(0, -40).turned(-8);
    packet.add<engine::Image>(engine::Picture("red-envelope"));
    packet.add<engine::Button>().onTapped = [this] { OnOpenRedpacket(); };
    look::pop(packet);
    packet.moveTo({0, 200, 0}, 0.4f, engine::ease::outCubic);
}

engine::Routine EnterGiftController::countWhileWaiting() {
    for (int tenths = 2; tenths <= 1281; ++tenths) {
        Loading::SetMessage(engine::fill("已加载红包¥:{0} 元", look::grouped(tenths / 10.0, 2)));
        co_await engine::frame();
    }
}

void EnterGiftController::OnOpenRedpacket() {
    Loading::Show();
    waiting.stop();
    waiting = run(countWhileWaiting());
    const WelcomeInfo request = info.value_or(WelcomeInfo());
    const std::function<bool()> end = [self = engine::Ref(*this)] {
        if (self) self->waiting.stop();
        Loading::Hide();
        return bool(self);
    };
    const auto take = [&request](const Callback<WelcomeInfo>& then) { WelcomeInfo::Welcome(request, then); };
    const auto taken = [this, end, kind = request.action,
                        before = BaseUser::GetCashVoucher()](const WelcomeInfo* answer) {
        if (!answer || !acceptedOrTold(answer)) return void(end());  // a missing answer has been told of
        DailyReward::Add(answer->daily_reward, kind);
        const auto refreshed = [this, end, packet = *answer, before](const BaseUser* now) {
            if (!end()) return;
            if (isPaidNow(packet, before, now)) return showRedpacket(packet);
            toast(info ? engine::fill("您今天已经领了：¥{0}元", engine::Decimal(packet.amount).toFixed(2))
                       : hadWelcome);
            OnEnter();
        };
        BaseUser::Refresh(refreshed, 10);
    };
    askOnce<WelcomeInfo>(take, taken, engine::concat(request.action));
}

void EnterGiftController::showRedpacket(const WelcomeInfo& answer) {
    box->setActive(false);
    Object& redpacket = object().child("Redpacket").sized(760, 940).at(0, 70).with<look::Drawing>(drawPacket);
    auto figure = look::round(look::scoreSize, look::sunLight);
    figure.markup = true;
    const engine::Decimal sum(info ? answer.amount : answer.daily_reward);
    addLine(redpacket, 10, 680, figure, sum.toFixed(4) + "<size=50>元</size>");
    auto words = look::body(look::bodySize, look::white);
    words.lines = 2;
    addLine(redpacket, -170, 660, words, answer.message);
    words.size = look::noteSize;
    addLine(redpacket, -370, 660, words, answer.slogan);
    look::pop(redpacket);
    object().child("Confetti").add<look::Bursts>(giftPalette()).confetti();
    engine::sounds().play("success");
    go->look.text = "收下";
    go->look.icon = "ui/check";
    go->onTapped = [this] { OnEnter(); };
    engine::Input::restTapped(0.6);  // the second of two quick taps is for the packet
}

void EnterGiftController::OnEnter() {
    if (info) GiftController::OnEnter();
    else RewardController::OnEnter();
}

}  // namespace Tovani
