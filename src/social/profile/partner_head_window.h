// The player's own profile: his account, the settings and his name card, with one page at a time beside them. An avatar
// that he picks shows at once, and is sent when he leaves.
#pragma once
#include "figures/preview_ctrl.h"
#include "social/profile/head.h"
#include "social/profile/pages/name_card_page.h"
#include "social/profile/settings_menu.h"
#include "ui/my_page.h"

namespace game {

struct HeadIconData;
struct HeadIconFrameData;

enum class PartnerHeadPageType {
    PartnerHeadIcon,
    PartnerHeadFrame,
    PartnerHeadDianFeng,  // the peak tournament's record
    PartnerHeadCountry,   // the kingdom's
    PartnerHeadFormation,
    Notification,
    PartnerHeadMsg,  // the records of the other modes
    PartnerSkill,
    PartnerCity,
};
template <> inline constexpr std::array pageNames<PartnerHeadPageType>{
    "PartnerHeadIcon", "PartnerHeadFrame", "PartnerHeadDianFeng", "PartnerHeadCountry", "PartnerHeadFormation",
    "Notification",    "PartnerHeadMsg",   "PartnerSkill",        "PartnerCity"};

enum class PartnerHeadBtnType { account, setting, namecard };

class PartnerHeadWindow : public MyPageWindow<PartnerHeadPageType> {
public:
    DECLARE_VIEW(PartnerHeadWindow)
    UI_LIST(SimpleBtn, mListBtn, {3})
    UI_LIST(Node, mListPageBtn, {8})  // named after their pages
    UI(Node, mTraAccount)
    UI(Node, mTraSetting)
    UI(Node, mTraCommon)
    UI(Node, mTraNameCard)
    UI(Node, mTrSkillCard)
    UI(SettingsMenu, mSettings)
    UI(Sprite, mSprHeadIcon)
    UI(Sprite, mSprHeadIconFrame)
    UI(PreviewCtrl, mPreviewCtrl)
    UI(Node, mTraHeadIconMark)
    UI(Label, mLabName)
    UI(Label, mLabID)
    UI(Label, mLabPartnerLevel)
    UI(Bar, sliExp)
    UI(Label, mLabNowExpValue)
    UI(Label, mLabMaxExpValue)
    UI(Label, mLabJingJiChang)    // arena rank
    UI(Label, mLabYongBingCount)  // heroes
    UI(Label, mLabDianFeng)       // peak rank
    UI(Label, mLabKingdom)
    UI(Label, mLabNCKingDom)  // from here on: the name card
    UI(Label, mLabArenaRank)
    UI(Label, mLabPeakRank)
    UI(Label, mLabPartnerCount)
    UI(Label, mLabAch)
    UI(Label, mLabStudent)
    UI(Label, mLabLegendRank)
    UI_LIST(Label, mListLabVortalBand, {2})  // on the name card, and of the account
    UI_LIST(NameCardFormationUI, mListFormationUI, {6})
    UI_ON(OnClickAccount)
    UI_ON(OnClickSetting)
    UI_ON(OnClickNameCard)
    UI_ON(OnClickChangeName)
    UI_ON(OnClickChangeCityPage)
    UI_ON(OnClickCloseWindow)

    PartnerHeadBtnType Type() const { return mType; }
    MyPage* ShownPage() const;  // none: it is closed
    bool Shows(PartnerHeadPageType page) const { return GetCurrPage() == page && ShownPage(); }
    void ShowPage(PartnerHeadPageType page);   // in place of the one that shows
    void ClosePage(PartnerHeadPageType page);  // if it shows
    void DropNotificationPage();               // at once, for what takes its place

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnClickChangePage(Node& button) override;

private:
    void SetType(PartnerHeadBtnType type);
    void ChooseMode(PartnerHeadBtnType type);
    void RefreshActive();
    void CloseAllPage();
    bool AskKingdomRecord();

    void RefreshAccount();
    void RefreshIconMark();
    void RefreshRankMsg();
    void RefreshMsg();
    void OnRefreshFormation();
    void OnClickFormationUI(const PartnerPtr& hero);
    void OnLoadServerName(const std::string& name);
    void ChangeHeadIcon(const HeadIconData& icon);
    void ChangeHeadFrameIcon(const HeadIconFrameData& frame);
    void ChangeIconModel();
    void SendPickedHead() const;

    Kept<PartnerHeadBtnType> mType{this, PartnerHeadBtnType::account};
    Kept<Head> picked_{this};                         // 0: that part is still the player's own
    const HeadIconFrameData* nowFrameData = nullptr;  // none: it has no row
    const HeadIconData* nowHeadIconData = nullptr;
    bool isCountry = false;
};

}  // namespace game
