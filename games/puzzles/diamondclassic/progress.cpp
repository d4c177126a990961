/*
 * Keeps the levels' progress as XML text in the settings and works out what is open and what to
 * play next. LoadPref falls back from the stored text to the shipped one and then to blank
 * entries, so its callers get levelCount entries in level order. SavePlayer loads, changes and
 * writes the whole document, while DataPlayer opens further levels only in the list it returns.
 * The classic best has a key of its own.
 */
#include "games/puzzles/diamondclassic/progress.h"

#include "engine/assets/assets.h"
#include "engine/core/log.h"
#include "engine/data/settings.h"
#include "engine/data/xml.h"

namespace Tovani::Game::DiamondClassic {

using engine::settings;

namespace {

constexpr const char *firstTimeKey = "DiamondClassic_FIRSTTIME", *classicBestKey = "ClassicHightScore";

}  // namespace

std::string ProgressSerializer::text() const {
    pugi::xml_document document;
    document.append_child(pugi::node_declaration).append_attribute("version") = "1.0";
    auto root = document.append_child("ProgressSerializer");
    auto list = root.append_child("Maps");
    for (const Player& entry : Maps) {
        auto node = list.append_child("Player");
        node.append_child("Level").text() = entry.Level;
        // A missing node reads back as an empty name.
        if (!entry.Name.empty()) node.append_child("Name").text() = entry.Name.c_str();
        node.append_child("UnLocked").text() = entry.UnLocked;
        node.append_child("Stars").text() = entry.Stars;
        node.append_child("HightScore").text() = static_cast<long long>(entry.HightScore);
    }
    root.append_child("key").text() = key;
    return engine::xml::toText(document);
}

std::optional<ProgressSerializer> ProgressSerializer::read(std::string_view text) {
    const auto document = engine::xml::parse(text);
    if (!document) return {};
    ProgressSerializer progress;
    for (auto node : document->child("ProgressSerializer").child("Maps").children("Player")) {
        // A missing field reads as 0, false or empty. Stars are held to 0 to 3.
        progress.Maps.push_back(
            {node.child("Level").text().as_int(), node.child_value("Name"), node.child("UnLocked").text().as_bool(),
             std::clamp(node.child("Stars").text().as_int(), 0, 3), node.child("HightScore").text().as_llong()});
        // Entries must be numbered 1, 2, 3 and so on without a gap, because callers use the level
        // less 1 as the index.
        if (progress.Maps.back().Level != std::ssize(progress.Maps)) return {};
    }
    if (progress.Maps.size() != levelCount) return {};
    return progress;
}

ProgressSerializer ProgressSerializer::LoadPref() {
    if (auto stored = read(settings().getText(key))) return *stored;
    auto shipped = read(engine::readTextAsset("WorldData").value_or("")).value_or(ProgressSerializer{});
    while (shipped.Maps.size() < levelCount) shipped.Maps.push_back({.Level = int(shipped.Maps.size()) + 1});
    // Without the key this is the first start, and the shipped entries are stored. Later an
    // unreadable text is only replaced in memory, until the next SavePref.
    if (settings().getText(firstTimeKey, "True") == "True") shipped.SavePref();
    else engine::logWarning("The stored levels can't be read");
    return shipped;
}

void ProgressSerializer::SavePref() const {
    settings().setText(key, text());
    settings().setText(firstTimeKey, "False");
    settings().save();
}

std::vector<Player> DataLoader::DataPlayer(const GameUser& user) {
    auto list = ProgressSerializer::LoadPref().Maps;
    // A best level of 4 opens levels 1 to 4. Level 1 is open even at 0, and nothing that is open
    // gets closed.
    for (Player& entry : list) entry.UnLocked |= entry.Level <= std::max(1, user.best_level);
    return list;
}

int DataLoader::UnlockCount(const std::vector<Player>& list, int world) {
    return int(std::ranges::count_if(list, [=](const Player& p) { return p.UnLocked && worldOf(p.Level) == world; }));
}

Player DataLoader::nextToPlay(const GameUser& user) {
    const auto list = DataPlayer(user);
    // There is at least one, as DataPlayer opens level 1.
    const auto open = std::find_if(list.rbegin(), list.rend(), [](const Player& entry) { return entry.UnLocked; });
    // The best level serves as an index, which makes it the one after: 100 gives level 101. With
    // 297, the last, it stays at level 297.
    return list[static_cast<std::size_t>(std::clamp(user.best_level, open->Level - 1, levelCount - 1))];
}

void SavePlayer(int level, int64_t score) {
    auto progress = ProgressSerializer::LoadPref();
    Player& entry = progress.Maps.at(level - 1);
    // A lower score on a replay changes neither the entry nor the key.
    if (score > entry.HightScore) settings().setInt("Best", static_cast<int>(entry.HightScore = score));
    settings().setInt("bestlevels", level);
    entry.UnLocked = true;
    entry.Stars = std::max(entry.Stars, starsOf(score));
    // Index level is the next level's entry, and the last level has none.
    if (level < levelCount) progress.Maps[level].UnLocked = true;
    progress.SavePref();
}

int64_t classicBest(const GameUser& user) {
    return std::max<int64_t>(user["best_score"].toInt64(),
                             std::strtoll(settings().getText(classicBestKey).c_str(), nullptr, 10));
}

void keepClassicBest(const GameUser& user) {
    // Writes the larger of the two values, so a lower record can't replace a better stored score.
    settings().setText(classicBestKey, std::to_string(classicBest(user)));
    settings().save();
}

}  // namespace Tovani::Game::DiamondClassic
