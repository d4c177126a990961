/*
 * Lists goods that can be given to the king and opens the web page of the chosen one. Show opens a
 * list panel, with fetchTributes for its data and PayTributeItemView for its rows. A row's button
 * leads to payTribute, which checks the king's record, closes the panel and shows the address that
 * `page` puts together.
 */
#include "platform/farm/tribute.h"

#include "engine/data/encoding.h"
#include "platform/account/notices.h"
#include "platform/account/number_texts.h"
#include "platform/farm/text_lines.h"
#include "platform/front/list_panel.h"
#include "platform/front/web_image.h"
#include "platform/shop/web_host.h"

namespace Tovani {

using engine::Object;

namespace {

// One offer. A gift amount of 0 leaves that gift out of the row, and so does a gift_prop other
// than 1 or 2.
struct PayTributeData {
    int product_id = 0;
    engine::Text pic, subject, body;
    float original_price = 0, cash_price = 0, gift_gem = 0, gift_water = 0;
    int gift_prop = 0;
    RECORD(product_id, pic, subject, body, original_price, cash_price, gift_gem, gift_water, gift_prop)
};

struct PayTributeDataController : ModelBase {
    std::int64_t time = 0;
    std::vector<PayTributeData> lists;
    RECORD_OF(ModelBase, time, lists)
};

// The callback gets null both when there is no answer and when the answer carries an error.
// Otherwise the pointer leads into the answer itself, so whoever wants to keep the list has to
// copy it.
void fetchTributes(Callback<std::vector<PayTributeData>> callback) {
    exchange<PayTributeDataController>({.endpoint = Constant::PayTribute, .authorized = false},
                                       PayTributeDataController(), [callback](const PayTributeDataController* answer) {
                                           callback(answer && answer->error == 0 ? &answer->lists : nullptr);
                                       });
}

void payTribute(ListPanel& panel, int pid) {
    const KingUser* king = KingUser::Data();
    // The king's code goes into the address of the page, so without one there is nothing to open.
    if (!king || king->ucode.empty()) return toast("国王数据错误！");
    if (KingUser::IsPlayer()) return toast("您已经是国王了，不可以给自己献礼！");
    // The panel isn't used after this; the page needs only the id and the king.
    panel.OnClose();
    CanvasWebView::Show(PayTributeController::page(pid, *king));
}

void PayTributeItemView(Object& row, const PayTributeData& offer, ListPanel& panel) {
    Object& shelf = look::place(row, 128, 142, {216, 244}).with<look::Card>(36.0f, engine::rgb(0xF1EAFF));
    addWebPicture(shelf.child().sized(168, 168), offer.pic, "package", 200);
    leftLine(row, {260, 52}, 690, offer.subject, look::rowTitleSize, look::ink);
    leftLine(row, {260, 110}, 690, offer.body);

    float x = 260;
    // Draws one gift and moves x past it, so the gifts that are present close up. A text 100 wide
    // puts the next picture 164 further on.
    const auto gift = [&](const char* picture, std::string text) {
        look::sprite(row, {x + 22, 168}, picture, 44);
        x += 64 + leftLine(row, {x + 48, 168}, 0, std::move(text), look::noteSize, look::ink).measured().x;
    };
    if (offer.gift_gem > 0) gift("gem-stone", "宝石" + withDecimals(offer.gift_gem, 1));
    if (offer.gift_water > 0) gift("droplet", "水滴" + withDecimals(offer.gift_water, 2));
    if (offer.gift_prop == 1 || offer.gift_prop == 2)
        look::sprite(shelf, {182, 36}, offer.gift_prop == 1 ? "star" : "glowing-star", 56);

    // Measured because the old price follows on the same line.
    const float width =
        leftLine(row, {260, 234}, 0, "¥" + withDecimals(offer.cash_price, 2), look::rowTitleSize, look::berry)
            .measured()
            .x;
    // Starts 20 after the cash price and ends at 750 whatever that measures: a width of 120 gives
    // a start of 400 and 350 of room.
    leftLine(row, {280 + width, 238}, 470 - width, "原价¥" + withDecimals(offer.original_price, 2));
    // Copies the id, since `offer` is only a reference and the tap comes later.
    look::button(row, {866, 212}, 188, {.kind = look::Kind::Go, .size = look::Size::Small, .text = "进贡"},
                 [&panel, pid = offer.product_id] { payTribute(panel, pid); });
}

}  // namespace

void PayTributeController::Show() {
    ListPanel* panel = ListPanel::open({.title = "献礼",
                                        .picture = "wrapped-gift",
                                        .palette = Game::Palette::grape,
                                        .rowHeight = 284,
                                        .empty = "今天没有可以进贡的好物"});
    if (!panel) return;
    // The rows hold on to the panel, which payTribute needs in order to close it.
    panel->load<PayTributeData>(fetchTributes, [panel](Object& row, const PayTributeData& offer, int) {
        PayTributeItemView(row, offer, *panel);
    });
}

// Code and number are escaped because an & or = in them would break up the query; the id is a
// plain number.
std::string PayTributeController::page(int pid, const KingUser& king) {
    return engine::fill("kupola/public/pro_detail_p.aspx?parent=farm&pid={0}&king_ucode={1}&king_no={2}", pid,
                        engine::percentEscaped(king.ucode), engine::percentEscaped(king.no));
}

}  // namespace Tovani
