/*
 * Builds the picture of a setback from the panel's scene and two things drawn here, a rain cloud
 * and a speech bubble. `pictureSetback` hangs both on the friend's parent object, so that they
 * keep their place beside the friend. The bubble is always there; the cloud, the droop and the
 * change of a cheering face belong to a loss.
 */
#include "platform/gameframework/panels/setback.h"

#include "engine/core/time.h"
#include "platform/look/backdrop.h"
#include "platform/look/friend.h"
#include "platform/look/speech.h"

namespace Tovani::Game {

using engine::Object, engine::Painter, engine::Rect, engine::Vec2;

namespace {

class RainCloud : public engine::Behaviour {
public:
    void update() override { clock += engine::Time::realDelta; }
    void draw(Painter& p) override {
        constexpr look::Color drop = engine::rgb(0x5FB2F5), belly = engine::rgb(0xC3C4E8);
        p.push({6 * std::sin(clock * 1.4f), 0});
        for (int i = 0; i < 5; ++i) {
            // Each drop runs from 0 to 1 and starts again. Steps of 0.4 put the five at 0, 0.4,
            // 0.8, 0.2 and 0.6 of the way, so neighbours don't fall side by side.
            const float fallen = std::fmod(clock * 1.2f + 0.4f * static_cast<float>(i), 1.0f);
            const Vec2 at{46 * static_cast<float>(i - 2) - 10 * fallen, -16 - 110 * fallen};
            // Full until two thirds of the way, then fading to nothing at 1, which hides the jump
            // back to the top.
            p.line(at, at + Vec2{-3, -20}, 10, drop.alpha(std::min(1.0f, 3 * (1 - fallen))));
        }
        look::drawCloud(p, {0, -14}, 300, belly);
        look::drawCloud(p, {}, 300, engine::rgb(0xF1F1FF));
        p.pop();
    }

private:
    float clock = 0;
};

class SpeechBubble : public engine::Behaviour, public engine::ShowsText {
public:
    // `lines` copies the member, since the parameter has been moved from, so `words` must stay
    // declared before it. Only `lines` gets the break after its first comma; shownText tells the
    // words unbroken.
    explicit SpeechBubble(std::string words) : words(std::move(words)), lines(this->words) {
        constexpr std::string_view comma = "，";
        if (const auto at = lines.find(comma); at != lines.npos) lines.insert(at + comma.size(), "\n");
        style.width = 344;
        const Vec2 size = engine::measureText(lines, style) + Vec2{60, 64};
        box = {26, -size.y / 2, size.x, size.y};
    }
    void draw(Painter& p) override {
        look::floatShadow(p, box, 44);
        look::drawSpeechBubble(p, box, 44, {-8, -26}, look::white);
        p.text(lines, box.centre(), style);
    }
    std::string shownText() const override { return words; }
    Rect shownBox() const override { return box; }

private:
    std::string words, lines;
    look::TextStyle style = look::round(look::rowTitleSize);
    Rect box;
};

/// A friend who is nothing but a cheering face can't droop: it gets another.
std::string_view afterLoss(std::string_view icon) {
    return icon == "partying-face" || icon == "star-struck" || icon == "zany-face" ? "crying-face" : icon;
}

}  // namespace

void pictureSetback(look::Panel& panel, std::string_view friendIcon, std::string says, bool lost) {
    look::Friend& hero = panel.scene(500, lost ? afterLoss(friendIcon) : friendIcon, lost ? 330 : 380, true).hero();
    Object& stand = hero.object().parent()->at(-215, 56);
    if (lost) {
        // Tweens still running on the friend would work against the droop.
        hero.object().stopTweens();
        hero.droop();
        stand.child("Rain").at(24, 460).add<RainCloud>();
    }
    look::pop(stand.child("Says").at(196, 270).with<SpeechBubble>(std::move(says)));
}

}  // namespace Tovani::Game
