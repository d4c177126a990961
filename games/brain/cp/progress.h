#pragma once
#include "games/brain/cp/rules.h"
#include "platform/gameframework/record/game_user.h"

namespace Tovani::Game::Brain::CP {

inline constexpr Name HOME = "C_P_Home", SELECTLEVEL = "C_P_SelectLevel", MAIN = "C_P_Main";

int GetPack(const GameUser& user);
/// The highest open level of a pack: the record holds one more than was passed.
int GetBestLevel(const GameUser& user, int pack);
int levelsPassed(const GameUser& user);  ///< in all packs
std::string packName(int pack);
std::optional<Board> loadBoard(int pack, int level);

struct PackState {
    bool open, completed;
};
/// Stores a pack's keys when it is first seen. The record counts too, since only that comes along to a new phone.
PackState packState(const GameUser& user, int pack);
void FinishLevel(int pack, int level);

}  // namespace Tovani::Game::Brain::CP
