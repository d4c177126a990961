/*
 * Builds the sheet on which the player earns water. WaterDropletsController::Show() first fetches
 * the tasks' record, and only an accepted answer opens the list, whose eight rows come from
 * buildTaskRow(). Rows with a daily limit keep no counts of their own: they read the kept record
 * again and again, so a claim or a new day shows without rebuilding the list. Claims pass through
 * Task::Claim(), some with flying drops as their effect, while the dew button asks the server
 * through OnGainWater(). FarmRow::build() fills the row of recommended goods.
 */
#include "platform/farm/daily_views.h"

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/daily.h"
#include "platform/account/list_panel.h"
#include "platform/account/open_panel.h"
#include "platform/account/refusal.h"
#include "platform/farm/farm_crops_user.h"
#include "platform/farm/farm_pieces.h"
#include "platform/farm/invite.h"
#include "platform/farm/king_panels.h"
#include "platform/farm/water_droplets_task.h"
#include "platform/look/bursts.h"
#include "platform/look/hud.h"
#include "platform/shop/pay_controller.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

using engine::Object;
using engine::Vec2;
using Task = WaterDropletsTask;

constexpr const char* farmShopPage = "kupola/public/index.aspx?parent=farm";
constexpr float taskRowHeight = 196;

// Returns a copy, and an empty Task when no record is held, so the rows can ask for counts without
// a null check.
Task tasksNow() { return Task::Data() ? *Task::Data() : Task(); }

/// Drops fly from the button to the farm's balance.
std::function<void()> dropsFrom(Object& button) {
    // The effect may run after the sheet has closed, so the button is held by a Ref; if it is
    // gone, only the sound is left.
    return [from = engine::Ref(button)] {
        engine::sounds().play("collect");
        Object* screen = from ? dialogScreen("Drops") : nullptr;
        if (!screen) return;
        Object& drops = screen->child();
        const Vec2 start = (from->worldPosition() - drops.worldPosition()).xy();
        drops.add<look::Bursts>(look::palette(Game::Palette::blueberry))
            .flight("droplet", start, {-300, screen->size().y / 2 - look::Hud::topInset() - 84}, 7);
        drops.destroy(1);
    };
}

/// A task's row: picture, title, a message and a button.
struct TaskRow {
    engine::Label& msg;
    look::Button& button;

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
        // The timer sits on the picture's card, not on the button, since the Setup of
        // DailySignView switches that button off and on.
        button.object().parent()->find<look::Card>()->every(0, 0.1f, std::move(Setup));
    }
};

void DailySignView(Object& row) {
    const auto view = TaskRow::onto(row, "alarm-clock", "每日签到", "奖励10-30克水滴\n每天两次，间隔30分钟", "领取",
                                    look::Kind::Go, {});
    view.button.onTapped = [&button = view.button] {
        Task::Claim(Task::signIn, engine::dice().range(10, 30), dropsFrom(button.object()));
    };
    auto& msg = look::label(row, {966, 98}, "", look::body(look::noteSize, look::ink2, look::Align::Right));
    // msg refers to a label on the row, not to a local, so capturing it by reference still holds
    // after this function returns.
    view.keep([view, &msg] {
        const bool left = tasksNow().signInsLeft() > 0;
        const engine::TimeSpan wait = Task::signInWait();
        view.button.object().setActive(left && wait.ticks() < 1);
        // Three cases: nothing left today, ready now with the button in place of a text, or a
        // countdown to the next claim.
        msg.text = !left ? "今天已经领取完"
                   : wait.ticks() < 1
                       ? ""
                       : engine::fill("{0}:{1}:{2}\n后可领取", wait.hours(), wait.minutes(), wait.seconds());
    });
}

void DailyExploreView(Object& row) {
    const auto view = TaskRow::onto(row, "shopping-bags", "逛逛商城", "", "去浏览", look::Kind::Go, [] {
        CanvasWebView::Show(farmShopPage);
        // The page opens however often the player taps, but a claim goes out only while visits are
        // left.
        if (tasksNow().visitsLeft() > 0) Task::Claim(Task::shopVisit, engine::dice().range(10, 31));
    });
    view.keep([view] {
        const int left = tasksNow().visitsLeft();
        view.msg.text = engine::fill("浏览商品2分钟，奖励10-30克水滴\n每天两次，剩余{0}次", left);
        view.button.look.kind = left > 0 ? look::Kind::Go : look::Kind::Plain;
    });
}

void DailyShareView(Object& row) {
    // Sends no claim itself: the reward hangs on PayController::onWebShared, which leads to
    // FarmController::OnShareGainWater().
    const auto view = TaskRow::onto(row, "mobile-phone", "分享到微信", "", "去分享", look::Kind::Go,
                                    [] { PayController::WxShareWeb(); });
    view.keep([view] {
        const int left = tasksNow().sharesLeft();
        view.msg.text = engine::fill("奖励20克水，剩余{0}次\n", left);
        view.button.look.kind = left > 0 ? look::Kind::Go : look::Kind::Plain;
    });
}

/// One day of the calendar.
class DailyItemView : public engine::Behaviour {
public:
    explicit DailyItemView(int index) : index(index) {}

    void awake() override {
        Object& cell = object();
        background = &cell.add<look::Card>(36.0f);
        water = &look::sprite(cell, {index == 4 ? 68.0f : 90.0f, 33}, "droplet", 46);
        // The fifth day also shows a bag. Its picture is a child of the drop, so SetValue() hides
        // both at once.
        if (index == 4) look::sprite(*water, {68, 23}, "fertiliser-large", 48);
        waterValue = &look::label(cell, {90, 79}, "", look::round(look::noteSize));
        tip = &look::label(cell, {90, 136}, engine::fill("第{0}天", index + 1), look::body(look::noteSize, look::ink2))
                   .object();
        finish = &look::sprite(cell, {90, 86}, "ui/check-circle", 104, look::leaf);
        button =
            &look::button(cell, {90, 136}, 152, {.kind = look::Kind::Go, .size = look::Size::Small, .text = "签到"},
                          [this] {
                              // The callback takes copies of index and the effect instead of this,
                              // so it does not need the cell to exist when the answer comes.
                              Task::Claim(Task::calendar, reward, [index = index, drops = dropsFrom(object())] {
                                  drops();
                                  if (index == 4) BaseUser::Refresh([](const BaseUser*) {});  // with the bag
                              });
                          })
                 .object()
                 .sized(204, 76)
                 .scaled(0.74f);
        update();
    }

    void update() override {
        const Task* tasks = Task::Data();
        // Fewer than five days could put the index below out of range, so the cell hides instead.
        if (!tasks || !tasks->cont || tasks->cont->list.size() < 5) return object().setActive(false);
        // cont->index counts from 1: at 3, cells 0 and 1 are finished, since 1 and 2 are below 3,
        // and cell 2 is not.
        SetValue(tasks->cont->list[static_cast<std::size_t>(index)], index + 1 < tasks->cont->index,
                 tasks->calendarOffers(index));
    }

private:
    void SetValue(int grams, bool finished, bool active) {
        constexpr engine::Color color_normal = engine::rgb(0xE5E5E5, 160 / 255.0f), color_today = engine::rgb(0xAAFDB2);
        reward = grams;
        // Must be asked before setActive(): this runs on each update, and the pop belongs only to
        // the moment when the mark appears.
        if (finished && !finish->activeSelf()) look::pop(*finish);
        finish->setActive(finished);
        water->setActive(!finished);
        button->setActive(active);
        // The tip shares its place with the button, so it shows only while the day is neither
        // finished nor on offer.
        tip->setActive(!finished && !active);
        background->color = active ? color_today : color_normal;
        waterValue->text = finished ? "" : engine::concat(grams, "克");
    }

    int index, reward = 0;
    look::Card* background = nullptr;
    engine::Label* waterValue = nullptr;
    Object *water = nullptr, *tip = nullptr, *finish = nullptr, *button = nullptr;
};

void DailyContinuousView(Object& row) {
    // The centres run 104, 298, 492, 686, 880, so cells 180 wide leave gaps of 14.
    for (int day = 0; day < 5; ++day)
        look::place(row, 104 + 194 * static_cast<float>(day), taskRowHeight / 2, {180, 176}).add<DailyItemView>(day);
}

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
    // amount is copied because request ends with this function. The panel names the 10 grams asked
    // for, while the balance is taken from the answer.
    Water::TakeWater(request, behindVeil<Water>([amount = request.amount](const Water* answer) {
                         if (!acceptedOrTold(answer, "失败！")) return;
                         BaseUser::UpdateWater(answer->water);
                         showRewardEffect(amount);
                     }));
}

// return void(...) drops the TaskRow that onto() hands back, as those rows have nothing to
// refresh. Index 0 falls to the default, the calendar.
void buildTaskRow(Object& row, int index, look::ItemData& item) {
    constexpr auto plain = look::Kind::Plain;
    switch (index) {
        case 1: return DailySignView(row);
        case 2: return DailyExploreView(row);
        case 3: return DailyShareView(row);
        case 4:
            return void(TaskRow::onto(row, "red-envelope", "邀请好友", "好友绑定你的邀请码\n水滴、化肥一起拿", "去邀请",
                                      plain, HelpInviteController::Show));
        case 5:
            return void(TaskRow::onto(row, "package", "商城下单", "挑一件喜欢的好物\n", "去下单", plain,
                                      [] { CanvasWebView::Show(farmShopPage); }));
        case 6:
            if (FarmCropsUser::User().showsArticle())
                return void(TaskRow::onto(row, "books", "种树攻略", "看看别人怎么种\n", "去看看", plain,
                                          [] { CanvasWebView::Show("kupola/public/ad/article.aspx?parent=farm"); }));
            return void(TaskRow::onto(row, "joystick", "玩游戏赢水滴", "果树上的每个游戏都送水滴\n", "去玩", plain,
                                      HelpKingPlayingController::Show));
        case 7:
            return FarmRow::build(
                row, item,
                {{"goods/red-apple.png", ""}, {"goods/teapot.png", "kupola/public/index_discover.aspx?parent=farm"}});
        default: return DailyContinuousView(row);
    }
}

void showWaterTasks() {
    ListPanel* panel =
        ListPanel::open({.title = "领水滴", .picture = "droplet", .rowHeight = taskRowHeight, .gems = false});
    if (!panel) return;
    look::button(panel->object(), {760, 92}, 272, {.size = look::Size::Small, .text = "收露水", .icon = "droplet"},
                 OnGainWater);
    // The source is a component of the panel's object, so the row builder can refer to it while
    // the sheet is open. Only row 7 uses its item's texts, so only that one is filled.
    auto& source = panel->object().add<look::ListDataSource>(8);
    *source.GetItemDataByIndex(7) = {.mId = 7, .mName = "好物推荐", .mDesc = "喜欢吗？"};
    panel->rows(source.TotalItemCount(), [&source](Object& row, int index) {
        if (look::ItemData* item = source.GetItemDataByIndex(index)) buildTaskRow(row, index, *item);
    });
    // Midnight may pass while the sheet is open.
    panel->every(1, 1, [day = Task::today()]() mutable {
        // exchange() returns the day seen a second ago, so the comparison is true once after
        // midnight. The callback is empty because the rows read the record themselves.
        if (std::exchange(day, Task::today()) != Task::today()) Task::GetWaterDropletsTask([](const Task*) {});
    });
}

}  // namespace

void WaterDropletsController::Show() {
    Task::GetWaterDropletsTask(behindVeil<Task>([](const Task* tasks) {
        if (acceptedOrTold(tasks, "获取数据错误！")) showWaterTasks();
    }));
}

void FarmRow::build(Object& row, look::ItemData& item, const std::vector<Entry>& entries) {
    leftLine(row, {40, 50}, 360, item.mName, look::rowTitleSize, look::ink);
    leftLine(row, {280, 52}, 360, item.mFileSize > 0 ? engine::concat(item.mFileSize, "KB ", item.mDesc) : item.mDesc);
    auto& stars = look::place(row, 260, 134, {460, 92}, "Stars").add<look::StarRow>();
    stars.count = item.mStarCount;
    stars.onStarClicked = [&item, &stars](int index) {
        // A tap on the first star when it is the only one lit clears it: 3 stars become 1, then 0.
        // The count goes into the item as well, so a rebuilt row shows it again.
        stars.count = item.mStarCount = index == 0 && item.mStarCount == 1 ? 0 : index + 1;
    };
    // The shelves end at a fixed edge: two entries have their centres at rowWidth - 272 and
    // rowWidth - 100, a single one at rowWidth - 100.
    float x = ListPanel::rowWidth + 72 - 172 * static_cast<float>(entries.size());
    for (const Entry& entry : entries) {
        Object& shelf =
            look::place(row, std::exchange(x, x + 172), 98, {156, 156}).with<look::Card>(36.0f, engine::rgb(0xFFEFCB));
        addWebPicture(shelf.child().sized(116, 116), entry.icon, "package");
        shelf.add<engine::Button>().onTapped = [address = entry.address] {
            CanvasWebView::Show(address.empty() ? farmShopPage : address);
        };
    }
}

}  // namespace Tovani
