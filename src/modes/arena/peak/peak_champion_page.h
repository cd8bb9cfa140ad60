// The champions of past seasons, and the final standings of the chosen one.
#pragma once
#include "schema/peak.wire.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PeakChampionUI : public ScrollCell<NFMsg::MsgPeakChampion> {
public:
    DECLARE_VIEW(PeakChampionUI)
    UI(Sprite, mSprBk)
    UI(Label, mLabIndex)
    UI(Label, mLabTime)
    UI(Sprite, mSprIcon1)
    UI(Label, mLabName1)
    UI(Sprite, mSprIcon2)
    UI(Label, mLabName2)
    UI_ON(OnClickChampion)

    std::function<void(int id)> actionClickChampion;
    std::function<bool(int id)> funcSelect;
    void OnShow(const NFMsg::MsgPeakChampion& season) override;
};

class PeakPlayerUI : public ScrollCell<NFMsg::MsgPeakHistoryPlayer> {
public:
    DECLARE_VIEW(PeakPlayerUI)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprRank)
    UI(Label, mLabRank)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    void OnShow(const NFMsg::MsgPeakHistoryPlayer& player) override;
};

class PeakChampionPage : public MyPage {
public:
    DECLARE_VIEW(PeakChampionPage)
    UI(Node, mTrLeft)
    UI(BetterScrollView, mScroll1, ui::cell<PeakChampionUI>())
    UI(Node, mTrRight)
    UI(BetterScrollView, mScroll2, ui::cell<PeakPlayerUI>())

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void OnQueryPeakChampion(std::vector<NFMsg::MsgPeakChampion> seasons);
    void OnQueryPeakChampionPlayer(const NFMsg::LoadPeakChampionListAck& standings);
    void OnClickChampion(int id);

    int historyId = 0;  // of the chosen season's record
};

}  // namespace game
