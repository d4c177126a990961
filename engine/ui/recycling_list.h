#pragma once
#include "engine/ui/scroll_view.h"

namespace engine {

/// Thousands of rows of one height with only as many objects as can be seen.
class RecyclingList : public ScrollView {
public:
    using Make = std::function<void(Object& row)>;             ///< builds a row without its data, once for each object
    using Show = std::function<void(Object& row, int index)>;  ///< fills it whenever it comes to stand for another

    void rows(int count, float height, float spacing, Make make, Show show);
    void setCount(int count);
    void refresh();  ///< the data changed: fills all rows anew
    void reveal(int index, bool glide = true);

    void update() override;

private:
    struct Row {
        Ref<Object> object;
        int index = -1;
    };
    void fill();
    std::vector<Row> pool;
    int count = 0;
    float height = 0, spacing = 0;
    Make make;
    Show show;
};

}  // namespace engine
