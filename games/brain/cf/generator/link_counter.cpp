/*
 * Counts linkings by sweeping the board cell by cell, row after row, without listing them one by
 * one. A Borders table holds each distinct border with the number of ways that lead to it; a cell
 * turns the entries of now into those possible after it in next, and then the two swap. Equal
 * borders are added together, for what can follow depends on the border alone.
 */
#include "games/brain/cf/generator/link_counter.h"

#include <cstdint>

namespace levels {
namespace {

// The border between the cells already decided and the others: what crosses it at each column, and to the right.
// Five bits each: 0 nothing, 1 to 12 a path from that colour's dot, 13 up a piece whose two ends both cross the border.
constexpr int bits = 5, firstPiece = 13;
using Border = uint64_t;

// A border has size + 1 columns, the last for what goes right from the cell just decided. At five
// bits each, 12 columns fill 60 of the 64 bits, so size may be 11 at most.
int at(Border border, int column) { return (border >> (bits * column)) & 31; }
Border with(Border border, int column, int value) {
    return (border & ~(uint64_t(31) << (bits * column))) | (uint64_t(value) << (bits * column));
}

// Numbers pieces from the left, so that borders alike but for their names meet in one entry: 15,
// 0, 15, 13, 13 becomes 13, 0, 13, 14, 14.
Border renamed(Border border, int columns) {
    int names[32] = {}, next = firstPiece;
    for (int c = 0; c < columns; ++c)
        if (int name = at(border, c); name >= firstPiece) {
            if (!names[name]) names[name] = next++;
            border = with(border, c, names[name]);
        }
    return border;
}

Border replaced(Border border, int columns, int from, int to) {
    // One match is enough: the caller has already taken the piece's other end off the border.
    for (int c = 0; c < columns; ++c)
        if (at(border, c) == from) return with(border, c, to);
    return border;
}

class Borders {
public:
    Borders() : keys(1024), ways(1024) {}
    void add(Border border, double count) {
        if (used * 2 > keys.size()) grow();
        // Zero marks a free slot, but the empty border is 0 too, hence the 1 added to each key.
        put(border + 1, count);
    }
    void clear() {
        for (std::size_t slot : filled) keys[slot] = 0;
        filled.clear();
        used = 0;
    }
    template <class F>
    void each(F&& f) const {
        for (std::size_t slot : filled) f(keys[slot] - 1, ways[slot]);
    }

private:
    void put(uint64_t key, double count) {
        const std::size_t mask = keys.size() - 1;
        std::size_t slot = ((key * 0x9E3779B97F4A7C15u) >> 20) & mask;
        while (keys[slot] && keys[slot] != key) slot = (slot + 1) & mask;
        // A slot freed by clear() still has its old sum, so a new key sets it to 0.
        if (!keys[slot]) keys[slot] = key, ways[slot] = 0, filled.push_back(slot), ++used;
        ways[slot] += count;
    }
    void grow() {
        std::vector<std::pair<uint64_t, double>> all;
        for (std::size_t slot : filled) all.emplace_back(keys[slot], ways[slot]);
        keys.assign(keys.size() * 4, 0);
        ways.assign(keys.size(), 0);
        filled.clear();
        used = 0;
        for (auto& [key, count] : all) put(key, count);
    }
    std::vector<uint64_t> keys;
    std::vector<double> ways;
    std::vector<std::size_t> filled;
    std::size_t used = 0;
};

}  // namespace

double countLinkings(int size, const std::vector<int>& dots) {
    thread_local Borders now, next;
    const int columns = size + 1, right = size;
    now.clear();
    now.add(0, 1);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            next.clear();
            const int dot = dots[x + y * size];
            const bool canRight = x + 1 < size, canUp = y + 1 < size;
            now.each([&](Border border, double ways) {
                const int below = at(border, x), left = at(border, right);
                const Border rest = with(with(border, x, 0), right, 0);
                // Sends a path on, up or right. In the last corner neither is possible, so nothing
                // is added and the case dies out.
                auto lead = [&](int name) {
                    if (canUp) next.add(renamed(with(rest, x, name), columns), ways);
                    if (canRight) next.add(renamed(with(rest, right, name), columns), ways);
                };
                if (dot) {
                    // A dot takes one path end at most. An arriving piece gets the dot's colour,
                    // and a path of another colour is dropped.
                    if (below && left) return;
                    const int come = below + left;
                    if (!come) lead(dot);
                    else if (come == dot) next.add(rest, ways);
                    else if (come >= firstPiece) next.add(renamed(replaced(rest, columns, come, dot), columns), ways);
                    return;
                }
                if (!below && !left) {
                    next.add(rest, ways);
                    // A new piece turns the corner here; 30 is a spare name that renamed()
                    // replaces at once.
                    if (canUp && canRight) next.add(renamed(with(with(rest, x, 30), right, 30), columns), ways);
                } else if (!below || !left) {
                    lead(below + left);
                } else if (below >= firstPiece && left >= firstPiece) {
                    // Two ends of the same piece would close a ring, so that case is dropped.
                    if (below != left) next.add(renamed(replaced(rest, columns, below, left), columns), ways);
                } else if (below >= firstPiece || left >= firstPiece) {
                    // color is the other of the two: 14 and 3 give 17 - 14 = 3.
                    const int piece = below >= firstPiece ? below : left, color = below + left - piece;
                    next.add(renamed(replaced(rest, columns, piece, color), columns), ways);
                } else if (below == left) {
                    next.add(rest, ways);
                }
            });
            std::swap(now, next);
        }
    double total = 0;
    // No path can leave the board, so only the empty border is left by now, with the pairs joined.
    now.each([&](Border, double ways) { total += ways; });
    return total;
}

}  // namespace levels
