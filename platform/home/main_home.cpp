/*
 * Builds the home scene and registers it at program start under the name "MainHome". The build
 * function lays out the sea, the balloons, the account, the bonus bubbles and the ways to other
 * scenes, and asks for newer account data once all of that stands. Ways to scenes that aren't
 * registered are left out.
 */
#include "engine/core/concat.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"
#include "platform/account/base_user.h"
#include "platform/account/props.h"
#include "platform/account/scene_loading.h"
#include "platform/home/balloons.h"
#include "platform/home/bonus_bubbles.h"
#include "platform/home/my_wallet.h"
#include "platform/home/portrait.h"
#include "platform/home/sea.h"
#include "platform/kit/controls.h"
#include "platform/look/hud.h"
#include "platform/look/pieces.h"

namespace Tovani {

using engine::Object;

namespace {

void addAccount(Object& canvas) {
    const float top = look::Hud::topInset();
    look::place(canvas, 102, top + 54, {108, 108}, "Portrait").add<Portrait>();
    // The place is the label's middle: 180 is its left edge and 280 half its width of 560. Both
    // labels hang from the top, so their heights are negative.
    canvas.child("Name")
        .sized(560, 60)
        .anchored({0, 1})
        .at(180 + 280, -top - 30)
        .add<engine::Label>(BaseUser::User() ? BaseUser::GetNickName() : "你好！",
                            look::round(look::rowTitleSize, look::ink, look::Align::Left));
    canvas.child("Rank")
        .sized(560, 50)
        .anchored({0, 1})
        .at(180 + 280, -top - 84)
        .add<engine::Label>(std::string(BaseUser::GetClasses()),
                            look::body(look::noteSize, look::ink2, look::Align::Left));
    look::iconButton(canvas, {976, top + 54}, "ui/wallet", [] {
        if (auto wallet = MyWallet::Get()) wallet->Show();
    });
}

/// Ways out that need an account do nothing without one.
std::function<void()> forPlayers(std::function<void()> action) {
    // The account is looked up at each tap, not when the button is made, so one that appears while
    // the scene stands counts at once.
    return [action] {
        if (BaseUser::User()) action();
    };
}

void addWays(Object& canvas) {
    // At least 48 stays free below: an inset of 34 gives 48, one of 60 gives 60.
    const float bottom = engine::stage().screen().y - std::max(48.0f, engine::stage().bottomInset);
    look::button(canvas, {540, bottom - 330}, 720,
                 {.kind = look::Kind::Go, .size = look::Size::Large, .text = "去果树", .icon = "deciduous-tree"},
                 forPlayers(AsyncLoadMap::Show));
    struct Way {
        const char *icon, *caption, *scene;
        std::function<void()> go;
    };
    // The shop is the only one of these that opens without an account.
    std::vector<Way> ways{
        {"ui/store", "商城", "Shop", Sences::LoadShopHome},
        {"ui/hammer", "挖矿", "MinerHome", forPlayers(AsyncLoadExplore::Show)},
        {"ui/grid", "方块", "TetrominoHome", forPlayers([] { AsyncLoadGame::Show("TetrominoHome"); })},
        {"ui/diamond", "消除", "PopHome", forPlayers([] { AsyncLoadGame::Show("PopHome"); })},
    };
    std::erase_if(ways, [](const Way& way) { return !engine::scenes::find(way.scene); });  // not built yet
    // Steps are 212 wide, so half a step for each way after the first centres the row on 540. Four
    // ways stand at 222, 434, 646 and 858. The count has to be taken after the erasing above.
    float x = 540 - 106 * static_cast<float>(ways.size() - 1);
    for (auto& way : ways) {
        look::iconButton(canvas, {x, bottom - 140}, way.icon, way.go, 128, way.caption, look::white);
        x += 212;
    }
}

/// What other phones or the servers may have changed meanwhile.
void refreshAccount() {
    const BaseUser* account = BaseUser::User();
    if (!account) return;
    // User data is asked for only when it is older than a day, while the props are asked for each
    // time. The callback is empty because nothing here waits for the answer.
    if (TimeHelper::GetDateDiffSpan(engine::DateTime::now(), account->update_time) > engine::TimeSpan::fromHours(24))
        BaseUser::GetUserData([](const BaseUser*) {});
    BasePropsControl::GetBaseProps();
}

void build() {
    Object& canvas = engine::Canvas::onto();
    canvas.child("Sea").stretched().add<Sea>();
    canvas.child("Balloons").add<BalloonAnimation>();
    addAccount(canvas);
    canvas.child("Bonus").sized(984, 820).at(0, 130).add<TovaniBonusControl>();
    addWays(canvas);
    Game::showHelpTextOnce(canvas, {540, engine::stage().screen().y - engine::stage().bottomInset - 580},
                           "点一点泡泡，收下每天的奖励");
    engine::sounds().playMusic("calm");
    refreshAccount();
}

// The comma lets a call stand as the initialiser of a constant, so the scene is registered without
// anyone calling into here.
const bool known = (engine::scenes::add({.name = "MainHome", .build = build}), true);

}  // namespace
}  // namespace Tovani
