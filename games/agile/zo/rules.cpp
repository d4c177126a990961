#include "games/agile/zo/rules.h"

#include <cmath>

namespace Tovani::Game::Agile::ZO {

void Wheel::chooseTarget() {
    while (wanted == read) wanted = random.range(0, colours);
    reached = false;
}

std::optional<int> Wheel::underNeedle() const {
    float place = std::fmod(90 - turned, 360.0f);
    if (place < 0) place += 360;
    const float within = std::fmod(place, slice);
    if (within < peg / 2 || within > slice - peg / 2) return {};
    return static_cast<int>(place / slice) % colours;
}

bool Wheel::advance(float seconds) {
    turned = std::fmod(turned + way * speed * seconds, 360.0f);
    read = underNeedle().value_or(read);
    if (read == wanted) reached = true;
    return read == wanted || !reached;
}

bool Wheel::tap() {
    if (read != wanted) return false;
    way = -way;
    chooseTarget();
    return true;
}

}  // namespace Tovani::Game::Agile::ZO
