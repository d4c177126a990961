#pragma once
#include <map>

#include "platform/gameframework/record/game_user.h"
#include "platform/kit/action_time.h"
#include "platform/kit/settings_store.h"

namespace Tovani::Game::Casual::DuvorOdova {

struct PlaneObject {
    int level;
    bool flying;
    int parkingIndex;
};
struct BoxObject {
    int planeLevel, parkingIndex;
};

/// The board, as record and server keep it.
struct SaveObject {
    std::vector<PlaneObject> listPlanes;
    std::vector<BoxObject> listBoxes;
    std::map<int, float> listPrices;

    static SaveObject read(const engine::Json& json);
    engine::Json json() const;
};

enum Currency { coin, speed, ruby };

/// The game's own fields of the record, taken out for as long as it is played. Saving is the caller's.
struct Ledger {
    static constexpr float BASE_PRICE = 50;

    int num_places, curr_plane_index, unlocked_plane, num_slot, buyed_plane;
    int player_level, pass_level_point, e_point, unlocked_airline;
    SaveObject saveObj;

    explicit Ledger(const GameUser& user);
    void writeTo(GameUser& user) const;
    /// Takes the board out of a registration's answer.
    static void mergeAnswer(GameUser& merged, const GameUser& answer, const GameUser& current);

    float GetBalance(Currency c) const { return balances[c]; }
    float GetTotalEarning(Currency c) const { return totals[c]; }
    bool DebitBalance(Currency c, float value);
    void CreditBalance(Currency c, float value) { balances[c] += value, totals[c] += value; }

    float GetPrice(int index) const;
    void SetPrice(int index, float price);
    static int GetPriceRuby(int index);
    static void SetPriceRuby(int index, int price);

private:
    float balances[3], totals[3];
};

// What the phone keeps beside the record.
inline const StoredValue<int> mergedPlane{"merged_plane"}, runnedPlane{"runned_plane"}, returnedPlane{"returned_plane"};
inline const StoredValue<int> bonusesDue{"level_bonuses_due"};  ///< of the last levels, not yet claimed
inline const ActionTime speedX2Until{"speed_x2"}, leftAt{"offline_earning"};

}  // namespace Tovani::Game::Casual::DuvorOdova
