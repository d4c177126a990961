/*
 * Holds the rules of the play: a murderer creeps up on a king, and the user is first the one, then
 * the other. advance() moves everything, and the ends of animations and moves call back into the
 * on... methods. A capture runs from find() through onCaught() and showDungeon() to Dieds(), a
 * murder from onMurderKing() through onTakekinging() to onTakekingEnd(); both end by loading the
 * next murderer. Results are told as events for the stage to show.
 */
#include "games/explore/king/game_manager.h"

#include "engine/core/concat.h"

namespace Tovani::Game::Explore::King {

using engine::Vec2;

float BackgroundScene::advance(float seconds) {
    const float way = isStop ? 0 : speed * seconds;
    travelled += way;
    for (float* piece : {&sence01, &sence02})
        if ((*piece -= way) <= -15) *piece += 2 * width;
    return way;
}

GameManager::GameManager(engine::Random& random, int type, float gems, std::vector<std::string> titles)
    : random(random), type(type), gems(gems), titles(std::move(titles)) {
    king = std::make_unique<PlayerManager>(*this, Vec2{0.5f, -4.7f});
    king->name = "一二三国王";
    king->textNameKing = GetKingName();
    king->isking = true;
    king->data = PlayerData::Player().value_or(king->data);
    king->data.SetKing();
    king->playKingwalk();
    // Comes last, because it reads the king's side and gives him a weapon.
    loadPlayer();
}

void GameManager::loadPlayer() {
    player = std::make_unique<PlayerManager>(*this, Vec2{-13, -4.5f});
    king->weapon = player->weapon = random.range(0, PlayerManager::WeaponsCount);
    player->setForward([this] {
        if (type < clockMode && !std::exchange(isStart, true)) tip = true;
    });
    // At every eighth point the murderer may be much faster: up to 2 at scores 8 and 16, otherwise
    // up to 0.6.
    player->baseSpeed = random.range(0.0f, score >= 1 && score % 8 == 0 ? 2.0f : 0.6f);
    if (!titles.empty()) murderName = random.pick(titles);
    player->IsMy = !king->IsMy;
    player->name = player->textName = player->IsMy ? engine::fill("我\n({0})", murderName) : murderName;
    if (player->IsMy) player->data = PlayerData::normal();
}

void GameManager::advance(float seconds) {
    // A long frame is made up for: 2.5 seconds gathered give two calls and leave 0.5.
    for (second += seconds; second >= 1; second -= 1) Repeating();
    if (untilSneak && (*untilSneak -= seconds) <= 0) {
        untilSneak.reset();
        // Looked at again when the wait is over, since the murderer may have been caught or
        // replaced meanwhile.
        if (player && !player->IsMy && player->isStartReadyMurder && player->anim.in("walk")) player->playReadymurder();
    }
    const float way = scenery.advance(seconds);
    king->advance(seconds);
    if (player) player->advance(seconds);
    for (auto& corpse : corpses) {
        corpse->advance(seconds);
        if (corpse->onScenery) corpse->position.x -= way;
    }
    std::erase_if(corpses, [](const auto& corpse) { return corpse->position.x < -15; });
    for (auto& dead : queDeads) dead->advance(seconds);

    soldiers.anim.advance(seconds);
    soldiers.move.advance(seconds, soldiers.position);
    // Overrides the captive's own movement, so showDungeon() has to clear `carrying` before it
    // places him.
    if (soldiers.carrying) player->position.x = soldiers.position.x + (soldiers.SoldierA + soldiers.SoldierB) / 2;
    cameraMove.advance(seconds, camera);
    if (player && player->anim.in("prison") && player->move.gone >= player->move.seconds) Dieds();
    // Four seconds of holding fill the bar, one second gives 0.25, and letting go empties it at
    // once.
    progressBar = charge ? std::min(1.0f, progressBar + seconds / 4) : 0;
}

void GameManager::Repeating() {
    // With repeatMax at 5, five calls pass and the sixth acts. If the king isn't walking by then,
    // that turn is dropped and a new wait drawn.
    if (repeatCount++ < repeatMax || king->isDied) return;
    repeatCount = 0;
    repeatMax = random.range(2, 12);
    if (!isKingwalk()) return;
    if (!king->IsMy) king->playKingturnbackthink();
    else if (player && player->isStartReadyMurder) player->playReadymurder();
}

// Only sets the wait; advance() makes the step. Calling it again starts the wait anew.
void GameManager::playReadymurder() { untilSneak = random.range(1.0f, 6.0f); }

void GameManager::onTouchStart() {
    if (state == GameState::GameOver || type >= clockMode) return;
    if (!player || !player->anim.in("walk") || !isKingwalk()) return;
    if (king->IsMy) {
        isTouchUp = false;
        king->playKingturnback();
    } else if (player->isStartReadyMurder) {
        player->playReadymurder();
        isTouchUp = tip = false;
        charge = true;
        state = GameState::Playing;
    }
}

void GameManager::onTouchUp() {
    isTouchUp = true;
    charge = false;
    // Letting go sends the murderer back to walking, unless the stab has begun or the king is no
    // longer walking.
    if (!king->IsMy && player && player->isStartReadyMurder && !player->isMurder && isKingwalk()) player->playWalk();
}

void GameManager::onKingturnbackCheck() {
    if (!player || player->isCatch) return;
    // A reigning user catches the murderer only after enough finished steps; a user who creeps is
    // caught if the finger is still down. Otherwise the murderer whistles, and his move stays
    // paused until onKingturnbackEnd().
    if (king->IsMy ? player->isReadymurderComplete >= stepsToCatch() : !isTouchUp) find();
    else whistle();
}

void GameManager::whistle() {
    player->playWhistle();
    player->move.paused = true;
    tell(Event::whistle);
}

void GameManager::find() {
    // Starting at -8 lengthens the king's stare, giving the guards time: a reigning user's king
    // goes on at the tenth call instead of the second.
    KingturnbackCount = -8;
    player->isCatch = true;
    player->playFind();
    player->textName.clear();
    soldiers.anim.trigger("capture");
    soldiers.move = {{9, 0}, 2, [this] { onCaught(); }, engine::ease::outCubic};
    tell(Event::soldierMoving);
    tell(Event::beFound);
    if (player->IsMy) lose(Event::userCaught);
    else gain();
}

void GameManager::gain() {
    ++score;
    tell(Event::scored);
}

void GameManager::lose(Event how) {
    // Counts as letting go, since onKingturnbackEnd() would otherwise hold the user's king in his
    // turn. The exchange below reports a loss only once.
    isTouchUp = true;
    charge = false;
    if (std::exchange(state, GameState::GameOver) != GameState::GameOver) tell(how);
}

void GameManager::onKingturnbackEnd() {
    if (king->isDied || (king->IsMy && !isTouchUp)) return;
    if (KingturnbackCount++ < (king->IsMy ? 1 : 3)) return;
    KingturnbackCount = 0;
    king->playKingwalk();
    if (!player) return;
    player->walking();
    player->move.paused = false;
}

void GameManager::onCaught() {
    player->play("caught");
    soldiers.carrying = true;
    soldiers.anim.trigger("back");
    soldiers.move = {{-9, 0}, 2, [this] { showDungeon(); }, engine::ease::inCubic};
}

void GameManager::showDungeon() {
    cameraMove = {{0, -9}, 0.5f, [this] {
                      soldiers.carrying = false;
                      soldiers.anim.trigger("kick");
                      player->position = {-10, -10};
                      player->play("prison");
                      const Vec2 heap(float(random.range(-3, 3)), float(random.range(-16, -14)));
                      // The move is a distance, not a target: from (-10, -10) to a heap at (2,
                      // -15) it is (12, -5).
                      player->move = {heap - player->position, 0.5f};
                      tell(Event::kick);
                  }};
}

void GameManager::Dieds() {
    cameraMove = {{0, 9}, 0.5f, {}, engine::ease::inCubic};
    tell(Event::fall);
    player->play("kingdied");
    // Leaves `player` null until loadPlayer() below. The newest body stays at the back, and beyond
    // ten the oldest goes.
    queDeads.push_back(std::move(player));
    if (queDeads.size() > 10) queDeads.pop_front();
    loadPlayer();
}

void GameManager::onMurderKing() {
    king->isDied = king->isCatch = true;
    king->play("kingstab");
    tell(Event::murder);
}

void GameManager::onTakekinging() {
    tell(Event::changeClothes);
    king->textNameKing = GetKingName() + "被杀死";
    player->textNameKing = king->IsMy ? "国王" : "我是" + GetKingName();
    // Names and outcome are settled while `king` is still the victim; after the exchange below it
    // is the murderer, and `player` is null until onTakekingEnd().
    if (king->IsMy) lose(Event::userKilled);
    else gain();
    king->play("corpse");
    corpses.push_back(std::exchange(king, std::move(player)));
    king->data.SetKing();
    king->isking = true;
    king->textName.clear();
    king->move = {{3, -0.2f}, 1};
    charge = false;
}

void GameManager::onTakekingEnd() {
    king->playKingwalk();
    king->name += "-king";
    loadPlayer();
}

}  // namespace Tovani::Game::Explore::King
