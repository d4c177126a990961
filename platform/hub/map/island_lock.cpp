/*
 * Puts an unlock button on the list of a locked island and runs the two panels behind it. The
 * first panel has two priced offers and a free way, and both lead to the second, whose buttons
 * store the unlocking for this island or for all of them. The list's button is handed along as a
 * Ref until then, so that it can be removed in the end.
 */
#include "platform/hub/map/island_lock.h"

#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/front/open_panel.h"
#include "platform/hub/map/island_games.h"

namespace Tovani::Game {

using engine::Object;
using Lobby::MapIslandData;

namespace {

constexpr int allIslandsPrice = 80;

/// Who has read this needs the lock no more.
void OnUnlockFree(int island, engine::Ref<Object> lockButton) {
    look::Panel* free = newPanel("Free", Palette::melon);
    if (!free) return;
    const auto unlock = [=](bool all) {
        if (all) MapIslandData::UnLockedAll();
        else MapIslandData::UnLocked(island);
        // The Ref is tested first, because the list may have closed and taken its button along
        // while the panels were open.
        if (lockButton) lockButton->destroy();
        free->close();
    };
    free->medal("party-popper")
        .title("免费畅玩")
        .text("岛上的游戏都可以直接玩，不花宝石")
        .go("ui/check", "知道了", [=] { unlock(false); })
        .button({.text = "其他岛也不再提示"}, [=] { unlock(true); })
        .open();
}

void showLockPanel(const MapIslandData& island, engine::Ref<Object> lockButton) {
    look::Panel* lock = newPanel("Lock", islandLook(std::string(island.englishName)).palette);
    if (!lock) return;
    lock->medal("locked").title("解锁岛屿");
    const auto playFree = [lock, index = island.index, lockButton] {
        lock->close();
        OnUnlockFree(index, lockButton);
    };
    // This lambda may capture by reference, as it is only called below; buy runs at a later tap
    // and therefore holds copies.
    const auto offer = [&](const char* picture, std::string title, engine::Decimal price) {
        const auto buy = [price, playFree] {
            GameListManager::OnUnlock(price);
            // OnUnlock tests the opposite case, so one tap has one result: with 50 gems the price
            // of 80 gives its toast, with 80 gems the free panel opens.
            if (price <= BaseUser::GetLuckyGems()) playFree();
        };
        lock->offer(picture, std::move(title), "暂未开放", price.toText(), buy).look.kind = look::Kind::Plain;
    };
    offer("key", island.name, island.price);
    offer("desert-island", "全部岛屿", allIslandsPrice);
    lock->go("ui/gift", "免费玩", playFree).open();
}

}  // namespace

void GameListManager::OnSetGameCount(const MapIslandData& island) {
    ListPanel* panel = IslandController::Show(std::string(island.englishName));
    if (!panel || !island.locked) return;
    auto& lock = look::button(panel->strip(), {864, 52}, 240,
                              {.size = look::Size::Small, .text = "解锁", .icon = "ui/unlock"}, {});
    // Set afterwards, because the handler needs the button that the call above returns.
    lock.onTapped = [island, &lock] { showLockPanel(island, lock.object()); };
}

void GameListManager::OnUnlock(const engine::Decimal& price) {
    if (price > BaseUser::GetLuckyGems()) toast("当前幸运宝石余额不足！");
}

}  // namespace Tovani::Game
