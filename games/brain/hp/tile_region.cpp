/*
 * Holds the state of play on top of a GameLevel: where pieces lie and which hints have been given.
 * A piece's boardPositions are the sole record of covered slots, and isFree derives the rest from
 * them, so CheckMatch and CheckGameComplete need no bookkeeping. SavePrefs writes what the
 * constructor reads back.
 */
#include "games/brain/hp/tile_region.h"

namespace Tovani::Game::Brain::HP {

using namespace engine;

TileRegion::TileRegion(GameLevel level, const Json& levelPrefs) : GameLevel(std::move(level)) {
    for (const Json& saved : levelPrefs["piecesPrefs"].items()) {
        const int id = saved["id"].toInt(-1);
        // Unknown ids and repeated entries are skipped.
        if (id < 0 || id >= std::ssize(pieces) || pieces[id].onBoard()) continue;
        // An unreadable cell becomes -1,-1, which is no slot, so the check below fails and the
        // saved placement is dropped as a whole.
        const Index anchor = cellOf(saved["boardPosition"].text()).value_or(Index{-1, -1});
        place(id, GetMatchPositions(pieces[id].defaultPositions, anchor));
        if (std::ranges::all_of(pieces[id].boardPositions, [&](Index cell) { return std::ranges::count(slots, cell); }))
            continue;
        for (Piece& piece : pieces) piece.boardPositions.clear();
        return;
    }
}

bool TileRegion::isFree(Index cell) const {
    return std::ranges::count(slots, cell) &&
           std::ranges::none_of(pieces, [cell](const Piece& p) { return std::ranges::count(p.boardPositions, cell); });
}

// Takes the nearest free slot within 40 units for the first cell and tries no other if the rest
// doesn't fit. The piece must be off the board, or its own cells count as taken.
Cells TileRegion::CheckMatch(int id, Vec2 anchorAt) const {
    float nearest = 40;
    Cells matches;
    for (Index slot : slots)
        if (const float away = distance(GetLocalPosition(slot), anchorAt); away < nearest && isFree(slot))
            nearest = away, matches = GetMatchPositions(pieces[id].defaultPositions, slot);
    return std::ranges::all_of(matches, [this](Index cell) { return isFree(cell); }) ? matches : Cells{};
}

bool TileRegion::CheckGameComplete() const {
    // Any full covering wins, not just the stored solution.
    return std::ranges::none_of(slots, [this](Index cell) { return isFree(cell); });
}

Json TileRegion::SavePrefs() const {
    Json list = Json::List{};
    for (int id = 0; id < std::ssize(pieces); ++id)
        if (pieces[id].onBoard())
            list.add(Json::Object{{"id", id}, {"boardPosition", textOf(pieces[id].boardPositions.front())}});
    return Json().set("piecesPrefs", list);
}

Cells TileRegion::GetTileOnBoard() const {
    Cells tiles;
    for (const Piece& piece : pieces) std::ranges::copy(piece.boardPositions, std::back_inserter(tiles));
    std::ranges::stable_sort(tiles, std::greater{}, [](Index cell) { return cell.x + cell.y; });
    return tiles;
}

std::vector<const Piece*> TileRegion::FindSamePieces(int id) const {
    const Piece& own = pieces[id];
    // The piece itself comes first, so a hint prefers its own place to a twin's. Spare pieces can
    // be in the list, and callers sort them out.
    std::vector<const Piece*> same{&own};
    for (const Piece& other : pieces)
        if (&other != &own && GetMatchPositions(other.defaultPositions, own.center()) == own.defaultPositions)
            same.push_back(&other);
    return same;
}

bool TileRegion::ShowHint() {
    // Pieces lying wrong come first, as they may block the others; then those still on the beach.
    for (const bool onBoard : {true, false})
        for (int id = 0; id < std::ssize(pieces); ++id) {
            const Piece& piece = pieces[id];
            if (piece.isExtra || piece.onBoard() != onBoard || std::ranges::count(hintPieces, id, &Hint::id)) continue;
            const auto liesOn = [&](const Piece* p) {
                return !p->isExtra && p->defaultPositions == piece.boardPositions;
            };
            // A piece on a twin's place lies right and needs no hint.
            if (std::ranges::none_of(FindSamePieces(id), liesOn) && ShowHint(id)) return true;
        }
    return false;
}

bool TileRegion::ShowHint(int id) {
    const std::vector<const Piece*> same = FindSamePieces(id);
    for (const Piece* twin : same) {
        const auto liesThere = [twin](const Piece* p) { return p->boardPositions == twin->defaultPositions; };
        // A place is passed over when a piece of the same shape already lies there, whichever of
        // them it is.
        if (twin->isExtra || std::ranges::any_of(same, liesThere)) continue;
        hintPieces.push_back({id, twin->defaultPositions});
        return true;
    }
    return false;
}

}  // namespace Tovani::Game::Brain::HP
