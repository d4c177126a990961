/*
 * Shows the five sign-in steps as cells in a row. A cell builds its parts in awake and from then
 * on reads its state from the kept WaterDropletsTask record in update, so a claim needs no message
 * back to the row: the cells follow the record. A tap passes the cell's grams to Task::Claim, with
 * the drops starting from that cell.
 */
#include "platform/farm/water_calendar.h"

#include "platform/farm/flying_drops.h"
#include "platform/farm/water_droplets_task.h"
#include "platform/look/motion.h"

namespace Tovani {

using engine::Object;

namespace {

using Task = WaterDropletsTask;

/// One day of the calendar.
class DailyItemView : public engine::Behaviour {
public:
    explicit DailyItemView(int index) : index(index) {}

    void awake() override {
        Object& cell = object();
        background = &cell.add<look::Card>(36.0f);
        water = &look::sprite(cell, {index == 4 ? 68.0f : 90.0f, 33}, "droplet", 46);
        if (index == 4) look::sprite(*water, {68, 23}, "fertiliser-large", 48);
        waterValue = &look::label(cell, {90, 79}, "", look::round(look::noteSize));
        tip = &look::label(cell, {90, 136}, engine::fill("第{0}天", index + 1), look::body(look::noteSize, look::ink2))
                   .object();
        finish = &look::sprite(cell, {90, 86}, "ui/check-circle", 104, look::leaf);
        button =
            &look::button(cell, {90, 136}, 152, {.kind = look::Kind::Go, .size = look::Size::Small, .text = "签到"},
                          [this] { Task::Claim(Task::calendar, reward, dropsFrom(object())); })
                 .object()
                 .sized(204, 76)
                 .scaled(0.74f);
        update();
    }

    void update() override {
        const Task* tasks = Task::Data();
        // With no record or fewer than five steps the cell hides itself, which also keeps the
        // indexing below within the list.
        if (!tasks || !tasks->cont || tasks->cont->list.size() < 5) return object().setActive(false);
        // The record counts steps from 1 and cells count from 0. With cont->index at 3, cells 0
        // and 1 are finished and cell 2 is the one that may be on offer.
        SetValue(tasks->cont->list[static_cast<std::size_t>(index)], index + 1 < tasks->cont->index,
                 tasks->calendarOffers(index));
    }

private:
    void SetValue(int grams, bool finished, bool active) {
        constexpr engine::Color color_normal = engine::rgb(0xE5E5E5, 160 / 255.0f), color_today = engine::rgb(0xAAFDB2);
        reward = grams;
        // Pops on the change to finished alone; otherwise the animation would start again with
        // each update.
        if (finished && !finish->activeSelf()) look::pop(*finish);
        finish->setActive(finished);
        water->setActive(!finished);
        button->setActive(active);
        tip->setActive(!finished && !active);
        background->color = active ? color_today : color_normal;
        waterValue->text = finished ? "" : engine::concat(grams, "克");
    }

    int index, reward = 0;
    look::Card* background = nullptr;
    engine::Label* waterValue = nullptr;
    Object *water = nullptr, *tip = nullptr, *finish = nullptr, *button = nullptr;
};

}  // namespace

void DailyContinuousView(Object& row) {
    // Centres run from 104 to 104 + 4 * 194 = 880, so cells 180 wide stand 14 apart.
    for (int day = 0; day < 5; ++day)
        look::place(row, 104 + 194 * static_cast<float>(day), row.size().y / 2, {180, 176}).add<DailyItemView>(day);
}

}  // namespace Tovani
