/*
 * Ties the level to the player: it turns taps into shots, the level's events into sounds, coins
 * and saves, and the level's state into a picture. Each update shoots, advances the level and then
 * hands its events to show(), which marks stamps; the drawing methods read the time since those
 * stamps to animate recoil, falls and the blackout. A passed level is replaced after a delay by
 * ChangeLevel(), while a lost one ends the run through the shell. The chosen gun and skin go
 * through equip(), both for a new level and from the stores.
 */
#include "games/defence/stair/ui_manager.h"

#include "engine/data/settings.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/defence/stair/fps_controller.h"
#include "games/defence/stair/stores.h"
#include "games/defence/stair/town.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/any_tap.h"
#include "platform/kit/debug_mode.h"
#include "platform/kit/maker_site.h"
#include "platform/kit/shared_switches.h"
#include "platform/kit/wardrobe/views.h"
#include "platform/look/aim_dots.h"
#include "platform/look/meter.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Defence::MG {

using namespace engine;

namespace {

// Renaming a key loses sight of what is stored under it.
constexpr const char *levelKey = "ZorureDidPlayerLevel", *mutedKey = "ZorureDidSounds";
// Shared by ChangeLevel() and drawLevelSlider(), so that the screen is darkest at the moment the
// level is swapped.
constexpr float levelChangeSeconds = 1.2f;

}  // namespace

void UIManager::awake() {
    shell.flatWorld(townWidth);
    object().add<SharedSwitches>(shell, SharedSwitches::Keys{.music = false, .muteKey = mutedKey});
    // Until this call `level` is only a placeholder and `skin` is empty, so it belongs before the
    // first update and drawing.
    buildLevel();
    if (debugMode()) FPS_Controller::onto(shell.canvas());
    shell.over().child("LevelSlider").add<look::Drawing>([this](Painter& p, Rect) { drawLevelSlider(p); });
    // The hand taps only while a shot is allowed; otherwise it gets an empty gesture.
    addFirstRunHand(shell, shell.over(),
                    [this] { return level.mayShoot() ? look::Gesture::tap({0, -560}) : look::Gesture{}; });
}

// Builds from two stored numbers: levelKey goes into the GameManager, the user's level is the one
// shown. The stamp is cleared so that the last bandit's fall does not go on in the new level, and
// equip() must come last, because the new level starts with a default weapon.
void UIManager::buildLevel() {
    level = GameManager(dice(), settings().getInt(levelKey), {});
    CurrentLevel = shell.user().level;
    killed.clear();
    equip();
}

// Writes into the running level, so a change in a store counts at once. The index of the worn row
// is also the N of the asset Gun_N, so the store's order and the file numbers must agree.
void UIManager::equip() {
    level.weapon = Weapon::load(GunStore(shell.spec).worn());
    const Wardrobe skins = SkinManager(shell.spec);
    skin = Picture(skins.items[skins.worn()].sprite);
}

// Sets only the count back to 1. The level that buildLevel() made stays as it is, and so does the
// number under levelKey.
void UIManager::startRun() {
    CurrentLevel = shell.user().level = 1;
    level.IsStartGame = true;
}

void UIManager::onResult() {
    // The stamp is marked only when the hero was hit or fired the sixth shot, so leaving in the
    // middle keeps the level.
    if (struck.marked()) shell.user().level = 1;  // who has left may still wear what his level opens
    shell.user().score = 0;
    shell.save();
}

look::Readings UIManager::readings() const { return {.counters = {{"coin", shell.user()["gold_coins"].toDouble()}}}; }

std::vector<look::Panel::Choice> UIManager::ways() {
    // The stores are offered only before the level starts.
    if (level.IsStartGame) return {moreGamesWay()};
    return {{"ui/store", "枪械", [this] { OnGnuStore(); }}, {"ui/user", "角色", [this] { OnSkinsStore(); }}};
}

void UIManager::OnGnuStore() {
    const Wardrobe rows = GunStore(shell.spec);
    std::vector<Weapon> guns;
    for (int i = 0; i < rows.count(); ++i) guns.push_back(Weapon::load(i));
    // The gun list and the rows are captured by value, because the grid calls this after
    // OnGnuStore() has returned.
    const auto picture = [this, guns, items = rows.items](Painter& p, int id) {
        // A longer barrel is moved further left to keep the gun roughly in the middle: the default
        // 1.3 gives about -88.
        p.push({-76 - 9 * guns[id].StartAimLineDistance, 18}, 16, {320, 320});
        drawGun(p, shell.palette, guns[id]);
        p.pop();
        p.text(items[id].title, {0, -86}, look::round(50));
    };
    // A balance of 12.5 becomes "12.50", and ".50" is what goes to the grid.
    const std::string money = rows.purse.balance().toFixed(2);  // prices are whole, so its decimals stay
    store = openWardrobeGrid(shell.canvas(), shell.palette, rows,
                             {.picture = picture,
                              .onWorn = [this](int) { equip(); },
                              .title = "枪械店",
                              .moneySign = money.substr(money.find('.'))});
}

// The number on a row is a level to be reached, so it is written as one and not as a price.
void UIManager::OnSkinsStore() {
    store = openWardrobeGrid(shell.canvas(), shell.palette, SkinManager(shell.spec),
                             {.onWorn = [this](int) { equip(); },
                              .title = "角色",
                              .priceText = [](int necessary) { return concat("LEVEL ", necessary); },
                              .tooDearText = "打到这一关，暂停后离开，就能换"});
}

void UIManager::update() {
    // A shot before the enemy is in sight could only lose the run.
    const bool inSight = level.enemy && std::abs(level.enemy->at.x) < townWidth / 2;
    // Shoots before the level advances, so the shot already counts in this frame.
    if (shell.playing() && inSight && anyTap()) level.Shoot();
    level.advance(Time::delta);
    // ChangeLevel() only schedules the rebuild, so the level is not replaced while its events are
    // being gone through.
    for (const Event& event : level.takeEvents()) show(event);
    // Covers a tenth of the remaining way in each update: after opening a store the lift goes 0.3,
    // 0.57 and on towards 3.
    cameraLift = mix(cameraLift, store ? 3.0f : 0.0f, 0.1f);
    Camera::main()->object().at(0, level.cameraY + cameraLift, -10);
}

void UIManager::show(const Event& event) {
    switch (event.kind) {
        case Event::shot:
            fired.mark();
            sounds().play(level.weapon.ShootSound);
            break;
        case Event::reload: sounds().play(level.weapon.ReloadSound); break;
        case Event::enemyShot: sounds().play("cork", {.pitch = 0.75f}); break;
        case Event::footStep: sounds().play("land", {.volume = 0.5f}); break;
        case Event::ricochet:
            shell.bursts().dust(event.at);
            sounds().play("thud");
            break;
        case Event::head:
        case Event::body: {
            // Points count twice, as score and as coins: 10 for a head, 1 for a body.
            const int points = event.kind == Event::head ? 10 : 1;
            shell.user().score += points;
            shell.user().add("gold_coins", points);
            shell.save();
            // drawEnemies() draws the fall from these copies alone. The side is kept too, so that
            // the hero's turning round does not flip the falling bandit.
            kill = event, killSide = level.player.facing;
            killed.mark();
            shell.bursts().crumbs(event.at + Vec2{0, 0.5f}, look::valueColor(5 + event.look));
            if (points > 1) shell.bursts().spark(event.at + Vec2{0, 0.8f}, 120), sounds().play("perfect");
            // Pulling x in to 0.4 of its value keeps the words near the middle: a hit at 2 is
            // called out at 0.8.
            shell.shout({event.at.x * 0.4f, event.at.y + 1.5f}, points > 1 ? "正中 +10" : "+1");
            sounds().play("clank");
            break;
        }
        case Event::levelPassed: ChangeLevel(); break;
        case Event::heroHit:
        case Event::sixthShot:
            // This stamp starts the hero's fall, hides the level bar and tells onResult() that the
            // run was lost.
            struck.mark();
            shell.bursts().crumbs(event.at + Vec2{0, 0.6f}, shell.palette.pop);
            Camera::main()->shake(0.06f);
            sounds().play("fail");
            shell.endRun(
                {.reason = "这一枪打偏了，强盗还手了", .facts = {{"cactus", "打到", concat("LEVEL ", CurrentLevel)}}});
            break;
    }
}

void UIManager::ChangeLevel() {
    // CurrentLevel itself stays until buildLevel() reads the new values, so after level 3 a 4 is
    // stored while the bar still says 3.
    settings().setInt(levelKey, CurrentLevel + 1);
    ++shell.user().level;
    shell.save();
    blackOut.mark();
    sounds().play("success");
    after(levelChangeSeconds, [this] {
        // Has to come before the flag, as it replaces the whole GameManager and with it
        // IsStartGame.
        buildLevel();
        level.IsStartGame = true;
        shell.shout({0, 2.2f}, concat("LEVEL ", CurrentLevel), 108);
    });
}

void UIManager::drawAim(Painter& p) const {
    const look::Palette& c = shell.palette;
    const float range = level.weapon.WeaponRange;
    const Vec2 along = Vec2{1, 0}.rotated(level.aim);
    // Mirrored about the gun's pivot, so the same angles serve for both directions.
    p.push(level.gunPivot(), 0, {level.player.facing, 1});
    p.pie({}, range, 0, level.highestAim, white.alpha(0.6f));
    if (level.aim > 0.5f) p.pie({}, range, 0, level.aim, c.pop.alpha(0.4f));
    // The wider white line goes first and leaves a rim of about 0.018 on either side of the
    // coloured one.
    p.line(along * gunLength, along * (gunLength + level.weapon.StartAimLineDistance), 0.075f, white);
    p.line(along * gunLength, along * (gunLength + level.weapon.StartAimLineDistance), 0.04f, look::berry);
    p.pop();
}

void UIManager::drawHero(Painter& p) const {
    const Player& hero = level.player;
    // Stays 0 while he lives, then runs to 1 in 0.4 seconds.
    const float fall = hero.alive ? 0 : ease::outBack(struck.share(0.4f));
    const float hop = 0.22f * killed.hump(0.35f), stride = hero.isMoving ? look::sway(30) : 0;
    // Drawn before the push, so the shadow stays on the ground while he hops or falls.
    p.glow(hero.at, {0.45f, 0.08f}, shell.palette.deep.alpha(0.4f));
    p.push(hero.at + Vec2{0.4f * fall * hero.facing, hop + 0.26f * fall}, 85 * fall * hero.facing);
    p.push({}, 0, {hero.facing, 1});
    drawPoncho(p, shell.palette, stride);
    p.pop();
    // The skin is drawn outside the mirrored part, so its picture is never flipped; it only nods
    // with the stride.
    p.picture(skin, Vec2{0, 0.8f + 0.012f * look::sway(3)}, 0.76f, white, 6 * stride);
    p.push({0, gunHeight}, 0, {hero.facing, 1});
    // The kick of 0.1 dies away within 0.15 seconds. It is applied before the turn, so it runs
    // level and not along the barrel.
    p.push({-0.1f * fired.left(0.15f), 0}, level.aim);
    drawGun(p, shell.palette, level.weapon);
    p.circle({0.07f, -0.1f}, 0.07f, look::sun);
    if (fired.since() < 0.15f) p.sparkle({0.75f, 0}, 0.3f * fired.left(0.15f), white);
    p.pop();
    p.pop();
    p.pop();
}

void UIManager::drawEnemies(Painter& p) const {
    const look::Palette& c = shell.palette;
    if (const auto& enemy = level.enemy) {
        p.glow(enemy->at, {0.42f, 0.07f}, c.deep.alpha(0.4f));
        p.push(enemy->at, enemy->stop ? 0 : 8 * look::sway(20), {-level.player.facing, 1});
        // The sign is the reverse of the hero's, so a positive aim lowers the bandit's gun.
        p.push({0.08f, gunHeight}, -enemy->aim);
        if (enemy->canShoot && !level.IsGameOver)
            look::drawAimDots(p, {0.5f, 0}, {3, 0}, {.radius = 0.05f, .color = look::berry});
        // A bandit has the default weapon, whatever the hero carries.
        drawGun(p, c, {});
        p.pop();
        drawBandit(p, c, enemy->look, -level.player.facing, false);
        p.pop();
    }
    const float t = killed.since();
    if (t > 1.1f) return;
    // The hat's height is 1 + lift * t * (0.8 - t). After a head shot it peaks at 1.96 at 0.4
    // seconds, is back at 1 at 0.8 and rests at 0.46 from 0.9 on, where the time is capped.
    const float flight = std::min(t, 0.9f), lift = kill.kind == Event::head ? 6 : 3.6f;
    // Fully visible for 0.9 seconds, then gone within 0.2.
    p.pushAlpha(clamp01((1.1f - t) * 5));
    // The body slides away from the hero and tips over within 0.4 seconds, while the hat drifts
    // the other way.
    p.push(kill.at + Vec2{killSide * 0.5f * t, 0.25f * clamp01(4 * t)},
           -killSide * 90 * ease::outBack(clamp01(2.5f * t)), {-killSide, 1});
    drawBandit(p, c, kill.look, -killSide, true);
    p.pop();
    drawSombrero(p, c, kill.at + Vec2{-killSide * 0.3f * t, 1 + lift * flight * (0.8f - flight)}, 130 * lift * t);
    p.popAlpha();
}

void UIManager::drawLevelSlider(Painter& p) const {
    const look::Palette& c = shell.palette;
    // Rises from 0 at 0.95 seconds to 1 at 1.2 and is back at 0 at 1.45. It is drawn before the
    // early return, so it does not depend on the bar being shown.
    const float dark = 1 - std::abs(blackOut.since() - levelChangeSeconds) / 0.25f;
    if (dark > 0) p.rect(Rect::centred({}, stage().screen()), c.sky.alpha(dark));
    if (!level.IsStartGame || struck.marked()) return;
    const Rect pill = Rect::centred({0, stage().screen().y / 2 - look::Hud::below() - 44}, {640, 76});
    const Rect bar{pill.x + 240, pill.y + 24, 260, 28};
    p.roundBox(pill, 38, white);
    p.text(concat("LEVEL ", CurrentLevel), {pill.x + 124, pill.centre().y}, look::round(40, c.deep));
    // The factor 1.0f forces a float division: 3 of 8 kills fill 0.375, where integers would give
    // 0.
    look::drawMeter(p, bar, 1.0f * level.currentKills / level.MissionKillsCount, c.pop);
    p.text(concat(level.currentKills, "/", level.MissionKillsCount), {pill.right() - 72, pill.centre().y},
           look::round(40, c.deep));
}

void UIManager::draw(Painter& p) {
    drawTown(p, shell.palette, level);
    if (level.mayShoot()) drawAim(p);
    drawEnemies(p);
    drawHero(p);
    for (const Bullet& bullet : level.bullets) {
        // The trail is no longer than the bullet's age allows, so it does not reach back behind
        // the place it was fired from. A spent bullet keeps its cork and loses the trail.
        if (!bullet.spent)
            p.line(bullet.at, bullet.at - bullet.velocity * std::min(bullet.age, 0.05f), 0.07f, white.alpha(0.8f));
        drawCork(p, bullet.at, angleOf(bullet.velocity));
    }
}

}  // namespace Tovani::Game::Defence::MG
