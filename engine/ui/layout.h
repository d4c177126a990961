#pragma once
#include <vector>

#include "engine/scene/object.h"

namespace engine {

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    constexpr Padding(float all = 0) : left(all), right(all), top(all), bottom(all) {}
    constexpr Padding(float left, float right, float top, float bottom)
        : left(left), right(right), top(top), bottom(bottom) {}
    constexpr bool operator==(const Padding&) const = default;
};

/// Puts its object's active children in their places, whenever one of them came, went or changed its size.
class Layout : public Behaviour {
public:
    Vec2 spacing{24, 24};
    Padding padding;
    Vec2 align{0.5f, 0.5f};  ///< of the children within the box: (0,0) lower left … (1,1) upper right
    bool fits = false;       ///< the object takes the size of its content, the way this layout grows

    Layout& fitted() { return fits = true, *this; }
    Layout& padded(Padding p) { return padding = p, *this; }

    void arrange();  ///< at once, for those who need the places before the frame's end
    void lateUpdate() override { arrange(); }

protected:
    struct Item {
        Object* object;
        Vec2 size;
        Vec2 corner;  ///< upper left, from the upper left of the content, y down
        bool operator==(const Item& o) const { return object == o.object && size == o.size; }
    };
    /// Sets the corners; tells the size of the whole.
    virtual Vec2 place(std::vector<Item>& items, Vec2 room) = 0;
    virtual Vec2 grows() const = 0;  ///< 1 for each axis that fits() applies to

private:
    struct Seen {
        std::vector<Item> items;
        Vec2 size, spacing, align;
        Padding padding;
        bool fits = false;
        bool operator==(const Seen&) const = default;
    } seen, now;
};

class Row : public Layout {
public:
    explicit Row(float gap = 24) { spacing = {gap, gap}; }

protected:
    Vec2 place(std::vector<Item>& items, Vec2 room) override;
    Vec2 grows() const override { return {1, 0}; }
};

class Column : public Layout {
public:
    explicit Column(float gap = 24) { spacing = {gap, gap}, align = {0.5f, 1}; }

protected:
    Vec2 place(std::vector<Item>& items, Vec2 room) override;
    Vec2 grows() const override { return {0, 1}; }
};

/// Cells of one size, from the upper left, row by row. The children take the size of their cell.
class Grid : public Layout {
public:
    explicit Grid(Vec2 cell, int columns = 0) : cell(cell), columns(columns) { align = {0.5f, 1}; }
    Vec2 cell;
    int columns;  ///< 0: as many as there is room for

protected:
    Vec2 place(std::vector<Item>& items, Vec2 room) override;
    Vec2 grows() const override { return {0, 1}; }
};

}  // namespace engine
