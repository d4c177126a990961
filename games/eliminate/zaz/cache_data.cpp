/*
 * Keeps an unfinished run and the state of its props in the settings. The props have keys of their
 * own, which are read and written directly during play; a CacheData copies them together with the
 * board, level and score into one text. Going on with a run reads that text, checks it, and writes
 * the prop values back to their keys.
 */
#include "games/eliminate/zaz/cache_data.h"

#include "engine/core/log.h"
#include "engine/data/settings.h"
#include "platform/account/challenge.h"
#include "platform/catalogue/catalogue.h"

namespace Tovani::Game::Eliminate::ZAZ {

using namespace engine;
using enum PopPropsType;

namespace {

// Indexed by the enum's value, so the order here must follow PopPropsType.
const char* keyOf(PopPropsType type) {
    return std::array{"", "changeColor", "resetBlock", "hammer", "revive"}[static_cast<size_t>(type)];
}

// The shape is checked because board() indexes blocks by cell without a test of its own. Colours
// are not checked here: board() leaves a cell empty when its number is out of range.
bool isSound(const CacheData& data) {
    return data.level >= 1 && data.level < 100'000 && data.score >= 0 && data.score < 1'000'000'000 &&
           data.blocks.size() == WIDTH &&
           std::ranges::all_of(data.blocks, [](const auto& column) { return column.size() == HEIGHT; });
}

}  // namespace

int timesBought(PopPropsType type) { return std::clamp(settings().getInt(keyOf(type)), 0, 3); }
void setTimesBought(PopPropsType type, int times) { settings().setInt(keyOf(type), times); }

PopPropsType propInHand() {
    const int type = settings().getInt("ZazPropInHand");
    // Only these two wait for a tap on a gem; any other stored number reads as nothing.
    return type == int(changeColor) || type == int(hammer) ? PopPropsType(type) : nothing;
}
void setPropInHand(PopPropsType type) { settings().setInt("ZazPropInHand", int(type)); }

void ResetProps() {
    setPropInHand(nothing);
    for (auto type : {changeColor, resetBlock, hammer, revive}) setTimesBought(type, 0);
}

CacheData CacheData::of(const Board& board, int level, int score) {
    // The values go in by position, so they must keep the order of the members. prevScore is left
    // empty for the caller to fill.
    CacheData data{level,
                   score,
                   timesBought(PopPropsType::changeColor),
                   timesBought(PopPropsType::resetBlock),
                   timesBought(PopPropsType::hammer),
                   std::vector<std::vector<int>>(WIDTH),
                   timesBought(PopPropsType::revive),
                   int(propInHand())};
    // Each column is filled by appending, so the cells of a column must come by rising y for
    // board() to find them again.
    for (Index cell : board.cells()) data.blocks[cell.x].push_back(board[cell]);
    return data;
}

Board CacheData::board() const {
    Board board;
    for (Index cell : board.cells())
        if (const int color = blocks[cell.x][cell.y]; color >= 0 && color < colorTypes) board[cell] = color;
    return board;
}

void CacheData::restoreProps() const {
    setTimesBought(PopPropsType::changeColor, changeColor);
    setTimesBought(PopPropsType::resetBlock, resetBlock);
    setTimesBought(PopPropsType::hammer, hammer);
    setTimesBought(PopPropsType::revive, revive);
    // The number is not checked here, since propInHand() filters it when it is read.
    setPropInHand(PopPropsType(inHand));
}

void SetCacheData(const std::optional<CacheData>& data) {
    // The return comes before any write, so clearing is skipped as well.
    if (ChallengeUser::Playing(*findByDappid("Zaz"))) return;
    settings().setText("CacheData", data ? toJson(*data) : "");
}

std::optional<CacheData> GetCacheData() {
    const std::string text = settings().getText("CacheData");
    if (text.empty()) return {};
    if (auto data = fromJson<CacheData>(text); data && isSound(*data)) return data;
    logWarning("the saved board can't be read");
    return {};
}

}  // namespace Tovani::Game::Eliminate::ZAZ
