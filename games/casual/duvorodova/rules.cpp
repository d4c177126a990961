/*
 * Holds the rules of play: parking, buying, merging, selling, flying, levels and pay for time
 * away. MainController keeps the live board in parkingManager and the numbers in ledger; store
 * copies the board into the ledger and hands it on, and SaveGame uploads as well. Actions check
 * first, then change, then store, and report through events. advance drives whatever takes time:
 * the guide, boxes, flights and the delayed look at offline earnings.
 */
#include "games/casual/duvorodova/rules.h"

namespace Tovani::Game::Casual::DuvorOdova {

namespace {

/// True in the call in which it runs out.
bool runsOut(std::optional<float>& timer, float seconds) {
    // An empty timer never runs out. Resetting it makes the end count once: 0.1 s left and a step
    // of 0.25 gives true, and the next call false.
    if (!timer || (*timer -= seconds) > 0) return false;
    timer.reset();
    return true;
}

}  // namespace

Vec2 ParkingManager::positionOf(int place) const {
    // A last row that isn't full is centred by its own length. With 4 columns, 2 rows and 6
    // places, place 5 is second in a row of 2, so it lies at 0.6, -0.6.
    const int row = place / columns(), inRow = std::min(columns(), count() - row * columns());
    return Vec2(static_cast<float>(2 * (place % columns()) - inRow + 1), static_cast<float>(rows() - 1 - 2 * row)) *
           0.6f;
}

std::optional<int> ParkingManager::GetEmptyPlace() const {
    for (int i = 0; i < count(); ++i)
        if (places[i].IsEmpty()) return i;
    return {};
}

// Places in a row are 1.2 apart, as are the rows, so circles of 0.5 can't overlap and at most one
// place matches. A point between them gives none.
std::optional<int> ParkingManager::GetNearestPlace(Vec2 point) const {
    for (int i = 0; i < count(); ++i)
        if (distance(positionOf(i), point) < 0.5f) return i;
    return {};
}

void ParkingManager::OpenGiftBoxes() {
    // A timer that already runs is left alone, so calling this again doesn't put off an opening.
    for (auto& place : places)
        if (place.box && !place.box->timer) place.box->timer = GiftBox::autoOpenAfter;
}

void GuideManager::passed(const StoredValue<int>& step, float pause) {
    if (done) return;
    step.setValue(1);
    // Read after the step is stored, so passing the returning step ends the guide in this very
    // call. The other steps leave it open and the next mark follows after the pause.
    done = returnedPlane.getValue();
    HideGuides();
    UpdateAfter(pause);
}

void GuideManager::advance(float seconds, int buyed_plane) {
    if (done || !runsOut(wait, seconds)) return;
    // The first step not yet taken wins. Since the steps are stored on the phone, a restart
    // resumes the guide where it stopped.
    shown = buyed_plane < 2           ? GuideMark::buyGuide
            : !mergedPlane.getValue() ? GuideMark::mergeGuide
            : !runnedPlane.getValue() ? GuideMark::startGuide
                                      : GuideMark::returnGuide;
}

MainController::MainController(const GameUser& user, std::function<void(const Ledger&)> keep,
                               std::function<void()> upload)
    : ledger(user), keep(std::move(keep)), upload(std::move(upload)) {
    // Level 1 brings no bonus, so at level 5 at most four can be due, those of levels 2 to 5.
    due = std::clamp(bonusesDue.getValue(), 0, ledger.player_level - 1);
    // Must come before any use of at(), which needs the places to exist.
    parkingManager.places.resize(ledger.num_places);
    const auto fits = [this](int level, int place) {
        // The range is tested before at(place) is reached, so a bad number can't index outside the
        // places. A second plane for a taken place is dropped as well.
        const bool good =
            level >= 1 && level <= topLevel && place >= 0 && place < ledger.num_places && at(place).IsEmpty();
        if (!good) engine::logInfo("a saved plane of level ", level, " has no place ", place);
        return good;
    };
    float delay = 0;
    for (auto [level, flying, place] : ledger.saveObj.listPlanes) {
        if (!fits(level, place)) continue;
        Plane& plane = at(place).plane.emplace(level);
        // With the runway full, a plane saved as flying stays parked rather than being lost.
        if (!flying || IsFull()) continue;
        FlyARound(plane);
        // Take-offs are spread out: the first plane waits 0 s, the second 0.5 s, the third 1 s.
        plane.flyPlane->wait = std::exchange(delay, delay + 0.5f);
    }
    // The offline check follows half a second after the last of these take-offs, or in the first
    // step if there are none.
    untilOfflineCheck = delay;
    // Boxes come after the planes, so a box saved on a plane's place is dropped. Saved boxes carry
    // no timer; the call below starts them.
    for (auto [level, place] : ledger.saveObj.listBoxes)
        if (fits(level, place)) at(place).box = GiftBox{level - 1};
    parkingManager.OpenGiftBoxes();
}

void MainController::store() {
    SaveObject& save = ledger.saveObj;
    save.listPlanes.clear();
    save.listBoxes.clear();
    for (int i = 0; i < parkingManager.count(); ++i) {
        // The flag is earning() and not flying(), the same test that numRun counts by.
        if (auto& plane = at(i).plane) save.listPlanes.push_back({plane->level, plane->earning(), i});
        if (auto& box = at(i).box) save.listBoxes.push_back({box->planeIndex + 1, i});
    }
    // While away, the time of leaving must stay, or a save in between would shorten the absence
    // that is paid for.
    if (!away) leftAt.set();  // the app may be ended without a word
    keep(ledger);
}

void MainController::SaveGame() {
    store();
    upload();
}

bool MainController::refuse(std::string why) {
    events.push_back({.kind = Event::refused, .why = std::move(why)});
    return false;
}

void MainController::advance(float seconds) {
    if (runsOut(untilOfflineCheck, seconds)) CheckAndShowOfflineEarning();
    guideManager.advance(seconds, ledger.buyed_plane);
    for (int i = 0; i < parkingManager.count(); ++i) {
        // A place with a box is only unpacked in this step; its plane begins to matter from the
        // next.
        if (at(i).box) unpack(i, seconds);
        else if (at(i).plane && at(i).plane->flying()) fly(i, seconds);
    }
}

// --- the board ---

MainController::Price MainController::priceOf(int index) const {
    if (index < Const::RUBY_PLANE_INDEX) return {coin, ledger.GetPrice(index)};
    return {ruby, static_cast<float>(Ledger::GetPriceRuby(index))};
}

// Searches down from the dearest plane sold for coins. Index 0 is the answer of last resort, given
// without testing that it can be paid or that a place is free.
int MainController::bestForCoins() const {
    int index = parkingManager.GetEmptyPlace() ? Const::RUBY_PLANE_INDEX - 1 : 0;
    while (index > 0 && !(onSale(index) && affords(priceOf(index)))) --index;
    return index;
}

bool MainController::CheckAndSpawnNewPlane(int index, bool intoBox) {
    // Held as a copy, because the stored price is raised further down from the amount just paid.
    // Both refusals come before the debit, so a failed purchase costs nothing.
    const Price price = priceOf(index);
    if (!affords(price)) return refuse(engine::concat("没有足够的 ", price.currency == coin ? "金币" : "宝石", "!"));
    const auto place = parkingManager.GetEmptyPlace();
    if (!place) return refuse("没有足够的停机位！");
    ledger.DebitBalance(price.currency, price.amount);
    if (intoBox) at(*place).box = GiftBox{index};
    else at(*place).plane = Plane{index + 1};
    // Coin prices grow by a percentage and are cut to whole coins; ruby prices grow by a fixed 2,
    // from 4 to 6 for instance.
    if (price.currency == coin) ledger.SetPrice(index, std::trunc(price.amount * (priceIncreasePercent / 100 + 1)));
    else Ledger::SetPriceRuby(index, static_cast<int>(price.amount) + 2);
    store();
    events.push_back({Event::bought, *place});
    return true;
}

void MainController::OnBuyClick() {
    if (!guideManager.IsGuideDone()) {
        if (++ledger.buyed_plane == 2) guideManager.HideGuides();
        guideManager.UpdateAfter(1);
    }
    // A refused purchase has stored nothing, yet buyed_plane may have risen above, so it is stored
    // here.
    if (!CheckAndSpawnNewPlane(ledger.curr_plane_index, false)) store();
}

void MainController::OpenBox(int place) {
    // Setting opened and testing its old value in one go keeps a second tap from starting the
    // opening time again.
    if (auto& box = at(place).box; box && !std::exchange(box->opened, true)) box->timer = GiftBox::openTime;
}

// The timer runs twice. Its first end, with the box unopened, opens it and starts openTime; the
// second puts the plane in its place.
void MainController::unpack(int place, float seconds) {
    auto& box = at(place).box;
    if (!runsOut(box->timer, seconds)) return;
    if (!box->opened) return OpenBox(place);
    // The new place is built in full before it is assigned, so planeIndex is read while the box
    // still exists.
    at(place) = {.plane = Plane{box->planeIndex + 1}, .box = {}};
    store();
    events.push_back({Event::unboxed, place});
}

bool MainController::merges(int from, int to) const {
    const ParkingPlace &a = parkingManager.places[from], &b = parkingManager.places[to];
    // idle() is asked before the levels are read. Planes of the top level don't merge, as there is
    // no design above them.
    return from != to && a.idle() && b.idle() && a.plane->level == b.plane->level && a.plane->level < topLevel;
}

MainController::Drop MainController::MoveToPlace(int from, int to) {
    const bool empty = at(to).IsEmpty();
    if (!at(from).idle() || !(empty || at(to).idle())) return Drop::refused;
    // Tested before the swap, since two idle planes of one level would otherwise just change
    // places.
    if (merges(from, to)) return merge(from, to), Drop::merged;
    // Swapping with an empty place is a plain move, so one line serves both.
    std::swap(at(from), at(to));
    store();
    return empty ? Drop::moved : Drop::swapped;
}

void MainController::merge(int from, int to) {
    guideManager.passed(mergedPlane, 1);
    at(from).plane.reset();
    // Keeps the level from before the merge, while the plane itself is already one higher.
    const int level = at(to).plane->level++;
    const bool isNew = level + 1 > ledger.unlocked_plane;
    ledger.unlocked_plane = std::max(ledger.unlocked_plane, level + 1);
    events.push_back({isNew ? Event::mergedNew : Event::merged, to});
    // Points grow by half with each level, cut to whole ones: 1 for two planes of level 1, 3 at
    // level 3, 7 at level 5. That is at least 1, so this call saves the merge and no store is
    // needed here.
    UpdateProgress(static_cast<int>(std::pow(1.5, level)));
    if (!isNew) return;
    // Each is an upload, and the servers are used to two: for the raised level, and for the dialog that shows the
    // plane.
    SaveGame();
    SaveGame();
}

float MainController::salePrice(int place) const {
    // Half the present price, which rises with each purchase. Exact halves go to the even number
    // by default: 53 gives 26.
    return std::nearbyint(ledger.GetPrice(parkingManager.places[place].plane->level - 1) * 0.5f);
}

bool MainController::DismantlePlane(int place) {
    // Taken before the plane is removed, because salePrice reads its level.
    const float gain = salePrice(place);
    // Without a plane and the coins for one, nothing could ever be earned again.
    const bool last =
        std::ranges::count_if(parkingManager.places, &ParkingPlace::IsEmpty) == parkingManager.count() - 1;
    // With 10 coins, a gain of 25 and a cheapest price of 50, the last plane can't be sold.
    if (last && ledger.GetBalance(coin) + gain < ledger.GetPrice(0)) return refuse("留下最后一架飞机赚金币吧");
    ledger.CreditBalance(coin, gain);
    at(place).plane.reset();
    store();
    events.push_back({Event::sold, place, gain});
    return true;
}

// --- the runway ---

int MainController::numRun() const {
    return static_cast<int>(
        std::ranges::count_if(parkingManager.places, [](auto& p) { return p.plane && p.plane->earning(); }));
}

// The bare income of the planes. The airline's factor and the doubled speed are added by
// shownIncome, while offline earnings use this sum as it is.
double MainController::EarningPerSec() const {
    double sum = 0;
    for (auto& place : parkingManager.places)
        if (place.plane && place.plane->earning()) sum += place.plane->GetEarningPerSecond();
    return sum;
}

double MainController::shownIncome() const {
    return std::nearbyint((IsSpeedX2() ? 2 : 1) * airlineFactor() * EarningPerSec());
}

void MainController::FlyARound(Plane& plane) const {
    // The speed is fixed for the lap, so a doubling that is bought or ends on the way takes effect
    // with the next one.
    plane.flyPlane = FlyPlane{.lapSpeed = plane.model().speed * (IsSpeedX2() ? 2.0f : 1.0f)};
}

bool MainController::StartFly(int place) {
    // Refused without an event, unlike a purchase.
    if (IsFull() || !at(place).idle()) return false;
    guideManager.passed(runnedPlane, 3);
    FlyARound(*at(place).plane);
    store();
    events.push_back({Event::tookOff, place});
    return true;
}

void MainController::Return(int place) {
    if (!at(place).plane || !at(place).plane->earning()) return;
    at(place).plane->flyPlane->returning = true;
    // Stored at the recall, since the landing in fly() stores nothing.
    store();
    events.push_back({Event::recalled, place});
}

void MainController::fly(int place, float seconds) {
    Plane& plane = *at(place).plane;
    FlyPlane& copy = *plane.flyPlane;
    if (copy.returning) {
        if ((copy.returned += seconds) < FlyPlane::returnTime) return;
        plane.flyPlane.reset();
        // The guide's last step counts on landing, not on the recall.
        guideManager.passed(returnedPlane, 0);
        return events.push_back({Event::landed, place});
    }
    // Once used up, wait stays below zero and no longer holds the plane back.
    if ((copy.wait -= seconds) > 0) return;
    copy.flown += copy.lapSpeed * seconds;
    // getStart is cleared by the first payment, so a lap pays once however many steps follow
    // beyond the goal. This must come before the end of the lap, or a long step that passes both
    // would lose the coins.
    if (copy.flown >= goalAt && std::exchange(copy.getStart, false)) {
        const double coins = std::trunc(airlineFactor() * plane.model().earnings);
        ledger.CreditBalance(coin, static_cast<float>(coins));
        store();
        events.push_back({Event::paid, place, coins});
    }
    // The overshoot carries into the next lap: at a length of 10, flown 10.3 starts again at 0.3,
    // so slow frames cost no distance. FlyARound also renews the speed and the right to be paid.
    if (const float beyond = copy.flown - lapLength; beyond >= 0) {
        FlyARound(plane);
        plane.flyPlane->flown = beyond;
    }
}

bool MainController::BuySpeedX2() {
    if (!ledger.DebitBalance(ruby, COST)) return refuse("没有足够宝石");
    // Time still left is added, so buying early loses nothing.
    speedX2Until.set(speedX2End = getCurrentTime() + speedX2Left() + BUY_TIME);
    store();
    return true;
}

bool MainController::BuyAirline(int level) {
    if (level != ledger.unlocked_airline + 1) return false;
    // Levels are bought one at a time and the first is given, so the prices start with level 2 at
    // index 0.
    if (!ledger.DebitBalance(speed, static_cast<float>(Const::AIRLINE_LEVEL_PRICES[level - 2])))
        return refuse("没有足够加速币");
    ledger.unlocked_airline = level;
    store();
    return true;
}

bool MainController::exchange(int amount) {
    // The amount is what the player receives in speed coins; the price in coins is that times the
    // rate.
    if (!ledger.DebitBalance(coin, static_cast<float>(amount) * CONVERSION_RATE)) return refuse("没有足够金币");
    ledger.CreditBalance(speed, static_cast<float>(amount));
    store();
    return true;
}

// --- levels ---

void MainController::UpdateProgress(int points) {
    ledger.e_point += points;
    if (ledger.e_point >= ledger.pass_level_point) {
        // Points beyond the limit count towards the next level: 8 of 10 and a gain of 3 leave 1 of
        // 20.
        ledger.e_point -= ledger.pass_level_point;
        // Limited before doubling, so the result stops at 1 << 30, the ledger's own limit, and
        // can't overflow.
        ledger.pass_level_point = 2 * std::min(ledger.pass_level_point, 1 << 29);
        ++ledger.player_level;
        bonusesDue.setValue(++due);
        SaveGame();
    }
    if (points > 0) SaveGame();
}

std::optional<int> MainController::bonusLevel() const {
    // The oldest bonus comes first: at level 7 with three due, they are claimed for 5, 6 and 7.
    return due > 0 ? std::optional(ledger.player_level - due + 1) : std::nullopt;
}

void MainController::claimBonus() {
    if (due == 0) return;
    // Read before due is lowered, as the level is worked out from it.
    const auto bonus = LevelUpBonus::of(*bonusLevel());
    bonusesDue.setValue(--due);
    if (bonus.givesPlace()) {
        ++ledger.num_slot;
        // Places and runway slots grow together, and the planes already parked keep their numbers.
        parkingManager.places.resize(++ledger.num_places);
    }
    if (bonus.type != BonusType::Park_Airline)
        ledger.CreditBalance(bonus.givesRuby() ? ruby : coin, static_cast<float>(bonus.value));
    SaveGame();
}

// --- time away ---

void MainController::leave() {
    // Saved before away is set, so that this last store still notes the time of leaving.
    SaveGame();
    away = true;
}

void MainController::CheckAndShowOfflineEarning() {
    const double gone = leftAt.delta();
    // Under a minute, or with no plane earning, there is no offer, and away turns false so that
    // later saves note the time again.
    away = gone >= 60 && EarningPerSec() > 0;
    // The rate is a percentage: at 50, planes earning 10 a second for 120 s offer 600 coins.
    if (away) offer = static_cast<float>(offlineEarningRate * EarningPerSec() * gone / 100);
}

void MainController::settleOfflineEarning(bool claimed) {
    // The offer is emptied below, so a second call can't credit it again.
    if (!offer) return;
    if (claimed) ledger.CreditBalance(coin, *offer);
    offer.reset();
    // Cleared before saving, so that the save notes a new time and the same absence isn't offered
    // twice.
    away = false;
    SaveGame();
}

}  // namespace Tovani::Game::Casual::DuvorOdova
