#include "games/agile/cr/rules.h"

#include <algorithm>
#include <cmath>

#include "engine/core/math.h"

namespace Tovani::Game::Agile::CR {

using engine::toRadians;

static int wrapped(int value, int count) { return (value % count + count) % count; }

float Candy::outer() const { return inner / std::cos(toRadians(step() / 2)); }

int Candy::top() const { return wrapped(static_cast<int>(std::lround(-turned / step())), sides); }

int Candy::turnsTo(int colour) const {
    const int left = wrapped(top() - colour, sides);
    return left > sides / 2 ? left - sides : left;
}

bool Candy::turn(int way) {
    if (turned != wanted) return false;
    wanted += static_cast<float>(way) * step();
    return true;
}

// While it turns, a side leans and then a corner comes up.
float Candy::surface() const {
    const float lean = std::remainder(turned, step());
    return std::min((inner + dropRadius) / std::cos(toRadians(lean)), outer() + dropRadius);
}

std::optional<Candy::Landing> Candy::advance(float seconds, engine::Random& random) {
    const float most = rotateSpeed * seconds;
    turned += std::clamp(wanted - turned, -most, most);
    if (turned == wanted) turned = wanted = std::remainder(wanted, 360.0f);

    untilDrop -= seconds;
    if (untilDrop <= 0) {
        untilDrop += dropEvery;
        drop = {random.range(0, sides), spawnHeight, 0};
    }
    if (!drop) return {};
    drop->speed += gravity * seconds;
    drop->height -= drop->speed * seconds;
    if (drop->height > surface()) return {};
    const Landing landing{drop->colour, top()};
    drop.reset();
    return landing;
}

}  // namespace Tovani::Game::Agile::CR
