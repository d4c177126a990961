/*
 * Answers a picture path with a PNG from the picture pack. The path is cut down to a name, an
 * avatar's number is turned into a face, and a name that the pack lacks becomes the parcel. Each
 * picture is encoded on first use and then kept in memory for later requests.
 */
#include "server/pictures/pictures.h"

#include <algorithm>
#include <charconv>
#include <map>
#include <mutex>

#include "engine/assets/assets.h"
#include "engine/assets/png.h"

namespace server {
namespace {

constexpr int pixels = 256;

// Interface icons are "ui/NAME"; other folders don't matter.
std::string_view nameOf(std::string_view path) {
    auto icon = path.rfind("/ui/");
    // "/pictures/ui/cart.png" becomes "ui/cart.png" here and "ui/cart" below. Without a slash,
    // npos + 1 wraps to 0 and the whole path stays.
    path.remove_prefix((icon == path.npos ? path.rfind('/') : icon) + 1);
    return path.substr(0, path.find_first_of(".!@?"));
}

// A face for each of the accounts' avatars.
std::string_view avatar(std::string_view number) {
    constexpr std::string_view faces[] = {"fox",     "panda", "koala", "bear",       "tiger-face", "rabbit-face",
                                          "chicken", "frog",  "owl",   "mouse-face", "penguin",    "unicorn"};
    // Stays 0 when the text is no number or too large for one, which gives the fox. 14 % 12 is 2,
    // the koala.
    size_t n = 0;
    std::from_chars(number.data(), number.data() + number.size(), n);
    return faces[n % std::size(faces)];
}

}  // namespace

Response picture(std::string_view path) {
    static const auto pack = engine::PicturePack::open(engine::assetFolder() / "pictures.pack");
    static const auto names = pack.names();
    static std::mutex mutex;
    static std::map<std::string, std::string> encoded;

    std::string name(nameOf(path));
    if (path.find("/avatar/") != path.npos) name = avatar(name);
    // Comes before the cache is asked, so that made-up names can't add entries to it.
    if (std::ranges::find(names, name) == names.end()) name = "package";
    // Held while encoding as well, so two requests never encode the same picture at once.
    std::lock_guard lock(mutex);
    auto& png = encoded[name];
    // A failed encoding leaves the entry empty, so the next request tries again.
    if (png.empty()) png = engine::toPng(pack.load(name, pixels));
    if (png.empty()) return {.status = 404};
    return {.type = "image/png", .body = png, .headers = {{"Cache-Control", "max-age=86400"}}};
}

}  // namespace server
