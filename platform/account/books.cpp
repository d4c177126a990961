#include "platform/account/books.h"

#include "engine/data/settings.h"

namespace Tovani {

using engine::Decimal;

static constexpr float lookTimeout = 10;

Books Books::gems("GemBooks", &BaseUser::gem);
Books Books::gold("GoldBooks", &BaseUser::gold);

Books::Kept Books::read() const { return engine::fromJson<Kept>(engine::settings().getText(key)).value_or(Kept()); }

void Books::write(const Kept& books) const {
    if (books.doubtful || books.ahead != 0) engine::settings().setText(key, engine::toJson(books));
    else engine::settings().remove(key);
    engine::settings().save();
}

void Books::trade(Trade trade, ServerCall call, engine::Json record, const char* member, OnTraded done) {
    call.once = true;
    jobs.push_back({std::move(trade), std::move(call), std::move(record), member, std::move(done)});
    if (jobs.size() == 1) begin();
}

void Books::gained(const Decimal& amount) {
    ++AskedAt::trades;
    Kept books = read();
    if (!books.doubtful) return;
    books.doubtful->before += amount;
    write(books);
}

// The account's answer goes through `compare`, which judges a doubtful trade, before `looked` hears of it.
void Books::begin() {
    found.reset();
    if (!read().doubtful) return proceed();
    const auto looked = [this, player = player](const BaseUser*) {
        if (player == this->player) proceed();
    };
    BaseUser::Refresh(looked, lookTimeout);
}

// What the phone is ahead by is used up first: a purchase that was paid and not had costs nothing the next time.
void Books::proceed() {
    const Trade& trade = jobs.front().trade;
    // Who can't have his account for a whole day isn't kept waiting, and doesn't lose by it either.
    if (const std::optional<Asked> asked = read().doubtful; asked && asked->isOlderThan(engine::TimeSpan::fromDays(1)))
        settle(asked->amount < 0 && asked->served.empty() ? Traded::booked : Traded::failed);
    if (read().doubtful) {
        if (trade.comesAgain) return finish({}, Traded::doubtful);
        // A find can't wait, and the player shall not lose by it, also if the app is killed now.
        putOff = read().doubtful;
        settle(Traded::booked);
    }
    if (!trade.served.empty()) {
        const bool isHad = found && trade.comesAgain && found->served == trade.served;
        return isHad ? finish({}, Traded::booked) : send(trade.amount);
    }
    const Decimal ahead = read().ahead, rest = trade.amount + ahead;
    if ((ahead < 0) == (trade.amount < 0)) send(trade.amount);
    else if (rest != 0 && (rest < 0) == (trade.amount < 0)) send(rest);
    else finish({}, Traded::booked);
}

void Books::send(const Decimal& amount) {
    const Job& job = jobs.front();
    const BaseUser* account = BaseUser::User();
    Kept books = read();
    Asked& asked = books.doubtful.emplace();
    asked.amount = amount;
    asked.before = account ? account->*balance - books.ahead : Decimal(0);
    asked.served = job.trade.served;
    write(books);
    found.reset();
    engine::Json record = job.record;
    if (amount != job.trade.amount) {
        const bool below = record[job.member].toDecimal() < 0;
        record.set(job.member, below == (amount < 0) ? amount : -amount);
    }
    sending = true;
    ++AskedAt::trades;
    ask(job.call, std::move(record), [this, amount, player = player](const Answer& answer) {
        if (player == this->player) heard(answer, amount);
    });
}

void Books::heard(const Answer& answer, const Decimal& amount) {
    sending = false;
    ++AskedAt::trades;
    Kept books = read();
    const Trade& trade = jobs.front().trade;
    if (answer.accepted() && trade.served.empty()) books.ahead += trade.amount - amount;
    if (books.doubtful) books.doubtful->over = answer.isOver();
    const bool told = answer.accepted() || answer.refused();
    if (!told && answer.isSent()) putOff.reset();  // the account can't tell of two
    if (putOff) {
        if (answer.accepted()) putOff->before += amount;
        if (putOff->served.empty()) books.ahead += putOff->amount;
        books.doubtful = putOff;
    }
    write(books);
    if (told || !answer.isSent()) return finish(answer, told ? Traded::told : Traded::failed);
    const auto looked = [this, player = player](const BaseUser*) {
        if (player != this->player) return;
        finish({}, read().doubtful ? Traded::doubtful : found ? Traded::booked : Traded::failed);
    };
    BaseUser::Refresh(looked, lookTimeout);
}

void Books::finish(const Answer& answer, Traded how) {
    const Job job = jobs.front();
    const int whose = player;
    // Should the app be killed between the two, it's the player who gains: by what he pays for and has, or hands in and
    // keeps.
    const bool handsIn = job.trade.amount > 0;
    if (handsIn) conclude(job.trade, how);
    job.done(answer, how);
    if (whose != player) return;
    if (!handsIn) conclude(job.trade, how);
    jobs.pop_front();
    if (!jobs.empty()) begin();
}

void Books::conclude(const Trade& trade, Traded how) {
    Kept books = read();
    if (how != Traded::doubtful && !std::exchange(putOff, {})) books.doubtful.reset();
    if (BaseUser* account = BaseUser::User(); account && how == Traded::booked && trade.served.empty()) {
        books.ahead += trade.amount;
        account->*balance += trade.amount;
        BaseUser::UpdateUser();
    }
    write(books);
}

void Books::compare(BaseUser& fresh, const BaseUser* held, const AskedAt& asked) {
    for (Books* books : {&gems, &gold}) {
        Decimal& now = fresh.*books->balance;
        if (held && (books->sending || asked.after != AskedAt::trades)) {
            now = held->*books->balance;  // the record may or may not know of the trade
            continue;
        }
        books->decide(now, asked.time);
        now = std::max(now + books->ahead(), Decimal(0));
    }
}

void Books::decide(const Decimal& now, const engine::DateTime& time) {
    const std::optional<Asked> doubtful = read().doubtful;
    if (!doubtful) return;
    const Decimal moved = now - doubtful->before;
    const bool spends = doubtful->amount < 0;
    if (spends ? moved < 0 : moved == doubtful->amount) return settle(Traded::booked);
    // Where other amounts have come besides, nobody can tell, and the player shall not lose by it.
    const bool pardoned = spends && moved != 0 && doubtful->served.empty();
    if (!doubtful->isUnderWay(time)) settle(pardoned ? Traded::booked : Traded::failed);
}

void Books::settle(Traded how) {
    Kept books = read();
    if (how == Traded::booked) {
        found = books.doubtful;
        if (found->served.empty()) books.ahead -= found->amount;
    }
    books.doubtful.reset();
    write(books);
}

void Books::forget() {
    ++player;
    ++AskedAt::trades;
    sending = false;
    putOff.reset();
    for (const Job& job : std::exchange(jobs, {})) job.done({}, Traded::failed);
}

}  // namespace Tovani
