/*
 * Turns the events of a flight into sounds and effects, and paints the world from the state of
 * `control`. `show` sets off what belongs to one moment, such as a blast or a bolt, and
 * `drawWorld` then paints it in the frames that follow. `ending` words the result by what the bird
 * struck.
 */
#include "games/crackpot/rb/desert.h"

#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "games/crackpot/rb/scenery.h"
#include "platform/account/notices.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Crackpot::RB {

using namespace engine;
using Flight::Event;

void Desert::show(const Event& event) {
    const Vec2 at = seen(event.at);
    if (event.kind == Event::flapped) {
        sounds().play("wing");
    } else if (event.kind == Event::scored) {
        // The variants go round from 1 to 5: a score of 5 plays the fifth, 6 the first again.
        // `control.score` must already include this point. Each fifth point also gets words in
        // place of the "+1".
        sounds().play("point", {.variant = 1 + (control.score - 1) % 5});
        look::shoutOut(*world, at + Vec2{230, 40}, control.score % 5 ? "+1" : "势不可挡", shell.palette);
    } else if (event.kind == Event::burst) {
        sounds().play("explosion");
        effects.LoadEffect(at, event.halfGap * unit);
        bursts->spark(at, 170);
    } else if (event.kind == Event::struck) {
        const bool ground = control.struck == Flight::Solid::ground;
        sounds().play("thunder");
        // The bolt is moved from the bird's place towards what it struck: down for the ground, to
        // the right for a column.
        effects.LoadLightningEffect(at + (ground ? Vec2{0, -50} : Vec2{50, 0}));
        bursts->crumbs(at, ember, 14);
    }
}

Ending Desert::ending() {
    Ending end{.reason = control.struck == Flight::Solid::ground ? "栽进沙子里了" : "撞到陶柱了"};
    if (settings().getInt("revive") > 2)
        end.buttons = {{"ui/heart", "复活", [] { toast("您本局复活道具已全部用完！"); }}};
    return end;
}

void Desert::drawWorld(const Flight::Frame& frame) {
    Painter& p = frame.p;
    const Rect all = frame.all;
    const Scenery scenery{frame};
    scenery.drawDistance();
    if (!control.bird.isDead) scenery.drawWind(-control.scrollSpeed);
    for (const Flight::Column& column : control.pool.columns)
        for (float side : {-1.0f, 1.0f})
            scenery.drawPipe(seen(column.at + Vec2{0, side * column.halfGap}), side, column.index);
    effects.drawExplosions(p, shell.palette, {all.x, groundLine(), all.w, all.top() - groundLine()});
    drawOmen(p, all);
    // The sand comes after the columns and the blasts and so covers their lower ends. The phoenix
    // comes last, so that neither the storm nor the bolt hides it.
    scenery.drawSand();
    effects.drawLightning(p, all);
    scenery.drawStorm(effects.flash());
    drawPhoenix(p);
}

// Columns come too fast to be waited for: a sign at the edge tells where the next gap will be.
void Desert::drawOmen(Painter& p, Rect all) const {
    // The seconds until the next column. The sign shows for the last 1.3 of them and grows during
    // the first quarter second, so it has its full size when 1.05 are left.
    const float due = Flight::ColumnPool::spawnRate - control.pool.timeSinceLastSpawned;
    if (control.gameState != Flight::GameState::running || due > 1.3f) return;
    const Vec2 at{all.right() - 100 + 8 * look::sway(12), seen({0, control.pool.nextHeight}).y};
    p.push(at, 0, Vec2{1, 1} * ease::outBack(clamp01((1.3f - due) / 0.25f)));
    p.circle({}, 56, white);
    p.circle({}, 47, shell.palette.pop);
    p.picture("ui/arrow-right", Vec2{}, 62);
    p.pop();
}

void Desert::drawPhoenix(Painter& p) const {
    const Vec2 at = seen(control.bird.at());
    const bool dead = control.bird.isDead;
    for (int i = 0; !dead && i < 14; ++i) {
        // The 14 sparks are spread evenly over a cycle of about 0.45 seconds. Each shrinks to
        // nothing by its end, so its return to the bird isn't seen.
        const float age = look::wrapped(static_cast<float>(Time::now) * 2.2f + i / 14.0f, 1);
        // The trail streams to the left and bends against the bird's vertical speed: it sinks
        // behind a climbing bird and rises behind a falling one.
        const Vec2 way{-40 - 190 * age, -26 - control.bird.velocity * 22 * age + (look::scatter(i, 90) - 45) * age};
        p.circle(at + way, 24 * (1 - age), mix(look::sunLight, ember, clamp01(age * 1.8f)).alpha(0.85f));
    }
    if (!dead) p.glow(at, {160, 160}, look::sunLight.alpha(0.55f));
    const float beat = dead ? 0 : 0.22f * flapped.hump(0.28f);
    // A dead bird rolls over within 0.6 seconds and no longer follows its tilt.
    p.push(at, dead ? -200 * died.share(0.6f) : tilt() * 0.7f - 14, {1 + beat * 0.6f, 1 - beat});
    p.picture("phoenix-bird", Vec2{}, 172, white.alpha(dead ? 1 - 0.3f * died.share(0.3f) : 1));
    p.pop();
}

}  // namespace Tovani::Game::Crackpot::RB
