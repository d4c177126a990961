/*
 * Turns the invitation's gifts into bulleted text and fetches the gift record itself. The record
 * is kept between calls, and the server is asked again once the kept one is older than two hours.
 */
#include "platform/farm/invite.h"

#include "platform/farm/farm_calls.h"

namespace Tovani {
namespace {

AccountRecord<Invite> keptInvite("InviteDatasUser", {.prepare = stampWhenStale<Invite>});

}  // namespace

std::string Invite::giftLines() const {
    std::string lines;
    const auto line = [&](const std::string& readyMade, const engine::Decimal& gift, const char* usual,
                          const std::string& amount) {
        // A ready-made text wins even where the amount is zero; otherwise a gift of zero or less
        // adds nothing. With no ready-made text, gif_energy of 0.05 is shown as 5%.
        lines += !readyMade.empty() ? readyMade : gift > 0 ? engine::fill(usual, amount) : "";
    };
    line(cash_voucher, gif_cash_voucher, "● 最高{0}元现金红包\n", gif_cash_voucher.toFixed(0));
    line(energy, gif_energy, "● 活力值增加{0}%/每邀请一人\n", (gif_energy * 100).toFixed(0));
    line(water, gif_water, "● 奖励水滴{0}克\n", gif_water.toText());
    line(npk, gif_npk, "● {0}小袋化肥\n", gif_npk.toFixed(0));
    line(gem, gif_gem, "● {0}颗幸运宝石\n", gif_gem.toText());
    line(dot, gif_dot, "● {0}个糖果\n", gif_dot.toFixed(2));
    return lines;
}

void Invite::Get(Callback<Invite> callback) {
    // A fresh record is answered at once, before Get returns, so callers must be ready for their
    // callback to run inside the call.
    if (keptInvite.savedWithin(engine::TimeSpan::fromHours(2))) return callback(keptInvite.get());
    askAndKeep({.endpoint = Constant::Invite, .method = "GET", .tail = BaseUser::GetUCode()}, {}, keptInvite,
               std::move(callback));
}

}  // namespace Tovani
