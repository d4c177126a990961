#pragma once
#include "engine/ui/scroll_view.h"

namespace engine {

/// Thousands of rows with only as many objects as can be seen.
class RecyclingList : public ScrollView {
public:
    using Make = std::function<void(Object& row)>;             ///< builds a row without its data, once for each object
    using Show = std::function<void(Object& row, int index)>;  ///< fills it whenever it comes to stand for another

    void rows(int count, float height, float spacing, Make make, Show show);
    void setCount(int count);
    /// Rows that differ; none may be lower than the height given to rows().
    void setHeights(const std::vector<float>& heights);
    float lead = 0;  ///< room above the first row, for other things on the content; set it first
    void refresh();  ///< the data changed: fills all rows anew
    void reveal(int index, bool glide = true);

    void update() override;

private:
    struct Row {
        Ref<Object> object;
        int index = -1;
    };
    void fill();
    void fit();
    float topOf(int index) const;
    int rowAt(float y) const;
    std::vector<float> tops;  ///< of rows that differ, and of the one after the last
    std::vector<Row> pool;
    int count = 0;
    float height = 0, spacing = 0;
    Make make;
    Show show;
};

}  // namespace engine
