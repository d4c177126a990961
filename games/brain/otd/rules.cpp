#include "games/brain/otd/rules.h"

#include <algorithm>
#include <set>

#include "engine/data/json.h"
#include "platform/kit/geometry.h"

namespace Tovani::Game::Brain::OTD {
namespace {

using engine::Json;
using engine::Vec2;

/// Members count by their position, whatever they are called.
const Json& member(const Json& value, std::size_t index) {
    static const Json none;
    if (!value.isObject()) return value[index];
    return index < value.size() ? value.members()[index].second : none;
}

bool blank(const Json& value) { return value.text().empty() || value.text() == "0"; }

}  // namespace

std::optional<Level> Level::read(std::string_view line) {
    const auto json = Json::parse(line);
    if (!json) return std::nullopt;
    Level level;
    for (const Json& node : member(*json, 0).items()) level.nodes.push_back({node[1].toFloat(), node[2].toFloat()});
    int first = 0;
    for (const Json& link : member(*json, 1).items()) {
        if (!blank(link[0])) first = link[0].toInt();
        level.links.push_back(std::minmax({first, link[1].toInt()}));
    }
    for (const Json& node : member(*json, 2).items()) level.lvAnswerData.push_back(node.toInt());
    if (!level.fault().empty()) return std::nullopt;
    return level;
}

std::string Level::line() const {
    std::string text = "[[";
    for (std::size_t i = 0; i < nodes.size(); ++i)
        text += engine::concat(i ? "," : "", "[", i + 1, ",", nodes[i].x, ",", nodes[i].y, "]");
    text += "],[";
    for (std::size_t i = 0; i < links.size(); ++i)
        text += engine::concat(i ? "," : "", "[", links[i].first, ",", links[i].second, "]");
    text += "],[";
    for (std::size_t i = 0; i < lvAnswerData.size(); ++i) text += engine::concat(i ? "," : "", lvAnswerData[i]);
    return text + "]]";
}

std::string Level::fault() const {
    const int count = static_cast<int>(nodes.size());
    for (Vec2 node : nodes)
        if (node.x < 0 || node.y < 0 || node.x > area || node.y > area) return "a node outside the area";
    if (links.empty()) return "no links";
    for (auto [a, b] : links) {
        if (a < 1 || b > count || a == b) return "a link without its nodes";
        for (int other = 1; other <= count; ++other)
            if (other != a && other != b && distanceToSegment(place(other), place(a), place(b)) < clearance)
                return "a link that runs through another node";
    }
    std::set<Link> undrawn(links.begin(), links.end());
    if (undrawn.size() != links.size()) return "a double link";
    if (lvAnswerData.size() != links.size() + 1) return "an answer of the wrong length";
    for (std::size_t i = 1; i < lvAnswerData.size(); ++i)
        if (!undrawn.erase(std::minmax(lvAnswerData[i - 1], lvAnswerData[i]))) return "an answer that leaves the links";
    return {};
}

int Level::find(int a, int b) const {
    const auto found = std::find(links.begin(), links.end(), Link(std::minmax(a, b)));
    return found == links.end() ? -1 : static_cast<int>(found - links.begin());
}

GameData::GameData(Level level)
    : levelData(std::move(level)),
      nodeStates(levelData.nodes.size()),
      linkStates(levelData.links.size()),
      left(static_cast<int>(levelData.links.size())) {}

GameData::Touched GameData::touch(int node) {
    if (failed || isWin() || node == current) return Touched::nothing;
    if (current == 0) {
        nodeStates[node - 1] = visited;
        current = node;
        return Touched::started;
    }
    const int link = levelData.find(current, node);
    if (link < 0) return Touched::failLink;
    if (linkStates[link] != undrawn) {
        linkStates[link] = twice;
        failed = true;
        return Touched::retraced;
    }
    linkStates[link] = once;
    nodeStates[current - 1] = visited;
    nodeStates[node - 1] = head;
    current = node;
    --left;
    return Touched::drawn;
}

bool GameData::isDeadEnd() const {
    if (current == 0 || isWin()) return false;
    for (std::size_t i = 0; i < levelData.links.size(); ++i)
        if (linkStates[i] == undrawn && (levelData.links[i].first == current || levelData.links[i].second == current))
            return false;
    return true;
}

int stars(int links, int timeCount) {
    // In single precision: 36 links make 14, not 15.
    const float pace = static_cast<float>(links / 2) / 1.2f;
    const int fair = static_cast<int>(pace), taken = 90 - timeCount;
    return taken <= fair + 2 ? 3 : taken <= fair + 7 ? 2 : taken <= fair + 22 ? 1 : 0;
}

}  // namespace Tovani::Game::Brain::OTD
