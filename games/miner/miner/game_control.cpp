/*
 * Runs the rules of the mine one frame at a time. `advance` is the pulse: it settles delayed
 * steps, moves blocks and digger, and then looks at what touches what. `attack` and `walk` only
 * begin something that later frames carry on. What happens is announced through the events of
 * `maps`, and what has to wait is put into `delayed` with a count of frames. `StartNewGame` or
 * `StartContinueGame` sets up map and digger for this.
 */
#include "games/miner/miner/game_control.h"

namespace Tovani::Game::Miner {

using engine::Vec2;

// The first level pays one energy for 2000 points, later ones for 1000. On level 2, 3000 points
// give 3 energy, counted down in steps of 1000 over 3 frames; 600 points go in steps of 20 over 30
// frames. Each initialiser uses the ones before it, so the members must be declared in this order
// too.
ScoreEffect::ScoreEffect(int points, int level)
    : score(float(points)),
      energy(score / (level == 1 ? 2000 : 1000)),
      step(points > 1000 ? 1000 : score / 30),
      countFrames(points > 0 ? int(std::ceil((score - energy) / step)) : 0) {}

void GameControl::StartNewGame(const Backpack& carried) {
    maps.SetupNewMap();
    // The digger starts 2.6 units above its cell and falls in.
    player.position = maps.getPos(player.getPlayerPosition()) + Vec2{0, 2.6f};
    fillBar(carried);
}

void GameControl::StartContinueGame(const SavedGame& saved, const Backpack& carried) {
    const Index cell{std::clamp(saved.cell.x, 0, Maps::W - 1), std::clamp(saved.cell.y, 0, Maps::goalRow)};
    maps.LEVEL = std::clamp(saved.level, 1, 9999);
    maps.score = saved.score;
    maps.setupContinueMap(saved.level_data);
    player.health = std::min(saved.health, Player::fullHealth);
    player.AttackCount = std::max(0, saved.blows);
    // A game saved on the goal row has had its level completed already; the flag keeps
    // `GameLevelComplete` from doing it again.
    player.confettiFired = cell.y == Maps::goalRow;
    player.position = maps.getPos(cell);
    player.setNewPosition(maps, cell);
    // Rock that was on its way to the digger's cell was saved there, and would strike before anything could be done.
    if (isBlock(maps.typeAt(cell)))
        for (Index overhead : maps.getHitList(cell)) maps.remove(overhead, Event::Cleared);
    fillBar(carried);
}

std::optional<SavedGame> GameControl::save() const {
    int health = awaits(Step::respawn) ? Player::fullHealth : player.health;
    // No save is made near the top of a level, while new rows are due or without health, as there
    // would be no sound state to return to.
    if (player.posY < 2 || awaits(Step::newRows) || health < 1) return {};
    // Energy still on its way is added here; the sum may pass 100, say 95 and 8, and is capped
    // when the game is continued.
    for (const Delayed& due : delayed)
        if (due.step == Step::levelEnergy) health += due.number;  // its score is gone already
    return SavedGame{maps.getMapData(), player.getPlayerPosition(), maps.LEVEL, health, maps.score, player.AttackCount};
}

// Blocks and digger both move before `sense`, so touches are judged by where they stand in this
// frame. The goal row is checked last, after a hit may have killed the digger.
void GameControl::advance() {
    runDelayed();
    tick();
    smashColours();
    maps.waitAndMoving();
    swing();
    maps.crumbleNext();
    player.advance(maps);
    sense();
    if (player.posY == Maps::goalRow && !player.died) GameLevelComplete();
}

void GameControl::runDelayed() {
    // All counts go down first, and finished entries are erased after the loop, so the list keeps
    // its shape while it is walked.
    for (Delayed& each : delayed) --each.frames;
    for (const Delayed& due : delayed) {
        if (due.frames > 0) continue;
        switch (due.step) {
            case Step::newRows:
                maps.clean();
                maps.SetupNewMap();
                // With the flag cleared, the next goal row counts as a new completion.
                player.confettiFired = false;
                player.AttackCount = 0;
                break;
            case Step::respawn:
                player.died = false;
                // Fills up to full health even from below zero: at -5 it adds 105.
                takeEnergy(Player::fullHealth - player.health);
                maps.tell({Event::Respawned, player.position});
                [[fallthrough]];
            case Step::music: maps.tell({Event::Music}); break;
            case Step::shock:
                for (Index cell : maps.getShockCrystalList(due.cell)) maps.DestroyBlockImmediate(cell);
                break;
            case Step::flash:
                // The column was fixed when the step was booked, but the row is where the digger
                // is now.
                for (Index cell : maps.getLightCrystalList({due.cell.x, player.posY})) maps.DestroyBlock(cell);
                break;
            case Step::scoreCount: maps.sound(AudioType::ScoreCount); break;
            case Step::levelEnergy:
                if (!player.died) takeEnergy(due.number);
                break;
        }
    }
    std::erase_if(delayed, [](const Delayed& each) { return each.frames <= 0; });
}

void GameControl::tick() {
    // The countdown stands still while the digger is dead, so neither falls nor saves are started
    // then.
    if (player.died || --refreshTimeLeft > 0) return;
    refreshTimeLeft = frames(0.5f);
    if (!awaits(Step::newRows)) maps.Falling();
    // Six passes return here and the seventh asks for a save, which makes one every 3.5 seconds.
    if (saveCount++ < 6) return;
    saveCount = 0;
    maps.tell({Event::SaveDue});
}

// --- the digger's doings ---

void GameControl::attack(SwordToward toward) {
    if (!player.isPlayable()) return;
    // One further blow is remembered during a swing, and a later wish replaces it.
    if (player.swing) player.nextSwing = toward;
    else player.swing = Player::Swing{toward};
}

void GameControl::swing() {
    auto& swing = player.swing;
    // A digger that is smashed or dead loses both the swing and the one waiting.
    if (!player.isPlayable()) swing.reset(), player.nextSwing.reset();
    if (!swing) return;
    if (swing->frame++ == 0) {
        maps.tell({Event::Swung, player.position, int(swing->toward)});
        if (const float side = Player::reach(swing->toward).x; side != 0) player.facesLeft = side < 0;
    }
    // The target is looked up at the moment of the blow, so it is whatever lies there then and not
    // what was there when the swing began.
    if (swing->frame == Player::hitFrame)
        if (const Block* struck = maps.ray(player.position, Player::reach(swing->toward)))
            OnAttack({struck->X, struck->Y});
    if (swing->frame < Player::swingFrames) return;
    // The old swing must be cleared first, or `attack` would only put the next one back in the
    // queue.
    swing.reset();
    if (auto next = std::exchange(player.nextSwing, {})) attack(*next);
}

void GameControl::walk(PlayerDirection direction) {
    if (direction == PlayerDirection::idle || !player.canStep(maps)) return;
    player.facesLeft = direction == PlayerDirection::left;
    const int column = player.posX + int(direction);
    if (column < 0 || column >= Maps::W) return;
    // Its nose touches a pick-up that lies in the way.
    const Block* ahead = maps.at({column, player.posY});
    // The pick-up is handled before the step, and `moveing` then looks at the cell afresh to
    // choose the kind of step.
    if (ahead && !isBlock(ahead->blockType) && !ahead->isThrough()) onColliderDiamond(*ahead);
    player.moveing(maps, column);
}

void GameControl::sense() {
    const engine::Rect head = player.head(), body = player.body();
    for (const Block& block : maps.blocks) {
        if (block.queued || !block.touches(body)) continue;
        if (isBlock(block.blockType)) {
            // Rock harms only at the head, so standing on it or beside it does nothing, whereas a
            // pick-up counts anywhere on the body.
            if (block.touches(head)) onHitPlayer(block);
        } else if (!player.died) {
            onColliderDiamond(block);
        }
    }
}

void GameControl::OnAttack(Index cell) {
    if (cell.y < maps.H_START() || cell.y > maps.H_END()) return;
    // Any blow at a row in range costs one energy, even on ground that does not give way. This can
    // kill the digger, hence the check before `NextLevel`.
    useingEnergy(1);
    const Block* block = maps.at(cell);
    if (!block) return;
    if (block->blockType == BlockType::blockGround) {
        if (player.confettiFired && !player.died) NextLevel();
        return;
    }
    if (block->blockType == BlockType::blockBronze) {
        // Read before `hitBlock`, which deals the blow; bronze that holds does not count towards
        // `AttackCount`.
        const bool holds = block->Health > 1;
        maps.sound(holds ? AudioType::BlockStone : AudioType::Destroyed);
        maps.hitBlock(cell);
        if (holds) return;
    } else if (isBlock(block->blockType)) {
        const Maps::Cells group = maps.GetAdjacentBlocks(cell);
        maps.DestroyBlock(group);
        maps.tell({Event::Attacked, block->position, int(group.size())});
    } else {
        maps.DestroyBlock(cell);
        maps.sound(AudioType::DiamondDisappear);
    }
    ++player.AttackCount;
}

void GameControl::onHitPlayer(const Block& block) {
    // A dead digger is not charged again, but the rock still breaks on it.
    if (!player.died) {
        player.smashedFor = framesASecond;
        maps.tell({Event::Smashed, player.position, 0, block.blockType});
        useingEnergy(smashCost);
    }
    for (Index cell : maps.getHitList(player.getPlayerPosition())) maps.queue(cell);
    maps.DestroyBlock(Index{block.X, block.Y});
}

// --- energy ---

void GameControl::useingEnergy(int points) {
    player.health -= points;
    if (player.health > 0) return;
    player.died = true;
    // The bag is set aside in `lost`, from which `gameRespawn` gives it back; the props in use are
    // not kept.
    lost = std::exchange(backpack, {});
    ListPropsItems.clear();
    maps.tell({Event::Died, player.position, maps.LEVEL});
}

void GameControl::takeEnergy(int points) {
    player.health = std::min(player.health + points, Player::fullHealth);
    maps.sound(AudioType::Rewards);
}

void GameControl::gameRespawn() {
    for (const auto& [kind, number] : lost.BackpackList) {
        backpack.BackpackList[kind] += number;
        show(kind, number);
    }
    // The digger stays dead for two more seconds, and `save` counts its health as full during that
    // time.
    delayed.push_back({frames(2), Step::respawn});
}

// --- levels ---

void GameControl::GameLevelComplete() {
    // This is called on every frame spent in the goal row, and only the first call goes on.
    if (std::exchange(player.confettiFired, true)) return;
    const ScoreEffect effect(maps.score, maps.LEVEL);
    // The score is emptied here, after `effect` has read it, and comes back as energy once the
    // counting is done: 3000 points on level 2 arrive after 120 + 3 frames.
    maps.tell({Event::LevelComplete, player.position, std::exchange(maps.score, 0)});
    delayed.push_back({frames(1), Step::scoreCount});
    delayed.push_back({frames(2) + effect.countFrames, Step::levelEnergy, {}, int(effect.energy)});
}

// The floor breaks away row by row, outwards from the digger, who falls to the next level's top.
void GameControl::NextLevel() {
    for (int y = Maps::goalRow; y < Maps::H; ++y) {
        for (int x = player.posX; x >= 0; --x) maps.queue({x, y});
        for (int x = player.posX + 1; x < Maps::W; ++x) maps.queue({x, y});
    }
    ++maps.LEVEL;
    // Counts the row from the top of the level to come. It is negative until the digger has fallen
    // that far, which holds back both steps and saves.
    player.posY -= Maps::H;
    maps.tell({Event::NextLevel, player.position, maps.LEVEL});
    // The level number has already gone up when the rows are built, 36 frames from now.
    delayed.push_back({frames(0.6f), Step::newRows});
    delayed.push_back({frames(1.6f), Step::music});
}

}  // namespace Tovani::Game::Miner
