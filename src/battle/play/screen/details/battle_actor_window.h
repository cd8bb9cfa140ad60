// One fighter's numbers, abilities and buffs, on a page that slides in at the edge away from it. A tap beside the page
// or a dragged card closes it.
#pragma once
#include "battle/play/screen/details/battle_actor_item_ui.h"
#include "battle/play/screen/widget_pool.h"
#include "schema/battle.wire.h"
#include "ui/motion/curve.h"
#include "ui/my_window.h"

namespace game {

class BattleActorWindow : public MyWindow {
public:
    DECLARE_VIEW(BattleActorWindow)
    struct Param {
        BattleActor* actor = nullptr;
        NFMsg::KorSoldierAck msg;
    };
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrPage)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconBJ)
    UI(Label, mLabName)
    UI_LIST(Sprite, mListSprCarrer)
    UI(Label, mLabHp)
    UI(Label, mLabAtk)
    UI(Label, mLabDef)
    UI(Label, mLabSpeed)  // shows the magic defence
    UI(ScrollView, mScroll)
    UI(Label, mShangZhi)  // the cap on its hit points
    UI(Node, ShangZhiTrans)
    UI(Label, mShieldZhi)
    UI(Node, ShieldTrans)
    UI(Label, mXueQiZhi)
    UI(Node, XueQiTrans)
    UI_ON(ClickShangZhiTips)
    void OnClickAbility(const AbilityAndBuff& entry);

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override { SetUIFlags(UIFlagType::Independent, UIFlagType::BattleActorWnd); }
    void OnSetWndParamList(const WndParam& param) override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;

private:
    enum class ActorShowType { none = 0, left = 1, right = 2 };
    void showHead(const BattleActor& actor);
    float showPools(const BattleActor& actor);
    void SetUIPos(const BattleActor& actor);
    void OpenPage(bool open, Curve::Done callback = {});
    void slideOut();
    void onTapAnywhere(const Node* node);

    Handle<engine::Tracked> mBattleActor;
    NFMsg::KorSoldierAck mMsg;
    WidgetPool<BattleActorItemUI> mListItemUI;
    const std::int64_t mCureID = Curve::GenerInstanceID();
    ActorShowType mShowType = ActorShowType::none;  // none also while it slides out
    double mShowTime = 0;                           // real time of the last opening
};

}  // namespace game
