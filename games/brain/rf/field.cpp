#include "games/brain/rf/field.h"

#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/brain/rf/bay.h"
#include "games/brain/rf/progress.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::RF {

using namespace engine;

namespace {

constexpr int ladderSteps = 10;

void PlayOneShot(Name clip, int variant = 0) {
    if (isSoundOn()) sounds().play(clip, {.variant = variant, .vary = false, .shared = false});
}

}  // namespace

void Field::awake() { bursts = &object().child("Bursts").add<look::Bursts>(palette); }

void Field::LevelLoad(Level level) {
    game = GameManager(std::move(level));
    game.bounds = Rect::centred({}, stage().screen() / unit);
    cursor = {};
    hintShown = false;
    trail.clear();
    shown.assign(game.obstacles.currentLevel.Figures.size(), {});
    for (Shown& state : shown) state.fade.MakeTransparent(1, 0.5f);
}

void Field::Press(Vec2 posPress, int finger) {
    if (cursor.finger || !game.Press(posPress)) return;
    cursor = {finger, posPress, posPress, true};
    trail.clear();
    PlayOneShot("pop");
}

bool Field::UnPress() {
    cursor.finger.reset();
    if (!game.Throw(cursor.pointer)) return false;
    PlayOneShot("flick");
    return true;
}

void Field::update() {
    if (Time::delta <= 0) return;
    game.tick();
    if (game.ball.CanMove) trail.follow(game.ball.position);
    for (const Event& event : std::exchange(game.obstacles.events, {})) show(event), onEvent(event);
    for (std::size_t i = 0; i < shown.size(); ++i) {
        const bool gone = game.obstacles.currentLevel.Figures[i].isTrigger;
        shown[i].fade.MakeTransparent(gone ? 0 : 1, gone ? 0.1f : 0.4f);
    }
}

void Field::show(const Event& event) {
    if (event.figure >= 0) {
        shown[event.figure].touched.mark();
        shown[event.figure].strokeAt = game.obstacles.currentLevel.Figures[event.figure].shape.at;
    }
    if (event.kind == Event::disappeared) {
        PlayOneShot("WhiteHit", std::min(event.hits, ladderSteps) - 1);
        bursts->spark(shown[event.figure].strokeAt * unit, 110);
    } else if (event.kind == Event::kicked) {
        PlayOneShot("Kick");
        bursts->dust(event.at * unit);
    } else if (event.kind == Event::stopped) {
        trail.clear();
        bursts->dust(event.at * unit);
        if (!game.obstacles.isCurrentLevelPassed) PlayOneShot("plop");
    }
}

void Field::draw(Painter& p) {
    p.push({}, 0, {unit, unit});
    const auto& figures = game.obstacles.currentLevel.Figures;
    for (const Figure& figure : figures)
        if (figure.mover.isMovable) p.line(figure.mover.startPos, figure.mover.endPos, 0.1f, white.alpha(0.55f));
    for (std::size_t i = 0; i < figures.size(); ++i) {
        const Figure& figure = figures[i];
        if (figure.isTrigger) drawStroke(p, figure, shown[i]);
        if (shown[i].fade.alpha() <= 0) continue;
        const float scale = figure.NotDisappear ? Tools::ScalePingPong(shown[i].touched.since(), 1.08f, 0.1f) : 1;
        p.push(figure.shape.at, 0, {scale, scale});
        p.pushAlpha(shown[i].fade.alpha());
        drawFigure(p, figure, palette);
        p.popAlpha();
        p.pop();
    }
    if (hintShown && !game.obstacles.isCurrentLevelPassed) drawHint(p);
    if (cursor.shown) {
        drawDots(p);
        trail.draw(p, BallBehaviour::BallRadius * 0.8f, white.alpha(0.85f));
        p.push(game.ball.position);
        drawBall(p, palette);
        p.pop();
    }
    p.pop();
}

void Field::drawStroke(Painter& p, const Figure& figure, const Shown& state) const {
    const float share = state.touched.share(0.5f), scale = 1 + share / 2;
    if (share >= 1) return;
    p.push(state.strokeAt, 0, {scale, scale});
    p.line(figure.shape.outline(), 0.06f, white.alpha(1 - smoothstep(0, 1, share)), true);
    p.pop();
}

void Field::drawHint(Painter& p) const {
    const Level& level = game.obstacles.currentLevel;
    const Vec2 way = (level.to - level.from).normalized(), tip = level.from + way * 2.4f;
    p.line(level.from + way * 0.3f, tip, 0.07f, white);
    const Vec2 head[]{tip + way.rotated(145) * 0.22f, tip, tip + way.rotated(-145) * 0.22f};
    p.line(head, 0.07f, white);
    p.circle(level.from, 0.3f + 0.03f * look::sway(5), white.alpha(0.5f));
    p.ring(level.from, 0.2f, 0.06f, look::berry);
}

// The k-th dot lies k tenths of the way to the finger; the ball eats them on its way out.
void Field::drawDots(Painter& p) const {
    if (game.ball.IsReflected || (!cursor.finger && !game.ball.CanMove)) return;
    const Vec2 force = cursor.pointer - cursor.posStart;
    const float eaten = distance(cursor.posStart, game.ball.position) + BallBehaviour::BallRadius / 2;
    for (int k = 1; k <= Cursor::dots; ++k)
        if (force.length() * 0.1f * k > eaten)
            p.circle(cursor.posStart + force * (0.1f * k), 0.056f - 0.0016f * k, look::paper);
}

}  // namespace Tovani::Game::Brain::RF
