#pragma once
#include "engine/ui/recycling_list.h"
#include "platform/home/base_rows.h"
#include "platform/home/bottle_pictures.h"
#include "platform/kit/radio_group.h"

namespace Tovani {

/// The player's base, over the home: wallet, treasures and conversations, one at a time in one list.
class MyBaseManager : public engine::Behaviour {
public:
    static MyBaseManager* Get();  ///< none away from the home

    void Show();
    void OnClose();

    void awake() override;
    bool onBack() override;

private:
    enum Tab { wallet, treasure, bottles };
    void choose(int tab);
    void onClickBottleRelation();
    void onClickBottleMessages();
    void SendEx(const engine::TextInput& input);

    void fill(std::vector<BaseListData> entries, const char* whenEmpty);
    void buildRow(engine::Object& row, const BaseListData& entry);
    /// Empties the list and asks behind the veil.
    void beginLoading();
    /// False when the answer is of no use; the player may then try `again`.
    bool endLoading(const ModelBase* answer, std::function<void()> again);
    void say(ContractResManager::Status status, const char* sentence);

    engine::Label* subTitle = nullptr;
    Game::RadioGroup* tabs = nullptr;
    engine::RecyclingList* listView = nullptr;
    engine::Object* backBottle = nullptr;
    engine::Ref<engine::Object> notice;
    std::vector<BaseListData> mList;
    DriftBottleRelation bottleRelation;  ///< opened last
    std::string draft;                   ///< of a reply to it; rows come and go
};

}  // namespace Tovani
