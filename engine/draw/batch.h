#pragma once
#include <cstdint>
#include <vector>

#include "engine/draw/fingerprint.h"
#include "engine/draw/matrix.h"

namespace engine {

/// A corner in clip space, already projected; colour premultiplied.
struct FlatVertex {
    Vec4 position;
    uint16_t u = 0, v = 0;
    uint32_t color = 0;
};

struct PixelBox {
    int x = 0, y = 0, w = 0, h = 0;
    bool operator==(const PixelBox&) const = default;
};

/// Collects triangles and draws them with as few calls as their textures and clips allow.
class Batch {
public:
    enum class Mode : uint8_t {
        Blend,
        Opaque,      ///< replaces what is there; cheaper for backgrounds
        Darken,      ///< takes its colour away from what is there
        MarkClip,    ///< the stencil steps from `depth` of clipping up by one
        UnmarkClip,  ///< and down again
        MarkNear,    ///< marks what lies behind the triangles
        DarkenNear,  ///< Darken where marked and in front, taking the marks away
    };
    struct State {
        uint32_t texture = 0;
        PixelBox scissor;
        uint8_t clipDepth = 0;
        Mode mode = Mode::Blend;
        bool depthTest = false;
        bool plain = false;  ///< colour alone, no texture: a third of the work where pixels are drawn by software
        bool operator==(const State&) const = default;
    };

    State state;  ///< for what is added next

    bool empty() const { return indicesUsed == 0; }
    bool endsPlain() const { return !commands.empty() && commands.back().state.plain; }
    /// Room for so many vertices and indices; the first vertex has the number in `base`.
    struct Room {
        FlatVertex* vertices;
        uint32_t* indices;
        uint32_t base;
    };
    Room add(uint32_t vertexCount, uint32_t indexCount) {
        if (commands.empty() || !(commands.back().state == state)) commands.push_back({state, indicesUsed, 0});
        if (verticesUsed + vertexCount > vertexStore.size()) vertexStore.resize((verticesUsed + vertexCount) * 2);
        if (indicesUsed + indexCount > indexStore.size()) indexStore.resize((indicesUsed + indexCount) * 2);
        Room room{&vertexStore[verticesUsed], &indexStore[indicesUsed], verticesUsed};
        verticesUsed += vertexCount;
        indicesUsed += indexCount;
        commands.back().count += indexCount;
        return room;
    }
    /// Corners in the order lower left, lower right, upper right, upper left.
    FlatVertex* addQuad() {
        Room room = add(4, 6);
        uint32_t b = room.base, *i = room.indices;
        i[0] = b, i[1] = b + 1, i[2] = b + 2, i[3] = b, i[4] = b + 2, i[5] = b + 3;
        return room.vertices;
    }

    uint32_t size() const { return indicesUsed; }
    /// Shows `seen` each triangle that waits to be drawn, with its place among them.
    template <class Seen>
    void eachTriangle(const Seen& seen) const {
        for (const Command& command : commands)
            for (uint32_t i = command.first; i < command.first + command.count; i += 3) {
                const FlatVertex* corners[3];
                for (uint32_t k = 0; k < 3; ++k) corners[k] = &vertexStore[indexStore[i + k]];
                seen(i, command.state, corners);
            }
    }

    void flush();
    void addTo(Fingerprint& frame) const;
    void drop() {  ///< without drawing
        commands.clear();
        verticesUsed = indicesUsed = 0;
    }

    int left = 0;       ///< where the virtual screen begins in the window, in pixels
    int drawCalls = 0;  ///< since somebody set it to 0

private:
    struct Command {
        State state;
        uint32_t first, count;
    };
    void apply(const State& next);

    std::vector<FlatVertex> vertexStore;
    std::vector<uint32_t> indexStore;
    std::vector<Command> commands;
    uint32_t verticesUsed = 0, indicesUsed = 0;
    void prepare();
    void upload();

    uint32_t texturedProgram = 0, plainProgram = 0;
    // Several, taken in turn: the graphics processor may still read those of the last frames.
    struct Buffers {
        uint32_t vertexArray = 0, vertices = 0, indices = 0;
        size_t vertexRoom = 0, indexRoom = 0;
    };
    Buffers buffers[4];
    uint32_t turn = 0;
};

}  // namespace engine
