/*
 * Runs and draws a jumping game in which a face must match the colour of each block it lands on.
 * The face stays at a fixed x while blocks and kitchen slide past. `update` turns taps into swaps,
 * advances the `Bouncing` rules and passes the resulting event to `PlayerBounce` or `GameOver`.
 * These set the stamps `landed` and `lost`, from which `drawFace` works out its animations. The
 * speed of the run is kept in `Time::scale`, so it has to be set back when a run ends.
 */
#include "games/casual/jumpgame/field.h"

#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "games/casual/jumpgame/kitchen.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/start_prompt.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Casual::JumpGame {

using namespace engine;

namespace {

constexpr float unit = 160, faceRadius = 116;
// The point where the face's lower edge touches a block. Rule coordinates are scaled by `unit` and
// added to it.
constexpr Vec2 landing{-250, rowTop};

}  // namespace

void Field::awake() {
    object().stretched();
    game.emplace(dice());
    AudioEnabled = settings().getInt("Audio", 1) == 1;
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
    // The first points come by themselves, so the hand stays for a few more.
    object().child("Hand").ordered(3).add<look::Hand>([this] {
        const bool learning = shell.playing() && std::max(shell.user().score, shell.user().best_score) < 6;
        // While the run hangs before the first tap the start prompt shows the same gesture, so
        // this hand keeps out then.
        return learning && mustSwap() && !waitsForSwap() ? look::Gesture::tap({230, 20}) : look::Gesture{};
    });
    addStartPrompt(shell, "点一下变脸，才踩得住炉子",
                   [this] { return waitsForSwap() ? look::Gesture::tap({230, 20}) : look::Gesture{}; });
}

// `travelled` and `heat` carry over, so the kitchen neither jumps nor changes colour abruptly
// between runs.
void Field::startRun() {
    game.emplace(dice());
    lost.clear();
    swapped = false;
}

bool Field::mustSwap() {
    const BlockControl* next = game->blocks.below(game->player.untilLanding());
    // Compares with the look, which a tap changes at once, rather than with `isBlue`, which can
    // lag behind it. No block below means nothing to match.
    return next && next->isBlue != game->player.looksBlue;
}

// Who has never played hangs over the first stove until the first tap.
bool Field::waitsForSwap() {
    return !swapped && shell.user().best_score == 0 && mustSwap() && game->player.untilLanding() < 0.6f;
}

Vec2 Field::middleOfFace() const { return landing + Vec2{0, game->player.y * unit + faceRadius}; }

void Field::update() {
    // Moves `heat` towards 0 for blue and 1 for red. A frame of 0.05 seconds closes 30 percent of
    // the gap; the limit of 1 keeps a long frame from overshooting.
    heat += ((game->player.looksBlue ? 0.0f : 1.0f) - heat) * std::min(1.0f, 6 * Time::delta);
    // Points are stored with the distance travelled added, and `drawFace` takes it off again, so
    // older points drift to the left. This is above the `playing` check, so the trail keeps
    // following outside a run.
    trail.follow(middleOfFace() + Vec2{travelled, 0});
    if (!shell.playing()) return;
    // Taps are handled before the check for waiting, so the first tap releases the hanging face in
    // the same frame.
    if (anyTap() && game->tap()) swap();
    if (waitsForSwap()) return;
    // Uses the blocks' own speed, which keeps the kitchen in step with them.
    travelled += BlockControl::speed * unit * Time::delta;
    const Bouncing::Event event = game->advance(Time::delta);
    if (event == Bouncing::Event::bounced) PlayerBounce();
    else if (event != Bouncing::Event::none) GameOver(event);
}

void Field::swap() {
    swapped = true;
    sounds().play(game->player.looksBlue ? "frost" : "flare");
    bursts->spark(middleOfFace(), faceRadius + 20);
}

void Field::PlayerBounce() {
    const int score = ++shell.user().score;
    Time::scale = spedUp(Time::scale);
    landed.mark();
    // Steps through five variants: scores 1 to 5 play 1 to 5, and score 6 starts again at 1.
    if (AudioEnabled) sounds().play("boing", {.variant = 1 + (score - 1) % 5});
    bursts->dust(landing);
    bursts->crumbs(landing, game->player.isBlue ? cold : hot, 7);
    if (score % 10 == 0) look::shoutOut(object(), {200, 120}, score <= 30 ? "加速啦" : "稳住", shell.palette, 104);
}

void Field::GameOver(Bouncing::Event why) {
    const Player& player = game->player;
    // The order matters. A fall comes first, then a look that had changed before `isBlue`
    // followed. Only after that does the colour alone tell whether the face melted or froze.
    const char* reason = why == Bouncing::Event::fell        ? "掉下去了"
                         : player.isBlue != player.looksBlue ? "变得太晚了"
                         : player.isBlue                     ? "被炉子烫化了"
                                                             : "被冰块冻住了";
    // Without this the closing animation and the next run would keep the raised speed.
    Time::scale = 1;
    lost.mark();
    if (AudioEnabled) sounds().play("fail");
    bursts->crumbs(middleOfFace(), player.isBlue ? cold : hot, 16);
    look::shoutOut(object(), {-60, 90}, reason, shell.palette, 100);
    // The delay leaves time for the melting, which takes 0.8 seconds, before the run ends.
    shell.endRun({.reason = reason, .delay = 1.1f});
}

void Field::draw(Painter& p) {
    drawKitchen(p, object().rect(), shell.palette, travelled, heat);
    for (const BlockControl& block : game->blocks.blockFamily) {
        const Vec2 top = landing + block.position * unit;
        // Skips blocks still beyond the right edge and those that have sunk more than 80 below the
        // bottom.
        if (top.x > 800 || top.y < object().rect().y - 80) continue;
        if (!block.sinceTouch) p.glow({top.x, -628}, {230, 26}, shell.palette.deep.alpha(0.35f));
        (block.isBlue ? drawIce : drawStove)(p, top, BlockControl::width * unit);
    }
    drawFace(p);
}

void Field::drawFace(Painter& p) const {
    const Player& player = game->player;
    const Color color = player.looksBlue ? cold : hot;
    const Vec2 middle = middleOfFace();
    p.push({-travelled, 0});
    trail.draw(p, 150, color.alpha(0.55f));
    p.pop();
    p.glow(middle, {210, 210}, color.alpha(0.5f));
    // Goes from 0 at the tap to 1 after `swapTime`. It hides the field of the same name in this
    // method.
    const float swapped = clamp01(player.sinceTap / Player::swapTime);
    if (swapped < 1 && !game->over) p.ring(middle, faceRadius + 130 * swapped, 26 * (1 - swapped), color);

    const bool melts = lost.marked() && player.isBlue;
    // Positive values flatten the face and negative ones stretch it. A speed of 10 without a fresh
    // landing gives -0.12, so 0.88 in width and 1.12 in height. A frozen face keeps its shape.
    const float squash = melts           ? 0.5f * ease::outCubic(lost.share(0.8f))
                         : lost.marked() ? 0
                                         : 0.3f * landed.left(0.16f) - 0.012f * std::fabs(player.velocity);
    if (melts) p.ellipse(landing, Vec2{210, 24} * lost.share(0.6f), mix(cold, white, 0.4f));
    // Lowering the middle by what the flattening takes off keeps the lower edge in place: at 0.5
    // the half height is 58 and the middle sinks by 58.
    p.push(middle - Vec2{0, faceRadius * squash}, 0, {1 + squash, 1 - squash});
    // The new face begins upside down and turns upright during the swap, in opposite directions
    // for the two colours. Once the run is over it is upright at once.
    const float turn = game->over ? 0 : (player.looksBlue ? -180 : 180) * (1 - ease::outQuad(swapped));
    p.picture(player.looksBlue ? "cold-face" : "hot-face", Vec2{}, 2.2f * faceRadius, white, turn);
    p.pop();
    if (lost.marked() && !melts) {
        const float side = 2.4f * faceRadius;
        // The block of ice grows upwards from the landing point to 278 in height, and `outBack`
        // lets it shoot slightly past that before it settles.
        p.roundBox({middle.x - side / 2, landing.y, side, side * ease::outBack(lost.share(0.35f))}, 44,
                   mix(cold, white, 0.55f).alpha(0.62f));
    }
}

}  // namespace Tovani::Game::Casual::JumpGame
