/*
 * Encodes the text once, in the constructor, and paints the stored modules as squares each time it
 * draws.
 */
#include "platform/look/code_picture.h"

#include <qrcodegen/qrcodegen.h>

namespace look {

CodePicture::CodePicture(const std::string& text) : code(qrcodegen_BUFFER_LEN_MAX) {
    std::vector<std::uint8_t> scratch(code.size());
    // The encoder needs both buffers at full length for the largest version; `scratch` matters
    // only during the call.
    if (!qrcodegen_encodeText(text.c_str(), scratch.data(), code.data(), qrcodegen_Ecc_MEDIUM, qrcodegen_VERSION_MIN,
                              qrcodegen_VERSION_MAX, qrcodegen_Mask_AUTO, true))
        code.clear();
}

void CodePicture::draw(Painter& p) {
    constexpr int margin = 3;  // cells
    const Rect box = object().rect();
    p.roundBox(box, 44, white);
    // Without a code, `side` is 0 and the white card stays blank.
    const int side = code.empty() ? 0 : qrcodegen_getSize(code.data());
    const float cell = box.w / static_cast<float>(side + 2 * margin);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            // Row 0 is the top one; the extra 1 leads to the cell's lower edge, where a Rect
            // begins.
            const Vec2 at = Vec2{static_cast<float>(x + margin), static_cast<float>(y + margin + 1)} * cell;
            // Overlapping a little, so that no seams show.
            if (qrcodegen_getModule(code.data(), x, y))
                p.rect(Rect{box.x + at.x, box.top() - at.y, cell, cell}.grown(0.7f), ink);
        }
}

}  // namespace look
