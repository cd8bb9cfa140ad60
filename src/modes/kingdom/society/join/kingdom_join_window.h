// For a player without a kingdom: he finds one and applies, or founds his own. Invitations: kingdom_invite_page.h.
#pragma once
#include "modes/kingdom/society/join/kingdom_list_page.h"

namespace game {

enum class KingdomJoinPageType { KingdomJoin = 0, KingdomInvite = 1 };
template <> inline constexpr std::array pageNames<KingdomJoinPageType>{"KingdomJoin", "KingdomInvite"};

class KingdomJoinWindow : public MyPageWindow<KingdomJoinPageType> {
public:
    DECLARE_VIEW(KingdomJoinWindow)
    UI_ON(OnClickClose)
    void OnInitWindow() override;
    void OnRegisterEvent() override;

private:
    void OnLoadKingdom();
};

class KingdomUI : public KingdomCell {
public:
    DECLARE_VIEW(KingdomUI)
    UI(Label, mLabNum)
    UI(Label, mLabFlag)  // the player has applied
    void OnShow(const KingdomPtr& kingdom) override;

private:
    int Place() const override { return Data()->msg.rank != 0 ? Data()->msg.rank : KingdomCell::Place(); }
};

class KingdomJoinPage : public KingdomListPage {
public:
    DECLARE_VIEW(KingdomJoinPage)
    UI(Input, mInput)
    UI(Node, mTrEmpty)  // the button that empties it
    UI(Node, mTrNone)
    UI(Label, mLabJoin)
    UI_EVENT(change, OnInputUpdate)
    UI_ON(OnClickEmpty)
    UI_ON(OnClickFind)
    UI_ON(OnClickJoin)
    UI_ON(OnClickBuild)
    void OnOpenPage() override;

private:
    void OnLoadKingdom() override;
    void ShowTip() override;
    void search(const std::string& name);
    void refreshJoinButton();

    Kept<std::string> sought_{this};
    double lastTap_ = -1;  // on the button that applies and withdraws
};

class KingdomBuildTip : public MyWindow {
public:
    DECLARE_VIEW(KingdomBuildTip)
    UI(Label, mLabMoney)
    UI(Input, mInputName)
    UI(Input, mInputDes)
    UI_ON(OnClickOK)
    UI_ON(OnClickCannel)
    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
};

}  // namespace game
