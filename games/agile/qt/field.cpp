/*
 * Runs a memory game on a grid of numbered pads, which are tapped in order. startRun() makes the
 * game and starts ReadyProcess(), which shows a panel, brings up the pads and then starts the
 * clock. After that onPress() finds the tapped tile and lets the game judge it. The verdict is
 * kept as places and stamps, and the draw methods turn the age of those stamps into movement. The
 * last right tap leads to end(), which hands over the times and the score.
 */
#include "games/agile/qt/field.h"

#include "engine/core/time.h"
#include "engine/sound/sound.h"
#include "engine/ui/hit.h"
#include "games/agile/qt/lily_pad.h"
#include "platform/account/network.h"
#include "platform/account/notices.h"
#include "platform/gameframework/value_text.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::QT {

using namespace engine;

namespace {

constexpr float pitch = 324, padRadius = 142, side = Constants::GRID_SIZE * pitch;
// Head and mouth are measured from the stone, so moving the stone takes the frog and the root of
// its tongue along.
constexpr Vec2 stone{-side / 2 + 160, side / 2 + 66}, head = stone + Vec2{0, 68}, mouth = head + Vec2{0, 96};

}  // namespace

Vec2 Field::placeOf(int tile) const {
    // Tiles count from 1, cells from 0 at the top left, row by row. In a grid of three, cell 5 is
    // column 2 of row 1 and lies at (324, 0).
    const int marker = game->grid.indexes[static_cast<size_t>(tile - 1)];
    return {static_cast<float>(marker % Constants::GRID_SIZE - 1) * pitch,
            static_cast<float>(1 - marker / Constants::GRID_SIZE) * pitch};
}

void Field::awake() {
    object().sized(side, side).at(0, -206);
    Object& sitter = object().child("Frog").at(head.x, head.y);
    // The body rises with the head. It reads frog, which is set just below, so it must not be
    // drawn before that.
    sitter.add<look::Drawing>(
        [this](Painter& p, Rect) { p.picture("frog-body", Vec2{0, 8 + frog->raised()}, 310 + 5 * look::sway(3)); });
    frog = sitter.add<look::Friend>("frog", 216);
    object().child("Tongue").add<look::Drawing>([this](Painter& p, Rect) { drawTongue(p); });
    nextText = object().child("Sign").anchored({0, 1}).sized(440, 124).at(590, 86);
    nextText->add<look::Drawing>([this](Painter& p, Rect box) {
        look::floatShadow(p, box, 52);
        p.polygon(
            {{box.x + 8, box.centre().y + 30}, {box.x - 42, box.centre().y - 26}, {box.x + 8, box.centre().y - 26}},
            white);
        p.roundBox(box, 52, white);
        p.text("Next: " + std::to_string(game ? game->Next() : 1), box.centre(), look::round(look::panelTitleSize));
    });
}

void Field::startRun() {
    // This is only a notice; the run starts without a network too.
    if (!Util::CheckNet()) toast("请检查网...");
    game.emplace(dice());
    rings.clear();
    caughtAt.clear();
    // Hides the pads of the last run, since draw() shows none until ReadyProcess() marks this
    // again.
    surfaced.clear();
    closedAt.clear();
    missedAt.clear();
    frog->cheerUp();
    run(ReadyProcess());
}

Routine Field::ReadyProcess() {
    Object& panel = object().child("Ready").sized(880, 660).at(0, 40);
    panel.add<look::Drawing>([this, shown = look::Stamp::now()](Painter& p, Rect box) { drawReady(p, box, shown); });
    ReadyPanel = panel;
    look::pop(panel);
    co_await seconds(1.5f);
    surfaced.mark();
    // The panel may be gone after the wait, so it is checked before it is used.
    if (ReadyPanel) {
        ReadyPanel->scaleTo(1.1f, 0.15f);
        ReadyPanel->fadeTo(0, 0.15f).then([this] { ReadyPanel->destroy(); });
    }
    // The pads are already up for this half second, before the clock starts.
    co_await seconds(0.5f);
    game->start(Time::real);
    frog->hop();
}

look::Readings Field::readings() const {
    return {.score = valueText(Unit::milliseconds, time()),
            .progress = game ? static_cast<float>(game->Next() - 1) / tileCount : 0};
}

void Field::onPause(bool paused) {
    // Starting, pausing, resuming and updating all take Time::real; mixing in another clock would
    // spoil the times.
    if (paused) game->Pause(Time::real);
    else game->Resume(Time::real);
}

void Field::update() {
    if (!game) return;
    game->update(Time::real);
    // In draw() a ring fades with 1 - t, which would turn negative past an age of 1.
    std::erase_if(rings, [](const Ring& ring) { return ring.began.since() > 1; });
}

void Field::onPress(const Touch& touch) {
    if (!game || !shell.playing()) return;
    const Vec2 finger = toLocal(object(), touch.position);
    // Each tile answers within half the pitch, 162, which is 20 more than the pad's radius.
    // Neighbouring circles only touch, so the first hit is enough; a finger in the gap between
    // four pads ends at tileCount + 1 and is dropped.
    int tile = 1;
    while (tile <= tileCount && distance(finger, placeOf(tile)) > pitch / 2) ++tile;
    if (tile > tileCount) return;

    const auto tap = game->tap(tile);
    if (tap == GameManager::Tap::Ignored) return;
    // Right and wrong taps both make a ring; ignored ones have left by now.
    rings.push_back({placeOf(tile), look::Stamp::now()});
    if (tap == GameManager::Tap::Wrong) {
        missed = tile;
        missedAt.mark();
        sounds().play("fail");
        look::refuse(frog->object());
        look::shoutOut(*nextText, {170, 124}, "+1秒", shell.palette);
        return;
    }
    caught = placeOf(tile);
    caughtAt.mark();
    // The first right tap is the moment the other pads close, and this stamp drives that movement.
    if (tile == 1) closedAt.mark();
    sounds().play("flick", {.variant = tile});
    look::swell(frog->object());
    look::swell(*nextText);
    // Comes last, so the final tile gets its sound and tongue like the others.
    if (tap == GameManager::Tap::Last) end();
}

void Field::end() {
    frog->hop();
    auto& user = shell.user();
    user.set("play_time", game->playTime());
    user.set("pause_time", game->pauseTime());
    user.set("punish_time", game->punishTime());
    // The score is the playing time itself, kept from going below zero.
    user.score = std::max(0, game->playTime());
    shell.endRun({.delay = 0.5f});
}

void Field::draw(Painter& p) {
    p.picture("frog-stone", stone + Vec2{0, 56}, 400);
    for (auto& ring : rings) {
        const auto t = ring.began.since();
        // Each tap sends out two rings, the second 0.16 behind the first.
        for (float late : {0.0f, 0.16f})
            if (t > late)
                p.ring(ring.place, padRadius + 330 * ease::outQuad(t - late), 10 * (1 - t) + 2,
                       white.alpha(0.8f * (1 - t)));
    }
    if (!game || !surfaced.marked()) return;
    for (int tile = 1; tile <= tileCount; ++tile) {
        Vec2 place = placeOf(tile);
        const bool covered = game->tile(tile).mask || !shell.playing();  // nobody learns them in a pause
        // Clicked is tested first, so tiles already found stay visible in a pause while the others
        // are covered.
        const Pad pad = game->tile(tile).isClicked ? Pad::Clicked : covered ? Pad::Covered : Pad::Open;
        // The ease is entered halfway, so the pads do not grow from nothing.
        const float afloat = padRadius * ease::outBack(mix(0.5f, 1.0f, surfaced.share(0.15f)));
        p.circle(place - Vec2{10, 26}, afloat, shell.palette.deep.alpha(0.35f));
        p.ring(place - Vec2{0, 8}, afloat + 12 + 3 * look::sway(1.6f, tile), 4, white.alpha(0.25f));
        float radius = afloat;
        if (pad == Pad::Covered) radius *= ease::outBack(mix(0.4f, 1.0f, closedAt.share(0.22f)));
        // Both places come from placeOf(), so they compare equal exactly. The test has to stay
        // ahead of the wobble, which shifts place.
        if (pad == Pad::Clicked && place == caught) radius *= 1 + 0.14f * caughtAt.hump(0.18f);
        // The shadow and the ring are already drawn, so only the pad itself shakes.
        if (tile == missed) place.x += 18 * missedAt.wobble(0.3f, 84);
        drawPad(p, place, radius, tile, pad, shell.palette);
    }
}

void Field::drawTongue(Painter& p) const {
    constexpr float out = 0.05f, back = 0.14f;
    const auto t = caughtAt.since();
    if (t > out + back) return;
    // The tongue starts halfway, touches the pad at 0.05 and is back in the mouth at 0.19: at
    // 0.025 it reaches 0.75 of the way, at 0.12 half.
    const float reach = t < out ? 0.5f + 0.5f * t / out : 1 - (t - out) / back;
    const Vec2 tip = mix(mouth, caught, reach);
    const Color color = mix(shell.palette.pop, look::berry, 0.35f);
    p.line(mouth, tip, 26, color);
    p.circle(tip, 30, color);
}

// Shows how it goes: after the first tap the others close, and are tapped from memory.
void Field::drawReady(Painter& p, Rect box, look::Stamp shown) const {
    const auto t = shown.since();
    look::panelShadow(p, box, 72);
    look::lipBox(p, box, 72, look::paper, look::paper, look::sand, 16);
    p.text("准备", {0, 216}, look::round(look::gameTitleSize));
    for (int i = 0; i < 3; ++i) {
        // The pads turn at 0.45, 0.8 and 1.15. The other two close at 0.45, with the first tap,
        // and all is shown before the panel leaves at 1.5.
        const float turn = 0.45f + 0.35f * static_cast<float>(i);
        const Pad pad = t > turn ? Pad::Clicked : t > 0.45f ? Pad::Covered : Pad::Open;
        drawPad(p, {(static_cast<float>(i) - 1) * 264, -10}, 112, i + 1, pad, shell.palette);
    }
    p.text("记住位置，从 1 点到 9", {0, -226}, look::round(look::sectionSize, look::ink2));
}

}  // namespace Tovani::Game::Agile::QT
