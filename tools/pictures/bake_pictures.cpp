// Rasterises the listed icons and our own art into one pack.
// bake_pictures <assets folder> <icon sets folder> <pack>
#include <librsvg/rsvg.h>
#include <openssl/sha.h>
#include <unistd.h>
#include <webp/encode.h>

#include <atomic>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/assets/picture_format.h"
#include "tools/pictures/sources.h"

namespace {

namespace fs = std::filesystem;
namespace pack = engine::pack;

// Rows lie without padding, four bytes a pixel in the order red, green, blue, alpha. Colours stay
// multiplied by alpha up to compressLevel(), which needs them apart.
struct Pixels {
    int w, h;
    std::vector<uint8_t> rgba;
};

// One size of a picture as a finished WebP stream. A Baked holds them from the largest down, each
// half as wide and high as the one before.
struct Level {
    int w, h;
    std::string stream;
};
using Baked = std::vector<Level>;

Pixels rasterise(const std::string& name, const Source& source) {
    GError* error = nullptr;
    RsvgHandle* handle =
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(source.svg.data()), source.svg.size(), &error);
    if (!handle) throw std::runtime_error(name + ": " + error->message);
    gboolean hasWidth, hasHeight, hasBox;
    RsvgLength width, height;
    RsvgRectangle box;
    rsvg_handle_get_intrinsic_dimensions(handle, &hasWidth, &width, &hasHeight, &height, &hasBox, &box);
    if (!hasBox) throw std::runtime_error(name + ": no viewBox");
    const double scale = source.size / std::max(box.width, box.height);
    // Whole multiples of 16 keep every smaller level exact.
    auto side = [&](double length) { return std::max(16, int(std::lround(length * scale / 16)) * 16); };
    // For a box of 24 x 17 and a size of 512, the scale is 21.33: the width becomes 512, and the
    // height 362.7 is rounded to 23 * 16 = 368. Four halvings then end at 32 x 23 with nothing cut
    // off. Very thin drawings get at least 16 pixels.
    Pixels result{side(box.width), side(box.height), {}};

    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, result.w, result.h);
    cairo_t* context = cairo_create(surface);
    const RsvgRectangle viewport{0, 0, double(result.w), double(result.h)};
    if (!rsvg_handle_render_document(handle, context, &viewport, &error))
        throw std::runtime_error(name + ": " + error->message);
    // Cairo may still hold back drawing; the pixels may be read directly only after a flush.
    cairo_surface_flush(surface);
    const uint8_t* pixels = cairo_image_surface_get_data(surface);
    // Cairo may pad its rows, so they are found by the stride and not by the width.
    const int stride = cairo_image_surface_get_stride(surface);
    result.rgba.resize(size_t(result.w) * result.h * 4);
    for (int y = 0; y < result.h; ++y)
        for (int x = 0; x < result.w; ++x) {
            // Cairo stores a pixel as one 32-bit number in the machine's byte order. Shifting the
            // number gives the right channels on either order, where reading single bytes would
            // not.
            uint32_t argb;
            std::memcpy(&argb, pixels + y * stride + x * 4, 4);
            uint8_t* out = &result.rgba[(size_t(y) * result.w + x) * 4];
            out[0] = uint8_t(argb >> 16), out[1] = uint8_t(argb >> 8), out[2] = uint8_t(argb),
            out[3] = uint8_t(argb >> 24);
        }
    cairo_destroy(context);
    cairo_surface_destroy(surface);
    g_object_unref(handle);
    return result;
}

// Averages blocks of 2 x 2 pixels. This is right only for colours multiplied by alpha: a full red
// pixel beside three clear ones gives red 64 and alpha 64, which unmultiplied() turns back into
// full red, with no dark edge.
Pixels halve(const Pixels& from) {
    Pixels half{from.w / 2, from.h / 2, {}};
    half.rgba.resize(size_t(half.w) * half.h * 4);
    const size_t row = size_t(from.w) * 4;
    for (int y = 0; y < half.h; ++y)
        for (int x = 0; x < half.w; ++x)
            for (int c = 0; c < 4; ++c) {
                const uint8_t* in = &from.rgba[size_t(y) * 2 * row + size_t(x) * 8 + c];
                // Adding 2 before the division by 4 rounds to the nearest value instead of down.
                half.rgba[(size_t(y) * half.w + x) * 4 + c] = uint8_t((in[0] + in[4] + in[row] + in[row + 4] + 2) / 4);
            }
    return half;
}

// WebP keeps colours apart from alpha.
Pixels unmultiplied(Pixels pixels) {
    // With alpha 128, a stored 64 becomes (64 * 255 + 64) / 128 = 128. Clear pixels are skipped,
    // as their alpha would be the divisor.
    for (size_t i = 0; i < pixels.rgba.size(); i += 4)
        if (const int alpha = pixels.rgba[i + 3])
            for (size_t c = i; c < i + 3; ++c)
                pixels.rgba[c] = uint8_t(std::min(255, (pixels.rgba[c] * 255 + alpha / 2) / alpha));
    return pixels;
}

// Lossy WebP has one colour for four pixels, which would show in small pictures. Alpha is always kept as it is.
std::string compressLevel(const Pixels& pixels) {
    WebPConfig config;
    WebPPicture picture;
    if (!WebPConfigInit(&config) || !WebPPictureInit(&picture)) throw std::runtime_error("another version of WebP");
    // A picture of 512 thus has its levels of 512 and 256 compressed with loss, and those of 128,
    // 64 and 32 without.
    config.lossless = std::max(pixels.w, pixels.h) <= 128;
    config.quality = config.lossless ? 25 : 95;  // without loss, it is the effort
    config.method = 2;
    config.use_sharp_yuv = true;
    WebPMemoryWriter file;
    WebPMemoryWriterInit(&file);
    // Keeps the import in full colour. Lossless coding needs that, and the sharp conversion to YUV
    // starts from it.
    picture.use_argb = true;
    picture.width = pixels.w, picture.height = pixels.h;
    picture.writer = WebPMemoryWrite, picture.custom_ptr = &file;
    // The outcome is only noted here, so that the picture and the writer's memory are released
    // before the throw below.
    const bool good = WebPPictureImportRGBA(&picture, unmultiplied(pixels).rgba.data(), pixels.w * 4) &&
                      WebPEncode(&config, &picture);
    std::string stream(file.mem, file.mem + file.size);
    WebPPictureFree(&picture);
    WebPMemoryWriterClear(&file);
    if (!good) throw std::runtime_error("cannot compress");
    return stream;
}

Baked bake(const std::string& name, const Source& source) {
    Baked baked;
    // Each level is made from the one above, not from the drawing. The test comes after the push,
    // so even a small picture has one level; a size of 512 gives five, down to 32.
    for (Pixels level = rasterise(name, source);; level = halve(level)) {
        baked.push_back({level.w, level.h, compressLevel(level)});
        if (std::max(level.w, level.h) <= 32) return baked;
    }
}

// SHA-1 as 40 hexadecimal digits, which can serve as a file or folder name.
std::string sumOf(const std::string& bytes) {
    unsigned char sum[SHA_DIGEST_LENGTH];
    SHA1(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(), sum);
    std::string text;
    for (int byte : sum) text += {"0123456789abcdef"[byte / 16], "0123456789abcdef"[byte % 16]};
    return text;
}

// What this very program has baked on this machine, for all checkouts.
fs::path storeFolder() {
    const char *cache = std::getenv("XDG_CACHE_HOME"), *home = std::getenv("HOME");
    // The program's own bytes are part of the path, so a build with other bytes starts with an
    // empty folder and takes over nothing that was baked with other settings.
    const fs::path folder = (cache ? fs::path(cache) : fs::path(home ? home : ".") / ".cache") /
                            "orchard-baked/pictures" / sumOf(readFile("/proc/self/exe"));
    fs::create_directories(folder);
    return folder;
}

// A picture is kept under the sum of its drawing; its name is no part of what is kept.
Baked bakeOnce(const std::string& name, const Source& source) {
    // Initialised by the first worker to arrive while others wait, as the language guarantees for
    // local statics; the program is therefore hashed once.
    static const fs::path store = storeFolder();
    // The size goes into the sum too, since the same drawing at 256 and at 512 gives different
    // levels.
    const fs::path kept = store / sumOf(std::to_string(source.size) + source.svg);
    Baked baked;
    std::ifstream in(kept, std::ios::binary);
    size_t bytes;
    // A kept file repeats a text line "width height bytes" and then that many raw bytes. The get()
    // eats the newline, which would otherwise count as the stream's first byte.
    for (Level level; in >> level.w >> level.h >> bytes && in.get();) {
        level.stream.resize(bytes);
        if (!in.read(level.stream.data(), std::streamsize(bytes))) break;
        baked.push_back(level);
        // Only a file that ends right after a complete stream is used. If it is missing, empty or
        // broken off within a level, control falls through to baking, which replaces what was read
        // so far.
        if (in.peek() == EOF) return baked;
    }

    baked = bake(name, source);
    // The thread's number keeps workers apart that bake the same drawing under two names. The
    // rename then puts a whole file in place at once, so a reader does not meet a half-written
    // one.
    const fs::path unfinished = kept.string() + "." + std::to_string(gettid());
    std::ofstream out(unfinished, std::ios::binary);
    for (const Level& level : baked)
        out << level.w << ' ' << level.h << ' ' << level.stream.size() << '\n' << level.stream;
    out.close();
    // Failing to write costs only the reuse: the fresh levels are returned all the same.
    if (out) fs::rename(unfinished, kept);
    return baked;
}

// Lays out the header, then the table of entries, then the streams. Offsets count from the start
// of the file and are worked out before anything is written, so both loops must go through the
// pictures and levels in the same order; the map gives it, sorted by name.
void write(const std::map<std::string, Baked>& pictures, const fs::path& path) {
    std::vector<pack::Entry> entries;
    uint64_t offset = sizeof(pack::Header) + pictures.size() * sizeof(pack::Entry);
    for (const auto& [name, baked] : pictures) {
        pack::Entry entry{};
        // A name may fill the whole field, and then no zero follows it. Shorter ones are padded
        // with zeros by the entry's initialisation.
        if (name.size() > sizeof entry.name) throw std::runtime_error("name too long: " + name);
        name.copy(entry.name, sizeof entry.name);
        for (const Level& level : baked) {
            entry.levels[entry.levelCount++] = {uint16_t(level.w), uint16_t(level.h), uint32_t(level.stream.size()),
                                                offset};
            offset += level.stream.size();
        }
        entries.push_back(entry);
    }
    // The old pack stays in place until the new one is complete and closed without error.
    const fs::path unfinished = path.string() + ".new";
    std::ofstream file(unfinished, std::ios::binary);
    const pack::Header header{pack::magic, uint32_t(entries.size())};
    file.write(reinterpret_cast<const char*>(&header), sizeof header);
    file.write(reinterpret_cast<const char*>(entries.data()), std::streamsize(entries.size() * sizeof(pack::Entry)));
    for (const auto& [name, baked] : pictures)
        for (const Level& level : baked) file << level.stream;
    file.close();
    if (!file) throw std::runtime_error("cannot write " + path.string());
    fs::rename(unfinished, path);
}

void run(const fs::path& assets, const fs::path& sets, const fs::path& packPath) {
    const Sources sources = readSources(assets, sets);

    std::map<std::string, Baked> baked;
    std::vector<std::pair<const Sources::value_type*, Baked*>> jobs;
    // Adding to a map does not move its elements, so these pointers stay good while it grows. All
    // names are entered before the threads start; afterwards each worker fills only the element of
    // its own job, and no lock is needed.
    for (const auto& source : sources) jobs.emplace_back(&source, &baked[source.first]);
    std::atomic<size_t> next = 0;
    std::atomic<bool> failed = false;
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            // The atomic counter gives each job to one worker. The try sits inside the loop, so
            // one failed picture is reported and the rest still get their turn; an exception
            // leaving the thread would end the program.
            for (size_t job; (job = next++) < jobs.size();) try {
                    *jobs[job].second = bakeOnce(jobs[job].first->first, jobs[job].first->second);
                } catch (const std::exception& error) {
                    std::cerr << error.what() << '\n';
                    failed = true;
                }
        });
    // Destroying the threads joins them. Before that, neither `failed` nor the baked levels may be
    // relied on.
    workers.clear();
    if (failed) throw std::runtime_error("some pictures failed");
    write(baked, packPath);
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 4) {
        std::cerr << "bake_pictures <assets folder> <icon sets folder> <pack>\n";
        return 2;
    }
    try {
        run(arguments[1], arguments[2], arguments[3]);
    } catch (const std::exception& error) {
        std::cerr << "bake_pictures: " << error.what() << '\n';
        return 1;
    }
}
