/*
 * Runs the one crop that each account has: planting it, watering it through its stages and feeding
 * the soil. Each POST reads the crop record, checks the wish, changes the record, writes it and
 * answers with it. sow() resets the growth, setNeeds() spreads the total water over the stages,
 * and water() moves the crop through them until it is ripe. Water and fertilizer bags are balances
 * of the account, so they are credited or charged apart from the crop.
 */
#include "server/farm/crops.h"

#include "server/account/accounts.h"
#include "server/core/endpoints.h"
#include "server/shop/products.h"

namespace server {
namespace {

constexpr int product = 3;  // the crop kind beside the rose (1) and the fortune tree (2)
// How often a product may be planted before one is completed.
constexpr int productPlantings = 3;
// The stages add up to builtInWater, which setNeeds() relies on to scale them.
constexpr std::array builtInStages = {40, 60, 100, 150, 200, 250};
constexpr int builtInWater = 800;

Json blankCrop() {
    Json crop;
    crop.set("id", 0).set("no", nullptr).set("action", 0).set("play", 0).set("plant", 0).set("gm", 0);
    crop.set("seed", false).set("ripe", false).set("completed", false).set("type", 0).set("land", nullptr);
    for (auto name : {"pro_id", "pro_color_id", "pro_type_id"}) crop.set(name, 0);
    for (auto name : {"pic", "name", "subname", "color_name", "type_name"}) crop.set(name, nullptr);
    for (auto name : {"original_price", "cash_price", "total_water", "save_water", "level", "tree", "water", "watering",
                      "lv_water", "lv_total_water", "soil", "nutri"})
        crop.set(name, 0);
    crop.set("lv_base", Json::List());
    for (auto name : {"lvw_1", "lvw_2", "lvw_3", "lvw_4", "lvw_5", "lvw_6"}) crop.set(name, 0);
    return crop.set("failed", false);
}

// The crop's members go over those of the request. The "water" sent is the account's balance, read
// afresh so that a charge made just before shows in it. A completed crop reports no plantings,
// though its stored count stays.
Json answer(Call& call, const Json& crop) {
    auto answer = call.answer();
    for (auto& [name, value] : crop.members()) answer.set(name, value);
    if (crop["completed"].toBool()) answer.set("plant", 0);
    answer.set("water", readAccount(call.store(), call.ucode)["water"]);
    return answer.set("update_time", call.clock().text());
}

void setNeeds(Json& crop, int total) {
    Json needs = Json::List();
    int left = total;
    for (size_t stage = 0; stage < builtInStages.size(); stage++) {
        bool last = stage + 1 == builtInStages.size();
        // Division rounds down, so the last stage takes what is left and the sum stays exact: a
        // total of 1000 gives 50, 75, 125, 187, 250 and 313.
        int need = last ? left : total * builtInStages[stage] / builtInWater;
        needs.add(need);
        left -= need;
    }
    crop.set("lv_base", needs).set("total_water", total);
}

Json read(Call& call) { return answer(call, readCrop(call.store(), call.ucode)); }

// Starts growth over at stage 1. The soil isn't touched, so nutrients left in it serve the next
// plant.
void sow(Services& services, Json& crop, int kind) {
    crop.set("no", services.drawText(12, "0123456789")).set("type", kind);
    crop.set("seed", true).set("ripe", false).set("completed", false);
    crop.set("level", 1).set("lv_water", 0).set("save_water", 0).set("nutri", 0);
}

Json plant(Call& call) {
    auto crop = readCrop(call.store(), call.ucode);
    // A completed crop starts the count of plantings again.
    int kind = call.body["type"].toInt(), plantings = crop["completed"].toBool() ? 0 : crop["plant"].toInt();
    // The bed is free when nothing was sown or the last crop is completed; a ripe one alone still
    // occupies it.
    bool free = !crop["seed"].toBool() || crop["completed"].toBool();
    if (kind == product) {
        // The price decides how much water the crop needs, so it is the shop's.
        auto goods = findProduct(call.body["pro_id"].toInt());
        if (!goods) return call.refuse("产品信息错误！");
        if (plantings >= productPlantings) return call.refuse("您本次种植机会已使用完！");
        // Only the ids and the picture come from the request; name and price are the shop's.
        for (auto name : {"pro_id", "pro_color_id", "pro_type_id", "pic"}) crop.set(name, call.body[name]);
        crop.set("name", goods->name).set("subname", goods->subname);
        crop.set("original_price", goods->price).set("cash_price", goods->price);
        // A price of 5 needs 1000 g.
        setNeeds(crop, goods->price * 200);
        // A product may replace a growing crop, whose progress is then lost, but each planting
        // counts and the fourth is refused.
        plantings++;
    } else if (kind == 1 || kind == 2) {
        if (!free) return call.refuse("已经在种植了！");
        for (auto name : {"pic", "name", "subname"}) crop.set(name, nullptr);
        setNeeds(crop, builtInWater);
    } else {
        return call.refuse("类型错误！");
    }
    // Replanting in an occupied bed brings no bag, or it could be repeated to collect them.
    if (free) credit(call.store(), call.ucode, "npk", 1);  // a small bag comes with each fresh bed
    sow(call.services, crop.set("plant", plantings).set("tree", call.body["tree"]), kind);
    writeCrop(call.store(), call.ucode, crop);
    return answer(call, crop);
}

// Nutrients from the soil save water: each one that the seedling takes up counts as 2 g.
void water(Json& crop, const Decimal& poured) {
    // Pouring 100 g on soil with 10 takes up 5, since a twentieth of the water is the limit. That
    // saves 10 g, so the stage gains 110 and the soil keeps 5.
    auto taken = std::min(crop["soil"].toDecimal(), poured / 20);
    auto saved = taken * 2;
    crop.set("soil", crop["soil"].toDecimal() - taken).set("nutri", crop["nutri"].toDecimal() + taken);
    crop.set("save_water", crop["save_water"].toDecimal() + saved).set("watering", poured);

    auto given = crop["lv_water"].toDecimal() + poured + saved;
    int stages = static_cast<int>(crop["lv_base"].size()), level = crop["level"].toInt();
    // One pour may pass several stages, each taking its need from the water given. With needs of
    // 40 and 60, 30 g in stage 1 and 80 g more make 110, which leaves 10 g in stage 3. Levels
    // count from 1, the list from 0.
    while (!crop["ripe"].toBool() && given >= crop["lv_base"][level - 1].toInt()) {
        if (level == stages) {
            // Ends the loop. The last need isn't taken off, so lv_water stays at or above it.
            crop.set("ripe", true).set("gm", 10);
        } else {
            given -= crop["lv_base"][level - 1].toInt();
            level++;
        }
    }
    crop.set("level", level).set("lv_water", given);
}

Json grow(Call& call) {
    enum Action { pour = 1, smallBag = 2, largeBag = 3 };
    auto crop = readCrop(call.store(), call.ucode);
    if (!crop["seed"].toBool()) return call.refuse("您还没有种树！");
    if (crop["ripe"].toBool()) return call.refuse("已经完成任务，不需要浇水了！");
    auto account = readAccount(call.store(), call.ucode);
    int action = call.body["action"].toInt();
    if (action == pour) {
        // An amount outside 1 to 100 is moved to the nearer end, so 0 pours 1 g and is charged as
        // such.
        Decimal poured = std::clamp(call.body["watering"].toInt(), 1, 100);
        if (account["water"].toDecimal() < poured) return call.refuse("水滴不足，请先赚取足够的水滴！");
        credit(call.store(), call.ucode, "water", -poured);
        water(crop, poured);
    } else if (action == smallBag || action == largeBag) {
        auto bag = action == smallBag ? "npk" : "npk_big";
        if (account[bag].toInt() < 1) return call.refuse("化肥不足！");
        // Checked before the bag is charged, so that none is spent on full soil.
        if (crop["soil"].toDecimal() >= 100) return call.refuse("土壤养分已经满了！");
        credit(call.store(), call.ucode, bag, -1);
        // What goes beyond 100 is lost: a large bag on soil with 70 adds only 30.
        crop.set("soil", std::min(Decimal(100), crop["soil"].toDecimal() + (action == smallBag ? 10 : 50)));
    }
    writeCrop(call.store(), call.ucode, crop);
    return answer(call, crop);
}

}  // namespace

// The blank crop isn't stored here; it lasts only if the caller writes it.
Json readCrop(Store& store, const std::string& ucode) {
    auto crop = store.read(ucode, "crop");
    return crop.isNull() ? blankCrop() : crop;
}

void writeCrop(Store& store, const std::string& ucode, const Json& crop) { store.write(ucode, "crop", crop); }

// Replaces the whole crop and charges no water to the account. The grams aren't limited as in
// grow(), and the fresh soil is empty, so nothing is saved: 40 g reach stage 2 and 800 g make the
// crop ripe.
void growCrop(Services& services, const std::string& ucode, int kind, int grams) {
    auto crop = blankCrop();
    setNeeds(crop, builtInWater);
    sow(services, crop, kind);
    water(crop, grams);
    writeCrop(services.store, ucode, crop);
}

std::span<const Endpoint> cropEndpoints() {
    using Tovani::Game::Signature;
    static const Signature planting = {{"ucode"}, {"dappid"}, {"type"}, {"pro_id"}, {"pro_color_id"}, {"pro_type_id"}};
    static const Signature growing = {{"ucode"},        {"dappid"},      {"type"},        {"pro_id"},
                                      {"pro_color_id"}, {"pro_type_id"}, {"water", {}, 2}};
    // Static because the returned span only points at the table. The two FarmCrops entries share a
    // path and are told apart by method.
    static const Endpoint endpoints[] = {
        {platformApi, "FarmCrops", "GET", {{"ucode"}, {"dappid"}}, Token::required, read},
        {platformApi, "FarmCrops", "POST", planting, Token::required, plant},
        {platformApi, "FarmCropsGrow", "POST", growing, Token::required, grow},
    };
    return endpoints;
}

}  // namespace server
