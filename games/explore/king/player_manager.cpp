/*
 * Moves one character, king or pretender, and turns the cues of its clips into steps of the game.
 * Each frame runs the glide first and the clip second; a cue lands in hear(), which starts the
 * next clip here or calls back into the GameManager, whose scenery, score and events all
 * characters share. Apart from playFind() and play(), the clip methods refuse a caught character,
 * so a late cue cannot set it going again.
 */
#include "games/explore/king/player_manager.h"

#include <utility>

#include "engine/data/settings.h"
#include "games/explore/king/game_manager.h"

namespace Tovani::Game::Explore::King {

constexpr const char* kingsLookKey = "UsurperPlayerDataUser";

// Braces evaluate their items from left to right, so the five draws keep a fixed order and the
// same seed gives the same look.
PlayerData PlayerData::drawn(engine::Random& random) {
    return {random.range(0, eyes), random.range(0, hairs), random.range(0, mouths), random.range(0, noses),
            random.range(0, bodies)};
}

std::optional<PlayerData> PlayerData::Player() {
    const std::string text = engine::settings().getText(kingsLookKey);
    const auto look = text.empty() ? std::nullopt : engine::fromJson<PlayerData>(text);
    if (!look) return {};
    // One index out of range drops the whole look. The body, for one, indexes an array of six
    // coats when drawn, so a stored 6 must not get through.
    for (auto [index, count] : {std::pair{look->eye, eyes},
                                {look->hair, hairs},
                                {look->mouth, mouths},
                                {look->nose, noses},
                                {look->body, bodies}})
        if (index < 0 || index >= count) return {};
    return look;
}

void PlayerData::SetKing() const {
    engine::settings().setText(kingsLookKey, engine::toJson(*this));
    engine::settings().save();
}

// Adds only the difference on the curve since the last call, so other changes to the place
// survive. A linear glide of 3 seconds moves by a third of its way in 1 second. With seconds at 0
// it does nothing and never arrives.
void Glide::advance(float delta, engine::Vec2& place) {
    if (paused || gone >= seconds) return;
    const float before = std::exchange(gone, std::min(seconds, gone + delta));
    place += by * (curve(gone / seconds) - curve(before / seconds));
    if (gone < seconds) return;
    // The callback is taken out before it runs, since it may start a new glide in this same
    // object; it also runs just once.
    if (auto next = std::exchange(arrived, {})) next();
}

PlayerManager::PlayerManager(GameManager& game, engine::Vec2 position)
    : data(PlayerData::drawn(game.random)), position(position), game(game) {}

void PlayerManager::advance(float seconds) {
    move.advance(seconds, position);
    anim.advance(seconds, [this](Cue cue) { hear(cue); });
}

void PlayerManager::setForward(std::function<void()> arrived) {
    anim.speed = 3;
    // The way is measured from where the character stands now. The ready flag is set before the
    // callback, which can therefore rely on it.
    move = {engine::Vec2{-2.5f, -4.5f} - position, 3, [this, arrived] {
                anim.speed = 1;
                isStartReadyMurder = true;
                arrived();
            }};
}

void PlayerManager::play(std::string_view clip) {
    anim.speed = 1;
    anim.trigger(clip);
}

void PlayerManager::playWalk() {
    if (isCatch) return;
    play("walk");
    isReadymurderComplete = 0;
}

// Unlike playWalk(), this keeps the clip speed and the step count.
void PlayerManager::walking() {
    if (!isCatch) anim.trigger("walk");
}

void PlayerManager::playKingwalk() {
    if (isCatch || isDied) return;
    play("kingwalk");
    game.scenery.isStop = isMurder = false;
}

// Speed grows with the score, and gems flatten the rise. Without gems, 18 points give 5 / 36 * 18
// + 1 = 3.5 on top of baseSpeed; above 36 points chance adds up to 6 more.
float PlayerManager::sneakSpeed() const {
    const float calm = game.gems + base_number, score = static_cast<float>(game.score);
    return baseSpeed + 5 / calm * score + 1 + (calm < score ? game.random.range(0.0f, 6.0f) : 0);
}

void PlayerManager::playReadymurder() {
    if (isCatch || isMurder || anim.sneaking()) return;
    anim.trigger("readymurder");
    anim.speed = IsMy ? 1 : sneakSpeed();
    isReadymurderComplete = 0;
    game.tell(Event::drawSword);
}

void PlayerManager::playKingturnbackthink() {
    // Names listed twice have twice the chance: the first and second clips fill two of the six
    // places each.
    constexpr const char* clips[]{"kingturnbackthink",  "kingturnbackthink",  "kingturnbackthink2",
                                  "kingturnbackthink3", "kingturnbackthink4", "kingturnbackthink2"};
    if (!isCatch && !isDied) play(game.random.pick(clips));
}

void PlayerManager::playKingturnback() {
    if (isCatch || isDied) return;
    play("kingturnback");
    game.scenery.isStop = true;
    game.onKingturnbackCheck();
}

void PlayerManager::playWhistle() {
    if (isCatch) return;
    isMurder = false;  // a blow that was broken off must not spoil the next sneak
    play("whistle");
}

void PlayerManager::playFind() {
    play("find");
    game.tell(Event::surprised);
}

void PlayerManager::hear(Cue cue) {
    switch (cue) {
        case Cue::onReadymurderComplete: ++isReadymurderComplete; return game.tell(Event::step);
        // From here until a whistle or a king's walk clears isMurder, playReadymurder() refuses a
        // new sneak.
        case Cue::onReadymurderEnd: isMurder = true; return play("murder");
        case Cue::onMurdeStart: game.scenery.isStop = true; return game.tell(Event::sword);
        case Cue::onMurdering: return game.onMurderKing();
        case Cue::onMurderEnd: return play("takeking");
        case Cue::onKingstabing: return game.tell(Event::crownfall);
        case Cue::onTakekinging: return game.onTakekinging();
        case Cue::onTakekingEnd: return game.onTakekingEnd();
        case Cue::onWhistleEnd: return anim.trigger("walk");
        case Cue::onPlayKingturnbackthinkStart:
            if (anim.in("kingturnbackthink2")) game.tell(Event::blownose);
            else if (game.random.range(0, 10) <= 4) game.tell(Event::cough);
            return;
        case Cue::onPlayKingturnbackthinkEnd: return playKingturnback();
        case Cue::onKingturnbackEnd: return game.onKingturnbackEnd();
        case Cue::onCorpseEnd: onScenery = true; return;
    }
}

}  // namespace Tovani::Game::Explore::King
