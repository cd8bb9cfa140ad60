#include "modes/kingdom/society/pages/kingdom_event_page.h"

#include "content/language_manager.h"
#include "doors/kingdom.h"
#include "doors/kingdom_map.h"
#include "kit/unlocks.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/activities/kingdom_skill_window.h"
#include "modes/kingdom/society/activities/kingdom_task_window.h"
#include "modes/kingdom/society/activities/kingdom_taxes_tip.h"
#include "modes/kingdom/society/kingdom_markets.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "modes/kingdom/war/kingdom_war_window.h"
#include "modes/kingdom/war/roads/kingdom_war_result_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(KingdomEventPage)

void KingdomEventPage::OnInitPage() {
    for (std::size_t i = 0; i < mBtns.size(); ++i)
        TouchListener::of(*mBtns[i]).click = [this, i](Node&) { OnClickChangePage(Entry(i)); };
}

void KingdomEventPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add(
        [this](AttributeName name, int, int) { OnTeamPropertyChange(name); });
    whileOpen += KingdomWar::Instance().actionWarResult.add([](const NFMsg::KingdomWarReportAck& report) {
        KingdomWarWindow::Show();
        UIManager::Instance()->OpenWindowByParam<KingdomWarResultWindow>(report);
    });
}

void KingdomEventPage::OnOpenPage() {
    constexpr int technologyText = 410453;
    constexpr Color blue = engine::rgb(0x67dcf0), red = engine::rgb(0xe21b20), black = engine::rgb(0);
    const bool technology = FunManager::IsOpen(FunType::kingdomtech);
    mLabTech->setText(LanguageManager::GetLanguage(technologyText, FunManager::GetOpenLevel(FunType::kingdomtech)));
    mLabTech->setColor(technology ? blue : red);
    mSprTech->setColor(technology ? Color() : black);

    const TeamManager& team = *TeamManager::Instance;
    mTrTaxesFlag->setActive(team.KingdomTaxesGoldCount() < remindedTaxes);
    mTrTaskFlag->setActive(team.GetDotShow(CityEventType::KingdomTask));
    mTrMapFlag->setActive(team.GetDotShow(CityEventType::KingdomMap));
    mTrWarFlag->setActive(team.GetDotShow(CityEventType::KingdomSpoil));
    trShopDot->setActive(KingdomManager::Instance->markets->ShowStrongholdShopDot());
}

void KingdomEventPage::OnTeamPropertyChange(AttributeName name) {
    const auto* inGold = row<KingdomPaytaxesData>(KingdomTaxesTip::inGold);
    if (name != AttributeName::kingdom_taxes_gold_count || !inGold) return;
    const bool due = TeamManager::Instance->KingdomTaxesGoldCount() < inGold->times;
    if (!due) TeamManager::Instance->OperaNewMsg(CityEventType::Kingdom, false);
    mTrTaxesFlag->setActive(due);
}

void KingdomEventPage::OnClickChangePage(Entry entry) {
    GameUtils::PlaySound("page");
    UIManager& windows = *UIManager::Instance();
    switch (entry) {
        case Entry::taxes: windows.OpenRelatedWindow<KingdomTaxesTip>(object().getInParents<MyWindow>()); break;
        case Entry::tasks: windows.OpenWindow<KingdomTaskWindow>(true); break;
        case Entry::map: Door::OpenKingdomMap(); break;
        case Entry::war: Door::OpenKingdomWar(); break;
        case Entry::technology:
            if (CheckUnlocked(FunType::kingdomtech)) windows.OpenWindow<KingdomSkillWindow>(true);
            break;
        case Entry::market: Door::OpenKingdomMarket(); break;
        case Entry::stronghold: Door::EnterStronghold(); break;
    }
}

}  // namespace game
