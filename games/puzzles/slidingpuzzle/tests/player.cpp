/*
 * Has the automatic player finish "SlidingPuzzle" with the shared table solver.
 */
#include "app/play/game_player.h"
#include "app/play/sliding_player.h"

static const app::GamePlayer duckPlayer{"SlidingPuzzle", {.play = app::solveSlidingTable, .thinks = 0.7}};
