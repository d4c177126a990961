#pragma once
#include "engine/ui/recycling_list.h"
#include "platform/look/list_data_source.h"

namespace Tovani {

/// The hub's page: whatever is put on its content above `sheetTop`, then a sheet with the fixed cards and the rows.
class ShopListViewController : public engine::Behaviour {
public:
    explicit ShopListViewController(float sheetTop) : sheetTop(sheetTop) {}
    engine::Object& content() { return listView->content(); }

    float scrolled() const { return listView->offset().y; }

    void OnJumpToStart() { listView->scrollTo({}); }
    void OnRefreshCount() { setItemCount(source.TotalItemCount()); }
    void OnSetItemCount() { setItemCount(0); }

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    float stackCards(float top);  ///< tells where they end
    void setItemCount(int count);

    float sheetTop;
    look::ListDataSource source;
    engine::RecyclingList* listView = nullptr;
    engine::Object* upButton = nullptr;
};

}  // namespace Tovani
