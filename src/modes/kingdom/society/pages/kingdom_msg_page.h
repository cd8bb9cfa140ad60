// The kingdom's card or the player's own, beside the log of what has happened.
#pragma once
#include "core/deferred_actions.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "schema/kingdom.wire.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class KingdomRecordUI : public ScrollCell<NFMsg::MsgKingdomRecord> {
public:
    DECLARE_VIEW(KingdomRecordUI)
    UI(Label, mLabTime)
    UI(Label, mLabDes)
    void OnShow(const NFMsg::MsgKingdomRecord& record) override;
    float GetUIHeight(const NFMsg::MsgKingdomRecord& record);  // shows its text, to measure it
};

class KingdomMsgPage : public SplitPage {
public:
    DECLARE_VIEW(KingdomMsgPage)
    enum class Card { kingdom = 0, player = 1 };
    UI_LIST(SimpleBtn, mBtns, {2})  // by Card
    UI_LIST(Label, mLabList, {8})
    UI(Node, mTrDes)  // edits the notice, or leaves the kingdom
    UI(Label, mLabBtn)
    UI_ON(OnClickDes)

    UI(Node, mTrKingdomCard)
    UI(Label, mLabKingdomID)
    UI(Label, mLabKingdomName)
    UI(Label, mLabDes)
    UI(Node, mTrReName)
    UI(Node, mTrLevelUp)
    UI_ON(OnClickQuit)  // renames
    UI_ON(OnClickLevelUp)
    UI_ON(OnClickMainTainTip)

    UI(Node, mTrPlayerCard)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabMyName)
    UI(Label, mLabPost)
    UI(Label, mLabTime)
    UI(Node, mTrRecall)
    UI(Label, mLabRecall)
    UI_ON(OnClickRecall)

    UI(BetterScrollView, mScroll, ui::cell<KingdomRecordUI>())
    UI(KingdomRecordUI, mKingdomRecordUI)  // only measures

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshUI();
    void showKingdomCard();
    void showPlayerCard();
    void showLines(const std::vector<std::string>& lines);

    Card type = Card::kingdom;
    FrameAction mItemFrameAction;
};

}  // namespace game
