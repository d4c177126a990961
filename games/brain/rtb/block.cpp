/*
 * Turns swipes and held arrow keys into rolls of the block and acts them out over time. Input ends
 * up in waiting; update takes it from there and starts a roll, which asks the level for the
 * outcome first, then animates the roll, the effects of the tiles and the ending. Being ready for
 * a turn is the gate: it is closed before a roll starts and opens again once the block rests, so
 * two rolls never overlap. The block in now runs ahead of the picture, which catches up frame by
 * frame.
 */
#include "games/brain/rtb/block.h"

#include "engine/input/input.h"
#include "engine/sound/sound.h"
#include "games/brain/rtb/pantry.h"

namespace Tovani::Game::Brain::RTB {

using namespace engine;

namespace {

constexpr float speed = 10;  // degrees in a sixtieth of a second
// A quarter turn takes 90 / 10 = 9 sixtieths, or 0.15 seconds.
constexpr float rollTime = 90 / speed / 60, sinkTime = 40.0f / 60, bumpTime = 0.2f;

}  // namespace

// Keeps references to the shell, level and floor, which must outlive the player.
Player::Player(Shell& shell, const Level& level, Floor& floor)
    : shell(shell),
      level(level),
      floor(floor),
      now(level.playerPos()),
      cheese(cheeseMesh()),
      rind{.color = white, .gloss = 0.2f, .glow = rgb(0x281E00)} {}

void Player::awake() { object().at(centreOf(now)).setRotation(upright()); }

std::optional<Roll> Player::Swipe() {
    // A press on a control leaves no starting point, so its release is not taken for a swipe.
    if (Input::pressed()) downPos = Input::overControl() ? std::nullopt : std::optional(Input::position());
    if (!Input::released() || !downPos) return {};
    const Vec2 diffPos = Input::position() - *std::exchange(downPos, {});
    return rollOfSwipe(diffPos.x, diffPos.y);
}

void Player::update() {
    // A pause forgets a swipe half made and a roll still waiting, so neither starts on its own
    // afterwards.
    if (!shell.playing()) return downPos.reset(), waiting.reset();
    // A swipe counts at rest or during the roll itself, where the latest one wins; during a bump,
    // a tile's effect or an ending it is dropped.
    if (const auto swiped = Swipe(); swiped && (readyTurn || rolling)) waiting = swiped;
    if (!readyTurn) return;
    constexpr Key::Code arrows[]{Key::Up, Key::Down, Key::Right, Key::Left};
    // The arrows stand in the order of allRolls. Running backwards lets the first of them win when
    // several are held, and a held key replaces a swipe.
    for (int i = 3; i >= 0; --i)
        if (Input::held(arrows[i])) waiting = allRolls[i];
    if (!waiting) return;
    readyTurn = false;
    run(roll(*std::exchange(waiting, {})));
}

Routine Player::roll(Roll way) {
    const Turn turn = level.turn(now, way);
    // The poses below are reckoned from this start and not from the previous frame, so no error
    // adds up.
    const Block from = now;
    const Quat before = object().rotation();
    if (turn.fate == Fate::stays) {
        sounds().play("thud");
        for (const look::Stamp began = look::Stamp::now(); began.since() < bumpTime; co_await seconds(0)) {
            // At a hump of 1 the block tips by 0.12 * 90 = 10.8 degrees against what stops it.
            const float share = 0.12f * began.hump(bumpTime);
            object().at(centreInRoll(from, way, share)).setRotation(tipped(placeOf(stepOf(way)), 90 * share) * before);
        }
        // The loop ends by the clock, not at a tilt of zero, so the start pose is put back
        // exactly.
        object().at(centreOf(from)).setRotation(before);
        readyTurn = true;
        co_return;
    }
    // Set before the animation, so block() already tells the new place while the picture still
    // rolls there.
    now = now.rolled(way);
    floor.lvlHints.clear();
    rolling = true;
    for (const look::Stamp began = look::Stamp::now();; co_await seconds(0)) {
        const float share = began.share(rollTime);
        object().at(centreInRoll(from, way, share)).setRotation(tipped(placeOf(stepOf(way)), 90 * share) * before);
        // Tested after drawing, so the last pose is the full quarter turn however long the frames
        // are.
        if (share >= 1) break;
    }
    rolling = false;
    // A block that falls without having touched off a tile makes no sound or dust of landing.
    if (turn.fate != Fate::falls || !turn.effects.empty()) {
        sounds().play("swipe", {.pitch = now.onOneTile() ? 1.2f : 1});
        shell.bursts().dust(shell.seenAt(groundOf(now) - Vec3{0, 0, static_cast<float>(now.depth) / 2}).xy());
    }
    for (std::size_t i = 0; i < turn.effects.size(); ++i)
        co_await act(turn.effects[i], i + 1 == turn.effects.size() && turn.fate == Fate::rests);

    while (!shell.playing()) co_await seconds(0);  // a paused run can't end
    readyTurn = turn.fate == Fate::rests;
    onLanded(turn.fate);
    if (turn.fate == Fate::sinks) {
        sounds().play("complete");
        co_await glide(groundOf(now) + Vec3{0, 0.04f, 0}, 0.12f, sinkTime);
    } else if (turn.fate == Fate::isLowered) {
        sounds().play("complete");
        co_await seconds(endPause);
        constexpr float lowered = -0.6f, lowering = 1.5f;
        // The dish sinks as far as the cheese's centre does: from a centre at height 1 down to
        // -0.6 makes 1.6.
        floor.lowerEnd(centreOf(now).y - lowered, lowering);
        co_await glide(groundOf(now) + Vec3{0, lowered, 0}, static_cast<float>(now.height), lowering);
    } else if (!readyTurn) {
        if (turn.fate == Fate::breaksThrough) {
            floor.breakTile(now.at);
            sounds().play("break");
            shell.bursts().crumbs(shell.seenAt(groundOf(now)).xy(), crackerBrown);
        }
        co_await Respawn(way);
    }
}

// The scale along x is half the length, so a length of 2 is a scale of 1. Starting from the
// present place and scale lets one glide follow another.
Routine Player::glide(Vec3 to, float length, float time) {
    object().setRotation(upright());
    const Vec3 from = object().position(), size = object().scale();
    for (const look::Stamp began = look::Stamp::now();; co_await seconds(0)) {
        const float share = began.share(time);
        object().at(mix(from, to, share)).setScale({mix(size.x, length / 2, share), 1, 1});
        if (share >= 1) break;
    }
}

Routine Player::act(Turn::Effect effect, bool last) {
    const Block after = effect.after;
    const auto spark = [this](Index cell) { shell.bursts().spark(shell.seenAt(placeOf(cell)).xy()); };
    if (effect.tile == Tile::Feature1) {
        floor.Feature1();
        sounds().play("unlock");
        // Of the walls only the one that find gives sparks, the same one that the floor sinks.
        for (Index cell : level.tiles.cells())
            if (level.at(cell) == Tile::Hidden || cell == level.find(Tile::Wall)) spark(cell);
    } else if (effect.tile == Tile::In) {
        // A roll still waiting was swiped before the jump and would otherwise start from the new
        // place.
        waiting.reset();
        sounds().play("whoosh");
        spark(now.at);
        co_await glide(groundOf(now) - Vec3{0, 0.05f, 0}, 0.02f, 0.5f);
        co_await seconds(1);
        object().at(groundOf(after) + Vec3{0, 0.2f, 0});
        sounds().play("stretch");
        spark(after.at);
        co_await glide(centreOf(after), 2, 1);
        co_await seconds(0.5f);
    } else {
        waiting.reset();
        sounds().play(effect.tile == Tile::ScaleUp ? "stretch" : effect.tile == Tile::ScaleDown ? "shrink" : "slide");
        spark(now.at);
        co_await glide(centreOf(after), static_cast<float>(after.height), 0.2f);
        // Holds back the next turn for a moment when this effect is what the turn ends with.
        if (last) co_await seconds(0.8f);
    }
    now = after;
}

// It topples towards the half that nothing carries, or on the way it was going.
Routine Player::Respawn(Roll way) {
    dying = true;
    sounds().play("fail");
    const bool near = level.carries(now.at, now.switched), far = level.carries(now.far(), now.switched);
    const Vec3 towards = near != far ? placeOf(near ? now.far() - now.at : now.at - now.far()) : placeOf(stepOf(way));
    // Held at one end it tips fast and slides off by up to 1.6 * 0.5 = 0.8 of a tile; with nothing
    // under it, it turns slowly, and with both ends held it drops straight.
    const float spin = near && far ? 0 : near || far ? 330 : 120, drift = near != far ? 1.6f : 0;
    const Vec3 from = object().position(), size = object().scale();
    const Quat before = object().rotation();
    for (const look::Stamp began = look::Stamp::now(); began.since() < 1.3f; co_await seconds(0)) {
        const float t = began.since();
        object().at(from + towards * (drift * std::min(t, 0.5f)) - Vec3{0, 7 * t * t, 0});
        object().setRotation(tipped(towards, spin * t) * before);
        // 1.69 is 1.3 squared, so it shrinks to nothing just as the fall ends: at 0.65 seconds it
        // still has 0.75 of its size. The floor of 0.01 keeps the scale above zero.
        object().setScale(size * std::max(0.01f, 1 - t * t / 1.69f));
    }
    // The controller also reads this, to let the mouse come out again.
    setEnabled(false);
}

void Player::drawMeshes(Renderer& renderer) {
    const Vec3 at = object().position();
    if (!dying && object().scale().x > 0.2f) renderer.contactShadow({at.x, 0.01f, at.z}, 0.75f);
    renderer.mesh(cheese, object().world(), rind);
}

}  // namespace Tovani::Game::Brain::RTB
