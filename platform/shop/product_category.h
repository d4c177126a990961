#pragma once
#include <map>
#include <vector>

#include "platform/account/model_base.h"

namespace Tovani {

/// What the shop does for its products; each is explained once.
enum class Promotion { challenge = 1, adoption = 3 };

/// One sub-category of the shop.
struct Category {
    int cat1_id = 0, cat2_id = 0;
    engine::Text name, pic;
    int type = 0;      ///< above 0: hot
    engine::Text url;  ///< its own page, when longer than 11 characters
    RECORD(cat1_id, cat2_id, name, pic, type, url)

    static bool Entered(Promotion promotion);  ///< whether the player has been there
    static void SetEntered(Promotion promotion);
};

/// The shop's categories by the number of the upper one, and the texts of its promotions.
struct ProductCategory : ModelBase {
    std::map<int, std::vector<Category>> lists;
    engine::Text challenge, farm, best;
    engine::DateTime create_time, update_time, play_time;
    bool failed = false;
    RECORD_OF(ModelBase, lists, challenge, farm, best, create_time, update_time, play_time, failed)

    /// From the cache for two days, else from the server. Gets nothing when neither has them.
    static void Register(Callback<ProductCategory> callback);
};

}  // namespace Tovani
