// The formation window's saved formations: switching, buying, adopting, renaming.
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "doors/profile.h"
#include "formation/window/array_window.h"
#include "formation/window/editor_parts.h"
#include "model/rows.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "schema/tables/lineup_rows.wire.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

AttributeName currencyOf(const ArraryPosData& slot) {
    return slot.priceType == 1 ? AttributeName::gold : AttributeName::money;
}

int slotOf(const FormationInfo& formation) { return formation.index - ArrayRules::freeFormations; }

bool isLocked(const ArrayRules& rules, const FormationInfo& formation) {
    return rules.HasLocks() && slotOf(formation) > TeamManager::Instance->ArrayPosCount();
}

void offerNextSlot() {
    constexpr int buyIt = 3049, goldText = 100, moneyText = 101;
    const auto* slot = row<ArraryPosData>(TeamManager::Instance->ArrayPosCount() + 1);
    if (!slot) return;
    const auto buy = [currency = currencyOf(*slot), price = slot->price] {
        if (TeamManager::Instance->GetTeamAttribute(currency) < price) return GameUtils::OnCurrencyNotEnough(currency);
        TeamManager::Instance->requests->UnlockArray();
    };
    const std::string price =
        GameUtils::JoinWords(slot->price, LanguageManager::GetLanguage(slot->priceType == 1 ? goldText : moneyText));
    GameNotice::ShowConfrimWindow(buyIt, buy, {}, {price, std::to_string(slot->id + ArrayRules::freeFormations)});
}

}  // namespace

void ArrayWindow::initFormationLists() {
    mScrollFormation->WireCells<ArrayFormationUI>(
        [this](ArrayFormationUI& cell) { cell.actionClickItem = [this](int index) { OnClickFormation(index); }; });
    InitDrawer(*mScrollForUse, [this](const FormationInfo& saved) { OnClickUseFormation(saved); });
}

void ArrayWindow::RefreshScrollFormation() {
    std::vector<FormationEntry> entries;
    for (const FormationInfo& formation : Rules().Formations()) {
        FormationEntry& entry = entries.emplace_back();
        entry.index = formation.index;
        entry.edited = formation.index == Rules().FormationIndex();
        entry.name = Rules().NameOf(entry.edited ? Rules().Edited() : formation);
        entry.fights = Rules().ShowsFightMark(formation);
        if (const auto* slot = isLocked(Rules(), formation) ? row<ArraryPosData>(slotOf(formation)) : nullptr)
            entry.price = {currencyOf(*slot), slot->price};
    }
    mScrollFormation->ShowList(entries, false);
}

void ArrayWindow::OnClickFormation(int index) {
    const std::vector<FormationInfo> all = Rules().Formations();
    const auto tapped = std::ranges::find(all, index, &FormationInfo::index);
    if (tapped == all.end() || index == Rules().FormationIndex()) return;
    if (isLocked(Rules(), *tapped)) return offerNextSlot();
    Rules().choicePartner = nullptr;
    Rules().Switch(*tapped);
}

// ---- adopting

void ArrayWindow::OnClickUseFormationss() {
    GameUtils::PlaySound("page");
    ShowScrollPage(IsDrawerShut(*mTrFormationList));
}

void ArrayWindow::ShowScrollPage(bool show, bool atOnce) { ShowDrawer(mTrFormationList, *mScrollForUse, show, atOnce); }

void ArrayWindow::OnClickUseFormation(const FormationInfo& saved) {
    constexpr int nobodyMayCome = 3222;
    if (!Rules().Adopt(saved)) return GameNotice::ShowNotcie(nobodyMayCome);
    RefreshFormation(false);
    ShowScrollPage(false);
}

void ArrayWindow::OnClickReName() {
    constexpr int description = 80;
    Door::OpenNameInput(description, Rules().Edited().name,
                        [rules = param_.rules](const std::string& name) { rules->Rename(name); });
}

}  // namespace game
