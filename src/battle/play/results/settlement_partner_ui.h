// A hero after a battle: its bar fills with the experience it has gained, level by level.
#pragma once
#include "model/fwd.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class SettlementPartnerUI : public ScrollCell<PartnerPtr> {
public:
    DECLARE_VIEW(SettlementPartnerUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Sprite, mSprBk)  // may be missing
    UI(Label, mLabLevel)
    UI(Bar, mSliExp)
    UI(Label, mLabExp)
    UI(Node, mTrLevelUp)

    std::function<int()> GetExp;  // what the hero has gained; it has that already
    void OnShow(const PartnerPtr& hero) override;
    void Show(const PartnerPtr& hero, int exp);  // outside a list view

    void onUpdate() override;

private:
    int GetInitLevel(int gained);
    float share(int exp, int level) const;
    void fillLevel(int level);
    void ShowLevelUp();

    PartnerPtr mPartner;
    int initLevel = 0;  // that the bar shows now
    float target = 0;
    bool startChange = false;
    std::int64_t mCurveId = 0;
};

}  // namespace game
