/*
 * Draws the king's board and keeps its four labels up to date. awake creates the labels, which
 * start then fills from the king already known, and again when the server answers. From then on a
 * repeating task rewrites the income and the era, while the name and the score change through
 * SetData alone.
 */
#include "platform/farm/king_board.h"

#include "engine/data/unicode.h"
#include "engine/sound/sound.h"
#include "platform/account/build_settings.h"
#include "platform/account/notices.h"
#include "platform/account/number_texts.h"
#include "platform/account/player_name.h"
#include "platform/account/time_helper.h"
#include "platform/farm/help_king.h"
#include "platform/farm/text_lines.h"
#include "platform/front/web_image.h"
#include "platform/kit/debug_mode.h"
#include "platform/look/pieces.h"

namespace Tovani {
void KingController::awake() {
    engine::Object& board = object();
    addWebPicture(look::place(board, 84, 72, {104, 104}, "Portrait"), BuildSettings::kingPortrait, "prince", 100);
    kingName = &leftLine(board, {164, 46}, 400, "", look::bodySize, look::ink);
    era = &leftLine(board, {164, 104}, 440, "");
    money = &look::label(board, {948, 46}, "", look::round(look::noteSize, look::berry, look::Align::Right));
    score = &look::label(board, {948, 104}, "", look::body(look::noteSize, look::ink2, look::Align::Right));
    onTapped = [] {
        engine::sounds().play("tap");
        if (Game::debugMode()) toast("OnClick()...");
        HelpKingController::Show();
    };
}

void KingController::start() {
    SetData(KingUser::Data());
    // The board may be gone when the answer comes, so the callback holds a Ref and tests it before
    // touching the labels.
    KingUser::GetKing([self = engine::Ref(*this)](const KingUser* king) {
        if (self) self->SetData(king);
    });
    // Six decimals let a small growth in income show between two ticks; without a known king the
    // labels keep what SetData wrote.
    every(0.5f, 1, [this] {
        if (!KingUser::Data()) return;
        money->text = engine::fill("税收:¥{0}", withDecimals(KingUser::GetMoney(), 6));
        era->text = eraLine(*KingUser::Data());
    });
}

void KingController::SetData(const KingUser* data) {
    kingName->text = engine::fill("国王:{0}", shortKingName(data));
    money->text = data ? engine::fill("税收:¥{0}", withDecimals(data->total_money, 4)) : "税收:¥0.00";
    score->text = data ? engine::fill("威望值:{0}", withDecimals(data->score * data->prestige, 0))
                       : engine::fill("抓捕{0}位刺客", 0);
    era->text = data ? eraLine(*data) : "";
}

std::string KingController::eraLine(const KingUser& king) {
    // An unset start counts as year 1, and any year up to 1 is written 元年. A difference of 5 hours
    // puts the Chinese numeral for 5 after the era's name.
    const int year = king.start_time > 0 ? TimeHelper::GetDateDiffHours(engine::DateTime(king.start_time)) : 1;
    const std::string name = king.era.empty() ? "未命名" : std::string(king.era);
    return year > 1 ? engine::fill("年号:{0}年", name + Util::NumberToChinese(year))
                    : engine::fill("年号:{0}元年", name);
}

void KingController::draw(engine::Painter& p) {
    const engine::Rect box = object().rect();
    look::pressable(p, box, 52, look::paper, engine::mix(look::paper, look::sunLight, 0.6f * depth()), look::sand, 10,
                    depth());
    p.circle({box.x + 84, box.centre().y}, 60, engine::rgb(0xE6DBFF));
}

std::string shortKingName(const KingUser* king) {
    if (!king) return "老园丁";
    // The server mark goes first, so that it doesn't use up any of the six characters.
    return std::string(engine::firstLetters(withoutServerMark(king->name), 6));
}

}  // namespace Tovani
