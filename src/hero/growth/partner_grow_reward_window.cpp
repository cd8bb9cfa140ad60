#include "hero/growth/partner_grow_reward_window.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/item/reward_info.h"
#include "player/player_services.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RewardPageBtnUI)
DEFINE_VIEW(PartnerGrowRewardWindow)

void RewardPageBtnUI::Refresh(const PartnerInfo& hero, PartnerGrowRewardPageType type, bool current) {
    using engine::rgb;
    labName->setText(LanguageManager::GetLanguage(type == PartnerGrowRewardPageType::level ? 65207 : 65208));
    labName->setEffectColor(current ? rgb(0x561a25) : rgb(0x0e3048));
    labName->setColor(current ? rgb(0xfbdeb3) : Color());
    sprBk->setSprite(current ? "hdlb-z5" : "hdlb-z4");
    trDot->setActive(!current && hero.CanGetGrowRewardByType(type));
}

void PartnerGrowRewardWindow::OnInitWindow() {
    MyPageWindow::OnInitWindow();
    SetUIFlag(UIFlagType::MaskWnd);
    btns.emplace_back(btn);
    btns.emplace_back(engine::copy(btn->object(), &gridBtns->object()).get<RewardPageBtnUI>());
    for (int page = 0; page < int(btns.size()); ++page) {
        auto& listener = engine::ui::TouchListener::of(btns[std::size_t(page)]->object());
        listener.setParam(page);
        listener.click = [this](Node& node) { OnClickChangePage(node); };
    }
    gridBtns->layout();
}

void PartnerGrowRewardWindow::OnSetWndParamList(const WndParam& param) {
    const Param& given = param.as<Param>();
    mNowPage = int(given.page);
    pinfo = TeamManager::Instance->GetPartner(given.hero);
}
WndParam PartnerGrowRewardWindow::OnGetWndParamList() const { return Param{GetCurrPage(), pinfo ? pinfo->id : 0}; }

void PartnerGrowRewardWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->onGrowRewardUpdated.add([this] { RefreshBtns(); });
    whileOpen += TeamManager::Instance->services->onShowGrowReward.add(
        [this](std::int64_t hero, PartnerGrowRewardPageType type, int idx) {
            OnReceivePartnerGrowReward(hero, type, idx);
        });
}

void PartnerGrowRewardWindow::OnRefreshPage() {
    if (!pinfo) return;
    sprIcon->setSprite(pinfo->Icon());
    sprUpQuality->setSprite(pinfo->UpQualityIcon());
    sprQuality->setSprite(pinfo->QualityIcon());
    labName->setText(engine::join(GameUtils::GetQualityColorStr(QualityType(pinfo->Quality())), pinfo->Name(), "[-]"));
    const std::vector<int> races = pinfo->GetCareerRaces(false);
    for (std::size_t i = 0; i < sprRaces.size(); ++i)
        sprRaces[i]->setSprite(i < races.size() ? GameUtils::GetCareerRaceIcon(races[i]) : "");
    RefreshBtns();
}

void PartnerGrowRewardWindow::RefreshBtns() {
    if (!pinfo) return;
    for (int page = 0; page < int(btns.size()); ++page)
        btns[std::size_t(page)]->Refresh(*pinfo, PartnerGrowRewardPageType(page), page == mNowPage);
}

void PartnerGrowRewardWindow::OnReceivePartnerGrowReward(std::int64_t id, PartnerGrowRewardPageType type, int idx) {
    const PartnerPtr hero = TeamManager::Instance->GetPartner(id);
    if (!hero) return;
    const RewardPtr reward = type == PartnerGrowRewardPageType::star    ? hero->GetStarReward(idx)
                             : type == PartnerGrowRewardPageType::level ? hero->GetLvReward(idx)
                                                                        : nullptr;
    if (reward) ShowPrize(Prizes{reward->GetAwardItemList()});
}

void PartnerGrowRewardWindow::OnClickClose() { Close(); }

}  // namespace game
