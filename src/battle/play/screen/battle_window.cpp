#include "battle/play/screen/battle_window.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "content/ui_res_pool.h"
#include "core/game_setting.h"
#include "core/generator_type.h"
#include "doors/tutorial.h"
#include "engine/base/log.h"
#include "engine/ui/unseen.h"
#include "kit/chat/chat_box.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattleWindow)

namespace {
constexpr int tutorialOfChatButton = 103;
constexpr float buttonsAppearAfter = 0.75f;  // with the hit points

engine::Camera* cameraOf(const BattleCamera* camera) { return camera ? camera->GetCamera() : nullptr; }
}  // namespace

// ---- life

void BattleWindow::OnRegisterEvent() {
    RegisterEvent(GeneratorType::BattleActorUIState, [this](BattleActor* actor) {
        if (actor) side(actor->IsMyTeam).SetHpBarValue(BattleFieldController::Inst().GetTeamHpRate(actor->IsMyTeam));
    });
    RegisterEvent(GeneratorType::BattleState, [this](BattleState state) { OnBattleStateChange(state); });
    FollowChatDot(*mTrFlag, whileOpen);
    whileOpen += Door::OnWorldChat([this](const ChatPreview& line) { ticker->NEWOnGetServerChat(line); });
}

void BattleWindow::OnOpenWindow() {
    UIResPool& pictures = UIResPool::GetInst();
    pictures.UnloadTexture(mRender);
    mRender->setTexture(
        pictures.GetUITexture(engine::join("UI_roundchange", int(LanguageType(GameSetting::LanguagePackage)))));
    skillUI->SetBaseDepth(depth());
    GameUtils::GetUIEffect(stateObj, 12);
    const bool chats = Door::IsTutorialEnd(tutorialOfChatButton);
    trChatBtn->setActive(chats);
    mTrGrid->setActive(chats);
}

void BattleWindow::OnCloseWindow() {
    sceneUI->Recycle();
    skillUI->Clear();
    mySkillQueue->Clear();
    enemySkillQueue->Clear();
    countDown->Stop();
    endScreenEffect();
    UIResPool::GetInst().UnloadTexture(mRender);
}

void BattleWindow::OnUpdate() {
    if (showBtns) return;
    showBtnsTime += GameTime::FixDeltaTime();
    if (showBtnsTime >= buttonsAppearAfter) InitBtns();
}

// ---- the two sides

void BattleWindow::Init(const NFMsg::MsgKorTeam& team, const NFMsg::MsgKorPlayer* player, const BattleSkills& cards) {
    if (!player && team.players.empty()) return engine::error("The player's side has no member");
    Reset(player ? *player : team.players.front(), cards);
    ResetAutoBattle(player && player->aoto);
}

void BattleWindow::Reset(const NFMsg::MsgKorPlayer& player, const BattleSkills& cards) {
    const BattleKind& kind = CombatManager::Instance->Kind();
    const BattleFieldController& field = BattleFieldController::Inst();
    countDown->Stop();
    skillUI->SetBaseDepth(depth());
    skillUI->SetReplay(CombatManager::Instance->IsRePlay());
    skillUI->Init(cards);
    hideButtons();
    RefreshRoundBtn();

    const std::string name = kind.ownName ? kind.ownName(player.name) : player.name;
    myTeam->Show(name, player.head);
    if (!kind.ownPortrait.empty()) myTeam->head->setSprite(kind.ownPortrait);
    mySkillQueue->SetTeamName(name);

    myTeam->SetHpBarCharge(true, [this] { InitBtns(); });
    enmeyTeam->SetHpBarCharge(false, {});
    RefreshMp(player.mp);
    for (const bool mine : {true, false}) OnTeamStateChange(mine, field.GetTeamBuffs(mine));
    ReCalSkillCost(field.SkillCostChange());
}

void BattleWindow::SetOther(const NFMsg::MsgKorTeam& team) {
    if (team.players.empty()) return engine::error("The opposing side has no member");
    const NFMsg::MsgKorPlayer& first = team.players.front();
    const BattleKind& kind = CombatManager::Instance->Kind();
    const std::string name = kind.opponentName ? kind.opponentName(first.name) : first.name;
    enmeyTeam->Show(name, first.head);
    enemySkillQueue->SetTeamName(name);
}

void BattleWindow::ShowTeamActionFlag(std::int64_t nextTeamId) {
    const bool mine = BattleFieldController::IsMyTeam(nextTeamId);
    side(mine).attackFlg->setActive(true);
    side(!mine).attackFlg->setActive(false);
}

void BattleWindow::OnTeamStateChange(bool isMyTeam, const BattleBuffs& buffs, std::int64_t addBuffId, int changeCount) {
    side(isMyTeam).ShowBuffs(isMyTeam, buffs, addBuffId, changeCount);
}

void BattleWindow::SkillReleaseNotice(bool isMy, std::int64_t actorId, int skillCfgId) {
    (isMy ? mySkillQueue : enemySkillQueue)->ShowSkill(isMy, actorId, skillCfgId, side(isMy).head->spriteName());
}

// ---- turns, rounds and cards

void BattleWindow::OnBattleStateChange(BattleState state) {
    const bool myTurn = state == BattleState::UseSkill;
    if (!roundBtn) {
        engine::error("UIbutton null");
    } else if (roundBtn->enabled() != myTurn) {
        roundBtn->setEnabled(myTurn);
        ui::standsForAnother(roundBtn->object(), ui::toRead);  // who has ended a turn and taps on means no other
    }
    skillUI->CardEnable(myTurn);
    if (!myTurn) BattleSkillCtr::GetInst().CancelSelect();
    turnDial(state);
    ShowBattleCountTime(state);
}

// The dial is a flat picture with a third for each phase.
void BattleWindow::turnDial(BattleState state) {
    if (state != BattleState::UseSkill && state != BattleState::EnemyUseSkill && state != BattleState::FreeBattle)
        return;
    const float degrees = state == BattleState::UseSkill ? -90 : state == BattleState::EnemyUseSkill ? 30 : 150;
    engine::tween::kill(*stateObj);
    engine::tween::rotateLocal(*stateObj, engine::fromEuler({0, 0, degrees}), 1);
}

void BattleWindow::RefreshRound(int round) {
    logicRound = round;
    roundLabel->setText(
        engine::join(round < 10 ? " " : "", std::max(round, 1), '/', CombatManager::Instance->MaxTurn()));
}

void BattleWindow::RefreshMp(int mp) {
    mpLabel->setText(mp);
    skillUI->RefreshMp(mp);
}

bool BattleWindow::CheckCanUseSkill(int mp) { return logicRound != 0 && skillUI->CheckCanUseSkill(mp); }

void BattleWindow::RefreshSkill(const BattleSkills& cards, std::function<void()> callback) {
    skillUI->RefreshSkill(cards, std::move(callback));
}

void BattleWindow::RefreshSkillState(const BattleSkills& cards, std::function<void()> callback) {
    skillUI->RefreshSkillState(cards, std::move(callback));
}

// ---- over the field

void BattleWindow::CreateActorUI(BattleActor& actor, const BattleCamera* camera) {
    sceneUI->CreateHeadUI(actor, cameraOf(camera));
}

void BattleWindow::ShowHurt(engine::Object* target, const BattleCamera* camera, const HurtData& hurt, float showTime) {
    sceneUI->CreateHurtUI(target, cameraOf(camera), hurt, showTime);
}

void BattleWindow::ShowGridRound(engine::Object* target, const BattleCamera* camera, int round) {
    sceneUI->CreateGridRoundUI(target, cameraOf(camera), round);
}

void BattleWindow::ShowScreenEffect(ParticleCtrl* effect) {
    if (!effect) return;
    if (screenEffect_.get() != effect) endScreenEffect();
    GameUtils::GetUIEffect(screenEffects, 0);
    ui::setParent(&effect->object(), screenEffects);
    effect->TurnOn(true);
    screenEffect_ = effect;
}

void BattleWindow::endScreenEffect() {
    if (screenEffect_ && screenEffect_->TurnOn()) screenEffect_->DestroyParticle();
    screenEffect_ = {};
}

}  // namespace game
