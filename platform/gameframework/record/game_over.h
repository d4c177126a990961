/*
 * Holds one report for both directions: it is sent as filled, and the answer is read into a copy
 * of it. `eachField` decides by the game's form which fields take part, so a score game's report
 * carries no shared level fields, and the other way round.
 */
#pragma once

#include <vector>

#include "platform/gameframework/record/game_user.h"

namespace Tovani::Game {

// The number itself goes into the report's `type` where a score game marks its challenges.
enum class RunKind : int { normal = 0, challenge = 1 };

/// The report of a finished run, and the server's answer, whose gains are what the run earned.
struct GameOver : NamedFields<GameOver> {
    using Decimal = engine::Decimal;
    using Text = engine::Text;

    GameOver(const GameUser& user, RunKind kind);

    // Not a field of the report, yet `eachField` chooses its list by it: it must be set, and the
    // spec must outlive the report.
    const GameSpec* game;

    Text ucode;
    int error = 0;
    Text reason, uid, mobile, acode, dappid;
    int action = 0, type = 0, play = 0;
    Decimal gain_gem, gain_gold, gain_cash_voucher, gain_dot, gain_water;
    Decimal bal_gem, bal_gold, bal_cash_voucher, bal_dot, bal_water;
    float energy = 0;
    Decimal day_water;
    Text data, sign, device, ver, ch, ver_code;

    // Only in a score game's list, like `type` above.
    int score = 0, best_score = 0, pre_best_score = 0;

    // Only in a level game's list.
    int level = 0, best_level = 0, pre_best_level = 0;
    int pre_total_completed = 0, total_completed = 0, total = 0;
    bool completed = false;

    // What the spec adds beyond the shared fields, visited after them.
    std::vector<OwnField> own;

    template <class Self, class Visitor>
    static void eachField(Self& self, Visitor& visit) {
        if (self.game->form == Form::score) {
            ENGINE_EACH(ENGINE_FIELD, ucode, error, reason, uid, mobile, acode, dappid, action, type, play, gain_gem,
                        gain_gold, gain_cash_voucher, gain_dot, bal_gem, bal_cash_voucher, bal_gold, bal_dot,
                        gain_water, bal_water, energy, day_water, score, best_score, pre_best_score, data, sign, device,
                        ver, ch, ver_code)
        } else {
            ENGINE_EACH(ENGINE_FIELD, ucode, error, reason, uid, mobile, acode, dappid, action, play, gain_gem, bal_gem,
                        gain_gold, bal_gold, gain_cash_voucher, bal_cash_voucher, gain_dot, bal_dot, gain_water,
                        bal_water, energy, sign, device, level, best_level, pre_best_level, pre_total_completed,
                        total_completed, total, completed, data, day_water, ver, ch, ver_code)
        }
        // The name goes on as a bare pointer and so must end with a null character.
        for (auto& field : self.own) visit(field.name.data(), field);
    }
};

}  // namespace Tovani::Game
