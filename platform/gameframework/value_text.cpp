/*
 * Writes a game's numbers with the ending of their unit. Both valueText and aimText go through
 * differenceText, so a change to an ending there shows everywhere.
 */
#include "platform/gameframework/value_text.h"

#include "platform/account/challenge.h"
#include "platform/look/grouped.h"
#include "platform/look/motion.h"

namespace Tovani::Game {

std::string differenceText(Unit unit, double difference) {
    switch (unit) {
        case Unit::level: return look::grouped(difference) + "关";
        case Unit::grade: return look::grouped(difference) + "级";
        // Stored in thousandths: 1500 is passed on as 1.5 and ends in 秒.
        case Unit::milliseconds: return look::grouped(difference / 1000, 3) + "秒";
        case Unit::seconds: return look::grouped(difference, 2) + "秒";
        case Unit::metres: return look::grouped(difference) + "m";
        case Unit::points: break;
    }
    return look::grouped(difference);
}

std::string valueText(Unit unit, double value) {
    // A level below 1 gets no prefix: 3 reads 第3关, but 0 reads 0关.
    return (unit == Unit::level && value >= 1 ? "第" : "") + differenceText(unit, value);
}

std::string aimText(const ChallengeUser& challenge) {
    const GameSpec* game = challenge.game();
    const Unit unit = game ? game->unitOf(game->challenge.value) : Unit::points;
    // The direction comes from asc alone and the target's sign is dropped, so -30 points with asc
    // set read 高于 30.
    return (challenge.asc ? "高于 " : "低于 ") + valueText(unit, std::fabs(challenge.target.toDouble()));
}

}  // namespace Tovani::Game
