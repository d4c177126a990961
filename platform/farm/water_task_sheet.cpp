/*
 * Opens the sheet of daily water tasks once their record has come, and lets the player collect a
 * little water beside them. Show asks for the record behind the veil and builds the list when the
 * answer is accepted; the rows then read the record for themselves. The collecting button sends
 * its own request and, when granted, updates the account's water and opens a reward panel.
 */
#include "platform/farm/water_task_sheet.h"

#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/take_water.h"
#include "platform/farm/water_droplets_task.h"
#include "platform/farm/water_task_rows.h"
#include "platform/front/behind_veil.h"
#include "platform/front/list_panel.h"
#include "platform/front/new_day.h"
#include "platform/front/open_panel.h"
#include "platform/kit/debug_mode.h"

namespace Tovani {

using engine::Object;

namespace {

using Task = WaterDropletsTask;

void showRewardEffect(int water) {
    look::Panel* panel = newPanel("DailyRewardEffectController", Game::Palette::blueberry);
    if (!panel) return;
    engine::sounds().play("success");
    panel->medal("droplet", 260).title(engine::fill("恭喜您获得水滴{0}克", water), look::sectionSize);
    panel->go("ui/check", "收下", [panel] { panel->close(); }).open();
}

/// Water beside the tasks' record; the server decides how often.
void OnGainWater() {
    Water request;
    request.action = 1;
    request.amount = 10;
    // The amount is copied into the callback because the request is a local that is gone when the
    // answer arrives. The answer's water updates the account, while the panel names the 10 that
    // were asked for.
    Water::TakeWater(request, behindVeil<Water>([amount = request.amount](const Water* answer) {
                         if (!answer || !acceptedOrTold(answer, "失败！")) return;  // a missing answer has been told of
                         BaseUser::UpdateWater(answer->water);
                         showRewardEffect(amount);
                     }));
}

void showWaterTasks() {
    ListPanel* panel = ListPanel::open({.title = "领水滴",
                                        .picture = "droplet",
                                        .rowHeight = 196,
                                        .gems = false,
                                        .strip = Game::debugMode() ? 120.0f : 0});
    if (!panel) return;
    look::button(panel->object(), {760, 92}, 272, {.size = look::Size::Small, .text = "收露水", .icon = "droplet"},
                 OnGainWater);
    // The source is added to the panel's object so that it lives as long as the sheet, whose
    // callbacks hold references to it. It has eight entries, 0 to 7, and the last is filled in
    // here for the row of goods.
    auto& source = panel->object().add<look::ListDataSource>(8);
    *source.GetItemDataByIndex(7) = {.mId = 7, .mName = "好物推荐", .mDesc = "喜欢吗？"};
    panel->rows(source.TotalItemCount(), [&source](Object& row, int index) {
        if (look::ItemData* item = source.GetItemDataByIndex(index)) buildTaskRow(row, index, *item);
    });
    if (Game::debugMode()) {
        look::button(panel->strip(), {150, 50}, 300, {.size = look::Size::Small, .text = "刷新"},
                     [panel, &source] { panel->refresh(source.TotalItemCount()); });
        look::button(panel->strip(), {474, 50}, 300, {.size = look::Size::Small, .text = "清空"},
                     [panel] { panel->refresh(0); });
    }
    // The callback can stay empty: the request renews the kept record, and the rows pick that up
    // on their own.
    whenDayBegins(*panel, [] { Task::GetWaterDropletsTask([](const Task*) {}); });
}

}  // namespace

void WaterDropletsController::Show() {
    // A record that is still current is answered at once and takes the same way, so the sheet
    // opens without a request.
    Task::GetWaterDropletsTask(behindVeil<Task>([](const Task* tasks) {
        if (acceptedOrTold(tasks, "获取数据错误！")) showWaterTasks();
    }));
}

}  // namespace Tovani
