#pragma once

#include "platform/account/base_user.h"
#include "platform/account/request.h"

/// What the farm's cached records have in common.
namespace Tovani {

template <class Record>
void stampWhenStale(Record& record, const Record* /*held*/) {
    const auto now = engine::DateTime::now();
    if (TimeHelper::GetDateDiffSpan(now, record.update_time) >= engine::TimeSpan::fromMinutes(1))
        record.update_time = now;
}

/// An accepted answer replaces what is kept. Without a player nothing is sent, and the callback gets a refusal.
template <class Record>
void askAndKeep(const ServerCall& call, engine::Json body, CachedRecord<Record>& kept, Callback<Record> callback,
                OnAnswer heard = {}) {
    if (BaseUser::GetUCode().empty()) {
        Record refusal;
        refusal.error = 1;
        refusal.reason = "用户数据错误！";
        return callback(&refusal);
    }
    ask(call, std::move(body), [&kept, callback, heard](const Answer& answer) {
        if (heard) heard(answer);
        const std::optional<Record> record = answer.as<Record>();
        if (record && answer.accepted()) kept.put(*record);
        callback(record ? &*record : nullptr);
    });
}

}  // namespace Tovani
