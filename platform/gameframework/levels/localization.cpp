/*
 * Keeps the texts of one language at a time in a map and looks them up by key. The first lookup
 * loads the default language if none was set.
 */
#include "platform/gameframework/levels/localization.h"

#include "engine/assets/assets.h"
#include "engine/core/log.h"
#include "engine/data/trimmed.h"

namespace Tovani::Game {
void Localization::SetLanguage(int index) {
    if (index < 0 || index >= static_cast<int>(languages.size())) return;
    // An unreadable asset counts as an empty table, so each lookup then logs an error and returns
    // its key.
    current = read(engine::readTextAsset(languages[index]).value_or(""));
    chosen = true;
}

std::string Localization::GetString(std::string_view key) {
    if (!chosen) SetLanguage(0);
    const auto found = current.find(key);
    if (found != current.end()) return found->second;
    engine::logError("no text \"", key, "\"");
    return std::string(key);
}

std::map<std::string, std::string, std::less<>> Localization::read(std::string_view table) {
    std::map<std::string, std::string, std::less<>> texts;
    while (!table.empty()) {
        const std::string_view line = table.substr(0, table.find('\n'));
        table.remove_prefix(std::min(table.size(), line.size() + 1));
        // The first equals sign divides, so a text may contain more; of lines with the same key
        // the last wins.
        const std::size_t equals = line.find('=');
        if (equals == line.npos) continue;
        std::string text = engine::trimmed(line.substr(equals + 1));
        for (std::size_t at; (at = text.find("\\n")) != text.npos;) text.replace(at, 2, "\n");
        texts[engine::trimmed(line.substr(0, equals))] = text;
    }
    return texts;
}

}  // namespace Tovani::Game
