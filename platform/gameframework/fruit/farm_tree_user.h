#pragma once

#include <map>

#include "platform/account/model_base.h"

namespace Tovani {

/// One game on the tree.
struct FarmTreeFruit {
    int type = 0;         ///< above 1: its task counts levels
    engine::Text dappid;  ///< in lower case
    bool locked = false;  ///< its task is still open, also that of the current fruit
    int best = 0;         ///< what the task was passed with
    int target = 0;       ///< negative: at most that much
    engine::Decimal water;
    RECORD(type, dappid, locked, best, target, water)

    bool isPassedBy(int value) const { return target >= 0 ? value >= target : value <= -target; }
};

/// The player's farm tree: its fruits are the games, opened one after another from the root. A game that was
/// launched from the tree as its current fruit opens the next one by reaching its target.
struct FarmTreeUser : ModelBase {
    int action = 0;
    int index = 0;  ///< open fruits; the last of them is the current one
    engine::Text play_dappid;
    int play = 0;
    engine::Text data;
    std::map<std::string, FarmTreeFruit> lists;  ///< by id in lower case
    std::optional<FarmTreeFruit> fruit;          ///< of an unlock request
    int type = 0;
    bool latest = false;  ///< the game last launched from the tree was the current fruit
    int glove = 0;        ///< gloves bought, after an unlock by glove
    engine::Decimal gloves, gem, gem_lv;
    engine::DateTime update_time;
    bool init = false;
    RECORD_OF(ModelBase, action, index, play_dappid, play, data, lists, fruit, type, latest, glove, gloves, gem, gem_lv,
              update_time, init)

    FarmTreeUser();

    enum Action { refresh = 1, byResult = 2, byGlove = 3 };
    using Callback = Tovani::Callback<FarmTreeUser>;

    /// The current fruit's game, known once the tree has been shown in this run of the app.
    static inline std::string CurrentDappid;
    static inline void (*onChanged)() = nullptr;  ///< an answer has replaced the tree

    static const FarmTreeUser* Data();  ///< null before the first registration
    static bool IsKnown();              ///< a server has told of it, or never will: it begins with the first fruit

    /// Asks the server for the tree.
    static void Register(Callback callback);

    static int CurrentPlace();  ///< of the current fruit, counted from 0

    /// The player launches a game from the tree, which may still be on its way.
    static void Challenge(const Game::GameSpec& game);

    /// Whether a run of this game counts for the tree: it was launched there as the current fruit.
    static bool CountsFor(std::string_view dappid);
    static bool awaits(std::string_view dappid);  ///< and its fruit's task is still open

    static const FarmTreeFruit* GetFruitData(std::string_view dappid);
    /// With the targets that are the same for everybody.
    static std::optional<FarmTreeFruit> GetFruitUser(std::string_view dappid);

    /// A game calls this when it starts: shows the open task of the current fruit, once a run of the app.
    /// `then` is called when the player has accepted it, or at once when there is nothing to show.
    static void GetAssignment(std::string_view dappid, std::function<void()> then = {});
    static void RemoveAssignment(std::string_view dappid);  ///< lets it be shown again

    /// A game calls this at its game over with the value that the tree judges. The callback gets nothing when
    /// the task isn't passed; an answer with `error` 0 means that the next fruit is open.
    /// Without a network the server is told as soon as there is one, and the callback is called again.
    static void UnlockUpdate(std::string_view dappid, int score, Callback callback = {}, Action action = byResult);
    static bool IsUnheard(std::string_view dappid);  ///< its task is passed, and the server still to be told
    static void TellUnheard();                       ///< what an earlier run of the app couldn't

    static bool IsComplete();  ///< the last fruit is passed, too
};

}  // namespace Tovani
