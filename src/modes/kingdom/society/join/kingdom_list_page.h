// A list of kingdoms beside the chosen one's details: the base of the join page and of the ranking.
#pragma once
#include "modes/kingdom/society/join/kingdom_detail_panel.h"
#include "modes/kingdom/society/kingdom_society.h"
#include "modes/kingdom/society/kingdom_widgets.h"

namespace game {

class KingdomCell : public ScrollCell<KingdomPtr> {
public:
    DECLARE_VIEW(KingdomCell)
    UI(Sprite, mSprBK)
    UI(Sprite, mSprRank)
    UI(Label, mLabRank)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Label, mLabValue)
    UI_ON(OnClickItem)
    void OnShow(const KingdomPtr& kingdom) override;  // an heir adds its columns

protected:
    virtual int Place() const { return CurIndex() + 1; }
};

class KingdomListPage : public SplitPage {
public:
    using Self = KingdomListPage;
    UI(BetterScrollView, mScroll, ui::cell<KingdomCell>())
    UI(KingdomDetailPanel, mDetail)

    void OnClickKingdom(const KingdomPtr& kingdom);  // a second tap drops the choice
    const KingdomPtr& Chosen() const { return mKingdomInfo; }

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnClosePage() override;

protected:
    virtual void OnLoadKingdom() = 0;  // calls ShowKingdoms
    virtual void ShowTip();
    void ShowKingdoms(const std::vector<KingdomPtr>& list, bool fromStart);  // the choice stays, by its id
    Kept<KingdomDetailPanel::Tab> type{this, KingdomDetailPanel::Tab::record};
    KeptEntry<std::int64_t> chosen_{this};

private:
    void choose(const KingdomPtr& kingdom);  // nothing is known of it yet but what is listed
    void dropChoice();
    void askDetails();
    void OnClickChangePage(KingdomDetailPanel::Tab tab);
    void OnQueryKingdom(const NFMsg::QueyKingdomJoinAck& ack);
    void OnLoadKingdomMember(std::int64_t kingdom, const KingdomSociety::Members& list);

    KingdomPtr mKingdomInfo;            // the chosen one, as it is listed
    NFMsg::QueyKingdomJoinAck record_;  // empty until it is told
    KingdomSociety::Members members;
    bool membersTold_ = false;
};

}  // namespace game
