/*
 * Lists past kings, one row each, with the name, era and incomes. Show opens the panel and gives
 * it a loader and a row builder; the builder draws on the small functions below, which fill in
 * values the record lacks.
 */
#include "platform/farm/king_list.h"

#include "platform/account/number_texts.h"
#include "platform/account/player_name.h"
#include "platform/account/time_helper.h"
#include "platform/farm/text_lines.h"
#include "platform/front/list_panel.h"

namespace Tovani {

using engine::Object;

namespace {

// The span is made absolute, so the order of the two times doesn't matter.
engine::TimeSpan reignOf(const KingUser& king) { return engine::TimeSpan(king.end_time - king.start_time).absolute(); }

void KingItemView(Object& row, const KingUser& king, int index) {
    const auto right = [&row](float y, std::string text, float size, engine::Color colour) {
        look::label(row, {952, y}, std::move(text), look::round(size, colour, look::Align::Right));
    };
    ListPanel::rank(row, {76, 108}, index);
    leftLine(row, {148, 50}, 380, KingListController::shownName(king), look::rowTitleSize, look::ink);
    leftLine(row, {148, 114}, 440, engine::concat("年号:", king.era, " · ", KingListController::annal(king), "年"));
    leftLine(row, {148, 168}, 440, TimeHelper::FormatTimeStampShort3(engine::DateTime(king.start_time)));
    right(50, engine::fill("总收入:¥{0}", withDecimals(KingListController::totalIncome(king), 2)), look::bodySize,
          look::berry);
    right(114, engine::fill("进贡:¥{0}", withDecimals(king.tribute, 2)), look::noteSize, look::ink2);
    right(168, engine::fill("税收:¥{0}", withDecimals(king.tax, 2)), look::noteSize, look::ink2);
}

}  // namespace

void KingListController::Show() {
    ListPanel* panel = ListPanel::open({.title = "历代国王",
                                        .picture = "crown",
                                        .palette = Game::Palette::grape,
                                        .rowHeight = 216,
                                        .empty = "还没有人当过国王"});
    if (!panel) return;
    panel->load<KingUser>(
        [](Callback<std::vector<KingUser>> callback) {
            // A failed request passes null on instead of a list, and a good one lends the address
            // of the list inside the answer.
            AllKings::GetAllKing([callback](const AllKings* all) { callback(all ? &all->data : nullptr); });
        },
        KingItemView);
}

std::string KingListController::shownName(const KingUser& king) {
    return king.name.empty() ? std::string(king.ucode) : withoutServerMark(king.name);
}

double KingListController::totalIncome(const KingUser& king) {
    const double rate = king.money > 0 ? king.money : KingUser::usualIncome;
    // A recorded earn replaces the whole estimate, but tributes are added either way. With earn 0,
    // money 0.5, a reign of 100 seconds, total_money 20 and tribute 5, the sum is 50 + 20 + 5 =
    // 75.
    return (king.earn > 0 ? king.earn : reignOf(king).totalSeconds() * rate + king.total_money) + king.tribute;
}

int KingListController::annal(const KingUser& king) {
    // A stored year of 1 or more is kept. Otherwise started hours are counted: a reign of 90
    // minutes is cut to 1 and gives year 2.
    return king.annal >= 1 ? king.annal : static_cast<int>(reignOf(king).totalHours()) + 1;
}

}  // namespace Tovani
