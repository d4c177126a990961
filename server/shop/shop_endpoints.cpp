/*
 * Answers the shop's list of tiles, its product of the day and the question for the app's latest
 * version. A handler gets a Call, fills the answer taken from call.answer() and returns it with
 * times read from the call's clock. Tiles and products come from the tables of products.h, while
 * the version can be overridden by a record in the store. shopEndpoints() ties the handlers to
 * names and methods, none of them asking for a token.
 */
#include "server/core/endpoints.h"
#include "server/shop/products.h"

namespace server {
namespace {

std::string pictureFile(std::string_view name) { return "goods/" + std::string(name) + ".png"; }

Json categories(Call& call) {
    Json lists = Json::Object();
    for (auto& tile : subcategories()) {
        Json category;
        category.set("cat1_id", tile.category).set("cat2_id", tile.id).set("name", tile.name);
        category.set("pic", pictureFile(tile.picture)).set("type", tile.hot ? 1 : 0).set("url", "");
        // JSON member names are text, so the category number is turned into a string; tiles with
        // the same number gather in one list under it.
        auto key = std::to_string(tile.category);
        auto list = lists[key];
        lists.set(key, list.add(category));
    }
    auto answer = call.answer();
    answer.set("lists", lists);
    answer.set("challenge", "挑一件喜欢的商品，赢下一局小游戏，0元带回家！");
    answer.set("farm", "选一件商品种进果园，浇水长大，成熟后免费送到家！");
    answer.set("best", nullptr).set("create_time", call.clock().text()).set("update_time", call.clock().text());
    return answer.set("play_time", call.clock().text()).set("failed", false);
}

// One product a day.
Json featured(Call& call) {
    // With 5 products, day 12 shows index 2, and after the last row the table starts over. The
    // table must hold at least one product, or the remainder has no divisor.
    auto& product = products()[static_cast<size_t>(call.clock().day()) % products().size()];
    auto answer = call.answer();
    answer.set("title", product.name).set("sub", product.subname).set("pic", pictureFile(product.picture));
    answer.set("price", "¥" + std::to_string(product.price) + " 特价");
    answer.set("url", "kupola/public/pro_detail_t.aspx?pid=" + std::to_string(product.id));
    return answer.set("update_time", call.clock().text());
}

Json appVersion(Call& call) {
    auto answer = call.answer();
    // The caller's own version comes back as the latest, with update 0. These defaults are set
    // before the stored record is read, so that its members replace them.
    answer.set("last_ver", call.body["ver"]).set("last_ver_code", call.body["ver_code"]);
    answer.set("android_url", "").set("ios_url", "").set("update", 0).set("title", "").set("message", "").set("sys", 0);
    // A newer version, when one was announced through the controls.
    for (auto& [name, value] : call.store().read({}, "app version").members()) answer.set(name, value);
    return answer.set("update_time", call.clock().text());
}

}  // namespace

std::span<const Endpoint> shopEndpoints() {
    // Static because the returned span points into this array, which must outlive the call.
    static const Endpoint endpoints[] = {
        {platformApi, "ProductCategory", "GET", {}, Token::none, categories},
        {platformApi, "Shop", "GET", {}, Token::none, featured},
        {platformApi, "AppVersion", "POST", {}, Token::none, appVersion},
    };
    return endpoints;
}

}  // namespace server
