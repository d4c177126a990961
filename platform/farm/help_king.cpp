/*
 * Shows the figures of the present reign and lets a player who is king rename the era. The panel
 * is filled once from KingUser when it opens, and only the era line is read again later, so a new
 * name appears there while the other figures stay as they were. Renaming happens in a second
 * panel, which checks the text, sends it, and closes itself when that is done or no longer
 * possible.
 */
#include "platform/farm/help_king.h"

#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "engine/sound/sound.h"
#include "platform/account/number_texts.h"
#include "platform/account/time_helper.h"
#include "platform/farm/king_board.h"
#include "platform/farm/palace.h"
#include "platform/farm/text_lines.h"
#include "platform/farm/tribute.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/look/live_label.h"
#include "platform/look/text_field.h"

namespace Tovani {
namespace {

void OnRenameEra() {
    // Comes before the question of who is king, so that absent data isn't reported as a lack of
    // rights.
    if (!KingUser::Data()) return toast("数据错误！");
    if (!KingUser::IsPlayer()) return toast("您不是当前国王，没有权限修改！请先夺取王位！");
    look::Panel* content_era = newPanel("KingEra", Game::Palette::grape);
    if (!content_era) return;
    stepBack("HelpKingController", content_era->object());
    content_era->medal("crown").title("新的年号").fromTop(400);
    auto& king_era =
        look::textField(content_era->space(120), 788, "ui/edit", "两到四个字", engine::TextInput::Kind::Text, 12);
    // The panel is held by Ref because it may be closed before the answer comes. The field is held
    // by plain reference, so this handler must not run once the field is gone.
    king_era.onDone = [panel = engine::Ref(content_era), &king_era] {
        const std::string era = engine::trimmed(king_era.text());
        // Counts UTF-16 units, because bytes would mislead: 开元 is 6 bytes in UTF-8 but 2 units,
        // and passes. A rare character outside the basic plane counts as 2. Blanks at the ends are
        // trimmed first and don't help to reach the minimum.
        const std::size_t length = engine::toUtf16(era).size();
        if (length < 2 || length > 4) return toast("请输入正确的年号！");
        KingUser::UpdateKingEra(era, behindVeil<KingUser>([panel](const KingUser* king) {
                                    const bool renamed = acceptedOrTold(king, "年号修改失败");
                                    if (renamed) engine::sounds().play("success");
                                    // Also closes when the player has lost the throne in the
                                    // meantime, since another try would be pointless. After any
                                    // other failure it stays open with the text still there.
                                    if (panel && (renamed || !KingUser::IsPlayer())) panel->close();
                                }));
    };
    // Button and keyboard share one handler, which must be assigned before it is handed over here.
    content_era->go("ui/check", "昭告天下", king_era.onDone).open();
}

}  // namespace

void HelpKingController::Show() {
    look::Panel* panel = newPanel("HelpKingController", Game::Palette::grape);
    if (!panel) return;
    const double income = KingUser::GetMoney();
    const KingUser* king = KingUser::Data();
    panel->medal("prince", 240).title(shortKingName(king));
    panel->space(56, 4).add<look::LiveLabel>(
        [] {
            // Asked for anew each time instead of using king from above, so that a renamed era
            // shows up.
            const KingUser* now = KingUser::Data();
            return now && !now->era.empty() ? engine::fill("年号:{0}", now->era) : "暂无年号";
        },
        look::body(look::bodySize, look::ink2));

    struct Fact {
        const char *picture, *caption;
        std::string value;
    };
    // These two rows stand even without a king, with zeros for values. The other four need a
    // king's data and are added only then.
    std::vector<Fact> facts{{"coin", "税收", king ? engine::fill("¥{0}元", withDecimals(income, 4)) : "¥0.00"},
                            {"ninja", "抓捕", engine::fill("{0}位刺客", withDecimals(king ? king->score : 0, 0))}};
    if (king)
        facts.insert(facts.end(),
                     {{"glowing-star", "威望", withDecimals(king->score * king->prestige, 0)},
                      {"wrapped-gift", "贡品", engine::fill("¥{0}元({1}件)", king->tribute, king->tribute_amount)},
                      {"gem-stone", "花费", engine::fill("{0}宝石", withDecimals(king->total_pay, 0))},
                      {"crown", "登基", engine::fill(" {0}", TimeHelper::FormatTimeStampShort2(king->start_time))}});
    // Each row takes 84 and the edges 32 together: six rows give 536, two give 200. The first
    // centre at 58 is 16 of edge and half a row, so the last of six, at 478, also keeps 58 below
    // it.
    engine::Object& card = panel->space(static_cast<float>(facts.size()) * 84 + 32).with<look::Card>(44.0f);
    float y = 58;
    for (const Fact& fact : facts) {
        look::sprite(card, {64, y}, fact.picture, 56);
        leftLine(card, {112, y}, 160, fact.caption);
        look::label(card, {752, y}, fact.value, look::round(look::bodySize, look::ink, look::Align::Right), 540);
        y += 84;
    }
    // The tribute and the throne go through closingFor with this panel. Renaming doesn't, as its
    // own panel is tied back to this one by stepBack.
    panel->go("ui/gift", "献礼", closingFor(*panel, PayTributeController::Show))
        .pair({"ui/edit", "改年号", OnRenameEra}, {"ui/flag", "争王位", closingFor(*panel, FarmKingController::Show)})
        .open();
}

}  // namespace Tovani
