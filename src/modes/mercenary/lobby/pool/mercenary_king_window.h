// Marks heroes in the hiring pool of a difficulty, and sells the privilege of marking more.
#pragma once
#include "modes/mercenary/lobby/pool/pool_filter.h"
#include "modes/mercenary/lobby/pool/pool_marks.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

// Declared ahead because the cell points to the window while the window's scroll view names the
// cell.
class MercenaryKingWindow;

// One hero of the pool. It keeps no mark of its own: it draws what the owner's marks say and
// passes clicks to the owner, so it has to be refreshed whenever they change.
class MercenaryKingUI : public ScrollCell<const PartnerData*> {
public:
    DECLARE_VIEW(MercenaryKingUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabFate)
    UI(Node, mTrFlag)
    UI(Button, mBtnChoose)
    UI(Label, mLabChoose)
    UI_ON(OnClickChoose)
    UI_ON(OnClickIcon)
    MercenaryKingWindow* owner = nullptr;
    void OnShow(const PartnerData* const& hero) override;
};

class MercenaryKingWindow : public MyWindow {
public:
    DECLARE_VIEW(MercenaryKingWindow)
    using Param = int;  // difficulty
    UI_LIST(CareerRaceUI, mListCareerUI, {10})
    UI_LIST(SimpleBtn, mLevelBtns, {6})
    UI_LIST(SimpleBtn, mQualityBtns, {5})
    UI(BetterScrollView, mScroll, engine::ui::cell<MercenaryKingUI>())
    UI(Label, mLabCountDes)
    UI(Label, mLabCount)
    UI(Node, mSprCount)
    UI(Node, mTrBuy)
    UI(Node, mTrTip)
    UI_ON(OnClickBuy)
    UI_ON(OnClickTip)
    UI_ON(OnClickSave)
    UI_ON(OnClickClose)

    const PoolMarks& Marks() const { return marks_; }
    void OnClickPartner(int hero);

    void OnInitWindow() override;
    // Difficulties below 2 are raised to it: 0 and 1 open on 2, while 5 stays 5.
    void OnSetWndParamList(const WndParam& param) override { marks_ = PoolMarks(std::max(param.as<Param>(), 2)); }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    void showDifficulty(int difficulty);
    void RefreshScroll(), RefreshCount(), refreshMarks();
    // True once the marks have been sent, without waiting for an answer; false if they are not
    // loaded or exceed a cap.
    bool SendMsg();
    void OnSendLimit(const std::function<void()>& action, const std::function<void()>& fallback);

    // Carries the current difficulty as well as the marks, so replacing it changes both.
    PoolMarks marks_;
    PoolFilter filter_;
    ChoiceTabs levels_;
    // Game time up to which further clicks on save are ignored.
    double nextTimeClickSave = 0;
};

}  // namespace game
