/*
 * Keeps each player's things from the sea as one JSON object in the store. catchFish only draws a
 * catch and stores nothing; things enter the inventory when take receives them. sellProps serves
 * the gem trades: it removes a whole kind and tells what it was worth.
 */
#include "platform/account/props.h"
#include "server/account/props.h"
#include "server/bottles/bottles.h"
#include "server/core/endpoints.h"

namespace server {
namespace {

constexpr std::string_view inventoryName = "props";

struct Kind {
    int type;
    std::string_view name;
    std::string_view introduce;
};

constexpr Kind kinds[] = {
    {1, "红钻石", "海底的红色钻石"},   {2, "黄钻石", "海底的黄色钻石"},       {3, "绿钻石", "海底的绿色钻石"},
    {4, "蓝钻石", "海底的蓝色钻石"},   {6, "紫钻石", "少见的紫色钻石"},       {7, "灰钻石", "朴素的灰色钻石"},
    {8, "黑钻石", "传说中的黑色钻石"}, {9, "蓝色能量水晶", "闪着蓝光的水晶"}, {11, "黄色能量水晶", "闪着黄光的水晶"},
    {13, "活螃蟹", "小心它的钳子"},    {15, "金币", "沉船里的金币"},
};

Json item(const Kind& kind, int number) {
    return Json().set("type", kind.type).set("name", kind.name).set("number", number).set("introduce", kind.introduce);
}

Json inventory(Call& call, const Json& list) {
    return call.answer().set("list", list).set("createDate", call.clock().text());
}

Json readList(Store& store, const std::string& ucode) {
    auto list = store.read(ucode, inventoryName);
    // A player without an entry gets an empty object, so callers can walk its members without a
    // check.
    return list.isNull() ? Json(Json::Object()) : list;
}

Json read(Call& call) { return inventory(call, readList(call.store(), call.ucode)); }

Json take(Call& call) {
    auto list = readList(call.store(), call.ucode);
    for (auto& [type, caught] : call.body["list"].members()) {
        // The type numbers have gaps, such as 5, so a kind is searched for by its type and not
        // used as an index.
        auto kind = std::ranges::find(kinds, caught["type"].toInt(), &Kind::type);
        // Leaves before the write below, so one unknown kind rejects the whole request and the
        // inventory stays as it was.
        if (kind == std::end(kinds)) return call.refuse("没有这种道具！");
        // An entry adds one thing at most: with 3 held, a number of 5 gives 4, and a negative one
        // adds nothing.
        auto number = std::clamp(caught["number"].toInt(), 0, 1);
        list.set(type, item(*kind, list[type]["number"].toInt() + number));
    }
    call.store().write(call.ucode, inventoryName, list);
    return inventory(call, list);
}

Json catchFish(Call& call) {
    auto& services = call.services;
    Json props = Json::List(), bottles = Json::List();
    // Draws 2 to 4 things, one piece each; the same kind may come up again.
    for (int count = services.draw(2, 4); count > 0; count--)
        props.add(item(kinds[services.draw(0, std::size(kinds) - 1)], 1));
    for (int count = services.draw(1, 2); count > 0; count--) bottles.add(strangersBottle(services));
    return call.answer().set("props", props).set("bottles", bottles);
}

}  // namespace

Decimal sellProps(Store& store, const std::string& ucode, int type) {
    // Things are removed by leaving them out of this new list, which then replaces the stored one.
    Json kept = Json::Object();
    Decimal worth = 0;
    for (auto& [kind, held] : readList(store, ucode).members()) {
        if (held["type"].toInt() != type) kept.set(kind, held);
        else worth = Tovani::unitPrice(Tovani::BasePropsType(type)) * held["number"].toInt();
    }
    store.write(ucode, inventoryName, kept);
    return worth;
}

// Reading and taking share one path and are told apart by the method, GET or POST.
std::span<const Endpoint> propsEndpoints() {
    static const Endpoint endpoints[] = {
        {platformApi, "TakeProps", "GET", {}, Token::required, read},
        {platformApi,
         "TakeProps",
         "POST",
         {{"mobile"}, {"ucode"}},
         Token::required,
         take,
         nullptr,
         {{"mobile"}, {"uid"}}},
        {platformApi, "CatchFishing", "", {{"ucode"}, {"mobile"}}, Token::required, catchFish},
    };
    return endpoints;
}

}  // namespace server
