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
    const PartnerPtr hero = Rules().FindHero(partnerid);
    const bool placed = Rules().Teams().CellOf(Rules().FormationIndex(), partnerid) != FormationSet::offGrid;
    if (!hero || (pos == FormationSet::offGrid && !placed)) return RefreshFormation(false);
    const ArrayVerdict verdict = pos == FormationSet::offGrid ? Rules().MayRemove(*hero) : Rules().MayPlace(*hero, pos);
    switch (verdict.kind) {
        case ArrayVerdict::Kind::Accept: return move(*hero, pos);
        case ArrayVerdict::Kind::Refuse:
            if (verdict.notice) GameNotice::ShowNotcieFormatted(verdict.notice, verdict.args);
            return RefreshFormation(false);
        case ArrayVerdict::Kind::Ask:
            const auto answer = [self = Handle<ArrayWindow>(this), asked = param_.rules, hero, pos](bool yes) {
                if (!self || !self->HasOpen() || self->param_.rules != asked) return;
                yes ? self->move(*hero, pos) : self->RefreshFormation(false);
            };
            GameNotice::ShowConfrimWindow(verdict.notice, std::bind_front(answer, true), std::bind_front(answer, false),
                                          verdict.args);
    }
}

void ArrayWindow::move(const PartnerInfo& hero, int cell) {
    actionChangeFormation(hero.id, Rules().Teams().CellOf(Rules().FormationIndex(), hero.id), cell);
    Rules().Move(hero, cell);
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
