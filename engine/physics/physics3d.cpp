/*
 * Answers ray questions about the deep world. After a sync, Bullet reports hits along the whole
 * ray to a callback, which finds the object behind each and filters by layer. The hits are then
 * sorted by distance and cut down to the nearest one per object; ray() takes the first of these.
 */
#include "engine/physics/physics3d.h"

#include "engine/physics/world3d.h"

namespace engine {

namespace {
bool among(const Object& object, uint32_t layers) { return layers >> object.layer() & 1; }
}  // namespace

std::vector<Hit3D> Physics3D::rayAll(Vec3 from, Vec3 direction, float length, uint32_t layers) {
    world3D().sync();
    auto world = world3D().get();
    direction = direction.normalized();
    if (!world || direction == Vec3{} || length <= 0) return {};
    struct All : btCollisionWorld::RayResultCallback {
        std::vector<Hit3D> hits;
        Vec3 from, way;
        uint32_t layers;
        // Turns off Bullet's own group and mask filter; the layers are compared per object in
        // addSingleResult.
        bool needsCollision(btBroadphaseProxy*) const override { return true; }
        btScalar addSingleResult(btCollisionWorld::LocalRayResult& r, bool inWorldSpace) override {
            auto part = r.m_localShapeInfo ? r.m_localShapeInfo->m_triangleIndex : -1;
            Object& o = World3D::hit(*r.m_collisionObject, part).object();
            btVector3 n = r.m_hitNormalLocal;
            // A normal given in the shape's own space has to be turned with the object.
            if (!inWorldSpace) n = r.m_collisionObject->getWorldTransform().getBasis() * n;
            if (among(o, layers))
                hits.push_back({&o, from + way * r.m_hitFraction, vec(n), way.length() * r.m_hitFraction});
            // The closest fraction isn't lowered either, so hits farther along still arrive.
            return 1;
        }
    } all;
    all.from = from;
    // The fraction counts along this whole way: 0.25 of a length of 40 is distance 10.
    all.way = direction * length;
    all.layers = layers;
    world->rayTest(bt(from), bt(from + all.way), all);
    std::stable_sort(all.hits.begin(), all.hits.end(), [](auto& a, auto& b) { return a.distance < b.distance; });
    std::vector<Hit3D> once;
    for (auto& h : all.hits)
        if (std::none_of(once.begin(), once.end(), [&](auto& o) { return o.object == h.object; })) once.push_back(h);
    return once;
}
Hit3D Physics3D::ray(Vec3 from, Vec3 direction, float length, uint32_t layers) {
    auto all = rayAll(from, direction, length, layers);
    return all.empty() ? Hit3D{} : all.front();
}

}  // namespace engine
