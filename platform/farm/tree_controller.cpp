#include "platform/farm/tree_controller.h"

#include "engine/draw/painter.h"
#include "platform/farm/farm_tree_user.h"
#include "platform/farm/fruit_view.h"
#include "platform/farm/tree_scenery.h"
#include "platform/gameframework/catalogue/catalogue.h"
#include "platform/look/motion.h"

namespace Tovani {

namespace {

constexpr float shrinking = 0.86f;        // from one fruit to the next
constexpr float vanishing = 120;          // from the upper edge of the screen to where the tree ends in the distance
constexpr float lowerEdge = 200;
constexpr float current = 3;              // this far above the lower edge the current fruit is seen best
constexpr float fingerWay = 190;          // that moves the tree by one fruit
constexpr float nearest = -1.8f, farthest = 19;

int fruitsSeenOpen = 0;  // when the tree was last left

struct Haze : engine::Behaviour {
    explicit Haze(const TreeController& tree) : tree(tree) {}
    const TreeController& tree;
    void draw(engine::Painter& p) override { drawTreeHaze(p, object().rect(), tree.altitude()); }
};

}  // namespace

void TreeController::awake() {
    if (Instance && Instance != this) Instance->object().destroy();
    Instance = this;
    for (const Game::GameSpec& game : Game::farmOrder()) {
        FruitView& fruit = object().child(game.dappid).add<FruitView>(*this, game);
        fruit.object().setSiblingIndex(0);  // the nearer ones hang in front
        fruits.push_back(&fruit);
    }
    object().child("Haze").stretched().add<Haze>(*this);
}

void TreeController::start() {
    SetupTree();
    if (fruitsSeenOpen > 0 && fruitsSeenOpen < open) {
        // The player comes back with a new fruit: the way up to it is the reward.
        show(static_cast<float>(fruitsSeenOpen - 1), false);
        after(0.4f, [this] { SetLocation(); });
    } else {
        SetLocation(false);
    }
    fruitsSeenOpen = open;
}

void TreeController::SetupTree() {
    const FarmTreeUser* tree = FarmTreeUser::Data();
    const int before = std::exchange(open, tree ? tree->index : 0);
    for (int i = 0; i < static_cast<int>(fruits.size()); ++i)
        fruits[static_cast<std::size_t>(i)]->setState(i < open, i == open - 1);
    if (open > 0 && open <= static_cast<int>(fruits.size()))
        CurrentDappid = fruits[static_cast<std::size_t>(open - 1)]->game.dappid;
    if (before > 0 && open > before) {
        fruitsSeenOpen = open;
        SetLocation();
    }
}

void TreeController::SetLocation(bool glide) { show(static_cast<float>(std::max(open - 1, 0)), glide); }

float TreeController::viewed() const { return (range().y - offset().y) / fingerWay - current; }

void TreeController::show(float place, bool glide) {
    const engine::Vec2 view = object().size();
    content().sized(view + engine::Vec2{0, fingerWay * static_cast<float>(fruits.size() - 1)});
    scrollTo({0, range().y - place * fingerWay}, glide);
}

float TreeController::sizeAt(float place) const { return std::pow(shrinking, place - viewed()); }
float TreeController::heightAt(float place) const {
    const engine::Rect screen = object().rect();
    return screen.top() - vanishing - (screen.h - vanishing - lowerEdge) * sizeAt(place);
}

void TreeController::update() {
    ScrollView::update();
    for (std::size_t i = 0; i < fruits.size(); ++i) {
        const float place = static_cast<float>(i), above = place - viewed();
        engine::Object& fruit = fruits[i]->object();
        fruit.setActive(above > nearest && above < farthest);
        if (!fruit.activeSelf()) continue;
        const float size = sizeAt(place), side = i % 2 == 0 ? -1.0f : 1.0f;
        fruit.at(side * fruits[i]->reach() * size, heightAt(place));
        fruit.setScale(size);
    }
}

float TreeController::altitude() const {
    return engine::clamp01((viewed() + current) / static_cast<float>(fruits.size() - 1));
}

void TreeController::draw(engine::Painter& p) { drawTreeScenery(p, *this, object().rect(), viewed()); }

}  // namespace Tovani
