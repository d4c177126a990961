
#include "platform/hub/user/classes_controller.h"

#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/farm/farm_help.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/fruit/king_user.h"
#include "platform/hub/goods/shop_links.h"
#include "platform/hub/login_controller.h"
#include "platform/hub/shop_controller.h"
#include "platform/hub/user/about_controller.h"
#include "platform/hub/user/attribute_controller.h"
#include "platform/hub/user/enter_gift_controller.h"
#include "platform/hub/user/user_panel.h"
#include "platform/look/live_label.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

struct Rung {
    const char *title, *picture, *gems;
    int salary;
    int cat1_id, cat2_id;  ///< the shelf of the shop that goes with it
};
constexpr Rung ladder[] = {
    {"奴隶", "pick", "不足 8 颗宝石", 5, 6, 604},         {"平民", "ear-of-corn", "8 颗宝石", 50, 3, 303},
    {"士大夫", "books", "2,048 颗宝石", 200, 1, 101},     {"卿大夫", "teapot", "8,192 颗宝石", 300, 1, 102},
    {"一方诸侯", "castle", "32,768 颗宝石", 500, 3, 302}, {"国王", "crown", "登上王位", 1000, 3, 305},
};
constexpr int kingsRung = 5;

class ClassesItemView : public engine::Button, public engine::ShowsText {
public:
    ClassesItemView(int index, int level) : rung(ladder[index]), index(index), level(level) {}

    void awake() override {
        onTapped = [this] {
            engine::sounds().play("tap");
            ClassesController::OnTip(index);
        };
        look::place(object(), 732, 56, {112, 112}, "Shelf").add<engine::Button>().onTapped = [this] {
            engine::sounds().play("tap");
            openShopPage(productListPage(rung.cat1_id, rung.cat2_id));
        };
        object().setPosition({600, 0, 0});
        object().moveTo({}, 0.3f + 0.1f * static_cast<float>(index), engine::ease::outCubic);
    }

    void draw(engine::Painter& p) override {
        const bool own = index == level;
        const engine::Rect box = object().rect();
        const engine::Color face = own ? engine::mix(look::sunLight, look::white, 0.5f) : look::white;
        p.roundBox({box.x, box.y - 8, box.w, box.h}, 44, own ? look::sun : look::line);
        p.push({box.x, box.centre().y - 6 * depth()});
        p.roundBox({0, -box.h / 2, box.w, box.h}, 44, face);
        p.picture(rung.picture, engine::Vec2{76, 0}, 80);
        if (own) p.picture("red-envelope", engine::Vec2{-8, 0}, 72, look::white, 12);
        p.text(rung.title, {140, 22}, look::round(look::bodySize, look::ink, look::Align::Left));
        p.text(rung.gems, {140, -26}, look::body(look::noteSize, look::ink2, look::Align::Left));
        if (own) p.picture("fire", engine::Vec2{440, 0}, 56);
        if (index > level) p.picture("ui/lock", engine::Vec2{440, 0}, 44, look::sand);
        p.text(engine::concat(rung.salary, "元"), {656, 0},
               look::round(look::bodySize, index > level ? look::ink2 : look::berry, look::Align::Right));
        p.rect({676, -30, 3, 60}, own ? look::sun : look::line);
        p.picture("ui/shopping-bag", engine::Vec2{730, 0}, 48, look::ink2);
        p.pop();
    }
    std::string shownText() const override { return engine::concat(rung.title, " ", rung.gems); }
    engine::Rect shownBox() const override { return object().rect(); }

private:
    const Rung& rung;
    int index, level;
};

std::function<void()> signedIn(void (*action)()) {
    return [action] { LoginController::afterSignIn(action); };
}

}  // namespace

ClassesController::Class ClassesController::GetClasses() {
    const std::string_view title = KingUser::IsPlayer() ? ladder[kingsRung].title : BaseUser::GetClasses();
    for (int index = kingsRung; index > 0; --index)
        if (title == ladder[index].title) return {index, title, ladder[index].salary};
    return {0, title, ladder[0].salary};
}

void ClassesController::Show() {
    look::Panel* panel = newUserPanel("Classes", Game::Palette::melon);
    if (!panel) return;
    const Class own = GetClasses();
    panel->medal(ladder[own.index].picture).title(std::string(own.title));
    const auto line = [panel](std::function<std::string()> read) {
        panel->space(48, 8).add<look::LiveLabel>(std::move(read), look::body(look::noteSize, look::ink2));
    };
    line([] { return "当前幸运宝石" + BaseUser::GetLuckyGems().toFixed(2); });
    line([] { return engine::fill("余额：¥{0}元", BaseUser::GetCashVoucher().toFixed(2)); });
    for (int index = 0; index <= kingsRung; ++index)
        panel->space(112, 20).child("Class").stretched().add<ClassesItemView>(index, own.index);
    panel->go("ui/gift", engine::concat("每日红包 ", own.salary, "元"), OnGiftMoney);
    auto& packet = *panel->object().findBelow<look::Button>();
    packet.onRefused = OnGiftMoney;  // tells what was taken
    packet.every(0, 0.5f, [&packet, waiting = packet.look] {
        const bool taken = WelcomeInfo::GetSalary() > 0;
        if (taken != packet.usable()) return;
        packet.setUsable(!taken);
        packet.look.text = taken ? "今天领过了" : waiting.text;
        packet.look.icon = taken ? "ui/check" : waiting.icon;
    });
    panel->small({{"ui/tree", "农场", signedIn([] { Sences::LoadScene("Farm"); })},
                  {"ui/question", "帮助", signedIn(HelpController::Show)},
                  {"ui/star", "属性", [] { AttributeController::OnAttribute(std::string(GetClasses().title)); }},
                  {"ui/user", "我的", AboutController::OnMine},
                  {"ui/information", "关于", [panel] {
                       panel->close();
                       ShopController::OnInfo();
                   }}});
    panel->open();
    look::iconButton(panel->object(), {88, 88}, "ui/user", [] { LoginController::Show(); }, 96, "换账号", look::ink2);
    // What it tells is the old player's.
    panel->every(0, 0.1f, [panel, player = BaseUser::GetUCode()] {
        if (player != BaseUser::GetUCode()) panel->close();
    });
    // A reign may have begun or ended since the hub has asked.
    KingUser::GetKing([panel = engine::Ref(*panel), own](const KingUser*) {
        if (!panel || GetClasses().index == own.index) return;
        panel->close();
        ShopController::OnAbout();  // the hub was about to come back
    });
}

void ClassesController::OnGiftMoney() {
    if (!BaseUser::User()) return LoginController::Show(OnGiftMoney);
    if (const float taken = WelcomeInfo::GetSalary(); taken > 0)
        return toast(engine::fill("您已经领了：¥{0}元", engine::Decimal(taken).toFixed(2)));
    if (auto gift = EnterGiftController::Get()) gift->OnOpen(GetClasses().index);
}

void ClassesController::OnTip(int index) {
    toast(engine::fill("每天可领红包：¥{0}元", ladder[index >= 1 && index <= kingsRung ? index : 0].salary));
    if (GetClasses().index >= index) OnGiftMoney();
}

}  // namespace Tovani
