#pragma once
#include <deque>
#include <string_view>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Casual::CircleLeap {

using engine::Vec2;

struct CircleModel {
    enum CircleType { CIRCLE_1, CIRCLE_2, CIRCLE_3, CIRCLE_4 };
    Vec2 position;
    CircleType circleType = CIRCLE_1;
    float Radius() const { return 1.4f - 0.19f * static_cast<float>(circleType); }
};

struct SpikeModel {
    Vec2 position;
    float scale = 1;
    float radius() const { return 0.36f * scale; }
};

struct LevelPieceModel {
    std::vector<CircleModel> circles;
    std::vector<SpikeModel> spikes;
    float topBorderY = 0, bottomBorderY = 0;
    int levelPieceIndex = 0;
    bool isEnabled = false;
};

/// Broken pieces are logged and left out; when none is left, there is a plain one.
std::vector<LevelPieceModel> LoadLevelJSON(std::string_view text);

struct CircleController : CircleModel {
    static constexpr float fadeTime = 4.2f;
    bool fades = true;
    bool gift = true;  ///< not yet landed on; from then on it fades
    float faded = 0;   ///< 0 to 1
    bool shown() const { return faded < 1; }
};

struct SpikeController : SpikeModel {
    bool blue = true;
};

/// A piece as it stands in the course: its things have places of the world.
struct LevelPieceController {
    int levelPieceIndex;
    float y, topBorder, bottomBorder;
    std::vector<CircleController> circles = {};
    std::vector<SpikeController> spikes = {};
};

/// Keeps a short column of pieces round the camera.
class LevelLoader {
public:
    static constexpr float gap = 2;  ///< from a piece's top border to the origin of the next
    LevelLoader(std::vector<LevelPieceModel> models, engine::Random& random);
    void follow(float cameraY, bool falling);

    std::deque<LevelPieceController> loadedLevelPieces;  ///< the lowest first

private:
    LevelPieceController build(LevelPieceModel& model, float y);
    LevelPieceModel& modelOf(int levelPieceIndex);
    void stack(size_t position);
    size_t GetLastLevelPieceIndex() const;
    void LoadNextLevelPiece();
    void LoadPreviousLevelPiece();
    void RecycleBottomLevelPiece();

    std::vector<LevelPieceModel> levelPieceModels;
    std::vector<std::pair<int, float>> recycledLevelPieces;
    engine::Random& random;
};

}  // namespace Tovani::Game::Casual::CircleLeap
