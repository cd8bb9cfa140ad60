// The war's window. Its first tab is the sign-up until the kingdom is matched, and then the war map.
#pragma once
#include "modes/kingdom/members_window.h"
#include "ui/my_page.h"

namespace game {

enum class KingdomWarPageType { KingdomWarMain, KingdomWarReward, KingdomWarRank, KingdomWarSpoil, KingdomWarSign };
template <> inline constexpr std::array pageNames<KingdomWarPageType>{
    "KingdomWarMain", "KingdomWarReward", "KingdomWarRank", "KingdomWarSpoil", "KingdomWarSign"};

class KingdomWarWindow : public MyPageWindow<KingdomWarPageType>, public MembersWindow {
public:
    DECLARE_VIEW(KingdomWarWindow)
    UI(Label, mLabName)
    UI(Node, tipTrans)
    UI(Node, mTrDot)  // of the spoils
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    static void Show();  // on the tab of the war
    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnRefreshPage() override;
    void OnClickChangePage(Node& button) override;

private:
    void showPage(KingdomWarPageType page);
    bool query = false;  // the time of matching has passed, and the server was asked
};

}  // namespace game
