/*
 * Registers the sliding table solver as ZezezuRedeva's player, for giving up too.
 */
#include "app/play/game_player.h"
#include "app/play/sliding_player.h"

static const app::GamePlayer giraffePlayer{
    "ZezezuRedeva", {.play = app::solveSlidingTable, .giveUp = app::solveSlidingTable, .thinks = 0.7}};
