// The player's records as the server reports them: in the peak tournament, in his kingdom, and in the other modes.
#pragma once
#include "social/profile/pages/side_page.h"

namespace game {

class PartnerHeadDianFengPage : public SidePage {
public:
    DECLARE_VIEW(PartnerHeadDianFengPage)
    UI(Node, mTraListRank)
    UI(Node, mTraNoRank)
    UI_LIST(Label, mListLabRankMsg, {6})
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void RefreshRankMsg();
};

class PartnerHeadCountryPage : public SidePage {
public:
    DECLARE_VIEW(PartnerHeadCountryPage)
    UI_LIST(Label, mLabList, {4})
    PartnerHeadCountryPage() : SidePage(0) {}
    void OnRegisterEvent() override;
    void OnOpenPage() override;
};

// Shows whichever of the two records came last.
class PartnerHeadMsgPage : public SidePage {
public:
    DECLARE_VIEW(PartnerHeadMsgPage)
    UI_LIST(Label, mLabList, {6})
    PartnerHeadMsgPage() : SidePage(0) {}
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshRankMsg();
};

}  // namespace game
