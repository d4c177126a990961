/*
 * Hands out one shared progress record per key, loaded at first use; changes stay in memory until
 * Save.
 */
#include "platform/kit/bricks/user_progress.h"

#include "engine/core/log.h"
#include "engine/data/settings.h"

namespace Tovani::Game {

using namespace engine;

UserProgress& UserProgress::Current(const std::string& key) {
    // A std::map never moves its entries, so the returned references stay valid as keys are added.
    static std::map<std::string, UserProgress> all;
    const auto [entry, isNew] = all.try_emplace(key);
    if (isNew) {
        if (auto stored = fromJson<UserProgress>(settings().getText(key, "{}"))) entry->second = *stored;
        else logWarning(key, " can't be read");
        // Set after the load, which overwrites the whole entry; the key itself is not part of the
        // stored record.
        entry->second.key = key;
    }
    return entry->second;
}

void UserProgress::setScore(int value) {
    score = value;
    topScore = std::max(topScore, value);
}

void UserProgress::Save() const {
    settings().setText(key, toJson(*this));
    settings().save();
}

}  // namespace Tovani::Game
