/*
 * Turns the wheel, tells which colour the needle touches and judges taps; a reversal and a new
 * wanted colour always come together.
 */
#include "games/agile/zo/rules.h"

#include <cmath>

namespace Tovani::Game::Agile::ZO {

void Picker::ChooseRandomID() {
    while (choosenID == currentID) choosenID = random.range(0, colours);
    trueArea = false;
}

std::optional<int> Picker::PickerID() const {
    // The needle's direction, 90, seen from the turning wheel: angle 45 gives segment 0, angle 100
    // gives -10, so 350 and segment 3.
    float place = std::fmod(90 - spin.angle, 360.0f);
    if (place < 0) place += 360;
    const float within = std::fmod(place, slice);
    if (within < peg / 2 || within > slice - peg / 2) return {};
    return static_cast<int>(place / slice) % colours;
}

bool Picker::advance(float seconds) {
    spin.angle = std::fmod(spin.angle + spin.direction * Spin::speed * seconds, 360.0f);
    // On a peg the last colour still counts, so reaching the border isn't yet a miss.
    currentID = PickerID().value_or(currentID);
    if (currentID == choosenID) trueArea = true;
    // Fails only once the wanted colour has come and another has replaced it.
    return currentID == choosenID || !trueArea;
}

bool Picker::tap() {
    if (currentID != choosenID) return false;
    spin.direction = -spin.direction;
    ChooseRandomID();
    return true;
}

}  // namespace Tovani::Game::Agile::ZO
