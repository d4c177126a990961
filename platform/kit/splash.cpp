/*
 * Plays an opening animation in and round the start panel. `onto` adds a `SplashScreen` to the
 * panel unless a marker object shows that this game's splash has already played. `awake` hangs
 * three drawing layers on the panel's own objects, one behind the panel and two round the friend.
 * A single real-time timer drives everything: each drawing reads its phase from it through
 * `since`, and `update` uses it for the fade and the end. When the splash goes, `onDestroy` takes
 * the layers along, as they aren't its children.
 */
#include "platform/kit/splash.h"

#include "engine/core/time.h"
#include "engine/scene/scenes.h"
#include "engine/scene/stage.h"
#include "platform/look/scenery.h"

namespace Tovani::Game {

using namespace engine;

namespace {

// Lives from a game's splash until the player is in a scene that isn't that game's.
struct SplashSeen : Behaviour {
    // Fixed when the marker is made, so that later scenes are compared with the splash's own game.
    const std::string game = scenes::current().game;
    void update() override {
        // Once another game's scene is current the marker goes, and the next visit gets its splash
        // again.
        if (scenes::current().game != game) object().destroy();
    }
};

// Twelve wedges, one each 30 degrees and 14 wide. The gradient runs along the wedge's middle, at 7
// degrees, and has faded out at `reach`.
void drawSplashRays(Painter& p, Vec2 from, float reach, float degrees, Color color) {
    for (float ray = 0; ray < 360; ray += 30) {
        const Vec2 edge = Vec2{reach, 0}.rotated(degrees + ray);
        p.polygon({from, from + edge, from + edge.rotated(14)},
                  Paint::linear(from, color, from + edge.rotated(7), color.alpha(0)));
    }
}

}  // namespace

void SplashScreen::onto(look::Panel& panel, Show show) {
    for (Object* root : stage().roots())
        if (auto seen = root->find<SplashSeen>(); seen && seen->game == scenes::current().game) return;
    stage().create("Splash seen").keep().add<SplashSeen>();
    panel.object().child("Splash").add<SplashScreen>(panel, std::move(show));
}

// The layers must lie among the panel's own objects to be sorted with them; the friend's picture
// box is two parents above the friend.
void SplashScreen::awake() {
    Object &hero = panel.hero().object(), &picture = *hero.parent()->parent();
    const auto layer = [this](Object& parent, int index, std::function<void(Painter&, Rect)> drawn) {
        Object& o = parent.child("Splash layer").stretched().with<look::Drawing>(std::move(drawn));
        o.setSiblingIndex(index);
        layers.emplace_back(o);
    };
    layer(panel.veil(), 0, [this](Painter& p, Rect screen) { drawHall(p, screen); });
    layer(picture, 0, [this](Painter& p, Rect box) { drawStage(p, box), drawDancers(p, box, false); });
    // `childCount()` is read before the new layer exists, so it is that layer's index as the last
    // child, in front of the friend.
    layer(picture, picture.childCount(), [this](Painter& p, Rect box) { drawDancers(p, box, true); });
    hero.scaled(0.3f).scaleTo(1, 0.55f, ease::outBack).realTime();
}

void SplashScreen::update() {
    timer += Time::realDelta;
    // With 3 seconds and a fade of 0.5, the layers stay full until 2.5 and reach 0 at 3.
    for (auto& layer : layers) layer->setAlpha(1 - since(show.seconds - show.fade, show.fade));
    if (timer >= show.seconds) object().destroy();
}

void SplashScreen::onDestroy() {
    // When the panel goes first it may have taken layers with it, hence the test.
    for (auto& layer : layers)
        if (layer) layer->destroy();
}

// Behind the panel: light from where the friend stands, and pieces thrown out of it that drift down.
void SplashScreen::drawHall(Painter& p, Rect screen) const {
    const Vec2 source{0, panel.object().position().y + panel.object().size().y / 2 - 240};
    const float thrown = ease::outCubic(since(0.1f, 1.1f));
    drawSplashRays(p, source, 400 + 700 * thrown, timer * 7, panel.palette.lit().alpha(0.6f));
    const Rect above{screen.x + 40, source.y + 300, screen.w - 80, screen.top() - source.y - 320};
    for (int i = 0; i < 24; ++i) {
        const Vec2 rest = look::scatter(i, above);
        // Each piece flies from the source to its scattered place until 1.2 seconds, while the
        // last term sinks it by 14 units a second throughout.
        const Vec2 at = source + (rest - source) * thrown + Vec2{12 * std::sin(timer * 1.5f + i), -14 * timer};
        // Every third of the 24 is a picture, so `i / 3` counts 0 to 7 through the list, which
        // must not be empty.
        if (i % 3) p.sparkle(at, 16 + 9 * std::sin(timer * 4 + i * 1.7f), i % 2 ? look::white : look::sunLight);
        else
            p.picture(show.pieces[i / 3 % show.pieces.size()], at, 76 + look::scatter(i, 40, 2), white,
                      24 * std::sin(timer * 1.2f + i));
    }
}

void SplashScreen::drawStage(Painter& p, Rect box) const {
    const look::Palette& colors = panel.palette;
    const Vec2 heart{0, box.y + 250}, floor{0, box.y + 84};
    const float lit = ease::outCubic(since(0, 0.6f));
    p.pushClip(box, {72, 72, 0, 0});
    p.rect(box,
           Paint::radial(heart, 560, colors.lit(), colors.dark ? colors.field : mix(colors.main, colors.sky, 0.3f)));
    drawSplashRays(p, heart, 300 + 400 * lit, timer * 7, look::paper.alpha(0.55f));
    p.glow(heart, Vec2{380, 330} * lit, look::paper.alpha(0.8f));
    // Painted from the ground up: the sand ellipse, 18 lower than the paper one, shows below it as
    // the stage's edge.
    p.ellipse(floor - Vec2{0, 80}, {560, 110}, colors.shaded());
    p.ellipse(floor - Vec2{0, 18}, {236, 50}, look::sand);
    p.ellipse(floor, {236, 50}, look::paper);
    p.popClip();
}

// One after the other they spring out of the friend and join a ring, whose `near` half passes in front of it.
void SplashScreen::drawDancers(Painter& p, Rect box, bool near) const {
    constexpr int dancers = 7;
    for (int i = 0; i < dancers; ++i) {
        const Vec2 way = Vec2{1, 0}.rotated(360.0f * i / dancers + timer * 42);
        const float out = ease::outBack(since(0.2f + 0.07f * i, 0.5f));
        // The stage layers call this with opposite `near`, so a dancer is drawn by just one of
        // them and changes layer as it rounds the ring.
        if ((way.y < 0) != near || out <= 0) continue;
        const float hop = std::abs(std::sin(timer * 3.4f + i * 0.9f));
        const Vec2 at{way.x * 350 * out, box.y + 142 + way.y * 74 + 22 * hop};
        // The size gives depth: 132 at the very front, where `way.y` is -1, and 92 at the back.
        p.picture(show.pieces[i % show.pieces.size()], at, (112 - 20 * way.y) * out, white, 10 * way.x);
    }
}

}  // namespace Tovani::Game
