/*
 * Adds the hub's row of picture shortcuts and the floating red packet. The shortcuts call their
 * screens directly, while the packet goes through afterSignIn(), which runs the action at once for
 * a signed-in player and otherwise hands it to the login panel. The packet's visibility and the
 * place it leads to both depend on welcomeWaits().
 */
#include "platform/shell/hub_ways.h"

#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/daily.h"
#include "platform/account/scene_loading.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/look/tile_button.h"
#include "platform/shell/login_controller.h"
#include "platform/shell/reward_controller.h"
#include "platform/shell/shop_controller.h"
#include "platform/shell/user/classes_controller.h"
#include "platform/shell/user/gold_coins_shop.h"

namespace Tovani {

namespace {

void afterSignIn(std::function<void()> action) {
    if (BaseUser::User()) action();
    else LoginController::Show(std::move(action));
}

class FlyingRedPacket : public engine::Button {
public:
    void awake() override {
        onTapped = [] { afterSignIn(open); };
        object().moveBy({0, 200, 0}, static_cast<float>(engine::dice().range(10, 30))).loop(-1, true);
        // Checked again each second: the packet hides only when no welcome reward waits and the
        // salary is above 0. In all other cases it shows.
        every(0, 1, [this] { object().setHidden(!welcomeWaits() && WelcomeInfo::GetSalary() > 0); });
    }
    void draw(engine::Painter& p) override {
        p.glow({0, -10}, {96, 96}, look::sunLight.alpha(0.8f));
        p.picture("red-envelope", engine::Vec2{}, 132 - 12 * depth(), look::white, -10);
    }

private:
    static bool welcomeWaits() { return DailyReward::Cache().play == 0; }
    static void open() {
        engine::sounds().play("tap");
        // Asked at the moment of opening, after any login, so the answer belongs to the player who
        // is then signed in.
        if (welcomeWaits()) RewardController::reload();
        else ClassesController::OnGiftMoney();
    }
};

}  // namespace

void addHubWays(engine::Object& page, float top) {
    const struct {
        const char *picture, *caption;
        void (*go)();
    } ways[] = {
        {"military-medal", "身份", ShopController::OnAbout}, {"desert-island", "地图", ShopController::OnMap},
        {"sailboat", "海边", ShopController::OnLoading},     {"crown", "富豪榜", Game::RichListController::Show},
        {"coin", "金币", GoldCoinsShopController::Show},
    };
    // Centre of the first tile: a margin of 48 plus half its width of 176. Steps of 202 leave 26
    // between tiles, and the fifth ends at 944 + 88 = 1032.
    float x = 48 + 88;
    for (const auto& way : ways) {
        look::pictureTile(look::place(page, x, top + 84, {176, 168}), way.picture, way.caption, way.go);
        x += 202;
    }
}

void addFlyingRedPacket(engine::Object& canvas) {
    canvas.child("Red")
        .sized(112, 132)
        .anchored({0, 0})
        .at(84, engine::stage().bottomInset + 300)
        .add<FlyingRedPacket>();
}

}  // namespace Tovani
