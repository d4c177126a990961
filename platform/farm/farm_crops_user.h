#pragma once

#include "engine/core/capped_sum.h"
#include "platform/account/model_base.h"

namespace Tovani {

/// The player's one crop. The server does all the growing; only an answer that it accepted replaces this copy.
struct FarmCropsUser : ModelBase {
    enum Kind { rose = 1, fortuneTree = 2, product = 3 };
    enum Action { plantOrWater = 1, smallBag = 2, largeBag = 3 };
    static constexpr int stages = 6, fullSoil = 100;

    int id = 0;
    engine::Text no;
    int action = 0, play = 0;
    int plant = 0;  ///< products planted
    int gm = 0;
    bool seed = false, ripe = false;
    bool completed = false;  ///< the harvest was claimed
    int type = 0;
    engine::Text land;
    int pro_id = 0, pro_color_id = 0, pro_type_id = 0;
    engine::Text pic, name, subname, color_name, type_name;
    engine::Decimal original_price, cash_price, total_water, save_water;
    int level = 0;
    int tree = 0;           ///< counts the plantings
    engine::Decimal water;  ///< the account's
    engine::Decimal watering;
    engine::Decimal lv_water;  ///< given in this stage
    engine::Decimal lv_total_water, soil, nutri;
    std::vector<int> lv_base;  ///< what each stage needs
    int lvw_1 = 0, lvw_2 = 0, lvw_3 = 0, lvw_4 = 0, lvw_5 = 0, lvw_6 = 0;
    engine::DateTime update_time = engine::DateTime::now().addDays(-100);
    bool failed = false;
    RECORD_OF(ModelBase, id, no, action, play, plant, gm, seed, ripe, completed, type, land, pro_id, pro_color_id,
              pro_type_id, pic, name, subname, color_name, type_name, original_price, cash_price, total_water,
              save_water, level, tree, water, watering, lv_water, lv_total_water, soil, nutri, lv_base, lvw_1, lvw_2,
              lvw_3, lvw_4, lvw_5, lvw_6, update_time, failed)

    bool standing() const { return seed && !completed; }  ///< else the field is free
    bool showsArticle() const { return gm > 9; }
    int stage() const { return std::clamp(level, 1, stages); }
    int GetLevelBaseWater(int level) const;
    int given() const { return engine::cappedSum(0, std::max<std::int64_t>(0, lv_water.toInt())); }
    int remaining() const { return std::max(0, GetLevelBaseWater(level) - given()); }
    int planted() const { return std::max(0, plant); }
    float progress() const;  ///< through the stage; never quite nothing
    int pourFrom(const engine::Decimal& balance) const { return pour(remaining(), balance); }
    int wateringsLeft(engine::Decimal balance) const;  ///< through the stage
    std::string growthMessage() const;
    std::string title() const;

    static int pour(int need, const engine::Decimal& balance) { return need > 100 && balance > 100 ? 100 : 20; }

    using Callback = Tovani::Callback<FarmCropsUser>;
    static const FarmCropsUser& User();  ///< an empty bed until a server has told
    static bool IsKnown();               ///< a server has, or never will
    static bool IsRefused();             ///< it never will, by its last answer
    static void GetFarmCrops(Callback callback, float timeout = 30);
    static void FarmCropsPlanting(FarmCropsUser record, Callback callback);
    static void FarmCropsGrowing(FarmCropsUser record, Callback callback);
};

}  // namespace Tovani
