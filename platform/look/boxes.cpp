/*
 * Builds soft boxes from a shadow, a lip and a face painted over it. The y axis points up, so
 * subtracting moves a box down, and the lip hangs below the given face rect.
 */
#include "platform/look/boxes.h"

namespace look {

using engine::mix;

void lipBox(Painter& p, Rect face, float corner, Color top, Color bottom, Color lip, float lipHeight) {
    p.roundBox({face.x, face.y - lipHeight, face.w, face.h}, corner, lip);
    p.roundBox(face, corner, top == bottom ? engine::Paint(top) : engine::Paint::vertical(face, top, bottom));
}

void floatShadow(Painter& p, Rect box, float corner) {
    p.shadow({box.x, box.y - 12, box.w, box.h}, corner, 26, ink.alpha(0.22f));
}

void panelShadow(Painter& p, Rect box, float corner) {
    p.shadow({box.x, box.y - 40, box.w, box.h}, corner, 80, night.alpha(0.38f));
}

void pressable(Painter& p, Rect face, float corner, Color top, Color bottom, Color lip, float lipHeight, float depth) {
    // Stops 2 short of the lip's height, so a strip of lip stays visible: a lip of 16 lets the
    // face sink 14 at depth 1.
    float sink = (lipHeight - 2) * depth;
    Rect foot{face.x, face.y - lipHeight, face.w, face.h};
    p.shadow({foot.x, foot.y - mix(12, 6, depth), foot.w, foot.h}, corner, mix(26, 8, depth), ink.alpha(0.22f));
    p.roundBox(foot, corner, lip);
    Rect sunk{face.x, face.y - sink, face.w, face.h};
    p.roundBox(sunk, corner, engine::Paint::vertical(sunk, top, bottom));
}

void whiteKey(Painter& p, Rect face, float corner, float lipHeight, float depth) {
    pressable(p, face, corner, white, engine::rgb(0xFFFDF8), sand, lipHeight, depth);
}

}  // namespace look
