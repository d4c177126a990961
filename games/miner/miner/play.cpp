/*
 * Puts the rules of GameControl on the screen and ties them to the account, the saved game and the
 * sounds. Each update advances the rules by one frame, then takes their events and lets show turn
 * them into sounds, effects, saves or the end of the run. Nothing advances until begin has been
 * called, which for a new run happens after the player's data has arrived. The reward on the floor
 * is held here from its announcement until the digger drops to the next level.
 */
#include "games/miner/miner/play.h"

#include "engine/core/concat.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/miner/miner/audio.h"
#include "games/miner/miner/bag.h"
#include "games/miner/miner/cave.h"
#include "games/miner/miner/player_control.h"
#include "games/miner/miner/shop.h"
#include "games/miner/miner/surveyor.h"
#include "platform/account/base_user.h"
#include "platform/front/loading.h"
#include "platform/gameframework/revive.h"
#include "platform/gameframework/reward/victory_effect.h"
#include "platform/kit/debug_mode.h"
#include "platform/look/live_label.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Miner {

using namespace engine;

namespace {

// The middle between columns 0 and 7, so the mine is centred and the camera moves just up and
// down.
constexpr float cameraX = 3.5f * Maps::SIZE;

Vec2 coinPlace(const Maps& maps, int index) {
    return {cameraX + look::scatter(index, 3) - 1.5f,
            maps.getPosY(Maps::rewardRow) + 0.3f - look::scatter(index, 0.5f, 1)};
}

}  // namespace

Play::Play() : game(dice().next(), PlayDataController::GetLevelLuckyGemLimit) {}

void Play::awake() {
    camera = shell.flatWorld(viewWidth);
    camera->object().at(cameraX, 0, -10);
    shaker = ShakeManager::Instance();
    shell.hud().misty = true;
    Object& screen = shell.over();
    screen.child("Fingers").stretched().add<PlayerControl>(game, [this] { return digging(); });
    screen.child("Hand").add<look::Hand>([this] { return lesson(); });
    praise = screen.child("Praise").at(0, 480).add<UIAction>(shell.palette);
    bar = screen.child("Bar").stretched().add<UIBottomBar>(game, shell.palette);
    // The opened panels are remembered because isHeld stops the game while one of them is there.
    bar->onShop = [this] { shopPanel = ShopManager::show(shell, &game); };
    bar->onBag = [this] { bagPanel = showBag(game); };
    overlay = screen.child("Overlay").add<look::Bursts>(shell.palette);
    if (debugMode()) screen.child("Surveyor").add<Surveyor>(shell, game, *praise);
}

// --- a game's beginning and end ---

void Play::startRun() {
    prepareBackpack(true);
    shell.user().set("level_score", 0);
    // A fresh save replaces that of the run before, so an early exit can't lead back into it.
    keep({.health = Player::fullHealth});
    Loading::Show();
    PlayDataController::Get([self = Ref(*this)] {
        // The answer may come after the player has left, when this object is gone.
        if (!self) return;
        Loading::Hide();
        self->game.StartNewGame(carriedBackpack());
        self->begin();
    });
}

bool Play::hasSavedRun() { return savedGame().has_value(); }

void Play::continueRun() {
    prepareBackpack(false);
    // The saved game is used without a test, so call this only when hasSavedRun says yes.
    game.StartContinueGame(*savedGame(), carriedBackpack());
    begin();
    // A full share puts the camera at the digger at once; otherwise it would glide down from the
    // top.
    follow(1);
}

void Play::begin() {
    begun = true;
    // Starting from the real score and column keeps a continued run from counting up from zero, or
    // taking its starting place for a walk.
    previousScore = game.maps.score;
    lastColumn = game.player.posX;
}

void Play::UserExit() {
    carry(game.backpack);
    // Where the rules give no save, the last one stays in place, while the backpack is carried
    // over regardless.
    if (const auto saved = game.save()) keep(*saved);
}

void Play::onRunLeft(Leaving) {
    keepBackpackForNextGame();
    // A run that is left while its data still loads has no game to save.
    if (!begun) return;
    markDepth(game.maps.LEVEL, game.player.getPlayerPosition());
    UserExit();
}

// Also after a revive who leaves goes on later.
void Play::giveUp(Leaving why) { why == Leaving::forReplay ? shell.replay() : shell.goHome(); }

void Play::gameover(int level) {
    dog.died.mark();
    AudioManager::playAudio(AudioType::GameOver);
    const Index cell{game.player.posX, std::max(0, game.player.posY)};  // it may be falling in from the level above
    // Read before the run is ended and given full health, so that a revive has a save to go back
    // to.
    auto before = savedGame();
    if (before) before->health = Player::fullHealth;
    endGame(level, cell);

    const Decimal price = LevelData::GetLevelLifePrice(level) * 1.0_dec;
    const auto revived = [this, before] {
        bar->object().setActive(true);
        game.gameRespawn();
        // The old save goes in first and UserExit then replaces it if the present place can be
        // saved. In the other order, the older one would win.
        if (before) keep(*before);  // a level's first rows aren't saved
        UserExit();
    };
    const auto wealth = [this, level](look::Panel& panel) {
        TextStyle style = look::body(look::bodySize, white);
        style.markup = true;
        Object& card = panel.space(200).with<look::Card>(44.0f, shell.palette.deep);
        look::label(card, {394, 70}, concat("<color=#ff0000>第", level, "关</color>\n我要宝藏！！!"), style);
        look::place(card, 394, 152, {})
            .add<look::LiveLabel>(
                [] {
                    return concat("您当前有<color=#FFF800FF>", BaseUser::GetLuckyGems().toText(), "</color>个幸运宝石");
                },
                style);
        card.add<Button>().onTapped = [this] { shopPanel = ShopManager::show(shell, &game, ShopManager::gemPack); };
    };
    shell.endRun({.reason = game.player.smashedFor > 0 ? "被落石砸倒了" : "能量用完了",
                  .figure = concat(Maps::H * (level - 1) + cell.y, " 米"),
                  .buttons = {reviveButton(shell, {.trade = Gems(DAPPID, price, GemExchangeType::revive),
                                                   .most = 0,
                                                   .tooPoor = "您当前幸运宝石不足！",
                                                   .revived = revived})},
                  .more = wealth,
                  .delay = 2.3f});
}

// --- every frame ---

// Nothing falls on the digger while the player can't see it.
bool Play::isHeld() const { return !game.player.died && (!shell.playing() || bagPanel || shopPanel); }

// A dead digger's game isn't held, so the mine goes on moving behind the closing panel.
void Play::update() {
    if (!begun || isHeld()) return;
    game.advance();
    shell.user().score = game.maps.score;
    // Taking the events empties the list, so what a handler causes in the rules is shown with a
    // later frame.
    for (const Event& event : game.takeEvents()) show(event);
    if (std::exchange(lastColumn, game.player.posX) != game.player.posX) {
        hasWalked = true;
        settings().setInt("MinerPlayerPosX", lastColumn);
    }
    // The shown score runs after the real one and can't pass it: from 0 to 1000 it takes 20 frames
    // at 50 each.
    previousScore = std::min(game.maps.score, previousScore + (game.maps.score > 100 ? 50 : 10));
    dog.update(game.player, threat(game));
    effects.update();
    follow(0.1f);
}

void Play::follow(float share) {
    // The camera keeps a little below the digger, but doesn't rise above height 0.
    const float wanted = std::min(game.player.position.y - 0.3f, 0.0f);
    camera->object().at(cameraX, mix(camera->object().position().y, wanted, share), -10);
}

look::Readings Play::readings() const {
    // The row is negative while the digger falls in from the level above, which shows as 0.
    const int row = begun ? std::max(0, game.player.posY) : 0;
    return {.score = look::grouped(previousScore),
            .best = concat("第", game.maps.LEVEL, "关  ", row, "/100"),
            .bestIcon = "ui/flag",
            .progress = float(row) / Maps::goalRow};
}

look::Gesture Play::lesson() const {
    const Player& player = game.player;
    // The hand is for the first level of a player without earlier plays, and rests while the
    // digger is in the air.
    if (!digging() || shell.user().play > 0 || game.maps.LEVEL > 1 || player.inAir) return {};
    const Vec2 at = seen(player.position);
    if (player.AttackCount == 0) return look::Gesture::tap(at - Vec2{0, 150});
    // After the first blow the hand waits until the third, then teaches walking up to the eighth
    // unless the digger has walked.
    if (hasWalked || player.AttackCount < 3 || player.AttackCount > 8) return {};
    for (int side : {-1, 1})
        if (game.player.blockage(game.maps, player.posX + side) != MoveingType::blocking)
            return look::Gesture::swipe({-140.0f * float(side), at.y - 260}, {140.0f * float(side), at.y - 260});
    return {};
}

// --- what the rules announce ---

void Play::show(const Event& event) {
    switch (event.kind) {
        case Event::Sound: return AudioManager::playAudio(AudioType(event.number));
        case Event::Music:
            if (!game.player.died) sounds().playMusic(AudioManager::music);
            return;
        case Event::Swung: return AudioManager::playAudioSword(SwordToward(event.number));
        case Event::Chipped:
            camera->shake(0.025f, 0.12f);
            shell.bursts().spark(mix(event.at, game.player.position, 0.6f), 50);
            return effects.loadEffect(event.at, event.type, 2);
        case Event::Broke: effects.fadeOut(event.at, event.type); return effects.loadEffect(event.at, event.type, 4);
        case Event::Cleared: return effects.fadeOut(event.at, event.type);
        case Event::Landed:
            // Many blocks can land together, so about one in seven raises dust.
            if (dice().chance(0.15f)) shell.bursts().dust(event.at - Vec2{0, Block::half});
            return;
        case Event::Grouped: return showGroup(event);
        case Event::Attacked: return praise->onAttack(event.number);
        case Event::Crashed: return praise->addFalling(event.number);
        case Event::Touchdown:
            dog.landed.mark();
            sounds().play("land", {.volume = 0.4f});
            return shell.bursts().dust(event.at - Vec2{0, 0.08f});
        case Event::Smashed:
            AudioManager::playAudio(AudioType::Smashed);
            camera->shake(0.1f);
            shell.shout(event.at + Vec2{0, 1.5f}, concat("-", GameControl::smashCost));
            return effects.showEnergy(false);
        case Event::Energy:
            overlay->flight("red-heart", seen(event.at), bar->bagPlace() + Vec2{0, 124}, 5);
            return effects.showEnergy(true);
        case Event::Bagged: shell.bursts().spark(event.at); return bar->Bagging(seen(event.at), event.type);
        case Event::BagFull: return bar->PlayBagFull();
        case Event::LuckyGem:
            takeLuckyGem(event.number);
            VictoryEffectsController::PlayBlastParticle(1);
            // A lucky gem is also announced in the bar like a newly found kind.
            [[fallthrough]];
        case Event::NewKind: return bar->popFadein(event.type);
        case Event::PropUsed: bar->playBagAction(); return effects.playProp(event.at, event.type);
        case Event::RewardPlaced: return ShowLevelCompletedMessage();
        case Event::RewardKept:
            // A continued level shows its reward again from the stored number, without crediting
            // the gold a second time.
            return MinerLevelPlay::GameLevelFinished(game.maps.LEVEL, setGoldCoin(shell.user().number("gold")));
        case Event::LevelComplete:
            AudioManager::playAudio(AudioType::GameWin);
            dog.cheered.mark();
            reportLevelComplete(game.maps.LEVEL, game.player.getPlayerPosition());
            VictoryEffectsController::PlayBlastParticle(1);
            return bar->DisplayScoreEffectText({event.number, game.maps.LEVEL});
        case Event::NextLevel:
            camera->shake(0.08f, 1.2f);
            AudioManager::playAudio(AudioType::Destroyed);
            // The event is copied, since the list it lies in is gone when the shout comes.
            after(1.6f, [this, event] {
                look::shoutOut(shell.over(), {0, 300}, concat("第", event.number, "关"), shell.palette, 160);
            });
            return gatherGoldCoin();
        case Event::SaveDue: return UserExit();
        case Event::Died: return gameover(event.number);
        case Event::Respawned: dog.cheered.mark(); return shell.bursts().spark(event.at + Vec2{0, 0.2f}, 160);
    }
}

void Play::showGroup(const Event& event) {
    const int n = event.number;
    // A group of 3 sounds at volume 0.3, and from 10 blocks on it is at full volume.
    if (n < 3) AudioManager::playAudio(AudioType::Block);
    else AudioManager::playAudio(AudioType::Destroyed, std::min(1.0f, 0.1f * float(n)));
    camera->shake(std::min(0.07f, 0.012f + 0.004f * float(n)), 0.18f);
    // A number that would cover the digger is lifted above its head, and its place across is kept
    // inside the picture.
    const bool overDigger = std::fabs(event.at.x - game.player.position.x) < Block::half;
    const Vec2 at{std::clamp(event.at.x, 0.4f, 4.1f), event.at.y + (overDigger ? 1.6f : 0)};
    shell.shout(at, concat("+", n * n), std::min(100.0f, 56 + 4.0f * float(n)));
}

void Play::ShowLevelCompletedMessage() {
    // The reward is one gold for each blow that the player has struck in this level.
    const int golds = game.player.AttackCount;
    creditGold(golds);
    UserExit();  // the gold and the rows that gave it are saved together
    MinerLevelPlay::GameLevel(game.maps.LEVEL, golds, setGoldCoin(golds));
}

// Lays the reward on the floor, and gives what completes its sign with the server's answer.
Callback<MinerLevelPlay> Play::setGoldCoin(int golds) {
    // The sign stands at once with a plain message, so the floor doesn't wait for the server.
    reward = {golds, "挖穿地板，去下一关"};
    return [self = Ref(*this), golds](const MinerLevelPlay* answer) {
        // A late answer finds the reward already gathered, and is dropped along with failed ones;
        // the plain message then stays.
        if (!self || !self->reward || golds < 1 || !answer || answer->error != 0) return;
        self->reward->message =
            concat("恭喜您获得了", golds, "枚金币\n",
                   answer->play > 1 ? concat("已经有", answer->play, "人通过此关") : "恭喜您成为第一个闯关的人");
    };
}

void Play::gatherGoldCoin() {
    // Emptying the reward also takes the sign and coins off the floor. The gold was credited when
    // the reward was placed, so this is just the show, with at most ten coins in flight.
    const auto gathered = std::exchange(reward, {});
    if (!gathered || gathered->golds < 1) return;
    overlay->flight("coin", seen(game.player.position - Vec2{0, 3}), bar->bagPlace(), std::min(gathered->golds, 10));
    after(1, [] { AudioManager::playAudio(AudioType::GoldCoin); });
}

// --- the picture ---

void Play::draw(Painter& p) {
    // Grown a little, so that a shake or a shifted block bares no gap at the edge.
    const Rect view = camera->visible().grown(0.15f);
    drawCave(p, view);
    drawBlocks(p, game.maps, view, {shaker->shift(), 0});
    drawWalls(p, view);
    // The cave and its rock are drawn even before the run begins; the digger and the effects need
    // a game under way.
    if (!begun) return;
    if (reward) drawFloor(p);
    if (const Block* rock = threat(game)) drawThreat(p, *rock, game.player.position);
    effects.draw(p, game.player.position, shell.palette);
    dog.draw(p, game.player);
}

void Play::drawFloor(Painter& p) const {
    // Scales to screen units, in which the sign is 760 wide, about 3.96 in the world.
    p.push({cameraX, game.maps.getPosY(Maps::goalRow + 3) + 0.1f}, 0, {screenUnit, screenUnit});
    look::lipBox(p, Rect::centred({}, {760, 270}), 52, look::paper, look::paper, look::sand, 14);
    p.text(concat("第", game.maps.LEVEL, "关"), {0, 72}, look::round(look::bigButtonSize));
    p.text(reward->message, {0, -48}, look::body());
    // Back to the world's units, in which coinPlace gives its places.
    p.pop();
    for (int i = 0; i < std::min(reward->golds, 10); ++i)
        p.picture("coin", coinPlace(game.maps, i) + Vec2{0, 0.03f * look::sway(3, i)},
                  0.42f + look::scatter(i, 0.2f, 2));
}

}  // namespace Tovani::Game::Miner
