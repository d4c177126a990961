#pragma once
#include "engine/scene/object.h"
#include "platform/shop/product_category.h"

namespace Tovani {

/// A bubble beside a button that explains one of the shop's promotions, and leads into it.
class TipController : public engine::Behaviour {
public:
    static TipController* Get();  ///< none where the scene shows no interface

    void Show(Promotion promotion, const engine::Object& anchor);
    void OnEnter();
    void OnClose();
    bool onBack() override;

private:
    void build(std::string text, bool appears);

    Promotion tipType = Promotion::challenge;
    engine::Vec2 place;  ///< the bubble's lower edge
    engine::Ref<engine::Object> bubble;
};

}  // namespace Tovani
