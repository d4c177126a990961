/*
 * Turns a premultiplied bitmap into PNG bytes in memory, with straight alpha as PNG stores it, and
 * writes them to a file.
 */
#include "engine/assets/png.h"

#include <png.h>
#include <fstream>

#include "engine/core/log.h"

namespace engine {

std::string toPng(const Bitmap& bitmap) {
    if (!bitmap) return {};
    auto colours = bitmap.rgba;
    // With alpha 128, a stored 64 becomes 64 * 255 / 128 = 127. Alpha 0 is skipped to avoid
    // dividing by zero, and the cap holds a colour that exceeds its alpha at 255.
    for (size_t i = 0; i < colours.size(); i += 4)
        for (size_t c = i; c < i + 3 && colours[i + 3]; c++)
            colours[c] = static_cast<uint8_t>(std::min(255, colours[c] * 255 / colours[i + 3]));
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(bitmap.w);
    image.height = static_cast<png_uint_32>(bitmap.h);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    std::string png(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = png.size();
    if (!png_image_write_to_memory(&image, png.data(), &size, 0, colours.data(), 0, nullptr)) return {};
    png.resize(size);
    return png;
}

bool writePng(const Bitmap& bitmap, const std::string& path) {
    if (bitmap && (std::ofstream(path, std::ios::binary) << toPng(bitmap)).flush()) return true;
    logError("can't write the picture ", path);
    return false;
}

}  // namespace engine
