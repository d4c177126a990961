/*
 * Fills the rows of the daily water sheet, picking what to build by the row's index. Most rows
 * share TaskRow, which lays out the parts and hands back the two that may change. Rows with a
 * counter or a countdown use keep to read the task record again ten times a second, so claims made
 * elsewhere show up without rebuilding the list. Taps either claim water through Task::Claim or
 * open the page or panel where the player can earn it.
 */
#include "platform/farm/water_task_rows.h"

#include "engine/core/random.h"
#include "platform/farm/farm_crops_user.h"
#include "platform/farm/farm_row.h"
#include "platform/farm/flying_drops.h"
#include "platform/farm/help_invite.h"
#include "platform/farm/help_king_playing.h"
#include "platform/farm/text_lines.h"
#include "platform/farm/water_calendar.h"
#include "platform/farm/water_droplets_task.h"
#include "platform/shop/sharing.h"
#include "platform/shop/web_host.h"

namespace Tovani {

using engine::Object;

namespace {

using Task = WaterDropletsTask;

// Without a record the rows work from an empty one, which shows no sign-ins left, two visits and
// one share.
Task tasksNow() { return Task::Data() ? *Task::Data() : Task(); }

/// A task's row: picture, title, a message and a button.
struct TaskRow {
    engine::Label& msg;
    look::Button& button;

    // The result holds references to parts owned by the row, so it may be copied freely but not
    // used once the row is cleared.
    static TaskRow onto(Object& row, const char* picture, const char* title, const char* text, const char* action,
                        look::Kind kind, std::function<void()> tapped) {
        look::place(row, 88, 98, {132, 148}).add<look::Card>(36.0f, engine::rgb(0xE1F1FF));
        look::sprite(row, {88, 98}, picture, 100);
        leftLine(row, {176, 50}, 540, title, look::rowTitleSize, look::ink);
        return {look::label(row, {176, 132}, text, look::body(look::noteSize, look::ink2, look::Align::Left)),
                look::button(row, {866, 94}, 196, {.kind = kind, .size = look::Size::Small, .text = action},
                             std::move(tapped))};
    }
    /// Runs now, and again and again.
    void keep(std::function<void()> Setup) const {
        Setup();
        // The first run above fills the row before it is seen. The timer hangs on a card belonging
        // to the row, and ListPanel destroys that content before it builds the row for another
        // index, so Setup doesn't outlive the parts it refers to.
        button.object().parent()->find<look::Card>()->every(0, 0.1f, std::move(Setup));
    }
};

void DailySignView(Object& row) {
    const auto view = TaskRow::onto(row, "alarm-clock", "定时领水", "奖励10-30克水滴\n每天两次，间隔30分钟", "领取",
                                    look::Kind::Go, {});
    // Set after the row is built, since the handler needs the button itself. The capture binds to
    // the button and not to the local view, which is gone by the time of a tap.
    view.button.onTapped = [&button = view.button] {
        if (Task::signInWait().ticks() > 0) return;  // the row shows it a moment later
        Task::Claim(Task::signIn, engine::dice().range(10, 30), dropsFrom(button.object()));
    };
    auto& msg = look::label(row, {966, 98}, "", look::body(look::noteSize, look::ink2, look::Align::Right));
    view.keep([view, &msg] {
        const bool left = tasksNow().signInsLeft() > 0;
        const engine::TimeSpan wait = Task::signInWait();
        // Button and message take turns: the button shows when a sign-in is left and the wait is
        // over, the countdown while the wait runs, and the closing text once the day's two are
        // used up.
        view.button.object().setActive(left && wait.ticks() < 1);
        msg.text = !left ? "今天已经领取完"
                   : wait.ticks() < 1
                       ? ""
                       : engine::fill("{0}:{1}:{2}\n后可领取", wait.hours(), wait.minutes(), wait.seconds());
    });
}

void DailyExploreView(Object& row) {
    const auto view = TaskRow::onto(row, "shopping-bags", "逛逛商城", "", "去浏览", look::Kind::Go, [] {
        CanvasWebView::Show(ShopPage::index);
        // The shop opens either way; the claim is made only while a visit is left.
        if (tasksNow().visitsLeft() > 0) Task::Claim(Task::shopVisit, engine::dice().range(10, 31));
    });
    view.keep([view] {
        const int left = tasksNow().visitsLeft();
        view.msg.text = engine::fill("浏览商品2分钟，奖励10-30克水滴\n每天两次，剩余{0}次", left);
        // Plain changes the look and nothing else: the button still opens the shop after the last
        // visit.
        view.button.look.kind = left > 0 ? look::Kind::Go : look::Kind::Plain;
    });
}

// The tap starts the sharing and claims nothing by itself; the row just follows sharesLeft.
void DailyShareView(Object& row) {
    const auto view = TaskRow::onto(row, "mobile-phone", "分享到微信", "", "去分享", look::Kind::Go,
                                    [] { PayController::WxShareWeb(); });
    view.keep([view] {
        const int left = tasksNow().sharesLeft();
        view.msg.text = engine::fill("奖励20克水，剩余{0}次\n", left);
        view.button.look.kind = left > 0 ? look::Kind::Go : look::Kind::Plain;
    });
}

}  // namespace

void buildTaskRow(Object& row, int index, look::ItemData& item) {
    constexpr auto plain = look::Kind::Plain;
    // Index 0 has no case of its own and falls to the calendar at the end, as would an index
    // beyond 7. Casting to void drops the TaskRow where the row's text is fixed and needs no keep.
    switch (index) {
        case 1: return DailySignView(row);
        case 2: return DailyExploreView(row);
        case 3: return DailyShareView(row);
        case 4:
            return void(TaskRow::onto(row, "red-envelope", "邀请好友", "好友绑定你的邀请码\n水滴、化肥一起拿", "去邀请",
                                      plain, HelpInviteController::Show));
        case 5:
            return void(TaskRow::onto(row, "package", "商城下单", "挑一件喜欢的好物\n", "去下单", plain,
                                      [] { CanvasWebView::Show(ShopPage::index); }));
        case 6:
            // Decided when the row is built, so a change in showsArticle shows the next time it is
            // built.
            if (FarmCropsUser::User().showsArticle())
                return void(TaskRow::onto(row, "books", "种树攻略", "看看别人怎么种\n", "去看看", plain,
                                          [] { CanvasWebView::Show("kupola/public/ad/article.aspx?parent=farm"); }));
            return void(TaskRow::onto(row, "joystick", "玩游戏赢水滴", "果树上的游戏，刷新纪录就送\n", "去玩", plain,
                                      HelpKingPlayingController::Show));
        case 7:
            return FarmRow::build(
                row, item,
                {{"goods/red-apple.png", ""}, {"goods/teapot.png", "kupola/public/index_discover.aspx?parent=farm"}});
        default: return DailyContinuousView(row);
    }
}

}  // namespace Tovani
