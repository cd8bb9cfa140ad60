#include "modes/kingdom/stronghold/map/stronghold_map_cells.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "core/session.h"
#include "engine/text/literal.h"
#include "modes/kingdom/stronghold/stronghold_looks.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(StrongHoldTowerUI)
DEFINE_VIEW(StrongholdKingdomGroup)
DEFINE_VIEW(StrongholdReport)

// ---- a tower

void StrongHoldTowerUI::SetTower(const StrongholdTowerInfo& tower) {
    constexpr int barWidthOfDefender = 14;
    const StrongholdManager& war = StrongholdWar();
    const int colour = war.field.BelongKingdomColor(tower);
    const bool earns = war.field.CanAddPoint(tower);
    config_ = tower.ConfigID();
    mSprIcon->setSprite(engine::join("strongHold_", colour, "a"));
    mSprIcon->setGrey(!earns);
    mTrUnuse->setActive(!earns);
    mSprIndex->object().setActive(true);
    mSprIndex->setSprite(engine::join("jdz-jd0", colour));
    mLabIndex->setText(tower.Index());

    mTrBK->setActive(true);
    mSprHP->object().setActive(tower.DefendersLeft() > 0);
    mSprHP->setWidth(barWidthOfDefender * std::clamp(tower.DefendersLeft(), 1, StrongholdTowerInfo::perKingdom));
    if (const SideLook* look = LookOfColour(colour)) mSprHP->setColor(look->bar);

    mTrCombat->setActive(war.CanCombat() && war.field.CanAttackTower(config_, false));
    mBox->setEnabled(war.Stronghold == StrongholdType::Sign || war.IsSign);
    wait_time = war.Stronghold == StrongholdType::Finish ? 0 : tower.ProtectTime();
    showProtection();
}

void StrongHoldTowerUI::ResetTower() {
    config_ = 0;
    wait_time = 0;
    showProtection();
    mSprIcon->setSprite(engine::join("strongHold_", Index.value, "a"));
    mSprIcon->setGrey(false);
    mBox->setEnabled(false);
    for (Node* mark : std::initializer_list<Node*>{mTrBK, &mSprHP->object(), &mSprIndex->object(), mTrCombat, mTrUnuse})
        mark->setActive(false);
}

void StrongHoldTowerUI::showProtection() {
    const std::int64_t left = wait_time - GameTime::CurrentTime();
    mLabTime->object().setActive(left > 0);
    if (left <= 0)
        wait_time = 0;
    else
        mLabTime->setText(GameUtils::GetSimpleTime(int(left)));
}

void StrongHoldTowerUI::onUpdate() {
    if (Session::isUpdateFrame && wait_time > 0) showProtection();
}

void StrongHoldTowerUI::OnClickTower() {
    GameUtils::PlaySound("click");
    if (config_ && actionClickTower) actionClickTower(config_);
}

// ---- a kingdom

void StrongholdKingdomGroup::SetKingdomGroup(const NFMsg::StrongholdKingdom& kingdom) {
    constexpr int minuteText = 14;
    const bool begun = StrongholdWar().HasBegun();
    const auto [towers, rate] = StrongholdWar().field.GetKingdomTowerCount(kingdom.config);
    const int fullBar = std::max(StrongholdParamData::Instance.CityMarkMax, 1);
    ShowHolder(*Icon, *Frame, kingdom.config);
    Name->setText(engine::literal(kingdom.name));
    Tower->setText(engine::join("x", begun ? towers : StrongholdTowerInfo::perKingdom));
    AddPoint->setText(begun ? engine::join(rate, "/", LanguageManager::GetLanguage(minuteText)) : "");
    TotalPoint->setText(begun ? std::to_string(kingdom.point) : "");
    Point->setValue(begun ? float(kingdom.point) / float(fullBar) : 0);
}

// ---- the report

void StrongholdReport::Add(const ReportInfo& capture) {
    reportQueue.push_back(capture);
    if (reportQueue.size() == 1) begin();
}

void StrongholdReport::Reset() {
    curves_.StopAll();
    timers_.StopAll();
    reportQueue.clear();
    CloseReport();
}

void StrongholdReport::begin() {
    constexpr float darkening = 2, darkest = 0.8f;
    mPanelBK->object().setLocalPosition(begins(reportQueue.front().config));
    curves_.StartCurve(
        Ease::Type::QuadIn, 0.0f, darkest, darkening, [this](float alpha) { mPanelBK->setAlpha(alpha); },
        [this] { ShowReport(reportQueue.front()); });
}

void StrongholdReport::ShowReport(const ReportInfo& capture) {
    constexpr float shownFor = 2;
    mTrReport->setActive(true);
    ShowHolder(*mSprReportIcon1, *mSprReportFrame1, capture.newKingdom);
    ShowHolder(*mSprReportIcon2, *mSprReportFrame2, capture.oldKingdom);
    ShowNumberPlate(*mSprReportIndex, *mLabReportIndex, capture.config, capture.oldKingdom);
    if (const SideLook* look = LookOfColour(StrongholdWar().field.GetKindomColor(capture.newKingdom))) {
        mSprReportTower->setSprite(look->tower);
        mLabReport->setColor(look->report);
    }
    timers_.StartTimer(shownFor, TimeMode::Once, [this] {
        reportQueue.pop_front();
        CloseReport();
    });
}

void StrongholdReport::CloseReport() {
    mPanelBK->setAlpha(0);
    mTrReport->setActive(false);
    if (isReport()) begin();
}

}  // namespace game
