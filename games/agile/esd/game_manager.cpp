/*
 * Connects the rules of the descent with the screen, the sounds and the player's record. While a
 * run is on, update passes taps to the Descent, advances it by one step and hands the events to
 * show, which turns them into score, coins and effects. A fall and giving up both end in GameOver.
 * Before the run begins only the evening is drawn; afterwards drawPlay adds the clouds and the
 * ball from the same Descent.
 */
#include "games/agile/esd/game_manager.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/agile/esd/characters.h"
#include "games/agile/esd/evening.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/end_game.h"
#include "platform/kit/fingers.h"
#include "platform/kit/gift.h"
#include "platform/kit/start_prompt.h"

namespace Tovani::Game::Agile::ESD {

using namespace engine;

namespace {

constexpr float viewWidth = 8.6f, verticalOffset = -3.5f, smoothness = 0.97f;  // the last in a thirtieth of a second
constexpr float zoomDuration = 0.35f, squeezeDuration = 0.3f;

}  // namespace

void ESDGameManager::awake() {
    camera = shell.flatWorld(viewWidth);
    const Wardrobe wardrobe = characters(shell.spec);
    face = std::string_view(wardrobe.items[wardrobe.worn()].sprite);
    sky = dice().range(0, skies);
    // The order is the layering: the dusk comes after the play so that it covers clouds near the
    // top.
    stage().create("Evening").add<look::Drawing>([this](Painter& p, Rect) {
        drawEvening(p, camera->visible(), sky, shell.palette);
        if (began.marked()) drawPlay(p);
        drawDusk(p, camera->visible(), shell.palette);
        if (debugMode()) drawGuideLines(p, camera->visible());
    });
    // The hint goes with the first tap, because the direction is 0 only until then.
    addStartPrompt(shell, "点一下，云朵就倾斜",
                   [this] { return descent.rotationDirection ? look::Gesture{} : look::Gesture::tap({330, -480}); });
}

void ESDGameManager::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    panel.hero().face = face;
}

std::vector<look::Panel::Choice> ESDGameManager::ways() {
    if (began.marked()) return {endGameWay(shell, [this] { GameOver(""); })};
    return {{"ui/happy", "角色", [this] { shell.leave("CharacterSelection"); }}};
}

look::Readings ESDGameManager::readings() const {
    return {.counters = {{"coin", shell.user()["gold_coins"].toDouble()}}};
}

void ESDGameManager::update() {
    // After death the ball goes on falling through the clouds. This stands before the part that
    // can set dead, so the frame of the death doesn't advance twice.
    if (descent.dead) descent.advance();
    if (shell.playing()) {
        if (pressedOnPlay()) {
            descent.tap();
            sounds().play("sway");
        }
        if (Input::pressed(Key::named("space"))) squeezed.mark();
        show(descent.advance());
        // Each frame closes about 1.5 percent of the gap, as 0.97 to the power of one half is
        // about 0.985. At the fastest fall, 0.15 a frame, the camera would end up some ten units
        // behind its aim, hence the limit that follows.
        cameraY = mix(cameraY, descent.position.y + verticalOffset, 1 - std::pow(smoothness, 30 * frameTime));
        cameraY = std::min(cameraY, descent.position.y + 1.5f);  // a long fall doesn't outrun it
        if (descent.dead) {
            shell.shout({0, cameraY + 2}, "没接住");
            GameOver("从云上掉下去了");
        }
    }
    // These run outside play as well, so the trail follows the ball after death while cameraY
    // stands still.
    trail.follow(descent.position);
    camera->object().at(0, cameraY, -10);
}

void ESDGameManager::show(const Descent::Events& events) {
    if (events.contact) {
        shell.user().score = descent.score;
        squeezed.mark();
        shell.bursts().dust(*events.contact);
        camera->shake(0.07f, 1 / 3.0f);
        // Contact has already raised the score to at least 1, so the variants run from 1 to 5 and
        // start again: score 6 gives variant 1.
        sounds().play("puff", {.variant = 1 + (descent.score - 1) % 5});
    }
    if (events.pushed) {
        squeezed.mark();
        shell.bursts().spark(*events.pushed, 60);
        sounds().play("bounce");
    }
    if (events.coin) {
        shell.user().add("gold_coins", 1);
        shell.save();
        shell.bursts().spark(*events.coin);
        shell.shout(*events.coin + Vec2{0, 0.8f}, "+1", 84);
        sounds().play("coin");
    }
}

void ESDGameManager::GameOver(std::string reason) {
    // Descent sets this itself on a fall, but not when the player gives up. It stops the contacts
    // and hides coins and obstacles.
    descent.dead = true;
    died.mark();
    sounds().play("fail");
    shell.endRun({.reason = std::move(reason), .more = [this](look::Panel& result) { offerGift(result); }});
}

// A new best is worth a coin a cloud.
void ESDGameManager::offerGift(look::Panel& result) {
    if (shell.user().action < 1) return;
    auto& button = look::button(result.space(116), {394, 53}, 788, {.text = "拆礼物", .icon = "wrapped-gift"}, {});
    button.onTapped = [this, &button] {
        // Disabled before anything is paid, so a second tap can't pay again.
        button.setUsable(false);
        // A score of 12 gives 12 coins, and one of 80 gives 50.
        const int coins = std::min(descent.score, 50);
        shell.user().add("gold_coins", coins);
        shell.save();  // the phone may end the app before the box has opened
        // The callback is empty because the coins are already in the record.
        openReward(shell, coins, [](int) {});
    };
}

void ESDGameManager::drawPlay(Painter& p) {
    // After death the clouds keep their full size for 0.55 seconds, then shrink for 0.35 and are
    // gone at 0.9.
    const float zoomOut = died.marked() ? 0.9f - died.since() : zoomDuration;
    // The test looks at the pivot alone, while a tilted obstacle can reach about 2.6 above it; the
    // margin keeps such clouds from vanishing too soon.
    const Rect seen = camera->visible().grown(3);
    for (const auto& cloud : descent.clouds) {
        const float zoom = smoothstep(0, zoomDuration, std::min(zoomOut, descent.time - cloud.spawnTime));
        if (zoom > 0 && seen.contains(cloud.pivot())) drawHangingCloud(p, cloud, descent, zoom, shell.palette);
    }
    const float flat = 0.22f * std::cos(squeezed.share(squeezeDuration) * 2.5f * pi) * squeezed.left(squeezeDuration);
    trail.draw(p, 0.55f, shell.palette.pop.alpha(0.45f));
    p.glow(descent.position, {1.1f, 1.1f}, shell.palette.pop.alpha(0.35f));
    // Moving the centre down by what the half height loses keeps the underside in place, so the
    // ball flattens against the cloud: with flat at 0.22 the centre sinks by about 0.106.
    p.push(descent.position - Vec2{0, flat * ballRadius}, 0, {1 + flat, 1 - flat});
    p.picture(face, Vec2{}, ballRadius * 2.35f, white, descent.turned);
    p.pop();
}

}  // namespace Tovani::Game::Agile::ESD
