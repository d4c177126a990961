/*
 * Builds the tower and takes it apart again. createLevel() hangs a RingModel for each ring of the
 * level, a column of slices and a finish disc under one Parts object, which the next call destroys
 * as a whole. The wedge, drop and hoop meshes are built on first use and then shared, and so are
 * the materials in Icing, which are recoloured in place. A ring paints its own wedges until it is
 * smashed into physics bodies or thinned out. Splats and waves fade and destroy themselves.
 */
#include "games/eliminate/jh/tower.h"

#include "engine/core/random.h"
#include "engine/draw/mesh_builder.h"
#include "engine/physics/body3d.h"
#include "engine/scene/camera.h"
#include "engine/scene/stage.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Eliminate::JH {

using namespace engine;
using S = Shape;

namespace {

constexpr float fadingHelixScale = 4, fadingHelixTime = 0.5f, ballSplatFadingTime = 2;
constexpr float share = 360.0f / S::pieces;
using SharedMesh = std::shared_ptr<const Mesh>;

// Less light reaches the tower's inside and the lower edges.
float lightAt(Vec3 p) { return mix(0.72f, 1.0f, smoothstep(S::inner, S::inner + 0.9f, std::hypot(p.x, p.z))); }

// The wedge runs from 0.9 degrees to 0.9 short of a full share, so neighbours stand 1.8 degrees
// apart.
const SharedMesh& wedge() {
    static const SharedMesh mesh = std::make_shared<Mesh>(
        build::wedge(S::inner, S::outer, 0.9f, share - 0.9f, S::thickness, S::thickness / 4, 0.3f).shade(lightAt));
    return mesh;
}

// shatterAllPieces() gives its loose pieces the same angle; change both together, or wedges jump
// as they break.
Affine turnedBy(size_t piece) {
    return Affine::of({}, Quat::euler({0, -share * static_cast<float>(piece), 0}), {1, 1, 1});
}

// A drop of icing with a few smaller ones round it.
const SharedMesh& drop() {
    static const SharedMesh mesh = [] {
        auto all = std::make_shared<Mesh>();
        auto disc = [&](Vec2 at, float radius) {
            all->append(build::cylinder(radius, 0.03f), {.origin = {at.x, 0, at.y}});
        };
        disc({}, 0.46f);
        // Five drops at steps of 72 degrees, with distance and size varied by i: for i = 1 the
        // distance is 0.52 + 0.16 * sin(2) = 0.67 and the radius 0.13.
        for (float i : {0.0f, 1.0f, 2.0f, 3.0f, 4.0f})
            disc(Vec2(0.52f + 0.16f * std::sin(i * 2), 0).rotated(i * 72), 0.1f + 0.03f * std::fmod(i, 3.0f));
        return all;
    }();
    return mesh;
}

// Its outer radius is 1, so an object's x and z scale is the radius of the hoop it shows.
const SharedMesh& hoop() {
    static const SharedMesh mesh = [] {
        auto all = std::make_shared<Mesh>();
        for (float from = 0; from < 360; from += 45) all->append(build::wedge(0.93f, 1, from, from + 45, 0.12f, 0));
        return all;
    }();
    return mesh;
}

/// Icing that thins out to nothing.
void fade(Object& o, const SharedMesh& mesh, Color color, float seconds) {
    // The material is made for this object alone, so thinning it leaves the shared ones as they
    // are. The reference to the model holds because the object is destroyed only after the last
    // step.
    auto& model = o.add<Model>(mesh, Material{.color = color, .gloss = 0});
    number(
        o, color.a, 0, seconds, [&model](float a) { model.material->color.a = std::min(a, 0.99f); }, ease::linear)
        .then([&o] { o.destroy(); });
}

}  // namespace

// The materials must exist before a ring is made, since RingModel copies the pointers and colour()
// writes through them unchecked.
Icing::Icing() {
    for (auto part : {&deadPieceMaterial, &normalPieceMaterial, &second, &brokenPieceMaterial, &pillarMaterial})
        *part = std::make_shared<Material>();
    ballMaterial = std::make_shared<Material>(Material{.gloss = 0.55f});
}

// Changes the materials in place, so rings that hold them follow. A ring that has begun to thin
// has copies and keeps its old colours.
void Icing::colour(const LevelColors& colors) {
    deadPieceMaterial->color = colors.DeadPieceColor;
    normalPieceMaterial->color = colors.NormalPieceColor;
    brokenPieceMaterial->color = second->color = colors.BrokenPieceColor;
    ballMaterial->color = colors.BallColor;
    pillarMaterial->color = colors.PillarColor;
}

// --- a ring ---

void RingModel::drawMeshes(Renderer& renderer) {
    if (std::fabs(object().worldPosition().y - Camera::main()->fogCentre.y) > 15) return;  // out of sight
    for (size_t i = 0; i < pieces.size(); ++i) {
        if (pieces[i] == HelixPiece::Gap) continue;
        // Safe pieces alternate in pairs: i / 2 % 3 is 1 for pieces 2 and 3, then 8 and 9, and
        // these take the second look. Deadly ones take the third, wherever they are.
        size_t look = pieces[i] == HelixPiece::Deadly ? 2 : i / 2 % 3 == 1;
        renderer.mesh(*wedge(), object().world() * turnedBy(i), *looks[look]);
    }
}

void RingModel::thinTo(float to) {
    // The looks are shared with other rings until now; without copies the whole tower would fade.
    // A later call, from 0.4 down to 0 say, finds alpha changed and goes on with the copies it
    // has.
    if (alpha == 1)
        for (auto& look : looks) look = std::make_shared<Material>(*look);
    auto set = [this](float now) {
        alpha = now;
        for (auto& look : looks) look->color.a = now;
    };
    number(object(), alpha, to, 0.35f, set).then([this, to] {
        if (to == 0) object().destroy();
    });
}

void RingModel::shatterAllPieces() {
    Vec3 middle = object().worldPosition();
    // Half way between the radii and half a share round, in the ring's own space.
    Vec3 centre = Quat::euler({0, -share / 2, 0}) * Vec3{(S::inner + S::outer) / 2, 0, 0};  // of a wedge
    for (size_t i = 0; i < pieces.size(); ++i) {
        if (pieces[i] == HelixPiece::Gap) continue;
        Affine place = object().world() * turnedBy(i);
        // The body's origin is put at the wedge's centre and the model is shifted back by as much,
        // so the piece looks unmoved but tumbles about its own middle.
        Object& piece = stage().create("Broken piece").at(place * centre);
        piece.setRotation(object().worldRotation() * Quat::euler({0, -share * static_cast<float>(i), 0}));
        piece.child().at(-centre).add<Model>(wedge(), icing.brokenPieceMaterial);
        auto& body = piece.add<Body3D>().mass(30);
        body.impulse({0, 10 * 30, 0}, middle);
        body.torque({-100, 0, 0});
        body.velocity(Vec3{0, -10, 0} + place.direction(centre).normalized() * 7);
        piece.destroy(5);
    }
    // The ring object stays, but with nothing but gaps it draws nothing. Its splats would hang in
    // the air, so they go too.
    pieces.fill(HelixPiece::Gap);
    for (Object* splat : object().children()) splat->destroy();
}

// --- the tower ---

void Tower::createLevel(const Level& level) {
    if (parts) parts->destroy();
    parts = object().child("Parts");
    rings.clear();
    for (size_t i = 0; i < level.rings.size(); ++i)
        rings.push_back(
            parts->child("Ring").at(0, S::ringAt(static_cast<int>(i))).add<RingModel>(icing, level.rings[i]));

    // In short slices, since haze is reckoned at their ends.
    static const auto slice = std::make_shared<const Mesh>(build::cylinder(S::inner - 0.14f, S::helixSpace / 4));
    for (float y = level.finishTop(); y < 14; y += S::helixSpace / 4)
        parts->child("Pillar").at(0, y).add<Model>(slice, icing.pillarMaterial);
    // Lowered by half the disc's thickness, so that its upper face, where the rim lies, is at
    // finishTop().
    bottomPillar = parts->child("Finish").at(0, level.finishTop() - S::thickness / 2);
    bottomPillar->add<Model>(std::make_shared<Mesh>(build::cylinder(S::outer + 0.5f, S::thickness, S::thickness / 4)),
                             icing.normalPieceMaterial);
    Object& rim = bottomPillar->child("Rim").at(0, S::thickness / 2);
    rim.setScale({S::outer, 1, S::outer});
    rim.add<Model>(hoop(), Material{.color = look::sun});
}

// Leaving ring 3 thins it to 0.4 and removes ring 2; for ring 0 there is none above, and -1 is
// skipped. The index must be below the number of rings, as only the lower end is checked.
void Tower::leaveBehind(int index) {
    auto thin = [this](int ring, float alpha) {
        if (ring >= 0 && rings[static_cast<size_t>(ring)]) rings[static_cast<size_t>(ring)]->thinTo(alpha);
    };
    thin(index, 0.4f);
    thin(index - 1, 0);
}

Object& Tower::ringAt(int index) {
    return index < static_cast<int>(rings.size()) ? rings[static_cast<size_t>(index)]->object() : *bottomPillar;
}

void Tower::createBallSplat(int ring, Vec3 world) {
    // The splat becomes a child of the ring or the finish, so it turns with the tower; hence its
    // place is worked out in that object's space.
    Object& on = ringAt(ring);
    Vec3 at = on.world().inverse() * (world + Vec3{0, 0.01f, 0});
    if (ring < static_cast<int>(rings.size())) {  // icing doesn't hang over a gap
        // Degrees kept free at both ends of a piece. A ball landing at 3 degrees has start 0 and
        // its splat moves to 9.5, at the same distance from the axis. A share must be at least 19
        // degrees for the clamp to be valid.
        constexpr float margin = 9.5f;
        float angle = angleOf({at.x, at.z}), start = std::floor(angle / share) * share;
        Vec2 inside =
            Vec2(std::hypot(at.x, at.z), 0).rotated(std::clamp(angle, start + margin, start + share - margin));
        at = {inside.x, at.y, inside.y};
    }
    Object& mark = on.child("Splat").at(at);
    mark.setRotation(Quat::euler({0, dice().range(0.0f, 360.0f), 0}));
    fade(mark, drop(), icing.ballMaterial->color, ballSplatFadingTime);
}

void Tower::createFadingHelix(Vec3 world) {
    // Made on the stage, not under the tower, so it doesn't turn along and outlasts a rebuilt
    // level. It spreads to four times its width while flattening, in the same half second in which
    // it fades.
    Object& wave = stage().create("Wave").at(world);
    wave.setScale({S::outer, 1, S::outer});
    wave.scaleTo({fadingHelixScale * S::outer, 0, fadingHelixScale * S::outer}, fadingHelixTime, ease::linear);
    fade(wave, hoop(), mix(icing.brokenPieceMaterial->color, white, 0.5f), fadingHelixTime);
}

}  // namespace Tovani::Game::Eliminate::JH
