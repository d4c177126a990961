#pragma once
#include "engine/ui/scroll_view.h"

namespace engine {

/// Pages side by side, each as large as the view; it always comes to rest on one of them.
class PageView : public ScrollView {
public:
    PageView() : ScrollView(false, true) {}
    std::function<void(int)> onPageChanged;
    float flick = 300;  ///< let go faster than this, it moves on to the next page

    Object& addPage(std::string_view name = "Page");
    int pages() const { return count; }
    int page() const { return current; }
    void goTo(int page, bool glide = true);

    void update() override;

protected:
    std::optional<Vec2> rest(Vec2 offset, Vec2 speed) const override;

private:
    int count = 0, current = 0;
};

/// One dot a page, the current one marked.
class PageDots : public Behaviour {
public:
    explicit PageDots(PageView& view) : view(view) {}
    Color dot = rgb(0x3B2A52, 0.25f), marked = rgb(0x3B2A52);
    float radius = 10, gap = 24;
    void draw(Painter& p) override;

private:
    Ref<PageView> view;
};

}  // namespace engine
