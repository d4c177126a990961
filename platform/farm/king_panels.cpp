/*
 * Shows the reigning king and leads the player towards the throne. The board opens the panel about
 * the reign, from which the player can give tribute, rename the era or go to the palace; the
 * palace in turn opens the panel on how to win. All of these read the king from KingUser, whose
 * data may be null, so each place that uses the record has a text or a way out for that case.
 * Panels that lead elsewhere close themselves first.
 */
#include "platform/farm/king_panels.h"

#include "engine/core/concat.h"
#include "engine/data/trimmed.h"
#include "engine/data/unicode.h"
#include "engine/sound/sound.h"
#include "platform/account/open_panel.h"
#include "platform/account/refusal.h"
#include "platform/account/scene_loading.h"
#include "platform/account/util.h"
#include "platform/farm/farm_controller.h"
#include "platform/farm/farm_scenery.h"
#include "platform/farm/seedlings.h"
#include "platform/look/live_label.h"
#include "platform/look/text_field.h"

namespace Tovani {

namespace {

// Cuts the name to six UTF-16 units without halving a surrogate pair. Five plain characters and an
// emoji make 7 units; unit 6 is then the pair's second half, so the cut falls at 5 and drops the
// emoji whole.
std::string shortKingName(const KingUser* king) {
    if (!king) return "老园丁";
    std::u16string name = engine::toUtf16(king->name);
    const bool splitsPair = name.size() > 6 && (name[6] & 0xFC00) == 0xDC00;
    return engine::toUtf8(name.substr(0, splitsPair ? 5 : 6));
}

void addKingPortrait(engine::Object& object) {
    // The environment variable, when set, takes the place of the usual picture.
    const char* address = std::getenv("ORCHARD_KING_PORTRAIT");
    addWebPicture(object, address ? address : "farm/prince.png", "prince", 100);
}

void OnRenameEra() {
    if (!KingUser::Data()) return toast("数据错误！");
    // Asked before the panel is built, so a player who isn't king never gets to type a name.
    if (!KingUser::IsPlayer()) return toast("您不是当前国王，没有权限修改！请先夺取王位！");
    look::Panel* content_era = newPanel("KingEra", Game::Palette::grape);
    if (!content_era) return;
    stepBack("HelpKingController", content_era->object());
    content_era->medal("crown").title("新的年号").fromTop(400);
    auto& king_era =
        look::textField(content_era->space(120), 788, "ui/edit", "两到四个字", engine::TextInput::Kind::Text, 12);
    // The answer can arrive after the panel has gone, so it is held through a Ref and tested
    // before closing. The field is taken by reference and is read while the handler runs, before
    // the request goes out.
    king_era.onDone = [panel = engine::Ref(content_era), &king_era] {
        const std::string era = engine::trimmed(king_era.text());
        const std::size_t length = engine::toUtf16(era).size();
        // The length is counted in UTF-16 units after trimming: " 永乐 " counts 2 and passes, while
        // a single emoji outside the basic plane also counts 2.
        if (length < 2 || length > 4) return toast("请输入正确的年号！");
        KingUser::UpdateKingEra(era, behindVeil<KingUser>([panel](const KingUser* king) {
                                    // A refusal leaves the panel open, so the player can change
                                    // the name and send it again.
                                    if (!acceptedOrTold(king, "年号修改失败")) return;
                                    engine::sounds().play("success");
                                    if (panel) panel->close();
                                }));
    };
    // The button gets a copy of the handler, so onDone must be set before this line; finishing the
    // field and pressing the button then do the same.
    content_era->go("ui/check", "昭告天下", king_era.onDone).open();
}

// Makes a button's action that closes this panel and then opens the next. The panel is kept by
// reference, so the action must not outlive it.
std::function<void()> closingFor(look::Panel& panel, void (*next)()) {
    return [&panel, next] {
        panel.close();
        next();
    };
}

}  // namespace

// Creates the labels empty; SetData and the repeating task write through these pointers, so it has
// to run before either.
void KingController::awake() {
    engine::Object& board = object();
    addKingPortrait(look::place(board, 84, 72, {104, 104}, "Portrait"));
    kingName = &leftLine(board, {164, 46}, 400, "", look::bodySize, look::ink);
    era = &leftLine(board, {164, 104}, 440, "");
    money = &look::label(board, {948, 46}, "", look::round(look::noteSize, look::berry, look::Align::Right));
    score = &look::label(board, {948, 104}, "", look::body(look::noteSize, look::ink2, look::Align::Right));
    onTapped = [] {
        engine::sounds().play("tap");
        HelpKingController::Show();
    };
}

void KingController::start() {
    SetData(KingUser::Data());
    // The known king is shown at once and replaced when the answer comes, provided the board still
    // exists by then.
    KingUser::GetKing([self = engine::Ref(*this)](const KingUser* king) {
        if (self) self->SetData(king);
    });
    every(0.5f, 1, [this] {
        // Until a king is known, the texts that SetData wrote for an empty throne stay.
        if (!KingUser::Data()) return;
        money->text = engine::fill("税收:¥{0}", withDecimals(KingUser::GetMoney(), 6));
        era->text = eraLine(*KingUser::Data());
    });
}

// Accepts null: the name falls back to the old gardener, the income to zero and the era to
// nothing. The income written here is the record's total, which the repeating task soon replaces
// with the running one.
void KingController::SetData(const KingUser* data) {
    kingName->text = engine::fill("国王:{0}", shortKingName(data));
    money->text = data ? engine::fill("税收:¥{0}", withDecimals(data->total_money, 4)) : "税收:¥0.00";
    score->text = data ? engine::fill("威望值:{0}", withDecimals(data->score * data->prestige, 0))
                       : engine::fill("抓捕{0}位刺客", 0);
    era->text = data ? eraLine(*data) : "";
}

std::string KingController::eraLine(const KingUser& king) {
    // One hour is one year. A start of zero or less gives year 1, which takes the special form 元年
    // in place of a number.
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

// The facts are a snapshot from the moment of opening; the era line alone looks the king up again.
void HelpKingController::Show() {
    look::Panel* panel = newPanel("HelpKingController", Game::Palette::grape);
    if (!panel) return;
    const double income = KingUser::GetMoney();
    const KingUser* king = KingUser::Data();
    panel->medal("prince", 240).title(shortKingName(king));
    panel->space(56, 4).add<look::LiveLabel>(
        [] {
            // Read afresh instead of captured, so a new era can appear here while the panel is
            // still open.
            const KingUser* now = KingUser::Data();
            return now && !now->era.empty() ? engine::fill("年号:{0}", now->era) : "暂无年号";
        },
        look::body(look::bodySize, look::ink2));

    struct Fact {
        const char *picture, *caption;
        std::string value;
    };
    std::vector<Fact> facts{{"coin", "税收", king ? engine::fill("¥{0}元", withDecimals(income, 4)) : "¥0.00"},
                            {"ninja", "抓捕", engine::fill("{0}位刺客", withDecimals(king ? king->score : 0, 0))}};
    // Two facts stand even without a king; these four read his record and need one.
    if (king)
        facts.insert(facts.end(),
                     {{"glowing-star", "威望", withDecimals(king->score * king->prestige, 0)},
                      {"wrapped-gift", "贡品", engine::fill("¥{0}元({1}件)", king->tribute, king->tribute_amount)},
                      {"gem-stone", "花费", engine::fill("{0}宝石", withDecimals(king->total_pay, 0))},
                      {"crown", "登基",
                       engine::fill(" {0}", engine::DateTime(king->start_time).format("yyyy-MM-dd HH:mm:ss"))}});
    // The card grows with the facts: 2 make it 200 high and 6 make it 536. Rows start at 58 and
    // lie 84 apart, which leaves 58 under the last one too.
    engine::Object& card = panel->space(static_cast<float>(facts.size()) * 84 + 32).with<look::Card>(44.0f);
    float y = 58;
    for (const Fact& fact : facts) {
        look::sprite(card, {64, y}, fact.picture, 56);
        leftLine(card, {112, y}, 160, fact.caption);
        look::label(card, {752, y}, fact.value, look::round(look::bodySize, look::ink, look::Align::Right), 540);
        y += 84;
    }
    // The two ways that lead elsewhere close this panel first; renaming is passed without that
    // step, since it opens its own panel and may refuse.
    panel->go("ui/gift", "献礼", closingFor(*panel, PayTributeController::Show))
        .pair({"ui/edit", "改年号", OnRenameEra}, {"ui/flag", "争王位", closingFor(*panel, FarmKingController::Show)})
        .open();
}

void HelpKingPlayingController::Show() {
    look::Panel* panel = newPanel("HelpKingPlaying", Game::Palette::grape);
    if (!panel) return;
    panel->medal("crown")
        .title("人人能当国王")
        .note("joystick", "玩果树上的游戏，赢水滴", false)
        .note("ninja", "抓到更多刺客，夺取王位", false)
        .note("coin", "在位的每一秒都有税收", false)
        .go("ui/tree", "进入果树", FarmController::OnFarmTree)
        .button({.text = "给国王献礼", .icon = "ui/gift"}, closingFor(*panel, PayTributeController::Show))
        .open();
}

// Builds the palace as a full screen over the farm's scenery, with a Blocker on it. Castle and
// flag button both open the panel on how to win.
void FarmKingController::Show() {
    engine::Object* screen = dialogScreen("FarmKingController");
    if (!screen) return;
    engine::Object& palace = screen->child("Palace").stretched().with<engine::Blocker>();
    engine::Object& field = addFarmScenery(palace);
    FarmSpot::onto(field, {0, 40}, "castle", 760, "", HelpKingPlayingController::Show);
    for (const float x : {-400.0f, 400.0f}) field.child("Seedlings").at(x, -70).add<Seedlings>(true);
    // Measured up from the lower edge and past the stage's bottom inset, so the tiles and the
    // button share one line above it.
    const float bottom = palace.size().y - engine::stage().bottomInset - 156;
    FarmTile::onto(palace, {128, bottom}, "house", "首页", Sences::LoadShopHome);
    FarmTile::onto(palace, {312, bottom}, "seedling", "农场", [] { Sences::LoadScene("Farm"); });
    look::button(palace, {732, bottom}, 600,
                 {.kind = look::Kind::Go, .size = look::Size::Large, .text = "夺取王位", .icon = "ui/flag"},
                 HelpKingPlayingController::Show);
    palace.add<BackTo>("Farm").after(0.5f, [] {
        // The panel opens by itself after half a second, unless a quick tap has already opened it.
        // The name must match the one given to newPanel in HelpKingPlayingController::Show.
        if (!engine::stage().find("HelpKingPlaying")) HelpKingPlayingController::Show();
    });
    // Made invisible once everything is in place, then faded in as a whole.
    palace.setAlpha(0);
    palace.fadeTo(1, 0.2f);
}

}  // namespace Tovani
