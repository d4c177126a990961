
/*
 * Keeps the account's crop record and sends the requests that read or change it. Fetching,
 * planting and growing go through askForCrop() to askAndKeep(), which puts an accepted answer into
 * the kept record before it calls back, so callbacks can already read the new state from User().
 * The counting methods work on the record alone, without a request.
 */
#include "platform/farm/farm_crops_user.h"

#include <tuple>

#include "platform/account/renewed.h"
#include "platform/account/unheard.h"
#include "platform/farm/farm_calls.h"

namespace Tovani {
namespace {

AccountRecord<FarmCropsUser> keptCrop("FarmTreeUser", {.prepare = stampWhenStale<FarmCropsUser>});

const Refusals refusals("FarmTreeRefusals");

void askForCrop(const ServerCall& call, FarmCropsUser record, FarmCropsUser::Callback callback, OnAnswer heard = {}) {
    record.takeAccount();
    record.dappid = "FarmTree";
    askAndKeep(call, engine::toTree(record), keptCrop, std::move(callback), std::move(heard));
}

// no is copied into a string of its own, so the snapshot does not depend on a record that an
// answer may replace.
auto stateOf(const FarmCropsUser& crop) {
    return std::tuple(std::string(crop.no), crop.level, crop.ripe, crop.lv_water, crop.soil);
}

FarmCropsUser::Callback orAsItGrewSince(FarmCropsUser::Callback callback) {
    // The snapshot is taken before sending. If lv_water was 40 and the crop fetched later says 60,
    // the action took effect and that crop is passed on; if nothing moved, the callback gets null.
    const auto renew = [before = stateOf(FarmCropsUser::User())](const FarmCropsUser::Callback& then) {
        const auto compared = [=](const FarmCropsUser* crop) {
            then(crop && crop->error == 0 && stateOf(*crop) != before ? crop : nullptr);
        };
        FarmCropsUser::GetFarmCrops(compared, renewalTimeout);
    };
    return renewed<FarmCropsUser>(renew, std::move(callback));
}

}  // namespace

int FarmCropsUser::GetLevelBaseWater(int level) const {
    // Levels 0 and 1 both read index 0, and levels past the last stage keep its entry. A negative
    // level or a missing entry gives 0.
    const int index = std::min(level > 0 ? level - 1 : level, stages - 1);
    return index >= 0 && index < std::ssize(lv_base) ? std::max(0, lv_base[static_cast<std::size_t>(index)]) : 0;
}

int FarmCropsUser::wateringsLeft(engine::Decimal balance) const {
    int count = 0;
    // Plays the waterings through on a copy of the balance: pours of 20, 20 and 10 for a need of
    // 50 count as 3. The loop relies on pour() giving more than 0 for a positive need.
    for (int need = remaining(); need > 0; ++count) {
        const int grams = pour(need, balance);
        need -= grams;
        balance -= grams;
    }
    return count;
}

float FarmCropsUser::progress() const {
    const int need = GetLevelBaseWater(level);
    // 30 of 120 grams give 0.25; a need of 0 or an untouched stage gives 0.05, and a surplus stops
    // at 1.
    return std::clamp(need > 0 ? static_cast<float>(given()) / static_cast<float>(need) : 0, 0.05f, 1.0f);
}

std::string FarmCropsUser::growthMessage() const {
    const std::string grams = engine::Decimal(remaining()).toFixed(1);
    if (level < stages) return engine::fill("再浇{0}克水就生长到第{1}阶段了", grams, level + 1);
    return remaining() > 0 ? engine::fill("再浇{0}克水就完成种植了", grams) : "已经完成种植了";
}

std::string FarmCropsUser::title() const {
    return type >= product ? std::string(name) : type == rose ? "金箔玫瑰" : "愿望发财果";
}

bool FarmCropsUser::IsKnown() { return keptCrop.get() || IsRefused(); }
bool FarmCropsUser::IsRefused() { return refusals.areFinal(); }

const FarmCropsUser& FarmCropsUser::User() {
    static const FarmCropsUser none;
    return keptCrop.get() ? *keptCrop.get() : none;
}

// refusals hears the answer before the callback runs, so IsRefused() already counts this one.
// After a final refusal the callback gets User() in place of the answer.
void FarmCropsUser::GetFarmCrops(Callback callback, float timeout) {
    askForCrop(
        {.endpoint = Constant::FarmCrops,
         .signs = {{"ucode"}, {"dappid"}},
         .method = "GET",
         .tail = BaseUser::GetUCode(),
         .timeout = timeout},
        User(), [callback](const FarmCropsUser* crop) { callback(IsRefused() ? &User() : crop); },
        [](const Answer& answer) { refusals.hear(answer); });
}

void FarmCropsUser::FarmCropsPlanting(FarmCropsUser record, Callback callback) {
    record.tree = engine::cappedSum(record.tree, 1);
    askForCrop({.endpoint = Constant::FarmCrops,
                .signs = {{"ucode"}, {"dappid"}, {"type"}, {"pro_id"}, {"pro_color_id"}, {"pro_type_id"}},
                .once = true},
               std::move(record), orAsItGrewSince(std::move(callback)));
}

void FarmCropsUser::FarmCropsGrowing(FarmCropsUser record, Callback callback) {
    askForCrop(
        {.endpoint = Constant::FarmCropsGrow,
         .signs = {{"ucode"}, {"dappid"}, {"type"}, {"pro_id"}, {"pro_color_id"}, {"pro_type_id"}, {"water", {}, 2}},
         .once = true},
        std::move(record), orAsItGrewSince(std::move(callback)));
}

}  // namespace Tovani
