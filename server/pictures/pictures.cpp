#include "server/pictures/pictures.h"

#include <png.h>

#include <algorithm>
#include <map>
#include <mutex>

#include "engine/assets/assets.h"
#include "engine/assets/picture_pack.h"

namespace server {
namespace {

constexpr int pixels = 256;

std::string_view nameOf(std::string_view path) {
    path.remove_prefix(path.rfind('/') + 1);
    return path.substr(0, path.find_first_of(".!@?"));
}

std::string encode(const engine::Bitmap& bitmap) {
    auto colours = bitmap.rgba;
    for (size_t i = 0; i < colours.size(); i += 4)
        for (size_t c = i; c < i + 3 && colours[i + 3]; c++)
            colours[c] = static_cast<std::uint8_t>(std::min(255, colours[c] * 255 / colours[i + 3]));
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(bitmap.w);
    image.height = static_cast<png_uint_32>(bitmap.h);
    image.format = PNG_FORMAT_RGBA;
    std::string png(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
    png_alloc_size_t size = png.size();
    if (!png_image_write_to_memory(&image, png.data(), &size, 0, colours.data(), 0, nullptr)) return {};
    png.resize(size);
    return png;
}

}  // namespace

Response picture(std::string_view path) {
    static const auto pack = engine::PicturePack::open(engine::assetFolder() / "pictures.pack");
    static const auto names = pack.names();
    static std::mutex mutex;
    static std::map<std::string, std::string> encoded;

    std::string name(nameOf(path));
    if (std::ranges::find(names, name) == names.end()) name = "package";
    std::lock_guard lock(mutex);
    auto& png = encoded[name];
    if (png.empty()) png = encode(pack.load(name, pixels));
    if (png.empty()) return {.status = 404};
    return {.type = "image/png", .body = png};
}

}  // namespace server
