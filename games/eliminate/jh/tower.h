#pragma once
#include <memory>

#include "engine/scene/model.h"
#include "games/eliminate/jh/rules.h"

namespace Tovani::Game::Eliminate::JH {

/// What the whole tower is made of; recoloured for every level.
struct Icing {
    std::shared_ptr<engine::Material> deadPieceMaterial, normalPieceMaterial, second, brokenPieceMaterial, ballMaterial,
        pillarMaterial;
    Icing();
    void colour(const LevelColors& colors);
};

/// A ring of sugar-glazed wedges. It stands still in the turning tower until it is smashed.
class RingModel : public engine::Behaviour {
public:
    RingModel(const Icing& icing, const HelixController& ring)
        : icing(icing),
          pieces(ring.helixPieces),
          looks{icing.normalPieceMaterial, icing.second, icing.deadPieceMaterial} {}
    void show(const HelixController& ring) { pieces = ring.helixPieces; }
    void shatterAllPieces();
    void thinTo(float alpha);  ///< so that the ball below it is seen; at 0 it goes
    void drawMeshes(engine::Renderer& renderer) override;

private:
    const Icing& icing;
    std::array<HelixPiece, Shape::pieces> pieces;
    std::array<std::shared_ptr<engine::Material>, 3> looks;
    float alpha = 1;
};

/// The rings, the column they sit on and the platform at its foot; turns about its own axis.
class Tower : public engine::Behaviour {
public:
    explicit Tower(const Icing& icing) : icing(icing) {}
    void createLevel(const Level& level);
    RingModel& ring(int index) { return *rings[static_cast<size_t>(index)]; }
    void leaveBehind(int ring);                          ///< the ball is through
    engine::Object& ringAt(int index);                   ///< past the last: the finish
    void createBallSplat(int ring, engine::Vec3 world);  ///< a drop of the ball's icing stays, and fades
    void createFadingHelix(engine::Vec3 world);

private:
    const Icing& icing;
    engine::Ref<engine::Object> parts, bottomPillar;
    std::vector<engine::Ref<RingModel>> rings;
};

}  // namespace Tovani::Game::Eliminate::JH
