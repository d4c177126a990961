/*
 * Runs the level generator on the assets of the game whose folder is the argument, and offers
 * writers for text files; a failed write throws, which main turns into a message and exit code 1.
 */
#include <fstream>
#include <iostream>
#include <stdexcept>

#include "engine/assets/assets.h"
#include "tools/levels/generator.h"

namespace levels {

void writeText(const std::filesystem::path& file, const std::string& text) {
    std::filesystem::create_directories(file.parent_path());
    // The flush pushes buffered text out before the test, so a failed open and a failed write both
    // throw.
    if (!(std::ofstream(file) << text).flush()) throw std::runtime_error("cannot write " + file.string());
}

void writeLines(const std::filesystem::path& file, const std::vector<std::string>& lines) {
    std::string text;
    // Newlines go between lines, with none after the last.
    for (std::size_t i = 0; i < lines.size(); ++i) text += (i ? "\n" : "") + lines[i];
    writeText(file, text);
    std::cout << file.string() << ": " << lines.size() << " levels\n";
}

}  // namespace levels

int main(int count, char** arguments) try {
    if (count != 2) throw std::runtime_error("takes the game's folder; use ./levels CODE");
    const std::filesystem::path game = arguments[1];
    engine::useAssetsOf(game.filename().string());
    levels::generate(game / "assets");
} catch (const std::exception& error) {
    std::cerr << "levels: " << error.what() << '\n';
    return 1;
}
