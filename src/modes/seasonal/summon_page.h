// The page on which an event's hero is summoned with ten of his contracts. Heirs' layouts are "like" SummonPage.
#pragma once
#include "model/fwd.h"
#include "ui/my_page.h"

namespace game {

class SummonPage : public MyPage {
public:
    using Self = SummonPage;
    UI(Label, mLabTitle)  // the event's dates
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabPartnerCount)
    UI(Node, mTrBtn)
    UI_ON(OnClickItem)
    UI_ON(OnClickRecharge)
    UI_ON(OnClickPartner)

    void OnRegisterEvent() override;
    void OnOpenPage() override;

protected:
    virtual int Hero() const = 0;
    virtual std::string Dates() const = 0;
    virtual void Summon() = 0;     // the request
    virtual void OnHeroShown() {}  // not without his row

private:
    int contracts() const;
    bool ownsHero() const;
    void showProgress();

    ItemInfoPtr mItem;  // his contract; none: his row is missing
};

}  // namespace game
