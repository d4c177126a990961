/*
 * Draws the hub's player card, balances, current game and tab bar. The first three copy account
 * data into their own fields in update(), held to once a second by isDue(), and draw() paints from
 * those copies. HeroCard also turns the player's place in the farm order into a game, a task text
 * and a button that launches it, after a login if need be. TabBar makes its buttons in awake();
 * they report taps through onChosen and read the bar's chosen index back when they draw.
 */
#include "platform/shell/hub_pieces.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/web_picture.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/fruit/launch.h"
#include "platform/gameframework/value_text.h"
#include "platform/look/motion.h"
#include "platform/shell/login_controller.h"
#include "platform/shell/orchard.h"

namespace Tovani {

using engine::Color;
using engine::Paint;
using engine::Painter;
using engine::Rect;
using engine::rgb;
using engine::Vec2;

namespace {

/// The account is read once a second, not every frame.
bool isDue(double& readAt) {
    // A negative readAt means never read, so the first call is due at once. A due call also stamps
    // the time, so ask once per update.
    if (readAt >= 0 && engine::Time::real < readAt + 1) return false;
    readAt = engine::Time::real;
    return true;
}

/// 12.50 is 12.5, and 3.00 is 3; who has thousands needs no hundredths.
std::string shortly(const engine::Decimal& value) {
    // Rounding down keeps 12345.99 from showing as more than the player has.
    if (value >= 10'000) return look::grouped(std::floor(value.toDouble()));
    // The two decimals must be there: the dot is what stops the loop, so 100.00 becomes "100." and
    // then "100", while a bare "100" would shrink to "1".
    std::string text = look::grouped(value.toDouble(), 2);
    while (text.back() == '0') text.pop_back();
    if (text.back() == '.') text.pop_back();
    return text;
}

}  // namespace

void PlayerCard::update() {
    // Runs before the early return, because the button's own update is needed each frame and not
    // once a second.
    engine::Button::update();
    if (!isDue(readAt)) return;
    const BaseUser* user = BaseUser::User();
    name = !user ? "点这里登录" : user->nick_name.empty() ? std::string("果友") : std::string(user->nick_name);
    title = BaseUser::GetClasses();
    avatar = BaseUser::GetAvatar();
}

void PlayerCard::draw(Painter& p) {
    static const engine::Picture fox("fox");
    const Rect box = object().rect();
    const Vec2 round{box.x + 54, box.centre().y};
    p.glow(round - Vec2{0, 12}, {66, 66}, look::ink.alpha(0.22f));
    p.circle(round, 54, look::white);
    // An empty address is not asked for at all. Without one, or while the picture is not there,
    // the fox is drawn.
    if (const engine::Picture own = avatar.empty() ? engine::Picture() : webPicture(avatar)) {
        const Rect face = Rect::centred(round, {96, 96});
        p.pushClip(face, 48);
        p.picture(own, face);
        p.popClip();
    } else {
        p.picture(fox, round, 78);
    }
    auto style = look::round(look::rowTitleSize, orchard().deep, look::Align::Left);
    style.width = box.w - 130;
    style.lines = 1;
    p.text(name, {box.x + 130, box.centre().y + 28}, style);
    // The pill fits its text: the extra 44 leaves 22 at either side.
    const float width = engine::measureText(title, look::body(look::noteSize)).x + 44;
    const Rect pill{box.x + 130, box.centre().y - 58, width, 54};
    p.roundBox(pill, 27, orchard().deep);
    p.text(title, pill.centre(), look::body(look::noteSize, look::white));
}

void UIWealth::update() {
    if (!isDue(readAt)) return;
    values[0] = BaseUser::GetLuckyGems().toFixed(2);
    values[1] = shortly(BaseUser::GetGoldCoins());
    values[2] = BaseUser::GetWater().toFixed(2) + "克";
    values[3] = BaseUser::GetCashVoucher().toFixed(2) + "元";
}

std::string UIWealth::shownText() const {
    return engine::concat(values[0], " ", values[1], " ", values[2], " ", values[3]);
}

void UIWealth::draw(Painter& p) {
    static const engine::Picture icons[] = {"gem-stone", "coin", "droplet", "ticket"};
    constexpr float icon = 48, gap = 12, margin = 34;
    const Rect box = object().rect();
    look::floatShadow(p, box, box.h / 2);
    p.roundBox(box, box.h / 2, look::white);

    // Each takes the room it needs; all shrink together when a fortune needs more than there is.
    float size = look::bodySize, words[4], all = 0;
    // Reads the current size through its reference and refills words and all, so it must run again
    // whenever size changes.
    const auto measure = [&] {
        all = 0;
        for (int i = 0; i < 4; ++i) all += words[i] = engine::measureText(values[i], look::round(size)).x;
    };
    // What is left for the words after margins, icons and three gaps of at least 24. A box 984
    // wide leaves 984 - 68 - 240 - 72 = 604.
    const float room = box.w - 2 * margin - 4 * (icon + gap) - 3 * 24;
    measure();
    // With room 604 and words of 800 the size drops from 44 to about 33. The second measure() is
    // needed because the layout below uses the new widths.
    if (all > room) size *= room / all, measure();
    // The space left over is shared out, so short values stand further apart: words of 400 in a
    // 984 box give 276 / 3 = 92.
    const float between = (box.w - 2 * margin - 4 * (icon + gap) - all) / 3;
    float x = box.x + margin;
    for (int i = 0; i < 4; ++i) {
        p.picture(icons[i], Vec2{x + icon / 2, box.centre().y}, icon);
        p.text(values[i], {x + icon + gap, box.centre().y}, look::round(size, look::ink, look::Align::Left));
        x += icon + gap + words[i] + between;
        // x already stands at the next icon here, so half of between back from it is the middle of
        // the gap. The last value gets no line.
        if (i < 3) p.rect({x - between / 2 - 1, box.centre().y - 26, 3, 52}, look::line);
    }
}

namespace {

std::string taskOf(const Game::GameSpec& game) {
    const auto fruit = FarmTreeUser::GetFruitUser(game.dappid);
    // The player's own record of the fruit goes before the game's default target.
    const int target = fruit ? fruit->target : game.farm.target;
    if (fruit && !fruit->locked) return "再玩一次，刷新纪录";
    if (game.farm.levelTask) return engine::fill("通过第 {0} 关解锁下一颗", target);
    const Game::Unit unit = game.unitOf(game.farmValue());
    // A negative target means the result has to be below its absolute value, so the sign picks the
    // wording and only the amount is printed.
    return engine::fill(target < 0                   ? "低于 {0} 解锁下一颗"
                        : unit == Game::Unit::points ? "{0} 分解锁下一颗"
                                                     : "达到 {0} 解锁下一颗",
                        Game::valueText(unit, std::abs(target)));
}

}  // namespace

void HeroCard::awake() {
    play =
        look::button(object(), {230, 352}, 360, {.kind = look::Kind::Go, .text = "继续玩", .icon = "ui/play"}, [this] {
            // The button exists from awake() on, but game stays null until the first update().
            if (!game) return;
            // The login callback keeps its own copy of the pointer, so the game that was tapped is
            // the one launched, even if the card has moved on meanwhile.
            if (BaseUser::User()) launchFruit(*game);
            else LoginController::Show([next = game] { launchFruit(*next); });
        });
}

void HeroCard::show(const Game::GameSpec& next) {
    game = &next;
    // The old figure goes first, or two of them would stand on the card after a change of game.
    if (friendly) friendly->destroy();
    friendly = object().child("Friend").anchored({1, 0}).at(-230, 70);
    friendly->add<look::Friend>(game->friendIcon, 270);
    look::bob(*friendly);
}

void HeroCard::update() {
    if (!isDue(readAt)) return;
    const Game::GameSpec& next = Game::farmOrder()[static_cast<std::size_t>(FarmTreeUser::CurrentPlace())];
    // Games are compared by address, which needs farmOrder() to hand out lasting objects. The
    // figure is rebuilt on a change of game, while the texts below are refreshed at each reading,
    // since the task can change within one game.
    if (&next != game) show(next);
    place = engine::fill("第 {0} 颗果子", game->farm.order);
    task = taskOf(*game);
    play->look.text = FarmTreeUser::Data() ? "继续玩" : "开始玩";
}

void HeroCard::draw(Painter& p) {
    if (!game) return;
    const look::Palette& c = look::palette(game->palette);
    const Rect box = object().rect();
    look::floatShadow(p, box, 52);
    p.roundBox(box, 52, Paint::linear({box.x, 0}, c.sky, {box.right(), 0}, c.field));
    p.pushClip(box, 52);
    // The circle reaches 262 - 230 = 32 past the right edge, so it needs the clip.
    p.circle({box.right() - 230, box.y + 210}, 262, engine::mix(c.sky, look::white, 0.35f).alpha(0.7f));
    p.glow({box.right() - 230, box.y + 66}, {130, 20}, c.deep.alpha(0.3f));
    p.popClip();

    const float x = box.x + 52;
    constexpr float room = 520;
    auto title = look::round(look::gameTitleSize, c.text(), look::Align::Left);
    // Shrinks a long title to fit and never enlarges a short one: 650 wide at size 112 becomes 112
    // * 520 / 650 = 89.6.
    title.size *= std::min(1.0f, room / engine::measureText(game->title, title).x);
    p.text(place, {x, box.top() - 68}, look::body(look::noteSize, c.text(), look::Align::Left));
    p.text(game->title, {x, box.top() - 160}, title);
    p.text(task, {x, box.top() - 250}, look::body(look::noteSize, c.text(), look::Align::Left));
}

namespace {

struct Tab {
    const char *icon, *text;
};
constexpr Tab tabs[] = {
    {"ui/home", "首页"}, {"ui/store", "商城"}, {"deciduous-tree", "农场"}, {"ui/game", "游戏"}, {"ui/user", "我的"}};
// An index into tabs; it has to follow the farm entry if the order changes.
constexpr int farm = 2;

class TabButton : public engine::Button, public engine::ShowsText {
public:
    TabButton(TabBar& bar, int index) : bar(bar), index(index), icon(tabs[index].icon) {}
    // The sound comes with the press, not with the finished tap. The call to the base keeps the
    // tap itself working.
    void onPress(const engine::Touch& t) override {
        engine::sounds().play("tap");
        engine::Button::onPress(t);
    }
    std::string shownText() const override { return tabs[index].text; }
    Rect shownBox() const override { return object().rect(); }
    void draw(Painter& p) override {
        const Vec2 centre = object().rect().centre();
        const float grow = 1 - 0.08f * depth();
        if (index == farm) {
            // Pressing lowers the hill from 96 to 86 at depth 1 while the disc behind stays at 84,
            // so the visible lip shrinks from 12 to 2.
            const Vec2 hill = centre + Vec2{0, 96 - 10 * depth()};
            p.glow(hill - Vec2{0, 30}, {126, 126}, look::ink.alpha(0.25f));
            p.circle(centre + Vec2{0, 84}, 98, look::leaf);
            p.circle(hill, 98, Paint::vertical({0, hill.y - 98, 0, 196}, rgb(0xE3F6B8), rgb(0xA7E07C)));
            p.picture(icon, hill + Vec2{0, 14}, 156);
            p.text(tabs[index].text, centre - Vec2{0, 44}, look::body(look::noteSize, look::leafLip));
            return;
        }
        const Color colour = bar.chosen == index ? look::ink : look::ink2;
        p.picture(icon, centre + Vec2{0, 26}, 68 * grow, colour);
        p.text(tabs[index].text, centre - Vec2{0, 44}, look::body(look::noteSize, colour));
    }

private:
    TabBar& bar;
    int index;
    engine::Picture icon;
};

}  // namespace

void TabBar::awake() {
    object().add<engine::Blocker>();
    for (int i = 0; i < static_cast<int>(std::size(tabs)); ++i) {
        // Five tabs of 216 fill a width of 1080, and 108 is the centre of the first.
        auto& tab = look::place(object(), 108 + 216 * static_cast<float>(i), height / 2, {216, height}, tabs[i].text)
                        .add<TabButton>(*this, i);
        tab.onTapped = [this, i] {
            // The bar does not set chosen itself; whoever handles onChosen decides whether the
            // mark moves.
            if (onChosen) onChosen(i);
        };
    }
}

void TabBar::draw(Painter& p) {
    const Rect box = object().rect();
    p.shadow({box.x, box.y, box.w, box.h}, 52, 40, look::ink.alpha(0.16f));
    // Drawn 60 further down than the box, with the top edge unchanged, so the white goes on below
    // the bar.
    p.roundBox({box.x, box.y - 60, box.w, box.h + 60}, {52, 52, 0, 0}, look::white);
}

}  // namespace Tovani
