
/*
 * Builds the seaside home and connects its parts. awake puts the scenery, the account row, the
 * bonus bubbles and the ways to other places under `environment`, which SetEnvironment hides as a
 * whole, then fills the counts and asks for fresh data. The two counted tiles check today's use
 * when tapped, before they hand over to CatchControl or BottleManager. A new sign-in fetches the
 * data again, and a new day also renews the counts.
 */
#include "platform/home/ui_controller.h"

#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/new_day.h"
#include "platform/front/scene_loading.h"
#include "platform/front/signed_in_again.h"
#include "platform/home/balloons.h"
#include "platform/home/bonus_bubbles.h"
#include "platform/home/bottle_manager.h"
#include "platform/home/bottle_tease.h"
#include "platform/home/catch_control.h"
#include "platform/home/decor_cat.h"
#include "platform/home/my_base.h"
#include "platform/home/portrait.h"
#include "platform/home/sea.h"
#include "platform/home/sea_life.h"
#include "platform/home/throw_bottle.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/help_once.h"
#include "platform/look/hud.h"
#include "platform/look/live_label.h"
#include "platform/look/tile_button.h"

namespace Tovani {

namespace {

constexpr int dailyLimit = 6;  // of nets, and of bottles

// The label reads `count` through a reference, so the string must outlive the tile. UIController
// passes its own members, and changing one of them is enough to change the number shown.
void addCountedTile(engine::Object& screen, engine::Vec2 at, const char* picture, const char* caption,
                    const std::string& count, std::function<void()> tapped) {
    engine::Object& tile = look::place(screen, at.x, at.y, {216, 232}, caption);
    tile.add<look::Drawing>([](engine::Painter& p, engine::Rect box) { look::floatShadow(p, box, 52); });
    look::pictureTile(tile, picture, caption, std::move(tapped)).corner = 52;
    look::place(tile, 196, 16, {68, 68}, "Count")
        .with<look::Card>(34.0f, look::berry)
        .add<look::LiveLabel>([&count] { return count; }, look::round(look::bodySize, look::white));
}

void addTestButtons(engine::Object& screen) {
    float x = 48 + 150;
    // std::exchange hands out the present x and moves on by 342, so the centres are 198, 540 and
    // 882, with 42 between buttons.
    for (const char* scene : {"Test", "TestDrag", "TestPinch"})
        look::button(screen, {std::exchange(x, x + 342), look::Hud::topInset() + 200}, 300,
                     {.size = look::Size::Small, .text = scene}, [scene] { Sences::LoadScene(scene); });
}

/// What other phones or the servers may have changed meanwhile.
void refreshAccount() {
    const BaseUser* account = BaseUser::User();
    if (!account) return;
    // The account is asked for again when its copy is over 24 hours old, the list of things each
    // time.
    if (TimeHelper::GetDateDiffSpan(engine::DateTime::now(), account->update_time) > engine::TimeSpan::fromHours(24))
        BaseUser::GetUserData([](const BaseUser*) {});
    BasePropsControl::GetBaseProps();
}

// The comma turns the registration into a bool, so it runs when this constant is initialised and
// the scene can then be found by name.
const bool known =
    (engine::scenes::add({.name = "MainHome", .build = [] { engine::Canvas::onto().add<UIController>(); }}), true);

}  // namespace

UIController* UIController::Instance() { return engine::stage().find<UIController>(); }

void UIController::awake() {
    environment = &object().child("Environment").stretched();
    environment->child("Sea").stretched().add<Sea>();
    environment->child("SeaLife").add<SeaLife>();
    environment->child("Cat").anchored({0, 0.5f}).at(400, 14).add<DecorCat>();  // on the island's sand
    environment->child("Balloons").add<BalloonAnimation>();
    addAccount();
    bonusContent = &environment->child("Bonus").sized(984, 820).at(0, 130).with<TovaniBonusControl>();
    Game::showHelpTextOnce(*environment, {540, engine::stage().screen().y - engine::stage().bottomInset - 600},
                           "点一点泡泡，收下今天的超级积分");
    addWays();
    if (Game::debugMode()) addTestButtons(*environment);
    // update uses this pointer and the next without a null check, so awake has to set both.
    throwBottle = &environment->child("Throws").add<ThrowBottle>();
    panelCatchControl = &object().add<CatchControl>(environment->child("Net").add<FishingNetAnimation>());
    CheckCatchCount();
    CheckSendCount();
    engine::sounds().playMusic("calm");
    refreshAccount();
    const auto fetch = [this] {
        bonusContent->find<TovaniBonusControl>()->GetTovaniBonus();
        refreshAccount();
    };
    whenSignedInAgain(*this, fetch);
    // The tiles' numbers are written by the Check calls alone; without them yesterday's would
    // stay.
    whenServersDayBegins(*this, [this, fetch] {
        fetch();
        CheckCatchCount();
        CheckSendCount();
    });
}

void UIController::addAccount() {
    const float top = look::Hud::topInset();
    const auto toBase = [this] { onClickUserCenter(); };
    look::place(*environment, 102, top + 54, {108, 108}, "Portrait").with<Portrait>().add<engine::Button>().onTapped =
        toBase;
    auto name = look::round(look::rowTitleSize, look::ink, look::Align::Left);
    // One line, because the classes stand just 54 below and a long name would run into them.
    name.lines = 1;
    look::label(*environment, {180, top + 30}, BaseUser::GetNickName(), name, 480);
    look::label(*environment, {180, top + 84}, std::string(BaseUser::GetClasses()),
                look::body(look::noteSize, look::ink2, look::Align::Left));
    look::button(*environment, {1032 - 165, top + 54}, 330, {.text = "我的主页", .icon = "ui/wallet"}, toBase);
}

void UIController::addWays() {
    // Keeps at least 48 free: an inset of 34 gives 48, one of 90 gives 90.
    const float bottom = engine::stage().screen().y - std::max(48.0f, engine::stage().bottomInset);
    look::button(*environment, {540, bottom - 340}, 488,
                 {.kind = look::Kind::Go, .size = look::Size::Large, .text = "去果树", .icon = "deciduous-tree"},
                 AsyncLoadMap::Show);
    addCountedTile(*environment, {156, bottom - 365}, "fishing-net", "捞一捞", textCatchNumbr,
                   [this] { onClickCatchFishing(); });
    addCountedTile(*environment, {924, bottom - 365}, "drift-bottle", "扔一个", textSendNumber,
                   [this] { onClickSendBottle(); });
    struct Way {
        const char *icon, *caption;
        std::function<void()> go;
    };
    const auto game = [](const char* icon, const char* caption, const char* scene) {
        return Way{icon, caption, [scene] { AsyncLoadGame::Show(scene); }};
    };
    // onGameLobby is copied here, so it must be set before this scene is built; a later change
    // doesn't reach the button.
    const Way ways[]{
        {"ui/home", "首页", Sences::LoadShopHome}, {"ui/game", "大厅", onGameLobby},
        game("ui/hammer", "挖矿", "MinerHome"),    game("ui/grid", "方块", "TetrominoHome"),
        game("ui/diamond", "消除", "PopHome"),
    };
    // Centres the row. Five ways start at 540 - 100 * 4 = 140 and end at 940.
    float x = 540 - 100 * static_cast<float>(std::size(ways) - 1);
    for (auto& way : ways) {
        look::iconButton(*environment, {x, bottom - 140}, way.icon, way.go, 128, way.caption, look::white);
        x += 200;
    }
}

void UIController::start() {
    if (!BaseUser::GetUCode().empty()) return;
    toast("用户数据错误！");
    Sences::LoadShopHome();
}

/// The bubbles make way for what goes on over the water.
void UIController::update() {
    // Looked up at each update, since the scene may hold none.
    const auto* writing = engine::stage().find<BottleManager>();
    const bool busy = panelCatchControl->busy() || throwBottle->flying() || (writing && writing->shown());
    // A full fade takes 0.2 seconds out and a third of a second back, whatever the frame rate. The
    // clamp stops it at both ends.
    bonusContent->setAlpha(engine::clamp01(bonusContent->alpha() + (busy ? -5 : 3) * engine::Time::realDelta));
}

// After 4 nets it writes 2 and returns true; after 7 it writes 0 and returns false.
bool UIController::CheckCatchCount() {
    const int used = BasePropsData::QueryPropsTodayCount();
    textCatchNumbr = engine::concat(std::max(dailyLimit - used, 0));
    return used < dailyLimit;
}

bool UIController::CheckSendCount() {
    const int thrown = DriftBottle::QueryTodayCount();
    textSendNumber = engine::concat(std::max(dailyLimit - thrown - BottleTeaseMessage::QueryTodayCount(), 0));
    return thrown < dailyLimit;
}

void UIController::onClickUserCenter() {
    SetEnvironment(false);
    MyBaseManager::Get()->Show();
}

void UIController::onClickCatchFishing() {
    // Counted afresh at the tap, because the number on the tile may be out of date.
    if (!CheckCatchCount()) return toast("你今天的渔网已经用完！");
    panelCatchControl->CatchFishing();
}

void UIController::onClickSendBottle() {
    if (!CheckSendCount()) return toast("你今天的瓶子已经用完！");
    BottleManager::Get()->Active();
}

void UIController::ThrowBottleAnim() { throwBottle->throwButtonClick(); }
void UIController::ThrowBottleEx(engine::Picture treasure) { throwBottle->throwBottleEx(treasure); }

}  // namespace Tovani
