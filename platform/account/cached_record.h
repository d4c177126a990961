#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/data/record.h"
#include "engine/data/settings.h"
#include "platform/account/account_owned.h"
#include "platform/account/time_helper.h"

namespace Tovani {

/// A server's record, held in memory and as JSON in the settings.
template <class Record>
class CachedRecord {
public:
    struct Rules {
        /// Called before a record is kept: stamps it, and takes over what the held one (or null) knows better.
        std::function<void(Record& record, const Record* held)> prepare = {};
        /// What a stored text is read into.
        std::function<Record()> blank = [] { return Record{}; };
        /// Puts right what was stored.
        std::function<void(Record&)> mend = {};
    };

    explicit CachedRecord(std::string key, Rules rules = {}) : key(std::move(key)), rules(std::move(rules)) {}

    /// Null when there is none. Reads the settings until there is one.
    Record* get() {
        if (kept) return &*kept;
        if (engine::settings().getText(key).empty()) return nullptr;
        std::optional<engine::Json> json = engine::Json::parse(engine::settings().getText(key));
        if (!json) {
            engine::settings().takeSecond(key);
            json = engine::Json::parse(engine::settings().getText(key));
        }
        kept = rules.blank();
        if (!json || !engine::fromTree(*json, *kept)) kept.reset();
        else if (rules.mend) rules.mend(*kept);
        return kept ? &*kept : nullptr;
    }

    /// Whatever happens to the app afterwards, the record is on the disk when this returns.
    Record& put(Record record) {
        if (rules.prepare) rules.prepare(record, get());
        kept = std::move(record);
        engine::settings().setText(key, engine::toJson(*kept));
        engine::settings().save();
        return *kept;
    }

    void remove() {
        forget();
        engine::settings().save();
    }
    /// Leaves the stored record to a player who may come back. It's read again as an old one, which registers.
    void setAside() {
        if constexpr (requires(Record& record) { record.update_time; }) {
            if (Record* record = get()) {
                record->update_time = engine::DateTime::now().addDays(-100);
                engine::settings().setText(key, engine::toJson(*record));
            }
        }
        kept.reset();
    }
    void forget() {
        kept.reset();
        engine::settings().remove(key);
    }

    /// Whether the record was put at most this long ago.
    bool savedWithin(engine::TimeSpan age) {
        const Record* record = get();
        return record && TimeHelper::GetDateDiffSpan(engine::DateTime::now(), record->update_time) <= age;
    }

private:
    std::string key;
    Rules rules;
    std::optional<Record> kept;
};

/// What the servers know of the signed-in player. It's asked for again when he comes back.
template <class Record>
class AccountRecord : public CachedRecord<Record> {
public:
    using CachedRecord<Record>::CachedRecord;

private:
    AccountOwned owned{[this] { this->forget(); }};
};

/// What only this phone knows of the signed-in player.
template <class Record>
class PhoneRecord : public CachedRecord<Record> {
public:
    using CachedRecord<Record>::CachedRecord;

private:
    AccountOwned owned{[this] { this->setAside(); }};
};

}  // namespace Tovani
