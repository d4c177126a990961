#pragma once

#include <string>
#include <vector>

#include "engine/ui/scroll_view.h"
#include "platform/farm/fruit_view.h"
#include "platform/gameframework/fruit/farm_tree_user.h"

namespace Tovani {

/// The farm tree on the screen: a trunk that grows away from the viewer, with a fruit for each game. Places along
/// it count fruits from the root, and may lie between two of them.
class TreeController : public engine::ScrollView {
public:
    static inline engine::Ref<TreeController> Instance;
    static inline engine::Ref<FruitView> CurrentFruitView;
    static inline std::string& CurrentDappid = FarmTreeUser::CurrentDappid;

    void awake() override;
    void start() override;
    void update() override;
    void draw(engine::Painter& p) override;

    /// Lays the fruits out as the player's record has them.
    void SetupTree();
    /// Brings the current fruit to where it's seen best.
    void SetLocation(bool glide = true);

    float sizeAt(float place) const;  ///< of things up there: 1 near the lower edge of the screen
    float heightAt(float place) const;
    float altitude() const;  ///< of the view: 0 at the root to 1 at the top

private:
    float viewed() const;  ///< the place that stands near the lower edge
    void show(float place, bool glide);

    std::vector<FruitView*> fruits;
    int open = 0;
};

}  // namespace Tovani
