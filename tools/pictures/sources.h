#pragma once
#include <filesystem>
#include <map>
#include <string>

struct Source {
    std::string svg;
    int size;  // longest side of the largest level
};
using Sources = std::map<std::string, Source>;

/// The pictures of an assets folder by their names: those of `icons.txt` and of `art/`. Throws when two have one name.
Sources readSources(const std::filesystem::path& assets, const std::filesystem::path& iconSets);

std::string readFile(const std::filesystem::path& path);
