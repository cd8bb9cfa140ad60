/*
 * Shows a heaven point's fight before it starts and its outcome afterwards. The info window lists
 * the enemies, reward and bonuses of its point. A challenge goes through ArrayWindow, whose OK
 * callback sends the formation, asks for the fight and closes both windows. The end window works
 * from the result and a reward number alone. The bonus texts are built in one place for the info
 * window and HeavenBonusLine.
 */
#include "modes/silent/heaven/heaven_combat_windows.h"

#include "battle/play/control/battle_kinds.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/hero_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "engine/base/log.h"
#include "formation/window/array_window.h"
#include "kit/currency/currency_window.h"
#include "model/hero/mob_info.h"
#include "model/item/reward_info.h"
#include "modes/silent/silent_manager.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

// The name stays as it is when no map is found for CurHeavenMapID.
std::string withHeavenMap(const std::string& name) {
    const auto map = SilentHeavenMapInfo::Of(SilentManager::Instance->CurHeavenMapID);
    return map ? name + " - " + map->MapName() : name;
}

// In the statistics only a battle from the history gets the map's name, after text 410822 in place
// of its own; otherwise the name stays unchanged.
const BattleKindEntry heavenFightKind{BattleType::endless_journey, [](BattleKind& kind) {
                                          kind.opponentName = withHeavenMap;
                                          kind.opponentNameInStatistics = [](const std::string& name, bool ofHistory) {
                                              return ofHistory ? withHeavenMap(LanguageManager::GetLanguage(410822))
                                                               : name;
                                          };
                                      }};

// Decides both the extra bonus text and where RefreshRight puts the race block, so the two stay in
// step.
bool favoursWarlocks(const SilentHeavenWayPoint& point) {
    return point.CareerBuffRate() > 0 && CareerRace(point.data->needCareer) == CareerRace::shushi;
}

std::string raceBonus(const SilentHeavenWayPoint& point) {
    return LanguageManager::GetLanguage(410823, GameUtils::GetCareerRaceName(point.data->needRace),
                                        point.RaceBuffRate());
}

// The separator is the caller's: the one-line text uses a semicolon, the window a line break.
std::string careerBonus(const SilentHeavenWayPoint& point, const char* separator) {
    constexpr int alsoMagicAttack = 65266;
    const std::string text = LanguageManager::GetLanguage(410823, GameUtils::GetCareerRaceName(point.data->needCareer),
                                                          point.CareerBuffRate());
    return favoursWarlocks(point) ? text + separator + LanguageManager::GetLanguage(alsoMagicAttack) : text;
}

std::string GetCombatTypeStr(HeavenWayPointCombatType type) {
    switch (type) {
        case HeavenWayPointCombatType::normal: return LanguageManager::GetLanguage(65250);
        case HeavenWayPointCombatType::elite: return LanguageManager::GetLanguage(65251);
        case HeavenWayPointCombatType::boss: return LanguageManager::GetLanguage(65252);
        default: return "";
    }
}

// The player waits for the battle on the map, and comes back to it.
void fightForHeavenPoint(int point, const FormationInfo& formation, int index) {
    TeamManager& team = *TeamManager::Instance;
    // The formation and its index are sent before the fight that is to use them is asked for.
    team.requests->SendFormation(formation);
    team.requests->SendFormationIndex(FormationType::endless_journey_formation, index);
    team.SetTeamAttribute(AttributeName::endless_journey_formation, index);
    SilentManager::Instance->FightHeavenPoint(point, formation.mListPos);
    UIManager::Instance()->CloseWindow<ArrayWindow>();
    UIManager::Instance()->CloseWindow<HeavenCombatInfoWindow>(true);
}

}  // namespace

std::string HeavenBonusLine(const SilentHeavenWayPoint& point) {
    const char* const separator = GameUtils::HasWideSigns() ? "；" : "; ";
    const std::string career = point.CareerBuffRate() > 0 ? careerBonus(point, separator) : "";
    const std::string race = point.RaceBuffRate() > 0 ? raceBonus(point) : "";
    // The separator stands only between two texts: with one of them empty, adding both gives just
    // the other.
    return career.empty() || race.empty() ? career + race : career + separator + race;
}

// ---- HeavenFormationUI

DEFINE_VIEW(HeavenFormationUI)

void HeavenFormationUI::SetPartner(const MobInfo* enemy, int level) {
    // Without an enemy the level is hidden, the icon cleared and the frame set to the one for
    // ordinary enemies, so nothing stays from an earlier call.
    labLv->object().setActive(enemy);
    labLv->setText(level);
    mSprIcon->setSprite(enemy ? enemy->Icon() : "");
    mSprRare->setSprite(enemy && enemy->IsBoss() ? "txk-5" : "txk-1");
}

// ---- HeavenCombatInfoWindow

DEFINE_VIEW(HeavenCombatInfoWindow)

void HeavenCombatInfoWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Will); }

void HeavenCombatInfoWindow::OnOpenWindow() {
    // The Refresh methods read through point unchecked, so this check has to come first.
    if (!point || !point->IsCombat()) return;
    // A missing row leaves out only the left side; the bonuses come from the point itself.
    if (const HeavenData* map = expectedRow<HeavenData>(HeavenMapOf(point->ID()))) RefreshLeft(*map);
    RefreshRight();
}

void HeavenCombatInfoWindow::RefreshLeft(const HeavenData& map) {
    RefreshPartners(map.needLevel);
    labRecommendLv->setText(map.needLevel);
    labCombatType->setText(GetCombatTypeStr(point->CombatType()));
    GameUtils::RefreshFinalItemUI(*this, gridReward, HeavenRewardItems(point->data->reward), rewardUIs, 1.1f);
}

void HeavenCombatInfoWindow::RefreshPartners(int level) {
    std::vector<std::shared_ptr<MobInfo>> enemies;
    // Without a row the list stays empty, which clears the frames. Mobs that give no MobInfo are
    // left out and take no frame.
    if (const CombatData* combat = expectedRow<CombatData>(point->data->combat))
        for (const auto& [cell, mob] : combat->ProtectMobs)
            if (auto enemy = MobInfo::NewMobInfo(mob)) enemies.push_back(std::move(enemy));
    // Bosses get the first frames, and a stable partition keeps the order of ProtectMobs within
    // both groups. Enemies beyond the last frame are not shown there but still count for the
    // lineups below.
    std::ranges::stable_partition(enemies, &MobInfo::IsBoss);
    for (std::size_t i = 0; i < mListFormationUI.size(); ++i)
        mListFormationUI[i]->SetPartner(i < enemies.size() ? enemies[i].get() : nullptr, level);
    const std::vector<IntPair> reached =
        TeamManager::Instance->GetFormationLineups(std::vector<ModelPtr>(enemies.begin(), enemies.end()));
    lineups_.Fill(reached.size(), [&reached](ArrayRaceUI& cell, std::size_t i) {
        cell.SetNewLineup(reached[i].first, reached[i].second, false);
    });
}

void HeavenCombatInfoWindow::RefreshRight() {
    const auto showLine = [this](std::size_t line, Node& block, int careerRace, int rate, const std::string& text) {
        block.setActive(rate > 0);
        labBuffProps[line]->setText(text);
        labBuffRates[line]->setText(engine::join("+", rate, "%"));
        sprBuffIcons[line]->setSprite(GameUtils::GetCareerRaceIcon(careerRace));
    };
    const int career = point->CareerBuffRate(), race = point->RaceBuffRate();
    // The bonus text is built only above a rate of 0; otherwise the block is hidden and its old
    // text replaced by an empty one.
    showLine(0, *trBuffCareer, point->data->needCareer, career, career > 0 ? careerBonus(*point, "\n") : "");
    showLine(1, *trBuffRace, point->data->needRace, race, race > 0 ? raceBonus(*point) : "");
    // The career text has a second line when warlocks are favoured, and the race block then stands
    // at 170 and not at 192.
    trBuffRace->setLocalPosition({-972, favoursWarlocks(*point) ? 170 : 192, 0});
}

void HeavenCombatInfoWindow::OnClickChallenge() {
    GameUtils::PlaySound("click");
    if (!point || !point->IsCombat()) return;
    // The callback keeps a copy of the id and not this window, so it does not depend on the window
    // still being there when the formation is confirmed.
    ArrayWindow::Open({.formationType = FormationType::endless_journey_formation,
                       .battleType = BattleType::endless_journey,
                       .challengeLanId = 10,
                       .callbackOK = [id = point->ID()](const FormationInfo& formation,
                                                        int index) { fightForHeavenPoint(id, formation, index); },
                       .title = LanguageManager::GetLanguage(410822),
                       .requirement = HeavenBonusLine(*point)});
}

void HeavenCombatInfoWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- HeavenCombatEndWindow

DEFINE_VIEW(HeavenCombatEndWindow)

void HeavenCombatEndWindow::OnOpenWindow() {
    ShowOutcome(outcome_.isWin);
    FitPanel(264);
    // A number below 1 stands for no reward and gives an empty list. isWin is not asked here, so
    // whoever opens the window decides by the number.
    const RewardPtr reward = outcome_.reward >= 1 ? RewardInfo::NewRewardInfo(outcome_.reward) : nullptr;
    GameUtils::RefreshFinalItemUI(*this, gridReward, reward ? reward->GetAwardItemList(1) : std::vector<IconPtr>(),
                                  finalItemList1, 1);
}

void HeavenCombatEndWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>(
        {.mBattleType = int(BattleType::endless_journey)});
}

}  // namespace game
