/*
 * Collects the SVG text of the pictures to bake, each under a unique name and with its size. Icons
 * come from a list that names icon sets and files, art from a folder tree. On the way the text is
 * edited by plain search and replace: interface icons become white and plumper, paintings are cut
 * into quarters, and drawings with a colour list are multiplied into variants. What is found goes
 * through add(), which refuses a name that is already taken.
 */
#include "tools/pictures/sources.h"

#include <cmath>
#include <cstdio>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

std::string readFile(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("cannot read " + path.string());
    std::stringstream text;
    text << file.rdbuf();
    return text.str();
}

namespace {

// Goes on behind the inserted text, so a replacement that contains `from` is not replaced again.
// `from` must not be empty, as it would be found at every position.
void replaceAll(std::string& text, std::string_view from, std::string_view to) {
    for (size_t at = 0; (at = text.find(from, at)) != std::string::npos; at += to.size())
        text.replace(at, from.size(), to);
}

void add(Sources& sources, const std::string& name, Source source) {
    if (!sources.emplace(name, std::move(source)).second)
        throw std::runtime_error("two pictures are named \"" + name + "\"");
}

void addIcons(Sources& sources, const fs::path& list, const fs::path& sets) {
    std::istringstream lines(readFile(list));
    std::string line, set;
    while (std::getline(lines, line)) {
        if (line.empty() || line[0] == '#') continue;
        if (line[0] == '[') {
            // The set holds for the lines that follow, until the next one in brackets.
            set = line.substr(1, line.find(']') - 1);
            continue;
        }
        if (set.empty()) throw std::runtime_error(list.string() + " must name a set first: [fluent-emoji]");
        std::istringstream words(line);
        for (std::string word; words >> word;) {
            // "star=star-2" takes the file of star-2 but names the picture star.
            const std::string name = word.substr(0, word.find('='));
            // find() gives npos here, and npos + 1 wraps round to 0.
            const std::string icon = word.substr(word.find('=') + 1);  // the whole word when there is no '='
            const bool interface = set == "mingcute";
            const fs::path file = sets / set / (icon + (interface ? "-fill.svg" : ".svg"));
            if (!fs::exists(file))
                throw std::runtime_error(list.string() + " names " + icon + ": run tools/pictures/take_icons");
            std::string svg = readFile(file);
            if (!interface) {
                add(sources, name, {svg, 512});
                continue;
            }
            // One unit of stroke on top of what the icon has, so that all look equally plump.
            replaceAll(svg, "stroke-width=\"3\"", "stroke-width=\"4\"");
            // Has to follow the change from 3 to 4; the other way round, a stroke of 2 would
            // become 3 and then 4.
            replaceAll(svg, "stroke-width=\"2\"", "stroke-width=\"3\"");
            replaceAll(svg, "fill=\"currentColor\"",
                       R"(fill="#fff" stroke="#fff" stroke-width="1" stroke-linejoin="round" stroke-linecap="round")");
            // Catches the uses left over, such as strokes. Done before the replacement above, it
            // would leave no fill to find, and filled shapes would get no outline.
            replaceAll(svg, "currentColor", "#fff");
            add(sources, "ui/" + name, {svg, 256});
        }
    }
}

// Goes from `a` at t = 0 to `b` at t = 1, channel by channel. Both must be written #RRGGBB. Black
// and white at .42 give 255 * .42 = 107, so #6B6B6B.
std::string mix(const std::string& a, const std::string& b, double t) {
    auto channel = [](const std::string& colour, int i) {
        return std::stoi(colour.substr(size_t(1 + 2 * i), 2), nullptr, 16);
    };
    // Room for '#', six digits and the closing zero; the masks below hold each channel to two
    // digits.
    char text[8];
    std::snprintf(text, sizeof text, "#%02X%02X%02X",
                  int(std::lround(std::lerp(channel(a, 0), channel(b, 0), t))) & 255,
                  int(std::lround(std::lerp(channel(a, 1), channel(b, 1), t))) & 255,
                  int(std::lround(std::lerp(channel(a, 2), channel(b, 2), t))) & 255);
    return text;
}

// A painting fills the screen's width, so it is baked in quarters, each with a rim of 16 pixels.
void addPainting(Sources& sources, const std::string& name, const std::string& svg) {
    const std::string whole = R"(viewBox="0 0 960 960")";
    // Without this text the replacement below would do nothing, and each quarter would show the
    // whole painting.
    if (svg.find(whole) == std::string::npos) throw std::runtime_error(name + " needs " + whole);
    // i % 2 is the column and i / 2 the row. Quarter 3 gets "464 464 512 512": its own 480 units
    // from 480 on, and 16 more on each side. At 512 pixels, one unit is one pixel.
    for (int i = 0; i < 4; ++i) {
        std::string quarter = svg;
        replaceAll(
            quarter, whole,
            "viewBox=\"" + std::to_string(i % 2 * 480 - 16) + " " + std::to_string(i / 2 * 480 - 16) + " 512 512\"");
        add(sources, name + "-" + std::to_string(i), {quarter, 512});
    }
}

// NAME.svg becomes the picture NAME, or one picture for each line of NAME.colours.
void addArt(Sources& sources, const fs::path& folder) {
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
        if (file.path().extension() != ".svg") continue;
        // Subfolders stay in the name: animals/cat.svg becomes "animals/cat".
        const std::string name = file.path().lexically_relative(folder).replace_extension(),
                          svg = readFile(file.path());
        if (name.starts_with("paintings/")) {
            addPainting(sources, name, svg);
            continue;
        }
        const fs::path colours = fs::path(file.path()).replace_extension(".colours");
        if (!fs::exists(colours)) {
            add(sources, name, {svg, 512});
            continue;
        }
        std::istringstream lines(readFile(colours));
        for (std::string line; std::getline(lines, line);) {
            std::istringstream words(line);
            std::string variant, main, dark;
            // Blank lines and those with fewer than three words are skipped. For an empty line,
            // line[0] is the closing zero, which may be read.
            if (line[0] == '#' || !(words >> variant >> main >> dark)) continue;
            std::string coloured = svg;
            replaceAll(coloured, "{light}", mix(main, "#FFF3D0", .42));
            replaceAll(coloured, "{main}", main);
            // The third word is not used as it stands: the shade lies 42% of the way from the main
            // colour towards it.
            replaceAll(coloured, "{dark}", mix(main, dark, .42));
            add(sources, name + "-" + variant, {coloured, 512});
        }
    }
}

}  // namespace

// Both parts are optional; a folder with neither gives an empty map.
Sources readSources(const fs::path& assets, const fs::path& iconSets) {
    Sources sources;
    if (fs::exists(assets / "icons.txt")) addIcons(sources, assets / "icons.txt", iconSets);
    if (fs::exists(assets / "art")) addArt(sources, assets / "art");
    return sources;
}
