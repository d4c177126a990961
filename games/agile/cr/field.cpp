/*
 * Runs the candy scene on top of the rules in GameController. Touches end up in turn(), which asks
 * the wheel to rotate; update() advances the rules by the frame's time and hands a landing to
 * land(), which turns it into sound, score or the end of the run. The drawing methods only read
 * the same state, with landed and landedAt timing the effects after a landing. game is empty until
 * the first startRun, so whatever may run earlier checks it.
 */
#include "games/agile/cr/field.h"

#include "engine/core/concat.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"
#include "engine/sound/sound.h"
#include "games/agile/cr/shop.h"
#include "games/agile/cr/sweets.h"

namespace Tovani::Game::Agile::CR {

using namespace engine;

namespace {

// The wheel's middle; the rules count heights from here, so drawings in the field's own space add
// it.
constexpr Vec2 centre{0, -330};

// The top quarter of the screen turns nothing.
bool isLow(Vec2 point) { return point.y < stage().screen().y * 0.75f; }

// Drawn for a left turn, its head on the left pointing down; way -1 mirrors it for a right turn.
void drawTurn(Painter& p, Vec2 at, float way, Color color) {
    p.push(at, 0, {way, 1});
    p.arc({}, 40, 17, -40, 165, color);
    p.polygon({{-76, 20}, {-4, 20}, {-40, -30}}, color);
    p.pop();
}

}  // namespace

void Field::awake() {
    object().stretched();
    lollipop = object().child("Friend").at(friendsPlace).add<look::Friend>("lollipop", 220);
    candyPlace = object().child("Candy").at(centre);
    // This object sits at the wheel's middle, so drawTop draws around the origin, while
    // drawMachine and drawArrows use the field's places.
    candyPlace->add<look::Drawing>([this](Painter& p, Rect) { drawTop(p); });
    object().child("Machine").add<look::Drawing>([this](Painter& p, Rect) { drawMachine(p); });
    object().child("Arrows").add<look::Drawing>([this](Painter& p, Rect) { drawArrows(p); });
    bursts = object().child("Bursts").ordered(2).add<look::Bursts>(shell.palette);
}

void Field::fillStart(look::Panel& panel) {
    GameScene::fillStart(panel);
    const auto title = [this] {
        const int best = shell.user().number("best_score_hard");
        return best > 0 ? concat("困难 · 最佳 ", best) : "困难模式";
    };
    panel.row("ui/fire", title(), level == Level::HARD,
              [this](bool hard) { choose(hard ? Level::HARD : Level::MEDIUM); });
    // Takes the label of the row just added, so it has to come before anything else is put on the
    // panel.
    Label& text = *panel.object().allBelow<Label>().back();
    panel.every(0, 0.2f, [&text, title] { text.text = title(); });  // the account may know more
}

// Keeps the scene and the account in step: 0 is MEDIUM, 1 is HARD. A run in progress keeps the
// level it was built with.
void Field::choose(Level mode) {
    level = mode;
    shell.user().level = static_cast<int>(mode);
}

void Field::startRun() {
    // Builds a new controller in place, as its const members rule out assigning one.
    game.emplace(level);
    choose(level);
    landedAt.clear();
    turned = false;
    lollipop->cheerUp();
    look::pop(*candyPlace);
}

// Of two fingers only the first one turns the candy.
void Field::onPress(const Touch& touch) {
    const float x = touch.position.x - stage().screen().x / 2;
    // Left of the middle gives 1, a left turn: on a screen 1080 wide, a press at 300 has x = -240.
    // The exact middle turns nothing.
    if (!isSwipe && touch.finger == 0 && isLow(touch.position) && x != 0) turn(x < 0 ? 1 : -1);
}

// A swipe is judged on release by its two ends alone, and both must lie in the lower three
// quarters.
void Field::onRelease(const Touch& touch) {
    if (isSwipe && touch.finger == 0 && isLow(touch.start) && isLow(touch.position))
        turn(touch.position.x > touch.start.x ? -1 : 1);
}

void Field::turn(int way) {
    if (!game || !shell.playing()) return;
    // Index 0 is the left arrow, 1 the right, as in drawArrows. The arrow is marked even if the
    // wheel is still turning and drops the tap; only the sound tells that a turn was taken.
    pressedAt[way < 0].mark();
    turned = true;
    // The wheel counts right turns as positive, way counts left ones, hence the minus.
    if (game->wheel.ToRotate(-way)) sounds().play("slide");
}

// Who has never scored finds the first gumdrop that needs a turn hanging in the air until the candy is turned.
bool Field::waitsForTurn() const {
    const auto& drop = game->falling();
    const bool isNew = shell.user().best_score == 0 && shell.user().number("best_score_hard") == 0;
    // A gumdrop whose colour is already on top has turnsTo 0 and falls without waiting.
    return !turned && isNew && drop && drop->height < 560 && game->wheel.turnsTo(drop->colour);
}

void Field::update() {
    // While the gumdrop waits, advance isn't called at all, so the spawn clock stands still too.
    if (!game || !shell.playing() || waitsForTurn()) return;
    const bool fell = game->falling().has_value();
    if (auto landing = game->advance(Time::delta, dice())) land(*landing);
    // Nothing was falling before and something is now, so a gumdrop was spawned in this frame.
    if (!fell && game->falling()) sounds().play("pop");
}

// The rules have already counted the score or set gameOver by now; this only shows the result and
// passes it to the shell.
void Field::land(GameController::Landing landing) {
    landed = landing;
    landedAt.mark();
    const Vec2 place = centre + Vec2{0, game->wheel.inner + 30};
    const Color color = sweet(landing.ball, shell.palette).color;
    if (!landing.matches()) {
        sounds().play("hit");
        bursts->crumbs(place, color, 14);
        look::refuse(*candyPlace);
        lollipop->droop();
        shell.endRun({.reason = "颜色没对上", .delay = 0.8f});
        return;
    }
    const int score = shell.user().score = game->score;
    // Five notes in turn: scores 1 to 5 play variants 1 to 5, score 6 starts again at 1.
    sounds().play("collect", {.variant = 1 + (score - 1) % 5});
    bursts->spark(place, 110);
    lollipop->hop();
    if (score % 10 == 0) look::shoutOut(object(), centre + Vec2{240, 420}, "真甜", shell.palette, 108);
}

void Field::draw(Painter& p) {
    const auto& c = shell.palette;
    // 1300 - 330 = 970 high, so the stick ends at the wheel's middle.
    p.rect({-26, -1300, 52, 1300 + centre.y}, Paint::linear({-26, 0}, c.field, {10, 0}, white));
    for (float y = -1300; y < centre.y; y += 76)
        p.polygon({{-26, y}, {26, y + 30}, {26, y + 62}, {-26, y + 32}}, c.main);
    p.push({0, -680}, 7 * landedAt.wobble(0.6f, 20));
    drawBow(p, c.pop);
    p.pop();
    // A sugar ring runs outwards from each match.
    const auto t = landedAt.since() / 0.55f;
    // A fresh landed counts as a match (0 and 0), so the age of landedAt decides whether there is
    // a ring. Halfway, at t = 0.5, it is 262 outside the corners, 21 thick and half as opaque as
    // at first.
    if (game && landed.matches() && t < 1) {
        const float radius = game->wheel.outer() + 300 * ease::outCubic(t);
        const Color color = mix(sweet(landed.ball, c).color, white, 0.5f);
        p.ring(centre, radius, 34 * (1 - t) + 4, color.alpha(0.75f * (1 - t)));
        for (int i = 0; i < 14; ++i)
            p.circle(centre + Vec2{radius + 30, 0}.rotated(i * 360.0f / 14), 9 * (1 - t), white);
    }
}

// The candy gives way a little under a match, which melts into its side.
void Field::drawTop(Painter& p) const {
    if (!game) return;
    const auto since = landedAt.since();
    const float dip = 16 * landedAt.hump(0.2f);
    p.push({0, -dip});
    // After a miss the side that was wanted blinks.
    const float flash = landed.matches() ? clamp01(1 - since / 0.35f)
                        : since < 1      ? 0.5f + 0.5f * std::sin(since * 22)
                                         : 0;
    // landed.ball names the side the gumdrop wanted: after a match it lights up and fades within
    // 0.35 seconds, after a miss it blinks for one second.
    drawCandy(p, game->wheel.sides, game->wheel.outer(), game->wheel.angle(), shell.palette, landed.ball, flash);
    const bool near = game->falling() && game->falling()->height < 640;
    // Sour is asked first: a miss marks landedAt too and would otherwise look glad for half a
    // second.
    drawFace(p,
             game->gameOver ? Mood::sour
             : since < 0.5f ? Mood::glad
             : near         ? Mood::eager
                            : Mood::waiting,
             shell.palette);
    if (landed.matches() && since < 0.16f) {
        const float t = since / 0.16f;
        p.push({0, game->wheel.inner + 6}, 0, {1 + 0.9f * t, 1 - 0.9f * t});
        drawGumdrop(p, {0, BallController::radius * 0.8f}, BallController::radius, sweet(landed.ball, shell.palette));
        p.pop();
    }
    p.pop();
}

void Field::drawMachine(Painter& p) const {
    const auto& c = shell.palette;
    const Vec2 glass = centre + Vec2{0, GameController::SpawnPoint - 16};
    // nextBall changes in the very step that spawns a ball of that colour, so the glass shows the
    // newest gumdrop's colour, and 0 before the first.
    const auto& kind = sweet(game ? game->nextBall : 0, c);
    // Drawn before the machine, so that it comes out from behind the glass.
    if (game && game->falling())
        drawGumdrop(p, centre + Vec2{0, game->falling()->height}, BallController::radius,
                    sweet(game->falling()->colour, c));
    p.picture("machine", glass - Vec2{0, 7}, 310);
    p.circle(glass, 88, Paint::radial(glass + Vec2{26, 36}, 130, look::lit(kind.color), kind.color));
    p.picture(kind.sign, glass, 100, kind.onColor);
}

// The way to the falling colour beats until the player has caught a few.
void Field::drawArrows(Painter& p) const {
    const auto& c = shell.palette;
    const bool teaching = game && game->falling() && shell.playing() && shell.user().score < 3;
    // 0 calls neither arrow: outside the teaching, or when the colour is already on top.
    const int way = teaching ? game->wheel.turnsTo(game->falling()->colour) : 0;
    for (int right : {0, 1}) {
        const float depth = pressedAt[right].left(0.14f);
        const bool called = right ? way < 0 : way > 0;
        const float beat = called ? 10 * std::fabs(static_cast<float>(std::sin(Time::now * 9))) : 0;
        const Rect face = Rect::centred({right ? 380.0f : -380.0f, -790}, Vec2{1, 1} * (176 + beat));
        look::pressable(p, face, 64, called ? look::sunLight : white, called ? look::sun : look::white,
                        called ? look::sunLip : look::sand, 14, depth);
        drawTurn(p, face.centre() - Vec2{0, 8 + 12 * depth}, right ? -1 : 1, called ? look::ink : c.main);
    }
}

}  // namespace Tovani::Game::Agile::CR
