/*
 * Turns a user's record into a typed Ledger and back, and decides whose board stays when a server
 * answers. Reading and writing go through the same table of fields, so both directions stay in
 * step. The board is written twice, as saveObj, which the constructor reads, and as escaped text
 * in list_planes, which mergeAnswer compares and parses. Both must change together.
 */
#include "games/casual/duvorodova/ledger.h"

#include "engine/data/encoding.h"
#include "games/casual/duvorodova/tables.h"
#include "platform/account/cached_record.h"

namespace Tovani::Game::Casual::DuvorOdova {

using namespace engine;

namespace {

// Indexed by Currency, so the order must follow that enum. The names are also keys of the record,
// alone and after "total_".
constexpr const char* currencyNames[]{"coin", "speed", "ruby"};
// Far enough below the largest int that points can still be added to such a value without
// overflow.
constexpr int noLimit = 1 << 30;

// A new whole-number field needs just a row here to be read, limited and written. Values outside
// the limits are pulled in: 20 places become 12, and 0 become 4.
const struct {
    Name name;
    int Ledger::* member;
    int least, most;
} wholeFields[]{
    {"num_places", &Ledger::num_places, 4, 12},
    {"curr_plane_index", &Ledger::curr_plane_index, 0, topLevel - 1},
    {"unlocked_plane", &Ledger::unlocked_plane, 1, topLevel},
    {"num_slot", &Ledger::num_slot, 2, 10},
    {"buyed_plane", &Ledger::buyed_plane, 0, noLimit},
    {"player_level", &Ledger::player_level, 1, 1000},
    {"pass_level_point", &Ledger::pass_level_point, 10, noLimit},
    {"e_point", &Ledger::e_point, 0, noLimit},
    {"unlocked_airline", &Ledger::unlocked_airline, 1, 6},
};

std::string rubyPriceKey(int index) { return concat("plane_price_ruby_", index); }

// The app was killed, or played without a network, after the server last heard of it.
bool isAhead(const GameUser& phone, const GameUser& server) {
    const auto board = [](const GameUser& user) { return percentUnescaped(user["list_planes"].text()); };
    // Pairs compare the level first, so level 3 with 0 points beats level 2 with 90.
    const auto experience = [](const Ledger& ledger) { return std::pair(ledger.player_level, ledger.e_point); };
    const Ledger here(phone), there(server);
    // Equal experience and earnings still count as ahead, because moving or buying planes changes
    // the board but neither of these.
    return !board(phone).empty() && board(phone) != board(server) && experience(here) >= experience(there) &&
           here.GetTotalEarning(coin) >= there.GetTotalEarning(coin);
}

}  // namespace

SaveObject SaveObject::read(const Json& json) {
    SaveObject save;
    // A missing parkingIndex becomes -1, which is no place, so the controller drops that plane or
    // box when it loads.
    for (const Json& p : json["listPlanes"].items())
        save.listPlanes.push_back({p["level"].toInt(), p["flying"].toBool(), p["parkingIndex"].toInt(-1)});
    for (const Json& b : json["listBoxes"].items())
        save.listBoxes.push_back({b["planeLevel"].toInt(), b["parkingIndex"].toInt(-1)});
    // Prices of zero or less are left out, and GetPrice falls back to its formula for them.
    for (const auto& [index, price] : json["listPrices"].members())
        if (price.toFloat() > 0) save.listPrices[Json(index).toInt(-1)] = price.toFloat();
    return save;
}

Json SaveObject::json() const {
    Json planes = Json::List(), boxes = Json::List(), prices = Json::Object();
    for (auto& p : listPlanes)
        planes.add(Json().set("level", p.level).set("flying", p.flying).set("parkingIndex", p.parkingIndex));
    for (auto& b : listBoxes) boxes.add(Json().set("planeLevel", b.planeLevel).set("parkingIndex", b.parkingIndex));
    for (auto [index, price] : listPrices) prices.set(concat(index), price);
    return Json().set("listPlanes", planes).set("listBoxes", boxes).set("listPrices", prices);
}

Ledger::Ledger(const GameUser& user) : saveObj(SaveObject::read(user["saveObj"])) {
    for (auto& field : wholeFields) this->*field.member = std::clamp(user.number(field.name), field.least, field.most);
    for (Currency c : {coin, speed, ruby}) {
        // A negative balance starts again at 0, while totals are taken as they stand.
        balances[c] = std::max(0.0f, user[currencyNames[c]].toFloat());
        totals[c] = user[concat("total_", currencyNames[c])].toFloat();
    }
}

void Ledger::writeTo(GameUser& user) const {
    for (auto& field : wholeFields) user.set(field.name, this->*field.member);
    for (Currency c : {coin, speed, ruby}) {
        user.set(currencyNames[c], balances[c]);
        user.set(concat("total_", currencyNames[c]), totals[c]);
    }
    const Json board = saveObj.json();
    user.set("saveObj", board);
    user.set("list_planes", percentEscaped(board.toText()));
}

void Ledger::mergeAnswer(GameUser& merged, const GameUser& answer, const GameUser& current) {
    // The phone's whole ledger wins here, balances and levels included, not just its board.
    if (isAhead(current, answer)) return Ledger(current).writeTo(merged);
    const std::string text = percentUnescaped(merged["list_planes"].text());
    if (text.empty()) return;
    const auto board = Json::parse(text);
    // Both forms of the board are taken from the phone, so that they go on describing the same
    // one.
    if (!board || !board->isObject()) {
        logInfo("the server's board is unreadable; the phone's stays");
        merged.set("saveObj", current["saveObj"]);
        return merged.set("list_planes", current["list_planes"]);
    }
    // Kept unescaped here but escaped by writeTo. Comparisons unescape both sides first, so the
    // two forms match.
    merged.set("list_planes", text);
    merged.set("saveObj", *board);
    // Who only left this phone in the middle of the guide gets the rest of it.
    if (text != percentUnescaped(current["list_planes"].text())) returnedPlane.setValue(1);
}

// A balance equal to the value is enough, and a refusal takes nothing. Totals are left alone, as
// they count what was earned.
bool Ledger::DebitBalance(Currency c, float value) {
    if (balances[c] < value) return false;
    balances[c] -= value;
    return true;
}

float Ledger::GetPrice(int index) const {
    const auto known = saveObj.listPrices.find(index);
    // Without a stored price each index costs six times the one before: 50, 300, 1800.
    return known != saveObj.listPrices.end() ? known->second : BASE_PRICE * std::pow(6.0f, static_cast<float>(index));
}

void Ledger::SetPrice(int index, float price) {
    // GetPrice reads the copy in saveObj, so the price must be set there too and not just in the
    // settings.
    CSettingsStore::set(concat("plane_price_", index), price);
    saveObj.listPrices[index] = price;
}

// The default doubles with the index: 1 ruby at 6, 2 at 7, 4 at 8. The index must be at least 6,
// or the shift count would be negative.
int Ledger::GetPriceRuby(int index) { return CSettingsStore::getInt(rubyPriceKey(index), 1 << (index - 6)); }
void Ledger::SetPriceRuby(int index, int price) { CSettingsStore::setInt(rubyPriceKey(index), price); }

}  // namespace Tovani::Game::Casual::DuvorOdova
