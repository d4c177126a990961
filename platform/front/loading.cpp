/*
 * Shows a waiting veil over the scene, shared by its callers through held. Show creates it or
 * changes the one already up, and Hide removes it whoever asked for it, so calls aren't counted
 * against each other. It stays invisible at first, so that short waits don't flicker, and takes
 * itself down after a time limit.
 */
#include "platform/front/loading.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/object.h"
#include "engine/scene/tween.h"
#include "platform/front/popup.h"
#include "platform/look/backdrop.h"
#include "platform/look/running_game.h"
#include "platform/look/type.h"
#include "platform/look/waiting.h"

namespace Tovani {

namespace {

constexpr float longest = 20;
constexpr float patience = 0.3f, fadeIn = 0.2f;  // before anything is seen
constexpr engine::Vec2 middle{0, 60};

engine::Ref<Loading> held;

}  // namespace

Loading* Loading::shown() {
    // A repeated Show keeps the veil with its start time and its limit: shown at 0 and again at 15
    // seconds, it still goes at 20.
    if (!held) {
        engine::Object* screen = inFront(Layer::veil, "Loading");
        if (!screen) return nullptr;
        held = &screen->add<Loading>();
        held->since = engine::Time::real;
        // By the clock, also over a paused game.
        engine::Tween::start(screen, longest, [](float) {}).realTime().then(Hide);
    }
    return held.get();
}

void Loading::Show(LoadingStyle style) {
    Loading* veil = shown();
    if (!veil) return;
    veil->message = " 加载中，请稍后...";
    // The clear style leaves the picture as it is; a veil that already has one keeps it.
    if (style != LoadingStyle::clear)
        veil->picture = &look::palette(static_cast<Game::Palette>(engine::dice().range(0, 8)));
}

void Loading::Show(std::string_view message) {
    if (Loading* veil = shown()) veil->message = message.empty() ? "loading..." : message;
}

void Loading::SetMessage(std::string_view message) {
    if (held) held->message = message;
}

void Loading::Hide() {
    if (held) held->object().destroy();
}

float Loading::seen() const {
    // After 0.4 seconds this is (0.4 - 0.3) / 0.2 = 0.5, half visible; it is 0 up to 0.3 seconds
    // and 1 from 0.5 on.
    return engine::clamp01((static_cast<float>(engine::Time::real - since) - patience) / fadeIn);
}

engine::Rect Loading::shownBox() const { return engine::Rect::centred(middle - engine::Vec2{0, 150}, {800, 60}); }

void Loading::draw(engine::Painter& p) {
    float alpha = seen();
    // Leaves before pushAlpha, which must be matched by the popAlpha at the end.
    if (alpha == 0) return;
    engine::Rect screen = object().rect();
    p.pushAlpha(alpha);
    if (picture) look::drawBackdrop(p, screen, *picture, look::Backdrop::Board);
    else {
        engine::Color deep = Game::runningPalette().deep;
        p.rect(screen.grown(4), deep.alpha(0.8f));
        p.glow(middle - engine::Vec2{0, 60}, {620, 380}, deep.alpha(0.7f));  // nothing behind may meddle with the text
    }

    look::drawHoppingFruits(p, middle, static_cast<float>(engine::Time::real - since));
    // The text takes its colour from the picture's palette, or white over the dark cover.
    p.text(message, shownBox().centre(), look::body(look::bodySize, picture ? picture->text() : look::white));
    p.popAlpha();
}

}  // namespace Tovani
