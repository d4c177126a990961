#pragma once

#include "engine/scene/scenes.h"
#include "engine/ui/visible_texts.h"
#include "tests/account/app_test.h"
#include "tests/engine/finger.h"

namespace Tovani::test {

/// Plays games as a player does: by what stands on the screen and with a finger, against a local server.
class TouchPlayer : public AppTest {
protected:
    ~TouchPlayer() { engine::http().waitIdle(5); }

    void open(std::string_view scene) {
        ASSERT_TRUE(engine::scenes::load(scene));
        wait(1);
    }

    void wait(float seconds) { finger.frame(static_cast<int>(seconds * 60)); }

    /// Waits for the text for a while; something may still be on its way to the screen.
    void tap(std::string_view text) {
        for (int i = 0; i < 180; ++i, finger.frame())
            if (const auto found = engine::findText(engine::visibleTexts(), std::string(text))) {
                finger.tap(found->box.centre());
                return wait(1);
            }
        FAIL() << "nothing shows " << text;
    }

    /// One stroke through points of the object, in its own coordinates.
    void draw(const engine::Object& on, const std::vector<engine::Vec2>& points) {
        auto at = [&](engine::Vec2 point) { return on.world() * point; };
        finger.down(at(points.front()));
        finger.frame();
        for (std::size_t i = 1; i < points.size(); ++i)
            for (float part : {0.5f, 1.0f}) {
                finger.move(at(mix(points[i - 1], points[i], part)));
                finger.frame();
            }
        finger.up(at(points.back()));
        finger.frame();
    }

    /// The body of the last request to the address.
    engine::Json sent(std::string_view path) {
        answers();
        engine::Json last;
        for (const engine::Json& request : newRequests())
            if (request["path"].text() == path) last = request;
        return last;
    }

    FingerStage finger;
};

}  // namespace Tovani::test
