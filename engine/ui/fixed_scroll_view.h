#pragma once
#include "engine/ui/hit.h"
#include "engine/ui/scroll_view.h"

namespace engine {

/// For a short list to pick from: it stays where the finger leaves it, and never passes its ends.
class FixedScrollView : public ScrollView {
public:
    using ScrollView::ScrollView;

    void onPress(const Touch& touch) override { last = toLocal(object(), touch.position); }
    void onDrag(const Touch& touch) override {
        const Vec2 now = toLocal(object(), touch.position), by = now - std::exchange(last, now);
        scrollTo(offset() + Vec2{-by.x, by.y}, false);
    }

private:
    Vec2 last;
};

}  // namespace engine
