// The looks of the main city. Once the server has changed it, the city is loaded anew.
#pragma once
#include "core/attribute_name.h"
#include "social/profile/pages/side_page.h"

namespace game {

struct MainCityData;

class PartnerCityUI : public ScrollCell<const MainCityData*> {
public:
    DECLARE_VIEW(PartnerCityUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprBK)
    UI(Label, mLabName)
    UI(Label, mLabPrice)
    UI(Sprite, mSprPrice)
    UI(Node, mTrEvent)  // lent for the time of an event
    UI_ON(OnClickCIty)
    engine::ui::Callback<const MainCityData&> actionClickCity;
    engine::ui::Callback<> actionClickCity2;  // as an offer

    void OnShow(const MainCityData* const& look) override;
    void SetInfo(int look, int price, int priceType);  // as an offer in the shop of the collect-words event
};

class PartnerCityPage : public LookPage {
public:
    DECLARE_VIEW(PartnerCityPage)
    UI(Node, mTrFrameDes)
    UI(Node, mTrBtn)  // puts it into use
    UI(Label, mLabLock)
    UI_ON(OnClickFrameDes)
    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshRightIconFrame() override;
    void RefreshDes(const MainCityData* look);
    void OnTeamAttributeChange(AttributeName name, int old, int now);
    const MainCityData* nowChangeFrame = nullptr;
};

}  // namespace game
