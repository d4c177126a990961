#pragma once
#include <map>

#include "platform/account/model_base.h"

namespace Tovani {

enum class BasePropsType : int {
    nothing = -1,
    limit,
    diamondRed,
    diamondYellow,
    diamondGreen,
    diamondBlue,
    diamondBronze,
    diamondPurple,
    diamondGray,
    diamondBlack,
    crystalEnergyBlue,
    crystalEnergyRed,
    crystalEnergyYellow,
    bottle,
    livingCrab,
    tovtovToken,
    goldCoin,
    luckyGem,
    bag = 310,
    bag_Plus,
    bag_Super
};

inline constexpr float propsTimeout = 10;

/// What one of them is worth in lucky gems.
engine::Decimal unitPrice(BasePropsType type);

struct BaseProps;

/// A thing that the player owns, or has just caught.
struct BasePropsData : ModelBase {
    BasePropsType type = BasePropsType::limit;
    engine::Text name;
    int number = 0;
    engine::Text introduce;
    RECORD_OF(ModelBase, type, name, number, introduce)

    std::string_view tex() const;  ///< its picture's name; empty for things without one

    /// Sends a whole inventory; the one that the app keeps stays as it is.
    static void TakeProps(BaseProps props, Callback<BasePropsData> callback);
    // Catches aren't counted, so the net never runs out.
    static int QueryPropsCount() { return 0; }
    static int QueryPropsTodayCount() { return 0; }
};

/// All the player's things, by kind.
struct BaseProps : ModelBase {
    std::map<int, BasePropsData> list;
    engine::DateTime createDate;
    RECORD_OF(ModelBase, list, createDate)

    static bool IsKnown();  ///< the server has told of them
    static std::vector<BasePropsData> GetBasePropsList();
    static inline std::function<void()> onChanged;  ///< the server has told of another inventory
};

namespace BasePropsControl {

/// Brings the inventory up to date with the server.
void GetBaseProps(Callback<BaseProps> callback = {});
/// Puts a caught item into the inventory. Gets the inventory, or nothing when that failed. `again` when the last one
/// taken is tried once more: it may be there already.
void TakeBaseProps(BasePropsData item, Callback<BaseProps> callback, bool again = false);

}  // namespace BasePropsControl

}  // namespace Tovani
