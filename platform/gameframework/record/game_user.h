#pragma once

#include <vector>

#include "platform/gameframework/record/own_field.h"

namespace Tovani::Game {

/// A player's data in one game. Fields that all games of a form share are members; a game's own
/// ones are reached by name: user["hint"], user.set("hint", 3), user.add("hint", -1).
struct GameUser : NamedFields<GameUser> {
    using Decimal = engine::Decimal;
    using Text = engine::Text;

    /// A new player's record.
    explicit GameUser(const GameSpec& game);

    const GameSpec* game;

    std::int64_t id = 0;  ///< given by the server
    Text ucode;
    int error = 0;
    Text reason, uid, mobile, acode, dappid;
    int sound = 0, music = 0;  ///< switches: 1 is on
    int action = 0;            ///< new bests of the last run
    int play = 0;
    /// Won in the game so far, and what of it the game still holds for the player.
    Decimal gain_gem, gain_gold, gain_cash_voucher, gain_dot, gain_water;
    Decimal bal_gem, bal_gold, bal_cash_voucher, bal_dot, bal_water;
    Text device, data, sign, ver, ch, ver_code;

    int score = 0, best_score = 0, pre_best_score = 0;

    Decimal energy;
    int level = 0, best_level = 0, pre_best_level = 0;
    int pre_total_completed = 0, total_completed = 0, total = 0;
    bool completed = false;

    std::vector<OwnField> own;

    engine::DateTime update_time, create_time;
    bool registered = true;  ///< not before a server has answered this phone's first registration

    bool meets(const When& when) const { return when.field.empty() || (*this)[when.field].text() == when.is; }
    void takeAccount();  ///< the signed-in player's fields, as requests carry them

    template <class Self, class Visitor>
    static void eachField(Self& self, Visitor& visit) {
        if (self.game->form == Form::score) {
            ENGINE_EACH(ENGINE_FIELD, id, ucode, error, reason, uid, mobile, acode, dappid, sound, music, action, play,
                        gain_gem, gain_gold, gain_cash_voucher, gain_dot, bal_dot, bal_gold, bal_cash_voucher, bal_gem,
                        gain_water, bal_water, device, data, score, best_score, pre_best_score, sign, ver, ch, ver_code)
        } else {
            ENGINE_EACH(ENGINE_FIELD, id, ucode, error, reason, uid, mobile, acode, dappid, sound, music, action, play,
                        gain_gem, gain_gold, gain_cash_voucher, gain_dot, bal_dot, bal_gold, bal_cash_voucher, bal_gem,
                        gain_water, bal_water, data, energy, level, best_level, pre_best_level, pre_total_completed,
                        total_completed, total, completed, sign, device, ver, ch, ver_code)
        }
        for (auto& field : self.own) {
            // Some games have shared fields of the other form; long numbers don't fit into those.
            if (field.type == FieldType::longInteger || !visitShared(self, visit, field.name))
                visit(field.name.data(), field);
        }
        ENGINE_EACH(ENGINE_FIELD, update_time, create_time)
        visit("_registered", self.registered);
    }

private:
    template <class Self, class Visitor>
    static bool visitShared(Self& self, Visitor& visit, Name name) {
#define TOVANI_NAMED(member)         \
    if (name == #member) {           \
        visit(#member, self.member); \
        return true;                 \
    }
        ENGINE_EACH(TOVANI_NAMED, score, best_score, pre_best_score, level, best_level, pre_best_level, total_completed,
                    total, completed)
#undef TOVANI_NAMED
        return false;
    }
};

}  // namespace Tovani::Game
