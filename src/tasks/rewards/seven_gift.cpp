#include "tasks/rewards/seven_gift.h"

#include "content/language_manager.h"
#include "doors/hero.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/task_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(SevenGIftUI)
DEFINE_VIEW(SevenGiftPanel)
DEFINE_VIEW(SevenGiftPage)
DEFINE_VIEW(SevenGiftWindow)

static void openHeroOfKind(int config) {
    GameUtils::PlaySound("click");
    if (const PartnerPtr hero = PartnerInfo::NewConfigPartner(config, 1)) Door::OpenPartner(hero);
}

static bool isDayClaimed(int day) {
    const TeamManager& team = *TeamManager::Instance;
    return day < team.SevenGiftCount() || (day == team.SevenGiftCount() && team.SevenGiftFlag() != 0);
}

void SevenGIftUI::SetDay(const SevenGiftData& day) {
    constexpr int dayText = 410597, claimedText = 286;
    index = day.id;
    partner_ = day.partnerid;
    mLabTime->setText(LanguageManager::GetLanguage(dayText, index));
    mLabFlag->setText(isDayClaimed(index) ? LanguageManager::GetLanguage(claimedText) : "");
    mTrBtn->setActive(!isDayClaimed(index));
    GameUtils::setGrey(mTrBtn, index > TeamManager::Instance->SevenGiftCount());
    mSprPartnerRare->object().setActive(partner_ >= 1);
    if (partner_ >= 1 && !ShowHero()) return;
    mReward->object().setActive(day.rewardID >= 1);
    if (day.rewardID >= 1) mReward->Show(day.rewardID);
}

bool SevenGIftUI::ShowHero() {
    const auto* hero = row<PartnerData>(partner_);
    const auto* model = hero ? row<ModelData>(hero->modelID) : nullptr;
    if (!hero) engine::error("not find partner id = ", partner_);
    if (hero && !model) engine::error("not find model id = ", hero->modelID);
    if (!model) return false;
    mSprPartnerIcon->setSprite(model->icon);
    mSprPartnerRare->setSprite(engine::join("txk-", hero->quality));
    return true;
}

void SevenGIftUI::OnClickReceive() {
    constexpr int claimedAlready = 3097, notYet = 3098;
    GameUtils::PlaySound("click");
    if (index > TeamManager::Instance->SevenGiftCount()) return GameNotice::ShowNotcie(notYet);
    if (isDayClaimed(index)) return GameNotice::ShowNotcie(claimedAlready);
    ShopManager::Instance->SendSevenGift();
}

void SevenGIftUI::OnClickPartner() { openHeroOfKind(partner_); }

// ---- the panel

// Today stands at the top, the days that are past at the bottom.
void SevenGiftPanel::RefreshUI() {
    constexpr float rowHeight = 89;
    const auto days = LoaderManager::Instance->GetAllConfigData<SevenGiftData>();
    const int count = int(std::min(days.size(), mListSevenGIftUI.size()));
    const int past = std::clamp(TeamManager::Instance->SevenGiftCount(), 1, count + 1) - 1;
    for (int i = 0; i < count; ++i) {
        SevenGIftUI& cell = *mListSevenGIftUI[std::size_t(i)];
        cell.SetDay(days[std::size_t(i)]);
        PlaceY(&cell.object(), -rowHeight * float((i - past + count) % count));
    }
    mScroll->reset();
}

engine::Subscription SevenGiftPanel::Follow() {
    return TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::seven_gift_flag || name == AttributeName::seven_gift_count) RefreshUI();
    });
}

void SevenGiftPanel::OnClickPartner() { openHeroOfKind(featuredHero); }

void SevenGiftPanel::OnPressRace(Node& button, bool down) {
    constexpr std::array races{4, 101};
    for (std::size_t i = 0; i < std::min(races.size(), mGoRaces.size()); ++i)
        if (mGoRaces[i].get() == &button) RacesWindow::Press(down, races[i], RacesWindow::countOfTheRun);
}

void SevenGiftWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
