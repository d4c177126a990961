// A yard is changed bar by bar for as long as its hardest position gets no easier, until that takes the moves wanted.
#include <array>
#include <cstdio>
#include <set>
#include <stdexcept>
#include <unordered_map>

#include "engine/core/concat.h"
#include "engine/core/random.h"
#include "games/brain/ub/generator/naive.h"
#include "tools/levels/generator.h"

namespace Tovani::Game::Brain::UB {

namespace {

using engine::concat, engine::Json, engine::Random;
using Places = uint64_t;  // three bits a bar: how far along its lane it lies

struct Lane {
    bool horizontal;
    int line, length;
    auto operator<=>(const Lane&) const = default;
};

/// The first bar is the red one.
struct Yard {
    int side;
    std::vector<Lane> lanes;
    Places places = 0;

    static int at(Places all, int bar) { return static_cast<int>(all >> 3 * bar & 7); }
    int count() const { return static_cast<int>(lanes.size()); }
    static uint64_t cell(Lane lane, int along) {
        return 1ull << (lane.horizontal ? lane.line * 8 + along : along * 8 + lane.line);
    }
    static uint64_t cells(Lane lane, int from) {
        return cell(lane, from) | cell(lane, from + 1) | cell(lane, from + lane.length - 1);
    }
    uint64_t taken(Places all) const {
        uint64_t mask = 0;
        for (int bar = 0; bar < count(); ++bar) mask |= cells(lanes[bar], at(all, bar));
        return mask;
    }
    bool isClear(Places all) const { return ((taken(all) >> 8 * lanes[0].line & 255) >> (at(all, 0) + 2)) == 0; }

    template <class Visit>
    void eachMove(Places from, Visit visit) const {
        const uint64_t mask = taken(from);
        for (int bar = 0; bar < count(); ++bar) {
            const Lane lane = lanes[bar];
            const Places step = 1ull << 3 * bar;
            Places next = from;
            for (int to = at(from, bar) - 1; to >= 0 && !(mask & cell(lane, to)); --to) visit(next -= step, bar);
            next = from;
            for (int to = at(from, bar) + lane.length; to < side && !(mask & cell(lane, to)); ++to)
                visit(next += step, bar);
        }
    }

    void add(Random& random) {
        for (int tries = 0; tries < 30 && count() < 21; ++tries) {
            const Lane lane{random.chance(0.5f), random.range(0, side), random.chance(0.28f) ? 3 : 2};
            const int from = random.range(0, side - lane.length + 1);
            if ((lane.horizontal && lane.line == side / 2) || (taken(places) & cells(lane, from))) continue;
            places |= static_cast<Places>(from) << 3 * count();
            return lanes.push_back(lane);
        }
    }
    void remove(int bar) {
        const Places below = (1ull << 3 * bar) - 1;
        places = (places & below) | (places >> 3 & ~below);
        lanes.erase(lanes.begin() + bar);
    }
};

/// For each position that can be reached, the moves that win from there; `order` has them by that number.
struct Survey {
    std::unordered_map<Places, int> moves;
    std::vector<Places> order;
    int hardest() const { return order.empty() ? 0 : moves.at(order.back()); }
};

Survey survey(const Yard& yard) {
    Survey found{{{yard.places, 0}}, {}};
    std::vector<Places> all{yard.places};
    for (std::size_t i = 0; i < all.size(); ++i) {
        if (all.size() > 6000) return {};
        yard.eachMove(all[i], [&](Places next, int) {
            if (found.moves.try_emplace(next, 0).second) all.push_back(next);
        });
    }
    for (Places places : all)
        if (yard.isClear(places)) found.moves[places] = 1, found.order.push_back(places);
    for (std::size_t i = 0; i < found.order.size(); ++i) {
        const int moves = found.moves[found.order[i]] + 1;
        yard.eachMove(found.order[i], [&](Places next, int) {
            if (int& known = found.moves[next]; known == 0) known = moves, found.order.push_back(next);
        });
    }
    return found;
}

Yard grow(Random& random, int side, int par) {
    for (;;) {
        Yard yard{side, {{true, side / 2, 2}}};
        for (int i = 0; i < std::min(par + side - 5, side * side / 3); ++i) yard.add(random);
        for (int step = 0, best = 0; step < 700; ++step) {
            Yard changed = yard;
            for (int i = random.range(0, 3); i > 0 && changed.count() > 1; --i)
                changed.remove(random.range(1, changed.count()));
            for (int i = random.range(1, 3); i > 0; --i) changed.add(random);
            const Survey found = survey(changed);
            if (found.hardest() < best) continue;
            yard = changed;
            best = found.hardest();
            if (best < par) continue;
            yard.places = *std::ranges::find(found.order, par, [&](Places places) { return found.moves.at(places); });
            return yard;
        }
    }
}

/// The same for a yard's mirror image, and for all positions of its bars.
std::string likeness(const Yard& yard) {
    std::string keys[2];
    for (int mirrored : {0, 1}) {
        std::multiset<Lane> lanes;
        for (Lane lane : yard.lanes)
            lanes.insert(
                {lane.horizontal, mirrored && lane.horizontal ? yard.side - 1 - lane.line : lane.line, lane.length});
        for (Lane lane : lanes) keys[mirrored] += concat(int{lane.horizontal}, lane.line, lane.length);
    }
    return std::min(keys[0], keys[1]);
}

/// Each move is a cell of the bar, and how far the bar goes.
Json solutionOf(const Yard& yard) {
    const Survey found = survey(yard);
    Json moves;
    Places now = yard.places;
    const auto note = [&](int bar, int to) {
        const Lane lane = yard.lanes[bar];
        const int from = Yard::at(now, bar);
        moves.add(Json::List{lane.horizontal ? from : lane.line, lane.horizontal ? lane.line : from, to - from});
    };
    while (!yard.isClear(now)) {
        std::pair<Places, int> best;
        yard.eachMove(now, [&](Places next, int bar) {
            if (found.moves.at(next) < found.moves.at(now)) best = {next, bar};
        });
        note(best.second, Yard::at(best.first, best.second));
        now = best.first;
    }
    note(0, yard.side - 2);
    return moves;
}

Json describe(const Yard& yard, int par) {
    std::string text;
    for (int y = yard.side - 1; y >= 0; --y)
        for (int x = 0; x < yard.side; ++x) {
            std::string token = "-";
            for (int bar = 0; bar < yard.count(); ++bar)
                if (Yard::cells(yard.lanes[bar], Yard::at(yard.places, bar)) >> (y * 8 + x) & 1) token = concat(bar);
            text += token + (x + 1 < yard.side ? " " : y > 0 ? "." : "");
        }
    return Json::Object{
        {"matrix", concat(yard.side)}, {"move", concat(par)}, {"bars", text}, {"solution", solutionOf(yard)}};
}

int sideOf(int world, int index) {
    if (world == 0) return index < 2 ? 4 : index < 16 ? 5 : 6;
    return (world == 2 && index % 4 == 3) || (world == 3 && index % 2 == 1) ? 7 : 6;
}

void generateWorlds(const std::filesystem::path& assets) {
    constexpr int pars[4][2] = {{2, 11}, {10, 17}, {16, 23}, {22, 31}};
    std::set<std::string> known;
    for (int world = 0; world < 4; ++world)
        for (int index = 0, positions = 0; index < 64; ++index) {
            Random random(world * 100 + index + 1);
            // The first three win the fruit: they rise faster than chance can follow.
            const int par = world == 0 && index < 3 ? std::array{2, 3, 5}[index]
                                                    : levels::parOf(index, 64, pars[world][0], pars[world][1]);
            Yard yard;
            do yard = grow(random, sideOf(world, index), par);
            while (!known.insert(likeness(yard)).second);
            const Json node = describe(yard, par);
            const levels::Search check = solveNaively(Level::read(node).value());
            if (check.moves != par) throw std::runtime_error("the solvers differ on " + node.toText());
            levels::writeText(assets / concat("Levels/world", world + 1, "/level_", index + 1, ".json"),
                              node.toText() + "\n");
            positions += check.positions;
            if (index % 32 == 31)
                std::printf("world %d: a naive search needs %d positions\n", world + 1,
                            std::exchange(positions, 0) / 32);
        }
}

}  // namespace

}  // namespace Tovani::Game::Brain::UB

void levels::generate(const std::filesystem::path& assets) { Tovani::Game::Brain::UB::generateWorlds(assets); }
