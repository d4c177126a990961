#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Tovani::Game {

/// A game's texts by key, from one text asset for each language, the first being the default.
/// A line reads "key = text"; the two characters \n in a text break the line.
class Localization {
public:
    explicit Localization(std::vector<std::string> languages) : languages(std::move(languages)) {}

    void SetLanguage(int index);  ///< an unknown one changes nothing
    /// The key itself when it has no text.
    std::string GetString(std::string_view key);

    static std::map<std::string, std::string, std::less<>> read(std::string_view table);

private:
    std::vector<std::string> languages;
    std::map<std::string, std::string, std::less<>> current;
    bool chosen = false;
};

}  // namespace Tovani::Game
