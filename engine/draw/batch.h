#pragma once
#include <cstdint>
#include <vector>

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

    bool empty() const { return indexCount_ == 0; }
    /// Room for so many vertices and indices; the first vertex has the number in `base`.
    struct Room {
        FlatVertex* vertices;
        uint32_t* indices;
        uint32_t base;
    };
    Room add(uint32_t vertexCount, uint32_t indexCount) {
        if (commands_.empty() || !(commands_.back().state == state)) commands_.push_back({state, indexCount_, 0});
        if (vertexCount_ + vertexCount > vertices_.size()) vertices_.resize((vertexCount_ + vertexCount) * 2);
        if (indexCount_ + indexCount > indices_.size()) indices_.resize((indexCount_ + indexCount) * 2);
        Room room{&vertices_[vertexCount_], &indices_[indexCount_], vertexCount_};
        vertexCount_ += vertexCount;
        indexCount_ += indexCount;
        commands_.back().count += indexCount;
        return room;
    }
    /// Corners in the order lower left, lower right, upper right, upper left.
    FlatVertex* addQuad() {
        Room room = add(4, 6);
        uint32_t b = room.base, *i = room.indices;
        i[0] = b, i[1] = b + 1, i[2] = b + 2, i[3] = b, i[4] = b + 2, i[5] = b + 3;
        return room.vertices;
    }

    void flush();
    void drop() {  ///< without drawing
        commands_.clear();
        vertexCount_ = indexCount_ = 0;
    }

    int left = 0;       ///< where the virtual screen begins in the window, in pixels
    int drawCalls = 0;  ///< since somebody set it to 0

private:
    struct Command {
        State state;
        uint32_t first, count;
    };
    void apply(const State& next);

    std::vector<FlatVertex> vertices_;
    std::vector<uint32_t> indices_;
    std::vector<Command> commands_;
    uint32_t vertexCount_ = 0, indexCount_ = 0;
    void prepare();
    void upload();

    uint32_t texturedProgram_ = 0, plainProgram_ = 0;
    // Several, taken in turn: the graphics processor may still read those of the last frames.
    struct Buffers {
        uint32_t vertexArray = 0, vertices = 0, indices = 0;
        size_t vertexRoom = 0, indexRoom = 0;
    };
    Buffers buffers_[4];
    uint32_t turn_ = 0;
};

}  // namespace engine
