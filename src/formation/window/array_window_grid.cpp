// The formation window's grid, and what the heroes on it earn.
#include "content/language_manager.h"
#include "formation/grid/array_ui_canvas.h"
#include "formation/window/array_window.h"
#include "formation/window/formation_notices.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

void ArrayWindow::initGrid() {
    mFormationUI->backdrop = boxBk;
    mFormationUI->AllowFormationInGuide = false;
    mFormationUI->findHero = [this](std::int64_t id) { return Rules().FindHero(id); };
    mFormationUI->mayDrop = [this](std::int64_t id, int cell) { return mayDrop(Rules().FindHero(id), cell); };
    mFormationUI->actionClickPartner = [this](const PartnerPtr& hero) {
        if (Rules().ShowsHpOnGrid()) toggleChoice(hero);
    };
    lineups_.Init({goRace, gridRaces, mScrollTeamRace, mTrEmo, mTrEffectPanel});
}

void ArrayWindow::RefreshFormation(bool effects) {
    mFormationUI->CanDrag = Rules().CanDrag();
    mFormationUI->sceneUI->hpRate = nullptr;
    if (Rules().ShowsHpOnGrid())
        mFormationUI->sceneUI->hpRate = [this](const PartnerInfo& hero) { return Rules().HpRate(hero).value_or(0); };
    mFormationUI->Show(Rules().Working());
    refreshHeroCells();
    RefreshRaces(effects);
}

void ArrayWindow::SetPartnerInFormation(const Positions& positions) {
    Rules().SetWorking(positions);
    RefreshFormation(false);
}

Vec3 ArrayWindow::GetPartnerPos(int index) const { return {engine::ui::toLayer(mFormationUI->PointOfCell(index)), 0}; }

// ---- placing

void ArrayWindow::OnFormationFunc(std::int64_t partnerid, int pos) {
    if (mayDrop(Rules().FindHero(partnerid), pos)) move(partnerid, pos);
}

bool ArrayWindow::mayDrop(const PartnerPtr& hero, int cell) {
    if (!hero) return false;
    const ArrayVerdict verdict = Rules().MayDrop(*hero, cell);
    if (verdict.kind == ArrayVerdict::Kind::Refuse && verdict.notice)
        GameNotice::ShowNotcieFormatted(verdict.notice, verdict.args);
    const auto drop = [self = Handle<ArrayWindow>(this), asked = param_.rules, hero, cell] {
        if (!self || !self->HasOpen() || self->param_.rules != asked) return;
        if (asked->MayDrop(*hero, cell).kind != ArrayVerdict::Kind::Refuse) self->move(hero->id, cell);
    };
    if (verdict.kind == ArrayVerdict::Kind::Ask) GameNotice::ShowConfrimWindow(verdict.notice, drop, {}, verdict.args);
    return verdict.kind == ArrayVerdict::Kind::Accept;
}

void ArrayWindow::move(std::int64_t id, int cell) {
    const PartnerPtr hero = Rules().FindHero(id);
    if (!hero) return RefreshFormation(false);
    actionChangeFormation(id, Rules().Teams().CellOf(Rules().FormationIndex(), id), cell);
    Rules().Move(*hero, cell);
    RefreshFormation(true);
}

// ---- what the heroes earn

void ArrayWindow::RefreshRaces(bool effects) {
    mLabPartner->setText(engine::join(Rules().Working().size(), "/", Rules().ShownMaximum()));
    mTrArrayTip->setActive(Rules().ShowsSizeTip());
    mLabFriendCount->setText(
        engine::join(Rules().GetFriendPartnerCount(), "/", GameParamData::Instance.friendPartnerCount));
    lineups_.Show(Rules().PlacedHeroes(), effects);
    RefreshTree();
}

void ArrayWindow::RefreshTree() {
    const IntPair& goal = param_.treeGoal;
    const auto* lineup = goal.second >= 1 ? row<LineupData>(goal.first) : nullptr;
    mTrTree->setActive(lineup);
    if (!lineup) return;
    mLabTreeCount->setText(LanguageManager::GetLanguage(lineup->nameLid) + "≥" +
                           LanguageManager::GetLanguage(410740, goal.second));
    mSprTreeStar->object().setActive(lineups_.Counts().CountOf(goal.first) >= goal.second);
}

void ArrayWindow::OnClickArrayCountTip() {
    GameUtils::PlaySound("click");
    ShowFormationSizeTip();
}

}  // namespace game
