/*
 * Fills two list panels: the kings of the past and the goods that can be given to the present one.
 * Each Show opens a panel and hands it a loader and a row builder, and a loader reports failure by
 * passing null. A tap on an offer checks the present king, closes the list and opens the shop's
 * page with that king's codes in the address.
 */
#include "engine/core/concat.h"
#include "engine/data/hash.h"
#include "platform/account/list_panel.h"
#include "platform/account/notices.h"
#include "platform/account/player_name.h"
#include "platform/account/time_helper.h"
#include "platform/farm/farm_pieces.h"
#include "platform/farm/king_panels.h"
#include "platform/shop/web_host.h"

namespace Tovani {

namespace {

using engine::Object;

// Taking the absolute value keeps the length from being negative, whichever of the two times is
// later.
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

struct PayTributeData {
    int product_id = 0;
    engine::Text pic, subject, body;
    float original_price = 0, cash_price = 0, gift_gem = 0, gift_water = 0;
    // 1 shows a star and 2 a glowing star on the picture's shelf; other values show nothing.
    int gift_prop = 0;
    RECORD(product_id, pic, subject, body, original_price, cash_price, gift_gem, gift_water, gift_prop)
};

// The server's answer: the offers, together with the error code that ModelBase brings.
struct PayTributeDataController : ModelBase {
    std::int64_t time = 0;
    std::vector<PayTributeData> lists;
    RECORD_OF(ModelBase, time, lists)
};

void fetchTributes(Callback<std::vector<PayTributeData>> callback) {
    exchange<PayTributeDataController>({.endpoint = Constant::PayTribute, .authorized = false},
                                       PayTributeDataController(), [callback](const PayTributeDataController* answer) {
                                           // An answer with an error code counts as a failure,
                                           // just like no answer. The list stays owned by the
                                           // answer; the callback gets a pointer into it.
                                           callback(answer && answer->error == 0 ? &answer->lists : nullptr);
                                       });
}

// The king is looked up at the moment of the tap, not when the list was loaded, so the gift goes
// to whoever is known as king by then.
void payTribute(ListPanel& panel, int pid) {
    const KingUser* king = KingUser::Data();
    // The page's address is built around the king's ucode, so a record without one is turned away
    // here.
    if (!king || king->ucode.empty()) return toast("国王数据错误！");
    if (KingUser::IsPlayer()) return toast("您已经是国王了，不可以给自己献礼！");
    // The list closes before the web page opens; after a refusal above it stays open for another
    // try.
    panel.OnClose();
    CanvasWebView::Show(PayTributeController::page(pid, *king));
}

void PayTributeItemView(Object& row, const PayTributeData& offer, ListPanel& panel) {
    Object& shelf = look::place(row, 128, 142, {216, 244}).with<look::Card>(36.0f, engine::rgb(0xF1EAFF));
    addWebPicture(shelf.child().sized(168, 168), offer.pic, "package", 200);
    leftLine(row, {260, 52}, 690, offer.subject, look::rowTitleSize, look::ink);
    leftLine(row, {260, 110}, 690, offer.body);

    // x is where the next gift begins. Each gift moves it on by its text's width plus 64 for the
    // picture and gaps, so a first text 100 wide puts the second gift at 424. A gift of zero takes
    // no room.
    float x = 260;
    const auto gift = [&](const char* picture, std::string text) {
        look::sprite(row, {x + 22, 168}, picture, 44);
        x += 64 + leftLine(row, {x + 48, 168}, 0, std::move(text), look::noteSize, look::ink).measured().x;
    };
    if (offer.gift_gem > 0) gift("gem-stone", "宝石" + withDecimals(offer.gift_gem, 1));
    if (offer.gift_water > 0) gift("droplet", "水滴" + withDecimals(offer.gift_water, 2));
    if (offer.gift_prop == 1 || offer.gift_prop == 2)
        look::sprite(shelf, {182, 36}, offer.gift_prop == 1 ? "star" : "glowing-star", 56);

    const float width =
        leftLine(row, {260, 234}, 0, "¥" + withDecimals(offer.cash_price, 2), look::rowTitleSize, look::berry)
            .measured()
            .x;
    // The old price follows the measured width of the new one, and its own room shrinks to match.
    // With a width of 150 it starts at 430 and has 320, so the right limit stays at 750.
    leftLine(row, {280 + width, 238}, 470 - width, "原价¥" + withDecimals(offer.original_price, 2));
    // The product's id is copied, so the tap doesn't depend on the offer still existing; the panel
    // is held by reference and must outlive the button.
    look::button(row, {866, 212}, 188, {.kind = look::Kind::Go, .size = look::Size::Small, .text = "进贡"},
                 [&panel, pid = offer.product_id] { payTribute(panel, pid); });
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
            AllKings::GetAllKing([callback](const AllKings* all) { callback(all ? &all->data : nullptr); });
        },
        KingItemView);
}

std::string KingListController::shownName(const KingUser& king) {
    // A king without a name appears under his ucode, so the row is not left without a title.
    return king.name.empty() ? std::string(king.ucode) : withoutServerMark(king.name);
}

double KingListController::totalIncome(const KingUser& king) {
    // A record without a rate of its own is reckoned at the usual income per second.
    const double rate = king.money > 0 ? king.money : KingUser::usualIncome;
    // The estimate is used when earn is not above zero: 30 seconds at a rate of 2, with
    // total_money 10 and tribute 3, give 60 + 10 + 3 = 73.
    return (king.earn > 0 ? king.earn : reignOf(king).totalSeconds() * rate + king.total_money) + king.tribute;
}

int KingListController::annal(const KingUser& king) {
    // Hours are cut to whole ones before 1 is added, so a reign of 2 hours 59 minutes ends in year
    // 3, and one of a few minutes in year 1.
    return king.annal >= 1 ? king.annal : static_cast<int>(reignOf(king).totalHours()) + 1;
}

void PayTributeController::Show() {
    ListPanel* panel = ListPanel::open({.title = "献礼",
                                        .picture = "wrapped-gift",
                                        .palette = Game::Palette::grape,
                                        .rowHeight = 284,
                                        .empty = "今天没有可以进贡的好物"});
    if (!panel) return;
    // The row builder needs the panel as well, because a tap on an offer closes it; the index is
    // not used.
    panel->load<PayTributeData>(fetchTributes, [panel](Object& row, const PayTributeData& offer, int) {
        PayTributeItemView(row, offer, *panel);
    });
}

std::string PayTributeController::page(int pid, const KingUser& king) {
    // Both codes are escaped, since a character such as & in them would otherwise end the
    // parameter early.
    return engine::fill("kupola/public/pro_detail_p.aspx?parent=farm&pid={0}&king_ucode={1}&king_no={2}", pid,
                        engine::percentEscaped(king.ucode), engine::percentEscaped(king.no));
}

}  // namespace Tovani
