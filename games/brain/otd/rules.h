#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/math.h"

/// Drawing a figure in one stroke: every link once.
namespace Tovani::Game::Brain::OTD {

using Link = std::pair<int, int>;  ///< two node numbers, the smaller first

struct Level {
    /// Side of the square that every figure lies in, y up.
    static constexpr float area = 600;
    /// A node closer than this to a link that doesn't end there would look as if it lay on it.
    static constexpr float clearance = 20;

    std::vector<engine::Vec2> nodes;  ///< node 1 is the first
    std::vector<Link> links;
    std::vector<int> lvAnswerData;  ///< the nodes of one valid stroke, in order

    /// A line of the level file: [[[id,x,y], …],[[a,b], …],[a,b,c, …]]
    static std::optional<Level> read(std::string_view line);
    std::string line() const;
    /// What makes it unplayable; empty when nothing does.
    std::string fault() const;

    engine::Vec2 place(int node) const { return nodes[node - 1]; }
    int find(int a, int b) const;  ///< index of the link between two nodes, or -1
};

inline constexpr int totalLevel = 260;

/// The board being played.
class GameData {
public:
    enum class Touched : unsigned char {
        nothing,
        started,
        drawn,
        failLink,  ///< no link leads there from the stroke's head
        retraced,  ///< the link was drawn already: the level has failed
    };
    enum EnergyNode : unsigned char { idle, visited, head };
    enum EnergyLink : unsigned char { undrawn, once, twice };

    explicit GameData(Level level);

    Touched touch(int node);

    const Level& level() const { return levelData; }
    int currentNode() const { return current; }  ///< 0 before the first touch
    EnergyNode node(int number) const { return nodeStates[number - 1]; }
    EnergyLink link(int index) const { return linkStates[index]; }
    int nLink() const { return left; }  ///< still to draw
    bool isfail() const { return failed; }
    bool isWin() const { return left == 0; }
    bool isDeadEnd() const;  ///< links are left, but none at the stroke's head

private:
    Level levelData;
    std::vector<EnergyNode> nodeStates;
    std::vector<EnergyLink> linkStates;
    int current = 0, left = 0;
    bool failed = false;
};

/// 0 to 3 for a figure of so many links; the clock counts down from 90.
int stars(int links, int timeCount);

}  // namespace Tovani::Game::Brain::OTD
