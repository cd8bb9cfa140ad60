// The members or the applicants, and what the player's post may do with the chosen one.
#pragma once
#include "modes/kingdom/society/kingdom_widgets.h"
#include "modes/kingdom/society/pages/kingdom_member_ui.h"
#include "schema/kingdom.wire.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

enum class KingdomPost;

class KingdomMemberPage : public SplitPage {
public:
    DECLARE_VIEW(KingdomMemberPage)
    enum class List { members = 0, applicants = 1 };

    UI_LIST(SimpleBtn, mBtns, {2})  // by List
    UI(Node, mTrMemberFlag)         // applicants wait
    UI_LIST(Label, mLabTitles, {5})
    UI(BetterScrollView, mScroll, ui::cell<KingdomMemberUI>())
    UI(Node, mTrNone)  // of the applicants

    // ---- the chosen player
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI_LIST(Label, mLabList, {7})
    UI_LIST(Node, mTrBtns, {3})  // friendship; accept or appoint; refuse or expel
    UI(Label, mLabBtn1)
    UI(Label, mLabBtn2)
    UI(Node, mTrChat)
    UI(Node, mTrLine)
    UI(Node, trRecallBtn)
    UI(Node, mTrPost)
    UI_LIST(Node, mGoBtns, {4})  // king, bishop, suzerain, knight
    UI_ON(OnClickBtn0)
    UI_ON(OnClickBtn1)
    UI_ON(OnClickBtn2)
    UI_ON(OnClickChat)
    UI_ON(OnClickRecallBtn)

    void OnClickMember(std::int64_t player);  // a second tap drops the choice
    std::int64_t Chosen() const { return id; }

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;
    void OnClosePage() override;

private:
    void RefreshBtn();
    void RefreshUI(bool isTold = false);  // the server has just told the list
    void OnClickChangePage(List list);
    void dropChoice();
    void ask(std::int64_t player);
    void OnQueryKingdomMember(const NFMsg::QueryKingdomMemberAck& ack);
    void showLines();
    void showButtons(bool absentKing);
    bool clickedForOther() const;  // for whom the panel shows, who isn't the player
    void answerApplicant(bool accept);
    void ShowPosts(bool show);
    void OnClickPost(KingdomPost post);

    Kept<List> type{this, List::members};
    Kept<std::int64_t> id{this};       // 0: nobody
    std::int64_t asked_ = 0;           // whose details are to come, or were the last
    NFMsg::QueryKingdomMemberAck msg;  // the details that are shown
};

}  // namespace game
