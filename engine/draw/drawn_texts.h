#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/draw/batch.h"

namespace engine {

/// A text as a frame has drawn it, in units of the virtual screen.
struct DrawnText {
    std::string text;
    Rect box;             ///< of its letters
    Rect clip;            ///< nothing outside it was drawn
    float size = 0;       ///< an em
    bool broken = false;  ///< into more lines than it was written in
    float alpha = 1;
    /// What the shapes drawn later let through, at places spread over the box: 1 all light, 0 none.
    std::vector<float> light;

    float open() const {  ///< share of the box that can still be seen
        return float(std::ranges::count_if(light, [](float let) { return let > 0.6f; })) / float(light.size());
    }
};

/// Keeps the texts of a frame and what was drawn over them, for who looks for faults: see `Renderer::texts`.
class DrawnTexts {
public:
    std::vector<DrawnText> all;

    void begin(Vec2 virtualScreen) { screen = virtualScreen, all.clear(), places.clear(), counted = 0; }
    void add(DrawnText text, const Batch& batch);
    void cover(const Batch& batch);  ///< before it is drawn, and emptied

    Vec2 onScreen(Vec4 clip) const {
        return {(clip.x / clip.w + 1) * screen.x / 2, (clip.y / clip.w + 1) * screen.y / 2};
    }

private:
    Vec2 screen;
    std::vector<uint32_t> places;  // of the first triangle after each text, in the batch that holds it
    size_t counted = 0;            // texts of earlier batches
};

}  // namespace engine
