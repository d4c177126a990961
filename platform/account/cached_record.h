#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/data/record.h"
#include "engine/data/settings.h"
#include "platform/account/time_helper.h"

namespace Tovani {

/// Something that belongs to the signed-in player and goes when another one signs in.
/// Make these at namespace scope, so that all of them are known when that happens.
class AccountOwned {
public:
    explicit AccountOwned(std::function<void()> forget);
    ~AccountOwned();
    AccountOwned(const AccountOwned&) = delete;
    AccountOwned& operator=(const AccountOwned&) = delete;

    /// Leaves the saving of the settings to the caller, who writes the new account with it.
    static void forgetAll();

private:
    std::function<void()> forget_;
};

/// A server's record, held in memory and as JSON in the settings.
template <class Record>
class CachedRecord {
public:
    struct Rules {
        /// Called before a record is kept: stamps it, and takes over what the held one (or null) knows better.
        std::function<void(Record& record, const Record* held)> prepare = {};
        /// What a stored text is read into.
        std::function<Record()> blank = [] { return Record{}; };
    };

    explicit CachedRecord(std::string key, Rules rules = {}) : key_(std::move(key)), rules_(std::move(rules)) {}

    /// Null when there is none. Reads the settings until there is one.
    Record* get() {
        if (held_) return &*held_;
        const std::string text = engine::settings().getText(key_);
        if (text.empty()) return nullptr;
        const std::optional<engine::Json> json = engine::Json::parse(text);
        held_ = rules_.blank();
        if (!json || !engine::fromTree(*json, *held_)) held_.reset();
        return held_ ? &*held_ : nullptr;
    }

    /// Whatever happens to the app afterwards, the record is on the disk when this returns.
    Record& put(Record record) {
        if (rules_.prepare) rules_.prepare(record, get());
        held_ = std::move(record);
        engine::settings().setText(key_, engine::toJson(*held_));
        engine::settings().save();
        return *held_;
    }

    void remove() {
        forget();
        engine::settings().save();
    }
    void forget() {
        held_.reset();
        engine::settings().remove(key_);
    }

    /// Whether the record was put at most this long ago.
    bool savedWithin(engine::TimeSpan age) {
        const Record* record = get();
        return record && TimeHelper::GetDateDiffSpan(engine::DateTime::now(), record->update_time) <= age;
    }

private:
    std::string key_;
    Rules rules_;
    std::optional<Record> held_;
};

/// A cached record of the signed-in player.
template <class Record>
class AccountRecord : public CachedRecord<Record> {
public:
    using CachedRecord<Record>::CachedRecord;

private:
    AccountOwned owned_{[this] { this->forget(); }};
};

}  // namespace Tovani
