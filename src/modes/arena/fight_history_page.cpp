#include "modes/arena/fight_history_page.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "engine/text/literal.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game {

static constexpr float historyHidden = 900;

void FightHistoryPage::OnInitPage() {
    PlaceX(mTrLeft, -historyHidden);
    PlaceX(trTip, historyHidden);
    mScrollHistory->WireCells<VersusCell>([this](VersusCell& cell) {
        cell.funcSelect = [this](const ScrollItem& item) { return item.as<PastFight>()->id == fight_.id(); };
        cell.actionClickItem = [this](const ScrollItem& item) {
            if (const std::string& id = item.as<PastFight>()->id; id != fight_.id()) AskHeroes(id);
        };
    });
}

void FightHistoryPage::OnOpenPage() {
    SlideX(mTrLeft, 0);
    if (!IsRecovery()) mScrollHistory->ShowList(std::vector<PastFight>());
    if (IsStale() || Fights().empty())
        Query();
    else
        RefreshUI();
}

void FightHistoryPage::OnClosePage() {
    SlideX(mTrLeft, -historyHidden);
    SlideX(trTip, historyHidden);
}

void FightHistoryPage::RefreshUI() {
    std::vector<PastFight> fights = Fights();
    std::ranges::stable_sort(fights, std::greater(), [](const PastFight& one) { return one.versus.time; });
    mScrollHistory->ShowList(fights, false);
    mTrNoFights->setActive(fights.empty());
    const PastFight* fight = fight_.In(fights, &PastFight::id);
    fight ? AskHeroes(fight->id) : SlideX(trTip, historyHidden);
}

std::optional<PastFight> FightHistoryPage::chosen() const {
    const std::vector<PastFight> fights = Fights();
    const PastFight* fight = fight_.Find(fights, &PastFight::id);
    return fight ? std::optional(*fight) : std::nullopt;
}

void FightHistoryPage::ShowHeroes(const std::string& id, const std::vector<NFMsg::MsgFormationPartner>& heroes,
                                  const NFMsg::KorSettlementAck* statistics) {
    fight_ = id;
    msg = statistics ? std::optional(*statistics) : std::nullopt;
    mScrollHistory->RefreshCurrent(true);
    const std::optional<PastFight> fight = chosen();
    if (!fight) return;
    mLabName->setText(engine::literal(fight->ownChallenge ? fight->versus.second.name : fight->versus.first.name));
    mTrSettlement->setActive(msg.has_value());
    // The server finds the heroes of a past fight under the record's key.
    mTeam->Show(heroes, wire::readNumber<std::int64_t>(id).value_or(0));
    SlideX(trTip, 0);
}

void FightHistoryPage::OnClickVideo() {
    GameUtils::PlaySound("click");
    if (const auto fight = chosen(); fight && !fight->video.empty()) Play(fight->video);
}

void FightHistoryPage::OnClickSettlement() {
    GameUtils::PlaySound("click");
    if (msg) UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>({.msg = msg});
}

}  // namespace game
