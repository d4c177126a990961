
/*
 * Shows the farm tree as a scroll view in perspective. SetupTree turns the player's record into
 * `open`, the number of open fruits; `show` turns a place into a scroll offset, and `viewed` turns
 * the offset back into a place. From that, sizeAt and heightAt give the scale and height that
 * update puts on the fruits. awake has to fill `fruits` before start uses them.
 */
#include "platform/farm/tree_controller.h"

#include "platform/catalogue/catalogue.h"
#include "platform/farm/tree_scenery.h"
#include "platform/gameframework/reward/earnings.h"

namespace Tovani {

namespace {

constexpr float shrinking = 0.86f;  // from one fruit to the next
constexpr float vanishing = 120;    // from the upper edge of the screen to where the tree ends in the distance
constexpr float lowerEdge = 200;
constexpr float current = 3;      // this far above the lower edge the current fruit is seen best
constexpr float lowest = -1.6f;   // the view of the root
constexpr float fingerWay = 190;  // that moves the tree by one fruit
constexpr float nearest = -1.8f, farthest = 19;

int fruitsSeenOpen = 0;  // when the tree was last left

}  // namespace

void TreeController::awake() {
    if (Instance && Instance != this) Instance->object().destroy();
    Instance = this;
    // Goes through Instance, not `this`, because the static callback can outlast this controller.
    FarmTreeUser::onChanged = [] {
        if (Instance) Instance->SetupTree();
    };
    for (const Game::GameSpec& game : Game::farmOrder()) {
        fruits.push_back(&object().child(game.dappid).add<FruitView>(game));
    }
}

void TreeController::start() {
    SetupTree();
    // Left with 3 open and back with 4, the view starts on place 2 and after 0.4 s glides to place
    // 3.
    if (fruitsSeenOpen > 0 && fruitsSeenOpen < open) {
        // The player comes back with a new fruit: the way up to it is the reward.
        show(static_cast<float>(fruitsSeenOpen - 1), false);
        after(0.4f, [this] { SetLocation(); });
        fruits[static_cast<std::size_t>(open - 1)]->ripen(0.9f);
    } else {
        SetLocation(false);
    }
    fruitsSeenOpen = open;
    Game::earnings::tellKept();
}

void TreeController::SetupTree() {
    // Places count from 0, so a current place of 3 means 4 open; without a record it is 0.
    const int before = std::exchange(open, FarmTreeUser::Data() ? FarmTreeUser::CurrentPlace() + 1 : 0);
    // From the top down, so that the lower, nearer fruits end up in front of the farther ones.
    for (int i = static_cast<int>(fruits.size()) - 1; i >= 0; --i) {
        fruits[static_cast<std::size_t>(i)]->setState(i < open, i == open - 1 && !FarmTreeUser::IsComplete());
        fruits[static_cast<std::size_t>(i)]->object().toFront();
    }
    if (open > 0) {
        FruitView& current = *fruits[static_cast<std::size_t>(open - 1)];
        CurrentDappid = current.game.dappid;
        CurrentFruitView = FarmTreeUser::IsComplete() ? nullptr : &current;
        if (before > 0 && open > before) current.ripen(0.5f);
        current.object().toFront();
    }
    // On the first call `before` is 0, so a count kept from the last visit is left alone for start
    // to compare.
    if (fruitsSeenOpen == 0 || (before > 0 && open > before)) {
        fruitsSeenOpen = open;
        SetLocation(before > 0);
    }
}

void TreeController::SetLocation(bool glide) { show(static_cast<float>(std::max(open - 1, 0)), glide); }

float TreeController::viewed() const { return (range().y - offset().y) / fingerWay + lowest; }

// Puts `place` three above the lower edge. With ten fruits the way is 7.6 * 190 = 1444; place 5
// gives an offset of 1444 - 684 = 760, which `viewed` reads back as 2. The content is sized first
// because range() depends on it.
void TreeController::show(float place, bool glide) {
    const engine::Vec2 view = object().size();
    const float highest = static_cast<float>(fruits.size() - 1) - current;
    content().sized(view + engine::Vec2{0, fingerWay * (highest - lowest)});
    scrollTo({0, range().y - (place - current - lowest) * fingerWay}, glide);
}

// 1 at the viewed place, about 0.64 three places above it, and more than 1 below it.
float TreeController::sizeAt(float place) const { return std::pow(shrinking, place - viewed()); }
// A size of 1 lies 200 above the lower edge; as the size nears 0, the height nears 120 below the
// upper edge.
float TreeController::heightAt(float place) const {
    const engine::Rect screen = object().rect();
    return screen.top() - vanishing - (screen.h - vanishing - lowerEdge) * sizeAt(place);
}

void TreeController::update() {
    ScrollView::update();
    for (std::size_t i = 0; i < fruits.size(); ++i) {
        const float place = static_cast<float>(i), above = place - viewed();
        engine::Object& fruit = fruits[i]->object();
        // At 19 places up a fruit is down to about 0.06 of its size; inactive ones are skipped
        // here and in draw.
        fruit.setActive(above > nearest && above < farthest);
        if (!fruit.activeSelf()) continue;
        const float size = sizeAt(place), side = i % 2 == 0 ? -1.0f : 1.0f;
        fruit.at(side * fruits[i]->reach() * size, heightAt(place));
        fruit.setScale(size);
    }
}

float TreeController::altitude() const {
    // The divisor is the highest view that `show` makes room for; views below the root count as 0.
    return engine::clamp01(viewed() / (static_cast<float>(fruits.size() - 1) - current));
}

void TreeController::draw(engine::Painter& p) {
    drawTreeScenery(p, *this, object().rect(), viewed());
    // Farthest first, so nearer leaves cover them. The test comes before the decrement, as an
    // unsigned index can't go below 0.
    for (std::size_t i = fruits.size(); i-- > 0;) {
        const engine::Object& fruit = fruits[i]->object();
        if (!fruit.activeSelf()) continue;
        p.push(fruit.position().xy(), 0, fruit.scale().xy());
        fruits[i]->drawLeaves(p);
        p.pop();
    }
}

}  // namespace Tovani
