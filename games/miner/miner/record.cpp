/*
 * Stores a run in the game record, carries the bag between scenes and counts the lucky gems found
 * in each level. A finished level or game leaves its place in reached, which fillGameOver takes
 * for one report. The bag and the gem counts lie in phone records of their own, and a counter in
 * the settings decides whether a new game may keep the bag. Server calls go out with a copy of the
 * data and act when the answer comes.
 */
#include "games/miner/miner/record.h"

#include "games/miner/miner/kinds.h"
#include "platform/account/base_user.h"
#include "platform/account/gems.h"
#include "platform/account/notices.h"
#include "platform/account/signing.h"
#include "platform/catalogue/catalogue.h"

namespace Tovani::Game::Miner {
namespace {

constexpr const char* buyingKey = "Buying";

struct StoredBackpack {
    std::map<int, int> props;  // how many, by kind
    RECORD(props)
};
PhoneRecord<StoredBackpack> carried("MinerBackpack");

PhoneRecord<PlayDataController> playData("PlayDataControllerUser");

// Puts a default record when none is stored, so callers get a reference that they can use without
// a check.
PlayDataController& Data() { return playData.get() ? *playData.get() : playData.put({}); }

/// What the next report tells. None: it is of a saved game that is given up.
struct Reached {
    int level = 0;
    Index cell;
    bool gameOver = false;
};
std::optional<Reached> reached;

// Changes the record without saving it; keep does that afterwards. The names must match those that
// savedGame reads.
void write(const SavedGame& game) {
    GameUser& user = minerRecord().user();
    user.set("level_data", game.level_data);
    user.set("X", game.cell.x);
    user.set("Y", game.cell.y);
    user.set("health", game.health);
    user.set("_blows", game.blows);
    user.level = game.level;
    user.score = game.score;
}

}  // namespace

GameRecord& minerRecord() { return GameRecord::of(*findByDappid(DAPPID)); }

BackpackType GetBackpackType() {
    const int type = minerRecord().user().number("backpack_type");
    // Any other number, such as 0 or 3, counts as the normal bag.
    return type == 1 || type == 2 ? BackpackType(type) : BackpackType::normal;
}

std::optional<SavedGame> savedGame() {
    const GameUser& user = minerRecord().user();
    SavedGame game{.level_data = user["level_data"].text(),
                   .cell = {user.number("X"), user.number("Y")},
                   .level = user.level,
                   .health = user.number("health"),
                   .score = user.score,
                   .blows = user.number("_blows")};
    // Without level data or with health below 1 there is nothing to continue.
    if (game.level_data.empty() || game.health < 1) return {};
    return game;
}

void keep(const SavedGame& game) {
    write(game);
    minerRecord().save();
}

// Rows are counted through all levels: row 5 of level 2 gives 2 * H + 5.
void markDepth(int level, Index cell) { minerRecord().user().set("level_score", cell.y + Maps::H * level); }

void endGame(int level, Index cell) {
    // The score is handed through because write sets every field, and one left out would fall back
    // to its default.
    write({.cell = cell, .level = level, .score = minerRecord().user().score});
    markDepth(level, cell);
    reached = Reached{level, cell, true};
    emptyBackpack();
}

void takeBag(GameUser& merged, const GameUser& answer, const GameUser&) {
    // Only the bag's type is taken from the answer here; the rest of merged stays as it came.
    merged.set("backpack_type", answer.number("backpack_type"));
}

void fillGameOver(GameOver& report) {
    report.set("device_type", "Handheld");
    // Taken and emptied in one step, so an end is told once. game_over is 0 after a completed
    // level, and 1 after a game's end or when nothing was noted.
    const auto told = std::exchange(reached, {});
    report.set("game_over", int(!told || told->gameOver));
    if (!told) return;
    report.level = told->level;
    report.set("X", told->cell.x);
    report.set("Y", told->cell.y);
}

void creditGold(int golds) {
    GameUser& user = minerRecord().user();
    user.gain_gold += golds;
    // gain_gold adds up while these two are replaced: after credits of 10 and 30 it has grown by
    // 40, gold is 30 and bal_gold is 60.
    user.set("gold", golds);
    user.bal_gold = 2 * golds;
}

void reportLevelComplete(int level, Index cell) {
    // Noted before the report is sent, so that it can tell this level and cell.
    reached = Reached{level, cell, false};
    minerRecord().user().action = 0;  // the last end's bests have been told, and paid for
    minerRecord().SendGameOver([](const GameOver*) {});
    minerRecord().user().set("level_score", 0);
}

// --- the backpack ---

Backpack carriedBackpack() {
    Backpack backpack;
    if (const StoredBackpack* stored = carried.get())
        for (const ShopProduct& product : listProducts())
            if (const auto held = stored->props.find(int(product.PropType));
                held != stored->props.end() && product.PropType != BlockType::bagPlus)
                backpack.BackpackList[product.PropType] = std::clamp(held->second, 0, 99);
    return backpack;
}

void carry(const Backpack& backpack) {
    // An unchanged bag is not stored again.
    if (backpack.BackpackList == carriedBackpack().BackpackList) return;
    StoredBackpack stored;
    for (const auto& [kind, number] : backpack.BackpackList) stored.props[int(kind)] = number;
    carried.put(stored);
}

void keepBackpackForNextGame() { engine::settings().add(buyingKey, 1); }

void prepareBackpack(bool newGame) {
    engine::settings().setInt("StartNewGame", newGame);
    // A purchase makes the counter 1 or more, and the bag survives this start. The counter is then
    // cleared, also for a continued game, so it protects the bag just once.
    if (newGame && engine::settings().getInt(buyingKey) == 0) carry({});
    engine::settings().setInt(buyingKey, 0);
}

void emptyBackpack() {
    engine::settings().setInt(buyingKey, 0);
    carry({});
}

// --- lucky gems ---

void PlayDataController::Get(std::function<void()> done) {
    PlayDataController& data = Data();
    data.takeAccount();
    data.dappid = "PlayDataController";
    exchange<PlayDataController>({.endpoint = Constant::MinerPlayData, .signs = {{"ucode"}, {"mobile"}}}, data,
                                 [done](const PlayDataController* answer) {
                                     // A failed answer leaves the stored counts as they were; a
                                     // good one replaces them whole.
                                     if (answer && answer->error == 0) playData.put(*answer);
                                     done();
                                 });
}

void PlayDataController::Add(int level) {
    PlayDataController data = Data();
    // An empty list means that no counts are known. Adding an entry would make
    // GetLevelLuckyGemLimit allow gems instead of returning 0.
    if (data.list.empty()) return;
    ++data.list[level].gain_gem;
    data.update_time = engine::DateTime::now();
    playData.put(data);
}

int PlayDataController::GetLevelLuckyGemLimit(int level) {
    const auto& list = Data().list;
    if (list.empty()) return 0;
    const int collected = list.contains(level) ? list.at(level).gain_gem : 0;
    // Level 1 counts as 2 and allows 16 gems; level 3 with 5 collected leaves 24 - 5 = 19. The
    // result never drops below 0.
    return std::max(0, 8 * std::max(level, 2) - collected);
}

void takeLuckyGem(int level) {
    Gems trade(DAPPID, 1, GemExchangeType::take);
    trade.action = 2;
    trade.level = level;
    trade.name = "diamondBlack";
    trade.data = "in";
    Gems::Trade(trade, [level](const Gems* answer) {
        // The gem is counted only once the trade has been accepted.
        if (!answer || answer->error != 0) return;
        PlayDataController::Add(level);
        toast("获取幸运宝石！");
    });
}

void MinerLevelPlay::GameLevel(int level, int golds, Callback<MinerLevelPlay> callback) {
    MinerLevelPlay report;
    report.level = level;
    report.gold_coins = golds;
    exchange<MinerLevelPlay>({.endpoint = Constant::MinerGameLevel, .signs = {{"ucode"}, {"dappid"}, {"gold_coins"}}},
                             report, std::move(callback));
}

void MinerLevelPlay::GameLevelFinished(int level, Callback<MinerLevelPlay> callback) {
    // The same text of the level goes into the sign and the form, so the two agree.
    const std::string ucode = BaseUser::GetUCode(), number = std::to_string(level);
    const std::string sign = Util::GetAppSign({{"ucode", ucode}, {"level", number}});
    askForm({.endpoint = Constant::MinerGameLevel, .method = "GET"},
            {{"PlatformType", "ios"}, {"level", number}, {"ucode", ucode}, {"sign", sign}},
            [callback](const Answer& answer) {
                const auto reply = answer.as<MinerLevelPlay>();
                // The pointer is to a local value and holds only during the callback; an answer
                // that can't be read gives null.
                callback(reply ? &*reply : nullptr);
            });
}

}  // namespace Tovani::Game::Miner
