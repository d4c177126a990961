/*
 * Keeps the state of a plane-merging workshop and offers the calls that change it.
 * `MainController` owns the ledger with the balances, the board of parking places and the guide.
 * Its user calls the board, runway and level methods, drives time through `advance`, and collects
 * what happened with `takeEvents`. Saving and uploading go through the two callbacks handed to the
 * constructor. Planes are addressed by place number on the board but by a zero-based index in the
 * shop, and index 0 means level 1.
 */
#pragma once
#include <optional>

#include "engine/core/math.h"
#include "games/casual/duvorodova/ledger.h"
#include "games/casual/duvorodova/tables.h"
#include "platform/kit/action_time.h"

namespace Tovani::Game::Casual::DuvorOdova {

using engine::Vec2;

/// A plane's copy on the runway.
struct FlyPlane {
    static constexpr float returnTime = 0.3f;
    float wait = 0;  ///< seconds until it rolls
    float flown = 0, lapSpeed = 0;
    // Starts as true, so a plane that has just been put on the runway has an unpaid lap ahead of
    // it.
    bool getStart = true;  ///< this lap isn't paid yet
    bool returning = false;
    float returned = 0;  ///< seconds on its way back
};

// Levels count from 1, and `model` looks up `level - 1` without a check. A level must therefore be
// within 1 to `topLevel` before it gets into a `Plane`.
struct Plane {
    int level;
    std::optional<FlyPlane> flyPlane = {};

    const PlaneTemplate& model() const { return planeTemplates[level - 1]; }
    bool flying() const { return flyPlane.has_value(); }
    // A plane on its way back still has its `flyPlane`, so `flying` is true for it while this is
    // false. Choose between the two with care in the moments after a recall.
    bool earning() const { return flyPlane && !flyPlane->returning; }
    // Lap pay divided by lap time, rounded to a whole number. Level 1 gives 4 * 60 / 28 = 8.57, so
    // 9; level 4 gives 4.75 * 7500 / 28 = 1272.3, so 1272.
    double GetEarningPerSecond() const { return std::nearbyint(double{model().speed} * model().earnings / lapLength); }
};

struct GiftBox {
    static constexpr float autoOpenAfter = 3, openTime = 0.5f;
    int planeIndex;
    bool opened = false;
    std::optional<float> timer = {};  ///< until it opens; once opened, until its plane is out
};

struct ParkingPlace {
    std::optional<Plane> plane;
    std::optional<GiftBox> box;
    // A plane in the air still occupies its place, because `plane` stays set while it flies. A
    // closed box blocks the place as well.
    bool IsEmpty() const { return !plane && !box; }
    bool idle() const { return plane && !plane->flying(); }
};

struct ParkingManager {
    std::vector<ParkingPlace> places;

    int count() const { return static_cast<int>(places.size()); }
    int columns() const { return count() >= 9 ? 3 : 2; }
    // Rounds up, so that a partly filled row counts: 5 places in 2 columns give (5 + 1) / 2 = 3
    // rows, and 9 places in 3 columns give 11 / 3 = 3.
    int rows() const { return (count() + columns() - 1) / columns(); }
    Vec2 positionOf(int place) const;
    std::optional<int> GetEmptyPlace() const;
    std::optional<int> GetNearestPlace(Vec2 point) const;
    void OpenGiftBoxes();
};

enum class GuideMark { none, buyGuide, mergeGuide, startGuide, returnGuide };

class GuideManager {
public:
    bool IsGuideDone() const { return done; }
    GuideMark mark() const { return shown; }
    void UpdateAfter(float delay) { wait = delay; }
    void HideGuides() { shown = GuideMark::none; }
    void passed(const StoredValue<int>& step, float pause);
    void advance(float seconds, int buyed_plane);

private:
    // Read once, when the guide is constructed. A later change of the stored value doesn't reach
    // this copy by itself.
    bool done = returnedPlane.getValue();
    std::optional<float> wait = 0.5f;
    GuideMark shown = GuideMark::none;
};

struct Event {
    enum Kind { bought, unboxed, merged, mergedNew, tookOff, paid, recalled, landed, sold, refused } kind;
    int place = 0;
    double coins = 0;
    std::string why = {};  ///< of a refusal
};

/// The workshop. Every change is whole and stored when its call returns: motions only follow.
class MainController {
public:
    static constexpr float priceIncreasePercent = 20, offlineEarningRate = 5;
    static constexpr int COST = 3, BUY_TIME = 120, CONVERSION_RATE = 10000;

    MainController(const GameUser& user, std::function<void(const Ledger&)> keep, std::function<void()> upload);

    Ledger ledger;
    ParkingManager parkingManager;
    GuideManager guideManager;

    void advance(float seconds);
    // Hands over the queue and leaves an empty one, so each event is delivered once. With two
    // callers, each would miss what the other took.
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }
    void SaveGame();

    // --- the board ---
    struct Price {
        Currency currency;
        float amount;
    };
    Price priceOf(int index) const;
    bool affords(Price price) const { return ledger.GetBalance(price.currency) >= price.amount; }
    // Sale lags one level behind the highest one unlocked. With `unlocked_plane` at 5, indexes 0
    // to 3 are on sale, which are levels 1 to 4. The first plane is sold from the start, whatever
    // is unlocked.
    bool onSale(int index) const { return index == 0 || index < ledger.unlocked_plane - 1; }
    int bestForCoins() const;  ///< the highest index that is on sale and paid for; 0 also when no place is free
    bool CheckAndSpawnNewPlane(int index, bool intoBox);
    void OnBuyClick();
    void OpenBox(int place);
    bool merges(int from, int to) const;
    enum class Drop { moved, swapped, merged, refused };
    Drop MoveToPlace(int from, int to);
    float salePrice(int place) const;
    bool DismantlePlane(int place);

    // --- the runway ---
    int numRun() const;
    bool IsFull() const { return numRun() >= ledger.num_slot; }
    double EarningPerSec() const;  ///< without airline and booster
    double shownIncome() const;
    bool StartFly(int place);
    void Return(int place);
    // The booster is kept as the moment it ends, not as a countdown, so it runs on while nothing
    // calls `advance`. The clamp gives 0 once that moment has passed.
    double speedX2Left() const { return std::max(0.0, speedX2End - getCurrentTime()); }
    bool IsSpeedX2() const { return speedX2Left() > 0; }
    bool BuySpeedX2();
    bool BuyAirline(int level);
    bool exchange(int amount);

    // --- levels ---
    void UpdateProgress(int points);
    std::optional<int> bonusLevel() const;  ///< the first whose reward waits
    void claimBonus();

    // --- time away: it counts from `leave` until an offer is settled, or none is due ---
    void leave();
    void CheckAndShowOfflineEarning();
    std::optional<float> offlineEarning() const { return offer; }
    void settleOfflineEarning(bool claimed);

private:
    std::function<void(const Ledger&)> keep;
    std::function<void()> upload;
    std::vector<Event> events;
    double speedX2End = speedX2Until.get();
    int due = 0;
    bool away = true;
    std::optional<float> offer, untilOfflineCheck;

    // Does no range check: `place` must be from 0 to `count() - 1`. The reference is valid until
    // `places` grows, so don't hold it across a change that adds a place.
    ParkingPlace& at(int place) { return parkingManager.places[place]; }
    // Airline levels count from 1, and level 1 has the factor 1.0. Level 3 reads entry 2, which is
    // 1.2.
    double airlineFactor() const { return Const::AIRLINE_INCREASE_PERCENT[ledger.unlocked_airline - 1]; }
    void store();
    bool refuse(std::string why);
    void merge(int from, int to);
    void FlyARound(Plane& plane) const;
    void fly(int place, float seconds);
    void unpack(int place, float seconds);
};

}  // namespace Tovani::Game::Casual::DuvorOdova
