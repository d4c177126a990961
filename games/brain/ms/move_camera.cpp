/*
 * Scrolls through the open levels as a column of cards. `height` is the camera's place and
 * `currenCameraPositionY` the stop it heads for; level n lies at -10 * (n - 1), so level 5 is at
 * -40. Dragging moves `height` freely, letting go picks a stop, and update() then glides there and
 * sets `level`, which the play button loads.
 */
#include "games/brain/ms/move_camera.h"

#include "engine/scene/stage.h"
#include "games/brain/ms/canyon.h"
#include "games/brain/ms/progress.h"

namespace Tovani::Game::Brain::MS {

using namespace engine;

namespace {

constexpr float spacing = 10, cardStep = 1260, speedCam = spacing / cardStep, minDeltaTouch = 0.2f;

}  // namespace

void MoveCamera::awake() {
    limitCam = {-spacing * (LevelUnlock(shell.user()) - 1), 0};
    height = currenCameraPositionY = -spacing * (level - 1);
    look::iconButton(object(), {104, look::Hud::topInset() + 80}, "ui/left", [this] { onBack(); });
    object()
        .child("Play")
        .sized(560, 150)
        .anchored({0.5f, 0})
        .at(0, stage().bottomInset + 150)
        .add<look::Button>(
            look::ButtonLook{.kind = look::Kind::Go, .size = look::Size::Large, .text = "玩这关", .icon = "ui/play"})
        .onTapped = [this] { LoadLevel(shell, level); };
}

void MoveCamera::MoveMouseOn(float delta) {
    // Only the latest movement is kept, so the end of a swipe decides its direction.
    deltaMouse = delta;
    if (std::fabs(delta) > 0.3f) height -= delta * speedCam;
}

void MoveCamera::EndMouse() {
    dragging = false;
    // A swipe moves one level at most, however long it was. The clamp then brings a stop past
    // either end back to an open level.
    if (std::fabs(deltaMouse) > minDeltaTouch) currenCameraPositionY -= std::copysign(spacing, deltaMouse);
    currenCameraPositionY = std::clamp(currenCameraPositionY, limitCam.x, limitCam.y);
}

void MoveCamera::MoveMouseUp() {
    // Each call covers a fifth of what is left, so a step of 10 takes about 21 calls. `level`
    // keeps its old value until then.
    if (std::fabs(height - currenCameraPositionY) > 0.1f)
        return void(height = mix(height, currenCameraPositionY, 0.2f));
    // Landing exactly on the stop matters: the cast below cuts off fractions, and -39.95 would
    // give level 4 instead of 5.
    height = currenCameraPositionY;
    level = static_cast<int>((limitCam.y - height) / spacing) + 1;
}

void MoveCamera::update() {
    if (!dragging) MoveMouseUp();
}

void MoveCamera::draw(Painter& p) {
    p.rect(object().rect(), shell.palette.deep);
    const int nearest = static_cast<int>(std::lround(-height / spacing)) + 1;
    for (int number = std::max(1, nearest - 1); number <= std::min(nearest + 1, LevelUnlock(shell.user())); ++number) {
        // Neighbouring cards lie 1260 apart; at 0.74 a card is about 1199 high, which leaves some
        // 61 between them.
        p.push({0, 40 + (-spacing * (number - 1) - height) / speedCam}, 0, {0.74f, 0.74f});
        drawLevel(p, number);
        p.pop();
    }
}

void MoveCamera::drawLevel(Painter& p, int number) {
    // A failed load is stored as well, so it is not tried again each frame and the card shows just
    // the canyon.
    if (!maps.contains(number)) maps[number] = LevelMap::load(number);
    const auto& map = maps[number];
    const Rect card{-540, -880, 1080, 1620};
    const float unit = unitOf(number);
    p.pushClip(card, 72);
    drawCanyon(p, card, shell.palette);
    if (map) {
        drawTouchArea(p, *map, unit, shell.palette);
        drawRocks(p, *map, unit, shell.palette);
        drawPouchBack(p, map->box, unit, 1, shell.palette);
        drawPouchFront(p, map->box, unit, number, shell.palette);
    }
    p.popClip();
}

}  // namespace Tovani::Game::Brain::MS
