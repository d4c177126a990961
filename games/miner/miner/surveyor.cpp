/*
 * Draws the digger's cell, depth and score below the digger, and turns key presses into changes of
 * the running game. Some keys act on the cell under the finger, which onKey() works out before it
 * looks at the key; the others act on the mine, the digger's health, the praise or the data
 * folder.
 */
#include "games/miner/miner/surveyor.h"

#include "engine/core/concat.h"
#include "engine/data/files.h"
#include "games/miner/miner/audio.h"
#include "platform/kit/fingers.h"

namespace Tovani::Game::Miner {

using namespace engine;

namespace {

BlockType GetRandomBlock() {
    constexpr int rocks[]{0, 1, 6, 3, 4};
    return BlockType(dice().pick(rocks));
}

BlockType getDiamondBlock() {
    // 104 stands twice and so has two of the ten places.
    constexpr int finds[]{100, 106, 107, 101, 102, 103, 104, 200, 203, 104};
    return BlockType(dice().pick(finds));
}

// Shows whether the data folder can be written, added to and asked.
void writeTestFiles() {
    files::write("testFile.txt", "写入文件");
    // Writes back what was read with more text behind it; a failed read counts as empty, so only
    // the addition would be left.
    files::write("testFile.txt", files::read("testFile.txt").value_or("") + "追加字符");
    if (!files::read("newFile.txt")) files::write("newFile.txt", "逐个字符逐个字符吸入");
}

}  // namespace

void Surveyor::replace(Index cell, BlockType type) {
    // Columns run from 0 to W - 1, but the rows H_START() and H_END() are themselves refused.
    if (cell.x < 0 || cell.x >= Maps::W || cell.y <= game.maps.H_START() || cell.y >= game.maps.H_END()) return;
    // The old block is removed first, with its own event, so that the new one is put into an empty
    // cell.
    game.maps.remove(cell, Event::Cleared);
    game.maps.put(cell, type);
}

void Surveyor::onKey(int key, bool down) {
    if (!down || !shell.playing()) return;
    const Index cell = game.maps.getTap(fingerInWorld());
    switch (key) {
        case 'r': return replace(cell, GetRandomBlock());
        case 'd': return replace(cell, getDiamondBlock());
        case 's': return game.maps.DestroyBlock(game.maps.getSameTypeBolcks(game.maps.typeAt(cell)));
        case 'c': return game.maps.ClearAll();
        case 'h':
            // Costs as much as a smash but stops at 1, so this key alone can't end the game.
            game.player.health = std::max(1, game.player.health - GameControl::smashCost);
            return AudioManager::playAudio(AudioType::Smashed);
        case 'g': return praise.onAttack(4);
        case 'w': return writeTestFiles();
    }
}

void Surveyor::draw(Painter& p) {
    const Player& player = game.player;
    p.text(concat(player.posX, ",", player.posY, "\n", player.posY, "/100 ", game.maps.score),
           shell.seenAt(player.position).xy() + Vec2{0, 210}, look::shout(shell.palette, 44, false));
}

}  // namespace Tovani::Game::Miner
