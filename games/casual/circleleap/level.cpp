/*
 * Reads a course from JSON into piece models and keeps a column of placed copies round the camera.
 * The isEnabled flag links the two: build sets it, recycling clears it, and the next piece is
 * taken from behind the last model that has it. Pieces dropped at the bottom leave their index and
 * height on a stack, so a fall gets them back in reverse order.
 */
#include "games/casual/circleleap/level.h"

#include "engine/core/log.h"
#include "engine/data/json.h"

namespace Tovani::Game::Casual::CircleLeap {

namespace {

std::optional<LevelPieceModel> readPiece(const engine::Json& json) {
    bool whole = true;
    // Once a value isn't a number, whole stays false, and the piece is refused at the end instead
    // of at each read.
    const auto number = [&](const engine::Json& value) { return whole = whole && value.isNumber(), value.toFloat(); };
    const auto place = [&](const engine::Json& thing) {
        return Vec2{number(thing["Position"]["x"]), number(thing["Position"]["y"])};
    };
    LevelPieceModel piece;
    piece.topBorderY = number(json["TopBorder"]);
    piece.bottomBorderY = number(json["BottomBorder"]);
    for (const auto& circle : json["Circles"].items()) {
        std::string type = circle["Type"].text();
        for (char& c : type) c = static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
        // Eight characters between these two bounds can differ in the last one alone, so the
        // subtraction below gives 0 to 3: "circle_3" becomes 2, a radius of 1.02.
        if (type.size() != 8 || type < "CIRCLE_1" || type > "CIRCLE_4") return {};
        piece.circles.push_back({place(circle), static_cast<CircleModel::CircleType>(type.back() - '1')});
    }
    for (const auto& spike : json["Spikes"].items()) piece.spikes.push_back({place(spike), number(spike["Scale"])});
    if (!whole || piece.topBorderY < 0) return {};
    return piece;
}

}  // namespace

std::vector<LevelPieceModel> LoadLevelJSON(std::string_view text) {
    const engine::Json json = engine::Json::parse(text).value_or(nullptr);
    std::vector<LevelPieceModel> models;
    for (const auto& entry : json["LevelPieces"].items()) {
        if (auto piece = readPiece(entry)) {
            // Counted over the accepted pieces, so that it is unique; modelOf finds a model by it
            // after any shuffle.
            piece->levelPieceIndex = static_cast<int>(models.size());
            models.push_back(*piece);
        } else {
            engine::logWarning("CircleLeap: a broken piece of the course is left out");
        }
    }
    if (models.empty()) {
        engine::logWarning("CircleLeap: the course can't be read");
        models.push_back({.circles = {{{-1, 0}}, {{1, 4}}}, .spikes = {}, .topBorderY = 6, .bottomBorderY = -2});
    }
    return models;
}

LevelLoader::LevelLoader(std::vector<LevelPieceModel> models, engine::Random& random)
    : levelPieceModels(std::move(models)), random(random) {
    random.shuffle(levelPieceModels);
    // The remainder lets a short course repeat itself: one model is stacked three times.
    for (size_t i = 0; i < 3; ++i) stack(i % levelPieceModels.size());
}

LevelPieceController LevelLoader::build(LevelPieceModel& model, float y) {
    model.isEnabled = true;
    LevelPieceController piece{model.levelPieceIndex, y, y + model.topBorderY, y + model.bottomBorderY};
    for (const auto& circle : model.circles)
        piece.circles.push_back({{circle.position + Vec2{0, y}, circle.circleType}});
    // The colour is drawn anew at each build, so a spike may come back in the other one.
    for (const auto& spike : model.spikes)
        piece.spikes.push_back({{spike.position + Vec2{0, y}, spike.scale}, random.range(0, 9) < 5});
    return piece;
}

LevelPieceModel& LevelLoader::modelOf(int levelPieceIndex) {
    // The result is used unchecked: the index must be that of a model.
    return *std::ranges::find(levelPieceModels, levelPieceIndex, &LevelPieceModel::levelPieceIndex);
}

void LevelLoader::stack(size_t position) {
    // With a top border at 6 the next origin is 8; the very first piece stands at 0.
    const float y = loadedLevelPieces.empty() ? 0 : loadedLevelPieces.back().topBorder + gap;
    loadedLevelPieces.push_back(build(levelPieceModels[position], y));
}

// A position in the shuffled list, not a levelPieceIndex; 0 also when no model is enabled.
size_t LevelLoader::GetLastLevelPieceIndex() const {
    size_t last = levelPieceModels.size() - 1;
    while (last > 0 && !levelPieceModels[last].isEnabled) --last;
    return last;
}

void LevelLoader::LoadNextLevelPiece() {
    const size_t next = (GetLastLevelPieceIndex() + 1) % levelPieceModels.size();
    if (next == 0) random.shuffle(levelPieceModels);
    stack(next);
}

void LevelLoader::LoadPreviousLevelPiece() {
    if (recycledLevelPieces.empty()) return;
    // A copy, since the entry is popped before its values are used.
    const auto [index, y] = recycledLevelPieces.back();
    recycledLevelPieces.pop_back();
    loadedLevelPieces.push_front(build(modelOf(index), y));
}

void LevelLoader::RecycleBottomLevelPiece() {
    // A reference into the deque, so the pop has to come last.
    const LevelPieceController& piece = loadedLevelPieces.front();
    modelOf(piece.levelPieceIndex).isEnabled = false;
    recycledLevelPieces.emplace_back(piece.levelPieceIndex, piece.y);
    loadedLevelPieces.pop_front();
}

void LevelLoader::follow(float cameraY, bool falling) {
    constexpr float reach = 12;  // beyond the edges of the tallest screen
    if (cameraY + reach >= loadedLevelPieces.back().bottomBorder) LoadNextLevelPiece();
    // Falling brings a piece back at 12 below the camera, while climbing drops it beyond 15. The 3
    // between them keep a piece from coming and going at one height.
    const float bottomPieceTop = loadedLevelPieces.front().topBorder;
    if (falling && cameraY - reach <= bottomPieceTop) LoadPreviousLevelPiece();
    else if (!falling && cameraY - reach - 3 > bottomPieceTop && loadedLevelPieces.size() > 1)
        RecycleBottomLevelPiece();
}

}  // namespace Tovani::Game::Casual::CircleLeap
