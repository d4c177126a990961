// Prints a line for each game of the catalogue, in the order of the tree: code, dappid, entry scene, title.
#include <iostream>

#include "platform/catalogue/catalogue.h"

int main() {
    for (const auto& game : Tovani::Game::catalogue())
        std::cout << game.code << ' ' << game.dappid << ' ' << game.entryScene() << ' ' << game.title << '\n';
}
