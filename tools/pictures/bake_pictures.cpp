// Rasterises the listed icons and our own art into one pack.
// bake_pictures <assets folder> <icon sets folder> <pack>
#include <librsvg/rsvg.h>
#include <rapidjson/document.h>
#include <zlib.h>

#include <atomic>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/assets/picture_format.h"

namespace {

namespace fs = std::filesystem;
namespace pack = engine::pack;

struct Source {
    std::string svg;
    int size;  // longest side of the largest level
};
using Sources = std::map<std::string, Source>;

struct Pixels {
    int w, h;
    std::vector<uint8_t> rgba;
};

struct Baked {
    std::vector<Pixels> sizes;  // without pixels
    std::vector<std::string> streams;
};

std::string readFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("cannot read " + path.string());
    std::stringstream text;
    text << file.rdbuf();
    return text.str();
}

void replaceAll(std::string& text, std::string_view from, std::string_view to) {
    for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
}

double number(const rapidjson::Value& icon, const rapidjson::Value& set, const char* key, double otherwise) {
    if (icon.HasMember(key)) return icon[key].GetDouble();
    return set.HasMember(key) ? set[key].GetDouble() : otherwise;
}

std::string iconSvg(const rapidjson::Value& set, const std::string& name) {
    const auto& icons = set["icons"];
    auto icon = icons.FindMember(name.c_str());
    if (icon == icons.MemberEnd()) throw std::runtime_error("no icon \"" + name + "\" in " + set["prefix"].GetString());
    std::ostringstream svg;
    svg << R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox=")"
        << number(icon->value, set, "left", 0) << ' ' << number(icon->value, set, "top", 0) << ' '
        << number(icon->value, set, "width", 16) << ' ' << number(icon->value, set, "height", 16) << "\">"
        << icon->value["body"].GetString() << "</svg>";
    return svg.str();
}

void addIcons(Sources& sources, const fs::path& list, const fs::path& sets) {
    std::istringstream lines(readFile(list));
    std::string line, buffer;
    rapidjson::Document set;
    bool interface = false;
    while (std::getline(lines, line)) {
        if (line.empty() || line[0] == '#') continue;
        if (line[0] == '[') {
            const std::string prefix = line.substr(1, line.find(']') - 1);
            buffer = readFile(sets / prefix / "icons.json");
            set.ParseInsitu(buffer.data());
            if (set.HasParseError()) throw std::runtime_error("cannot read the icon set " + prefix);
            interface = prefix == "mingcute";
            continue;
        }
        std::istringstream words(line);
        for (std::string word; words >> word;) {
            const std::string name = word.substr(0, word.find('='));
            const std::string icon = word.substr(word.find('=') + 1);  // the whole word when there is no '='
            if (!interface) {
                sources[name] = {iconSvg(set, icon), 512};
                continue;
            }
            std::string svg = iconSvg(set, icon + "-fill");
            // One unit of stroke on top of what the icon has, so that all look equally plump.
            replaceAll(svg, "stroke-width=\"3\"", "stroke-width=\"4\"");
            replaceAll(svg, "stroke-width=\"2\"", "stroke-width=\"3\"");
            replaceAll(svg, "fill=\"currentColor\"",
                       R"(fill="#fff" stroke="#fff" stroke-width="1" stroke-linejoin="round" stroke-linecap="round")");
            replaceAll(svg, "currentColor", "#fff");
            sources["ui/" + name] = {svg, 256};
        }
    }
}

std::string mix(const std::string& a, const std::string& b, double t) {
    auto channel = [](const std::string& colour, int i) {
        return std::stoi(colour.substr(size_t(1 + 2 * i), 2), nullptr, 16);
    };
    char text[8];
    std::snprintf(text, sizeof text, "#%02X%02X%02X",
                  int(std::lround(std::lerp(channel(a, 0), channel(b, 0), t))) & 255,
                  int(std::lround(std::lerp(channel(a, 1), channel(b, 1), t))) & 255,
                  int(std::lround(std::lerp(channel(a, 2), channel(b, 2), t))) & 255);
    return text;
}

// NAME.svg becomes the picture NAME, or one picture for each line of NAME.colours.
void addArt(Sources& sources, const fs::path& folder) {
    for (const auto& file : fs::directory_iterator(folder)) {
        if (file.path().extension() != ".svg") continue;
        const std::string name = file.path().stem(), svg = readFile(file.path());
        const fs::path colours = fs::path(file.path()).replace_extension(".colours");
        if (!fs::exists(colours)) {
            sources[name] = {svg, 512};
            continue;
        }
        std::istringstream lines(readFile(colours));
        for (std::string line; std::getline(lines, line);) {
            std::istringstream words(line);
            std::string variant, main, dark;
            if (line[0] == '#' || !(words >> variant >> main >> dark)) continue;
            std::string coloured = svg;
            replaceAll(coloured, "{light}", mix(main, "#FFF3D0", .42));
            replaceAll(coloured, "{main}", main);
            replaceAll(coloured, "{dark}", mix(main, dark, .42));
            sources[name + "-" + variant] = {coloured, 512};
        }
    }
}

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
    Pixels result{side(box.width), side(box.height), {}};

    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, result.w, result.h);
    cairo_t* context = cairo_create(surface);
    const RsvgRectangle viewport{0, 0, double(result.w), double(result.h)};
    if (!rsvg_handle_render_document(handle, context, &viewport, &error))
        throw std::runtime_error(name + ": " + error->message);
    cairo_surface_flush(surface);
    const uint8_t* pixels = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    result.rgba.resize(size_t(result.w) * result.h * 4);
    for (int y = 0; y < result.h; ++y)
        for (int x = 0; x < result.w; ++x) {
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

Pixels halve(const Pixels& from) {
    Pixels half{from.w / 2, from.h / 2, {}};
    half.rgba.resize(size_t(half.w) * half.h * 4);
    const size_t row = size_t(from.w) * 4;
    for (int y = 0; y < half.h; ++y)
        for (int x = 0; x < half.w; ++x)
            for (int c = 0; c < 4; ++c) {
                const uint8_t* in = &from.rgba[size_t(y) * 2 * row + size_t(x) * 8 + c];
                half.rgba[(size_t(y) * half.w + x) * 4 + c] = uint8_t((in[0] + in[4] + in[row] + in[row + 4] + 2) / 4);
            }
    return half;
}

std::string compressLevel(const Pixels& pixels) {
    std::vector<uint8_t> differences = pixels.rgba;
    const size_t row = size_t(pixels.w) * 4;
    for (size_t start = 0; start < differences.size(); start += row)
        for (size_t i = row - 1; i >= 4; --i)
            differences[start + i] = uint8_t(pixels.rgba[start + i] - pixels.rgba[start + i - 4]);
    uLongf length = compressBound(differences.size());
    std::string stream(length, '\0');
    if (compress2(reinterpret_cast<Bytef*>(stream.data()), &length, differences.data(), differences.size(), 6) != Z_OK)
        throw std::runtime_error("cannot compress");
    stream.resize(length);
    return stream;
}

Baked bake(const std::string& name, const Source& source) {
    Baked baked;
    for (Pixels level = rasterise(name, source);; level = halve(level)) {
        baked.streams.push_back(compressLevel(level));
        baked.sizes.push_back({level.w, level.h, {}});
        if (std::max(level.w, level.h) <= 32) return baked;
    }
}

void write(const std::map<std::string, Baked>& pictures, const fs::path& path) {
    std::vector<pack::Entry> entries;
    uint64_t offset = sizeof(pack::Header) + pictures.size() * sizeof(pack::Entry);
    for (const auto& [name, baked] : pictures) {
        pack::Entry entry{};
        if (name.size() > sizeof entry.name) throw std::runtime_error("name too long: " + name);
        name.copy(entry.name, sizeof entry.name);
        for (size_t i = 0; i < baked.streams.size(); ++i) {
            entry.levels[entry.levelCount++] = {uint16_t(baked.sizes[i].w), uint16_t(baked.sizes[i].h),
                                                uint32_t(baked.streams[i].size()), offset};
            offset += baked.streams[i].size();
        }
        entries.push_back(entry);
    }
    const fs::path unfinished = path.string() + ".new";
    std::ofstream file(unfinished, std::ios::binary);
    const pack::Header header{pack::magic, uint32_t(entries.size())};
    file.write(reinterpret_cast<const char*>(&header), sizeof header);
    file.write(reinterpret_cast<const char*>(entries.data()), std::streamsize(entries.size() * sizeof(pack::Entry)));
    for (const auto& [name, baked] : pictures)
        for (const std::string& stream : baked.streams) file.write(stream.data(), std::streamsize(stream.size()));
    file.close();
    if (!file) throw std::runtime_error("cannot write " + path.string());
    fs::rename(unfinished, path);
}

void run(const fs::path& assets, const fs::path& sets, const fs::path& packPath) {
    Sources sources;
    addIcons(sources, assets / "icons.txt", sets);
    addArt(sources, assets / "art");

    std::map<std::string, Baked> baked;
    std::vector<std::pair<const Sources::value_type*, Baked*>> jobs;
    for (const auto& source : sources) jobs.emplace_back(&source, &baked[source.first]);
    std::atomic<size_t> next = 0;
    std::atomic<bool> failed = false;
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        workers.emplace_back([&] {
            for (size_t job; (job = next++) < jobs.size();) try {
                    *jobs[job].second = bake(jobs[job].first->first, jobs[job].first->second);
                } catch (const std::exception& error) {
                    std::cerr << error.what() << '\n';
                    failed = true;
                }
        });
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
