// The home of a kingdom's member.
#pragma once
#include "modes/kingdom/members_window.h"
#include "ui/my_page.h"

namespace game {

enum class KingdomPageType { KingdomMsg = 0, KingdomMember = 1, KingdomEvent = 2, KingdomRank = 3 };
template <>
inline constexpr std::array pageNames<KingdomPageType>{"KingdomMsg", "KingdomMember", "KingdomEvent", "KingdomRank"};

class KingdomWindow : public MyPageWindow<KingdomPageType>, public MembersWindow {
public:
    DECLARE_VIEW(KingdomWindow)
    UI(Label, mLabName)
    UI(Node, mTrDetail)      // the help button
    UI(Node, mTrMemberFlag)  // applicants wait
    UI(Node, mTrDot)         // of the events
    UI_ON(OnClickTipDetail)
    UI_ON(OnClickClose)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnRefreshPage() override;

private:
    void OnLoadKingdom();
    void showName();
};

// Asks whether the king is to be recalled, or says why not. `asked` runs when the request has gone out.
void AskForRecall(std::function<void()> asked = {});

}  // namespace game
