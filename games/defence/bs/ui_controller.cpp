/*
 * Puts a GameController on the screen and under the finger. Each update steers the cannon,
 * advances the game, copies the score to the user and hands the game's events to show, which turns
 * them into sounds, stars and short-lived effects. An over event leads through ShowGameOverUI to
 * shell.endRun. Drawing reads the game and the effects without changing them.
 */
#include "games/defence/bs/ui_controller.h"

#include "engine/input/input.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/defence/bs/sea.h"
#include "games/defence/bs/shops.h"
#include "platform/kit/counter_place.h"
#include "platform/kit/end_game.h"
#include "platform/kit/fingers.h"
#include "platform/look/hand.h"
#include "platform/look/scenery.h"
#include "platform/look/tile_button.h"

namespace Tovani::Game::Defence::BS {

using namespace engine;

// How long an effect lasts. update drops it after this time and drawEffect scales its motion by
// it, so both must use the same figure.
static float secondsOf(const Event& event) {
    return event.kind == Event::coin ? 1 : event.kind == Event::bulletHit ? 0.18f : 0.45f;
}

void UIController::awake() {
    Camera& camera = shell.flatWorld(seaWidth);
    lookAtSea(camera);
    game.view = camera.visible();
    // Only the height is cut, so the top edge comes down and the bottom stays; seaUnit turns the
    // screen measure into sea units.
    game.view.h -= (look::Hud::below() + 40) * seaUnit;  // nothing is shot behind the score
    const CharacterInfo& selected = selectedCharacter(shell.spec);
    character = selected.sprite;
    game.player.outline = selected.outline;

    gameplayUI = shell.over().child("Weapons").stretched();
    for (BoostUpType type : {MISSILE, BOMB, LASER}) addWeaponButton(type);
    // Points come by themselves here, so the hand stays until the first drag.
    shell.over().child("Hand").add<look::Hand>([this] {
        // startRun does not clear steered, so after one sideways drag the hand stays away in later
        // runs of this scene too.
        if (!shell.playing() || steered.marked() || shell.user().best_score > 0) return look::Gesture{};
        const Vec2 at = shell.seenAt(game.player.at).xy() - Vec2{0, 40};
        return look::Gesture::drag({at, at + Vec2{280, 0}, at - Vec2{280, 0}});
    });
}

void UIController::addWeaponButton(BoostUpType type) {
    constexpr const char* names[]{"鱼叉", "水雷", "闪电"};
    ItemsManager::add(type, 0);
    // The type's value is the column as well as the index into names and weaponSprites: 0, 1 and 2
    // stand at x 316, 540 and 764. Reordering the enum would mix them up.
    Object& box = look::place(*gameplayUI, 316 + 224 * static_cast<float>(type),
                              stage().screen().y - stage().bottomInset - 100, {200, 116});
    auto& button = box.add<look::TileButton>(names[type], [this, type](Painter& p, Rect face) {
        const int stock = ItemsManager::stock(type);
        // Dimming is only a look. A tap still reaches onTapped, where launch decides and a refusal
        // shakes the box.
        p.pushAlpha(stock > 0 && !game.launchers[type] ? 1 : 0.35f);
        p.picture(weaponSprites[type], face.centre() - Vec2{42, 0}, 80);
        p.text(concat(stock), face.centre() + Vec2{46, 0}, look::round(stock > 99 ? 40 : 56));
        p.popAlpha();
    });
    button.onTapped = [this, type, &box] {
        if (game.launch(type)) sounds().play("whoosh");
        else box.shake(10, 0.3f);
    };
}

void UIController::startRun() {
    game.PlayingGame();
    // drawCannon keeps the character drooping while lost is marked, so a new run has to clear it.
    lost.clear();
}

// At once: the phone may end the app before another frame.
void UIController::giveUp(Leaving) {
    game.GameOver();
    // Showing the events here, not in the next update, lets an over event reach shell.endRun
    // before this call returns.
    for (const Event& event : game.takeEvents()) show(event);
}

look::Readings UIController::readings() const {
    return {.best = concat("Best: ", shell.user().best_score),
            .counters = {{"star", shell.user()["stars"].toDouble()}}};
}

// During a run the one choice is to end it, and its over event is shown by the next update.
// Otherwise the choices lead to the upgrade and character scenes.
std::vector<look::Panel::Choice> UIController::ways() {
    const auto SkipBtn = [this] { game.GameOver(); };
    if (game.gameState == GameState::Playing) return {endGameWay(shell, SkipBtn)};
    return {{"ui/lightning", "升级", [this] { shell.leave("ZaziziDarezozaUpgrade"); }},
            {"ui/user", "角色", [this] { shell.leave("ZaziziDarezozaCharacter"); }}};
}

// The order matters: a lifted finger is dropped first, and a new one is taken only after the
// movement is read, so a finger moves nothing in the frame it is taken.
void UIController::steer() {
    if (finger && !Input::held(*finger)) finger.reset();
    const Vec2 by = finger ? Input::delta(*finger) * seaUnit : Vec2{};
    if (!finger) finger = firstFinger(pressedOnPlay);
    if (by.x != 0) steered.mark();
    game.player.move(by);
    // The lean goes a fifth of the way to its target in each frame: by.x of 1 aims at -15, so from
    // 0 it becomes -3.
    lean = mix(lean, std::clamp(-40 * by.x, -15.0f, 15.0f), 0.2f);
}

void UIController::update() {
    if (shell.playing()) steer();
    game.advance(Time::delta);
    // The score must reach the user before the events are shown, since an over event ends the run
    // inside show.
    if (shell.playing()) shell.user().score = game.score;
    for (const Event& event : game.takeEvents()) show(event);
    // Old effects go only after the events are shown, because ShowGameOverUI searches them for the
    // jelly that sank.
    std::erase_if(effects, [](const Effect& effect) { return effect.began.since() > secondsOf(effect.event); });
    gameplayUI->setActive(game.gameState == GameState::Playing);
}

void UIController::show(const Event& event) {
    // Relies on the order of the Event kinds: those up to coin get an effect, and drawEffect
    // paints any but bulletHit and coin as a burst.
    if (event.kind <= Event::coin) effects.push_back({event, look::Stamp::now()});
    switch (event.kind) {
        case Event::bulletHit: sounds().play("blip", {.variant = 1 + game.score % 5}); break;
        case Event::ballExplode: sounds().play("splash"); break;
        case Event::coin:
            shell.user().add("stars", 1);
            shell.save();
            cheered.mark();
            sounds().play("star");
            break;
        case Event::item:
            cheered.mark();
            shell.bursts().spark(event.at);
            sounds().play("collect");
            break;
        case Event::faster:
            shell.shout({0, 2}, "水流变快了");
            sounds().play("pass");
            break;
        case Event::over: ShowGameOverUI(); break;
    }
}

// Tells a sunken jelly from other endings by an explosion lower than limitBottom - 1 among the
// effects. Without one, the ending carries no reason and there is no dust or shake.
void UIController::ShowGameOverUI() {
    const auto sunk = std::ranges::find_if(effects, [](const Effect& effect) {
        return effect.event.kind == Event::ballExplode && effect.event.at.y < PlayerController::limitBottom - 1;
    });
    Ending ending;
    if (sunk != effects.end()) {
        ending.reason = "水母沉进沙里了";
        shell.bursts().dust({sunk->event.at.x, -21});
        Camera::main()->shake(0.25f);
    }
    lost.mark();
    sounds().play("fail");
    shell.endRun(std::move(ending));
}

// readings() lists the star counter alone, so the first counter is where the coins fly.
Vec2 UIController::GetCoinImgWorldPos() const { return Camera::main()->toWorld(firstCounterPlace()).xy(); }

void UIController::drawCannon(Painter& p) const {
    const PlayerController& cannon = game.player;
    const look::Palette& c = shell.palette;
    const float hop = cheered.hump(0.3f), droop = lost.marked() ? lost.share(0.4f) : 0;
    // The picture follows the larger half of the outline: halves of 1.5 and 2 give a size of 4.8.
    const float size = 2.4f * std::max(cannon.outline.x, cannon.outline.y);
    p.glow({cannon.at.x, -21.9f}, {size * 0.6f, 0.45f}, c.deep.alpha(0.3f));
    p.glow(cannon.at, {size, size}, white.alpha(0.6f));
    if (game.gameState == GameState::Playing) {
        drawPearls(p, cannon.at, size * 0.66f, DataController::level(DataController::SS_Level_KEY));
        for (Vec2 gun : cannon.guns()) {
            const Vec2 mouth = cannon.at + gun + Vec2{0, cannon.gunReach + 0.2f + 0.1f * look::sway(53)};
            p.line(mouth, mouth - Vec2{0, 1.2f}, 0.6f, look::sunLip);
            p.roundBox(Rect::centred(mouth, {1.05f, 0.55f}), 0.25f, look::sunLight);
        }
        // The arc is centred on straight down and closes from both ends: with extraGunsLeft at 5
        // it runs from 235 to 305 degrees.
        if (cannon.gunCount > 1)
            p.arc(cannon.at, size * 0.84f, 0.25f, 270 - 7 * cannon.extraGunsLeft, 270 + 7 * cannon.extraGunsLeft,
                  look::sun);
    }
    p.picture(character, cannon.at + Vec2{0, 0.6f * hop - droop + 0.1f * look::sway(4)}, size * (1 + 0.15f * hop),
              white, mix(lean, 15.0f, droop));
}

void UIController::drawEffect(Painter& p, const Effect& effect) const {
    const Event& event = effect.event;
    const float t = effect.began.share(secondsOf(event));
    if (event.kind == Event::bulletHit) return p.ring(event.at, 0.4f + 0.7f * t, 0.25f * (1 - t), white);
    if (event.kind == Event::coin) {
        // Squeezing the width by the cosine spins the star: it is edge-on at about t 0.26 and
        // 0.77, and nearly full again on arrival.
        p.push(mix(event.at, GetCoinImgWorldPos(), t), 0, {std::fabs(std::cos(toRadians(350 * t))), 1});
        p.picture("star", Vec2{}, 2 * itemRadius);
        return p.pop();
    }
    const float out = ease::outCubic(t);
    p.ring(event.at, 1 + 2 * out, 0.4f * (1 - t), white);
    // Nine pieces leave 40 degrees apart, odd ones flying farther, and t * t pulls them down.
    // Every third is a sparkle; at.x turns the pattern so that bursts differ by place.
    for (int i = 0; i < 9; ++i) {
        const Vec2 at =
            event.at + Vec2{0.6f + (2.2f + i % 2) * out, 0}.rotated(40.0f * i + 30 * event.at.x) - Vec2{0, t * t};
        if (i % 3) p.circle(at, 0.55f * (1 - t), jellyColor(shell.palette, event.color));
        else p.sparkle(at, 1 - t, look::sun);
    }
}

void UIController::draw(Painter& p) {
    const look::Palette& c = shell.palette;
    const auto fading = [&](Vec2 at, const auto& drawn) {
        // Things fade across the upper edge of the view: full at 0.5 below it, half at 0.5 above
        // it, and skipped from 1.5 above.
        const float alpha = clamp01((game.view.top() + 1.5f - at.y) / 2);
        if (alpha <= 0) return;
        p.pushAlpha(alpha);
        drawn();
        p.popAlpha();
    };
    drawSea(p, c);
    const int speedLevel = DataController::level(DataController::BP_Level_KEY);
    for (const auto& bullet : game.listBulletControl) fading(bullet.at, [&] { drawShot(p, bullet, speedLevel); });
    for (const auto& ball : game.listBallControl) fading(ball.at, [&] { drawJelly(p, c, ball); });
    for (const auto& item : game.items) fading(item.at, [&] { drawItem(p, item); });
    // Sand comes after the jellies and items, so it covers what sinks into it.
    drawSand(p, c);
    for (BoostUpType type : {MISSILE, BOMB, LASER})
        if (game.launchers[type]) drawLauncher(p, type, *game.launchers[type]);
    drawCannon(p);
    for (const Effect& effect : effects) drawEffect(p, effect);
}

}  // namespace Tovani::Game::Defence::BS
