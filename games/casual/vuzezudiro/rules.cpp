/*
 * Runs the rules of play in cell coordinates, without drawing or sound. A block has a cell, which
 * it occupies for the rules, and a place `at`, which the finger pulls or which glides to the cell.
 * After StartNewGame(), advance() finishes glides, lets unsupported blocks fall and counts down to
 * the next line, while press(), MoveBlockSelected() and release() work on one held block or pair.
 * What happens is queued for takeEvents(). Blocks sit in a std::list because attachedTo and
 * blockSelected point into it and must survive sorting and growth.
 */
#include "games/casual/vuzezudiro/rules.h"

namespace Tovani::Game::Casual::VuzeZudiro {

namespace {

constexpr float stepTime = 0.1f, riseTime = 0.5f;
constexpr float mergeReach = 0.6f, clearance = 0.94f;
constexpr float probeWidth = 0.8f;   // blocks further aside pass each other, which rounds the corners
constexpr float longestStep = 0.2f;  // however fast the finger is, nothing is jumped over

/// The block and the one joined to it.
template <class B>
std::vector<B*> groupOf(B& block) {
    if (block.attachedTo) return {&block, block.attachedTo};
    return {&block};
}

}  // namespace

// The first two lines are made under a ceiling of 3, so they hold just 1s and 2s; the chosen
// ceiling counts from the next line on. Both start two cells too low and rise together, so one of
// their two `rose` events is dropped.
void GameplayControl::StartNewGame(int startFromLevel) {
    listAllBlocks.clear();
    blockSelected = nullptr;
    score = wins = largest = 0;
    heart = 1;
    levelMax = 3;
    state = GameState::PLAYING;
    drawLine();
    AddNewLine();
    AddNewLine();
    for (Block& block : listAllBlocks) block.at = block.cell.centre() - Vec2{0, 2};
    events.pop_back();
    if (startFromLevel >= 5) levelMax = startFromLevel;
    startInterval();
}

// Keeps raw draws, not numbers: nextLine() scales them by levelMax, so a higher ceiling changes
// even the line on show. A draw of 0.9 gives 2 under ceiling 3 and 4 under ceiling 5.
void GameplayControl::drawLine() {
    for (double& number : coming) number = random.unit();
}

void GameplayControl::startInterval() {
    // 22 s at ceiling 3, down to 6 s at 19, the highest that a merge can give.
    timeLeft = interval = static_cast<float>(_timeMax - levelMax);
    calm = 0;
}

const Block* GameplayControl::blockAt(Cell cell) const {
    const auto found = std::ranges::find(listAllBlocks, cell, &Block::cell);
    return found == listAllBlocks.end() ? nullptr : &*found;
}

int GameplayControl::height() const {
    int rows = 0;
    for (const Block& block : listAllBlocks) rows = std::max(rows, block.cell.y + 1);
    return rows;
}

void GameplayControl::AddNewLine() {
    // Filling the top row does not lose yet; the line that finds all 8 rows in use does.
    if (height() == boardH) {
        state = GameState::LOSE;
        return events.push_back({Event::lost});
    }
    Block* line[boardW];
    for (int x = 0; x < boardW; ++x) {
        line[x] = &listAllBlocks.emplace_back(nextLine(x), Cell{x, -1}, Cell{x, -1}.centre());
        largest = std::max(largest, line[x]->id);
    }
    drawLine();
    line[1]->attachedTo = line[2];
    line[2]->attachedTo = line[1];
    // The new line was put in row -1, so lifting everything by one brings it to row 0 with no cell
    // shared.
    for (Block& block : listAllBlocks) {
        ++block.cell.y;
        block.glide = riseTime;
        block.rising = true;
    }
    events.push_back({Event::rose});
}

void GameplayControl::Continue() {
    --heart;
    state = GameState::PLAYING;
    // A pair lies in one row, and goes as a whole.
    listAllBlocks.remove_if([this](const Block& block) {
        if (block.cell.y != 4 && block.cell.y != 5) return false;
        events.push_back({Event::washedAway, block.at, block.id});
        return true;
    });
    startInterval();
}

void GameplayControl::advance(float seconds) {
    if (state != GameState::PLAYING) return;
    for (Block& block : listAllBlocks) {
        block.sinceMerge += seconds;
        if (block.glide <= 0) continue;
        const bool falls = block.at.y > block.cell.centre().y;
        // Gives an even speed: with 0.1 s left and steps of 0.02 s, the block covers 1/5 of the
        // way, then 1/4 of the rest, which is the same distance.
        block.at = mix(block.at, block.cell.centre(), std::min(1.0f, seconds / block.glide));
        if ((block.glide -= seconds) > 1e-4f) continue;
        block.at = block.cell.centre();
        block.glide = 0;
        block.rising = false;
        if (falls && !fits(block, block.cell + Cell{0, -1})) events.push_back({Event::landed, block.at});
    }
    AllBlocksMoveDown();
    TimeLineCounter(seconds);
}

void GameplayControl::TimeLineCounter(float seconds) {
    if ((timeLeft -= seconds) > 0) return;
    // An overdue line waits until nothing has glided or been held for 0.2 s, so a held block keeps
    // the tide back. After a loss the interval is restarted by Continue().
    const bool busy = std::ranges::any_of(listAllBlocks, [this](const Block& block) { return isMoving(block); });
    calm = busy ? 0 : calm + seconds;
    if (calm < 2 * stepTime) return;
    AddNewLine();
    if (state == GameState::PLAYING) startInterval();
}

bool GameplayControl::fits(const Block& block, Cell cell, bool overEquals) const {
    for (const Block* part : {&block, static_cast<const Block*>(block.attachedTo)}) {
        if (!part) continue;
        const Cell to = cell + part->cell - block.cell;
        if (to.x < 0 || to.x >= boardW || to.y < 0 || to.y >= boardH) return false;
        const Block* other = blockAt(to);
        if (other && other != &block && other != block.attachedTo && !(overEquals && other->id == part->id))
            return false;
    }
    return true;
}

void GameplayControl::AllBlocksMoveDown() {
    // Lowest first: a block leaves its cell before the one above is tested, so a whole column
    // drops in one pass. The partner of a moved block already has a glide and is not moved twice.
    listAllBlocks.sort([](const Block& a, const Block& b) { return a.cell.y < b.cell.y; });
    for (Block& block : listAllBlocks) {
        if (isMoving(block) || !fits(block, block.cell + Cell{0, -1})) continue;
        for (Block* part : groupOf(block)) {
            --part->cell.y;
            part->glide = stepTime;
        }
    }
}

// A pair takes its two cells together, so that it never comes apart.
void GameplayControl::takeNearestCell(Block& block) {
    Cell nearest = block.cell;
    for (int x = 0; x < boardW; ++x)
        for (int y = 0; y < boardH; ++y)
            if (const Cell cell{x, y};
                distance(cell.centre(), block.at) < distance(nearest.centre(), block.at) && fits(block, cell))
                nearest = cell;
    const Cell shift = nearest - block.cell;
    for (Block* part : groupOf(block)) part->cell = part->cell + shift;
}

bool GameplayControl::press(Vec2 at) {
    if (state != GameState::PLAYING || blockSelected) return false;
    const auto found = std::ranges::find_if(
        listAllBlocks, [at](const Block& b) { return engine::Rect::centred(b.at, {1, 1}).contains(at); });
    if (found == listAllBlocks.end()) return false;
    // A rising pile would be no obstacle: it arrives now.
    for (Block& block : listAllBlocks)
        if (std::exchange(block.rising, false)) block.at = block.cell.centre(), block.glide = 0;
    blockSelected = &*found;
    for (Block* part : groupOf(*found)) part->glide = 0;
    return true;
}

void GameplayControl::MoveBlockSelected(Vec2 mousePos) {
    // Forty steps of at most 0.2 reach 8 cells along an axis, more than the 7 between the outer
    // rows. A merge is tried after each step; it lets go of the block, so the loop must end there.
    for (int step = 0; blockSelected && step < 40; ++step) {
        const Vec2 from = blockSelected->at;
        slide(&Vec2::x, &Vec2::y, mousePos.x);
        slide(&Vec2::y, &Vec2::x, mousePos.y);
        takeNearestCell(*blockSelected);
        for (Block* part : groupOf(*blockSelected))
            if (merge(*part)) return;
        if (distance(from, blockSelected->at) < 1e-3f) return;
    }
}

// One short step of the held group. Only a still block with another number stops it.
void GameplayControl::slide(float Vec2::* along, float Vec2::* across, float to) {
    const auto group = groupOf(*blockSelected);
    float least = -longestStep, most = longestStep;
    for (const Block* part : group) {
        least = std::max(least, -(part->at.*along));
        most = std::min(most, Vec2{boardW - 1, boardH - 1}.*along - part->at.*along);
        for (const Block& other : listAllBlocks) {
            const Vec2 way = other.at - part->at;
            const float ahead = way.*along, aside = std::fabs(way.*across);
            if (other.id == part->id || isMoving(other) || aside > probeWidth || aside > std::fabs(ahead) + longestStep)
                continue;
            // For a block at 2 and a held one at 1 this leaves 1 - 0.94 = 0.06, so the held one
            // stops at 1.06.
            if (ahead > 0) most = std::min(most, ahead - clearance);
            else least = std::max(least, ahead + clearance);
        }
    }
    const float by = std::max(std::min(to - blockSelected->at.*along, most), least);
    for (Block* part : group) part->at.*along += by;
}

void GameplayControl::release() {
    if (!blockSelected) return;
    for (Block* part : groupOf(*std::exchange(blockSelected, nullptr))) part->glide = stepTime;
}

void GameplayControl::UnAttach(Block& block) {
    if (Block* other = std::exchange(block.attachedTo, nullptr)) other->attachedTo = nullptr;
}

bool GameplayControl::merge(Block& moving) {
    const auto still = std::ranges::find_if(listAllBlocks, [&](const Block& other) {
        return other.id == moving.id && !isMoving(other) && distance(other.at, moving.at) <= mergeReach;
    });
    if (still == listAllBlocks.end()) return false;
    Block* const partner = moving.attachedTo;
    // Let go while the pair is still joined, so that both halves get a glide; only then are the
    // ties cut.
    release();
    UnAttach(*still);
    UnAttach(moving);
    // Two 19s make no 20: they count as a win, stay 19 and score 19.
    wins += still->id == highestID;
    still->id = std::min(still->id + 1, highestID);
    still->sinceMerge = 0;
    levelMax = std::max(levelMax, still->id);
    largest = std::max(largest, still->id);
    score += still->id;
    events.push_back({Event::merged, still->at, still->id});
    listAllBlocks.remove_if([gone = &moving](const Block& block) { return &block == gone; });
    // On its own now, the partner may settle in a cell where the pair would not have fitted.
    if (partner) takeNearestCell(*partner);
    return true;
}

// Searches breadth first, so the way found has the fewest steps. It ends at a cell that fits only
// if equals are let through, where the block or its partner meets its like. fits() also checks the
// bounds and so must come before the look into `seen`.
std::vector<Cell> GameplayControl::wayToMerge(const Block& block) const {
    std::vector<std::vector<Cell>> ways{{block.cell}};
    bool seen[boardW][boardH]{};
    for (size_t i = 0; i < ways.size(); ++i) {
        for (Cell step : {Cell{1, 0}, {-1, 0}, {0, -1}, {0, 1}}) {
            const Cell next = ways[i].back() + step;
            if (!fits(block, next, true) || std::exchange(seen[next.x][next.y], true)) continue;
            auto longer = ways[i];
            longer.push_back(next);
            if (!fits(block, next)) return longer;
            ways.push_back(std::move(longer));
        }
    }
    return {};
}

}  // namespace Tovani::Game::Casual::VuzeZudiro
