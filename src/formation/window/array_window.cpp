#include "formation/window/array_window.h"

#include "content/language_manager.h"
#include "core/stage_type.h"
#include "doors/social.h"
#include "doors/team_dungeon.h"
#include "engine/text/literal.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ArrayWindow)

ArrayWindow* ArrayWindow::Open(Param param) {
    IsTeacher = false;
    return UIManager::Instance()->OpenWindowByParam<ArrayWindow>(std::move(param));
}

void ArrayWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::MaskWnd);
    initHeroList();
    initGrid();
    initFormationLists();
}

void ArrayWindow::OnSetWndParamList(const WndParam& param) {
    ofTheRules_.clear();
    param_ = param.as<Param>();
    if (!param_.rules) param_.rules = std::make_shared<ArrayRules>();
}

void ArrayWindow::OnRegisterEvent() {
    const auto heroesCame = [this] { RefreshPartners(); };
    whileOpen += Door::OnFriendPartnersLoaded(heroesCame);
    whileOpen += Door::OnTeacherPartnersLoaded(heroesCame);
    whileOpen += mFormationUI->OnFormationChange.add([this](std::int64_t hero, int cell) { move(hero, cell); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        using enum AttributeName;
        for (const AttributeName shown : {adventure_formation, arena_atk_formation, arena_def_formation,
                                          friend_formation, peak_formation, silent_formation, array_pos_count})
            if (name == shown) RefreshScrollFormation();
    });
}

void ArrayWindow::followRules() {
    ofTheRules_.clear();
    ofTheRules_ += Rules().actionRedraw.add([this](int parts) { redraw(parts); });
    ofTheRules_ += Rules().actionClose.add([this] { Close(); });
    Rules().Follow(ofTheRules_);
}

void ArrayWindow::OnUnRegisterEvent() {
    ofTheRules_.clear();
    mFormationUI->Hide();
}

void ArrayWindow::OnOpenWindow() {
    Rules().Begin(param_);
    followRules();
    lightBattleScene(true);
    mFormationUI->Hide();  // the models of the opening before may be another mode's
    ChangePartnerType(IsRecovery() ? Rules().source : HeroSource::own);
    redraw(ArrayRules::everything & ~ArrayRules::heroList);
    mScrollFormation->ResetPosition();
    for (const ScrollItem& one : mScrollFormation->items())
        if (one.as<FormationEntry>()->edited) return mScrollFormation->MoveTo(one);
}

void ArrayWindow::OnCloseWindow() {
    lightBattleScene(false);
    ShowScrollPage(false, true);
}

// A battle's own light may be far too dark or too red to arrange heroes in.
void ArrayWindow::lightBattleScene(bool forThisWindow) {
    constexpr Color Default_Color = engine::rgb(0x7e7e7e);
    engine::Environment& scene = engine::environment();
    const bool overBattle = GetCurStageType() == StageType::CombatStage;
    if (forThisWindow && overBattle && !Stage_Color)
        Stage_Color = {std::exchange(scene.ambientSky, Default_Color),
                       std::exchange(scene.ambientGround, Default_Color)};
    if (forThisWindow) return;
    if (Stage_Color && overBattle) std::tie(scene.ambientSky, scene.ambientGround) = *Stage_Color;
    Stage_Color.reset();
}

void ArrayWindow::redraw(int parts) {
    if (parts & ArrayRules::heroList) RefreshPartners();
    if (parts & ArrayRules::heroCells) refreshHeroCells();
    if (parts & ArrayRules::formationList) RefreshScrollFormation();
    if (parts & ArrayRules::grid) RefreshFormation(false);
    if (parts & ArrayRules::buttons) RefreshUI();
}

void ArrayWindow::RefreshUI() {
    mLabWindowName->setText(Rules().Title());
    mLabName->setText(engine::literal(Rules().EditedName()));
    const std::string requirement = Rules().Requirement();
    mLabNeedCareer->object().setActive(!requirement.empty());
    mLabNeedCareer->setText("[f8e3c0]" + requirement + "[-]");
    mTrFriendBtn->setActive(param_.canUseFriendPartner);
    mLabFriendCount->object().setActive(param_.canUseFriendPartner);

    const ArrayButtons buttons = Rules().Buttons();
    mTrChangeName->setActive(buttons.rename);
    trSetIndex->setActive(buttons.save);
    PlaceX(mTrSelectFormatu, buttons.save ? -779 : -584);
    mTrFormationUse->setActive(buttons.adopt);
    mSprFormationIndex->object().setActive(!buttons.teamSprite.empty());
    mSprFormationIndex->setSprite(buttons.teamSprite);
    mLabSaveBtn->setText(LanguageManager::GetLanguage(buttons.saveText));
    mLabBtn->setText(LanguageManager::GetLanguage(buttons.confirmText));
}

// Each holds the rules: what it calls may open this window anew.
void ArrayWindow::OnClickOK() {
    GameUtils::PlaySound("click");
    IsTeacher = Rules().HasTeachersHero();
    std::shared_ptr(param_.rules)->Confirm();
}

void ArrayWindow::OnClickSetIndex() {
    GameUtils::PlaySound("click");
    std::shared_ptr(param_.rules)->Save();
}

void ArrayWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    std::shared_ptr(param_.rules)->Close();
}

}  // namespace game
