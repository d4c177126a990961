/*
 * Runs the scene around the rules: update() passes the finger to CubeJump, advances it, and turns
 * the events it hands back into sounds, sparks, score and new meshes. The drawing methods read the
 * run without changing it. Squash, flight and loss are decided in the rules, while the greeting
 * hop, the wobble and the camera's swing live here and have no effect on them.
 */
#include "games/agile/jp/play.h"

#include "engine/data/settings.h"
#include "engine/draw/renderer.h"
#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "games/agile/jp/menus.h"
#include "games/agile/jp/sky.h"
#include "platform/kit/counter_place.h"
#include "platform/kit/fingers.h"
#include "platform/kit/start_prompt.h"
#include "platform/kit/wardrobe/over_play.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::JP {

using namespace engine;

void Play::awake() {
    camera = shell.deepWorld({0, 0, -13});
    placeCamera();
    addSky(shell, *camera, run);
    for (int i = 0; i < blockColors; ++i) bricks[i] = {.color = brickColor(i), .gloss = 0.25f};
    RightMat(cubeSkins().worn());
    shell.over().child("Signs").add<look::Drawing>([this](Painter& p, Rect) { drawSigns(p); });
    addStartPrompt(shell, "按住蓄力，松手起跳", [this] {
        return run.opening >= 0 && study ? look::Gesture::hold({{-200, -380}}, 0.7f) : look::Gesture{};
    });
}

void Play::start() { sounds().setMasterVolume(musicIsOn() ? 1 : 0); }
// The master volume outlasts the scene, so it goes back to full for whatever comes next.
void Play::onDestroy() { sounds().setMasterVolume(1); }

void Play::RightMat(int skin) {
    robot = Robot(skin);
    casing.color = robot.color;
}

look::Readings Play::readings() const {
    if (run.opening < 0) return {};
    return {.counters = {{"diamond-with-a-dot", static_cast<double>(settings().getInt("Diamonds"))}}};
}

std::vector<look::Panel::Choice> Play::ways() {
    const auto shop = [this] {
        settings().setText("Cube", "Open");
        openWardrobeRow(shell, cubeSkins(),
                        {.mesh = [](int skin) { return Robot(skin).whole(); },
                         .onWorn = [this](int skin) { RightMat(skin); },
                         .title = "商店",
                         .refusesSilently = true});
    };
    return {{"ui/store", "商店", shop}, {"ui/more", "更多", [this] { openMore(shell); }}};
}

void Play::update() {
    if (Time::delta == 0) return;
    if (shell.playing()) readFinger();
    const bool hadNext = run.blocks.hasNext;
    const CubeJump::Events events = run.advance(Time::delta, dice());
    // The meshes move up just as the blocks did inside advance(): next becomes now, now becomes
    // old. A new mesh is built on a landing, and at the first spawn, which comes without one,
    // because only then does the next block's width change.
    if (events.landed) oldBrick = std::exchange(nowBrick, nextBrick);
    if (events.landed || hadNext != run.blocks.hasNext) nextBrick = brick(run.blocks.blockInst.width);
    show(events);
    // lose stays set once the run is lost, so playing() has to keep this from happening again on
    // the next frame.
    if (run.lose != CubeJump::Loss::none && shell.playing()) PlayerLose();
    swing = clamp01(swing + (run.hard ? 1 : -1) * Time::delta / 0.8f);
    placeCamera();
}

// A finger that comes down too early begins to squash as soon as the cube is ready.
void Play::readFinger() {
    if (pressedOnPlay()) {
        if (run.opening >= 0) fingerDown = true;
        else run.opening = 0, sounds().play("boing");
    }
    // press() refuses while the cube isn't ready, and again once it is winding up, so it can be
    // tried each frame and the sound still starts once.
    if (fingerDown && run.press()) study = false, sounds().play("wind_up");
    if (Input::held()) return;
    fingerDown = false;
    if (!run.release()) return;
    sounds().stopEffects();
    sounds().play("boing");
    shell.bursts().dust(shell.seenAt(run.at - Vec2{0, 0.5f}).xy());
}

void Play::show(CubeJump::Events events) {
    if (events.bumped) sounds().play("thud");
    if (events.touched) {
        touched.mark();
        casing.color = brickColor(run.blocks.blockInst.color);
        sounds().play("land");
        shell.bursts().dust(shell.seenAt(run.at - Vec2{0, 0.5f}).xy());
    }
    if (events.diamond) CollectDiamond();
    if (!events.landed) return;
    shell.user().score = run.count_blocks;
    // Five variants in turn: landings 1 to 5 play 1 to 5, the sixth plays 1 again.
    sounds().play("click_in", {.variant = 1 + (run.count_blocks - 1) % 5});
    shell.bursts().spark(shell.seenAt(run.at).xy(), 120);
    shell.shout(run.at + Vec2{0, 1.4f}, "+1");
}

void Play::CollectDiamond() {
    settings().add("Diamonds", 1);
    settings().save();
    sounds().play("collect");
    shell.bursts().flight("diamond-with-a-dot", shell.seenAt(run.at).xy(), firstCounterPlace() - stage().screen() / 2,
                          1);
}

void Play::PlayerLose() {
    using enum CubeJump::Loss;
    sounds().play("fail");
    camera->shake(0.06f);
    shell.endRun({.reason = run.lose == stayed     ? "还在原地，多按一会儿"
                            : run.lose == tooShort ? "跳得太近了"
                                                   : "跳得太远了",
                  .buttons = {ways().front()},
                  .delay = 0.5f});
}

void Play::placeCamera() {
    const float t = smoothstep(0, 1, swing);
    // The camera backs off from one fixed point along its own view, so that point stays centred
    // through the swing. Half way, at t = 0.5, it is 12.7 away with a yaw of -35.
    const Quat turn = Quat::euler({mix(19.0f, 29.43f, t), mix(-10.0f, -60.0f, t), 0});
    camera->object().at(Vec3{0.05f, 0.3f, 0} - turn * Vec3{0, 0, mix(13.2f, 12.2f, t)}).setRotation(turn);
}

void Play::drawSigns(Painter& p) const {
    if (const Block& next = run.blocks.blockInst; next.diamond) {
        const Vec2 at = shell.seenAt(next.at + Vec2{0, 0.85f + 0.06f * look::sway(4)}).xy();
        p.glow(at, {110, 110}, white.alpha(0.7f));
        p.picture("diamond-with-a-dot", at, 104);
    }
    if (run.opening >= 0 || !shell.playing()) return;
    p.pushAlpha(0.45f + 0.55f * slowPulse());
    p.text("点击开始", {0, -560}, look::shout(shell.palette, 108));
    p.popAlpha();
}

void Play::drawMeshes(Renderer& renderer) {
    const SpawnBlocks& blocks = run.blocks;
    renderer.mesh(nowBrick, {.origin = blocks.nowBlock.at}, bricks[blocks.nowBlock.color]);
    if (blocks.hasNext) renderer.mesh(nextBrick, {.origin = blocks.blockInst.at}, bricks[blocks.blockInst.color]);
    // The old block fades over the last unit of its climb to 5: at 4.6 its alpha is 0.4, and at 5
    // it is no longer drawn.
    leaving.color = brickColor(blocks.oldBlock.color).alpha(clamp01(5 - blocks.oldBlock.at.y));
    if (blocks.hasOld && leaving.color.a > 0) renderer.mesh(oldBrick, {.origin = blocks.oldBlock.at}, leaving);
    for (int i = 0; i < 3; ++i) {
        // The three opening bricks leave half a second apart. At 1.2 s gone is 1.2, 0.7 and 0.2:
        // the first is no longer drawn, the second is 8.4 up, the third 2.4.
        const float step = static_cast<float>(i), gone = std::max(0.0f, run.opening - 0.5f * step);
        const Vec3 at{1.1f * step - 0.3f, 0.7f - 1.2f * step + 0.1f * look::sway(2, i) + 12 * gone};
        if (gone < 1)
            renderer.mesh(introBrick, Affine::of(at, Quat::euler({0, 25 * look::sway(0.7f, i), 0}), {1, 1, 1}),
                          bricks[i + 1]);
    }
    drawRobot(renderer);
}

void Play::drawRobot(Renderer& renderer) {
    // Goes from 0 to 1 in the first half second. The hop peaks at 0.6 half way and is 0 at both
    // ends, and the turn is a full 360, so the cube ends as it began.
    const float greeting = run.opening < 0 ? 0 : clamp01(run.opening / 0.5f);
    const float tall = run.scaleY * (1 - 0.3f * touched.wobble(0.45f, 20)) + (run.animate ? 0 : 0.02f * look::sway(5));
    const float wide = 1 + (1 - tall) * 0.45f;
    constexpr float size = 1.3f;  // larger than the cube of the rules, on the same soles
    // Keeps the soles on the block whatever the drawn height. The rules' cube has its middle 0.5
    // above them, the drawn one 0.65 when upright, so it is raised by 0.15; squashed to 0.4, it is
    // lowered by 0.24.
    const Vec3 at = run.at + Vec2{0, (size * tall - 1) / 2 + 2.4f * greeting * (1 - greeting)};
    const Quat turn =
        Quat::euler({0, 0, run.tumble + 2 * run.velocity.y}) * Quat::euler({0, 360 * greeting - 28 - 34 * swing, 0});
    const Affine place = Affine::of(at, turn, Vec3{wide, tall, wide} * size);
    renderer.mesh(robot.casing, place, casing);
    renderer.mesh(robot.trim, place, trim);
    // A standing cube is 0.825 above the block's middle, inside the band from 0.8 to 2, and casts
    // its shadow from height 0. Near a block's edge or higher up there is none.
    for (const Block& block : {run.blocks.nowBlock, run.blocks.blockInst})
        if (const Vec2 off = run.at - block.at; std::fabs(off.x) < block.width / 2 - 0.3f && off.y > 0.8f && off.y < 2)
            renderer.contactShadow({at.x, block.at.y + blockHalfHeight + 0.01f, 0}, 0.4f, off.y - standHeight);
}

}  // namespace Tovani::Game::Agile::JP
