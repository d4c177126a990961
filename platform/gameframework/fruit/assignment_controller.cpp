/*
 * Shows the task of a fruit as a panel and passes control on through `then`. Show() builds the
 * wording from the tree's fruit and the game's catalogue row; when either is missing, it calls
 * `then` without a panel. Help() prefers the reminder of an open challenge and falls back to the
 * task.
 */
#include "platform/gameframework/fruit/assignment_controller.h"

#include "engine/core/concat.h"
#include "engine/scene/scenes.h"
#include "platform/account/notices.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/popup.h"
#include "platform/gameframework/challenge/challenge_dialog.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/fruit/king_user.h"
#include "platform/gameframework/value_text.h"
#include "platform/look/panel.h"

namespace Tovani::AssignmentController {

void Show(std::string_view dappid, std::function<void()> then) {
    // Shared by all calls and made anew once its scene has taken it away. A child means that a
    // panel is already up, so a second one isn't stacked on it.
    static engine::Ref<engine::Object> screen;
    // Refers to `then` itself, so it may be used only before `then` is moved into `accept` below.
    const auto goOn = [&then](const char* message) {
        if (message) toast(message);
        if (then) then();
    };
    if (!screen) screen = inFront(Layer::dialog, "Assignment");
    if (!screen || screen->childCount() > 0) return goOn(nullptr);
    if (dappid.empty()) return goOn("数据错误！");
    const std::optional<FarmTreeFruit> fruit = FarmTreeUser::GetFruitUser(dappid);
    const Game::GameSpec* game = Game::findByDappid(dappid);
    if (!fruit || !game) return goOn("没有找到相关数据！");

    std::string target, water, money;
    // For a task that counts levels, the rewards follow from the fruit's water: 100 gives a red
    // envelope of 1000.
    if (game->farm.levelTask) {
        target = engine::fill("通过第{0}关，可解锁下一个游戏", game->shownTarget(fruit->target));
        water = engine::fill("水滴：总量{0}", fruit->water);
        money = engine::fill("红包：{0}元（通关）", fruit->water * 10);
    } else {
        const Game::Unit unit = game->unitOf(game->farmValue());
        // The sign is tested first: a negative target means staying below it, so -60 is worded as
        // below 60. The unit matters only for the others.
        target = engine::fill(fruit->target < 0            ? "低于{0}，可解锁下一个"
                              : unit == Game::Unit::points ? "高于{0}分，可解锁下一个"
                              : game->ripensByPassing()    ? "通过{0}，可解锁下一个"
                                                           : "达到{0}，可解锁下一个",
                              Game::valueText(unit, std::abs(fruit->target)));
        water = "水滴：总量1000克";
        money = "红包：最高10000元";
    }

    // Keeps the condition up to the full-width comma and replaces the promise of a next game. Each
    // wording above therefore has to contain that comma.
    if (game->farm.order == std::ssize(Game::farmOrder()))  // there is no next one
        target = target.substr(0, target.find("，")) + "，果树就圆满了";

    auto& panel = look::Panel::onto(*screen, look::palette(game->palette));
    const auto accept = [&panel, then = std::move(then)] {
        panel.close();
        if (then) then();
    };
    panel.medal("crown")
        .text(target, look::round(look::sectionSize))
        .note("droplet", water, false)
        .note("red-envelope", money, false);
    const auto signature = [] { return engine::fill("{0} 国王钦此", KingUser::KingName()); };
    auto& seal = panel.space(52, 20).add<engine::Label>(signature(), look::body(look::bodySize, look::ink2));
    // The line is first written with the name at hand, then again when the king is known, if the
    // panel still stands.
    if (!KingUser::Data())
        KingUser::GetKing([seal = engine::Ref(seal), signature](const KingUser*) {
            if (seal) seal->text = signature();
        });
    panel.go("ui/check", "接旨", accept)
        .button({.text = "放弃任务", .icon = "ui/back"},
                [id = std::string(dappid)] {
                    // Forgetting that the task was shown lets GetAssignment() show it at the next
                    // start. The id is copied because the view may not outlive this call.
                    FarmTreeUser::RemoveAssignment(id);
                    engine::scenes::load("FarmTree");
                })
        .onBackKey(accept)
        .open()
        .guard();
}

// An open challenge without a dialog to show it also falls back to the task.
void Help(std::string_view dappid) {
    auto* dialog = ChallengeUser::Open() ? Game::ChallengeController::Get() : nullptr;
    if (dialog) dialog->Remind();
    else if (!dappid.empty()) Show(dappid);
}

}  // namespace Tovani::AssignmentController
