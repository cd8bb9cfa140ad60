// The ways to all that a kingdom does.
#pragma once
#include "core/attribute_name.h"
#include "ui/my_page.h"

namespace game {

class KingdomEventPage : public MyPage {
public:
    DECLARE_VIEW(KingdomEventPage)
    static constexpr int remindedTaxes = 2;  // payments in gold
    enum class Entry { taxes, tasks, map, war, technology, market, stronghold };

    UI_LIST(Node, mBtns, {7})  // by Entry
    UI(Label, mLabTech)
    UI(Sprite, mSprTech)
    UI(Node, mTrTaxesFlag)
    UI(Node, mTrTaskFlag)
    UI(Node, mTrMapFlag)
    UI(Node, mTrWarFlag)
    UI(Node, trShopDot)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void OnClickChangePage(Entry entry);
    void OnTeamPropertyChange(AttributeName name);
};

}  // namespace game
