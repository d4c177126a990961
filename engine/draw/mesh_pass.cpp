/*
 * Draws lit, textured and fogged meshes with OpenGL ES, many instances to a call. begin() must
 * come first, as it sets the view, the clip matrix and the side planes that the rest reads. add()
 * gathers instances into groups, and flush() sorts them and hands them to draw(), which callers
 * may also use directly. draw() uploads a mesh, a picture or a shader program on first use and
 * keeps it, leaves out instances beyond the sides of the view, and refills one shared instance
 * buffer for each call.
 */
#include "engine/draw/mesh_pass.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cstddef>
#include <string>

#include "engine/assets/decode_bitmap.h"
#include "engine/draw/device.h"
#include "engine/draw/picture_store.h"
#include "engine/draw/shader.h"

namespace engine {

// Names of graphics objects hold just within their context. The destructor leaves them alone once
// another context is current, where the same numbers could belong to something else.
struct Mesh::Buffers {
    uint32_t context = Device::context();
    GLuint vertexArray = 0, vertices = 0, indices = 0;
    GLsizei count = 0;
    Vec3 middle;  ///< with the radius: a ball round the mesh
    float radius = 0;
    ~Buffers() {
        if (context != Device::context()) return;
        glDeleteVertexArrays(1, &vertexArray);
        glDeleteBuffers(1, &vertices);
        glDeleteBuffers(1, &indices);
    }
};

namespace {

// Bits that add up to an index into `programs`, 0 to 7.
constexpr size_t Lit = 1, Textured = 2, Fogged = 4;

// Places 0 to 3 advance with each vertex and 4 to 8 with each instance; onGraphicsProcessor() must
// use the same numbers. Normals go through cross products of the axes as in Mesh::append(). Haze
// grows with distance: with start 10, end 30 and most 0.8, a point 20 away gets 0.5 * 0.8 = 0.4.
constexpr const char* meshVertexSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 place;
layout(location = 3) in vec4 shade;
layout(location = 4) in vec3 axisX;
layout(location = 5) in vec3 axisY;
layout(location = 6) in vec3 axisZ;
layout(location = 7) in vec3 origin;
layout(location = 8) in vec4 tint;
uniform mat4 toClip;
uniform vec3 fog;        // start, 1 / length, most
uniform vec3 fogCentre;
uniform vec4 color;
uniform vec4 part;
out vec3 world;
out vec3 facing;
out vec2 uv;
out vec4 albedo;
out float ao;
out float haze;
void main() {
    world = axisX * position.x + axisY * position.y + axisZ * position.z + origin;
    vec3 nx = cross(axisY, axisZ);
    facing = (nx * normal.x + cross(axisZ, axisX) * normal.y + cross(axisX, axisY) * normal.z) * sign(dot(nx, axisX));
    uv = part.xy + place * part.zw;
    albedo = vec4(shade.rgb, 1.) * tint * color;
    ao = shade.a;
    haze = clamp((distance(world, fogCentre) - fog.x) * fog.y, 0., 1.) * fog.z;
    gl_Position = toClip * vec4(world, 1.);
})";

// Texels are divided by their alpha before lighting, with a floor against zero, and the result is
// multiplied by alpha at the end, which the blending in draw() expects. The highlight reaches its
// power in steps: dividing by dot(h, h) gives the cosine squared without a root, three squarings
// make 16, and the final cube 48. Fog fades towards the sky colour at the pixel's own height, so
// far things melt into the background behind them.
constexpr const char* meshFragmentSource = R"(
uniform vec4 eye;         // a place (w = 1) or the direction towards it (w = 0)
uniform vec3 light;
uniform float gloss;
uniform vec3 glow;
uniform vec3 sky[3];      // bottom, middle, top
uniform vec3 skyPlace;    // from, 1 / height in pixels; height of the middle
uniform mediump sampler2D picture;
in vec3 world;
in vec3 facing;
in vec2 uv;
in vec4 albedo;
in float ao;
in float haze;
layout(location = 0) out vec4 result;
void main() {
    vec4 base = albedo;
#ifdef TEXTURED
    vec4 texel = texture(picture, vec2(uv.x, 1. - uv.y));
    base = vec4(base.rgb * texel.rgb / max(texel.a, .004), base.a * texel.a);
#endif
    vec3 c = base.rgb;
#ifdef LIT
    vec3 n = normalize(facing), v = normalize(eye.xyz - world * eye.w), h = light + v;
    float k = smoothstep(.02, .92, .55 * max(0., (dot(n, light) + .3) / 1.3) + .45 * (n.y * .5 + .5));
    float rim = 1. - max(0., dot(n, v));
    float shine = max(0., dot(n, h));  // its cosine to the power of 48, by products alone
    shine *= shine / dot(h, h), shine *= shine, shine *= shine, shine *= shine;
    c = c * mix(vec3(.60, .42, .74), vec3(1.06, 1.02, .96), k) * mix(vec3(.55, .40, .72), vec3(1.), ao)
      + gloss * shine * shine * shine + vec3(1., .79, .72) * .22 * ao * rim * rim * rim;
#endif
    c += glow;
#ifdef FOGGED
    float t = (gl_FragCoord.y - skyPlace.x) * skyPlace.y;
    vec3 behind = t < skyPlace.z ? mix(sky[0], sky[1], t / skyPlace.z)
                                 : mix(sky[1], sky[2], (t - skyPlace.z) / (1. - skyPlace.z));
    c = mix(c, behind, haze);
#endif
    result = vec4(clamp(c, 0., 1.) * base.a, base.a);
})";

// Uploads once and then reuses, until Mesh::changed() drops the buffers or the context is another.
// The vertex array remembers instanceBuffer by name, so that buffer may be refilled later but not
// replaced.
Mesh::Buffers& onGraphicsProcessor(const Mesh& mesh, GLuint instanceBuffer) {
    if (mesh.buffers && mesh.buffers->context == Device::context()) return *mesh.buffers;
    mesh.buffers = std::make_shared<Mesh::Buffers>();
    Mesh::Buffers& b = *mesh.buffers;
    b.count = GLsizei(mesh.indices.size());
    const Bounds bounds = mesh.bounds();
    // Half the diagonal of the bounds, so the ball holds every corner.
    b.middle = bounds.centre(), b.radius = bounds.size().length() / 2;
    glGenVertexArrays(1, &b.vertexArray);
    glGenBuffers(1, &b.vertices);
    glGenBuffers(1, &b.indices);
    glBindVertexArray(b.vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, b.vertices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(mesh.vertices.size() * sizeof(MeshVertex)), mesh.vertices.data(),
                 GL_STATIC_DRAW);
    // Bound while the vertex array is, which stores this binding; drawing later needs the vertex
    // array alone.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, b.indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(mesh.indices.size() * sizeof(uint32_t)), mesh.indices.data(),
                 GL_STATIC_DRAW);
    auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    auto corner = [&](GLuint index, GLint size, GLenum type, size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, size, type, type == GL_UNSIGNED_BYTE, sizeof(MeshVertex), at(offset));
    };
    corner(0, 3, GL_FLOAT, offsetof(MeshVertex, position));
    corner(1, 3, GL_FLOAT, offsetof(MeshVertex, normal));
    corner(2, 2, GL_FLOAT, offsetof(MeshVertex, uv));
    // Reads r, g, b and light as one vec4 scaled to 0 to 1, so these four bytes must stay side by
    // side in MeshVertex.
    corner(3, 4, GL_UNSIGNED_BYTE, offsetof(MeshVertex, r));
    glBindBuffer(GL_ARRAY_BUFFER, instanceBuffer);
    for (GLuint i = 0; i < 5; ++i) {
        glEnableVertexAttribArray(4 + i);
        // Three axes and the origin, then the tint after four Vec3: Instance must keep this order
        // without gaps. The divisor below moves on once per instance.
        glVertexAttribPointer(4 + i, i < 4 ? 3 : 4, GL_FLOAT, GL_FALSE, sizeof(Instance), at(i * sizeof(Vec3)));
        glVertexAttribDivisor(4 + i, 1);
    }
    return b;
}

}  // namespace

void MeshPass::begin(const View& view, PixelBox box) {
    currentView = view;
    worldToClip = view.toClip();
    pixelBox = box;
    // A point in clip space is out of sight where it goes beyond w; here as planes of the world, facing inwards.
    const Matrix& m = worldToClip;
    const auto plane = [&](auto part, float sign) {
        // x <= w becomes w - x >= 0, which is linear in the world point, so its factors are the
        // plane's normal and offset. Dividing by the length turns the result into a distance that
        // sees() can compare with a radius.
        const Vec3 normal{m.x.w - sign * part(m.x), m.y.w - sign * part(m.y), m.z.w - sign * part(m.z)};
        const float length = std::max(normal.length(), 1e-9f);
        return Plane{normal / length, (m.origin.w - sign * part(m.origin)) / length};
    };
    const auto across = [](const Vec4& v) { return v.x; };
    const auto up = [](const Vec4& v) { return v.y; };
    // Left, right, lower and upper side; nearness and farness are not tested.
    sides = {plane(across, 1), plane(across, -1), plane(up, 1), plane(up, -1)};
}

bool MeshPass::sees(const Mesh::Buffers& mesh, const Affine& place) const {
    // The longest axis scales the ball, so an unevenly stretched mesh still fits while its axes
    // are at right angles: lengths 1, 1 and 3 turn radius 2 into 6. A ball that merely touches the
    // view counts as seen.
    const float scale =
        std::sqrt(std::max({place.x.lengthSquared(), place.y.lengthSquared(), place.z.lengthSquared()}));
    const Vec3 middle = place * mesh.middle;
    return std::ranges::none_of(
        sides, [&](const Plane& side) { return dot(side.normal, middle) + side.offset < -mesh.radius * scale; });
}

const MeshPass::Program& MeshPass::program(const Material& material) {
    // The same test as in draw(), which sets the fog values just for programs that have fog.
    bool fogged = currentView.fogEnd > currentView.fogStart;
    size_t features = (material.unlit ? 0 : Lit) | (material.picture ? Textured : 0) | (fogged ? Fogged : 0);
    Program& p = programs[features];
    // Compiled when a combination is first needed; an id of 0 means not yet.
    if (!p.id) {
        std::string source;
        if (features & Lit) source += "#define LIT\n";
        if (features & Textured) source += "#define TEXTURED\n";
        if (features & Fogged) source += "#define FOGGED\n";
        p.id = makeProgram(meshVertexSource, (source + meshFragmentSource).c_str());
        // A uniform that a variant doesn't use gets -1, which OpenGL ignores when set, so draw()
        // can set light or gloss without asking.
        auto at = [&](const char* name) { return glGetUniformLocation(p.id, name); };
        p.toClip = at("toClip"), p.eye = at("eye"), p.light = at("light"), p.gloss = at("gloss");
        p.color = at("color"), p.fog = at("fog"), p.fogCentre = at("fogCentre"), p.sky = at("sky");
        p.skyPlace = at("skyPlace"), p.part = at("part"), p.glow = at("glow");
    }
    return p;
}

uint32_t MeshPass::texture(const Picture& picture) {
    // The 0 goes in before reading, so a picture that can't be read is remembered as 0 and not
    // tried again each frame.
    auto [known, isNew] = textures.try_emplace(picture.id, 0);
    if (!isNew) return known->second;
    PictureStore& store = PictureStore::shared();
    Bitmap bitmap = store.read(store.entry(picture.id), 512);
    if (!bitmap) return 0;
    glGenTextures(1, &known->second);
    glBindTexture(GL_TEXTURE_2D, known->second);
    // Halved here: the driver would compile shaders of its own for that, in every process anew.
    for (int level = 0;; ++level, bitmap = halved(bitmap)) {
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, bitmap.w, bitmap.h, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     bitmap.rgba.data());
        // The chain must go down to 1 by 1, or the mipmap filter below would find the texture
        // incomplete.
        if (bitmap.w == 1 && bitmap.h == 1) break;
    }
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    return known->second;
}

// Meshes and materials are kept and compared by address, so both must stay alive and in place
// until flush() or drop().
void MeshPass::add(const Mesh& mesh, const Affine& place, const Material& material) {
    // Negative when the axes are mirrored. Those instances need a group of their own, as the
    // winding is set once per draw call.
    bool mirrored = dot(place.x, cross(place.y, place.z)) < 0;
    auto fits = [&](const Group& g) { return g.mesh == &mesh && g.material == &material && g.mirrored == mirrored; };
    // Searched from the newest group back, since equal things tend to come in a row. `i` ends one
    // past the match, and 0 means none.
    size_t i = used;
    while (i > 0 && !fits(groups[i - 1])) --i;
    if (i == 0) {
        if (used == groups.size()) groups.emplace_back();
        Group& fresh = groups[used++];
        fresh.mesh = &mesh, fresh.material = &material, fresh.mirrored = mirrored;
        // Groups past `used` stay allocated, so a new frame refills their instance lists without
        // fresh memory.
        fresh.instances.clear();
        i = used;
    }
    groups[i - 1].instances.push_back({place, white});
}

// Covers what is waiting, in the order it was added; after flush() or drop() there is nothing left
// to take in.
void MeshPass::addTo(Fingerprint& frame) const {
    for (size_t i = 0; i < used; ++i) addTo(frame, *groups[i].mesh, groups[i].instances, *groups[i].material);
}

void MeshPass::addTo(Fingerprint& frame, const Mesh& mesh, std::span<const Instance> instances,
                     const Material& material) const {
    const View& v = currentView;
    frame.add(worldToClip, pixelBox, v.light, v.pose.origin, v.fogStart, v.fogEnd, v.fogMost, v.fogCentre, v.top,
              v.middle, v.bottom, v.middleAt);
    frame.add(material.color, material.gloss, material.unlit, material.picture.id, material.part, material.glow);
    const Mesh* which = &mesh;
    const Mesh::Buffers* version = mesh.buffers.get();  // none yet where the mesh has changed
    frame.add(which, version);
    // Taken as raw bytes, so padding inside Instance would bring in stray values and make equal
    // frames differ.
    frame.addBytes(instances.data(), instances.size_bytes());
}

void MeshPass::flush() {
    auto seenThrough = [](const Group& g) { return g.material->color.a < 1; };
    // Depth of the instance's origin along the viewing direction, not its distance from the eye.
    auto farness = [&](const Affine& place) { return dot(place.origin - currentView.pose.origin, currentView.pose.z); };
    for (size_t i = 0; i < used; ++i)
        if (Group& g = groups[i]; !seenThrough(g)) {
            // The nearest first: what they hide needs no colour.
            std::ranges::sort(g.instances, {}, [&](const Instance& instance) { return farness(instance.place); });
            draw(*g.mesh, g.instances, *g.material, g.mirrored);
        }

    // Blending depends on order across groups, so each see-through instance is sorted on its own
    // and costs its own draw call. Depths 2 and 5 become -2 and -5, and the one at 5 is drawn
    // first.
    std::vector<std::pair<float, std::pair<const Group*, size_t>>> order;
    for (size_t i = 0; i < used; ++i)
        if (seenThrough(groups[i]))
            for (size_t k = 0; k < groups[i].instances.size(); ++k)
                order.push_back({-farness(groups[i].instances[k].place), {&groups[i], k}});
    std::sort(order.begin(), order.end(), [](auto& a, auto& b) { return a.first < b.first; });
    for (auto& [distance, which] : order) {
        const Group& g = *which.first;
        draw(*g.mesh, std::span(&g.instances[which.second], 1), *g.material, g.mirrored);
    }
    used = 0;
}

// Expects places that don't mirror, as the whole call is drawn with the usual winding.
void MeshPass::draw(const Mesh& mesh, std::span<const Instance> instances, const Material& material) {
    draw(mesh, instances, material, false);
}

void MeshPass::draw(const Mesh& mesh, std::span<const Instance> instances, const Material& material, bool mirrored) {
    // Also for what isn't there yet: its picture is read with the scene then, and not in the middle of play.
    const GLuint picture = material.picture ? texture(material.picture) : 0;
    if (instances.empty() || mesh.indices.empty()) return;
    // Must exist before the mesh is uploaded, because its vertex array records this name.
    if (!instanceStore) glGenBuffers(1, &instanceStore);
    Mesh::Buffers& buffers = onGraphicsProcessor(mesh, instanceStore);
    seen.clear();
    for (const Instance& instance : instances)
        if (sees(buffers, instance.place)) seen.push_back(instance);
    if (seen.empty()) return;
    instances = seen;
    const Program& p = program(material);
    glUseProgram(p.id);
    glBindVertexArray(buffers.vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, instanceStore);
    // Replaces the whole store, so earlier draws still under way keep the data they were given.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(instances.size_bytes()), instances.data(), GL_STREAM_DRAW);

    const Affine& pose = currentView.pose;
    // In a parallel view each point is seen from the same direction, so w is 0 and `eye` points
    // back towards the viewer.
    Vec3 eye = currentView.perspective ? pose.origin : -pose.z, light = currentView.light.normalized();
    // Sent as 16 floats from the first one on, so Matrix must stay four columns in a row.
    glUniformMatrix4fv(p.toClip, 1, GL_FALSE, &worldToClip.x.x);
    glUniform4f(p.eye, eye.x, eye.y, eye.z, currentView.perspective ? 1 : 0);
    glUniform3f(p.light, light.x, light.y, light.z);
    glUniform1f(p.gloss, material.gloss);
    glUniform3f(p.glow, material.glow.r, material.glow.g, material.glow.b);
    glUniform4f(p.part, material.part.x, material.part.y, material.part.w, material.part.h);
    glUniform4f(p.color, material.color.r, material.color.g, material.color.b, material.color.a);
    if (currentView.fogEnd > currentView.fogStart) {
        Vec3 centre = currentView.fogRound ? currentView.fogCentre : pose.origin;
        glUniform3f(p.fog, currentView.fogStart, 1 / (currentView.fogEnd - currentView.fogStart), currentView.fogMost);
        glUniform3f(p.fogCentre, centre.x, centre.y, centre.z);
        float sky[9];
        for (int i = 0; i < 3; ++i) {
            Color c = currentView.skyAt(i == 0 ? 0 : i == 1 ? currentView.middleAt : 1);
            sky[i * 3] = c.r, sky[i * 3 + 1] = c.g, sky[i * 3 + 2] = c.b;
        }
        glUniform3fv(p.sky, 3, sky);
        // The sky is measured over the height of the box, as the fragment's y counts pixels from
        // the bottom; an empty box doesn't divide by zero.
        glUniform3f(p.skyPlace, float(pixelBox.y), 1 / float(std::max(1, pixelBox.h)), currentView.middleAt);
    }
    if (material.picture) glBindTexture(GL_TEXTURE_2D, picture);

    // A picture may have clear texels, so it is blended even when the material's colour is opaque.
    bool solid = material.color.a >= 1 && !material.picture;
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    // See-through things are hidden by solid ones but leave no depth, so they don't hide each
    // other.
    glDepthMask(material.color.a >= 1);
    glEnable(GL_CULL_FACE);
    // triangle() orders corners so that fronts look clockwise where z points away from the viewer;
    // a mirroring place reverses that.
    glFrontFace(mirrored ? GL_CCW : GL_CW);
    glDisable(GL_STENCIL_TEST);
    glEnable(GL_SCISSOR_TEST);
    glScissor(left + pixelBox.x, pixelBox.y, pixelBox.w, pixelBox.h);
    if (solid) {
        glDisable(GL_BLEND);
    } else {
        glEnable(GL_BLEND);
        // The shader has already multiplied the colour by alpha, so it is added whole.
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    }
    glDrawElementsInstanced(GL_TRIANGLES, buffers.count, GL_UNSIGNED_INT, nullptr, GLsizei(instances.size()));
    // Unbound so that an index buffer bound later doesn't end up in this mesh's vertex array.
    glBindVertexArray(0);
    glDisable(GL_SCISSOR_TEST);
    ++drawCalls;
}

}  // namespace engine
