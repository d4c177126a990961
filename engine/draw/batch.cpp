/*
 * Draws the collected triangles with as few state changes as their commands allow. flush() makes
 * the programs and buffers at first need, uploads all vertices and indices at once, then sets the
 * state and draws command by command. Clips and contact shadows share the stencil buffer, each
 * with its own bits, so apply() must set the right mask for each mode. addTo() feeds the same data
 * to a fingerprint without drawing.
 */
#include "engine/draw/batch.h"

#include <GLES3/gl3.h>

#include <cstddef>
#include <iterator>

#include "engine/draw/shader.h"

namespace engine {
namespace {

// Contact shadows mark their pixels with the highest bit, clips count in the others.
constexpr GLuint nearMark = 0x80, clipBits = 0x7F;

// Positions come ready in clip space; no matrix is applied here.
constexpr const char* vertexSource = R"(
layout(location = 0) in vec4 position;
layout(location = 1) in vec2 place;
layout(location = 2) in vec4 color;
out vec2 uv;
out mediump vec4 tint;
void main() {
    gl_Position = position;
    uv = place;
    tint = color;
})";

constexpr const char* fragmentSource = R"(
uniform mediump sampler2D picture;
in vec2 uv;
in mediump vec4 tint;
layout(location = 0) out mediump vec4 result;
void main() { result = texture(picture, uv) * tint; })";

constexpr const char* plainSource = R"(
in mediump vec4 tint;
layout(location = 0) out mediump vec4 result;
void main() { result = tint; })";

void switchTo(GLenum what, bool on) { on ? glEnable(what) : glDisable(what); }

}  // namespace

// Sets everything that a command depends on, since the one before may have left any other state
// behind.
void Batch::apply(const State& next) {
    glUseProgram(next.plain ? plainProgram : texturedProgram);
    glBindTexture(GL_TEXTURE_2D, next.texture);
    glScissor(left + next.scissor.x, next.scissor.y, next.scissor.w, next.scissor.h);
    Mode mode = next.mode;
    bool marks = mode == Mode::MarkClip || mode == Mode::UnmarkClip || mode == Mode::MarkNear;
    bool darkens = mode == Mode::Darken || mode == Mode::DarkenNear;
    // Marking touches the stencil only, so the marking shape itself stays unseen.
    glColorMask(!marks, !marks, !marks, !marks);
    switchTo(GL_BLEND, mode != Mode::Opaque && !marks);
    // Colours are premultiplied, hence GL_ONE. Darkening multiplies what is there by one minus the
    // source: 0.25 leaves three quarters.
    glBlendFunc(darkens ? GL_ZERO : GL_ONE, darkens ? GL_ONE_MINUS_SRC_COLOR : GL_ONE_MINUS_SRC_ALPHA);

    switchTo(GL_DEPTH_TEST, next.depthTest);
    // The near shadow falls where something already drawn lies in front of its shape, the reverse
    // of the usual test.
    glDepthFunc(mode == Mode::DarkenNear ? GL_GREATER : GL_LEQUAL);

    // The stencil can't be written with its test off, so marking needs it even at clip depth 0.
    switchTo(GL_STENCIL_TEST, marks || next.clipDepth > 0 || mode == Mode::DarkenNear);
    switch (mode) {
        case Mode::MarkClip:
            // Counts up only where all outer clips hold: at depth 1 pixels go from 1 to 2, and the
            // rest stay out. A nested clip is thus the overlap of both.
            glStencilFunc(GL_EQUAL, next.clipDepth, clipBits);
            glStencilOp(GL_KEEP, GL_KEEP, GL_INCR);
            break;
        case Mode::UnmarkClip:
            // The depth here is the count inside the clip being left, so 2 goes back to 1.
            glStencilFunc(GL_EQUAL, next.clipDepth, clipBits);
            glStencilOp(GL_KEEP, GL_KEEP, GL_DECR);
            break;
        case Mode::MarkNear:
            glStencilMask(nearMark);
            // Clip counts aren't asked here, and the mask keeps them unharmed; the return skips
            // the clip mask at the end.
            glStencilFunc(GL_ALWAYS, nearMark, nearMark);
            glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
            return;
        case Mode::DarkenNear:
            glStencilMask(nearMark);
            glStencilFunc(GL_EQUAL, nearMark, nearMark);
            // The mark goes whether the depth test passes or not, so overlapping triangles darken
            // a pixel once and the next shadow finds no marks left.
            glStencilOp(GL_KEEP, GL_ZERO, GL_ZERO);
            return;
        default: glStencilFunc(GL_EQUAL, next.clipDepth, clipBits); glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
    }
    // Keeps clip counting away from the near mark.
    glStencilMask(clipBits);
}

// Needs a current graphics context, which is why it waits for the first flush that has something
// to draw.
void Batch::prepare() {
    texturedProgram = makeProgram(vertexSource, fragmentSource);
    plainProgram = makeProgram(vertexSource, plainSource);
    for (Buffers& b : buffers) {
        glGenVertexArrays(1, &b.vertexArray);
        glGenBuffers(1, &b.vertices);
        glGenBuffers(1, &b.indices);
        glBindVertexArray(b.vertexArray);
        glBindBuffer(GL_ARRAY_BUFFER, b.vertices);
        // The vertex array remembers this binding, so it must be bound first.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, b.indices);
        auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
        for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
        glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, sizeof(FlatVertex), at(0));
        // Normalized: 65535 arrives in the shader as 1.0, the scale that atlas spots use.
        glVertexAttribPointer(1, 2, GL_UNSIGNED_SHORT, GL_TRUE, sizeof(FlatVertex), at(offsetof(FlatVertex, u)));
        glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(FlatVertex), at(offsetof(FlatVertex, color)));
    }
}

void Batch::upload() {
    // Takes the buffers in turn, as writing to one that the GPU still draws from can stall.
    Buffers& b = buffers[turn++ % std::size(buffers)];
    glBindVertexArray(b.vertexArray);
    auto fill = [](GLenum target, uint32_t buffer, size_t& room, size_t size, const void* data) {
        glBindBuffer(target, buffer);
        if (size > room) {
            // Half as much again: 1000 bytes make room for 1500, so slow growth doesn't allocate
            // each time.
            room = size + size / 2;
            glBufferData(target, GLsizeiptr(room), nullptr, GL_DYNAMIC_DRAW);
        }
        glBufferSubData(target, 0, GLsizeiptr(size), data);
    };
    fill(GL_ARRAY_BUFFER, b.vertices, b.vertexRoom, verticesUsed * sizeof(FlatVertex), vertexStore.data());
    fill(GL_ELEMENT_ARRAY_BUFFER, b.indices, b.indexRoom, indicesUsed * sizeof(uint32_t), indexStore.data());
}

void Batch::addTo(Fingerprint& frame) const {
    for (const Command& command : commands) {
        const State& s = command.state;
        frame.add(s.texture, s.scissor, s.clipDepth, s.mode, s.depthTest, s.plain, command.count);
    }
    // Only the used part counts; what lies behind it in the stores may be left over.
    frame.addBytes(vertexStore.data(), verticesUsed * sizeof(FlatVertex));
    frame.addBytes(indexStore.data(), indicesUsed * sizeof(uint32_t));
}

void Batch::flush() {
    if (indicesUsed == 0) return drop();
    if (!texturedProgram) prepare();
    upload();
    // Depth is tested but never written here, so flat shapes don't hide each other.
    glDepthMask(GL_FALSE);
    glDisable(GL_CULL_FACE);
    glEnable(GL_SCISSOR_TEST);
    for (const Command& command : commands) {
        if (command.count == 0) continue;
        apply(command.state);
        // The offset is in bytes: a first index of 6 becomes 24.
        glDrawElements(GL_TRIANGLES, GLsizei(command.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(size_t(command.first) * sizeof(uint32_t)));
        ++drawCalls;
    }
    // glClear obeys the masks and the scissor too, so leftovers would limit a later clear.
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glStencilMask(0xFF);
    glDisable(GL_SCISSOR_TEST);
    drop();
}

}  // namespace engine
