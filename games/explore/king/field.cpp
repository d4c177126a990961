/*
 * Puts a GameManager on the screen and feeds it touches. startRun() builds the play, update()
 * advances it and hands the events it gathered to show(), which turns them into sounds, bursts,
 * score and the end of the run. draw() reads the play's state afresh, from the set at the back to
 * the words in front. Before the first run `play` is empty, so the callbacks check it. Heart
 * refills run beside the play on real time.
 */
#include "games/explore/king/field.h"

#include "engine/core/concat.h"
#include "engine/sound/sound.h"
#include "games/explore/king/clock_controller.h"
#include "games/explore/king/puppet.h"
#include "games/explore/king/theatre.h"
#include "platform/account/base_user.h"
#include "platform/account/notices.h"
#include "platform/gameframework/fruit/king_user.h"
#include "platform/gameframework/levels/level_file.h"
#include "platform/kit/debug_mode.h"
#include "platform/look/hand.h"
#include "platform/look/meter.h"
#include "platform/look/motion.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Explore::King {

using namespace engine;

namespace {

// Refills stop at this count, and the countdown to the next heart is hidden once it is reached.
constexpr int mostHearts = 5;

// Turns the play's coordinates into stage units around (-1, -4.6): the king's first place (0.5,
// -4.7) becomes (1.5, -0.1) * unit.
Vec2 onStage(Vec2 place) { return (place - Vec2{-1, -4.6f}) * unit; }
Vec2 crownOf(const PlayerManager& who) { return onStage(who.position) + crownPlace(who.anim.pose()); }

void playOneOf(std::string_view sound) { sounds().play(sound, {.variant = dice().range(1, 4)}); }

// `foot` is the tip of the pointer. The box starts 16 above it and the pointer is 18 high, so the
// two overlap without a gap.
void drawTag(Painter& p, std::string_view text, Vec2 foot, Color ground, TextStyle style) {
    const Vec2 size = measureText(text, style) + Vec2{52, 26};
    Vec2 at = foot + Vec2{0, size.y / 2 + 16};
    // Near the middle the box is pushed inside 520 to either side: one 400 wide at x = 400 moves
    // to 320. Further out it is left alone, so it slides off with its owner. The clamp needs a box
    // no wider than 1040.
    if (std::abs(at.x) < 420) at.x = std::clamp(at.x, size.x / 2 - 520, 520 - size.x / 2);
    p.polygon({foot, foot + Vec2{16, 18}, foot + Vec2{-16, 18}}, ground);
    p.roundBox(Rect::centred(at, size), 32, ground);
    p.text(text, at, style);
}

}  // namespace

bool Entrance::mayStart() {
    const std::string why = refusal();
    if (why.empty()) return true;
    toast(why);
    KingUser::GetKing([](const KingUser*) {});  // the next try may go better
    return false;
}

void Field::awake() {
    object().stretched();
    bursts = object().child("Bursts").add<look::Bursts>(shell.palette);
    object().child("Hand").add<look::Hand>([this] {
        // No hint is shown unless the king is walking, since onTouchStart() ignores a press at
        // other times.
        if (!play || !shell.playing() || !play->isKingwalk()) return look::Gesture{};
        const Vec2 at = floor() + Vec2{400, -300};
        if (play->tip) return look::Gesture::hold({at}, 2);
        const bool due =
            play->king->IsMy && play->score == 1 && play->player && play->player->isReadymurderComplete > 0;
        return due ? look::Gesture::tap(at) : look::Gesture{};
    });
}

void Field::startRun() {
    GameUser& user = shell.user();
    // Taking the choice also puts it back to court, which is what makes a replay start there.
    const int type = std::exchange(chosenType, court);
    user.set("type", type);
    // Counted at the start, so a run that is left early still uses up one of the day's plays.
    countDayPlay();
    // The divisor is at least 1, so a missing or small "gem_value" can't raise the gems: 30 gems
    // at 0.5 stay 30, at 2 they become 15.
    const float gems = BaseUser::GetLuckyGems().toFloat() / std::max(1.0f, float(user["gem_value"].toDouble()));
    play.emplace(dice(), type, std::max(0.0f, gems), levelLines(type == office ? "office" : "government"));
    // The clock modes get a GameManager as well, because draw() takes the set and the puppets from
    // it; the dial then ends the run through the callback.
    if (type < clockMode) return;
    Object& dial = object().child("Clock").sized(984, 1000).at(floor());
    dial.add<ClockController>(shell, [this] { OnShowGameover(""); });
    look::pop(dial);
}

// Nobody needs hearts to play, so having none isn't told.
look::Readings Field::readings() const {
    look::Readings readings;
    if (shell.user().score < 1) readings.score = "";
    if (const int hearts = shell.user().number("heart"); hearts > 0)
        readings.counters.push_back({"red-heart", 1.0 * hearts});
    if (const KingUser* king = KingUser::Data(); king && king->score > 0)
        readings.counters.push_back({"crown", king->score});
    return readings;
}

void Field::reset() { shell.user().set("heart", mostHearts); }

void Field::onPress(const Touch&) {
    // The finger is counted first, even when no play can take it, so that the releases still
    // match. Only the first finger down reaches the play.
    if (fingers++ == 0 && play && shell.playing()) play->onTouchStart();
}

void Field::onRelease(const Touch&) {
    // The play hears of a release when the last finger lifts. The floor at 0 absorbs a release
    // whose press was not counted.
    fingers = std::max(0, fingers - 1);
    if (fingers == 0 && play) play->onTouchUp();
}

void Field::onKey(int key, bool down) {
    if (!down || !play || !debugMode()) return;
    if (key == 'h') reset();
    if (key == 't') factory.resetTime();
    if (key == 's') play->playReadymurder();
}

void Field::UpdateHearts() {
    shell.user().set("heart", std::min(mostHearts, shell.user().number("heart") + 1));
    shell.save();
}

void Field::update() {
    if (!play) return;
    // Real time keeps the heart clock going while the game's time is stopped. Subtracting 1
    // instead of clearing keeps the remainder: 1.02 leaves 0.02.
    if ((sinceTick += Time::realDelta) >= 1) {
        sinceTick -= 1;
        if (factory.tick()) UpdateHearts();
    }
    if (Time::scale == 0) return;  // what happened in the frame of a pause would go unheard
    play->advance(Time::delta);
    for (const Event event : play->takeEvents()) show(event);
    // The floor moves with the camera, so the bursts have to follow it in each frame.
    bursts->object().at(floor());
}

void Field::show(Event event) {
    // The puppets play on behind the result, but quietly.
    if (!shell.playing()) return;
    switch (event) {
        case Event::drawSword: return playOneOf("draw-sword");
        case Event::whistle: return playOneOf("whistle");
        case Event::surprised: return playOneOf("surprised");
        case Event::soldierMoving: return playOneOf("soldier-moving");
        case Event::kick: return playOneOf("kick");
        case Event::sword: return playOneOf("sword");
        case Event::crownfall: return playOneOf("crownfall");
        case Event::blownose: return playOneOf("blownose");
        case Event::cough: return playOneOf("cough");
        case Event::step: sounds().play("tap", {.volume = 0.5f}); return;
        // Dieds() reports the fall before it moves the body into queDeads, but events are read
        // after advance() has returned, so back() is the one that has just landed.
        case Event::fall: bursts->dust(onStage(play->queDeads.back()->position)); return playOneOf("fall");
        case Event::beFound:
            bursts->crumbs(crownOf(*play->king) - Vec2{90, 240}, look::paper);
            playOneOf("cup-break");
            return playOneOf("be-found");
        case Event::murder:
            blow.mark();
            bursts->spark(onStage(play->king->position) + Vec2{-50, 240}, 130);
            return playOneOf("murder");
        case Event::changeClothes:
            // onTakekinging() has already swapped the roles when this is read, so `king` is the
            // murderer with the new crown, and IsMy tells whether the player won it.
            bursts->spark(crownOf(*play->king), 150);
            if (play->king->IsMy) object().child("Confetti").add<look::Bursts>(shell.palette).confetti();
            after(0.5f, [this] {
                // Asked again because the run may have ended during the half second.
                if (shell.playing()) playOneOf("crown");
            });
            return playOneOf("change-clothes");
        case Event::scored:
            shell.user().score = play->score;
            // It counts for the throne also when the run is left, as any best does that is shown.
            if (play->score > scoreToPass(shell.user())) shell.hud().passBest();
            applause.mark();
            // The first point can only come from taking the crown, as being seen before that loses
            // the run; later points come from caught murderers.
            return look::shoutOut(bursts->object(), {0, 850}, play->score == 1 ? "登基啦！" : "抓到了 +1",
                                  shell.palette);
        case Event::userCaught:
        case Event::userKilled:
            shell.user().add("heart", -1);
            return OnShowGameover(event == Event::userKilled ? "回头晚了，王冠丢了"
                                                             : "松手晚了，被" + play->GetKingName() + "发现了");
    }
}

void Field::OnShowGameover(std::string reason) {
    // Needs a play to exist. The state goes first, so that touches and advice stop while the
    // puppets move on behind the result.
    play->state = GameState::GameOver;
    shell.user().set("name", play->murderName);
    shell.endRun({.reason = std::move(reason)});
}

// The report may have put the player on the farm's throne.
void Field::onResult() {
    // Whether the player reigned is noted before the request goes out, so the answer is announced
    // only if it changed that.
    KingUser::GetKing([reigned = KingUser::IsPlayer()](const KingUser*) {
        if (!reigned && KingUser::IsPlayer()) toast("你登上了农场的王位！");
    });
}

Vec2 Field::floor() const {
    // The camera sinks from 0 to -9 on its way to the dungeon and the stage rises by as much: at
    // -4.5 the eased share is one half and the floor is 4.5 units up.
    const float down = play ? ease::inOutSine(clamp01(-play->camera.y / 9)) * 9 * unit : 0;
    return {0, object().rect().y + floorHeight + down};
}

void Field::draw(Painter& p) {
    if (!play) return;
    const Rect screen = object().rect();
    p.push(floor() + Vec2{10 * blow.left(0.3f) * look::sway(70), 0}, 0, {1 + 0.02f * blow.left(0.3f), 1});
    // The origin is now on the floor, so the screen's rectangle is shifted to still cover the
    // whole view.
    drawSet(p, {screen.x, screen.y - floor().y, screen.w, screen.h}, shell.palette, play->scenery,
            play->type == office);
    if (play->camera.y < -0.01f) {
        drawDungeon(p, shell.palette);
        drawPuppet(p, {-430, -1185}, play->soldiers.anim.in("kick") ? play->soldiers.anim.pose() : Pose{}, Mood::stern,
                   {.role = Costume::guard, .strings = false});
        // The row at -15 is drawn before the one at -16, so the lower bodies lie over those behind
        // them.
        for (const float row : {-15.0f, -16.0f})
            for (const auto& dead : play->queDeads)
                if (std::abs(dead->position.y - row) < 0.5f) drawCharacter(p, *dead);
    }
    drawCast(p);
    drawHouse(p, screen.h - floorHeight, shell.palette, std::min(1.0f, 3 * applause.left(2)));
    // In the clock modes the puppets are scenery, so they get no names, speech or advice.
    if (play->type < clockMode) {
        if (play->camera.y > -3) drawApron(p);
        for (const auto& corpse : play->corpses) drawWords(p, *corpse);
        if (play->player) drawWords(p, *play->player);
        drawWords(p, *play->king);
    }
    p.pop();
}

void Field::drawCharacter(Painter& p, const PlayerManager& who) const {
    // A corpse is lifted by up to 50 during its first half second: 25 after a quarter.
    const Vec2 place = onStage(who.position) + Vec2{0, who.anim.in("corpse") ? 50 * clamp01(who.anim.age() * 2) : 0};
    if (std::abs(place.x) > 1000) return;
    // One who is caught loses the weapon and a dead ruler the crown. Strings belong to the living
    // above the dungeon, hence the test against -9.
    drawPuppet(p, place, who.anim.pose(), who.anim.clip().mood,
               {.look = who.data,
                .role = who.isking ? Costume::ruler : Costume::pretender,
                .weapon = who.isCatch ? -1 : who.weapon,
                .crowned = who.isking && !who.isDied,
                .suit = play->type == office,
                .strings = !who.isDied && who.position.y > -9});
}

void Field::drawCast(Painter& p) const {
    const PlayerManager& king = *play->king;
    // Drawn from back to front: corpses, the king's gaze, guards, murderer, king, and last the
    // crown in flight.
    for (const auto& corpse : play->corpses) drawCharacter(p, *corpse);
    if (king.anim.in("kingturnback")) {
        const Vec2 eye = onStage(king.position) + Vec2{-90, 360};
        const Color light = look::sun.alpha(0.6f * clamp01(king.anim.age() * 6));
        p.polygon({eye, {-540, 640}, {-540, 0}}, Paint::linear(eye, light, {-700, eye.y}, light.alpha(0)));
    }
    const SoldierManager& guards = play->soldiers;
    for (const float x : {guards.SoldierA, guards.SoldierB}) {
        // Both guards share one animation and position and differ only by their offsets; they turn
        // round while carrying someone.
        Pose pose = guards.anim.pose();
        pose.facing = guards.carrying ? -1 : 1;
        if (const Vec2 place = onStage({guards.position.x + x, -4.3f}); place.x > -800)
            drawPuppet(p, place, pose, guards.anim.clip().mood, {.role = Costume::guard, .weapon = 0});
    }
    if (play->player) drawCharacter(p, *play->player);
    drawCharacter(p, king);
    if (king.isDied) drawFlyingCrown(p);
}

// From the blow to the murderer's head.
void Field::drawFlyingCrown(Painter& p) const {
    // Needs `player`: the king counts as dead only from the blow until onTakekinging() swaps the
    // two, and the murderer is there all that time. The flight takes 1.35 seconds, and the arc
    // adds at most 1500 * 0.5 * 0.5 = 375 halfway.
    const float share = clamp01(play->king->anim.age() / 1.35f);
    const Vec2 from = onStage(play->king->position) + crownPlace({});
    const Vec2 at = mix(from, crownOf(*play->player), share) + Vec2{0, 1500 * share * (1 - share)};
    // Zero at both ends, so glow and sparkles fade in and out and the crown leaves and lands at
    // its normal size.
    const float swell = std::sin(share * pi);
    p.glow(at, Vec2{260, 260} * swell, look::sunLight.alpha(0.8f));
    for (int i = 0; i < 5; ++i) p.sparkle(at + Vec2{0, 170}.rotated(72 * float(i) - 200 * share), 30 * swell, white);
    p.picture("crown", at, crownHeight * (1 + 0.6f * swell), white, 720 * ease::outSine(share));
}

void Field::drawWords(Painter& p, const PlayerManager& who) const {
    const Clip& clip = who.anim.clip();
    const Vec2 feet = onStage(who.position), head = crownOf(who);
    // Words of the dead sit low, by the body; those of a king stand higher than a murderer's, so
    // the two can be read side by side.
    const Vec2 above =
        who.isDied ? Vec2{feet.x + 100, 230} : Vec2{feet.x + who.anim.pose().x * unit, who.isking ? 600.0f : 520.0f};
    if (!clip.says.empty()) {
        // With the origin at the tag's foot, the scaling makes it grow out of the speaker.
        p.push(above, 3 * look::sway(22), Vec2{1, 1} * ease::outBack(clamp01(who.anim.age() * 5)));
        drawTag(p, clip.says, {}, who.isking ? look::berry : white,
                look::round(who.isking ? 84 : 50, who.isking ? white : look::ink));
        p.pop();
    } else if (const std::string& text = who.isking ? who.textNameKing : who.textName;
               !text.empty() && !play->king->isDied &&
               (who.isking || who.anim.pose().x < 0.6f)) {  // clear of the king's
        drawTag(p, text, above, who.IsMy ? shell.palette.deep : white, look::body(38, who.IsMy ? white : look::ink));
    }
    if (clip.name == "find") p.text("！", head + Vec2{30, 60}, look::shout(shell.palette, 150));
    if (clip.name != "whistle") return;
    for (int i = 0; i < 3; ++i) {
        // The three notes are a third of a cycle apart, so one fades while another rises.
        const float age = look::wrapped(who.anim.age() * 0.7f + float(i) / 3, 1);
        p.picture("ui/music", head + Vec2{170 + 110 * age, 150 * age - 130}, 56,
                  shell.palette.deep.alpha(std::sin(age * pi)), 15 * look::sway(5, i));
    }
}

std::string Field::advice() const {
    if (play->state == GameState::GameOver || play->king->isDied) return {};
    if (!play->king->IsMy) {
        // While another reigns, `player` is the user's own murderer and exists, so the lines below
        // use it unchecked. From the crowning until the next murderer arrives it is null, and the
        // user's reign is handled with a check.
        if (!play->isKingwalk()) return play->king->anim.in("kingturnback") ? "装作没事，等他转回去" : "快松手！";
        if (play->charge) return play->progressBar < 1 ? "他一有动静就松手" : "举剑了，再忍一忍";
        if (!play->player->isStartReadyMurder) return fill("去夺{0}的王冠！", play->GetKingName());
        if (play->player->isMurder) return {};
        // A finger still down from before the king's turn doesn't count as a new press, so it has
        // to be lifted first.
        return fingers > 0 ? "先松手，再按住屏幕" : "按住屏幕，悄悄靠近";
    }
    if (play->player && play->player->isCatch) return "押入地牢！";
    return play->stepsToCatch() > 1 ? fill("等刺客走出 {0} 步再回头", play->stepsToCatch())
                                    : "刺客一迈步，就点屏幕回头";
}

void Field::drawApron(Painter& p) const {
    p.text(advice(), {0, -236}, look::round(56, white));
    // The meter belongs to the murderer's part, where holding fills it; a reigning player has
    // nothing to charge.
    if (!play->king->IsMy) {
        const Rect bar{-320, -356, 640, 44};
        p.roundBox(bar.grown(8), 30, look::night.alpha(0.6f));
        look::fillMeter(p, bar, play->progressBar, look::sun);
        p.picture("crown", {bar.right(), bar.centre().y + 8}, 96);
    }
    // No countdown at zero hearts, in line with readings(), nor at the full count, where a refill
    // would add nothing.
    if (const int hearts = shell.user().number("heart"); hearts > 0 && hearts < mostHearts)
        p.text(factory._timeMessages, {0, -414}, look::body(36, shell.palette.field));
}

}  // namespace Tovani::Game::Explore::King
