#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>

#include "tools/levels/generators.h"
#include "tools/levels/harvest.h"

namespace levels {

void writeLines(const std::string& path, const std::vector<std::string>& lines) {
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    std::ofstream file(path);
    for (std::size_t i = 0; i < lines.size(); ++i) file << (i ? "\n" : "") << lines[i];
    std::cout << path << ": " << lines.size() << " levels\n";
}

}  // namespace levels

// Run in the repository's folder: build/dev/tools/levels cf
int main(int count, char** arguments) {
    const std::map<std::string, void (*)(const std::string&)> games{
        {"cf", levels::makeCf}, {"otd", levels::makeOtd}, {"tbp", levels::makeTbp}};
    for (int i = 1; i < count; ++i) {
        const auto game = games.find(arguments[i]);
        if (game == games.end()) {
            std::cerr << "no levels for " << arguments[i] << "\n";
            return 1;
        }
        game->second("assets");
    }
}
