/*
 * Paints the table, the dice, the shop's offers, the enemies and the card with a die's numbers.
 * The functions read the state they are given and keep none, so the order of the caller's calls
 * decides what lies on top. Places from the rules are multiplied by unit, 10, and y grows upwards.
 * Movement comes from the ages and timers in that state, except for the road's arrows, which
 * follow Time::now.
 */
#include "games/defence/vovozu/table.h"

#include "platform/kit/number_text.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::VovoZU {

using namespace engine;

namespace {

constexpr Color wood = rgb(0xD9975B);

void drawRoad(Painter& p, const look::Palette& c, float way) {
    // First the road 10 lower in a darker tone, then the road itself over it, which leaves a lip
    // showing below.
    for (float lip : {10.0f, 0.0f}) {
        const Vec2 down{0, -lip};
        const Vec2 road[]{spawnPoint * unit + down, WavePoints[0] * unit + down, WavePoints[1] * unit + down,
                          Vec2{460, -210} + down};
        p.line(road, 108, lip > 0 ? mix(look::sand, c.deep, 0.3f) : look::paper);
    }
    Vec2 from = spawnPoint * unit;
    for (Vec2 corner : WavePoints) {
        const Vec2 to = corner * unit, along = (to - from).normalized(), wing = along.perpendicular() * 16;
        // Arrows stand 100 apart and the first one's offset runs from 0 to 100 at 40 a second, so
        // each slides into the place of the next without a jump.
        for (float d = look::wrapped(static_cast<float>(Time::now) * 40, 100); d < distance(from, to); d += 100) {
            const Vec2 at = from + along * d, arrow[]{at - along * 14 + wing, at, at - along * 14 - wing};
            p.line(arrow, 8, mix(look::sand, c.pop, 0.6f * way));
        }
        from = to;
    }
}

}  // namespace

// Painted from back to front: the table covers what it meets of the castle and the bear, and the
// package goes over the beginning of the road.
void drawTable(Painter& p, const look::Palette& c, float way) {
    p.picture("castle", Vec2{410, 606}, 170);
    p.picture("teddy-bear", Vec2{-450, 580}, 112, white, 6);
    p.rect({-700, -1500, 1400, 2010},
           Paint::linear({0, 500}, mix(c.main, c.deep, 0.12f), {0, -900}, mix(c.main, c.deep, 0.62f)));
    look::lipBox(p, {-700, 500, 1400, 34}, 0, look::lit(wood), wood, look::shaded(wood), 12);
    drawRoad(p, c, way);
    p.roundBox({-392, -200, 784, 530}, 40, mix(c.main, c.deep, 0.52f));
    for (int cell = 0; cell < cellCount; ++cell)
        p.roundBox(Rect::centred(cellPlace(cell) * unit - Vec2{0, 4}, {138, 148}), 28, mix(c.main, c.field, 0.5f));
    p.picture("package", spawnPoint * unit - Vec2{0, 16}, 140);
    look::lipBox(p, {-504, -630, 1008, 326}, 52, look::lit(wood), wood, look::shaded(wood), 16);
}

void drawDie(Painter& p, const Item& die, Vec2 at, float side, bool grey) {
    const Color color = grey ? mix(baseColor[die.type], Color{0.6f, 0.6f, 0.6f}, 0.75f) : baseColor[die.type];
    // Up to pop everything is measured in board size; a shop die of 115.5 is scaled by 0.875.
    p.push(at, 0, Vec2{1, 1} * (side / boardSide));
    look::lipBox(p, {-66, -62, 132, 128}, 30, look::lit(color), color, mix(color, look::night, 0.4f), 14);
    for (const Point& point : die.points) {
        const Vec2 pip = point.place * 35 + Vec2{0, 2};
        // A shot swells the pip by half, fading over 0.2 s: at level 1 from 31.5 back to 21.
        const float radius = (die.level == 1 ? 21 : 14) * (1 + 0.5f * clamp01(1 - point.sinceShot / 0.2f));
        p.circle(pip + Vec2{0, 3}, radius, mix(color, look::night, 0.35f));
        p.circle(pip, radius, white);
    }
    p.pop();
}

void drawOffer(Painter& p, Type type, int cost, bool affordable) {
    constexpr const char* talents[]{"速射", "分裂", "减速", "产金"};
    const Vec2 at = shopPlace(type);
    p.roundBox({at.x - 110, -610, 220, 286}, 36, affordable ? look::paper : look::sand);
    p.text(talents[type], at + Vec2{0, 90}, look::body(look::noteSize, look::ink2));
    drawDie(p, Item(type, 1, {}), at, shopSide, !affordable);
    TextStyle price = look::round(46, affordable ? look::ink : look::berry);
    price.width = 150, price.lines = 1;
    // From 100'000 on the price is cut down to whole ten thousands, so 123'456 reads 12万.
    const std::string text = cost < 100'000 ? concat(cost) : concat(cost / 10'000, "万");
    // Placed by half the measured width, so the coin keeps its gap to the number however many
    // digits it has.
    p.picture("coin", at + Vec2{-6 - measureText(text, price).x / 2, -118}, 48);
    p.text(text, at + Vec2{26, -118}, price);
}

void drawSoldier(Painter& p, const Enemy& enemy) {
    constexpr Color coats[]{rgb(0xFF7350), rgb(0x2FB84F), rgb(0xD63CD6), rgb(0xD92338)};
    const Color coat = mix(coats[enemy.kind], white, 0.3f * clamp01(1 - enemy.sinceHit / 0.12f));
    const float gone = enemy.alive() ? 0 : enemy.sinceDeath / GameManager::deathTime;
    // Grows in over the first 0.2 s and shrinks to nothing during deathTime. The return below
    // comes before push, so no pop is owed.
    const float size = (enemy.kind == Enemy::boss ? 1.4f : 1) * clamp01(enemy.age * 5) * (1 - gone);
    const float stride = std::sin(enemy.age * enemy.startSpeed * 0.8f);
    if (size <= 0) return;
    p.push(enemy.at * unit, 5 * stride + 160 * gone, {size, size});
    if (enemy.slowTimer > 0) p.circle({0, 8}, 66, baseColor[Blue].alpha(0.4f));
    p.line({-30, -6}, {-54, -6}, 8, look::sunLip);
    for (float side : {-1.0f, 1.0f}) {
        p.circle({-57, -6 + side * 12 * std::cos(enemy.age * 7)}, 11, look::sun);
        p.roundBox({side * 17 - 13, -54 + side * 5 * stride, 26, 24}, 10, look::ink);
    }
    look::lipBox(p, {-42, -32, 84, 58}, 22, coat, coat, look::shaded(coat), 7);
    p.circle({0, 44}, 25, rgb(0xFFD9B0));
    for (float x : {-9.0f, 9.0f}) p.circle({x, 39}, 4, look::ink);
    p.roundBox({-25, 51, 50, 36}, {16, 16, 4, 4}, look::ink);
    p.rect({-25, 51, 50, 7}, look::sun);
    if (enemy.kind == Enemy::boss) p.picture("crown", Vec2{0, 92}, 56);
    // The floor of 1 keeps a living enemy from showing 0 when a fraction of hp is left.
    if (enemy.alive())
        p.text(concat(std::lrint(std::max(1.0f, enemy.hp))), {0, -4}, look::round(enemy.hp < 1000 ? 40 : 30, white));
    p.pop();
}

void drawStats(Painter& p, const Item& die) {
    const Stats s = statsOf(die.type, die.level);
    constexpr const char* firstNames[]{"每秒射击", "分裂数", "减速", "频率"};
    // Each pip fires once a cycle, so the shots per second are the rate times the level.
    const float stat1[]{s.fireRate * die.level, 1.0f * s.howmanySplits, s.slowpercent, s.fireRate};
    const std::pair<const char*, std::string> rows[]{
        {firstNames[die.type], floatText(stat1[die.type])},
        {die.type == Yellow ? "金币" : "伤害", concat(die.type == Yellow ? s.goldRate : s.dmg)},
        {"合成费用", die.level < topLevel ? concat(s.upgradeCost) : "已满级"}};
    // The card's centre ends up 250 - 30 = 220 above the die and its lower edge 110, so the tip of
    // the tail stops at 78, just clear of the die's upper edge at 66.
    const Vec2 at = (die.at + Vec2{0, 25}) * unit;
    const Rect card = Rect::centred(at - Vec2{0, 30}, {440, 220});
    look::floatShadow(p, card, 36);
    p.roundBox(card, 36, white);
    p.polygon({{at.x - 26, card.y + 1}, {at.x + 26, card.y + 1}, {at.x, card.y - 32}}, white);
    for (int i = 0; i < 3; ++i) {
        const float y = card.top() - 48 - 62 * i;
        p.text(rows[i].first, {card.x + 30, y}, look::body(38, look::ink2, Align::Left));
        p.text(rows[i].second, {card.right() - 30, y}, look::round(42, look::ink, Align::Right));
    }
}

}  // namespace Tovani::Game::VovoZU
