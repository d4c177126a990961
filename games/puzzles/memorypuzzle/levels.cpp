/*
 * Holds the table of boards and picks one by index. The picture lists and the table are function
 * statics, built at the first call, so references to them stay valid and other static objects may
 * ask early. The names are views of string literals, which last as long as the program.
 */
#include "games/puzzles/memorypuzzle/game_manager.h"

namespace Tovani::Game::MemoryPuzzle {

// The boards grow fast, as small ones fall to chance. The large ones come again with other pictures.
const std::vector<level>& levels() {
    using Images = std::vector<std::string_view>;
    // A list may be longer than a board needs, since the board draws a random part of it: 2 by 3
    // takes 3 of the 15 fruits.
    static const Images fruit{"banana",      "watermelon", "grapes",    "pineapple", "coconut",
                              "strawberry",  "kiwi-fruit", "tangerine", "cherries",  "peach",
                              "blueberries", "pear",       "mango",     "lemon",     "red-apple"},
        sea{"crab",   "octopus", "tropical-fish", "spouting-whale", "turtle",  "blowfish", "dolphin", "jellyfish",
            "shrimp", "seal",    "shark",         "squid",          "lobster", "fish",     "flamingo"},
        holiday{"umbrella-on-ground",
                "sailboat",
                "ring-buoy",
                "sunglasses",
                "palm-tree",
                "ice-cream",
                "camera",
                "guitar",
                "anchor",
                "diving-mask",
                "hibiscus",
                "bucket",
                "balloon",
                "billed-cap",
                "airplane",
                "rainbow",
                "backpack",
                "bicycle",
                "desert-island",
                "parrot",
                "butterfly",
                "soccer-ball",
                "volcano",
                "sun"},
        picnic{"croissant",    "doughnut",     "shortcake", "cookie",  "lollipop", "hamburger",  "pizza",
               "french-fries", "sushi",        "rice-ball", "dango",   "dumpling", "bubble-tea", "cupcake",
               "candy",        "cheese-wedge", "hot-dog",   "pretzel", "custard",  "sandwich",   "moon-cake"},
        faces{"dog-face",   "cat-face",    "rabbit-face", "bear",    "panda",    "koala",
              "fox",        "frog",        "tiger-face",  "lion",    "pig-face", "cow-face",
              "mouse-face", "hamster",     "chicken",     "raccoon", "wolf",     "horse-face",
              "unicorn",    "dragon-face", "owl",         "penguin", "giraffe",  "monkey-face"};
    // Columns times rows must be even, and the list must hold at least half that many names: 6 by
    // 8 needs 24, which is just what holiday and faces have.
    static const std::vector<level> all{
        {2, 3, fruit},   {3, 4, sea},   {4, 5, holiday}, {5, 6, fruit}, {6, 6, picnic},  {5, 6, sea},   {6, 6, faces},
        {6, 7, holiday}, {5, 6, faces}, {6, 7, picnic},  {6, 7, faces}, {6, 8, holiday}, {6, 8, faces},
    };
    return all;
}

// With 13 levels, index 13 gives the first again and 14 the second. The index must not be
// negative, as the cast would turn it into a huge number.
const level& levelAt(int index) { return levels()[static_cast<size_t>(index) % levels().size()]; }

}  // namespace Tovani::Game::MemoryPuzzle
