#pragma once
#include <memory>

#include "engine/ui/recycling_list.h"
#include "platform/account/request.h"
#include "platform/look/pieces.h"

namespace Tovani {

/// A sheet over the scene with a list of any length: kings, tributes, rankings.
///
///     ListPanel::open({.title = "历代国王", .picture = "crown"})->load<King>(fetchKings, buildRow);
class ListPanel : public engine::Behaviour {
public:
    struct Options {
        std::string title;
        const char* picture = "trophy";  ///< stands out over the upper edge
        Game::Palette palette = Game::Palette::apple;
        float rowHeight = 164;
        bool gems = true;  ///< shows the player's lucky gems
        std::string empty = "这里还空着呢";
        float strip = 0;  ///< room above the rows
    };
    static constexpr float rowWidth = 984;
    /// Builds what a row shows onto its white card, anew whenever the card comes to stand for another row.
    using Bind = std::function<void(engine::Object& row, int index)>;

    static ListPanel* open(Options options);  ///< none where the scene shows no interface
    explicit ListPanel(Options options) : options(std::move(options)) {}

    void rows(int count, Bind bind);
    engine::Object& strip() { return *object().find("Strip"); }

    /// Fetches the rows behind the veil. When `fetch` gives nothing, the player is told and may try again.
    template <class Row>
    void load(std::function<void(Callback<std::vector<Row>>)> fetch,
              std::function<void(engine::Object& row, const Row& data, int index)> bind) {
        beginLoading([=, this] { load<Row>(fetch, bind); });
        fetch([self = engine::Ref(*this), bind](const std::vector<Row>* answer) {
            if (!self || !self->endLoading(answer != nullptr)) return;
            self->rows(static_cast<int>(answer->size()), [bind, all = *answer](engine::Object& row, int index) {
                bind(row, all[static_cast<std::size_t>(index)], index);
            });
        });
    }

    /// A medal for the first three rows, the place's number for the others.
    static void rank(engine::Object& row, engine::Vec2 centreFromTopLeft, int index);

    void refresh(int count) { listView->setCount(count); }  ///< the list stays where it was moved to
    void OnClose();

    void awake() override;
    void draw(engine::Painter& p) override;
    bool onBack() override;

private:
    void beginLoading(std::function<void()> again);
    bool endLoading(bool answered);
    void say(const char* friendIcon, std::string sentence);

    Options options;
    engine::RecyclingList* listView = nullptr;
    engine::Ref<engine::Object> notice;
    std::function<void()> retry;
    bool closing = false;
};

}  // namespace Tovani
