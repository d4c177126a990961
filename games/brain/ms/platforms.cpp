/*
 * Moves platforms point by point along paths that several of them may share.
 */
#include "games/brain/ms/platforms.h"

#include "platform/kit/towards.h"

namespace Tovani::Game::Brain::MS {

int FindPath::after(int index) {
    const int last = static_cast<int>(ListPoint.size()) - 1;
    // Four looping points give a step of -3 from the last, back to 0; without a loop the step is
    // -1.
    if (index < 1) direct = 1;
    else if (index >= last) direct = loop ? -last : -1;
    return std::clamp(index + direct, 0, last);  // the step may be another platform's way back to the start
}

void PlatformMove::lateUpdate(FindPath& along, float seconds) {
    if (along.ListPoint.size() < 2) return;
    const Vec2 target = along.ListPoint[index];
    if (typeMove == TypeMove::Forward) shape.at = moveTowards(shape.at, target, seconds * speed);
    else shape.at = mix(shape.at, target, engine::clamp01(seconds * speed));
    // Turns once per new target, not each frame; `mirrored` marks the way back on an open path.
    if (turn && curenPosition != target) {
        mirrored = !along.loop && along.direct < 0;
        shape.turnTo(angleOf(target - shape.at));
        curenPosition = target;
    }
    if (distance(shape.at, target) < 0.1f) index = along.after(index);
}

}  // namespace Tovani::Game::Brain::MS
