#include "shops/store/turntable_window.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/random_draws.h"
#include "doors/mercenary.h"
#include "doors/shops.h"
#include "engine/ui/tween.h"
#include "model/hero/partner_fate_info.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/player_gifts.h"
#include "player/prizes.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/notice/toasts.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(TurntableWindow)

namespace {

constexpr int bondSector = 6;
constexpr int sectorStarts[] = {95, 155, -25, 35, 215, 275}, sectorWidth = 50;  // degrees; its rims are left out

int halfPriceSpins() { return GameParamData::Instance.ticketWheelHalfCount - TeamManager::Instance->LotteryCount(); }
int spinsLeft() { return GameParamData::Instance.ticketWheelCount - TeamManager::Instance->LotteryCount(); }
int spinPrice() { return GameParamData::Instance.ticketWheelCost / (halfPriceSpins() > 0 ? 2 : 1); }

bool noBondCanRise() {
    TeamManager& team = *TeamManager::Instance;
    return team
        .GetPartnerFateList(
            [&team](const PartnerFateInfo& bond) { return bond.PropertyLevel + 1 < team.MercenaryLevel() - 1; })
        .empty();
}

}  // namespace

void Door::OpenTurntable() { UIManager::Instance()->OpenWindow<TurntableWindow>(); }

void TurntableWindow::OnInitWindow() {
    tipLabel->setText(LanguageManager::GetLanguage(410613));
    checkLabel->setText(LanguageManager::GetLanguage(410612));
}

void TurntableWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->gifts->updateConfigAndFate.add(
        [this](int config, int fate) { UpdateConfigFate(config, fate); });
}

void TurntableWindow::OnOpenWindow() {
    mTogNotice->setQuietly(GameSetting::ShieldFate);
    UpdateCount();
}

void TurntableWindow::OnCloseWindow() {
    engine::ui::Tween::stop(*turntable);
    RotationFinished();
}

// A spin without an answer locks the buttons no longer than this.
bool TurntableWindow::Spins() const { return started_ && GameTime::Time() - *started_ < 5; }

void TurntableWindow::UpdateCount() {
    count->setText(halfPriceSpins() > 0 ? LanguageManager::GetLanguage(410746, halfPriceSpins())
                                        : LanguageManager::GetLanguage(410609, spinsLeft()));
    cost->setText(spinPrice());
    GameUtils::setGrey(btnStart, TeamManager::Instance->Ticket() < spinPrice());
    if (GameSetting::ShieldFate || !noBondCanRise()) return;
    mTogNotice->setQuietly(true);
    GameSetting::ShieldFate = true;
}

void TurntableWindow::Btn_Start() {
    constexpr int noSpinsLeft = 129, notEnough = 49, tickets = 410501;
    GameUtils::PlaySound("click");
    if (Spins()) return;
    if (spinsLeft() < 1) return GameNotice::ShowNotcie(noSpinsLeft);
    if (TeamManager::Instance->Ticket() < spinPrice())
        return GameNotice::ShowNotcie(notEnough, LanguageManager::GetLanguage(tickets));
    TeamManager::Instance->gifts->TurntableGift(mTogNotice->value());
    started_ = GameTime::Time();
    tip->setActive(false);
}

void TurntableWindow::UpdateConfigFate(int config, int fate) {
    constexpr float fiveTurns = 1800;
    toasts_ = GameNotice::HoldToasts();
    won_ = {config, fate};
    UpdateCount();
    const float resting = -targetRotationZ;
    if (config >= 1 && config <= int(std::size(sectorStarts)))
        targetRotationZ = float(sectorStarts[config - 1] + GameUtils::Random(0, sectorWidth));
    auto& spin = engine::ui::Tween::rotation(*turntable, spinTime, {0, 0, -fiveTurns - targetRotationZ});
    spin.setFrom({0, 0, resting});
    spin.ease = engine::ui::Ease::Out;
    spin.finished = [this] { RotationFinished(); };
    GameUtils::PlaySound("ui_luck_table");
}

void TurntableWindow::RotationFinished() {
    started_.reset();
    const auto toasts = std::move(toasts_);
    if (const auto won = std::exchange(won_, {})) ShowWon(won->first, won->second);
}

void TurntableWindow::ShowWon(int config, int fate) {
    const auto* sector = config == bondSector ? nullptr : expectedRow<TicketWheelData>(config);
    if (const ItemPtr prize = sector ? ItemInfo::NewItemInfo(sector->itemid, sector->count) : nullptr)
        return ShowPrize(Prizes{.items = {prize}});
    if (config == bondSector && TeamManager::Instance->GetPartnerFate(fate)) Door::ShowWonFate(fate);
}

void TurntableWindow::OnShowBoardChange(bool on) {
    constexpr int shieldStays = 128;
    if (Spins()) return mTogNotice->setQuietly(!on);
    GameUtils::PlaySound("ui_toggle");
    if (!on && noBondCanRise()) {
        GameNotice::ShowNotcie(shieldStays);
        mTogNotice->setQuietly(true);
    }
    GameSetting::ShieldFate = mTogNotice->value();
}

void TurntableWindow::OnClickTips() { ShowHelp(100000854, 410828); }

void TurntableWindow::OnClickClose() {
    if (!Spins()) Close();
}

}  // namespace game
