#pragma once
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "platform/shop/product_category.h"

namespace Tovani {

struct TopCategory {
    int number;
    const char *name, *picture;
};
inline constexpr TopCategory topCategories[] = {{1, "兴趣", "guitar"},       {2, "箱包", "handbag"},
                                                {3, "配饰", "watch"},        {6, "美妆", "lipstick"},
                                                {7, "运动", "running-shoe"}, {8, "生活", "teapot"}};

/// What lies behind the hub's view: the parts of one category, as tiles along a bow.
class MenuController : public engine::Behaviour {
public:
    static MenuController* Get();  ///< none away from the hub
    static bool isShown();

    static constexpr engine::Color backs[] = {engine::rgb(0xFFE4DF), engine::rgb(0xE1EFFF), engine::rgb(0xFFEFCB),
                                              engine::rgb(0xE2F5E4), engine::rgb(0xEFE6FF)};
    static engine::Color GetBackSprite();
    /// Where so many tiles come to rest, from the bow's middle.
    static std::vector<engine::Vec2> bow(int count);

    void Show(int cat);
    void OnClose();

    void awake() override;
    bool onBack() override;

private:
    void load();
    void layOut(const std::vector<Category>& categories);
    void say(const char* sentence);

    int shownCategory = 0;
    engine::Label* title = nullptr;
    engine::Object* close = nullptr;
    engine::ScrollView* tiles = nullptr;
};

}  // namespace Tovani
