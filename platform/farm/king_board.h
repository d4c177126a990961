#pragma once
#include "engine/draw/painter.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "platform/gameframework/fruit/king_user.h"

namespace Tovani {

/// The king's board: who reigns, in which year of his era, and his income as it grows. A tap tells more.
class KingController : public engine::Button {
public:
    static std::string eraLine(const KingUser& king);  ///< each hour of the reign is a year
    void SetData(const KingUser* data);

    void awake() override;
    void start() override;
    void draw(engine::Painter& p) override;

private:
    engine::Label *kingName = nullptr, *money = nullptr, *score = nullptr, *era = nullptr;
};

/// At most six characters of it; without a king, the farm's own old gardener.
std::string shortKingName(const KingUser* king);

}  // namespace Tovani
