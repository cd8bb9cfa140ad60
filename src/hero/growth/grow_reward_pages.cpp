#include "hero/growth/grow_reward_pages.h"

#include <numeric>

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/item/reward_info.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerGrowRewardUI)
DEFINE_VIEW(PartnerLvRewardPage)
DEFINE_VIEW(PartnerStarRewardPage)

namespace {
using Type = PartnerGrowRewardPageType;
int neededFor(Type type, int idx) { return type == Type::level ? 10 * (idx + 1) : idx + 2; }
int reachedBy(const PartnerInfo& hero, Type type) { return type == Type::level ? hero.Level() : hero.Star(); }
}  // namespace

// ---- a row

void PartnerGrowRewardUI::SetInfo(const PartnerPtr& hero, int idx, PartnerGrowRewardPageType type) {
    this->hero = hero;
    this->idx = idx;
    growRewardType = type;
    labTitle->setText(LanguageManager::GetLanguage(type == Type::level ? 46 : 158, neededFor(type, idx)));
    const RewardPtr reward = type == Type::level ? hero->GetLvReward(idx) : hero->GetStarReward(idx);
    IUIResHolder* window = GameUtils::GetUIHolder(this);
    if (reward && window) GameUtils::RefreshFinalItemUI(*window, gridReward, reward->GetAwardItemList(), cells, 1);
    RefreshAdoptBtn();
}

void PartnerGrowRewardUI::RefreshAdoptBtn() {
    if (!hero) return;
    const bool level = growRewardType == Type::level;
    const bool taken =
        !TeamManager::IsAdoptable(level ? hero->LvRewardStates : hero->StarRewardStates, idx, level ? 1 : 2);
    activeOnClick = hero->CanGetCertainGrowReward(growRewardType, idx);
    trAdopt->setActive(!taken);
    trTaken->setActive(taken);
    engine::ui::setGrey(trAdopt, !activeOnClick);
}

void PartnerGrowRewardUI::OnClickAdopt() {
    GameUtils::PlaySound("click");
    if (activeOnClick) TeamManager::Instance->services->ReqReceivePartnerGrowReward(hero->id, idx, growRewardType);
}

// ---- the pages

PartnerLvRewardPage::PartnerLvRewardPage() : GrowRewardPage(Type::level) {}
PartnerStarRewardPage::PartnerStarRewardPage() : GrowRewardPage(Type::star) {}

int PartnerLvRewardPage::count(const PartnerInfo& hero) const {
    // The ninth is for heroes beyond level 80.
    return TeamManager::Instance->MaxLevel() == 80 ? std::min(8, hero.LvRewardCount()) : hero.LvRewardCount();
}
int PartnerStarRewardPage::count(const PartnerInfo& hero) const { return hero.StarRewardCount(); }

void GrowRewardPage::OnSetPageParams(const WndParam& param) {
    pinfo = param.as<PartnerPtr>();
    if (!pinfo) engine::error("partnerinfo is null");
}

void GrowRewardPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->onGrowRewardUpdated.add([this] {
        for (const auto& row : uis) row->RefreshAdoptBtn();
    });
}

void GrowRewardPage::OnOpenPage() {
    if (!pinfo) return;
    std::vector<int> order(std::size_t(std::max(0, count(*pinfo))));
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, {}, [this](int idx) {
        return pinfo->CanGetCertainGrowReward(type, idx) ? 0 : reachedBy(*pinfo, type) < neededFor(type, idx) ? 1 : 2;
    });
    while (uis.size() < order.size())
        uis.emplace_back(engine::copy(ui->object(), &grid->object()).get<PartnerGrowRewardUI>());
    for (std::size_t i = 0; i < uis.size(); ++i) {
        uis[i]->object().setActive(i < order.size());
        if (i < order.size()) uis[i]->SetInfo(pinfo, order[i], type);
    }
    grid->layout();
    scroll->reset();
}

}  // namespace game
