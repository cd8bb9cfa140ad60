// The formation window that most modes open before a fight. All that differs between them is in its ArrayRules.
// Its sources: array_window (life, buttons), array_window_heroes, array_window_grid, array_window_formations.
#pragma once
#include "formation/window/array_cells.h"
#include "formation/window/array_rules.h"
#include "formation/window/hero_filter.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/lineup_strip.h"
#include "ui/items/final_item_ui.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class ArrayWindow : public MyWindow {
public:
    DECLARE_VIEW(ArrayWindow)
    using Param = ArrayParam;
    static ArrayWindow* Open(Param param);
    // For the request of the fight that was just confirmed: its borrowed hero is the teacher's.
    static inline bool IsTeacher = false;

    UI(Node, mWdLeftTop)
    UI(Node, mWdLeftBottom)
    UI(Node, mWdRightBottom)
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(TouchArea, boxBk)
    UI(Label, mLabWindowName)
    UI(Label, mLabNeedCareer)
    UI(Node, trOK)
    UI(Node, trSetIndex)
    UI(Label, mLabBtn)
    UI(Label, mLabSaveBtn)
    UI_ON(OnClickOK)
    UI_ON(OnClickSetIndex)
    UI_ON(OnClickClose)

    // ---- the hero list
    UI(BetterScrollView, mScrollPartner, ui::cell<ArrayPartnerUI>())
    UI(Node, mTrSelect)
    UI(Label, mLabNoPartner)
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI(Node, mTrFriendBtn)
    UI(Label, mLabFriendCount)
    UI_LIST(SimpleBtn, mFriendBtns)  // by HeroSource
    UI(Node, mTrEternalBtns)
    UI(FinalItemUI, mEternalFinalItemUI1)
    UI(FinalItemUI, mEternalFinalItemUI2)
    UI_ON(OnChooseRace)
    UI_ON(OnCliskSelf)
    UI_ON(OnCliskFriend)
    UI_ON(OnClickTeacher)
    UI_ON(OnClickShowPartnerWindow)

    // ---- the grid, and what its heroes earn
    UI(FormationUICtrl, mFormationUI)
    UI(Label, mLabPartner)
    UI(Node, mTrArrayTip)
    UI(ArrayRaceUI, goRace)
    UI(Grid, gridRaces)
    UI(ScrollView, mScrollTeamRace)
    UI(Node, mTrEmo)
    UI(Node, mTrEffectPanel)
    UI(Node, mTrTree)
    UI(Label, mLabTreeCount)
    UI(Sprite, mSprTreeStar)
    UI_ON(OnClickArrayCountTip)

    // ---- saved formations
    UI(Label, mLabName)
    UI(Node, mTrChangeName)
    UI(Sprite, mSprFormationIndex)
    UI(Node, mTrSelectFormatu)
    UI(BetterScrollView, mScrollFormation, ui::cell<ArrayFormationUI>())
    UI(Node, mTrFormationUse)
    UI(Node, mTrFormationList)
    UI(BetterScrollView, mScrollForUse, ui::cell<ArrayFormationSelectUI>())
    UI_ON(OnClickReName)
    UI_ON(OnClickUseFormationss)

    ArrayRules& Rules() const { return *param_.rules; }

    // ---- for the tutorial; see also FormationUICtrl
    engine::Action<std::int64_t, int, int> actionChangeFormation;  // hero, from, to; -1: off the grid
    void OnFormationFunc(std::int64_t partnerid, int pos);         // as a drop does
    Positions GetPartnerInFormation() const { return Rules().Working(); }
    void SetPartnerInFormation(const Positions& positions);
    Vec3 GetPartnerPos(int index) const;  // of that cell, in the units of the widget layer

    Node* LeftTopWidget() const override { return mWdLeftTop; }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return param_; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void followRules();
    void redraw(int parts);
    void RefreshUI();
    void lightBattleScene(bool forThisWindow);

    void initHeroList();
    void RefreshPartners();
    void refreshHeroCells();
    void ChangePartnerType(HeroSource source);
    void chooseSource(HeroSource source);
    void OnClickPartner(const PartnerPtr& hero);
    void toggleChoice(const PartnerPtr& hero);
    void RefreshItem();
    void OnClickUseItem(std::size_t which);

    void initGrid();
    void RefreshFormation(bool effects);
    void RefreshRaces(bool effects);
    void RefreshTree();
    bool mayDrop(const PartnerPtr& hero, int cell);  // else it says why not, or asks
    void move(std::int64_t id, int cell);

    void initFormationLists();
    void RefreshScrollFormation();
    void OnClickFormation(int index);
    void OnClickUseFormation(const FormationInfo& saved);
    void ShowScrollPage(bool show, bool atOnce = false);

    Param param_{.rules = std::make_shared<ArrayRules>()};
    engine::Subscriptions ofTheRules_;
    HeroFilter filter_;
    LineupStrip lineups_;
    std::optional<std::pair<Color, Color>> Stage_Color;  // the battle's own ambient light
};

}  // namespace game
