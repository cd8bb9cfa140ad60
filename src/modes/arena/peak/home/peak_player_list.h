// The finalists by their supporters, or the final ranking.
#pragma once
#include "schema/peak.wire.h"
#include "ui/view_base.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class PeakPlayerList;

class PeakSupportUI : public ScrollCell<NFMsg::MsgPeakPlayer> {
public:
    DECLARE_VIEW(PeakSupportUI)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprRank)
    UI(Label, mLabRank)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabSupport)
    UI(Sprite, mSprFlag)  // the player supports him
    UI_ON(OnClickRank)

    PeakPlayerList* list = nullptr;
    void OnShow(const NFMsg::MsgPeakPlayer& info) override;
};

class PeakPlayerList : public ui::View {
public:
    DECLARE_VIEW(PeakPlayerList)
    UI(Label, mLabSupport)
    UI(BetterScrollView, mScrollRank, ui::cell<PeakSupportUI>())

    std::function<void(std::int64_t player)> actionClickPlayer;
    void ShowFinalists(std::vector<NFMsg::MsgPeakPlayer> players);
    void ShowRanking(std::vector<NFMsg::MsgPeakPlayer> players, bool fromStart);
    void CountOwnSupport();            // the server has confirmed it
    void Choose(std::int64_t player);  // 0: nobody
    std::int64_t Chosen() const { return playerId; }
    void onCreated() override;

private:
    void showSupports(bool fromStart);
    NFMsg::MsgPeakPlayer* supported();

    std::vector<NFMsg::MsgPeakPlayer> supportPlayerList;
    std::int64_t playerId = 0;
};

}  // namespace game
