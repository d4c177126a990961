/*
 * Paints the stair game's scene: backdrop, stairs, figures and their guns. drawTown() works from
 * back to front: sky and valley, bare frames of the flights ahead, finished flights with house
 * fronts and decor, and last the landings and the street. How much of a flight shows follows from
 * its height against the hero's, so no progress is stored here between frames. Gun, hero and
 * bandit are drawn round their own origin, and the caller has to push place, turn and mirroring
 * first.
 */
#include "games/defence/stair/town.h"

#include "engine/scene/camera.h"
#include "platform/kit/painting.h"
#include "platform/kit/scenery/screen_units.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Defence::MG {

using namespace engine;

namespace {

// Floors and walls reach 0.15 past half the town's width on either side.
constexpr float townEdge = townWidth / 2 + 0.15f;
constexpr Color tin = mix(look::ink2, white, 0.6f), tinShade = mix(look::ink2, white, 0.15f);

// Sky and town sink as the hero climbs, but never out of sight.
void drawDistance(Painter& p, const look::Palette& c, Rect seen, int startColor) {
    // Indexed by level.startColor, which must therefore lie from 0 to StartColors - 1.
    const Color skies[GameManager::StartColors]{mix(c.main, c.field, 0.45f), mix(look::valueColor(4), c.sky, 0.35f),
                                                mix(look::berry, c.sky, 0.55f)};
    const float climbed = std::max(0.0f, seen.centre().y);
    // The foot sinks quickly at first and then ever more slowly: -400 at the start, -530 after a
    // climb of 5, and it never gets down to -660.
    const float foot = -400 - 260 * climbed / (climbed + 5);
    // From here to the closing pop() lengths count in screen units. Growing the rectangle by 30
    // carries the paint past the edges of the view.
    const Rect screen = pushScreenUnits(p, seen).screen.grown(30);
    const Rect sky{screen.x, foot + 500, screen.w, screen.top() - foot - 500};
    look::drawSky(
        p, sky,
        {.above = skies[startColor], .below = mix(c.sky, look::sunLight, 0.4f), .light = {60, foot + 800}, .sun = 150},
        {{{-300, foot + 1130}, 300, 0.8f}, {{330, foot + 1380}, 240, 0.8f}});
    p.picture("town", Rect{screen.x, foot, screen.w, screen.w});
    // Fills what is left below the town and overlaps the picture by 2 units, so that no gap opens
    // between them. The height stops at 0 when the foot lies below the screen.
    const Rect valley{screen.x, screen.y, screen.w, std::max(0.0f, foot + 2 - screen.y)};
    p.rect(valley, rgb(0xB8779A));
    p.pop();
}

// The house front behind a flight, once the hero stands on its roof.
void drawStorey(Painter& p, const look::Palette& c, const Stairs& flight, int index) {
    const Color paints[]{c.pop, mix(look::berry, c.deep, 0.2f), mix(look::valueColor(9), look::ink, 0.3f)};
    // Neighbouring storeys never share a paint: index 0 takes the third, 1 the first, 2 the
    // second, and then it starts again.
    const Color paint = paints[(index + 2) % 3];
    const Rect wall{-townEdge, flight.y, 2 * townEdge, flight.top() - flight.y};
    p.rect(wall, Paint::vertical(wall, mix(paint, look::night, 0.45f), paint));
    for (float y = wall.y + 0.13f; y < wall.top(); y += 0.135f)
        p.rect({wall.x, y, wall.w, 0.014f}, look::night.alpha(0.16f));
    // A low storey gets smaller windows, so that 0.32 of the wall's height stays free round them.
    const float height = std::min(0.62f, wall.h - 0.32f);
    // The minus sign puts the windows on the half that the crates of this flight leave open.
    for (float x : {0.35f, 1.25f, 2.15f}) p.picture("window", Vec2{-flight.side * x, wall.centre().y - 0.06f}, height);
}

void drawPlanks(Painter& p, const look::Palette& c, float y) {
    p.rect({-townEdge, y - 0.15f, 2 * townEdge, 0.15f}, c.deep);
    // Planks are 0.47 wide at a pitch of 0.5, so the darker strip underneath shows through as
    // joints.
    for (int i = 0; i < 12; ++i) p.roundBox({-townEdge + 0.5f * i, y - 0.08f, 0.47f, 0.08f}, 0.02f, c.shaded());
}

void drawCrates(Painter& p, const Stairs& flight, Color tint) {
    // Mirroring by the side lets the loops below treat each flight as if it rose to the right.
    p.push({}, 0, {flight.side, 1});
    // Each step adds a row one step high, from that step's edge out to the wall. Crates are two
    // steps wide, so the last of a row may stick out beyond townEdge.
    for (int step = 1; step < flight.steps; ++step)
        for (float x = flight.edge(step); x < townEdge; x += 2 * Stairs::Step)
            p.picture("crate", Rect{x, flight.y + Stairs::Step * (step - 1), 2 * Stairs::Step, Stairs::Step}, tint);
    p.pop();
}

// A flight to come is still a bare frame: its landing, its treads and the posts under them.
void drawScaffold(Painter& p, const Stairs& flight, Color color) {
    constexpr float beam = 0.08f;
    // The origin moves to the landing, so heights below are counted from there and x is mirrored
    // as in drawCrates().
    p.push({0, flight.y}, 0, {flight.side, 1});
    p.rect({-townEdge, -beam, 2 * townEdge, beam}, color);
    for (int step = 1; step < flight.steps; ++step) {
        // The tread's upper side lies at Step * step, level with the top of the crate row that
        // later takes its place.
        const float x = flight.edge(step), y = Stairs::Step * step - beam;
        p.rect({x, 0, beam, y}, color);
        p.rect({x, y, townEdge - x, beam}, color);
    }
    p.pop();
}

void drawStreet(Painter& p, const look::Palette& c, float roofs, float bottom) {
    static const Painting street("street");
    // Only a strip of 0.48 of the picture's height is used. The target has the same proportion to
    // its width, so a square picture is not stretched.
    constexpr float share = 0.48f, height = share * 2 * townEdge;  // the rest of it is empty
    // The sand reaches 0.02 up behind the street to hide the seam, and has no height when the
    // street already covers the bottom.
    const Rect sand{-townEdge, bottom, 2 * townEdge, std::max(0.0f, roofs - height + 0.02f - bottom)};
    p.rect(sand, Paint::vertical(sand, mix(c.field, c.main, 0.43f), c.main));
    for (int i = 0; i < 10; ++i)
        p.ellipse(look::scatter(i, {sand.x, sand.top() - 1.6f, sand.w, 1.5f}), {0.16f, 0.04f}, c.deep.alpha(0.12f));
    street.draw(p, {-townEdge, roofs - height, 2 * townEdge, height}, {0, 1 - share, 1, share});
}

// The signpost and the pennant point towards the middle.
void drawDecor(Painter& p, const look::Palette& c, const Stairs& flight) {
    constexpr int signpost = 4, pennant = 6;
    // The two empty entries, 4 and 6, are the signpost and the pennant, which are drawn by hand
    // below. A flight's decor must lie from 0 to 6.
    constexpr const char* sprites[]{"cactus", "amphora", "cactus", "potted-plant", nullptr, "basket", nullptr};
    if (const char* sprite = sprites[flight.decor]) return p.picture(sprite, Vec2{0, 0.29f}, 0.64f);
    p.push({}, 0, {-flight.side, 1});
    // Both share one pole, longer for the pennant.
    p.roundBox({-0.035f, 0, 0.07f, flight.decor == pennant ? 0.86f : 0.66f}, {0.035f, 0.035f, 0, 0}, c.shaded());
    if (flight.decor == signpost)
        p.polygon({{-0.2f, 0.38f}, {0.18f, 0.38f}, {0.32f, 0.49f}, {0.18f, 0.6f}, {-0.2f, 0.6f}},
                  Paint::linear({0, 0.6f}, look::sunLight, {0, 0.38f}, look::sunLip));
    else p.polygon({{0.03f, 0.82f}, {0.03f, 0.54f}, {0.46f, 0.68f + 0.03f * look::sway(5)}}, look::berry);
    p.pop();
}

}  // namespace

void drawTown(Painter& p, const look::Palette& c, const GameManager& level) {
    const Rect seen = Camera::main()->visible();
    const auto& flights = level.StairsList;
    drawDistance(p, c, seen, level.startColor);
    // A flight comes out of the haze while the hero climbs towards it; those below lie in the shade.
    const auto shown = [&](float y) { return clamp01(1 - (y - level.player.at.y) / 0.8f); };
    for (const Stairs& flight : flights) {
        // The frame fades in from 3.8 above the hero and out again as the crates take over. At 1.9
        // above him it has 0.5, at 0.8 about 0.79, at 0.4 about 0.45, and level with him nothing.
        const float near = clamp01(1 - (flight.y - level.player.at.y) / 3.8f) * (1 - shown(flight.y));
        if (near > 0) drawScaffold(p, flight, mix(c.shaded(), c.deep, clamp01(flight.shade)).alpha(near));
    }
    // Going from last to first paints a flight over the one after it where they overlap. The
    // signed index is needed to stop below 0.
    for (int i = static_cast<int>(flights.size()) - 1; i >= 0; --i) {
        const Stairs& flight = flights[i];
        // The extra 1 keeps a flight whose top has just left the view, because its decor stands
        // higher than that.
        if (shown(flight.y) == 0 || flight.top() + 1 < seen.y) continue;
        // The front follows the top of the flight, not its foot, so it appears only over the last
        // 0.8 of the climb.
        if (shown(flight.top()) > 0) {
            p.pushAlpha(shown(flight.top()));
            drawStorey(p, c, flight, i);
            p.popAlpha();
        }
        // Shade grows by a quarter for each unit the hero stands above the top. With 2 units and
        // no shade of its own a flight is tinted by 0.6 * 0.5 = 0.3; for flights he has not
        // finished the term is held at 0.
        const float below = 0.25f * (level.player.at.y - flight.top());
        p.pushAlpha(shown(flight.y));
        drawCrates(p, flight,
                   mix(white, look::shaded(c.shaded()), 0.6f * clamp01(std::max(0.0f, below) + flight.shade)));
        // The cap of 2.55 keeps the decor from moving too far out. The side is applied to the
        // place alone, as drawDecor() does its own mirroring.
        const float x = std::min(2.55f, flight.edge(flight.steps - 1) + 2.7f - flight.decorOffset);
        p.push({x * flight.side, flight.top()});
        drawDecor(p, c, flight);
        p.pop();
        p.popAlpha();
    }
    // Landings wait for a second pass, so that the crates of no flight can cover them.
    for (const Stairs& flight : flights) {
        if (shown(flight.y) == 0 || flight.y < seen.y) continue;
        p.pushAlpha(shown(flight.y));
        drawPlanks(p, c, flight.y);
        p.popAlpha();
    }
    // Needs at least one flight. The roofs meet the underside of the first landing, which is 0.15
    // thick.
    if (flights[0].y > seen.y) drawStreet(p, c, flights[0].y - 0.15f, seen.y - 0.2f);
}

// The paler box leaves the lowest 0.035 of the darker one bare as a shadow, which turns with the
// cork.
void drawCork(Painter& p, Vec2 at, float degrees) {
    p.push(at, degrees);
    p.roundBox({-0.08f, -0.055f, 0.16f, 0.11f}, 0.03f, look::shaded(look::sunLip));
    p.roundBox({-0.08f, -0.02f, 0.16f, 0.075f}, 0.03f, look::sunLight);
    p.pop();
}

void drawGun(Painter& p, const look::Palette& c, const Weapon& gun) {
    // A longer aiming line gives a longer barrel: the default 1.3 ends at about 0.45.
    const float end = 0.36f + 0.07f * gun.StartAimLineDistance;
    // The type is asked first, so a slow machine gun still gets its own colour.
    const Color barrel = gun.CurrentType == WeaponType::MachineGun ? look::berry
                         : gun.AimSpeed < 40                       ? look::sunLip
                                                                   : look::ink2;
    p.line({0.1f, -0.02f}, {0.03f, -0.15f}, 0.11f, c.deep);
    // The cork comes before horn and barrel, so that they cover its rear end.
    drawCork(p, {end + 0.04f, 0}, 0);
    if (gun.CurrentType == WeaponType::Shotgun) p.polygon({{0.2f, 0}, {end, -0.13f}, {end, 0.13f}}, barrel);
    p.line({0.08f, 0}, {end - 0.06f, 0}, 0.13f, Paint::linear({0, 0.06f}, look::lit(barrel), {0, -0.04f}, barrel));
    // The drum grows with the magazine: 5 bullets give a radius of 0.1.
    if (gun.CurrentType == WeaponType::MachineGun)
        p.circle({0.25f, -0.08f}, 0.06f + 0.008f * gun.BulletsCount, look::sun);
    if (gun.StartAimLineDistance > 3) p.line({0.18f, 0.11f}, {0.36f, 0.11f}, 0.08f, c.pop);
}

void drawPoncho(Painter& p, const look::Palette& c, float stride) {
    // The sign of the stride chooses the foot that lifts, while max() holds the other on the
    // ground. A stride of 0 leaves both down.
    for (float side : {-1.0f, 1.0f})
        p.roundBox({0.11f * side - 0.08f, std::max(0.0f, 0.08f * side * stride), 0.19f, 0.2f},
                   {0.05f, 0.1f, 0.04f, 0.03f}, c.deep);
    const Rect poncho{-0.27f, 0.13f, 0.54f, 0.42f};
    p.roundBox(poncho, {0.24f, 0.24f, 0.07f, 0.07f}, Paint::vertical(poncho, look::lit(c.pop), c.pop));
    p.rect({-0.27f, 0.2f, 0.54f, 0.05f}, look::paper);
}

// The parameter `look` does not hide the namespace, since a name before `::` is never looked up
// among variables. It must lie from 0 to Enemy::looks - 1, as it picks the picture.
void drawBandit(Painter& p, const look::Palette& c, int look, float facing, bool fallen) {
    const Enemy shape{{}, look};
    const Rect body = shape.body(), head = shape.head();
    const Paint metal = Paint::linear({0.15f, 0}, tin, {-0.25f, 0}, tinShade);
    // UIManager::show() throws crumbs of this same colour when a bandit is hit, so the two
    // formulas have to change together.
    const Color label = look::valueColor(5 + look);
    p.roundBox(body, 0.07f, metal);
    p.rect({body.x, 0.09f, body.w, body.h - 0.18f}, Paint::linear({0.25f, 0}, look::lit(label), {-0.1f, 0}, label));
    constexpr const char* contents[Enemy::looks]{"tomato", "ear-of-corn", "peach", "fish"};
    p.push(body.centre(), 0, {facing, 1});
    p.picture(contents[look], Vec2{}, 0.27f);
    p.pop();
    p.roundBox(head, 0.07f, metal);
    p.roundBox({head.x - 0.015f, head.y + 0.12f, head.w + 0.03f, 0.17f}, 0.05f, c.deep);
    for (float x : {-0.05f, 0.12f}) {
        p.ellipse({x, head.y + 0.205f}, {0.06f, fallen ? 0.015f : 0.055f}, white);
        if (!fallen) p.circle({x + 0.02f, head.y + 0.195f}, 0.028f, look::ink);
    }
    // A fallen bandit is bareheaded, because UIManager::drawEnemies() lets his hat fly on its own.
    if (!fallen) drawSombrero(p, c, {0, head.top() - 0.03f}, 4);
}

// Turns about the point where crown and brim meet, which is also the point that `at` places.
void drawSombrero(Painter& p, const look::Palette& c, Vec2 at, float degrees) {
    p.push(at, degrees);
    p.roundBox({-0.14f, 0, 0.28f, 0.19f}, {0.13f, 0.13f, 0, 0}, c.shaded());
    p.rect({-0.14f, 0.02f, 0.28f, 0.05f}, look::sunLight);
    p.roundBox({-0.36f, -0.04f, 0.72f, 0.07f}, {0.02f, 0.02f, 0.05f, 0.05f}, c.deep);
    p.pop();
}

}  // namespace Tovani::Game::Defence::MG
