/*
 * Puts the rules on the screen: touches go to the GameManager, and update() advances it once a
 * frame and answers its event with movement and sound. The rules count in units of a 5.6 wide
 * view, which standing() turns into places on the screen. The tweens last as long as the phases in
 * the rules, so an event comes about when its movement ends. A run goes from press to release,
 * down(), then crossed() or missed(), and after a miss fallen().
 */
#include "games/agile/stick/field.h"

#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "platform/gameframework/first_run_hand.h"
#include "platform/kit/painted_world.h"

namespace Tovani::Game::Agile::SH {

using namespace engine;

namespace {

// One unit of the rules is about 193 on the screen; the tops of the pillars lie at the height of
// ground.
constexpr float unit = 1080 / screenWidth, ground = -230;
constexpr float quietStrip = 256 / 1920.0f;  // of the screen's height, at its lower edge: no branch begins there

Vec3 standing(float x) { return {x * unit, ground}; }

}  // namespace

void Field::awake() {
    object().stretched();
    spareBackdrop();
    daytime = static_cast<Daytime>(dice().range(0, 3));
    pillars = object().child("Pillars");
    branches = object().child("Branches");
    walker = object().child("Walker").at(standing(StandSpawner::edge - PlayerController::goOffset));
    // Place, size and pose belong to three nested objects, so walking along, the scale and the
    // bobbing don't overwrite each other.
    koala = walker->child("Size").scaled(1.35f).child("Koala").add<Koala>(shell.spec.friendIcon, shell.palette);
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    object().child("Front").stretched().add<look::Drawing>([this](Painter& p, Rect all) {
        drawBushes(p, all, shell.palette);
        drawInvitation(p);
    });
    // The game must exist before the pillars, which are raised from its stands.
    game.emplace(dice());
    here = raise(game->stands().currentStand);
    target = raise(game->stands().nextStand);
    beyond = raise(game->stands().pendingStand);
}

void Field::startRun() { koala->hop(); }

// The origin of a pillar is its top, so its foot is the lower edge of the screen minus ground. The
// width is copied, as the stand it came from is overwritten with the next crossing.
Object& Field::raise(const Stand& pillar) {
    Object& o = pillars->child("Pillar").at(standing(pillar.x));
    o.add<look::Drawing>([this, width = pillar.width * unit](Painter& p, Rect) {
        drawPillar(p, width, object().rect().y - ground, shell.palette);
    });
    return o;
}

void Field::onPress(const Touch& touch) {
    if (!shell.playing() || touch.finger != 0) return;
    if (touch.position.y < quietStrip * stage().screen().y) {
        look::refuse(koala->object());
        return;
    }
    // Asked before a branch is made, so a press while the last one still decides leaves nothing
    // behind.
    if (!game->ToScale()) return;
    koala->pose = Koala::Pose::Holding;
    branch = branches->child("Branch").at(standing(StandSpawner::edge)).add<Branch>(shell.palette);
}

void Field::onRelease(const Touch& touch) {
    if (!game->isScaling() || touch.finger != 0) return;
    game->StopScale();
    koala->pose = Koala::Pose::Standing;
    // Takes as long as the rules spend tipping, so down() finds the branch lying.
    branch->object().turnTo(-90, Rotator::tipSeconds);
    sounds().play("whoosh");
}

// A finger can't hold through a pause, so its branch is taken back.
void Field::onPause(bool) {
    // Only a growing branch is taken back; one that tips or is being crossed goes on after the
    // pause.
    if (!game->takeBack()) return;
    koala->pose = Koala::Pose::Standing;
    branch->object().destroy();
}

void Field::onCancel(const Touch& touch) {
    if (touch.finger == 0) onPause(true);
}

void Field::update() {
    // Counted before advancing, so that a leaf that appears in this frame can be heard. A branch
    // grows 3 units or 579 on the screen in a second, which makes about nine leaves.
    const int leaves = Branch::leavesOn(game->length() * unit);
    const auto event = game->advance(Time::delta);
    if (game->isScaling()) {
        branch->setLength(game->length() * unit);
        if (int now = Branch::leavesOn(game->length() * unit); now > leaves)
            sounds().play("sprout", {.variant = now, .vary = false});
    }
    if (koala->pose == Koala::Pose::Walking) {
        const auto step = static_cast<float>(Time::now) * 17;
        // The bob uses the sine without its sign, so there are two steps to each sway; crossed()
        // sets both back to zero.
        koala->object().at(0, 7 * std::fabs(std::sin(step))).turned(4 * std::sin(step));
    }
    switch (event) {
        case GameManager::Event::None: break;
        case GameManager::Event::Down: return down();
        case GameManager::Event::Crossed: return crossed();
        case GameManager::Event::Missed: return missed();
        case GameManager::Event::Over: return fallen();
    }
}

void Field::down() {
    const float end = StandSpawner::edge + game->length();
    branch->land();
    sounds().play("thud");
    // The bursts' object moves along with each crossing, so its own position has to be subtracted
    // here and wherever else a burst is placed.
    bursts->dust((standing(end) - bursts->object().position()).xy());
    pillars->shake(5, 0.2f);
    koala->pose = Koala::Pose::Walking;
    walker->moveTo(standing(end), PlayerController::walkSeconds);
}

void Field::crossed() {
    const int score = ++shell.user().score;
    shell.save();
    koala->pose = Koala::Pose::Standing;
    koala->object().at(0, 0).turned(0);
    koala->hop();
    // Runs through variants 1 to 5 and begins again: a score of 5 gives 5 and is cheered below, 6
    // gives 1.
    sounds().play("correct", {.variant = 1 + (score - 1) % 5});
    bursts->spark((walker->position() - bursts->object().position()).xy() + Vec2{0, 70}, 100);
    if (score % 5 == 0) look::shoutOut(object(), {0, 260}, "好身手", shell.palette, 108);

    constexpr float time = GameManager::scrollSeconds;
    // The rules have moved on already, while the objects still stand in their old places; the
    // difference is the way to scroll. A pillar at 0.5 and 1.6 wide goes to -2.8, so everything on
    // it moves by -3.3 units.
    const Vec3 left = standing(game->stands().currentStand.x) - target->position();
    bursts->object().moveBy(left, time);
    branch->object().moveBy(left, time);
    // Holds its own reference, because the next branch may be growing before this one has faded.
    branch->object().fadeTo(0, time).then([o = Ref(branch->object())] {
        if (o) o->destroy();
    });
    walker->moveTo(standing(StandSpawner::edge - PlayerController::goOffset), time);
    here->moveTo(standing(-screenWidth), time).then([o = here] {
        if (o) o->destroy();
    });
    target->moveTo(standing(game->stands().currentStand.x), time);
    beyond->moveTo(standing(game->stands().nextStand.x), time);
    // From front to back, or a pillar would be lost before it is handed on. The new one is raised
    // beyond the right edge.
    here = target;
    target = beyond;
    beyond = raise(game->stands().pendingStand);
    // The canyon goes on by one unit in front and half a unit behind. A crossing takes at least
    // 1.3 seconds, so this tween has ended before the next begins.
    number(object(), frontMoved, frontMoved + unit, time, [this](float x) { frontMoved = x; });
    number(object(), behindMoved, behindMoved + unit / 2, time, [this](float x) { behindMoved = x; });
}

void Field::missed() {
    koala->pose = Koala::Pose::Falling;
    sounds().play("fail");
    // A further quarter turn from lying makes the branch hang down from the edge.
    branch->object().turnBy(-90, Rotator::tipSeconds);
    koala->droop();
    koala->object().turnBy(-160, PlayerController::fallSeconds, ease::linear);
    // The walk may not have quite ended, and would pull against the fall.
    walker->stopTweens();
    walker->moveBy({0, -stage().screen().y / 2, 0}, PlayerController::fallSeconds);
}

// Into the bushes, which are soft.
void Field::fallen() {
    sounds().play("land");
    const Vec3 bushes{walker->position().x, object().rect().y + 110};
    bursts->crumbs((bushes - bursts->object().position()).xy(), shell.palette.pop, 14);
    shell.endRun({.reason = "树枝没搭到对面", .delay = 0.6f});
}

void Field::draw(Painter& p) { drawCanyon(p, object().rect(), shell.palette, daytime, frontMoved, behindMoved); }

// Whoever plays for the first time sees a branch grow under a finger, and fall when it lets go.
void Field::drawInvitation(Painter& p) const {
    if (!isFirstRun(shell) || branch) return;
    const float length = (game->stands().nextStand.x - StandSpawner::edge) * unit;
    // The hand holds for as long as the real branch would need at 3 units a second: a pillar at 1
    // is 3 units from the edge, so one second.
    const auto hold = look::Gesture::hold({{120, -560}}, length / unit / 3);
    const auto age = static_cast<float>(Time::sinceSceneLoad), down = hold.down(age);
    // One clock drives both parts: up to hold.seconds the dashes grow, after that they tip over.
    const float grown = clamp01(down / hold.seconds), fallen = clamp01((down - hold.seconds) / Rotator::tipSeconds);
    p.push(standing(StandSpawner::edge).xy(), -90 * ease::standard(fallen));
    for (float at = 0; at < length * grown; at += 44)
        p.line({0, at}, {0, std::min(at + 22, length * grown)}, 14, white.alpha(0.85f));
    p.pop();
    look::drawGesture(p, hold, age);
}

}  // namespace Tovani::Game::Agile::SH
