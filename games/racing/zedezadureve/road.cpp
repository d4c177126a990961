/*
 * Makes an endless road from a fixed ring of pieces. A piece that has fallen far enough behind the
 * player is moved to the front and filled anew with scenery and perhaps a car or gold. Each
 * advance moves one piece at most, then the traffic.
 */
#include "games/racing/zedezadureve/road.h"

namespace Tovani::Game::ZedezaDureve {

Road::Road(engine::Random seeded) : random(seeded) {
    for (int i = 0; Path & piece : listPath) {
        piece.z = zPathSize * float(i - 2);
        // Every third piece has a lamp, on alternating sides: piece 3 gets -1, piece 6 gets 1,
        // piece 0 none.
        piece.lamp = i == 0 || i % 3 ? 0 : i % 6 ? -1 : 1;
        CreateTreeAndRock(piece);
        ++i;
    }
}

void Road::CreateTreeAndRock(Path& piece) {
    for (int& kind : piece.treeAndRock)
        kind = random.chance(treeAndRockFrequency) ? random.range(0, Path::treeAndRockKinds) : -1;
}

float Road::laneOtherThan(std::optional<float> taken) {
    // Draws again until the lane differs from the taken one; with none taken, the first draw
    // counts.
    for (;;)
        if (const float x = laneWidth * float(random.range(-2, 3)); x != taken) return x;
}

// A car that would close the road, at once or by a pile-up, stays in the pool.
void Road::placeCar(float z, float playerZ) {
    Traffic fuller = traffic;
    CarController* car = fuller.GetRandomCar();
    if (!car) return;
    car->position = {laneOtherThan(previousCarPos.x), z};
    car->speed = random.range(minCarSpeed, maxCarSpeed);
    car->isReverseCar = random.chance(reverseCarFrequency);
    if (!fuller.leavesAWay(playerZ, playerSpeed)) return;
    previousCarPos = car->position;
    traffic = fuller;
}

void Road::CheckAndDisableMovePath(float playerZ) {
    Path& piece = listPath[listPathIndex];
    if (piece.z >= playerZ - recycledBehind) return;
    listPathIndex = (listPathIndex + 1) % listPath.size();
    // The index points at the rearmost piece, so a shift by the whole ring's length puts it just
    // beyond the foremost.
    piece.z += zPathSize * float(listPath.size());
    piece.gold.reset();
    CreateTreeAndRock(piece);

    if (random.chance(carFrequency)) placeCar(piece.z, playerZ);
    const auto goldOut = std::ranges::count_if(listPath, [](const Path& one) { return one.gold.has_value(); });
    if (random.chance(goldFrequency) && goldOut < initialGoldNumber)
        piece.gold = laneOtherThan(previousCarPos.y == piece.z ? std::optional(previousCarPos.x) : std::nullopt);
}

void Road::advance(float dt, Rect player) {
    CheckAndDisableMovePath(player.centre().y);
    traffic.advance(dt, player, player.centre().y - recycledBehind);
}

}  // namespace Tovani::Game::ZedezaDureve
