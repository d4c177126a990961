
/*
 * Shows a product in one of two ways: as an offer that can be planted, or as the crop that already
 * stands in the bed. For an offer, ProductOffer fetches the player's crop, asks back if something
 * would be lost, and then sends the planting. The caller hears of it through OnTreeingFinshed,
 * first that it was sent and then how it ended. A ripe crop leads to the page built by claimPage
 * instead.
 */
#include "platform/farm/help_product.h"

#include "engine/data/encoding.h"
#include "platform/farm/text_lines.h"
#include "platform/front/behind_veil.h"
#include "platform/front/open_panel.h"
#include "platform/front/scene_loading.h"
#include "platform/front/web_image.h"
#include "platform/look/beams.h"
#include "platform/shop/web_host.h"

namespace Tovani::HelpProductController {

namespace {

// Both kinds of panel bring their values into this form, so showProductLines needs to know nothing
// of offers or crops. Prices arrive as finished text, while water stays a number and gets its unit
// in the list.
struct ProductLines {
    std::string pic;
    const char* standIn;
    std::string name, subname, original_price, cash_price;
    engine::Decimal water;
};

void showProductLines(look::Panel& panel, const ProductLines& lines, bool ripe) {
    engine::Object& shelf =
        panel.space(400).with<look::Card>(44.0f, ripe ? engine::rgb(0xFFE9A8) : engine::rgb(0xE4F5D2));
    if (ripe) shelf.child("Beams").add<look::Beams>(260.0f, look::white);
    addWebPicture(shelf.child("Picture").sized(360, 330), lines.pic, lines.standIn);
    panel.text(lines.name, look::round(look::sectionSize)).text(lines.subname, look::body(look::noteSize, look::ink2));
    engine::Object& facts = panel.space(240).with<look::Card>(44.0f);
    float y = 50;
    // The first pair names its type so that the compiler can deduce the list's element; the plain
    // braces after it are then converted to the same pair of caption and string.
    for (const auto& [caption, value] : {std::pair{"原价", lines.original_price},
                                         {"现价", lines.cash_price},
                                         {"所需水滴", engine::fill("{0}克", lines.water)}}) {
        leftLine(facts, {40, y}, 240, caption);
        look::label(facts, {748, y}, value, look::round(look::bodySize, look::ink, look::Align::Right));
        y += 70;
    }
}

std::string inYuan(const engine::Decimal& price) { return engine::fill("{0}元", price); }

// Sits on the offer panel's own object, which is why it may keep a plain reference to the panel.
// The product is its own copy.
class ProductOffer : public engine::Behaviour {
public:
    ProductOffer(look::Panel& panel, ProductFreeInfo product, std::function<void(Planting)> OnTreeingFinshed)
        : panel(panel), product(std::move(product)), OnTreeingFinshed(std::move(OnTreeingFinshed)) {}

    /// What this phone knows of the bed may be old, and planting replaces what grows there.
    void OnClickTree() {
        if (product.product_id == 0) return toast("产品信息错误！");
        // The panel may be closed while the answer is under way, and this object with it, so the
        // callback holds a Ref and gives up when it is empty.
        FarmCropsUser::GetFarmCrops(behindVeil<FarmCropsUser>([self = engine::Ref(*this)](const FarmCropsUser* crop) {
            if (!self || !acceptedOrTold(crop)) return;
            // The limit comes first: whoever has used up the plantings gets only the message.
            // Planting goes ahead at once only if nothing was planted and nothing stands; a count
            // of 0 with a crop still standing is asked about, like any count from 1 up to the
            // limit.
            if (crop->plant >= max)
                toast(engine::fill("您本次种植机会已使用完（{0}/{1}），请到农场查看！", crop->plant, max));
            else if (crop->plant < 1 && !crop->standing()) self->OnTreeing();
            else self->confirmReset(*crop);
        }));
    }

private:
    void confirmReset(const FarmCropsUser& crop) {
        look::Panel* reset = newPanel("ProductReset", Game::Palette::apple);
        if (!reset) return;
        stepBack("HelpProduct", reset->object());
        // Crops of the kinds below product get no picture of their own and show the potted plant.
        addWebPicture(reset->space(218), crop.type >= FarmCropsUser::product ? crop.pic : "", "potted-plant");
        reset->text(engine::fill("【{0}】", crop.title()), look::round(look::sectionSize));
        const auto keep = [] { AsyncLoadGame::Show("Farm"); };
        const auto replace = [this, reset] {
            // The question closes first, since OnTreeing goes on to close the offer panel beneath
            // it.
            reset->close();
            OnTreeing();
        };
        // A ripe crop holds a gift that replanting would forfeit, so fetching it is the main
        // button and replacing the lesser one. For an unripe crop the two change places.
        if (crop.ripe && crop.standing())
            reset->text("它已经成熟，礼物还没有领！\n现在更换，这份礼物就没有了。")
                .go("ui/gift", "先去领礼物", keep)
                .button({.text = "确定更换"}, replace);
        else
            reset
                ->text(
                    engine::fill("您有{0}次更换产品机会\n还剩余{1}，确定要重置您的产品吗？", max, max - crop.planted()))
                .go("ui/refresh", "确定更换", replace)
                .button({.text = "留着它"}, keep);
        reset->open();
    }

    void OnTreeing() {
        // Starts from a copy of the player's record, so the fields not set below go along
        // unchanged.
        FarmCropsUser request = FarmCropsUser::User();
        request.type = FarmCropsUser::product;
        request.action = FarmCropsUser::plantOrWater;
        request.pro_id = product.product_id;
        request.name = product.product_name;
        request.subname = product.product_subname;
        request.pro_color_id = product.product_color_id;
        request.pro_type_id = product.product_type_id;
        request.pic = product.pic;
        request.original_price = product.original_price;
        request.cash_price = product.cash_price;
        panel.close();
        // Told before the request leaves, so the caller hears sent ahead of accepted or failed.
        OnTreeingFinshed(Planting::sent);
        // The caller's function is copied into the callback instead of this, because the answer
        // comes after the panel that carries this object was closed.
        FarmCropsUser::FarmCropsPlanting(std::move(request), [tell = OnTreeingFinshed](const FarmCropsUser* crop) {
            tell(acceptedOrTold(crop, "种植失败") ? Planting::accepted : Planting::failed);
        });
    }

    look::Panel& panel;
    ProductFreeInfo product;
    std::function<void(Planting)> OnTreeingFinshed;
};

}  // namespace

// OnTreeingFinshed must hold a function, because planting calls it without a check.
void Show(const ProductFreeInfo& product, std::function<void(Planting)> OnTreeingFinshed) {
    look::Panel* panel = newPanel("HelpProduct", Game::Palette::apple, [] { AsyncLoadGame::Show("Farm"); });
    if (!panel) return;
    auto& offer = panel->object().add<ProductOffer>(*panel, product, std::move(OnTreeingFinshed));
    // An offer has no water total yet, so it is worked out as 200 grams for each yuan of the
    // original price: 10 yuan ask for 2000 grams.
    showProductLines(*panel,
                     {product.pic, "package", product.product_name, product.product_subname,
                      inYuan(product.original_price), inYuan(product.cash_price), product.original_price * 200},
                     false);
    panel->go("ui/add", "免费种下", [&offer] { offer.OnClickTree(); }).open();
}

void Show(const FarmCropsUser& crop) {
    // With nothing standing in the bed there is nothing to show, and no panel opens.
    look::Panel* panel = crop.standing() ? newPanel("HelpProduct", Game::Palette::apple) : nullptr;
    if (!panel) return;
    const bool rose = crop.type == FarmCropsUser::rose;
    // Products carry their own name, picture and prices. A rose or any other kind below product
    // has fixed texts and prices, and a picture chosen by its type.
    if (crop.type >= FarmCropsUser::product)
        showProductLines(*panel,
                         {crop.pic, "package", crop.name, crop.subname, inYuan(crop.original_price),
                          inYuan(crop.cash_price), crop.total_water},
                         crop.ripe);
    else
        showProductLines(*panel,
                         {"", rose ? "crop-rose" : "coin", crop.title(),
                          rose ? "可兑换等值礼品，详细请查看礼物列表" : "可兑换同一系列礼品", inYuan(68),
                          engine::fill("参考售价 {0}元", 28), crop.total_water},
                         crop.ripe);
    // The page is worked out now and kept by value, so the button doesn't depend on the crop
    // record later. If the type has no page, the message appears and the panel stays open.
    if (crop.ripe)
        panel->go("ui/gift", "领取礼物", [panel, page = claimPage(crop)] {
            if (page.empty()) return toast("类型错误！！！");
            panel->close();
            CanvasWebView::Show(page);
        });
    else panel->button({.text = "继续照顾它"}, [panel] { panel->close(); });
    panel->open();
}

// Roses and fortune trees share the gift page, which needs only the crop's number; a product goes
// to the order page with its ids and a quantity of 1. Any other type gives an empty string, which
// the caller must check.
std::string claimPage(const FarmCropsUser& crop) {
    // Escaped because it becomes part of a query: a & inside it would start a new parameter, but
    // as %26 it stays part of the number.
    const std::string no = engine::percentEscaped(crop.no);
    if (crop.type == FarmCropsUser::rose || crop.type == FarmCropsUser::fortuneTree)
        return engine::fill("kupola/public/gift/plant_reward.aspx?parent=farm&crops_no={0}", no);
    if (crop.type != FarmCropsUser::product) return {};
    return engine::fill(
        "kupola/public/order_info.aspx?parent=farm&product_id={0}&color_id={1}&type_id={2}&number=1&crops_no={3}",
        crop.pro_id, crop.pro_color_id, crop.pro_type_id, no);
}

}  // namespace Tovani::HelpProductController
