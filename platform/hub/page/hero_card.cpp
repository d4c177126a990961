/*
 * Once a second the card settles on one of three states: a challenge to be won, a signed-in player
 * whose tree isn't known yet, or a fruit to play. update() writes the texts, the game and the
 * button's caption into fields, and the drawing and the button's tap work from those. A null game
 * stands for the unanswered state, in which a tap asks the server again instead of launching
 * something.
 */
#include "platform/hub/page/hero_card.h"

#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/behind_veil.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/challenge/challenge_dialog.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/fruit/launch.h"
#include "platform/gameframework/value_text.h"
#include "platform/hub/login_controller.h"
#include "platform/look/friend.h"
#include "platform/look/motion.h"

namespace Tovani {

using engine::Paint;
using engine::Painter;
using engine::Rect;

namespace {

// CurrentPlace() is used as an index counted from zero, with no check here, so it has to stay
// below the length of the farm order.
const Game::GameSpec& currentFruit() {
    return Game::farmOrder()[static_cast<std::size_t>(FarmTreeUser::CurrentPlace())];
}

// The player's own target goes before the game's default one. A negative target means staying
// below its absolute value: unless the game ripens by passing, -30 picks the "低于" wording and
// hands 30 to valueText.
std::string taskOf(const Game::GameSpec& game) {
    const auto fruit = FarmTreeUser::GetFruitUser(game.dappid);
    const int target = fruit ? fruit->target : game.farm.target;
    if (fruit && !fruit->locked) return "再玩一次，刷新纪录";
    // The order counts from one, so the last fruit's order equals the length of the list.
    const bool last = game.farm.order == std::ssize(Game::farmOrder());
    const char* prize = last ? "摘下最后一颗" : "解锁下一颗";
    if (game.ripensByPassing()) return engine::fill("通过第 {0} 关，{1}", game.shownTarget(target), prize);
    const Game::Unit unit = game.unitOf(game.farmValue());
    return engine::fill(target < 0                   ? "低于 {0}，{1}"
                        : unit == Game::Unit::points ? "得 {0} 分，{1}"
                                                     : "达到 {0}，{1}",
                        Game::valueText(unit, std::abs(target)), prize);
}

/// For who has just signed in: the card has shown a guest's.
void launchOwnFruit() {
    // The tree has to be registered before currentFruit() is asked, because its answer decides the
    // player's place. Nothing is launched when acceptedOrTold() turns the answer down.
    FarmTreeUser::Register(behindVeil<FarmTreeUser>([](const FarmTreeUser* tree) {
        if (acceptedOrTold(tree)) launchFruit(currentFruit());
    }));
}

}  // namespace

void HeroCard::awake() {
    play =
        look::button(object(), {230, 352}, 360, {.kind = look::Kind::Go, .text = "继续玩", .icon = "ui/play"}, [this] {
            if (!game)
                return FarmTreeUser::Register(
                    behindVeil<FarmTreeUser>([](const FarmTreeUser* tree) { acceptedOrTold(tree); }));
            // Game, challenge and guest state are copied at the tap: update() may change the card
            // while the player is signing in, and afterwards BaseUser::User() could no longer tell
            // that this was a guest.
            LoginController::afterSignIn([next = game, challenged = challenged, guest = !BaseUser::User()] {
                if (!challenged) return guest ? launchOwnFruit() : launchFruit(*next);
                if (!ChallengeUser::IsOpenIn(*next)) return Game::ChallengeController::Get()->Show();
                ChallengeUser::Renew();
                AsyncLoadGame::Show(next->dappid);
            });
        });
}

void HeroCard::show(const Game::GameSpec* next) {
    // update() comes here again and again with the same game, and without this return the friend
    // would be rebuilt and its bobbing restarted each time. friendly is tested too, because game
    // starts as null and a first call with null still has to build the card.
    if (friendly && next == game) return;
    game = next;
    title = game ? std::string(game->title) : "我的果树";
    play->look.icon = game ? "ui/play" : "ui/refresh";
    if (friendly) friendly->destroy();
    friendly = object().child("Friend").anchored({1, 0}).at(-230, 70);
    friendly->add<look::Friend>(game ? game->friendIcon : "deciduous-tree", 270);
    look::bob(*friendly);
}

void HeroCard::update() {
    if (!reading.isDue()) return;
    const ChallengeUser* challenge = ChallengeUser::Open();
    challenged = challenge;
    // An open challenge goes before everything else, even before an unknown tree.
    if (challenged) {
        show(challenge->game());
        place = "0元挑战：" + std::string(challenge->subject);
        task = Game::aimText(*challenge) + " 就带走";
        play->look.text = challenge->playing ? "继续挑战" : "去挑战";
        return;
    }
    // Guests pass this by and are shown currentFruit() at once; just a signed-in player has to
    // wait for the tree.
    if (BaseUser::User() && !FarmTreeUser::IsKnown()) {
        show(nullptr);
        place = "正在打听";
        task = "看看你摘到第几颗果子了";
        play->look.text = "再看看";
        return;
    }
    show(&currentFruit());
    place = engine::fill("第 {0} 颗果子", game->farm.order);
    task = taskOf(*game);
    play->look.text = FarmTreeUser::CurrentPlace() > 0 ? "继续玩" : "开始玩";
}

void HeroCard::draw(Painter& p) {
    const look::Palette& c = look::palette(game ? game->palette : Game::Palette::apple);
    const Rect box = object().rect();
    look::floatShadow(p, box, 52);
    p.roundBox(box, 52, Paint::linear({box.x, 0}, c.sky, {box.right(), 0}, c.field));
    p.pushClip(box, 52);
    p.circle({box.right() - 230, box.y + 210}, 262, engine::mix(c.sky, look::white, 0.35f).alpha(0.7f));
    p.glow({box.right() - 230, box.y + 66}, {130, 20}, c.deep.alpha(0.3f));
    p.popClip();

    const float x = box.x + 52;
    constexpr float room = 520;
    auto heading = look::round(look::gameTitleSize, c.text(), look::Align::Left);
    // A title wider than the room shrinks in proportion: one measured at 650 gets 520 / 650 = 0.8
    // of the size, while a shorter one keeps its own.
    heading.size *= std::min(1.0f, room / engine::measureText(title, heading).x);
    p.text(place, {x, box.top() - 68}, look::body(look::noteSize, c.text(), look::Align::Left));
    p.text(title, {x, box.top() - 160}, heading);
    p.text(task, {x, box.top() - 250}, look::body(look::noteSize, c.text(), look::Align::Left));
}

}  // namespace Tovani
