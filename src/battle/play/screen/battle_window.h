// The head-up window of a battle. The field controller opens and drives it; what differs from mode to mode it asks the
// BattleKind. Its sources: battle_window (life, state, values), battle_window_buttons (auto, speed, surrender).
#pragma once
#include "battle/play/control/battle_state.h"
#include "battle/play/screen/chat_ticker.h"
#include "battle/play/screen/hand/battle_skill_select_ui.h"
#include "battle/play/screen/overlay/battle_scene_ui_canvas.h"
#include "battle/play/screen/overlay/battle_skill_queue_ui.h"
#include "battle/play/screen/round_count_down.h"
#include "battle/play/screen/team_ui_group.h"
#include "content/particle_ctrl.h"
#include "ui/my_window.h"

namespace game {

enum class BattleSpeed { Normal = 0, Speed2 = 1, Speed3 = 2 };

class BattleWindow : public MyWindow {
public:
    DECLARE_VIEW(BattleWindow)
    UI(Node, mWdLeftBottom)
    UI(Node, mWdRightBottom)
    UI(BattleSkillSelectUI, skillUI)
    UI(BattleSceneUICanvas, sceneUI)
    UI(Node, stateObj)  // the dial that shows whose turn it is
    UI(Picture, mRender)
    UI(RoundCountDown, countDown)
    UI(Label, roundLabel)
    UI(TeamUIGroup, myTeam)
    UI(TeamUIGroup, enmeyTeam)
    UI(BattleSkillQueueUI, mySkillQueue)
    UI(BattleSkillQueueUI, enemySkillQueue)
    UI(Label, roundBtnLabel)
    UI(Label, mpLabel)
    UI(Button, roundBtn)
    UI(Sprite, autoBtn)
    UI(Sprite, timeScaleBtn)
    UI_LIST(Node, btnList, {3, "surrender auto speed"})
    UI(Label, labReplay)
    UI(Node, mTrSkill)  // the deck
    UI(Node, mTrChat)
    UI(Node, mTrFlag)  // unread private chat
    UI(Node, trChatBtn)
    UI(Node, mTrGrid)
    UI(ChatTicker, ticker)
    UI(Node, screenEffects)

    // ---- from the field controller
    // At the start, and whenever the battle is set anew from a snapshot. Without a member, the side's first.
    void Init(const NFMsg::MsgKorTeam& team, const NFMsg::MsgKorPlayer* player, const BattleSkills& cards);
    void SetOther(const NFMsg::MsgKorTeam& team);
    void RefreshRound(int round);
    void RefreshMp(int mp);
    bool CheckCanUseSkill(int mp);  // when no card can be paid, it says so and ends the turn
    void ReCalSkillCost(int costAdd) { skillUI->ReCalSkillCost(costAdd); }
    void RefreshSkill(const BattleSkills& cards, std::function<void()> callback = {});
    void RefreshSkillState(const BattleSkills& cards, std::function<void()> callback = {});
    void UseSkill(std::int64_t cardId) { skillUI->UseCard(cardId); }
    void SkillReleaseNotice(bool isMy, std::int64_t actorId, int skillCfgId);
    void ShowTeamActionFlag(std::int64_t nextTeamId);
    void OnTeamStateChange(bool isMyTeam, const std::vector<BattleBuffInst>& buffs, std::int64_t addBuffId = 0,
                           int changeCount = 0);
    void ChangeAutoBattle(bool isAuto);  // the battle has confirmed it
    void ShowBattleCountTime(BattleState state) { countDown->Show(state); }
    void ShowScreenEffect(ParticleCtrl* effect);  // in place of the one before
    void AddHeadChangeColor(Color color) { myTeam->Flash(color); }

    // ---- over the field
    void CreateActorUI(BattleActor& actor, const BattleCamera* camera);
    void ShowHurt(engine::Object* target, const BattleCamera* camera, const HurtData& hurt, float showTime);
    void ShowGridRound(engine::Object* target, const BattleCamera* camera, int round);
    void RefreshGridRound(const engine::Object* target, int round) { sceneUI->RefreshUI(target, round); }
    void ReleaseGridUI(const engine::Object* target) { sceneUI->ReleaseGridUI(target); }

    // ---- the player's choices
    static int BattleSpeedFaster();  // a BattleSpeed; the same for all players of the device
    static bool IsBattleAuto();
    void SetTimeScale(int speed);  // stores and applies it
    void RestoreAutoBattle();      // asks the battle for the stored choice
    bool bAutoBattle = true;       // as last shown

    UI_ON(OnClickEnd)
    UI_ON(SwitchAutoBattle)
    UI_ON(OnClickTimeScale)
    UI_ON(OnClickSurrender)
    UI_ON(OnClickTips)
    UI_ON(OnClickChat)
    UI_ON(OnClickAttrTips)
    UI_ON(OnClickSkill)

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return ui::nodeOf(mySkillQueue); }
    Node* RightWidget() const override { return ui::nodeOf(enemySkillQueue); }
    Node* LeftBottomWidget() const override { return mWdLeftBottom; }
    Node* RightBottomWidget() const override { return mWdRightBottom; }
    int maxDepth() const override { return depth() + BattleSkillSelectUI::panelsTaken; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    void Reset(const NFMsg::MsgKorPlayer& player, const BattleSkills& cards);
    void OnBattleStateChange(BattleState state);
    void turnDial(BattleState state);
    void endScreenEffect();
    TeamUIGroup& side(bool isMy) const { return isMy ? *myTeam : *enmeyTeam; }

    void hideButtons();
    void InitBtns();
    void RefreshRoundBtn();
    void ResetAutoBattle(bool autoInRecord);

    int logicRound = 0;
    float showBtnsTime = 0;  // game seconds since the reset, while the buttons are hidden
    bool showBtns = true, setCompetitionAuto = false;
    ParticleLoan screenEffect_;
};

}  // namespace game
