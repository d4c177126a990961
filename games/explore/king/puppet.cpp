/*
 * Paints the characters as jointed card figures from a pose, a mood and a costume. drawPuppet()
 * nests its frames in the painter: place on the stage, mirroring by facing, topple about the feet,
 * lean about the hip, tilt of the head about the neck. What is painted later covers what came
 * before, so the order of calls is the order of depth. fromTorso() works out the same chain by
 * hand for points needed outside those frames, the strings and the crown, so a change to one has
 * to be made in the other.
 */
#include "games/explore/king/puppet.h"

#include "platform/look/palette.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Explore::King {

using namespace engine;
using look::lit, look::shaded, look::ink;

namespace {

constexpr float thigh = 66, shin = 62, upperArm = 62, forearm = 56;
constexpr Vec2 shoulder{-6, 116}, neck{4, 140}, faceCentre{6, 78}, crownSeat{0, 208};
constexpr Color skin = rgb(0xFFD9B0), steel = rgb(0xE4E8FA), cardboard = rgb(0xE2B074), wood = rgb(0x9A5C36);
constexpr Color coats[PlayerData::bodies]{rgb(0x25B199), rgb(0x3B8EEA), rgb(0xFF8B38),
                                          rgb(0x67BC48), rgb(0xF0729A), rgb(0xF5AE12)};
constexpr Color hairColours[]{rgb(0x6B3A24), rgb(0xE8842A), rgb(0xF4F0FA), rgb(0xF2C14E), rgb(0x4A3566)};

// At 0 degrees a limb hangs straight down. Callers add the angle of the upper joint to that of the
// lower one, so a knee or elbow bends relative to its own limb.
Vec2 hanging(float length, float degrees) { return Vec2{0, -length}.rotated(degrees); }
Paint rounded(Color c, Vec2 centre, float radius) {
    // The light sits up and to the right of the centre: for a radius of 20 it is moved by 7.2 and
    // 10, and the gradient reaches 38.
    return Paint::radial(centre + Vec2{0.36f, 0.5f} * radius, 1.9f * radius, lit(c), mix(c, shaded(c), 0.55f));
}

// The lower foot stands on the floor.
float hipHeight(const Pose& pose) {
    const auto drop = [](float leg, float knee) { return -(hanging(thigh, leg) + hanging(shin, leg + knee)).y; };
    // The 24 is the depth of the shoe below the ankle in drawLeg(). Two straight legs put the hip
    // at 24 + 66 + 62 = 152. When one leg is lifted, the one that reaches lower still decides, so
    // the figure neither floats nor sinks.
    return 24 + std::max(drop(pose.leg, pose.knee), drop(pose.farLeg, pose.farKnee));
}

// Takes a point relative to the hip to one relative to the figure's place. The order matters: lean
// turns about the hip, so it comes before the hip height is added, while topple turns about the
// feet and comes after it.
Vec2 fromTorso(const Pose& pose, Vec2 point) {
    const Vec2 upright = (point.rotated(-pose.lean) + Vec2{0, hipHeight(pose)}).rotated(-pose.topple);
    return upright * Vec2{pose.facing, 1} + Vec2{pose.x, pose.y} * unit;
}

// The arm, the strings and the weapon all get the hand from here, which keeps them joined in every
// pose. With both angles at 0 the hand is at (-6, -2), about level with the hip.
Vec2 handOf(float arm, float elbow) { return shoulder + hanging(upperArm, arm) + hanging(forearm, arm + elbow); }

void drawPin(Painter& p, Vec2 at) { p.circle(at, 7, look::sunLight); }

void drawLeg(Painter& p, Vec2 hip, float leg, float knee, Color hose, Color shoe) {
    const Vec2 joint = hip + hanging(thigh, leg), ankle = joint + hanging(shin, leg + knee);
    // The shin goes first so that the wider thigh covers its end at the knee.
    p.line(joint, ankle, 32, mix(hose, look::paper, 0.7f));
    p.line(hip, joint, 44, hose);
    // The shoe follows only 0.6 of the shin's angle: with leg 20 and knee -50 the shin is at -30
    // and the shoe at -18.
    p.push(ankle, 0.6f * (leg + knee));
    p.roundBox({-20, -24, 72, 36}, {14, 22, 12, 8}, shoe);
    p.pop();
    drawPin(p, joint);
}

void drawArm(Painter& p, float arm, float elbow, Color sleeve) {
    const Vec2 joint = shoulder + hanging(upperArm, arm), hand = handOf(arm, elbow);
    p.line(joint, hand, 30, sleeve);
    p.line(shoulder, joint, 38, lit(sleeve));
    p.circle(hand, 21, rounded(skin, hand, 21));
    drawPin(p, joint);
    drawPin(p, shoulder);
}

// Along x from the hand.
void drawWeapon(Painter& p, const Costume& costume) {
    // Guard and ruler return early with a weapon of their own, so the weapon number has a say only
    // for a pretender.
    if (costume.role == Costume::guard) {
        p.line({-110, 0}, {220, 0}, 12, wood);
        return p.polygon({{210, -22}, {280, 0}, {210, 22}}, steel);
    }
    if (costume.role == Costume::ruler) {
        p.line({-26, 0}, {96, 0}, 13, look::sunLip);
        return p.circle({106, 0}, 23, rounded(look::sun, {106, 0}, 23));
    }
    p.line({-26, 0}, {30, 0}, 16, wood);
    // Number 0 is a long steel blade, 1 a steel one of 120, 2 a long one of cardboard, and 3 has
    // three prongs instead of a blade.
    const float length = costume.weapon == 1 ? 120 : 160;
    const Color blade = costume.weapon == 2 ? cardboard : steel;
    if (costume.weapon == 3)
        for (float y : {-20.0f, 0.0f, 20.0f}) p.line({30, y * 0.4f}, {150, y}, 10, steel);
    else {
        p.polygon({{26, -15}, {length - 30, -15}, {length, 0}, {26, 0}}, mix(blade, shaded(blade), 0.6f));
        p.polygon({{26, 15}, {length - 30, 15}, {length, 0}, {26, 0}}, blade);
    }
    p.line({28, -28}, {28, 28}, 14, look::sun);
}

void drawEyes(Painter& p, Mood mood, int kind) {
    // Six kinds come from two traits: kind % 3 sets the size and kind < 3 the pupil. Kind 4 has
    // size 17 and a pupil of 11. A shocked eye grows by 6 and has the same small pupil for all
    // kinds.
    const float size = 15 + 2 * float(kind % 3) + (mood == Mood::shocked ? 6 : 0);
    const bool blinks = mood == Mood::calm && look::sway(1.7f, kind) > 0.993f;
    for (const float side : {-1.0f, 1.0f}) {
        const Vec2 at{32 + side * 25, 6};
        if (mood == Mood::out) {
            for (float y : {-11.0f, 11.0f}) p.line(at + Vec2{-11, y}, at + Vec2{11, -y}, 7, ink);
        } else if (mood == Mood::joyful || mood == Mood::sneezing || blinks) {
            p.arc(at - Vec2{0, 5}, 13, 7, 20, 160, ink);
        } else {
            const Vec2 gaze = mood == Mood::innocent ? Vec2{-4, 9} : mood == Mood::shocked ? Vec2{} : Vec2{6, 0};
            p.ellipse(at, {size, size * (mood == Mood::sly ? 0.75f : 1.2f)}, white);
            p.circle(at + gaze, mood == Mood::shocked ? 6 : kind < 3 ? 8 : 11, ink);
        }
        // A positive frown brings the brows down to 22 and lowers their inner ends; a negative one
        // raises the inner ends. Multiplying by side mirrors the slope, and a calm brow is level.
        const float frown = mood == Mood::stern || mood == Mood::sly ? 7 : mood == Mood::calm ? 0 : -4;
        const Vec2 brow = at + Vec2{0, frown > 0 ? 22 : size + 15}, slope{13, side * frown};
        p.line(brow - slope, brow + slope, 7, ink);
    }
}

void drawMouth(Painter& p, Mood mood, int kind) {
    const Vec2 at{36, -50};
    const Color lips = rgb(0x942A5A);
    switch (mood) {
        case Mood::innocent: return p.ring(at + Vec2{12, 2}, 8, 7, lips);
        case Mood::shocked:
        case Mood::sneezing: return p.ellipse(at, {15, 19}, lips);
        case Mood::joyful: return p.pie(at + Vec2{0, 10}, 27, 180, 360, lips);
        case Mood::stern:
        case Mood::out: return p.arc(at - Vec2{0, 18}, 18, 7, 45, 135, lips);
        // The kind shows only in moods that have no case above and are not sly: kind 0 starts its
        // arc at 250 degrees, kind 2 at 214, which makes a wider smile.
        default: return p.arc(at + Vec2{0, 16}, 20, 7, mood == Mood::sly ? 200 : 250 - 18 * float(kind), 325, lips);
    }
}

void drawHead(Painter& p, Mood mood, const Costume& costume) {
    const PlayerData& look = costume.look;
    // One number holds both colour and cut. Hair 7 takes colour 3 and cut 1; hair 12, the user's,
    // is the only one to reach the fifth colour and cut 3, so no other number looks like it.
    const Color hair = hairColours[look.hair % 4 + (look.hair == 12 ? 4 : 0)];
    const int cut = look.hair / 4;
    // Hair at the back comes before the skull, which covers its inner edge.
    if (cut == 0) p.roundBox({-100, -66, 90, 130}, 42, shaded(hair));
    if (cut == 1) p.circle({-92, 40}, 36, shaded(hair));
    p.circle({-10, 14}, 88, rounded(hair, {-10, 14}, 88));
    p.ellipse({12, -8}, {78, 76}, Paint::radial({40, 20}, 150, lit(skin), rgb(0xF7B78F)));
    for (int i = 0; i < 4; ++i) p.circle(Vec2{0, 80}.rotated(62 - 30 * float(i)), cut == 2 ? 33 : 26, hair);
    if (cut == 3) p.polygon({{-30, 92}, {-12, 132}, {4, 100}, {34, 124}, {36, 84}}, hair);
    p.circle({-58, -12}, 17, rgb(0xF7B78F));
    p.ellipse({-12, -32}, {18, 12}, look::berry.alpha(0.28f));
    drawEyes(p, mood, look.eye);
    drawMouth(p, mood, look.mouth);
    if (costume.role == Costume::ruler)
        for (float side : {-1.0f, 1.0f}) p.line({42, -27}, {42 + side * 32, -35}, 17, shaded(hair));
    // The nose follows the moustache so that it lies on top. Each step moves it 7 forward and
    // widens it by 7, so its rear edge stays at 33.
    p.ellipse({46 + 7 * float(look.nose), -16}, {13 + 7 * float(look.nose), 12}, rgb(0xF59A7E));
    if (costume.role != Costume::guard) return;
    p.roundBox({-88, 42, 172, 140}, {70, 70, 16, 16}, rounded(rgb(0x42267C), {0, 110}, 80));
    p.line({-76, 50}, {74, 50}, 16, look::sun);
    p.ellipse({40, 176}, {15, 40}, look::berry);
}

void drawTorso(Painter& p, const Costume& costume, Color coat) {
    const bool rules = costume.role == Costume::ruler;
    const float half = rules ? 68 : 54;
    p.roundBox({-half, -22, 2 * half, 168}, {46, 50, 34, 34}, rounded(coat, {0, 60}, 90));
    // The suit is asked first, so a ruler in a suit keeps his broad body but wears shirt and tie
    // in place of the padding.
    if (costume.suit) {
        p.polygon({{-4, 142}, {50, 132}, {30, 50}}, white);
        p.polygon({{26, 132}, {40, 66}, {30, 46}, {18, 66}}, look::berry);
    } else if (rules) {
        p.roundBox({-38, 30, 108, 100}, {24, 40, 40, 24}, rounded(cardboard, {16, 80}, 60));
        p.sparkle({30, 80}, 28, look::paper);
    }
    p.roundBox({-half - 2, 6, 2 * half + 4, 22}, 8, wood);
    p.roundBox({16, 2, 28, 30}, 8, look::sun);
    p.line({-36, 140}, {40, 138}, rules ? 36 : 22, look::paper);
}

}  // namespace

// Tilts the crown's seat about the neck and then takes it through fromTorso(), the same steps by
// which drawPuppet() sets a worn crown. The caller adds the figure's place.
Vec2 crownPlace(const Pose& pose) { return fromTorso(pose, neck + crownSeat.rotated(-pose.head)); }

void drawPuppet(Painter& p, Vec2 place, const Pose& pose, Mood mood, const Costume& costume) {
    // The body number is not checked here, so for all but guards it has to lie within the six
    // coats.
    const Color coat = costume.role == Costume::guard ? look::berry : coats[costume.look.body];
    const Color hose = mix(coat, ink, 0.55f);
    p.push(place);
    // The shadow takes pose.x but not pose.y, so it stays on the floor when the figure rises. At a
    // topple of 90 it shifts by 216 and widens from 120 to 300.
    p.glow({pose.x * unit + pose.facing * pose.topple * 2.4f, 0}, {120 + std::abs(pose.topple) * 2, 28},
           ink.alpha(0.5f));
    if (costume.strings)
        for (const Vec2 knot : {handOf(pose.arm, pose.elbow), handOf(pose.farArm, pose.farElbow), neck}) {
            const Vec2 at = fromTorso(pose, knot);
            // Strings are painted before the figure's own frames are opened, so they neither flip
            // nor topple with it. They draw together towards the top: a hand 100 to the side of
            // the figure's x hangs from a point 30 to the side.
            p.line(at, {at.x * 0.3f + pose.x * unit * 0.7f, 1900}, 2.5f, white.alpha(0.55f));
        }
    // Edge on, a card keeps a little thickness.
    const float flip = std::copysign(std::max(0.08f, std::abs(pose.facing)), pose.facing);
    p.push(Vec2{pose.x, pose.y} * unit, 0, {flip, 1});
    p.push({}, -pose.topple);
    const Vec2 hip{0, hipHeight(pose)};

    // The torso's frame is opened twice, because the legs have to lie between the far arm and cape
    // behind and the torso in front.
    p.push(hip, -pose.lean);
    drawArm(p, pose.farArm, pose.farElbow, shaded(coat));
    if (costume.role == Costume::ruler) {
        // The cape trails 140 behind an upright ruler and, at a topple of 90, only 68, give or
        // take the sway.
        const Vec2 hem{-140 + 0.8f * std::abs(pose.topple) + 10 * look::sway(4), -84};
        p.polygon({{-50, 140}, {hem.x * 0.66f, 60}, hem, {-10, -100}, {20, 120}},
                  Paint::linear({0, 140}, look::berry, hem, shaded(look::berry)));
        p.line(hem, {-10, -100}, 26, look::paper);
    }
    p.pop();
    drawLeg(p, hip + Vec2{8, 0}, pose.farLeg, pose.farKnee, shaded(hose), shaded(wood));
    drawLeg(p, hip - Vec2{8, 0}, pose.leg, pose.knee, hose, wood);

    p.push(hip, -pose.lean);
    drawTorso(p, costume, coat);
    p.push(neck, -pose.head);
    p.push(faceCentre);
    drawHead(p, mood, costume);
    p.pop();
    if (costume.crowned) {
        p.push(crownSeat, 0, {std::copysign(1.0f, flip), 1});  // a sprite is never mirrored
        p.picture("crown", Vec2{}, crownHeight);
        p.pop();
    }
    p.pop();
    if (costume.weapon >= 0) {
        // The weapon comes before the near arm, so that the fist closes over the grip.
        p.push(handOf(pose.arm, pose.elbow), pose.arm + pose.elbow + pose.wrist - 20);
        drawWeapon(p, costume);
        p.pop();
    }
    drawArm(p, pose.arm, pose.elbow, coat);
    // Closes the frames of hip, topple, facing and place, in that order; a push added above
    // without its own pop would shift whatever is painted next.
    for (int i = 0; i < 4; ++i) p.pop();
}

}  // namespace Tovani::Game::Explore::King
